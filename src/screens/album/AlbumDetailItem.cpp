/*
 * Shows the rewards of one level as a row of pictures. ConfigureReward picks a template by the
 * number of rewards, adds it to the parent and hands the new item to InitComponent, which sends
 * each reward to a setter chosen by its family. Chests and plain items take a sprite from
 * albumSprite at once. A character gets a card of its own, whose portrait comes through
 * AlbumPictures and may arrive later.
 */
#include "screens/album/AlbumDetailItem.h"

#include "app/QVManager.h"
#include "data/config/Items.h"
#include "economy/belongings/ItemController.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/object/World.h"
#include "screens/album/AlbumPictures.h"

namespace qv {

void AlbumDetailItem::Describe(ClassDescription& is) {
  is.Named("AlbumDetailItem");
  is.Field("containers", &AlbumDetailItem::containers);
  is.Field("albumSprite", &AlbumDetailItem::albumSprite);
}

void AlbumDetailItem::ConfigureReward(const std::vector<Reward>& rewards, bool wasOpened,
                                      SceneObject& parent) {
  // The count is part of the template's name, so three rewards look for
  // "templates/screens/album/AlbumDetailItem_x3". For a count without a template, the error is
  // logged and the parent gets no item.
  const auto* model = FindTemplate<AlbumDetailItem>(
      Format("templates/screens/album/{}{}", ALBUM_DETAIL_ITEM_PREFIX, rewards.size()));
  if (!model) return LogError("No existe AlbumDetailItem con la cantidad de items de{}", rewards.size());
  parent.GetWorld().Instantiate(*model, &parent).InitComponent(rewards, wasOpened);
}

void AlbumDetailItem::InitComponent(const std::vector<Reward>& rewards, bool isReached) {
  if (rewards.size() > containers.size()) LogError("Hay más recompensas que containers");
  // Has to be set before the loop, because SetChest and SetCharacter read it.
  wasOpened = isReached;
  // Rewards beyond the last container are dropped after the error above, and containers beyond the
  // last reward stay as the template has them.
  for (std::size_t i = 0; i < std::min(rewards.size(), containers.size()); ++i) {
    Image& container = *containers[i];
    if (rewards[i].family == GameNames::CHEST_FAMILY)
      SetChest(rewards[i], container);
    else if (rewards[i].family == GameNames::CHARACTER_FAMILY)
      SetCharacter(rewards[i], container);
    else
      SetItem(rewards[i], container);
    // Hides the image if no sprite was found. SetCharacter leaves the container's own sprite
    // alone, so there the result depends on what the template holds.
    container.SetEnabled(container.sprite != nullptr);
  }
}

void AlbumDetailItem::SetItem(const Reward& reward, Image& container) {
  container.sprite = GetAlbumSpriteFromAtlas(ALBUM_PREFIX + reward.name);
}

void AlbumDetailItem::SetChest(const Reward& reward, Image& container) {
  // The picture is named after the box's prefabName, not after the reward. With prefabName "Gold"
  // and a level that has been reached, the name is "QV_Album_Reward_Gold_open".
  if (const BoxesJson* box = QVManager::Instance()->itemController->GetBox(reward.name))
    container.sprite =
        GetAlbumSpriteFromAtlas(ALBUM_PREFIX + box->prefabName + (wasOpened ? OPEN_POSTFIX : CLOSE_POSTFIX));
}

void AlbumDetailItem::SetCharacter(const Reward& reward, Image& container) {
  const auto* model =
      FindTemplate<AlbumDetailCharacterItem>(Format("templates/screens/album/{}", ALBUM_DETAIL_CHARACTER));
  AlbumDetailCharacterItem& card = GetWorld().Instantiate(*model, &container.Object());
  // Sets the locked or unlocked look right away, without a portrait. The callback below may run
  // later, twice or not at all.
  card.InitComponent(nullptr, wasOpened);
  // The card is passed as the caller, so the callback isn't run once the card is gone and its
  // reference stays valid. The flag is copied, so the callback doesn't depend on this item.
  AlbumPictures(reward.chapterName)
      .LoadCharacter(card, reward.name, [&card, isUnlocked = wasOpened](const Sprite& picture) {
        card.InitComponent(&picture, isUnlocked);
      });
}

void AlbumDetailCharacterItem::Describe(ClassDescription& is) {
  is.Named("AlbumDetailCharacterItem");
  is.Field("lockedGo", &AlbumDetailCharacterItem::lockedGo);
  is.Field("unLockedGo", &AlbumDetailCharacterItem::unLockedGo);
  is.Field("portrait", &AlbumDetailCharacterItem::portrait);
}

// Can be called again on the same card, since each call sets the whole state anew. A part that
// isn't configured is logged and skipped, and the other parts are still set.
void AlbumDetailCharacterItem::InitComponent(const Sprite* picture, bool isUnlocked) {
  const auto isThere = [](const auto& part, const char* name) {
    if (!part) LogError("[AlbumDetailCharacterItem] Not configured {}", name);
    return static_cast<bool>(part);
  };
  if (isThere(unLockedGo, "unlocked")) unLockedGo->SetActive(isUnlocked);
  if (isThere(lockedGo, "locked")) lockedGo->SetActive(!isUnlocked);
  if (!isThere(portrait, "portrait")) return;
  portrait->sprite = picture;
  portrait->SetEnabled(picture != nullptr);
}

}  // namespace qv
