/*
 * Fills an album card from a character's data and picks the animation for its state. InitComponent
 * stores the data, requests the portrait and then chooses by icon state; locked and unlocked cards
 * also ask the missions data whether that state has been shown before, and record it if not.
 * Pictures arrive through callbacks and are both kept in members and passed to the faces, so a
 * face gets its picture whether it is configured before or after the callback.
 */
#include "screens/album/AlbumCharacterItem.h"

#include "core/texts/Localization.h"
#include "missions/MissionsManager.h"
#include "platform/animate/Animator.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/album/AlbumDetailItem.h"
#include "screens/album/AlbumPictures.h"
#include "screens/album/AlbumPopup.h"
#include "screens/missions/CharacterLooks.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

using IconState = AlbumCharacterData::IconState;

}  // namespace

void AlbumCharacterItemStateConfigurator::Describe(ClassDescription& is) {
  is.Named("AlbumCharacterItemStateConfigurator");
  is.Field("character", &AlbumCharacterItemStateConfigurator::character);
  is.Field("coin", &AlbumCharacterItemStateConfigurator::coin);
  is.Field("progressBar", &AlbumCharacterItemStateConfigurator::progressBar);
  is.Field("progressText", &AlbumCharacterItemStateConfigurator::progressText);
  is.Field("level", &AlbumCharacterItemStateConfigurator::level);
  is.Field("nextReward", &AlbumCharacterItemStateConfigurator::nextReward);
  is.Field("nextRewardTransform", &AlbumCharacterItemStateConfigurator::nextRewardTransform);
}

// A null picture hides the control instead of leaving the previous picture visible. A null image
// means that this face has no such control.
void AlbumCharacterItemStateConfigurator::Show(const Ref<Image>& image, const Sprite* picture) {
  if (!image) return;
  image->sprite = picture;
  image->SetEnabled(picture != nullptr);
}

void AlbumCharacterItemStateConfigurator::Configure(const Sprite* figure, const Sprite* coinPicture,
                                                    float fill, const std::string& count, int levelNumber) {
  SetCharacter(figure);
  SetCoin(coinPicture);
  SetProgressBar(fill);
  SetProgressText(count);
  SetLevelText(levelNumber);
}

void AlbumCharacterItemStateConfigurator::SetProgressBar(float fill) {
  if (progressBar) progressBar->value = fill;
}

void AlbumCharacterItemStateConfigurator::SetProgressText(const std::string& text) {
  if (progressText) progressText->text = text;
}

void AlbumCharacterItemStateConfigurator::SetLevelText(int number) { ShowCharacterLevel(level, number); }

// ---- AlbumCharacterItem ----

void AlbumCharacterItem::Describe(ClassDescription& is) {
  is.Named("AlbumCharacterItem");
  is.Field("characterNameText", &AlbumCharacterItem::characterNameText);
  is.Field("animator", &AlbumCharacterItem::animator, is.FROM_OBJECT);
  is.Field("states", &AlbumCharacterItem::states);
  is.Field("badge", &AlbumCharacterItem::badge);
  is.Field("tooltipText", &AlbumCharacterItem::tooltipText);
  is.Field("tooltipAnimator", &AlbumCharacterItem::tooltipAnimator);
  is.Method("OnTap", &AlbumCharacterItem::OnTap);
  is.Method("OnPress", &AlbumCharacterItem::OnPress);
  is.Method("OnRelease", &AlbumCharacterItem::OnRelease);
}

void AlbumCharacterItem::InitComponent(const AlbumCharacterData& data) {
  characterData = data;
  Object().name = data.name + " Card";
  // Only the address of the sprite is kept, so the sprite must stay alive as long as the card uses
  // it.
  AlbumPictures(data.chapter).LoadCharacter(*this, data.name, [this](const Sprite& picture) {
    characterSprite = &picture;
    for (const Ref<AlbumCharacterItemStateConfigurator>& face : states) face->SetCharacter(characterSprite);
  });
  ManageInitAnimation();
}

void AlbumCharacterItem::ManageInitAnimation() {
  // Returns before the name is set, so an unknown card doesn't reveal it.
  if (characterData.iconState == IconState::unknown) return animator->Trigger("Unknown");
  ShowCharacterName(characterNameText, characterData.name);
  characterData.iconState == IconState::locked ? ShowLocked() : ShowUnlocked();
}

void AlbumCharacterItem::ShowLocked() {
  MissionsDataController& missions = MissionsManager::Current()->Data();
  // A state that was recorded earlier is shown directly. Otherwise the card flips over once, and
  // the save below keeps the flip from playing next time.
  if (missions.IsCharacterLockedInAlbum(characterData.chapter, characterData.nameToShow))
    return animator->Trigger("Locked");
  animator->Trigger("Unknown_to_Locked");
  missions.SaveCharacterLockedInAlbum(characterData.chapter, characterData.nameToShow);
}

void AlbumCharacterItem::ShowUnlocked() {
  MissionsDataController& missions = MissionsManager::Current()->Data();
  // Must be read before the save at the end of this method, which would make every character look
  // old.
  const bool isNew = !missions.IsCharacterUnlockedInAlbum(characterData.chapter, characterData.nameToShow);
  // Reaching the last level isn't enough: with a total of 50, a character at that level with 49
  // points still gets the ordinary unlocked face.
  const bool isAtTop =
      characterData.level >= MAX_CHARACTER_LEVEL && characterData.currentXP >= characterData.totalXP;
  ConfigureUnlockedState();
  badge->SetActive(isNew);
  // The top level takes priority over being new. A new character that is already at the top skips
  // the flip, but still gets the badge and is recorded.
  animator->Trigger(isAtTop ? "MaxLevel" : isNew ? "Locked_to_Unlocked" : "Unlocked");
  if (isNew) missions.SaveCharacterUnlockedInAlbum(characterData.chapter, characterData.nameToShow);
}

void AlbumCharacterItem::ConfigureUnlockedState() {
  // Both faces are filled, whichever one the animator will show. This needs entries in states up
  // to MAX_LEVEL, and neither of these two may be null. If the coin picture hasn't arrived yet,
  // coin is null and its image stays hidden until the callback below sets it.
  for (Face face : {UNLOCKED, MAX_LEVEL})
    states[face]->Configure(
        characterSprite, coin, ExperienceFraction(characterData.currentXP, characterData.totalXP),
        Format("{}/{}", characterData.currentXP, characterData.totalXP), characterData.level);
  AlbumPictures(characterData.chapter)
      .Load(*this, "QV_Album_Coin_" + characterData.name, [this](const Sprite& picture) {
        coin = &picture;
        for (const Ref<AlbumCharacterItemStateConfigurator>& face : states) face->SetCoin(coin);
      });
  // Only the UNLOCKED face shows a next reward, so its nextRewardTransform must be set; the
  // MAX_LEVEL face can do without one.
  ConfigureNextReward(*states[UNLOCKED]->nextRewardTransform);
}

void AlbumCharacterItem::ConfigureNextReward(SceneObject& parent) {
  const auto byLevel = MissionsManager::Current()->Data().GetRewardsForCharacterLevel(
      characterData.nameToShow, characterData.chapter);
  // Level 1 uses entry 0. Level 0 would give -1, which becomes a huge unsigned number and fails
  // the size test below, as does a level past the end of the list, so no reward is configured.
  const auto next = static_cast<std::size_t>(characterData.level - 1);
  if (next < byLevel.size()) AlbumDetailItem::ConfigureReward(byLevel[next], false, parent);
}

// ---- Input ----

bool AlbumCharacterItem::TakesTouches() const {
  // A card outside an album popup takes touches; inside one, the popup can switch them off for its
  // cards.
  const auto* album = Object().FindInParents<AlbumPopupWindowLogic>();
  return !album || !album->DisableCardInteraction;
}

void AlbumCharacterItem::OnTap() {
  // OnPress tests for the opposite icon state, so a card either opens its details or shows a
  // tooltip, not both.
  if (!TakesTouches() || characterData.iconState != IconState::unlocked) return;
  // The badge doesn't return when the card is next initialised, because ShowUnlocked has already
  // recorded the character.
  badge->SetActive(false);
  WindowManager::Instance()->NavigateTo(WindowId::CharacterDetailPopup,
                                        WindowViewConfiguration::With(characterData, coin), ExecuteIfReady);
}

void AlbumCharacterItem::OnPress() {
  if (!TakesTouches() || characterData.iconState == IconState::unlocked) return;
  // A locked card gives the hint for its own character, while an unknown one shows a general text.
  tooltipText->text = characterData.iconState == IconState::locked
                          ? characterData.textForActivate
                          : Localization::Get("comming_soon_new_update");
  EnableTooltip(true);
}

void AlbumCharacterItem::EnableTooltip(bool enable) {
  // The two flags are set as opposites, so the animator doesn't see both as true. OnRelease comes
  // here without any test, so releasing a card that showed no tooltip just sets "Hide" again.
  tooltipAnimator->Set("Show", enable);
  tooltipAnimator->Set("Hide", !enable);
}

}  // namespace qv
