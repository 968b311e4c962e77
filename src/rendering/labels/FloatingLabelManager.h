#pragma once

#include <map>
#include <unordered_map>

#include "rendering/labels/FloatingLabel.h"

namespace qv {

class DecrementScoreTextController;

// Creates floating labels and reuses those that have disappeared.
class FloatingLabelManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> floatingLabel;  // label templates, indexed by kind
  Ref<Camera> camera3D;                         // the board's camera; the main camera by default

  // All overloads log an error and return null if there is no template for this kind.
  FloatingLabel* ShowLabel(const std::string& text, const SceneObject& target, int kind);
  FloatingLabel* ShowLabel(const std::string& text, Color color, const SceneObject& target, int kind);
  FloatingLabel* ShowLabel(const std::string& text, vec3 uiPosition, int kind);

 protected:
  // Returns an unused label below this parent, or creates one. Null if there is no template for this kind.
  FloatingLabel* GetLabelFromPool(int kind, SceneObject& parent);

 private:
  std::map<int, std::vector<Ref<FloatingLabel>>> labelsLists;
};

// Also manages the labels that show by how much a counter has decreased. There is at most one of them per
// counter.
class QVFloatingLabelManager : public FloatingLabelManager {
 public:
  static void Describe(ClassDescription& is);

  enum Kind { SCORE, BOARD_DECREMENT, DECREMENT };

  void WhenCreated() override;

  // Shows the text at the counter, or updates the counter's label if it is still visible. The labels of UI
  // counters are placed on the counter's canvas.
  void ManageDecrementLabel(const std::string& text, SceneObject& counter);
  // Forgets the label, so that its counter gets a new one for the next text.
  void RemoveDecrementLabel(const DecrementScoreTextController& controller);

 private:
  std::unordered_map<Ref<SceneObject>, Ref<DecrementScoreTextController>> decrementLabelDictionary;
};

}  // namespace qv
