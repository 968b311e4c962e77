#pragma once

#include "platform/object/World.h"

namespace qv {

class Camera;

// The camera for all canvases that have no camera of their own. It draws last, and only draws these canvases.
class Overlay : public WorldSubsystem {
 public:
  explicit Overlay(World& world) : world(world) {}

  Phase When() const override { return Phase::DRAWING; }
  void Run() override {}

  Camera& GetCamera();

 private:
  World& world;
  Ref<Camera> camera;
};

}  // namespace qv
