#pragma once

#include "platform/object/Component.h"

namespace qv {

class Label;
class SequenceWinCondition;
struct TargetMatch;

// Replaces the goal frame on boards that ask for certain matches, and shows which match is next.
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
