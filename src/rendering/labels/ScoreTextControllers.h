#pragma once

#include <string>
#include <vector>

#include "platform/animate/Gradient.h"
#include "platform/object/Component.h"

// Components that animate a floating label. Add them to the same object as the FloatingLabel.

namespace qv {

class FloatingLabel;
class QVFloatingLabelManager;

// Animates a label with points: it rises a little while its colour follows a gradient, then fades out and is
// deactivated.
class FloatingScoreTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  Gradient colorGradient;
  float timeDisplayed = 1;  // seconds before the label starts to fade
  float timeFading = 2;

  void SetColorGradient(const Gradient& gradient);
  bool IsFading() const { return shownFor >= timeDisplayed; }
  // Starts to fade out immediately.
  void Dismiss() { shownFor = std::max(shownFor, timeDisplayed); }

  void WhenEnabled() override;
  void EachFrame() override;

 protected:
  virtual void Paint(FloatingLabel& label, Color color);

 private:
  void AnimateGradient();

  float shownFor = 0;
  float animValue = 0;  // progress of the movement and of the gradient, from 0 to 1
};

// Keeps the top of the letters white and uses the gradient for their lower edge.
class QVFloatingScoreTextController : public FloatingScoreTextController {
 public:
  static void Describe(ClassDescription& is);

 protected:
  void Paint(FloatingLabel& label, Color color) override;
};

// Animates the label that shows by how much a counter has decreased. The object's animator moves the label,
// sets `time`, and calls AutoDestroy at the end.
class DecrementScoreTextController : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Gradient> colorGradients;
  float time = 0;  // position in the gradient

  // Sets the counter to which the label belongs, and the manager that keeps track of it.
  void SetID(SceneObject& counter, QVFloatingLabelManager& keeper);
  SceneObject* Id() const { return id.Get(); }
  // Selects a gradient by index, or the last one if the index is too high.
  void SetColorGradient(int color);
  void SetText(const std::string& text);
  void UpdateText(const std::string& input) { SetText(input); }
  // Both functions detach the label from its counter. AutoDestroy also deactivates the label, so that it can
  // be reused.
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
