#pragma once

#include <cstdint>

namespace qv {

// By which clock an object's tweens, animators and particles go: that of the game, which may be slowed or
// stopped, or real time. Windows set REAL, since they open while the game stands still.
enum class Pace : unsigned char { INHERITED, GAME, REAL };

// The world's clocks. All of them stand still within a frame.
struct Clock {
  double gameTime = 0;        // seconds of play: slowed, stopped or sped up by timeScale
  double realTime = 0;        // seconds since the start, whatever the game does
  double physicsTime = 0;     // seconds of play in whole physics steps
  float frameTime = 0;        // what this frame adds to game time
  float realFrameTime = 0;    // what this frame adds to real time
  float physicsStep = 0.02f;  // length of one physics step
  float timeScale = 1;        // how fast game time runs; 0 stops it
  double sceneLoadedAt = 0;   // game time when the last scene was loaded alone
  std::uint64_t frame = 0;    // number of this frame

  // The frames follow the time on the wall. Where they only say how long they last, as in a test, they wait
  // for what is done beside them, so that the same inputs give the same run.
  bool followsWall = false;

  float SinceSceneLoad() const { return static_cast<float>(gameTime - sceneLoadedAt); }
};

}  // namespace qv
