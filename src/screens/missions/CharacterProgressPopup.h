#pragma once

#include "missions/MissionRecords.h"
#include "platform/animate/Curve.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Animator;
class Bar;
class CharacterStand;
class Image;
class Label;
class ParticleSystem;

class CharacterProgressPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnOpen;
  inline static Event<bool> OnClose;  // true if the character has reached a new level, whose rewards follow

  void WindowPreShow(Window& window, bool forward) override;
  void WindowShown(Window& window) override;
  void WindowHidden(Window& window) override;

  // CollectLogic and ContinueLogic close the popup. CollectLogic also announces that rewards follow.
  void CollectLogic();
  void ContinueLogic() { ExitButton(); }
  // Called by an animation clip.
  void PlayCoinAudio() { PlayLater(coinAudioKey, 0.3f); }

  void PlayLater(const std::string& audioEvent, float seconds) { Start(PlayAfter(audioEvent, seconds)); }

  std::string musicKey = "UI_Rewards_backgroundMusic";
  std::string lightFadeInKey = "UI_Rewards_floorLight";
  std::string coinZoomAudioKey = "UI_Rewards_coinZoomOut";
  std::string coinAudioKey = "UI_Rewards_coinExpValue";

 private:
  static Routine PlayAfter(std::string audioEvent, float seconds);

  bool isCollect = false;
};

// Shows a character gaining experience and possibly a level, then closes by itself. Its first parameter is a
// CollectedMissionInfo. If that is missing, the popup closes immediately. If the optional second parameter is
// true, the player only wants to look at the progress and gets a button to leave earlier.
class CharacterProgressWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void WhenCreated() override;
  bool HasCharacter() const { return collectInfo.has_value(); }

  // Starts the animation once the popup is open.
  void OnOpenPopUp();
  // Called at certain points of the animation for a new level.
  void ChangeCurrentLevelText();
  void BarAnimationsFinished();

  void SetProgressBar(float amount);
  void CharacterFadeIn();
  void CharacterFadeOut();
  void CharacterLevelUp();
  void AnimateXpOverCoin();

  Ref<CharacterProgressPopupWindowLogic> logic;
  Ref<CharacterStand> characterReference;
  Ref<Label> characterNameText;
  Ref<Label> currentLevelText;
  Ref<Label> characterCoinsCounter;
  Ref<Label> experienceWonText;
  Ref<Bar> coinsProgress;
  Ref<ParticleSystem> particleProgress;  // follows the end of the bar while it is moving
  Ref<Image> iconImage;
  Ref<SceneObject> continueButton;
  Ref<Animator> levelUpAnimator;
  Ref<Animator> levelUpUIAnimator;
  Ref<Animator> holoLightAnimator;
  Ref<ParticleSystem> levelUpParticle;
  Ref<ParticleSystem> levelUpCoinParticle;
  float animationsDuration = 2;
  Curve animationsCurve{{{0, 0}, {1, 1, OUT_QUAD}}};

 private:
  Routine ShowExperience();
  Routine TweenProgressBar();
  Routine ShowNewLevel();
  void ShowCount(int experience, int target);

  std::optional<CollectedMissionInfo> collectInfo;
  bool isForShow = false;
};

// Added to the animator for a new level. Forwards its clip's events to the popup.
class ChangeCurrentLevelTextFromAnimation : public Component {
 public:
  static void Describe(ClassDescription& is);

  void ChangeCurrentLevelText();
  void BarAnimationsFinished();
};

}  // namespace qv
