/*
 * Turns requests by event name into calls on the SonaruPlayer and manages the assets that supply
 * those events. An asset passes through Load, which picks bundle or built-in content, and then
 * Register, which instantiates it, records it in loadedAssets and hands it to the player.
 * UnloadAsset takes it away from the player again but keeps the record. Finish callbacks wait in
 * callbackPool until EachFrame finds that their event no longer plays. Methods that use player
 * don't check it, so Init has to run before them to make sure that it is set.
 */
#include "audio/sonaru/SoundManagerSonaru.h"

#include "audio/AudioMixerManager.h"
#include "audio/MasterSoundManager.h"
#include "audio/sonaru/SonaruAudioAsset.h"
#include "audio/sonaru/SonaruPlayer.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "core/collections/ListExtensions.h"
#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

namespace {

using MixerChannel = AudioMixerManager::ChannelType;

// Maximum time in seconds to wait for a newer version of a downloaded bundle.
constexpr double BUNDLE_TIMEOUT = 10;

// Returns the name of the asset's bundle. "%" in the configured path is replaced by the player's current
// planet.
std::string BundleOf(const AudioAssetData& entry) {
  std::string bundle = entry.assetPath;
  // The memory card is looked up only if the path contains "%". Without a card, each "%" is simply
  // removed.
  const auto* card = bundle.find('%') == bundle.npos ? nullptr : World::Current().Find<QVMemoryCard>();
  const std::string chapter = card ? card->user.GetCurrentMap() : "";
  // Continues behind the inserted text, so a "%" inside it is not replaced again. With the planet
  // "Map3", "sfx_%_a" is changed at place 4, the search goes on at 8, and the result is
  // "sfx_map3_a" after lowering.
  for (std::size_t place = 0; (place = bundle.find('%', place)) != bundle.npos; place += chapter.size())
    bundle.replace(place, 1, chapter);
  return ToLower(bundle);
}

const AudioAssetData* ConfiguredAsset(const std::string& assetName) {
  return FirstWith(DataConf::active.assetBundles.sfxBundles, &AudioAssetData::assetName, assetName);
}

}  // namespace

void SoundManagerSonaru::Describe(ClassDescription& is) {
  is.Named("SoundManagerSonaru");
  is.Field("preLoadAllEssentialAssets", &SoundManagerSonaru::preLoadAllEssentialAssets);
  is.Field("player", &SoundManagerSonaru::player, is.FROM_OBJECT);
}

void SoundManagerSonaru::Init() {
  if (!player) {
    LogError("Sonaru Manager Not initialised");
    player = &Object().Add<SonaruPlayer>();
  }
  if (!preLoadAllEssentialAssets) return;
  // Loads that have to wait for a bundle continue over later frames, so events of essential assets
  // may still be missing after Init.
  for (const AudioAssetData& entry : DataConf::active.assetBundles.sfxBundles)
    if (entry.isEssential) Start(Load(entry, {}));
}

// ---- Events ----

void SoundManagerSonaru::SendSoundEvent(const std::string& eventName, EventOption option, Callback onFinish) {
  // The callback is registered whatever the option is. With STOP it is called once the event no
  // longer counts as playing, which is already the case while it fades out.
  AwaitFinish(eventName, std::move(onFinish));
  Post(eventName, option, nullptr);
}

void SoundManagerSonaru::SendSoundEvent3D(const std::string& eventName, SceneObject& sourceObject,
                                          EventOption option) {
  Post(eventName, option, &sourceObject);
}

void SoundManagerSonaru::Post(const std::string& eventName, EventOption option, SceneObject* from) {
  if (option == EventOption::STOP)
    player->Stop(eventName, from);
  else if (option != EventOption::SWITCH)  // SWITCH only applies to music
    player->Play(eventName, from);
}

void SoundManagerSonaru::ChangeMusicState(const std::string& stateName, EventOption option,
                                          Callback onFinish) {
  AwaitFinish(stateName, std::move(onFinish));
  // Asking again for the music named last does nothing, except when SWITCH follows a stop. After a
  // STOP of "A", only SWITCH starts "A" again, while another name starts with any option but STOP.
  if (option == EventOption::STOP)
    player->StopMusic(stateName);
  else if (stateName != lastMusic || (option == EventOption::SWITCH && stopped))
    player->PlayMusic(stateName);
  lastMusic = stateName;
  stopped = option == EventOption::STOP;
}

void SoundManagerSonaru::AwaitFinish(const std::string& eventName, Callback onFinish) {
  // try_emplace keeps a callback that is already waiting for this event and drops the new one.
  if (onFinish && ExistAudioEvent(eventName)) callbackPool.try_emplace(eventName, std::move(onFinish));
}

// Calls the callbacks of all events that have finished. An event is finished if it has played to the end, was
// stopped or unloaded, or never started because its clip is missing.
void SoundManagerSonaru::EachFrame() {
  // The callbacks run only after the pool has been cleaned up, because a callback may request
  // another sound and so add to callbackPool, which must not change during erase_if.
  std::vector<Callback> due;
  std::erase_if(callbackPool, [&](const auto& waiting) {
    if (IsPlaying(waiting.first)) return false;
    Debug::Log("[MUSIC] - Notify -> type: OnFinished, eventName: " + waiting.first);
    due.push_back(waiting.second);
    return true;
  });
  for (const Callback& callback : due) {
    // Catches per callback, so that one that throws doesn't keep the others from running. They
    // have already left the pool and would not get another chance.
    try {
      callback();
    } catch (...) {
      LogCaught("the end of a sound");
    }
  }
}

bool SoundManagerSonaru::IsPlaying(const std::string& eventName) { return player->IsPlaying(eventName); }
float SoundManagerSonaru::GetAudioTime(const std::string& audioName) { return player->TimeOf(audioName); }
bool SoundManagerSonaru::ExistAudioEvent(const std::string& eventName) { return player->HasSound(eventName); }

// ---- Muting ----

AudioMixerManager& SoundManagerSonaru::mixer() const { return *owner->audioMixerManager; }

void SoundManagerSonaru::SetMusicMute(bool muted) { mixer().SetMute(MixerChannel::MasterMusic, muted); }
void SoundManagerSonaru::SetVOMute(bool muted) { mixer().SetMute(MixerChannel::MasterVO, muted); }

void SoundManagerSonaru::SetSFXMute(bool muted) {
  mixer().SetMute(MixerChannel::MasterSfx, muted);
  SetVOMute(muted);
}

// Reaches all three channels, because SetSFXMute passes the flag on to the voice.
void SoundManagerSonaru::SetMasterMute(bool muted) {
  SetMusicMute(muted);
  SetSFXMute(muted);
}

bool SoundManagerSonaru::IsMusicMute() { return mixer().IsMuted(MixerChannel::MasterMusic); }
bool SoundManagerSonaru::IsSFXMute() { return mixer().IsMuted(MixerChannel::MasterSfx); }
bool SoundManagerSonaru::IsVOMute() { return mixer().IsMuted(MixerChannel::MasterVO); }

// ---- Assets ----

void SoundManagerSonaru::LoadAsset(const std::string& assetName, Callback onLoaded) {
  if (const AudioAssetData* entry = ConfiguredAsset(assetName))
    Start(Load(*entry, std::move(onLoaded)));
  else
    LogError("SoundManagerSonaru - The asset '" + assetName + "' not found");
}

// Takes its arguments by value, because the routine can outlive the caller's variables while it
// waits. An asset that is already loaded goes straight to the callback.
Routine SoundManagerSonaru::Load(AudioAssetData entry, Callback onLoaded) {
  if (!IsCurrentlyLoaded(entry.assetName)) {
    const std::string bundle = BundleOf(entry);
    const bool isBuiltIn = entry.isExcluded || DataConf::active.assetBundles.IsPrefabsExcluded(bundle);
    // If a downloaded bundle fails to deliver, built-in content is not tried. An asset that is
    // neither built in nor downloaded is looked up there only if it has a record from an earlier
    // load; otherwise nothing is loaded and the error below is logged.
    if (!isBuiltIn && AssetBundleDownloadManager::IsDownloaded(bundle))
      co_await LoadFromBundle(entry, bundle);
    else if (isBuiltIn || RecordOf(entry.assetName))
      LoadBuiltIn(entry);
  }
  // The loading methods return no result, so success is read from the record that Register writes.
  if (!IsCurrentlyLoaded(entry.assetName))
    Debug::LogError("ERROR - SoundManagerSonaru can not load asset '" + entry.assetName +
                    "'. Is added to AssetBundles?");
  if (onLoaded) onLoaded();
}

Routine SoundManagerSonaru::LoadFromBundle(AudioAssetData entry, std::string bundle) {
  const BundleHandle handle = AssetBundleDownloadManager::LoadAssetBundleAtOnce(bundle);
  // Waiting that begins at a real time of 42 ends at 52 at the latest. The template is then looked
  // up even if the handle isn't done, and a null result is logged.
  const double tooLate = GetWorld().clock.realTime + BUNDLE_TIMEOUT;
  while (!handle.IsDone() && GetWorld().clock.realTime < tooLate) co_await NextFrame();
  const Template* original = handle.Find<Template>(entry.assetName);
  if (!original)
    LogError("The prefab " + entry.assetName + " with the bundle " + bundle + " is null");
  else if (SonaruAudioAsset* asset = Register(entry, original->Root()))
    // Load the clips now, because the bundle will be closed.
    asset->LoadClips();
}

void SoundManagerSonaru::LoadBuiltIn(const AudioAssetData& entry) {
  if (SceneObject* original = FindTemplate("templates/audio/" + entry.assetName))
    Register(entry, *original);
  else
    LogError("SoundManagerSonaru - The built-in resource '" + entry.assetName + "' gave nothing");
}

SonaruAudioAsset* SoundManagerSonaru::Register(const AudioAssetData& entry, SceneObject& original) {
  const auto* events = original.Find<SonaruAudioAsset>();
  // Checks again although Load has already done so: two loads of the same asset may have waited
  // for the bundle at the same time, and only the first may register it.
  if (!events || IsCurrentlyLoaded(entry.assetName)) return nullptr;
  const std::string channel = "Audio_" + NameOf(entry.channel);
  // Groups assets below a child object for their channel, if there is one, and otherwise directly
  // below the manager.
  SceneObject* parent = Object().Child(channel);
  SonaruAudioAsset& asset = GetWorld().Instantiate(*events, parent ? parent : &Object());
  asset.Object().name = channel + "_" + entry.assetName;

  // Reuses the record of an earlier load, so that an asset name occurs only once in loadedAssets.
  AudioAssetsLoaded* record = RecordOf(entry.assetName);
  (record ? *record : loadedAssets.emplace_back()) = {entry.assetName, true, &asset};
  player->Add(asset);
  return &asset;
}

void SoundManagerSonaru::UnloadAsset(const std::string& assetName) {
  if (loadedAssets.empty()) return;
  AudioAssetsLoaded* record = RecordOf(assetName);
  if (!record) return Debug::Log("NOT LOADED 1: " + assetName);
  const AudioAssetData* entry = ConfiguredAsset(assetName);
  // Assets that are essential or no longer configured stay loaded. A record that is already
  // unloaded is skipped, because its audioEvents must not be used again.
  if (!entry || entry->isEssential || !record->isCurrentlyLoaded) return;
  record->isCurrentlyLoaded = false;
  // The player has to let go of the asset while it still exists, so this comes before the object
  // is destroyed.
  player->Remove(*record->audioEvents);
  record->audioEvents->Object().Destroy();
}

// The result points into loadedAssets, so don't keep it across a call that may add a record.
SoundManagerSonaru::AudioAssetsLoaded* SoundManagerSonaru::RecordOf(const std::string& assetName) {
  return FirstWith(loadedAssets, &AudioAssetsLoaded::assetName, assetName);
}

bool SoundManagerSonaru::IsCurrentlyLoaded(const std::string& assetName) {
  const AudioAssetsLoaded* record = RecordOf(assetName);
  return record && record->isCurrentlyLoaded;
}

// The return value tells whether the asset has ever been loaded, currentlyLoaded whether it is
// now. After UnloadAsset they are true and false.
bool SoundManagerSonaru::IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded) {
  currentlyLoaded = IsCurrentlyLoaded(assetName);
  return RecordOf(assetName);
}

std::vector<std::string> SoundManagerSonaru::GetLoadedAssetsNames() {
  std::vector<std::string> names;
  // Includes assets that have been unloaded since, because their records remain.
  for (const AudioAssetsLoaded& record : loadedAssets) names.push_back(record.assetName);
  return names;
}

}  // namespace qv
