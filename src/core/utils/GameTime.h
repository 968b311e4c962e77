#pragma once

#include <optional>

namespace qv {

class Component;

// Pauses the game, for example behind a popup.
class GameTime {
 public:
  explicit GameTime(Component& host) : host(host) {}

  // Sets the time scale to 0. Repeated calls have no effect, so ResumeTime always restores the original time
  // scale.
  void SaveAndStopTime();
  void ResumeTime();

 private:
  Component& host;
  std::optional<float> savedTimeScale;
};

}  // namespace qv
