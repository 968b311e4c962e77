#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"

namespace qv {

class World;

// A recorded player. One step a line, one after the other; places count from the lower left, in pixels:
//
//   wait 1.5                   seconds of real time
//   tap 270 480
//   drag 100 300 160 300 0.2   from here to there in so many seconds
//   key A                      or "key Escape"
//   picture before.png         what the window shows at that moment
//   # anything else
class TouchScript {
 public:
  // Nothing, with file and line in the log, when a line makes no sense.
  static std::optional<TouchScript> Read(const std::string& path);
  static std::optional<TouchScript> Parse(const std::string& text, const std::string& name);

  // Does what is due now. Call it before each frame.
  void Run(World& world);
  bool IsOver() const { return next >= steps.size(); }

  // Pictures that were asked for in this frame, to be taken when it has been drawn.
  std::vector<std::string> TakePictures() { return std::exchange(pictures, {}); }

 private:
  struct Step {
    enum Kind { WAIT, TAP, DRAG, KEY, PICTURE } kind;
    vec2 from{0, 0};
    vec2 to{0, 0};
    double seconds = 0;
    std::string text;
  };

  std::vector<Step> steps;
  std::size_t next = 0;
  double begun = -1;  // when the step under way began
  std::vector<std::string> pictures;
};

}  // namespace qv
