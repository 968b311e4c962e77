#pragma once

#include <cstdint>

namespace qv {

// The clock that an object's tweens, animators and particles run on: game time, which can be slowed down or
// paused, or real time. The game's windows use REAL, because they must also work while the game is paused.
enum class Pace : unsigned char { INHERITED, GAME, REAL };

// The world's clocks. Their values don't change within a frame.
struct Clock {
  double gameTime = 0;        // seconds of game time; timeScale slows it down, speeds it up or stops it
  double realTime = 0;        // seconds since the program started, regardless of timeScale
  double physicsTime = 0;     // seconds of game time, counted in whole physics steps
  float frameTime = 0;        // game time added by this frame
  float realFrameTime = 0;    // real time added by this frame
  float physicsStep = 0.02f;  // length of a physics step in seconds
  float timeScale = 1;        // speed of game time; 0 stops it
  double sceneLoadedAt = 0;   // game time when a scene last replaced all others
  std::uint64_t frame = 0;    // number of this frame

  // True if frames follow the wall clock. If false, each frame has a fixed length, as in tests, and the game
  // waits for background work, so that the same input always leads to the same result.
  bool followsWallClock = false;

  float TimeSinceSceneLoad() const { return static_cast<float>(gameTime - sceneLoadedAt); }
};

}  // namespace qv
