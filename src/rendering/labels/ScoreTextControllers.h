#pragma once

#include <string>
#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/object/Component.h"

// What becomes of a floating label once it is shown. Each stands beside its FloatingLabel.

namespace qv {

class FloatingLabel;
class QVFloatingLabelManager;

// Points rise a little while their colour runs through a gradient, fade, and are gone.
class FloatingScoreTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Gradient colorGradient;
  float timeDisplayed = 1;  // seconds
  float timeFading = 2;

  void SetColorGradient(const Gradient& gradient);
  bool IsFading() const { return shownFor >= timeDisplayed; }
  // It begins to fade at once.
  void Dismiss() { shownFor = std::max(shownFor, timeDisplayed); }

  void WhenEnabled() override;
  void EachFrame() override;

 protected:
  virtual void Paint(FloatingLabel& label, Color color);

 private:
  void AnimateGradient();

  float shownFor = 0;
  float animValue = 0;  // the part of its way and of its gradient that lies behind it
};

// The letters stay white on top; the gradient is their glow from below.
class QVFloatingScoreTextController : public FloatingScoreTextController {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Paint(FloatingLabel& label, Color color) override;
};

// What a counter has just lost. Its animator moves it and its time, and ends it.
class DecrementScoreTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Gradient> colorGradients;
  float time = 0;  // the place in the gradient

  // The counter that it belongs to, and who keeps track of that.
  void SetID(SceneObject& counter, QVFloatingLabelManager& keeper);
  SceneObject* Id() const { return id.Get(); }
  // Takes this one of its gradients, or the last if it has fewer.
  void SetColorGradient(int color);
  void SetText(const std::string& text);
  void UpdateText(const std::string& input) { SetText(input); }
  // Leaves its counter; the first also gives the label back.
  void AutoDestroy() { Object().SetActive(false); }
  void DiscardThisController();

  void WhenEnabled() override { time = 0; }
  void WhenDisabled() override { DiscardThisController(); }
  void EachLateFrame() override;

 private:
  Gradient colorGradient;
  Ref<SceneObject> id;
  Ref<QVFloatingLabelManager> manager;
};

}  // namespace qv
