#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Label;

// One condition of a gate, marked as met or not.
class CheckBoxGoals : public Component {
 public:
  static void Describe(ClassDescription& is);

  void SetText(const std::string& text);
  void CheckGoal(bool isMet);

  Ref<Label> label;
  Ref<SceneObject> success;
  Ref<SceneObject> failure;
};

// A list row for a gate: its name, its picture, and how many of its keys the player has.
class HeroicMemoryLevelUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  // If the picture's template has a HeroicMemoryLevelUIIcon, this icon shows whether the gate is locked.
  void Configure(int gotKeys, int keysToUnlockThis, const std::string& levelNameKey,
                 const SceneObject& picture);

  Ref<Label> title;
  Ref<Label> counter;
  Ref<SceneObject> achievedIcon;  // replaces the counter once the player has all keys
  Ref<SceneObject> imageTransform;
};

class HeroicMemoryLevelUIIcon : public Component {
 public:
  static void Describe(ClassDescription& is);

  void SetLocked(bool isLocked);

  Ref<SceneObject> lockIcon;
  Ref<SceneObject> unlockIcon;
};

}  // namespace qv
