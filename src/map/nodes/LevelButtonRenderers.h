#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Animator;
class Box;
class NumberProgressRenderer;
class NumberRenderer;
class Renderer;

// The pin of a node. It faces the camera, shows the level's number and receives taps. All other visuals are
// controlled by triggers of its animator.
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

  // Disables the pin while it is out of sight, which saves time on long maps. Changes made while it is
  // disabled become visible when it is enabled again.
  void SetVisible(bool visible);

  Ref<Animator> animator;
  Ref<NumberRenderer> levelIndexRenderer;
  Ref<Box> buttonCollider;

  // Shown by the animator for the first star, for the second star, and around a level with both.
  Ref<SceneObject> tier1;
  Ref<SceneObject> tier2;
  Ref<SceneObject> tier3;

 private:
  void Open(const char* trigger);
  void SetTappable(bool tappable);

  std::vector<Ref<Renderer>> parts;
  bool isVisible = true;
  bool isTappable = true;
};

class PinLevelButtonRenderer : public AbstractLevelButtonRenderer {
 public:
  static void Describe(ClassDescription& is);

  // Doesn't turn the pin while its shadow is off the screen.
  void EachLateFrame() override;

  Ref<Renderer> shadow;
};

// The pin of a gate. It has a badge with the price, which disappears when the gate has been opened.
class PinGateButtonRenderer : public AbstractLevelButtonRenderer {
 public:
  static void Describe(ClassDescription& is);

  void SetAsPurchasable() override;

  Ref<SceneObject> barNumLock;
  Ref<NumberProgressRenderer> textKeysRenderer;
};

}  // namespace qv
