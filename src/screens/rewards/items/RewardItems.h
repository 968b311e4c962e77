#pragma once

#include "screens/rewards/items/BaseReward.h"

namespace qv {

class Animator;
class Image;
class Label;
class Sprite;

// An item with its picture and quantity.
class SimpleReward : public BaseReward {
 public:
  static void Describe(ClassDescription& is);

  // Uses the item's icon, unless the template already has a picture.
  void SetReward(const std::string& itemName, int number, const std::string& itemFamily);
  // For unlimited lives, `number` is in minutes and is shown as a duration.
  void SetQuantity(const std::string& itemName, int number);
  void SetTrigger(const std::string& trigger);

  Ref<Image> icon;
  Ref<Label> quantityText;
  Ref<Animator> animator;
};

// The card of a character who joins the crew.
class CharacterReward : public BaseReward {
 public:
  static constexpr const char* TEXT_PREFIX = "album_character_card_header_";
  static void Describe(ClassDescription& is);

  void InitComponent(const std::string& characterName, const Sprite* picture);

  Ref<Image> icon;
  Ref<Label> nameText;
};

}  // namespace qv
