/*
 * Plays at random by writing the same textual steps that scripts use and handing them to
 * PlayerSteps. When Play has nothing to do, it draws a weighted action, queues the steps of this
 * action and reads the first one into an attempt, which it repeats from call to call until it
 * succeeds or times out. The second finger bypasses these steps: it is fed to Touch directly and
 * stays down across actions, so whoever runs the monkey has to lift it at the end.
 */
#include "debug/player/Monkey.h"

#include "engine/flow/PlayersTurn.h"
#include "map/nodes/AbstractLevelButton.h"
#include "platform/interface/PointerEvent.h"
#include "platform/program/Sight.h"
#include "platform/program/TouchScript.h"
#include "platform/screen/Screen.h"
#include "platform/system/Device.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

constexpr int OTHER_FINGER = 1;
constexpr std::size_t TRAIL_LENGTH = 60;

// Returns the timeout of a step in seconds.
double TimeoutOf(const std::string& step) { return step == "solve" ? 90 : step.starts_with("wait") ? 30 : 2; }

bool IsAskedWhetherToQuit() {
  const WindowManager* windows = WindowManager::Current();
  // IsOpen has to come first, because the active window is dereferenced right after it.
  if (!windows || !windows->IsOpen(WindowId::DialogPopup)) return false;
  const WindowViewConfigurator* view = windows->GetActiveWindow(WindowId::DialogPopup)->View();
  return view && view->Context() == WindowContext::Dialog_QuitApp;
}

bool IsLevelUncovered(const World& world) {
  return EngineAwaitingMove(world) && WindowManager::Current() && !WindowManager::Current()->CurrentPopup();
}

std::string DragStep(vec2 from, vec2 to, float seconds) {
  return Format("drag {} {} {} {} {}", from.x, from.y, to.x, to.y, seconds);
}

}  // namespace

Monkey::Monkey(World& world) : world(world), chance(world.random.Range(0, 1 << 30)) {
  // Links pressed by the monkey open nothing. The function captures nothing either, so it may
  // outlive the monkey.
  world.Get<Device>().simulatedBrowser = [](const std::string&) {};
}

bool Monkey::Play(TouchScript& player) {
  // An action that is impossible at the moment returns no steps, so another one is drawn. Idle and
  // TapAnywhere return a step in any state, so the loop comes to an end.
  if (!attempt) {
    while (steps.empty()) steps = ChooseAction();
    // Noted before it is read and tried, so the trail names the step even if the game fails during
    // it.
    Note(steps.front());
    attempt = PlayerSteps::All().Read(steps.front());
    timeoutAt = world.clock.realTime + TimeoutOf(steps.front());
    steps.pop_front();
  }
  // A step that runs out of time is dropped like one that has succeeded, and the action goes on
  // with its next step.
  if (attempt(player) || world.clock.realTime > timeoutAt) attempt = nullptr;
  return !attempt && steps.empty();
}

Monkey::Steps Monkey::ChooseAction() {
  static constexpr WeightedAction WEIGHTED_ACTIONS[] = {
      {22, &Monkey::PressButton},   {10, &Monkey::PressInScene}, {5, &Monkey::PressAgain},
      {6, &Monkey::TapAnywhere},    {5, &Monkey::DragAnywhere},  {8, &Monkey::SwapAnyTiles},
      {3, &Monkey::UseOtherFinger}, {2, &Monkey::TurnWheel},     {6, &Monkey::HitEscape},
      {2, &Monkey::Resize},         {2, &Monkey::Minimise},      {22, &Monkey::Idle},
      {25, &Monkey::PressOnward},   {30, &Monkey::MakeGoodMove}, {6, &Monkey::PlayToEnd},
      {15, &Monkey::FollowTutorial}};
  // Comes before the draw, because a random press could hit the button that confirms quitting.
  if (IsAskedWhetherToQuit()) return {"key Escape", "wait 0.2"};
  // Range leaves out its upper bound for integers, as the index into WAYS below shows, so a held
  // finger is lifted here in one of three cases.
  if (otherFinger && chance.Range(0, 3) == 0) return UseOtherFinger();
  int all = 0;
  for (const WeightedAction& entry : WEIGHTED_ACTIONS) all += entry.weight;
  // The weights add up to 169, so the lot lies between 0 and 168. A lot of 25 becomes 3 after
  // PressButton's 22 and -7 after PressInScene's 10, so PressInScene runs.
  int lot = chance.Range(0, all);
  for (const WeightedAction& entry : WEIGHTED_ACTIONS)
    if ((lot -= entry.weight) < 0) return (this->*entry.action)();
  return {};
}

// ---- Touch ----

Monkey::Steps Monkey::PressButton() { return TapAt(AnyInReach<ClickListener>()); }
Monkey::Steps Monkey::PressInScene() { return TapAt(AnyInReach<Box>()); }
// Before the first tap, lastTap is empty, and the action counts as impossible.
Monkey::Steps Monkey::PressAgain() { return TapAt(lastTap); }
Monkey::Steps Monkey::TapAnywhere() { return TapAt(AnyPixel()); }

Monkey::Steps Monkey::DragAnywhere() {
  const vec2 from = AnyPixel(), to = AnyPixel();
  return {DragStep(from, to, chance.Range(0.0f, 0.6f))};
}

// Swaps two tiles at any time, even while others are falling.
Monkey::Steps Monkey::SwapAnyTiles() {
  const auto from = Match3Manager::IsInstanceValid() ? AnyInReach<Box>() : std::nullopt;
  if (!from) return {};
  static constexpr vec2 WAYS[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};
  const ivec2 screen = Screen::Main().Size();
  // On a screen of 1080 by 1920 pixels, this gives 120 pixels.
  const float aboutOneCell = static_cast<float>(std::min(screen.x, screen.y)) / 9;
  return {DragStep(*from, *from + WAYS[chance.Range(0, 4)] * aboutOneCell, 0.1f)};
}

// Holds a second finger down on a button or a tile during the next actions.
Monkey::Steps Monkey::UseOtherFinger() {
  // The step "wait 0" stands for the work already done. An empty list would count as an impossible
  // action and cause another draw.
  if (otherFinger) return LiftOtherFinger(), Steps{"wait 0"};
  otherFinger = chance.Range(0, 2) ? AnyInReach<ClickListener>() : AnyInReach<Box>();
  if (!otherFinger) return {};
  Note(Format("# another finger comes down at {} {}", otherFinger->x, otherFinger->y));
  world.Get<Touch>().Feed(Touch::Action::DOWN, *otherFinger, OTHER_FINGER);
  return {"wait 0"};
}

void Monkey::LiftOtherFinger() {
  if (!otherFinger) return;
  Note("# the other finger is lifted");
  // The exchange empties otherFinger while passing on its position, so the finger goes up where it
  // came down and a second call does nothing.
  world.Get<Touch>().Feed(Touch::Action::UP, *std::exchange(otherFinger, std::nullopt), OTHER_FINGER);
}

template <class Thing>
std::optional<vec2> Monkey::AnyInReach() {
  std::vector<Thing*> things = world.FindAll<Thing>();
  while (!things.empty()) {
    // Moving the chosen thing to the end makes it cheap to remove if it can't be pressed. Each
    // failure shortens the list, so nothing is tried twice.
    std::swap(chance.Pick(things), things.back());
    if (const auto spot = WhereToPress(world, dynamic_cast<Component&>(*things.back()).Object()))
      return spot->pixel;
    things.pop_back();
  }
  return std::nullopt;
}

vec2 Monkey::AnyPixel() { return vec2{chance.Value(), chance.Value()} * vec2(Screen::Main().Size()); }

Monkey::Steps Monkey::TapAt(std::optional<vec2> pixel) {
  if (!pixel) return {};
  lastTap = pixel;
  if (const SceneObject* touched = world.Get<Touch>().ObjectAt(*pixel))
    Note(Format("# on {}/{}", touched->Parent() ? touched->Parent()->name : "", touched->name));
  return {Format("tap {} {}", pixel->x, pixel->y)};
}

// ---- Mouse wheel, keys and window ----

Monkey::Steps Monkey::TurnWheel() { return {Format("wheel {}", chance.Range(-12, 13))}; }
Monkey::Steps Monkey::HitEscape() { return {"key Escape"}; }

Monkey::Steps Monkey::Resize() {
  const ivec2 size{chance.Range(320, 2000), chance.Range(320, 1400)};
  return {Format("resize {}x{}", size.x, size.y)};
}

// Minimises the game: for a moment, for long enough to regain a few lives, or for days.
Monkey::Steps Monkey::Minimise() {
  // Zero fills two of the five entries, so a brief absence is the likeliest. 3000 minutes are 50
  // hours.
  static constexpr int MINUTES[] = {0, 0, 1, 45, 3000};
  const int minutes = MINUTES[chance.Range(0, std::size(MINUTES))];
  return {"minimise", Format("skip {}", minutes), Format("wait {}", chance.Range(0.0f, 1.5f)), "restore"};
}

// Usually waits for less time than a window takes to open.
Monkey::Steps Monkey::Idle() {
  // The short limit applies in seven of eight cases.
  const float longest = chance.Range(0, 8) ? 0.6f : 6;
  return {Format("wait {}", chance.Range(0.0f, longest))};
}

// ---- Progress ----

// Presses a button that leads onwards. Random input alone would hardly ever lead from the hub into a level.
Monkey::Steps Monkey::PressOnward() {
  // The order is a ranking: the first button within reach is pressed.
  for (const char* button : {"HomeMain/Play", "EventMain/Back", "Explore", "LevelInfoPopup/Play",
                             "PausePopup/Continue", "RewardsPopup/Tap"})
    if (const auto spot = WhereToPress(world, button)) return TapAt(spot->pixel);
  const WindowManager* windows = WindowManager::Current();
  // If none of these buttons can be reached in a popup, one of four cases presses Escape. In the
  // others another action is drawn. Level buttons are left alone while a popup is open.
  if (windows && windows->CurrentPopup()) return chance.Range(0, 4) ? Steps() : HitEscape();
  return TapAt(AnyInReach<AbstractLevelButton>());
}

Monkey::Steps Monkey::MakeGoodMove() { return IsLevelUncovered(world) ? Steps{"move"} : Steps(); }

Monkey::Steps Monkey::PlayToEnd() {
  if (!IsLevelUncovered(world)) return {};
  LiftOtherFinger();
  // The number of remaining moves is set before solving. In two of three cases there is plenty of
  // room to win, and otherwise the level has to be decided with a single move.
  return {chance.Range(0, 3) ? "moves 40" : "moves 1", "solve"};
}

Monkey::Steps Monkey::FollowTutorial() {
  const bool canFollow = PlayerSteps::All().existenceChecks.at("tutorial")("something to follow");
  return canFollow ? Steps{"follow 1"} : Steps();
}

// ---- Log of actions ----

void Monkey::Note(const std::string& action) {
  trail.push_back(Format("frame {}: {}\n", World::Current().clock.frame, action));
  // Removing one line for each one added beyond the limit keeps the trail at 60 lines.
  if (trail.size() > TRAIL_LENGTH) trail.pop_front();
}

std::string Monkey::Trail() {
  std::string text;
  for (const std::string& line : trail) text += line;
  return text;
}

}  // namespace qv
