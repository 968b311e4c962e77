#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AlbumCharacterItem;
class Animator;
class Bar;
class Image;
class Label;
class Sprite;

// The data shown on one card of the album.
struct AlbumCharacterData {
  enum class IconState { unlocked, locked, unknown };

  std::string name;        // the character's key
  std::string nameToShow;  // the name under which MissionsDataController stores the character
  std::string chapter;
  std::string textForActivate;  // translated hint on how to unlock the character
  IconState iconState = IconState::locked;
  int level = 0;
  int currentXP = 0;
  int totalXP = 0;
  Ref<AlbumCharacterItem> albumCharacterItem;  // null until the card has been created
};

// The controls on one face of a card. References that a face doesn't need may be null.
class AlbumCharacterItemStateConfigurator : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const Sprite* figure, const Sprite* coinPicture, float fill, const std::string& count,
                 int levelNumber);
  void SetCharacter(const Sprite* picture) { Show(character, picture); }
  void SetCoin(const Sprite* picture) { Show(coin, picture); }
  void SetNextReward(const Sprite* picture) { Show(nextReward, picture); }
  void SetProgressBar(float fill);
  void SetProgressText(const std::string& text);
  void SetLevelText(int number);

  Ref<Image> character;
  Ref<Image> coin;
  Ref<Bar> progressBar;
  Ref<Label> progressText;
  Ref<Label> level;
  Ref<Image> nextReward;
  Ref<SceneObject> nextRewardTransform;

 private:
  static void Show(const Ref<Image>& image, const Sprite* picture);
};

// The album card of one character. The first time it is shown as locked or unlocked, it flips over from its
// previous state.
class AlbumCharacterItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const AlbumCharacterData& data);

  // OnTap opens the details of an unlocked character. Other cards show a tooltip while they are pressed.
  void OnTap();
  void OnPress();
  void OnRelease() { EnableTooltip(false); }
  void EnableTooltip(bool enable);

  Ref<Label> characterNameText;
  Ref<Animator> animator;
  std::vector<Ref<AlbumCharacterItemStateConfigurator>> states;  // indexed by Face
  Ref<SceneObject> badge;                                        // marks a newly unlocked character
  Ref<Label> tooltipText;
  Ref<Animator> tooltipAnimator;

 private:
  enum Face { UNKNOWN, LOCKED, UNLOCKED, MAX_LEVEL };

  void ManageInitAnimation();
  void ShowLocked();
  void ShowUnlocked();
  void ConfigureUnlockedState();
  void ConfigureNextReward(SceneObject& parent);
  bool TakesTouches() const;

  AlbumCharacterData characterData;
  const Sprite* characterSprite = nullptr;
  const Sprite* coin = nullptr;
};

}  // namespace qv
