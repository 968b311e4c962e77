#pragma once

#include <string>

#include "platform/draw/Renderer.h"
#include "platform/touch/Finger.h"

// Small components that animate or adjust models on or near the board.

namespace qv {

class Animator;
class MeshRenderer;

// When the player taps the tile, fires a trigger of the first animator on or below its own object. Add it to
// an object below the tile.
class LaunchAnimOnTileTap : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string tappedTriggerName;

  void WhenCreated() override;

 private:
  void HandleOnTap(const FingerRecord& finger);
  Routine WaitForAnimation(Ref<Animator> animator);

  RoutineRef animation;  // taps are ignored while this is running
};

// Controls the flame of an engine. An animation changes `intensity`, which sets the brightness and opacity of
// one of the mesh's materials.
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

// Sets the sorting layer and order of the object's skinned mesh, so that it can be sorted among sprites.
class SkinnedMeshRendererSortingOrderAndLayerOverrider : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string sortingLayer;
  int sortingOrder = 0;

  void WhenCreated() override;
};

// A marker component. Despite its name, it doesn't change the rotation.
class KeepGlobalRotationToZero : public Component {
 public:
  static void Describe(ClassDescription& is);
};

}  // namespace qv
