/*
 * Turns the lines of a script into steps that play the game as a person would. PlayerSteps::Read
 * picks a reader by the line's first word; the reader parses the arguments and returns a function
 * that is then called repeatedly until it returns true. What a step must remember between calls,
 * such as an end time or a flag, lives inside that function, so each line that is read has its own
 * state. A null function stands for an invalid line throughout.
 */
#include "platform/program/PlayerSteps.h"

#include <SDL_events.h>

#include <algorithm>
#include <csignal>

#include "platform/interface/Button.h"
#include "platform/program/Sight.h"
#include "platform/program/TouchScript.h"
#include "platform/screen/Screen.h"
#include "platform/system/Calendar.h"
#include "platform/touch/Touch.h"
#include "platform/touch/Wheel.h"

namespace qv {

namespace {

using Attempt = PlayerSteps::Attempt;

// Returns a step that runs this action once.
Attempt Once(std::function<void(TouchScript&)> action) {
  return [action](TouchScript& player) { return action(player), true; };
}

Attempt ReadWait(std::istream& words) {
  double seconds = 0;
  if (!(words >> seconds)) return nullptr;
  return [seconds, end = -1.0](TouchScript& player) mutable {
    const double now = player.GetWorld().clock.realTime;
    // The time starts at the first call and not when the line is parsed: a wait of 2 that is first
    // tried at 10.5 ends at 12.5. A negative end means not started.
    if (end < 0) end = now + seconds;
    player.RestartTimeout();
    return now >= end;
  };
}

Attempt ReadTap(std::istream& words) {
  vec2 at;
  if (!(words >> at.x >> at.y)) return nullptr;
  return Once([at](TouchScript& player) { player.Tap(at); });
}

Attempt ReadDrag(std::istream& words) {
  vec2 from, to;
  float seconds = 0;
  if (!(words >> from.x >> from.y >> to.x >> to.y >> seconds)) return nullptr;
  return Once([=](TouchScript& player) { player.Drag(from, to, seconds); });
}

Attempt ReadKey(std::istream& words) {
  std::string name;
  if (!(words >> name)) return nullptr;
  // Apart from Escape, only the first character of the name counts.
  const char key = name == "Escape" ? Touch::ESCAPE : name[0];
  return Once([key](TouchScript& player) { player.GetWorld().Get<Touch>().FeedKey(key); });
}

// Waits until the object has stopped moving, and taps it. Taps again if a button didn't register the click.
class Pressing {
 public:
  explicit Pressing(std::string name) : name(std::move(name)) {}

  // Each call first judges the tap of the call before, and otherwise compares the object's
  // position with the last one. At 100, 110 and 111 pixels the distances are 10 and 1, so the
  // third call taps, and a later one finishes the step.
  bool operator()(TouchScript& player) {
    if (isTouched && (button.IsUnset() || player.LastClicked() == button)) return true;
    const auto spot = WhereToPress(player.GetWorld(), name);
    isTouched = spot && before && glm::distance(spot->pixel, *before) < RESTING;
    // Forgets the position if there is no spot to press, so that the object must be seen at rest
    // again after it returns.
    before = spot ? std::optional(spot->pixel) : std::nullopt;
    if (!isTouched) return false;
    button = spot->button;
    player.Tap(spot->pixel);
    return false;
  }

 private:
  static constexpr float RESTING = 1.5f;  // in pixels per frame; anything slower counts as standing still

  std::string name;
  std::optional<vec2> before;
  Ref<Button> button;
  bool isTouched = false;
};

bool IsPresent(World& world, const std::string& name) {
  return world.FindScene(name) || !FindByNameOrText(world, name).empty() ||
         std::ranges::any_of(PlayerSteps::All().existenceChecks,
                             [&](auto& known) { return known.second(name); });
}

// Returns a reader for steps that require a name.
PlayerSteps::Reader Named(std::function<Attempt(const std::string&)> make) {
  return [make](std::istream& words) {
    const std::string name = PlayerSteps::Rest(words);
    return name.empty() ? nullptr : make(name);
  };
}

Attempt Await(const std::string& name) {
  return [name](TouchScript& player) { return IsPresent(player.GetWorld(), name); };
}

// Succeeds at once if the thing hasn't appeared yet, so a script must await it first to see it go.
Attempt AwaitGone(const std::string& name) {
  return [name](TouchScript& player) { return !IsPresent(player.GetWorld(), name); };
}

Attempt TakePicture(const std::string& path) {
  // Wait for a frame, so that the next step isn't visible in the picture yet.
  return [path, isAsked = false](TouchScript& player) mutable {
    if (!isAsked) player.RequestPicture(path);
    // Returns the old flag: false at the first call, which asks for the picture, and true at the
    // second.
    return std::exchange(isAsked, true);
  };
}

Attempt ExpectError(const std::string& part) {
  return Once([part](TouchScript& player) { player.ExpectError(part); });
}

Attempt ReadForgives(std::istream& words) {
  std::string what;
  if (!(words >> what) || what != "errors") return {};
  return Once([](TouchScript& player) { player.IgnoreErrors(); });
}

Attempt ReadDate(std::istream& words) {
  using namespace std::chrono;
  int y = 0;
  unsigned m = 0, d = 0;
  if (!(words >> y >> m >> d)) return {};
  const year_month_day date{year(y), month(m), day(d)};
  // Rejects days that don't exist, such as 2023 2 29.
  if (!date.ok()) return {};
  return Once(
      [date](TouchScript&) { World::Current().Get<Calendar>().SimulateTime(sys_days(date) + hours(12)); });
}

Attempt ReadSkip(std::istream& words) {
  int minutes = 0;
  if (!(words >> minutes)) return nullptr;
  return Once([minutes](TouchScript& player) {
    Calendar& calendar = player.GetWorld().Get<Calendar>();
    calendar.SimulateTime(calendar.Now() + std::chrono::minutes(minutes));
  });
}

Attempt ReadResize(std::istream& words) {
  ivec2 size;
  char cross = 0;
  if (!(words >> size.x >> cross >> size.y) || cross != 'x' || size.x < 1 || size.y < 1) return nullptr;
  return [size, isDone = false](TouchScript&) mutable {
    // The step ends one call later, so the game runs a frame at the new size before the next step.
    if (!isDone) Screen::Main().SetSize(size);
    return std::exchange(isDone, true);
  };
}

Attempt ReadWheel(std::istream& words) {
  float notches = 0;
  if (!(words >> notches)) return nullptr;
  return Once([notches](TouchScript& player) { player.GetWorld().Get<Wheel>().Feed(notches); });
}

Attempt ReadPatience(std::istream& words) {
  double seconds = 0;
  if (!(words >> seconds) || seconds <= 0) return nullptr;
  return Once([seconds](TouchScript& player) { player.timeout = seconds; });
}

Attempt ReadClose(std::istream&) {
  // Takes the same path as a real request to close the window: FollowSystem in Program.cpp
  // receives it and quits the world.
  return Once([](TouchScript&) { Screen::Main().onSystemEvent(SDL_Event{.type = SDL_QUIT}); });
}

Attempt ReadEnded(std::istream&) {
  // Can still succeed after the last frame, because Program::Play runs the script once more after
  // a quit.
  return [](TouchScript& player) { return player.GetWorld().IsQuitRequested(); };
}

Attempt ReadSignal(std::istream& words) {
  static const std::map<std::string, int> SIGNALS{{"HUP", SIGHUP}, {"INT", SIGINT}, {"TERM", SIGTERM}};
  std::string name;
  words >> name;
  const auto signal = SIGNALS.find(name);
  if (signal == SIGNALS.end()) return nullptr;
  // Raises a real signal, so the handler from Launcher::ListenForEnd records it and PlayFrames
  // quits the world on its next pass.
  return Once([number = signal->second](TouchScript&) { std::raise(number); });
}

// Returns a reader for a step that sends a window event, as the system would.
PlayerSteps::Reader ReadWindowEvent(SDL_WindowEventID what) {
  return [what](std::istream&) {
    return Once([what](TouchScript&) {
      SDL_Event event{};
      event.type = SDL_WINDOWEVENT;
      event.window.event = static_cast<Uint8>(what);
      Screen::Main().onSystemEvent(event);
    });
  };
}

}  // namespace

PlayerSteps::PlayerSteps()
    : readers{{"wait", ReadWait},
              {"tap", ReadTap},
              {"drag", ReadDrag},
              {"wheel", ReadWheel},
              {"key", ReadKey},
              {"press", Named([](const std::string& name) -> Attempt { return Pressing(name); })},
              {"await", Named(Await)},
              {"gone", Named(AwaitGone)},
              {"picture", Named(TakePicture)},
              {"error", Named(ExpectError)},
              {"forgives", ReadForgives},
              {"skip", ReadSkip},
              {"date", ReadDate},
              {"resize", ReadResize},
              {"patience", ReadPatience},
              {"close", ReadClose},
              {"signal", ReadSignal},
              {"ended", ReadEnded},
              {"minimise", ReadWindowEvent(SDL_WINDOWEVENT_MINIMIZED)},
              {"restore", ReadWindowEvent(SDL_WINDOWEVENT_RESTORED)}} {}

// Built at the first call and shared by all callers, so steps that the game adds are found by
// every later Read.
PlayerSteps& PlayerSteps::All() {
  static PlayerSteps all;
  return all;
}

PlayerSteps::Attempt PlayerSteps::Read(const std::string& line) const {
  std::istringstream words(line);
  std::string word;
  words >> word;
  const auto reader = readers.find(word);
  Attempt attempt = reader == readers.end() ? nullptr : reader->second(words);
  // Leftover words make the line invalid: tap 3 4 5 leaves 5 behind.
  return Rest(words).empty() ? attempt : nullptr;
}

std::string PlayerSteps::Rest(std::istream& words) {
  std::string rest;
  // After a failed read the stream refuses more input; without this, getline would find nothing
  // and leftover text would go unnoticed.
  words.clear();
  std::getline(words, rest);
  return std::string(Trimmed(rest));
}

}  // namespace qv
