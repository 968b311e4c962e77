#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class Box;
class NumberProgressRenderer;
class NumberRenderer;
class Renderer;

// The pin that stands on a node: it faces the camera, bears the level's number, takes the finger, and leaves
// all else to the triggers of its animator.
class AbstractLevelButtonRenderer : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void EachLateFrame() override;

  virtual void InitComponent();

  virtual void Activate() { Open("Active"); }
  virtual void DirectActivate() { Open("DirectActive"); }
  virtual void Desactivate();
  virtual void Unlock() { Open("Unlock"); }
  virtual void Lock();
  virtual void Enable() { SetTappable(true); }
  virtual void Disable() { SetTappable(false); }
  virtual void SetTier(int tierNumber);
  virtual void SetAnimateTier(int tierNumber);
  virtual void SetAsPurchasable() {}

  // Out of sight it costs nothing, however long the map is. What it is told meanwhile shows when it returns.
  void SetInSight(bool inSight);

  Ref<Animator> animator;
  Ref<NumberRenderer> levelIndexRenderer;
  Ref<Box> buttonCollider;

  // What the animator shows for the first star, for the second, and around a level that has both.
  Ref<SceneObject> tier1;
  Ref<SceneObject> tier2;
  Ref<SceneObject> tier3;

 private:
  void Open(const char* trigger);
  void SetTappable(bool tappable);

  std::vector<Ref<Renderer>> parts;
  bool isInSight = true;
  bool isTappable = true;
};

class PinLevelButtonRenderer : public AbstractLevelButtonRenderer {
 public:
  static void Describe(ClassDescription& is);

  // It does not bother to turn while its shadow is off the screen.
  void EachLateFrame() override;

  Ref<Renderer> shadow;
};

// The pin of a gate. Its badge says what opens the gate, and goes once that is done.
class PinGateButtonRenderer : public AbstractLevelButtonRenderer {
 public:
  static void Describe(ClassDescription& is);

  void SetAsPurchasable() override;

  Ref<SceneObject> barNumLock;
  Ref<NumberProgressRenderer> textKeysRenderer;
};

}  // namespace qv
