#pragma once

#include <map>
#include <unordered_map>

#include "rendering/labels/FloatingLabel.h"

namespace qv {

class DecrementScoreTextController;

// Hands out floating labels, and uses those again that have gone.
class FloatingLabelManager : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::vector<Ref<SceneObject>> floatingLabel;  // templates; the place in the list is the label's kind
  Ref<Camera> camera3D;                         // the board's; the main one if it is not set

  // Each gives null, with a line in the log, for a kind that has no template.
  FloatingLabel* ShowLabel(const std::string& text, const SceneObject& target, int kind);
  FloatingLabel* ShowLabel(const std::string& text, Color color, const SceneObject& target, int kind);
  FloatingLabel* ShowLabel(const std::string& text, vec3 uiPosition, int kind);

 protected:
  // A free label below this parent.
  FloatingLabel* GetLabelFromPool(int kind, SceneObject& parent);

 private:
  std::map<int, std::vector<Ref<FloatingLabel>>> labelsLists;
};

// Also shows by how much a counter has just gone down, with at most one label for each counter.
class QVFloatingLabelManager : public FloatingLabelManager {
 public:
  static void Describe(ClassDescription& is);

  enum Kind { SCORE, BOARD_DECREMENT, DECREMENT };

  void WhenCreated() override;

  // Shows the text at the counter, or puts it into the label that is still there. The label for a counter of
  // the interface is drawn on that counter's canvas.
  void ManageDecrementLabel(const std::string& text, SceneObject& counter);
  // The next text for its counter gets a new label.
  void RemoveDecrementLabel(const DecrementScoreTextController& controller);

 private:
  std::unordered_map<Ref<SceneObject>, Ref<DecrementScoreTextController>> decrementLabelDictionary;
};

}  // namespace qv
