#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/base/Owner.h"
#include "platform/object/Ref.h"
#include "platform/program/PlayerSteps.h"

namespace qv {

class Button;
class World;

// A scripted player: follows a script with one step per line, and uses touches and keys like a real player.
// tests/plays/README.md lists the steps. The script fails if a step takes too long, or if an error is logged.
class TouchScript {
 public:
  explicit TouchScript(World& world);
  TouchScript(const TouchScript&) = delete;
  TouchScript& operator=(const TouchScript&) = delete;
  ~TouchScript();

  // Reads the steps after this "start" line, counted from 1. A script without such lines has a single start.
  // If a line is invalid, logs its number and returns false.
  bool Read(const std::string& path, int start = 1);
  bool Parse(const std::string& text, const std::string& name, int start = 1);

  // Runs the steps that are due. Call it before each frame.
  void Run();
  bool IsOver() const { return failure || (next == steps.size() && !stroke); }
  bool HasFailed() const { return failure.has_value(); }

  // Ends the script. Returns what went wrong and where, with a description of all scenes, or nothing if all
  // went well.
  std::optional<std::string> Finish();

  // Returns the file names of the screenshots that steps have requested. The next step runs after they have
  // been taken.
  std::vector<std::string> TakePictures() { return std::exchange(pictures, {}); }

  // ---- Called by steps ----

  World& GetWorld() const { return world; }
  void Tap(vec2 pixel) { Drag(pixel, pixel, 0); }
  void Drag(vec2 from, vec2 to, float seconds);
  // The button that the last touch clicked, if any.
  Ref<Button> LastClicked() const { return lastClicked; }
  void RequestPicture(const std::string& path) { pictures.push_back(path); }
  // Expects errors that contain this text. At least one must be logged.
  void ExpectError(const std::string& part) { expectedErrors.emplace(part, false); }
  // From here on, the script no longer fails if errors are logged.
  void IgnoreErrors() { expectedErrors.emplace("", true); }
  // Restarts the current step's time limit. For steps that are making progress.
  void RestartTimeout();
  void Fail(const std::string& why);

  double timeout = 60;  // seconds that a step may take

 private:
  struct Step {
    int number;
    std::string line;
    PlayerSteps::Attempt attempt;
  };
  struct Stroke {
    vec2 from;
    vec2 to;
    float seconds;
    double begun;
  };

  void MoveFinger();
  void HandleError(const std::string& line);

  World& world;
  std::string name;
  std::vector<Step> steps;
  std::size_t next = 0;
  double waitingSince = 0;
  std::optional<Stroke> stroke;
  Ref<Button> lastClicked;
  std::vector<std::string> pictures;
  std::map<std::string, bool> expectedErrors;  // the texts to expect, and whether each has been logged
  std::optional<std::string> failure;
  int logListener = 0;
  Owner listener;
};

}  // namespace qv
