/*
 * Lends out floating labels from one pool for each kind, and creates a label from its template
 * when none is free. A label counts as free while its object is inactive, so nobody has to give it
 * back explicitly. The derived manager also remembers which label belongs to which counter, so
 * that further changes of this counter update the same label.
 */
#include "rendering/labels/FloatingLabelManager.h"

#include "levelflow/counters/UICounterPanel.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"
#include "rendering/labels/ScoreTextControllers.h"

namespace qv {

void FloatingLabelManager::Describe(ClassDescription& is) {
  is.Named("FloatingLabelManager");
  is.Field("floatingLabel", &FloatingLabelManager::floatingLabel);
  is.Field("camera3D", &FloatingLabelManager::camera3D);
}

FloatingLabel* FloatingLabelManager::ShowLabel(const std::string& text, const SceneObject& target, int kind) {
  // The label is null if its kind has no usable template, and callers get this null as well.
  FloatingLabel* label = GetLabelFromPool(kind, Object());
  if (label) label->EnableLabel(text, target);
  return label;
}

FloatingLabel* FloatingLabelManager::ShowLabel(const std::string& text, Color color,
                                               const SceneObject& target, int kind) {
  FloatingLabel* label = GetLabelFromPool(kind, Object());
  if (label) label->EnableLabel(text, color, target);
  return label;
}

FloatingLabel* FloatingLabelManager::ShowLabel(const std::string& text, vec3 uiPosition, int kind) {
  FloatingLabel* label = GetLabelFromPool(kind, Object());
  if (label) label->EnableLabel(text, uiPosition);
  return label;
}

FloatingLabel* FloatingLabelManager::GetLabelFromPool(int kind, SceneObject& parent) {
  std::vector<Ref<FloatingLabel>>& labels = labelsLists[kind];
  // Labels can be destroyed together with their parent, so empty references are removed before the
  // search.
  std::erase_if(labels, [](const Ref<FloatingLabel>& label) { return !label; });
  // A label is only reused under the same parent, because its cameras were chosen for that
  // parent's canvas.
  for (const Ref<FloatingLabel>& label : labels)
    if (!label->Object().IsActiveItself() && label->Object().Parent() == &parent) return label.Get();

  // A negative kind becomes a very large number and fails the range check too.
  const auto place = static_cast<std::size_t>(kind);
  if (place >= floatingLabel.size() || !floatingLabel[place] ||
      !floatingLabel[place]->Find<FloatingLabel>()) {
    LogError("[FloatingLabelManager] missing template for labels of type {}", kind);
    return nullptr;
  }
  auto* label = GetWorld().Instantiate(*floatingLabel[place], &parent).Find<FloatingLabel>();
  // The new label is still free at this point. It has to be enabled before the next request, or
  // that request may return the same label.
  label->Object().SetActive(false);
  const auto* canvas = parent.FindInParents<Canvas>();
  label->SetCameras(camera3D ? camera3D.Get() : Camera::Main(), canvas ? &canvas->ViewedBy() : nullptr);
  labels.push_back(label);
  return label;
}

// ---- Labels for decreasing counters ----

void QVFloatingLabelManager::Describe(ClassDescription& is) {
  is.Extends<FloatingLabelManager>();
  is.Named("QVFloatingLabelManager");
}

void QVFloatingLabelManager::WhenCreated() {
  UICounterPanel::OnFloatingLabel.Subscribe(this, [this](UICounterPanel& panel, const std::string& text) {
    ManageDecrementLabel(text, panel.Object());
  });
}

void QVFloatingLabelManager::ManageDecrementLabel(const std::string& text, SceneObject& counter) {
  constexpr int GRADIENT_OF_COUNTERS = 3;
  // Creates an empty entry for a new counter. If no label can be found, the entry stays empty and
  // the next change tries again.
  Ref<DecrementScoreTextController>& controller = decrementLabelDictionary[counter];
  if (controller) return controller->UpdateText(text);

  const auto* canvas = counter.FindInParents<Canvas>();
  // A counter on a canvas gets a label on the same canvas, so its position can be used without
  // conversion. Other counters use the board kind, below this manager.
  FloatingLabel* label =
      canvas ? GetLabelFromPool(DECREMENT, canvas->Object()) : GetLabelFromPool(BOARD_DECREMENT, Object());
  controller = label ? label->Object().Find<DecrementScoreTextController>() : nullptr;
  if (!controller) return;
  controller->SetID(counter, *this);
  controller->SetColorGradient(GRADIENT_OF_COUNTERS);
  // The label starts empty, and the controller fills in the text once the label is active.
  label->EnableLabel("", counter.Place().Position());
  controller->UpdateText(text);
}

void QVFloatingLabelManager::RemoveDecrementLabel(const DecrementScoreTextController& controller) {
  // The entry is found by its controller, not by its counter. After this, the next change of the
  // counter takes a label from the pool again.
  std::erase_if(decrementLabelDictionary, [&](const auto& entry) { return entry.second == &controller; });
}

}  // namespace qv
