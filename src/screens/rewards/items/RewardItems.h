#pragma once

#include "screens/rewards/items/BaseReward.h"

namespace qv {

class Animator;
class Image;
class Label;
class Sprite;

// So many of an item: its picture over its amount.
class SimpleReward : public BaseReward {
 public:
  static void Describe(ClassDescription& is);

  // Unless its template has a picture of its own, it takes the item's icon.
  void SetReward(const std::string& itemName, int number, const std::string& itemFamily);
  // Unlimited lives are counted in minutes, and shown as a time.
  void SetQuantity(const std::string& itemName, int number);
  void SetTrigger(const std::string& trigger);

  Ref<Image> icon;
  Ref<Label> quantityText;
  Ref<Animator> animator;
};

// The card of somebody who joins the crew.
class CharacterReward : public BaseReward {
 public:
  static constexpr const char* TEXT_PREFIX = "album_character_card_header_";
  static void Describe(ClassDescription& is);

  void InitComponent(const std::string& characterName, const Sprite* picture);

  Ref<Image> icon;
  Ref<Label> nameText;
};

}  // namespace qv
