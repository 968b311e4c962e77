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

// What a card of the album shows.
struct AlbumCharacterData {
  enum class IconState { unlocked, locked, unknown };

  std::string name;        // the character's key
  std::string nameToShow;  // as the missions know it
  std::string chapter;
  std::string textForActivate;  // how to meet it, translated
  IconState iconState = IconState::locked;
  int level = 0;
  int currentXP = 0;
  int totalXP = 0;
  Ref<AlbumCharacterItem> albumCharacterItem;  // once its card is made
};

// One face of a card; what it lacks is not set.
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

// A character's card. The first time that it is seen as the next to be met, and as one of the crew, it turns
// over from what it was before.
class AlbumCharacterItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  void InitComponent(const AlbumCharacterData& data);

  // One of the crew opens its page; the others tell how to meet them while they are held.
  void OnTap();
  void OnPress();
  void OnRelease() { EnableTooltip(false); }
  void EnableTooltip(bool enable);

  Ref<Label> characterNameText;
  Ref<Animator> animator;
  std::vector<Ref<AlbumCharacterItemStateConfigurator>> states;  // unknown, locked, unlocked, top level
  Ref<SceneObject> badge;  // on somebody new, as on the button that leads to the album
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
