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
  // A planet and its characters, as listed in the album.
  struct AlbumChapterInfo {
    std::string chapter;
    std::string bundle;  // empty if the pictures are built in
    bool isExcluded = false;
    std::vector<AlbumCharacterData> albumCharacterDataList;
  };

  static void Describe(ClassDescription& is);

  // Returns the planets whose pictures are available, with their characters.
  static std::vector<AlbumChapterInfo> LoadData();
  static void LoadChapterInfos(std::vector<AlbumChapterInfo>& albumChapterInfoList);
  static void LoadAlbumChapterInfo(AlbumChapterInfo& albumChapterInfo);
  // Returns the card of the character with this key, or null.
  AlbumCharacterItem* GetAlbumCharacterData(const std::string& name, const std::string& chapter) const;

  void BackButton() { ExitButton(); }
  void ShowInfo();

  bool DisableCardInteraction = false;
};

// Fills the album with the characters of all available planets, adding one card at a time.
class AlbumPopupWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  // Raised once the last card has been added.
  inline static Event<> OnConfigured;

  void StaticConfigure() override;
  void WhenStarted() override { Start(DealCards()); }

  std::vector<AlbumPopupWindowLogic::AlbumChapterInfo> albumChapterInfoList;

  Ref<AlbumCharacterItem> characterGO;
  Ref<AlbumChapterItem> chapterGO;  // unused; for an album divided into sections
  Ref<SceneObject> placeholder;     // template of the empty slot that a card is later added to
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

// The cards of one planet below its name. Only needed by an album that is divided into sections.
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
