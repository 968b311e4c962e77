#include "platform/program/TouchScript.h"

#include <fstream>
#include <sstream>

#include "platform/base/Log.h"
#include "platform/touch/Touch.h"

namespace qv {

std::optional<TouchScript> TouchScript::Read(const std::string& path) {
  std::ifstream file(path);
  if (!file) {
    LogError("{}: there is no such script of touches", path);
    return std::nullopt;
  }
  std::stringstream text;
  text << file.rdbuf();
  return Parse(text.str(), path);
}

std::optional<TouchScript> TouchScript::Parse(const std::string& text, const std::string& name) {
  TouchScript script;
  std::istringstream lines(text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    std::istringstream words(line);
    std::string word;
    if (!(words >> word) || word[0] == '#') continue;
    Step step{};
    bool good = true;
    if (word == "wait") {
      step.kind = Step::WAIT;
      good = static_cast<bool>(words >> step.seconds);
    } else if (word == "tap") {
      step.kind = Step::TAP;
      good = static_cast<bool>(words >> step.from.x >> step.from.y);
    } else if (word == "drag") {
      step.kind = Step::DRAG;
      good = static_cast<bool>(words >> step.from.x >> step.from.y >> step.to.x >> step.to.y >> step.seconds);
    } else if (word == "key" || word == "picture") {
      step.kind = word == "key" ? Step::KEY : Step::PICTURE;
      good = static_cast<bool>(words >> step.text);
    } else {
      good = false;
    }
    if (!good) {
      LogError("{}, line {}: \"{}\" is no step of a player", name, number, line);
      return std::nullopt;
    }
    script.steps.push_back(step);
  }
  return script;
}

void TouchScript::Run(World& world) {
  Touch& touch = world.Get<Touch>();
  double now = world.clock.realTime;
  while (next < steps.size()) {
    const Step& step = steps[next];
    bool isNew = begun < 0;
    if (isNew) begun = now;
    double passed = now - begun;
    switch (step.kind) {
      case Step::WAIT:
        if (passed < step.seconds) return;
        break;
      case Step::TAP:
        if (isNew) return touch.Feed(Touch::Action::DOWN, step.from);
        touch.Feed(Touch::Action::UP, step.from);
        break;
      case Step::DRAG: {
        if (isNew) return touch.Feed(Touch::Action::DOWN, step.from);
        float part = step.seconds > 0 ? static_cast<float>(std::min(passed / step.seconds, 1.0)) : 1;
        touch.Feed(Touch::Action::MOVE, glm::mix(step.from, step.to, part));
        if (part < 1) return;
        touch.Feed(Touch::Action::UP, step.to);
        break;
      }
      case Step::KEY:
        touch.FeedKey(step.text == "Escape" ? Touch::ESCAPE : step.text[0]);
        break;
      case Step::PICTURE:
        pictures.push_back(step.text);
        break;
    }
    begun = -1;
    ++next;
  }
}

}  // namespace qv
