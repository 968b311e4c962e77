/*
 * Turns event names into sounds: a name gives a context, the context a loaded pack, and the pack
 * an event whose clip goes to a channel of SoundManager5, a play queue or the caller's own source.
 * Packs come from event lists, which Init loads up front and SafeGetSoundEvent requests for
 * contexts it doesn't find. CleanUnusedLists drops packs whose scenes are gone, then temporary
 * clips without a user, which it finds through the sources, queues and remaining packs.
 */
#include "audio/glent/SoundManagerGlent.h"

#include <algorithm>

#include "audio/PlayQueue.h"
#include "audio/glent/SoundManager5.h"
#include "audio/pools/AudioPoolManager.h"
#include "core/bundles/BundleAssets.h"
#include "core/log/Debug.h"
#include "platform/describe/Describe.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/SoundSource.h"

namespace qv {

namespace {

using GlentAction = SoundEvent::SoundEventAction;

constexpr const char* LISTS_BUNDLE = "soundfx";
constexpr float MUSIC_FADE = 1;
constexpr float QUEUED_SPACING = 0.5f;

SoundManager5& Channels() { return *SoundManager5::Instance(); }

}  // namespace

void SoundManagerGlent::Describe(ClassDescription& is) {
  is.Named("SoundManagerGlent");
  is.Field("preLoadedsoundEventsLists", &SoundManagerGlent::preLoadedsoundEventsLists);
}

void SoundManagerGlent::Init() {
  // A null entry isn't skipped here, so LoadSoundEventList reports it. Lists that already have a
  // pack are skipped, so a repeated Init adds no duplicates.
  for (const SoundEventList* list : preLoadedsoundEventsLists) {
    if (list && PackOf(list->contextName)) continue;
    if (LoadSoundEventList(list))
      Debug::Log("[SOUND MANAGER GLENT] LOADED list. READY TO USE " + list->contextName);
  }
}

// ---- Events ----

const SoundEvent* SoundManagerGlent::SafeGetSoundEvent(const std::string& eventName) {
  const std::string context = SoundEventList::ContextOf(eventName);
  const SoundEventPack* pack = PackOf(context);
  if (!pack) {
    Start(PreLoadSoundEventLists({context}));
    return nullptr;
  }
  // If the requested list points to another one, look up the event under the other list's context.
  std::string key = eventName;
  // A pack requested as "Old" but loaded from "New" holds its events under the new context, so
  // "Old_Jump" is looked up as "New_Jump".
  if (pack->context != context) key.replace(key.find(context), context.size(), pack->context);
  const auto found = pack->soundEvents.find(key);
  // The pointer leads into the pack, so it must not be kept beyond the pack's unloading.
  return found == pack->soundEvents.end() ? nullptr : &found->second;
}

void SoundManagerGlent::SendSoundEvent(const std::string& eventName, EventOption, Callback) {
  const SoundEvent* event = SafeGetSoundEvent(eventName);
  if (!event) return;
  const AudioChannel& channel = Channels().getChannel(event->audioChannel);
  if (event->soundAction == GlentAction::Play) {
    Play(*event);
  } else if (event->soundAction == GlentAction::PlayQueued) {
    PlayQueue& queue = PlayQueue::Of(playQueues, Object(), event->audioClip, 0, QUEUED_SPACING);
    queue.group = channel.audioMixerGroup;
    queue.PlayQueued();
  } else if (channel.audioPoolManager) {
    // Any action other than Play and PlayQueued ends up here and stops the clip. A channel without
    // a pool manager ignores it.
    channel.audioPoolManager->Stop(event->audioClip, nullptr, false);
  }
}

void SoundManagerGlent::Play(const SoundEvent& event) {
  // Music takes precedence, so the timeDelay of a music event has no effect.
  if (event.isMusic)
    Channels().MusicFadeIn(event.audioClip, MUSIC_FADE, event.loop, event.ignoreCurrentMusic);
  else if (event.timeDelay > 0)
    Channels().PlayDelayedSound(event.audioClip, event.timeDelay, event.loop, event.audioChannel);
  else
    Channels().PlaySound(event.audioClip, event.loop, nullptr, event.audioChannel);
}

void SoundManagerGlent::SendSoundEvent3D(const std::string& eventName, SoundSource& audioSource,
                                         EventOption) {
  const SoundEvent* event = SafeGetSoundEvent(eventName);
  if (!event || event->soundAction == GlentAction::PlayQueued) return;
  if (event->soundAction == GlentAction::Stop) return audioSource.Stop();
  // Removing empty references and this source first keeps each live source in the list once,
  // however often it plays.
  std::erase_if(foreignSources,
                [&](const Ref<SoundSource>& known) { return !known || known == &audioSource; });
  foreignSources.push_back(audioSource);
  audioSource.clip = event->audioClip;
  audioSource.loop = event->loop;
  audioSource.Play();
}

Routine SoundManagerGlent::PlayOnEndOfFrame(const SoundClip* clip) {
  pendingClips.insert(clip);
  co_await EndOfFrame();
  // erase returns 1 only for the first routine that resumes, so three requests for a clip in one
  // frame give one PlayBoardFx call.
  if (pendingClips.erase(clip)) Channels().PlayBoardFx(clip);
}

bool SoundManagerGlent::Enable3DAudio(SceneObject* listener) {
  return SoundManager5::IsInstanceValid() && Channels().Enable3dListener(listener);
}

void SoundManagerGlent::Disable3DAudio(SceneObject* listener) {
  if (SoundManager5::IsInstanceValid()) Channels().Disable3dListener(listener);
}

// ---- Muting ----

void SoundManagerGlent::SetMusicMute(bool muted) {
  muted ? Channels().SetMusicVolume(Mixer::MUTED) : Channels().ResetMusicVolume();
  // Must follow the volume change, because it reads the mute state back from SoundManager5.
  UpdateMasterMute();
}

void SoundManagerGlent::SetSFXMute(bool muted) {
  muted ? Channels().SetMasterSFXVolume(Mixer::MUTED) : Channels().ResetSFXVolume();
  UpdateMasterMute();
}

void SoundManagerGlent::SetMasterMute(bool muted) {
  muted ? Channels().SetMasterVolume(Mixer::MUTED) : Channels().ResetMasterVolume();
}

// With music muted and effects audible, this unmutes the master, even if SetMasterMute(true) was
// called directly before.
void SoundManagerGlent::UpdateMasterMute() { SetMasterMute(IsMusicMute() && IsSFXMute()); }
bool SoundManagerGlent::IsMusicMute() { return Channels().IsMusicMute(); }
bool SoundManagerGlent::IsSFXMute() { return Channels().IsSFXMute(); }

// ---- Event lists ----

bool SoundManagerGlent::SoundEventPack::ShouldBeAlive() const {
  // An empty lifeSpan yields false, so such a pack is removed by the next CleanUnusedLists.
  return std::ranges::any_of(
      lifeSpan, [](const SceneLifeSpan& span) { return World::Current().FindScene(span.ToString()); });
}

SoundManagerGlent::SoundEventPack* SoundManagerGlent::PackOf(const std::string& context) {
  // A pack loaded through a pointer answers to both names. The result points into the vector and
  // may become invalid when packs are added or removed.
  const auto found = std::ranges::find_if(soundEventPacks, [&](const SoundEventPack& pack) {
    return pack.context == context || pack.requestedContext == context;
  });
  return found == soundEventPacks.end() ? nullptr : &*found;
}

Routine SoundManagerGlent::PreLoadSoundEventLists(std::vector<std::string> lists) {
  for (const std::string& name : lists) {
    const SoundEventList* list = nullptr;
    const auto take = [&list](const SoundEventList* found) { list = found; };
    if (reloadedContexts.contains(name))
      take(BundleAssets::GetAssetFromBundleSync<SoundEventList>(LISTS_BUNDLE, name));
    else
      co_await BundleAssets::WaitGetAssetFromBundleAsync<SoundEventList>(LISTS_BUNDLE, name, take);
    // Another routine may have loaded the same context during the wait, and a second pack would be
    // a duplicate.
    if (PackOf(name)) continue;
    SoundEventList ofTables;
    ofTables.contextName = name;
    ofTables.fromTables = true;
    // If the bundle has no list and the tables have no events, null is passed on and logged as an
    // error. ofTables can be a local because the pack copies the events.
    LoadSoundEventList(list || ofTables.AllEvents().empty() ? list : &ofTables);
  }
}

bool SoundManagerGlent::LoadSoundEventList(const SoundEventList* list) {
  if (!list) {
    LogError("[SoundManagerGlent] SoundEventList null");
    return false;
  }
  const std::string requestedContext = list->contextName;
  // Follows the chain to its end: if A points to B and B to C, the pack gets context C and
  // requestedContext A, while B isn't recorded. The chain must not contain a cycle, or the loop
  // never ends.
  for (; list->pointerToList; list = list->pointerToList)
    Debug::Log(Format("[SoundManagerGlent] Asked list {} is a pointer to list {}. Loading that one instead.",
                      list->contextName, list->pointerToList->contextName));
  SoundEventPack pack{list->contextName, requestedContext, {}, list->lifeSpan};
  // If two events have the same name, the first one wins.
  for (const SoundEvent& event : list->AllEvents()) {
    pack.soundEvents.emplace(event.keyName, event);
    // Shared ownership here keeps the clip alive after its pack is gone, until CleanUnusedLists
    // finds no user.
    if (event.temporaryClip) temporaryClips.insert(event.temporaryClip);
  }
  if (pack.soundEvents.empty()) {
    LogError("[SoundManagerGlent] SoundEventList Empty");
    return false;
  }
  // Stays set after unloading, so the next load of this context takes the synchronous path in
  // PreLoadSoundEventLists.
  reloadedContexts.insert(pack.context);
  soundEventPacks.push_back(std::move(pack));
  return true;
}

bool SoundManagerGlent::UnloadSoundEventList(const SoundEventList* list) {
  if (!list) {
    LogError("[SOUND MANAGER GLENT] No list to unload");
    return false;
  }
  const SoundEventPack* pack = PackOf(list->contextName);
  if (!pack) {
    Debug::LogWarning("[SOUND MANAGER GLENT] Not found entries of " + list->contextName +
                      ". Could not unload.");
    return false;
  }
  // PackOf returns an address inside the vector, so the subtraction gives the index. The pointer
  // must not be used after the erase.
  soundEventPacks.erase(soundEventPacks.begin() + (pack - soundEventPacks.data()));
  Debug::Log("[SOUND MANAGER GLENT] Unloaded entries of " + list->contextName);
  return true;
}

void SoundManagerGlent::CleanUnusedLists() {
  // Must come first, or the events of expired packs would still count as users of their clips.
  std::erase_if(soundEventPacks, [](const SoundEventPack& pack) { return !pack.ShouldBeAlive(); });

  // Keep all clips that are still in use. A clip may be playing even after its list has been unloaded.
  std::set<const SoundClip*> inUse;
  for (const SoundSource* source : Object().FindAllInTree<SoundSource>(Search::ALL))
    inUse.insert(source->clip);
  for (const Ref<SoundSource>& source : foreignSources)
    if (source) inUse.insert(source->clip);
  for (const Ref<PlayQueue>& queue : playQueues) inUse.insert(queue->Clip());
  for (const SoundEventPack& pack : soundEventPacks)
    for (const auto& [name, event] : pack.soundEvents) inUse.insert(event.audioClip);
  std::erase_if(temporaryClips, [&](const auto& clip) { return !inUse.contains(clip.get()); });
}

void SoundManagerGlent::LoadAsset(const std::string&, Callback onLoaded) {
  if (onLoaded) onLoaded();
}

}  // namespace qv
