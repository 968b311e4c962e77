/*
 * Turns a script into a list of steps and plays them against the world. Parse keeps the steps of
 * the chosen start, and Run attempts them in order until one isn't done yet or has begun a touch,
 * which later calls to Run carry on and end. Steps, timeouts and logged errors report through
 * Fail, which keeps the first failure and so stops further steps. Finish adds its own last checks
 * and builds the report.
 */
#include "platform/program/TouchScript.h"

#include <fstream>

#include "platform/base/Log.h"
#include "platform/interface/Button.h"
#include "platform/touch/Touch.h"

namespace qv {

namespace {

// Describes the tree, but leaves out what is below inactive objects and below the members of a large group,
// such as the cells of a board.
std::string Outline(const SceneObject& object, int indent, bool goesDeeper) {
  constexpr int CROWD = 30;
  std::string text = object.Describe(indent);
  text.erase(text.find('\n') + 1);
  // An object with 30 or more children still lists them, one line each, but not what is below
  // them.
  if (goesDeeper && object.IsActive())
    for (const SceneObject* child : object.Children())
      text += Outline(*child, indent + 1, object.ChildCount() < CROWD);
  return text;
}

}  // namespace

TouchScript::TouchScript(World& world) : world(world) {
  logListener = Log::Listen([this](LogKind kind, const std::string& line) {
    if (kind == LogKind::ERROR) HandleError(line);
  });
  Button::OnAnyClick.Subscribe(&listener, [this](Button& button) { lastClicked = &button; });
}

// The log callback captures this object, so it must be gone before the object is.
TouchScript::~TouchScript() { Log::StopListening(logListener); }

// ---- Reading ----

bool TouchScript::Read(const std::string& path, int start) {
  std::ifstream file(path);
  std::string text;
  std::getline(file, text, '\0');
  // Opening a folder succeeds and only reading it fails, so check for both errors.
  if (!file.is_open() || file.bad()) {
    LogError("{}: cannot read the script", path);
    return false;
  }
  return Parse(text, path, start);
}

bool TouchScript::Parse(const std::string& text, const std::string& scriptName, int start) {
  name = scriptName;
  std::istringstream lines(text);
  int number = 0, starts = 0;
  for (std::string whole; std::getline(lines, whole);) {
    ++number;
    const std::string line(Trimmed(whole));
    if (line.empty() || line.starts_with('#')) continue;
    if (line == "start" || line.starts_with("start ")) {
      ++starts;
      continue;
    }
    // Steps of other starts are read too, so a mistake anywhere in the script is found whichever
    // start is played.
    PlayerSteps::Attempt attempt = PlayerSteps::All().Read(line);
    if (!attempt) {
      LogError("{}, line {}: unknown or invalid step \"{}\"", name, number, line);
      return false;
    }
    // Lines before the first "start" belong to start 1, as do those after it; lines after the
    // second belong to start 2.
    if (std::max(starts, 1) == start) steps.push_back({number, line, std::move(attempt)});
  }
  if (start <= std::max(starts, 1)) return true;
  LogError("{}: start {} not found", name, start);
  return false;
}

// ---- Playing ----

void TouchScript::Run() {
  // A touch in progress takes up the whole call, so the next step isn't attempted before the
  // finger is up.
  if (stroke) return MoveFinger();
  while (!failure && !stroke && next < steps.size()) {
    bool isDone = false;
    // If the step throws, isDone stays false and the script doesn't move past it.
    CatchAndLog("a step of the scripted player", [&] { isDone = steps[next].attempt(*this); });
    if (!isDone) {
      if (world.clock.realTime - waitingSince > timeout) Fail(Format("timed out after {} seconds", timeout));
      return;
    }
    ++next;
    // The next step's limit counts from here, including any touch this step began: after a drag of
    // 10 seconds, about 50 of the default 60 remain.
    RestartTimeout();
  }
}

void TouchScript::RestartTimeout() { waitingSince = world.clock.realTime; }

void TouchScript::Drag(vec2 from, vec2 to, float seconds) {
  // Forgets earlier clicks, so that LastClicked speaks of this touch alone.
  lastClicked = nullptr;
  stroke = {from, to, seconds, world.clock.realTime};
  world.Get<Touch>().Feed(Touch::Action::DOWN, from);
}

void TouchScript::MoveFinger() {
  Touch& touch = world.Get<Touch>();
  const auto passed = static_cast<float>(world.clock.realTime - stroke->begun);
  // With 0.1 of 0.4 seconds passed, the finger is a quarter of the way. A tap lasts 0 seconds and
  // gets 1 without dividing by zero, so the next Run lifts the finger.
  const float fraction = passed < stroke->seconds ? passed / stroke->seconds : 1;
  if (stroke->from != stroke->to)
    touch.Feed(Touch::Action::MOVE, glm::mix(stroke->from, stroke->to, fraction));
  if (fraction < 1) return;
  touch.Feed(Touch::Action::UP, stroke->to);
  stroke.reset();
}

// ---- Errors ----

void TouchScript::HandleError(const std::string& line) {
  bool isExpected = false;
  // Doesn't stop at the first match, because one logged line may fulfil several expectations.
  for (auto& [part, hasCome] : expectedErrors)
    if (line.find(part) != line.npos) isExpected = hasCome = true;
  if (!isExpected) Fail("an error was logged: " + line);
}

void TouchScript::Fail(const std::string& why) {
  // Later failures are often consequences of the first, so they don't replace it.
  if (failure) return;
  failure = next < steps.size()
                ? Format("{}, line {}, \"{}\": {}", name, steps[next].number, steps[next].line, why)
                : Format("{}, at the end: {}", name, why);
}

std::optional<std::string> TouchScript::Finish() {
  // Has no effect after an earlier failure, which also leaves steps unplayed.
  if (next < steps.size()) Fail("the game ended before the script was finished");
  for (const auto& [part, hasCome] : expectedErrors)
    if (!hasCome) Fail("expected error was not logged: " + part);
  if (!failure) return std::nullopt;
  // Repeat the failure at the end, because a terminal may show only the last lines.
  std::string all = *failure + "\n\n";
  for (const Scene* scene : world.LoadedScenes()) {
    all += Format("Scene \"{}\"\n", scene->name);
    for (const SceneObject* root : scene->Roots()) all += Outline(*root, 1, true);
  }
  for (const auto& [title, report] : PlayerSteps::All().reports) all += Format("{}:\n{}\n", title, report());
  return all + *failure + "\n";
}

}  // namespace qv
