/*
 * Stores the voice setting in Preferences, applies it to MasterSoundManager and sends voice events
 * for what happens in the game. Lines reach Play in two ways: PlayVO remembers the line in
 * lastVOEvent so that the next one replaces it, while PlayIfNeeded leaves lastVOEvent alone and
 * sets a flag in Preferences so that the line isn't repeated. Language changes are handled only
 * after InitComponent has subscribed to them.
 */
#include "audio/guide/M7VZAudiosManager.h"

#include <algorithm>

#include "audio/MasterSoundManager.h"
#include "core/AudioEventsBroadcaster.h"
#include "core/log/Debug.h"
#include "core/texts/Localization.h"
#include "data/BlackBoard.h"
#include "data/config/Store.h"
#include "platform/describe/Describe.h"
#include "platform/storage/Preferences.h"

namespace qv {

void M7VZAudiosManager::Describe(ClassDescription& is) {
  is.Named("M7VZAudiosManager");
  is.Field("disableOnLanguage", &M7VZAudiosManager::disableOnLanguage);
}

void M7VZAudiosManager::InitComponent() {
  MasterSoundManager::Instance()->SetVOMute(IsVOMuted());
  // exchange returns the old value, so repeated calls apply the setting again but neither
  // subscribe nor raise onInitialized twice.
  if (std::exchange(isInitialized, true)) return;
  Localization::OnLanguageSetted.Subscribe(this, &M7VZAudiosManager::HandleOnLanguageSetted);
  onInitialized();
}

// ---- Player setting ----

bool M7VZAudiosManager::IsVOMuted() const {
  // A missing key counts as 1, which means not muted.
  return Preferences::All().GetInt(MasterSoundManager::VOICE_KEY, 1) == 0;
}

void M7VZAudiosManager::SetVOMuted(bool muted) {
  MasterSoundManager::Instance()->SetVOMute(muted);
  Preferences::All().SetInt(MasterSoundManager::VOICE_KEY, muted ? 0 : 1);
  Preferences::All().Save();
}

void M7VZAudiosManager::HandleOnLanguageSetted(const std::string& language) {
  // Ignore the language while the game is quitting: a reminder that is scheduled on exit may be the first
  // text to be localised.
  if (AppIsQuitting()) return;
  // A saved choice outranks the language list and leaves speaksTheLanguage as it was.
  if (Preferences::All().Exists(MasterSoundManager::VOICE_KEY)) return SetVOMuted(IsVOMuted());
  speaksTheLanguage = std::ranges::none_of(
      disableOnLanguage, [&](ForceLanguagesEnum excluded) { return NameOf(excluded) == language; });
  if (!speaksTheLanguage) Debug::LogWarning("DISABLE VO BY LANGUAGE!!!!!");
  MasterSoundManager::Instance()->SetVOMute(false);
}

// ---- Lines ----

void M7VZAudiosManager::PlayVO(const std::string& audioEvent, float delay) {
  if (audioEvent.empty() || audioEvent == lastVOEvent) return;
  // The stop gets the same delay as the new line. StopVO also clears lastVOEvent, which therefore
  // has to be set after this call.
  StopVO(lastVOEvent, delay);
  Play(audioEvent, delay);
  lastVOEvent = audioEvent;
}

void M7VZAudiosManager::StopVO(const std::string& audioEvent, float delay) {
  if (audioEvent.empty() || audioEvent != lastVOEvent) return;
  AudioEventsBroadcaster::SendVOEvent(audioEvent, delay, EventOption::STOP);
  // Cleared only after sending, because audioEvent may refer to lastVOEvent itself, as it does
  // when PlayVO calls.
  lastVOEvent.clear();
}

void M7VZAudiosManager::Play(const std::string& audioEvent, float delay) {
  if (audioEvent.empty()) return;
  if (AudioEventsBroadcaster::ExistAudioEvent(audioEvent))
    AudioEventsBroadcaster::SendVOEvent(audioEvent, delay);
  else
    Debug::LogWarning("---- NOT FOUND - AudioEvent '" + audioEvent + "'");
}

void M7VZAudiosManager::PlayVORandom(const std::string& key, int percent_0_100, float delay) {
  // A draw of 0 would pass the comparison even for 0 percent, hence the separate check.
  if (percent_0_100 > 0 && GetWorld().looks.Range(0, 101) <= percent_0_100) PlayVO(key, delay);
}

// Lines played by this method don't interrupt the previous line, and StopVO has no effect on them.
void M7VZAudiosManager::PlayIfNeeded(const std::string& key, const std::string& audioEvent) {
  if (Preferences::All().GetInt(key) != 0) return;
  Play(audioEvent, 0);
  Preferences::All().SetInt(key, 1);
  Preferences::All().Save();
}

// ---- Voice lines ----

void M7VZAudiosManager::LevelWin() { PlayVORandom("QVP_VO_7MVZ_BeatsALevel", 60, 0); }

void M7VZAudiosManager::ManageVirtualItemId(VirtualItemIds id) {
  if (id == VirtualItemIds::MOVES) LevelBuyMoreMoves();
  if (id == VirtualItemIds::LIFES) LifeBuy();
  // Relies on the order of the enum: every id from PU_BLASTER to PU_J6W3 leads to FirstPUPBuy.
  if (id >= VirtualItemIds::PU_BLASTER && id <= VirtualItemIds::PU_J6W3) FirstPUPBuy();
}

void M7VZAudiosManager::FirstGoldStars(int tier) {
  const Level* level = BlackBoard::ChosenLevel();
  if (tier == 2 && level && !level->isOnlyOneTier) PlayIfNeeded("FirstTime_GoldStars", "QVP_VO_7MVZ_Line_42");
}

void M7VZAudiosManager::FirstPlanetWelcome(const std::string& chapter) {
  PlayIfNeeded("FirstTime_Planet_" + chapter, "QVP_VO_7MVZ_" + chapter);
}

// The suffixes are removed in the order of the list, so "Hammer Action(Clone)" becomes "Hammer"
// and shares the flag "FirstTime_Use_PUP_Hammer" with other copies.
void M7VZAudiosManager::FirstPUPUse(std::string boosterName, const std::string& firstTimeM7VZAudio) {
  // Remove the suffixes that the names of copies may have.
  for (const std::string_view suffix : {"(Clone)", " Action"})
    if (boosterName.ends_with(suffix)) boosterName.resize(boosterName.size() - suffix.size());
  PlayIfNeeded("FirstTime_Use_PUP_" + boosterName, firstTimeM7VZAudio);
}

}  // namespace qv
