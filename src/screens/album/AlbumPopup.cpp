/*
 * Lists the characters of the available chapters and deals one card for each. LoadData first
 * collects the chapters and then fills in their characters. The configurator keeps that list,
 * creates an empty slot per character in StaticConfigure, and lets DealCards fill the slots one by
 * one in the same order. Each card is stored back in the list, which is where
 * GetAlbumCharacterData finds it. AlbumChapterItem shows a single chapter with its own background
 * and cards.
 */
#include "screens/album/AlbumPopup.h"

#include "missions/MissionsManager.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"
#include "screens/album/AlbumPictures.h"
#include "ui/localisation/Localize.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

// Any state other than UNLOCKED and LOCKED becomes unknown.
AlbumCharacterData::IconState IconStateOf(CharacterMissionsState state) {
  using enum AlbumCharacterData::IconState;
  if (state == CharacterMissionsState::UNLOCKED) return unlocked;
  return state == CharacterMissionsState::LOCKED ? locked : unknown;
}

}  // namespace

void AlbumPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("AlbumPopupWindowLogic");
  is.Method("BackButton", &AlbumPopupWindowLogic::BackButton);
  is.Method("ShowInfo", &AlbumPopupWindowLogic::ShowInfo);
}

std::vector<AlbumPopupWindowLogic::AlbumChapterInfo> AlbumPopupWindowLogic::LoadData() {
  std::vector<AlbumChapterInfo> chapters;
  LoadChapterInfos(chapters);
  // LoadAlbumChapterInfo uses the missions manager without checking for null. That holds here
  // because LoadChapterInfos adds no chapters without a manager, so this loop has nothing to
  // visit.
  for (AlbumChapterInfo& chapter : chapters) LoadAlbumChapterInfo(chapter);
  return chapters;
}

void AlbumPopupWindowLogic::LoadChapterInfos(std::vector<AlbumChapterInfo>& albumChapterInfoList) {
  if (!MissionsManager::Current()) return;
  for (const std::string& chapter : MissionsManager::Current()->Data().GetAllChapterNames()) {
    // Constructing this only works out the bundle's name and whether it is excluded. No picture is
    // loaded yet.
    const AlbumPictures pictures(chapter);
    if (pictures.IsAvailable())
      albumChapterInfoList.push_back(
          {chapter, pictures.isExcluded ? "" : pictures.bundle, pictures.isExcluded, {}});
  }
}

void AlbumPopupWindowLogic::LoadAlbumChapterInfo(AlbumChapterInfo& albumChapterInfo) {
  // The values are matched by position, so their order has to change together with
  // AlbumCharacterData. There is no card yet, and DealCards sets albumCharacterItem later.
  for (const auto& each :
       MissionsManager::Current()->Data().GetCharactersInfoForChapter(albumChapterInfo.chapter))
    albumChapterInfo.albumCharacterDataList.push_back({each.characterKey, each.nameToShow, each.chapterName,
                                                       each.textForActivate, IconStateOf(each.state),
                                                       each.level, each.currentXP, each.totalXP, nullptr});
}

// Also returns null for a character that is listed but whose card hasn't been dealt yet, so
// callers have to expect null until OnConfigured has been raised.
AlbumCharacterItem* AlbumPopupWindowLogic::GetAlbumCharacterData(const std::string& name,
                                                                 const std::string& chapter) const {
  for (const AlbumChapterInfo& shown : Object().Find<AlbumPopupWindowConfigurator>()->albumChapterInfoList)
    for (const AlbumCharacterData& character : shown.albumCharacterDataList)
      if (shown.chapter == chapter && character.name == name) return character.albumCharacterItem.Get();
  return nullptr;
}

void AlbumPopupWindowLogic::ShowInfo() { WindowManager::Instance()->NavigateTo(WindowId::MissionCyclePopup); }

// ---- AlbumPopupWindowConfigurator ----

void AlbumPopupWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("AlbumPopupWindowConfigurator");
  is.Field("characterGO", &AlbumPopupWindowConfigurator::characterGO);
  is.Field("chapterGO", &AlbumPopupWindowConfigurator::chapterGO);
  is.Field("placeholder", &AlbumPopupWindowConfigurator::placeholder);
  is.Field("chapterContent", &AlbumPopupWindowConfigurator::chapterContent);
  is.Field("backButton", &AlbumPopupWindowConfigurator::backButton);
  is.Field("timeBetweenCards", &AlbumPopupWindowConfigurator::timeBetweenCards);
}

// Must run before DealCards, which relies on one slot per character in the order of this nested
// loop.
void AlbumPopupWindowConfigurator::StaticConfigure() {
  albumChapterInfoList = AlbumPopupWindowLogic::LoadData();
  for (const AlbumPopupWindowLogic::AlbumChapterInfo& shown : albumChapterInfoList)
    for (std::size_t i = 0; i < shown.albumCharacterDataList.size(); ++i)
      placeholders.push_back(GetWorld().Instantiate(*placeholder, chapterContent.Get()));
}

Routine AlbumPopupWindowConfigurator::DealCards() {
  // Counts across all chapters. If the first chapter has three characters, the first character of
  // the second chapter goes into placeholders[3].
  std::size_t dealt = 0;
  for (AlbumPopupWindowLogic::AlbumChapterInfo& shown : albumChapterInfoList)
    for (AlbumCharacterData& character : shown.albumCharacterDataList) {
      // The pause also comes before the first card, so at the default of 0.1 seconds, 20 cards
      // take at least 2 seconds. The loops hold references into albumChapterInfoList during the
      // pause, so the list must not be changed while cards are being dealt.
      co_await RealSeconds(timeBetweenCards);
      // The card is stored before InitComponent, so the data passed to it already refers to its
      // own card.
      character.albumCharacterItem = GetWorld().Instantiate(*characterGO, placeholders[dealt++].Get());
      character.albumCharacterItem->InitComponent(character);
    }
  // Also raised if there are no characters, in that case without any pause. The event is static,
  // so its subscribers aren't tied to one particular album window.
  OnConfigured();
}

void AlbumPopupWindowView::Describe(ClassDescription& is) {
  is.Extends<PopupWindowView>();
  is.Named("AlbumPopupWindowView");
}

void AlbumChapterItem::Describe(ClassDescription& is) {
  is.Named("AlbumChapterItem");
  is.Field("backgroundImage", &AlbumChapterItem::backgroundImage);
  is.Field("chapterText", &AlbumChapterItem::chapterText);
  is.Field("chapterItems", &AlbumChapterItem::chapterItems);
}

void AlbumChapterItem::InitComponent(const AlbumPopupWindowLogic::AlbumChapterInfo& albumChapterInfo,
                                     const AlbumCharacterItem& characterGo) {
  Localize::Show(chapterText, albumChapterInfo.chapter);
  // Passing this item as the caller keeps the callback from running after the item is destroyed,
  // which the captured `this` depends on. If there is no such picture, the background keeps its
  // sprite.
  AlbumPictures(albumChapterInfo.chapter)
      .Load(*this, "QV_Album_Background_" + albumChapterInfo.chapter,
            [this](const Sprite& picture) { backgroundImage->sprite = &picture; });
  // Adds all cards at once, without the pauses of DealCards. They aren't stored in the character
  // data, so GetAlbumCharacterData doesn't find them.
  for (const AlbumCharacterData& character : albumChapterInfo.albumCharacterDataList)
    GetWorld().Instantiate(characterGo, chapterItems.Get()).InitComponent(character);
}

}  // namespace qv
