/*
 * Lets a scripted player work the developer panels and check what they or the log show. A reader
 * parses its words once and returns null if they are unusable, otherwise an attempt that is
 * repeated until it returns true. Steps that send input go through ThenLetPanelsAnswer, so that
 * the next step meets the panels' reaction.
 */
#include "debug/player/PanelSteps.h"

#include <SDL_events.h>
#include <SDL_keyboard.h>

#include "platform/panels/Panels.h"
#include "platform/program/TouchScript.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

// Performs a step and waits until the panels have reacted. They process an input one frame later, and display
// the result in the frame after that.
PlayerSteps::Attempt ThenLetPanelsAnswer(PlayerSteps::Attempt action) {
  return [action, framesSince = 0](TouchScript& player) mutable {
    // Once the action has succeeded, the count short-circuits it, so the input is not sent twice.
    // The step ends on the third call after the successful one, or at once if the input made the
    // game quit.
    if (framesSince > 0 || action(player)) ++framesSince;
    return framesSince > 3 || (framesSince > 0 && player.GetWorld().IsQuitRequested());
  };
}

PlayerSteps::Attempt ReadPanel(std::istream& words) {
  const std::string label = PlayerSteps::Rest(words);
  if (label.empty()) return nullptr;
  return ThenLetPanelsAnswer([label, before = std::optional<vec2>()](TouchScript& player) mutable {
    const std::optional<vec2> pixel = Panels::Current().PixelOf(label);
    // Taps only where the label was on the previous call too, so the first sighting never taps and
    // a moving label is not missed. If the label vanishes, this starts over.
    const bool isResting = pixel && pixel == before;
    before = pixel;
    if (isResting) player.Tap(*pixel);
    return isResting;
  });
}

PlayerSteps::Reader ReadSight(bool isWanted) {
  return [isWanted](std::istream& words) -> PlayerSteps::Attempt {
    const std::string label = PlayerSteps::Rest(words);
    if (label.empty()) return nullptr;
    // "hidden" also succeeds at once if the label has never appeared.
    return [=](TouchScript&) { return Panels::Current().PixelOf(label).has_value() == isWanted; };
  };
}

PlayerSteps::Attempt ReadType(std::istream& words) {
  SDL_Event typed{.text = {.type = SDL_TEXTINPUT}};
  // Longer text is cut, as the last byte must keep the zero from the initializer. Copying nothing
  // means that no text was given.
  if (PlayerSteps::Rest(words).copy(typed.text.text, sizeof typed.text.text - 1) == 0) return nullptr;
  return ThenLetPanelsAnswer([typed](TouchScript&) { return Screen::Main().onSystemEvent(typed), true; });
}

PlayerSteps::Attempt ReadStrike(std::istream& words) {
  const SDL_Scancode key = SDL_GetScancodeFromName(PlayerSteps::Rest(words).c_str());
  if (key == SDL_SCANCODE_UNKNOWN) return nullptr;
  return ThenLetPanelsAnswer([key](TouchScript&) {
    // Sends press and release together, so that the key does not stay held.
    for (const Uint32 type : {SDL_KEYDOWN, SDL_KEYUP})
      Screen::Main().onSystemEvent(
          SDL_Event{.key = {.type = type, .keysym = {key, SDL_SCANCODE_TO_KEYCODE(key)}}});
    return true;
  });
}

// The step "logged some text" waits for a log message that contains "some text". Messages from before the
// script was parsed don't count.
PlayerSteps::Attempt ReadLogged(std::istream& words) {
  struct Ear {
    ~Ear() { Log::StopListening(listening); }
    int listening = 0;
    bool hasHeard = false;
  };
  const std::string part = PlayerSteps::Rest(words);
  if (part.empty()) return nullptr;
  // Copies of the attempt share one Ear. It keeps its address, so the listener's reference to
  // hasHeard stays valid until the last copy is gone and the destructor stops the listening.
  const auto ear = std::make_shared<Ear>();
  // Listening starts at parsing, so a message logged during an earlier step counts as well.
  ear->listening = Log::Listen([part, &heard = ear->hasHeard](LogKind, const std::string& line) {
    heard |= line.find(part) != line.npos;
  });
  return [ear](TouchScript&) { return ear->hasHeard; };
}

}  // namespace

void RegisterPanelSteps() {
  PlayerSteps& steps = PlayerSteps::All();
  steps.Add("panel", ReadPanel);
  steps.Add("shown", ReadSight(true));
  steps.Add("hidden", ReadSight(false));
  steps.Add("type", ReadType);
  steps.Add("strike", ReadStrike);
  steps.Add("logged", ReadLogged);
}

}  // namespace qv
