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
  inline static Event<bool> OnClose;  // true after a new level, whose rewards follow

  void WindowPreShow(Window& window, bool forward) override;
  void WindowShown(Window& window) override;
  void WindowHidden(Window& window) override;

  // Both close it.
  void CollectLogic();
  void ContinueLogic() { ExitButton(); }
  // Called by a clip.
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

// A character gains experience, and perhaps a level; then the popup closes itself. Opened with a
// CollectedMissionInfo, and with true behind it if the player only looks and may leave sooner. Without the
// first it closes at once.
class CharacterProgressWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  void WhenCreated() override;
  bool KnowsWhom() const { return collectInfo.has_value(); }

  // The popup stands: the show begins.
  void OnOpenPopUp();
  // The moments of the new level's clip.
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
  Ref<ParticleSystem> particleProgress;  // rides on the bar's end while that moves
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

// Stands beside the animator of the new level, and passes its moments on to the popup.
class ChangeCurrentLevelTextFromAnimation : public Component {
 public:
  static void Describe(ClassDescription& is);

  void ChangeCurrentLevelText();
  void BarAnimationsFinished();
};

}  // namespace qv
