#pragma once

#include "screens/album/AlbumCharacterItem.h"
#include "ui/windows/PopupWindow.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class AlbumChapterItem;
class AlbumPopupWindowConfigurator;

class AlbumPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  // A planet and its characters.
  struct AlbumChapterInfo {
    std::string chapter;
    std::string bundle;  // empty if its pictures come with the game
    bool isExcluded = false;
    std::vector<AlbumCharacterData> albumCharacterDataList;
  };

  static void Describe(ClassDescription& is);

  // The planets whose pictures are at hand; then each one's characters.
  static std::vector<AlbumChapterInfo> LoadData();
  static void LoadChapterInfos(std::vector<AlbumChapterInfo>& albumChapterInfoList);
  static void LoadAlbumChapterInfo(AlbumChapterInfo& albumChapterInfo);
  // The card of the character with this key, or null.
  AlbumCharacterItem* GetAlbumCharacterData(const std::string& name, const std::string& chapter) const;

  void BackButton() { ExitButton(); }
  void ShowInfo();

  bool DisableCardInteraction = false;
};

// All characters of the game, dealt out card by card.
class AlbumPopupWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  // The last card lies.
  inline static Event<> OnConfigured;

  void StaticConfigure() override;
  void WhenStarted() override { Start(DealCards()); }

  std::vector<AlbumPopupWindowLogic::AlbumChapterInfo> albumChapterInfoList;

  Ref<AlbumCharacterItem> characterGO;
  Ref<AlbumChapterItem> chapterGO;  // for an album in sections; ours is dealt in one grid
  Ref<SceneObject> placeholder;     // keeps a card's place until it is dealt
  Ref<SceneObject> chapterContent;
  Ref<Button> backButton;
  float timeBetweenCards = 0.1f;

 private:
  Routine DealCards();

  std::vector<Ref<SceneObject>> placeholders;
};

class AlbumPopupWindowView : public PopupWindowView {
 public:
  static void Describe(ClassDescription& is);
};

// A planet's cards under its name, for an album that is laid out in sections.
class AlbumChapterItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const AlbumPopupWindowLogic::AlbumChapterInfo& albumChapterInfo,
                     const AlbumCharacterItem& characterGo);

  Ref<Image> backgroundImage;
  Ref<Label> chapterText;
  Ref<SceneObject> chapterItems;
};

}  // namespace qv
