#pragma once

#include <optional>

namespace qv {

class Component;

// Lets the game stand still behind a popup.
class GameTime {
 public:
  explicit GameTime(Component& host) : host(host) {}

  // Stopping it again changes nothing: it will go on as fast as it went before the first time.
  void SaveAndStopTime();
  void ResumeTime();

 private:
  Component& host;
  std::optional<float> savedTimeScale;
};

}  // namespace qv
