#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Image;
class Label;
class Sprite;

// The name that level data uses for the picture of a score goal.
inline constexpr const char* SCORE_GOAL_PICTURE = "Empty";

// Returns the picture of a goal, tile or reward by name, or null if there is none.
const Sprite* FindPictureOf(const std::string& name);

// One goal in a popup: its picture, a number and whether it is complete. Any of the references may be null.
class GoalUIItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Shows the progress, e.g. "12/30". If remainCount is true, currentCount is the number that is left.
  void Configure(const Sprite* sprite, int currentCount, int targetCount, bool remainCount);
  void Configure(const Sprite* sprite, const std::string& text, bool completed);

  Ref<Image> image;
  Ref<Label> countRichText;
  Ref<SceneObject> completedImage;
  Ref<SceneObject> notCompletedImage;
};

}  // namespace qv
