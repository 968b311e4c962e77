/*
 * Plays the scene in which a character gains experience, from opening the window to closing it
 * again. The configurator fills in the state before the reward, then waits for the logic's OnOpen
 * event to start one long routine: entrance, moving bar, optional new level, exit. That routine
 * finally calls CollectLogic or ContinueLogic, which close the window. CollectLogic also sets the
 * flag that WindowHidden uses to decide whether the music ends here. Events in the level's clip
 * return to the configurator through a small forwarding component.
 */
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

AudioMixerManager* MixerOfGame() {
  // The cast gives null if there is no master or it is of another type, so callers have to check
  // the result.
  auto* sound = dynamic_cast<MasterSoundManager*>(AudioEventsBroadcaster::Master());
  return sound ? &*sound->audioMixerManager : nullptr;
}

}  // namespace

void CharacterProgressPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("CharacterProgressPopupWindowLogic");
  is.Method("CollectLogic", &CharacterProgressPopupWindowLogic::CollectLogic);
  is.Method("ContinueLogic", &CharacterProgressPopupWindowLogic::ContinueLogic);
  is.Method("PlayCoinAudio", &CharacterProgressPopupWindowLogic::PlayCoinAudio);
}

void CharacterProgressPopupWindowLogic::WindowPreShow(Window& window, bool forward) {
  QuorvaneWindowLogic::WindowPreShow(window, forward);
  // Relies on DynamicConfigure having run already, since that is where the character's data is
  // stored.
  if (!Object().Find<CharacterProgressWindowConfigurator>()->HasCharacter()) {
    LogError("collectInfo null");
    Object().SetActive(false);  // don't show an empty popup
    return WindowManager::Instance()->ClosePopup(window.Id());
  }
  // This mixer setting stays until WindowHidden restores the default, or beyond that if rewards
  // follow.
  if (AudioMixerManager* mixer = MixerOfGame()) mixer->ChangeToUISnaposhot();
  AudioEventsBroadcaster::SendMusicEvent(musicKey, EventOption::SWITCH);
  AudioEventsBroadcaster::SendAudioEvent(lightFadeInKey);
  PlayLater(coinZoomAudioKey, 0.5f);
}

void CharacterProgressPopupWindowLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  // Starts the configurator's animation. It is sent here and not in WindowPreShow, so that nothing
  // plays before the window is visible.
  OnOpen();
}

// Ends the popup's music, unless rewards for a new level follow.
void CharacterProgressPopupWindowLogic::WindowHidden(Window& window) {
  QuorvaneWindowLogic::WindowHidden(window);
  // If a level was gained, both the mixer setting and the music are left running for the rewards
  // that come next.
  if (!isCollect) {
    if (AudioMixerManager* mixer = MixerOfGame()) mixer->ChangeToDefaultSnaposhot();
    // On a planet, its own music takes over, so the popup's music needs a stop event only
    // elsewhere.
    if (BrivoBayFSM* hub = BrivoBayFSM::Current(); hub && hub->IsFsmInPlanetState())
      hub->PlayPlanetMusic();
    else
      AudioEventsBroadcaster::SendMusicEvent(musicKey, EventOption::STOP);
  }
  OnClose(isCollect);
}

void CharacterProgressPopupWindowLogic::CollectLogic() {
  // Must be set before ExitButton, because WindowHidden reads it to choose the music and to fill
  // in OnClose.
  isCollect = true;
  ExitButton();
}

// Takes the text by value because the routine outlives the call. A reference could point to a
// temporary string, such as the one made from "UI_SwooshIn", that is gone when the wait ends.
Routine CharacterProgressPopupWindowLogic::PlayAfter(std::string audioEvent, float seconds) {
  co_await RealSeconds(seconds);
  AudioEventsBroadcaster::SendAudioEvent(audioEvent);
}

// ---- CharacterProgressWindowConfigurator ----

void CharacterProgressWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("CharacterProgressWindowConfigurator");
  is.Field("logic", &CharacterProgressWindowConfigurator::logic, is.FROM_OBJECT);
  is.Field("characterReference", &CharacterProgressWindowConfigurator::characterReference);
  is.Field("characterNameText", &CharacterProgressWindowConfigurator::characterNameText);
  is.Field("currentLevelText", &CharacterProgressWindowConfigurator::currentLevelText);
  is.Field("characterCoinsCounter", &CharacterProgressWindowConfigurator::characterCoinsCounter);
  is.Field("experienceWonText", &CharacterProgressWindowConfigurator::experienceWonText);
  is.Field("coinsProgress", &CharacterProgressWindowConfigurator::coinsProgress);
  is.Field("particleProgress", &CharacterProgressWindowConfigurator::particleProgress);
  is.Field("iconImage", &CharacterProgressWindowConfigurator::iconImage);
  is.Field("continueButton", &CharacterProgressWindowConfigurator::continueButton);
  is.Field("levelUpAnimator", &CharacterProgressWindowConfigurator::levelUpAnimator);
  is.Field("levelUpUIAnimator", &CharacterProgressWindowConfigurator::levelUpUIAnimator);
  is.Field("holoLightAnimator", &CharacterProgressWindowConfigurator::holoLightAnimator);
  is.Field("levelUpParticle", &CharacterProgressWindowConfigurator::levelUpParticle);
  is.Field("levelUpCoinParticle", &CharacterProgressWindowConfigurator::levelUpCoinParticle);
  is.Field("animationsDuration", &CharacterProgressWindowConfigurator::animationsDuration);
  is.Field("animationsCurve", &CharacterProgressWindowConfigurator::animationsCurve);
}

void CharacterProgressWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* info = configuration.Find<CollectedMissionInfo>(0);
  if (!info) return;
  collectInfo = *info;
  const bool* onlyLooks = configuration.Find<bool>(1);
  // A missing second parameter counts as false.
  isForShow = onlyLooks && *onlyLooks;

  characterReference->InstantiateCharacter(info->characterPrefabBundle, info->characterPrefabName);
  ShowCharacterName(characterNameText, info->characterKey);
  ShowCharacterLevel(currentLevelText, info->characterLevel);
  // If the configuration doesn't know the character, the icon keeps its current picture.
  if (const auto* character = DataConf::active.missionConf.GetPoolCharacterMission(info->characterName))
    ShowPortrait(iconImage, character->mapIcon);
  // Shows the experience from before the reward. TweenProgressBar adds the reward later.
  ShowCount(info->currentXP, info->targetXP);
  experienceWonText->text = info->rewardXP > 0 ? Format("+{}", info->rewardXP) : "";
}

void CharacterProgressWindowConfigurator::WhenCreated() {
  // The subscription has to exist before WindowShown sends the event, or the animation would never
  // start.
  CharacterProgressPopupWindowLogic::OnOpen.Subscribe(this,
                                                      &CharacterProgressWindowConfigurator::OnOpenPopUp);
}

void CharacterProgressWindowConfigurator::OnOpenPopUp() {
  continueButton->SetActive(isForShow);
  if (collectInfo) Start(ShowExperience());
}

Routine CharacterProgressWindowConfigurator::ShowExperience() {
  holoLightAnimator->Trigger("Open");
  CharacterFadeIn();
  AnimateXpOverCoin();
  if (collectInfo->rewardXP > 0) logic->PlayCoinAudio();
  // Waits for the state that AnimateXpOverCoin has triggered, so the bar starts to move only after
  // the coin's animation.
  co_await levelUpUIAnimator->StateEnded("Progress");
  co_await TweenProgressBar();
  if (collectInfo->levelUp) co_await ShowNewLevel();

  CharacterFadeOut();
  holoLightAnimator->Trigger("Close");
  // Gives the character and the light time to fade before the window closes.
  co_await RealSeconds(0.7f);
  collectInfo->levelUp ? logic->CollectLogic() : logic->ContinueLogic();
}

// Animates the number and the progress bar. The number can exceed the target, but the bar and its particles
// stop when the bar is full.
Routine CharacterProgressWindowConfigurator::TweenProgressBar() {
  const int before = collectInfo->currentXP;
  if (collectInfo->rewardXP > 0) {
    AudioEventsBroadcaster::SendAudioEvent("UI_ExpLevelUpBar");
    particleProgress->Play();
  }
  const auto show = [this](float experience) {
    // The cast drops fractions, so the number changes in whole points. ShowCount also sets the bar
    // from that whole number, and the next line replaces it with the exact value for a smooth
    // movement: at 30.6 of 60 the bar goes from 0.5 to 0.51.
    ShowCount(static_cast<int>(experience), collectInfo->targetXP);
    // Without a target there is nothing to divide by, and ShowCount has already filled the bar.
    if (collectInfo->targetXP > 0) SetProgressBar(experience / static_cast<float>(collectInfo->targetXP));
    if (coinsProgress->value >= 1) particleProgress->Stop();
  };
  // With 30 points, a reward of 50 and a target of 60, the value runs from 30 to 80. The counter
  // ends at "80/60", while the bar is full from 60 onwards.
  co_await Animate(*this, static_cast<float>(before), static_cast<float>(before + collectInfo->rewardXP),
                   animationsDuration, show)
      .Ease(animationsCurve);
  // Needed for a reward that doesn't fill the bar, where the check inside the animation never
  // stops the particles.
  particleProgress->Stop();
  AudioEventsBroadcaster::SendAudioEvent("UI_ExpLevelUpBar", EventOption::STOP);
}

Routine CharacterProgressWindowConfigurator::ShowNewLevel() {
  AudioEventsBroadcaster::SendAudioEvent("UI_Rewards_coinShine");
  // PlayLater doesn't wait, so all three delays count from the start of this routine: in at 0.3
  // and 0.5 seconds, out at 1.7.
  for (float seconds : {0.3f, 0.5f}) logic->PlayLater("UI_SwooshIn", seconds);
  logic->PlayLater("UI_SwooshOut", 1.7f);
  CharacterLevelUp();
  levelUpUIAnimator->Trigger("LevelUp");
  levelUpAnimator->Trigger("Enter");
  levelUpParticle->Play();
  levelUpCoinParticle->Play();
  // Holds back ShowExperience, which would otherwise fade the character out during the
  // celebration.
  co_await levelUpAnimator->StateEnded("Enter");
}

void CharacterProgressWindowConfigurator::ChangeCurrentLevelText() {
  // The stored level is the one before the gain, so a character at level 5 now gets the text for
  // the maximum.
  ShowCharacterLevel(currentLevelText, collectInfo->characterLevel + 1);
}

// Resets the bar for the next level. It starts at 0, even if experience is left over from the completed
// level. After the last level, the bar stays full.
void CharacterProgressWindowConfigurator::BarAnimationsFinished() {
  // Asks for the next target by character and chapter. Without a manager the old target is used
  // again, so "80/60" becomes "0/60".
  const MissionsManager* missions = MissionsManager::Current();
  const int next = missions ? missions->Data().GetTargetXPForCharacterNextLevel(collectInfo->characterName,
                                                                                collectInfo->chapterName)
                            : collectInfo->targetXP;
  if (next > 0) ShowCount(0, next);
}

void CharacterProgressWindowConfigurator::ShowCount(int experience, int target) {
  characterCoinsCounter->text = Format("{}/{}", experience, target);
  SetProgressBar(ExperienceFraction(experience, target));
}

void CharacterProgressWindowConfigurator::SetProgressBar(float amount) {
  // Caps the value because the animation passes fractions above 1 when the reward exceeds the
  // target.
  coinsProgress->value = std::min(amount, 1.0f);
}

void CharacterProgressWindowConfigurator::CharacterFadeIn() { characterReference->Trigger("Fade In"); }
void CharacterProgressWindowConfigurator::CharacterFadeOut() { characterReference->Trigger("Fade Out"); }
void CharacterProgressWindowConfigurator::CharacterLevelUp() { characterReference->Trigger("LevelUp"); }
void CharacterProgressWindowConfigurator::AnimateXpOverCoin() { levelUpUIAnimator->Trigger("Progress"); }

void ChangeCurrentLevelTextFromAnimation::Describe(ClassDescription& is) {
  using Self = ChangeCurrentLevelTextFromAnimation;
  is.Named("ChangeCurrentLevelTextFromAnimation");
  is.Method("ChangeCurrentLevelText", &Self::ChangeCurrentLevelText);
  is.Method("BarAnimationsFinished", &Self::BarAnimationsFinished);
}

void ChangeCurrentLevelTextFromAnimation::ChangeCurrentLevelText() {
  // The clip's event is ignored if no configurator is found among the parents.
  if (auto* view = Object().FindInParents<CharacterProgressWindowConfigurator>())
    view->ChangeCurrentLevelText();
}

void ChangeCurrentLevelTextFromAnimation::BarAnimationsFinished() {
  if (auto* view = Object().FindInParents<CharacterProgressWindowConfigurator>())
    view->BarAnimationsFinished();
}

}  // namespace qv
