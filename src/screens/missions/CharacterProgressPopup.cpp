#include "screens/missions/CharacterProgressPopup.h"

#include "audio/AudioMixerManager.h"
#include "audio/MasterSoundManager.h"
#include "core/AudioEventsBroadcaster.h"
#include "data/config/DataConf.h"
#include "map/hub/BrivoBayFSM.h"
#include "missions/MissionsManager.h"
#include "platform/animate/Animator.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/particles/ParticleSystem.h"
#include "screens/missions/CharacterLooks.h"
#include "ui/manager/WindowManager.h"

namespace qv {

namespace {

using ProgressLogic = CharacterProgressPopupWindowLogic;
using ProgressView = CharacterProgressWindowConfigurator;

AudioMixerManager* MixerOfGame() {
  auto* sound = dynamic_cast<MasterSoundManager*>(AudioEventsBroadcaster::Master());
  return sound ? &*sound->audioMixerManager : nullptr;
}

}  // namespace

void ProgressLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("CharacterProgressPopupWindowLogic");
  is.Method("CollectLogic", &ProgressLogic::CollectLogic);
  is.Method("ContinueLogic", &ProgressLogic::ContinueLogic);
  is.Method("PlayCoinAudio", &ProgressLogic::PlayCoinAudio);
}

void ProgressLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  if (AudioMixerManager* mixer = MixerOfGame()) mixer->ChangeToUISnaposhot();
  AudioEventsBroadcaster::SendMusicEvent(musicKey, EventOption::SWITCH);
  AudioEventsBroadcaster::SendAudioEvent(lightFadeInKey);
  PlayLater(coinZoomAudioKey, 0.5f);
}

void ProgressLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  OnOpen();
}

// After a new level the music plays on for the rewards.
void ProgressLogic::WindowHidden(Window& window) {
  QuorvaneWindowLogic::WindowHidden(window);
  if (!isCollect) {
    if (AudioMixerManager* mixer = MixerOfGame()) mixer->ChangeToDefaultSnaposhot();
    if (BrivoBayFSM* hub = BrivoBayFSM::Current(); hub && hub->IsFsmInPlanetState())
      hub->PlayPlanetMusic();
    else
      AudioEventsBroadcaster::SendMusicEvent(musicKey, EventOption::STOP);
  }
  OnClose(isCollect);
}

void ProgressLogic::CollectLogic() {
  isCollect = true;
  ExitButton();
}

Routine ProgressLogic::PlayAfter(std::string audioEvent, float seconds) {
  co_await RealSeconds(seconds);
  AudioEventsBroadcaster::SendAudioEvent(audioEvent);
}

// ---- What it shows ----

void ProgressView::Describe(ClassDescription& is) {
  is.Named("CharacterProgressWindowConfigurator");
  is.Field("logic", &ProgressView::logic, is.FROM_OBJECT);
  is.Field("characterReference", &ProgressView::characterReference);
  is.Field("characterNameText", &ProgressView::characterNameText);
  is.Field("currentLevelText", &ProgressView::currentLevelText);
  is.Field("characterCoinsCounter", &ProgressView::characterCoinsCounter);
  is.Field("experienceWonText", &ProgressView::experienceWonText);
  is.Field("coinsProgress", &ProgressView::coinsProgress);
  is.Field("iconImage", &ProgressView::iconImage);
  is.Field("continueButton", &ProgressView::continueButton);
  is.Field("levelUpAnimator", &ProgressView::levelUpAnimator);
  is.Field("levelUpUIAnimator", &ProgressView::levelUpUIAnimator);
  is.Field("holoLightAnimator", &ProgressView::holoLightAnimator);
  is.Field("levelUpParticle", &ProgressView::levelUpParticle);
  is.Field("levelUpCoinParticle", &ProgressView::levelUpCoinParticle);
  is.Field("animationsDuration", &ProgressView::animationsDuration);
  is.Field("animationsCurve", &ProgressView::animationsCurve);
}

void ProgressView::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* info = configuration.Find<CollectedMissionInfo>(0);
  if (!info) {
    LogError("collectInfo null");
    return WindowManager::Instance()->ClosePopup(WindowId::CharacterProgressPopup);
  }
  collectInfo = *info;
  const bool* onlyLooks = configuration.Find<bool>(1);
  isForShow = onlyLooks && *onlyLooks;

  characterReference->InstantiateCharacter(info->characterPrefabBundle, info->characterPrefabName);
  ShowCharacterName(characterNameText, info->characterKey);
  ShowCharacterLevel(currentLevelText, info->characterLevel);
  if (const auto* character = DataConf::inPlay.missionConf.GetPoolCharacterMission(info->characterName))
    ShowPortrait(iconImage, character->mapIcon);
  ShowCount(info->currentXP, info->targetXP);
  experienceWonText->text = info->rewardXP > 0 ? Format("+{}", info->rewardXP) : "";
}

void ProgressView::WhenCreated() { ProgressLogic::OnOpen.Subscribe(this, &ProgressView::OnOpenPopUp); }

void ProgressView::OnOpenPopUp() {
  continueButton->SetActive(isForShow || !collectInfo);
  if (collectInfo) Start(ShowExperience());
}

Routine ProgressView::ShowExperience() {
  holoLightAnimator->Trigger("Open");
  CharacterFadeIn();
  AnimateXpOverCoin();
  if (collectInfo->rewardXP > 0) logic->PlayCoinAudio();
  co_await levelUpUIAnimator->StateEnded("Progress");
  co_await TweenProgressBar();
  if (collectInfo->levelUp) co_await ShowNewLevel();
  co_await RealSeconds(0.5f);

  CharacterFadeOut();
  holoLightAnimator->Trigger("Close");
  co_await RealSeconds(0.7f);
  if (collectInfo->levelUp) AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_chestFalls");
  collectInfo->levelUp ? logic->CollectLogic() : logic->ContinueLogic();
}

// The count runs past the target where the bar stops.
Routine ProgressView::TweenProgressBar() {
  const int before = collectInfo->currentXP;
  if (collectInfo->rewardXP > 0) AudioEventsBroadcaster::SendAudioEvent("UI_ExpLevelUpBar");
  const auto show = [this](float experience) {
    ShowCount(static_cast<int>(experience), collectInfo->targetXP);
    if (collectInfo->targetXP > 0) SetProgressBar(experience / static_cast<float>(collectInfo->targetXP));
  };
  co_await Animate(*this, static_cast<float>(before), static_cast<float>(before + collectInfo->rewardXP),
                   animationsDuration, show)
      .Ease(animationsCurve);
  AudioEventsBroadcaster::SendAudioEvent("UI_ExpLevelUpBar", EventOption::STOP);
}

Routine ProgressView::ShowNewLevel() {
  AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_coinShine");
  logic->PlayLater("UI_SwooshIn", 0.3f);
  logic->PlayLater("UI_SwooshOut", 1.7f);
  CharacterLevelUp();
  levelUpUIAnimator->Trigger("LevelUp");
  levelUpAnimator->Trigger("Enter");
  levelUpParticle->Play();
  levelUpCoinParticle->Play();
  co_await levelUpAnimator->StateEnded("Enter");
}

void ProgressView::ChangeCurrentLevelText() {
  ShowCharacterLevel(currentLevelText, collectInfo->characterLevel + 1);
}

// After the last level the bar stays full.
void ProgressView::BarAnimationsFinished() {
  const MissionsManager* missions = MissionsManager::Current();
  const int next = missions ? missions->Data().GetTargetXPForCharacterNextLevel(collectInfo->characterName,
                                                                                collectInfo->chapterName)
                            : collectInfo->targetXP;
  if (next > 0) ShowCount(collectInfo->currentXP + collectInfo->rewardXP - collectInfo->targetXP, next);
}

void ProgressView::ShowCount(int experience, int target) {
  characterCoinsCounter->text = Format("{}/{}", experience, target);
  SetProgressBar(ShareOfExperience(experience, target));
}

void ProgressView::SetProgressBar(float amount) { coinsProgress->value = std::min(amount, 1.0f); }
void ProgressView::CharacterFadeIn() { characterReference->Trigger("Fade In"); }
void ProgressView::CharacterFadeOut() { characterReference->Trigger("Fade Out"); }
void ProgressView::CharacterLevelUp() { characterReference->Trigger("LevelUp"); }
void ProgressView::AnimateXpOverCoin() { levelUpUIAnimator->Trigger("Progress"); }

void ChangeCurrentLevelTextFromAnimation::Describe(ClassDescription& is) {
  using Self = ChangeCurrentLevelTextFromAnimation;
  is.Named("ChangeCurrentLevelTextFromAnimation");
  is.Method("ChangeCurrentLevelText", &Self::ChangeCurrentLevelText);
  is.Method("BarAnimationsFinished", &Self::BarAnimationsFinished);
}

void ChangeCurrentLevelTextFromAnimation::ChangeCurrentLevelText() {
  if (auto* view = Object().FindAbove<ProgressView>()) view->ChangeCurrentLevelText();
}

void ChangeCurrentLevelTextFromAnimation::BarAnimationsFinished() {
  if (auto* view = Object().FindAbove<ProgressView>()) view->BarAnimationsFinished();
}

}  // namespace qv
