#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Image;
class Label;
class Sprite;

// What the levels index calls the picture of a score to be reached.
inline constexpr const char* SCORE_GOAL_PICTURE = "Empty";

// The picture of a goal, a tile or a reward by its name; null if there is none.
const Sprite* FindPictureOf(const std::string& name);

// One goal on a popup: its picture, a number, and whether it is done. Any of its parts may be missing.
class GoalUIItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Shows how much of the target is done, "12/30". With remainCount the count is what is left.
  void Configure(const Sprite* sprite, int currentCount, int targetCount, bool remainCount);
  void Configure(const Sprite* sprite, const std::string& text, bool completed);

  Ref<Image> image;
  Ref<Label> countRichText;
  Ref<SceneObject> completedImage;
  Ref<SceneObject> notCompletedImage;
};

}  // namespace qv
