#pragma once

#include "app/atlases/SpriteSet.h"
#include "data/levels/Reward.h"
#include "platform/object/Component.h"

namespace qv {

class Image;

// The rewards for one character level, side by side. Chests are shown open if the level has been reached.
class AlbumDetailItem : public Component {
 public:
  static constexpr const char* ALBUM_DETAIL_ITEM_PREFIX = "AlbumDetailItem_x";
  static constexpr const char* ALBUM_DETAIL_CHARACTER = "AlbumDetailItem_Character";
  static constexpr const char* ALBUM_PREFIX = "QV_Album_Reward_";
  static constexpr const char* OPEN_POSTFIX = "_open";
  static constexpr const char* CLOSE_POSTFIX = "_close";
  static void Describe(ClassDescription& is);

  // Instantiates the template for this number of rewards as a child of the parent.
  static void ConfigureReward(const std::vector<Reward>& rewards, bool wasOpened, SceneObject& parent);

  void InitComponent(const std::vector<Reward>& rewards, bool isReached);
  const Sprite* GetAlbumSpriteFromAtlas(const std::string& name) const { return albumSprite.Find(name); }

  std::vector<Ref<Image>> containers;
  SpriteSet albumSprite;

 private:
  void SetItem(const Reward& reward, Image& container);
  void SetChest(const Reward& reward, Image& container);
  void SetCharacter(const Reward& reward, Image& container);

  bool wasOpened = false;
};

// A character shown as one of the rewards.
class AlbumDetailCharacterItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const Sprite* picture, bool isUnlocked);

  Ref<SceneObject> lockedGo;
  Ref<SceneObject> unLockedGo;
  Ref<Image> portrait;
};

}  // namespace qv
