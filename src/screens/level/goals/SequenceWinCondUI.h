#pragma once

#include "platform/object/Component.h"

namespace qv {

class Label;
class SequenceWinCondition;
struct TargetMatch;

// Stands in place of a frame where the board asks for certain matches, and names the one that is due.
class SequenceWinCondUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void InitComponent(const SequenceWinCondition& goal);

  Ref<Label> text;

 private:
  void Show(const TargetMatch& match);
};

}  // namespace qv
