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

// A recorded player: does what a text says, one step a line, with fingers and keys like anybody else.
// tests/plays/README.md lists the steps. One that cannot be done in time, and any error in the log, fail the
// whole script.
class TouchScript {
 public:
  explicit TouchScript(World& world);
  TouchScript(const TouchScript&) = delete;
  TouchScript& operator=(const TouchScript&) = delete;
  ~TouchScript();

  // Takes the steps behind this "start" line, from 1; a text without such lines is all one start. False, with
  // file and line in the log, when a line makes no sense.
  bool Read(const std::string& path, int start = 1);
  bool Parse(const std::string& text, const std::string& name, int start = 1);

  // Does what is due now. Call it before each frame.
  void Run();
  bool IsOver() const { return failure || (next == steps.size() && !stroke); }
  bool HasFailed() const { return failure.has_value(); }

  // The player leaves. What went wrong and where, with all that there is to see; nothing if all went well.
  std::optional<std::string> Finish();

  // Pictures that were asked for. The player waits with its next step until they are taken.
  std::vector<std::string> TakePictures() { return std::exchange(pictures, {}); }

  // ---- For steps ----

  World& GetWorld() const { return world; }
  void Tap(vec2 pixel) { Drag(pixel, pixel, 0); }
  void Drag(vec2 from, vec2 to, float seconds);
  // The button that the last touch has clicked, if any.
  Ref<Button> LastClicked() const { return lastClicked; }
  void AskForPicture(const std::string& path) { pictures.push_back(path); }
  // Errors with this text in them are what the player has come for: at least one must come.
  void ExpectError(const std::string& part) { expectedErrors.emplace(part, false); }
  // From here on errors may come or not.
  void ForgiveErrors() { expectedErrors.emplace("", true); }
  // The step gets on: its time begins anew.
  void RenewPatience();
  void Fail(const std::string& why);

  double patience = 60;  // seconds that a step may take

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
  void HearError(const std::string& line);

  World& world;
  std::string name;
  std::vector<Step> steps;
  std::size_t next = 0;
  double waitingSince = 0;
  std::optional<Stroke> stroke;
  Ref<Button> lastClicked;
  std::vector<std::string> pictures;
  std::map<std::string, bool> expectedErrors;  // and whether each has come
  std::optional<std::string> failure;
  int logListener = 0;
  Owner listener;
};

}  // namespace qv
