#include "debug/player/PictureSteps.h"

#include <set>

#include "app/QVManager.h"
#include "debug/player/Traveller.h"
#include "platform/content/Template.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/program/TouchScript.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr double TIME_TO_SETTLE = 0.7;  // seconds
constexpr float SMALLEST_READABLE = 15;

// Logs all labels whose text overflows, or had to be shrunk too much to fit.
void Proofread(const World& world) {
  for (const Label* label : world.FindAll<Label>()) {
    if (!label->IsActiveAndEnabled() || label->text.empty() || !label->Object().Rect()) continue;
    const vec2 space = label->Object().Rect()->Size();
    const TextLayout layout(*label, space);
    const bool sticksOut =
        layout.Size().x > space.x + 1 || (layout.LineCount() > 1 && layout.Size().y > space.y + 1);
    if (!sticksOut && layout.LetterSize() >= std::min(label->size, SMALLEST_READABLE)) continue;
    LogNote("Misfit: {}/{} {}: {}", label->Object().Parent()->name, label->Object().name,
            sticksOut ? "does not fit" : "is too small", layout.Lines().front());
  }
}

// Runs these steps one after another.
PlayerSteps::Attempt InTurn(std::vector<PlayerSteps::Attempt> steps) {
  return [steps = std::move(steps), next = std::size_t(0)](TouchScript& player) mutable {
    while (next < steps.size() && steps[next](player)) ++next;
    return next == steps.size();
  };
}

PlayerSteps::Attempt ProofAndPicture(const std::string& name) {
  return InTurn({[](TouchScript& player) { return Proofread(player.GetWorld()), true; },
                 PlayerSteps::All().Read(Format("picture {}.png", name))});
}

// "pose WinPopup expert" creates WinPopup-expert.png. It waits for the window twice, so that the step fails
// if the window has closed in the meantime.
PlayerSteps::Attempt ReadPose(std::istream& words) {
  std::string name, state;
  if (!(words >> name)) return nullptr;
  words >> state;
  const PlayerSteps& steps = PlayerSteps::All();
  return InTurn({steps.Read("await " + name), steps.Read(Format("wait {}", TIME_TO_SETTLE)),
                 steps.Read("await " + name), ProofAndPicture(state.empty() ? name : name + "-" + state)});
}

// Runs another step, but pauses it whenever a popup shows new text, until a picture has been taken.
class Photographer {
 public:
  explicit Photographer(PlayerSteps::Attempt step) : step(std::move(step)) {}

  bool operator()(TouchScript& player) {
    if (shot && !shot(player)) return false;
    shot = nullptr;
    const double now = player.GetWorld().clock.realTime;
    const std::string signature = PopupSignature();
    if (std::exchange(watched, signature) != signature) watchedSince = now;
    if (signature.empty() || taken.contains(signature)) return step(player);
    if (now - watchedSince >= TIME_TO_SETTLE) {
      taken.insert(signature);
      shot = ProofAndPicture(signature);
    }
    return false;
  }

 private:
  // Returns the name of the top popup and a hash of its text. Digits are ignored, so that a different number
  // alone does not count as new text.
  static std::string PopupSignature() {
    const std::string window = Traveller::OpenWindow();
    if (window.empty() || !WindowManager::Current()->CurrentPopup()) return "";
    std::string words;
    for (const Label* label : WindowManager::Current()->TopWindow()->Instance()->FindAllInTree<Label>())
      if (label->IsActiveAndEnabled()) words += label->text;
    std::erase_if(words, [](char letter) {
      return std::string_view("0123456789,.").find(letter) != std::string::npos;
    });
    return Format("{}-{}", window, std::hash<std::string>()(words) % 1000000);
  }

  PlayerSteps::Attempt step;
  PlayerSteps::Attempt shot;
  std::set<std::string> taken;
  std::string watched;
  double watchedSince = 0;
};

PlayerSteps::Attempt ReadPhotograph(std::istream& words) {
  PlayerSteps::Attempt step = PlayerSteps::All().Read(PlayerSteps::Rest(words));
  if (!step) return nullptr;
  return Photographer(std::move(step));
}

// Opens popups that only appear after an error, or that none of the game's levels uses: "open DialogOkPopup
// a_title a_text". If another popup is open, the new one replaces it and takes over its parameters.
PlayerSteps::Attempt ReadOpen(std::istream& words) {
  std::string name, title, text;
  words >> name >> title >> text;
  const long long* id = NamesOf(WindowId()).Number(name);
  if (!id) return nullptr;
  return [id = static_cast<WindowId>(*id), title, text](TouchScript&) {
    if (Traveller::OpenWindow().empty()) return false;
    WindowManager& windows = *WindowManager::Current();
    auto given = title.empty() ? WindowViewConfiguration::With() : WindowViewConfiguration::With(title, text);
    if (const Window* popup = windows.CurrentPopup()) {
      if (popup->View() && popup->View()->Configuration()) given = *popup->View()->Configuration();
      windows.ClosePopup(popup->Id());
    }
    windows.NavigateTo(id, given);
    return true;
  };
}

// Starts a tutorial that is not part of any level or scene: "teach workshop/Dialogue".
PlayerSteps::Attempt ReadTeach(std::istream& words) {
  std::string tutorial;
  if (!(words >> tutorial)) return nullptr;
  return [tutorial](TouchScript&) {
    if (!QVManager::IsReady()) return false;
    QVManager::Instance()->tutorialsItemsGenerator->GenerateTutorialItem(
        FindTemplate<AbstractTutorialItem>("templates/tutorials/" + tutorial));
    return true;
  };
}

}  // namespace

void RegisterPictureSteps() {
  PlayerSteps& steps = PlayerSteps::All();
  steps.Add("pose", ReadPose);
  steps.Add("photograph", ReadPhotograph);
  steps.Add("open", ReadOpen);
  steps.Add("teach", ReadTeach);
}

}  // namespace qv
