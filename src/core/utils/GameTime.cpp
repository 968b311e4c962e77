/*
 * Stops the game clock and keeps its earlier scale until ResumeTime.
 */
#include "core/utils/GameTime.h"

#include "platform/object/World.h"

namespace qv {

void GameTime::SaveAndStopTime() {
  float& timeScale = host.GetWorld().clock.timeScale;
  // A second call would otherwise save the 0 set by the first.
  if (!savedTimeScale) savedTimeScale = timeScale;
  timeScale = 0;
}

void GameTime::ResumeTime() {
  if (!savedTimeScale) LogError("No time scale previously saved");
  host.GetWorld().clock.timeScale = savedTimeScale.value_or(1);
  savedTimeScale.reset();
}

}  // namespace qv
