#pragma once

#include <string>

#include "platform/draw/Renderer.h"
#include "platform/touch/Finger.h"

// Small things that make a model on or beside the board more lively.

namespace qv {

class Animator;
class MeshRenderer;

// Stands in a tile's drawing, and lets its animator answer when the player taps the tile.
class LaunchAnimOnTileTap : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string tappedTriggerName;

  void WhenCreated() override;

 private:
  void HandleOnTap(const FingerRecord& finger);
  Routine WaitForAnimation(Ref<Animator> animator);

  RoutineRef animation;  // no further tap is heard while it runs
};

// The flame of an engine: one value, which a clip moves, makes one material of a mesh brighter and more
// solid.
class EngineController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<MeshRenderer> meshRenderer;
  int materialIndex = 1;
  float intensity = 0;

  void WhenStarted() override;
  void EachFrame() override;

 private:
  Material* Flame() const;

  Color startColor = WHITE;
};

// Gives the skinned mesh of its object its place among the sprites.
class SkinnedMeshRendererSortingOrderAndLayerOverrider : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string sortingLayer;
  int sortingOrder = 0;

  void WhenCreated() override;
};

// Only a mark: it turns nothing.
class KeepGlobalRotationToZero : public Component {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
