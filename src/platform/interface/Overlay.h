#pragma once

#include "platform/object/World.h"

namespace qv {

class Camera;

// The camera of all canvases that name none. It draws after every other, and nothing else.
class Overlay : public WorldPart {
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
