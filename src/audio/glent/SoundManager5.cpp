/*
 * Plays clips through the pools of its channels and moves the mixer faders between snapshots. A
 * snapshot change takes two paths at once: the mixer blends to its own snapshot by name, while
 * DoTransition moves the master, effects and music faders to the volumes in the matching
 * SnapshotData. Playback calls look up a channel and pass the request to its pool. Mute is not
 * stored separately but read from the faders, so code that sets a fader also decides whether the
 * channel counts as muted.
 */
#include "audio/glent/SoundManager5.h"

#include "audio/AudioMixerManager.h"
#include "audio/pools/AudioPoolManager.h"
#include "core/collections/ListExtensions.h"
#include "platform/describe/Describe.h"
#include "platform/sound/SoundSource.h"
#include "platform/sound/Sounds.h"

namespace qv {

void SnapshotData::Describe(ClassDescription& is) {
  is.Field("snapshotName", &SnapshotData::snapshotName);
  is.Field("sceneName", &SnapshotData::sceneName);
  is.Field("masterVolume", &SnapshotData::masterVolume);
  is.Field("masterSfxVolume", &SnapshotData::masterSfxVolume);
  is.Field("musicVolume", &SnapshotData::musicVolume);
  is.Field("sfxVolume", &SnapshotData::sfxVolume);
  is.Field("boardSfxVolume", &SnapshotData::boardSfxVolume);
}

void PairSceneSnapshot::Describe(ClassDescription& is) {
  is.Field("sceneName", &PairSceneSnapshot::sceneName);
  is.Field("snapshotName", &PairSceneSnapshot::snapshotName);
}

void SoundManager5::Describe(ClassDescription& is) {
  is.Named("SoundManager5");
  is.Field("masterChannel", &SoundManager5::masterChannel);
  is.Field("masterSfxChannel", &SoundManager5::masterSfxChannel);
  is.Field("musicChannel", &SoundManager5::musicChannel);
  is.Field("boardSfxChannel", &SoundManager5::boardSfxChannel);
  is.Field("slowMoChannel", &SoundManager5::slowMoChannel);
  is.Field("uiChannel", &SoundManager5::uiChannel);
  is.Field("sfxChannel", &SoundManager5::sfxChannel);
  is.Field("snapshotData", &SoundManager5::snapshotData);
  is.Field("defaultSnapshotName", &SoundManager5::defaultSnapshotName);
  is.Field("pauseSnapshotName", &SoundManager5::pauseSnapshotName);
  is.Field("slowMotionSnapshotName", &SoundManager5::slowMotionSnapshotName);
  is.Field("container3dListener", &SoundManager5::container3dListener);
  is.Field("myAudioListener", &SoundManager5::myAudioListener);
}

void SoundManager5::WhenCreated() {
  // The Reset methods look up this name, so it needs a value before the first transition has
  // ended.
  currentSnapshotName = defaultSnapshotName;
  for (const AudioChannel* channel : {&masterChannel, &musicChannel, &masterSfxChannel, &boardSfxChannel,
                                      &slowMoChannel, &uiChannel, &sfxChannel})
    channel->InitChannel();
}

// The table follows the order of ChannelType, not that of the members: MasterSfx has value 6 and
// so stands last. A negative type becomes a huge number in the cast and ends up at the master
// channel too.
const AudioChannel& SoundManager5::getChannel(ChannelType type) const {
  const AudioChannel* byType[] = {&masterChannel, &sfxChannel, &musicChannel,    &boardSfxChannel,
                                  &slowMoChannel, &uiChannel,  &masterSfxChannel};
  const auto place = static_cast<std::size_t>(type);
  return place < std::size(byType) ? *byType[place] : masterChannel;
}

// ---- Volume ----

Mixer& SoundManager5::audioMixer() const { return GetWorld().Get<Sounds>().mixer; }

float SoundManager5::Level(const AudioChannel& channel) const {
  return ReadVolumeParameter(audioMixer(), channel.volumeParameter);
}

void SoundManager5::SetLevel(const AudioChannel& channel, float decibels) {
  audioMixer().SetFader(channel.volumeParameter, decibels);
}

// `level` selects which volume of the snapshot to restore. If the current snapshot has no record,
// an error is logged and the fader stays where it is.
void SoundManager5::ResetLevel(const AudioChannel& channel, float SnapshotData::*level) {
  if (const SnapshotData* current = GetSnapshotDataWithName(currentSnapshotName))
    SetLevel(channel, current->*level);
}

// Only a fader at exactly Mixer::MUTED counts as muted; a slightly higher one is still treated as
// audible and is moved by transitions.
bool SoundManager5::IsMusicMute() const { return GetMusicVolume() == Mixer::MUTED; }
bool SoundManager5::IsSFXMute() const { return GetSFXVolume() == Mixer::MUTED; }

// ---- Snapshots ----

const SnapshotData* SoundManager5::FindSnapshot(std::string SnapshotData::*key,
                                                const std::string& text) const {
  // If several records share the text, the first one is used.
  if (const SnapshotData* found = FirstWith(snapshotData, key, text)) return found;
  LogError("No SnapshotData found for scene " + text);
  return nullptr;
}

const SnapshotData* SoundManager5::GetSnapshotForScene(const std::string& sceneName) const {
  return FindSnapshot(&SnapshotData::sceneName, sceneName);
}

const SnapshotData* SoundManager5::GetSnapshotDataWithName(const std::string& name) const {
  return FindSnapshot(&SnapshotData::snapshotName, name);
}

void SoundManager5::ToogleTransitionToSnapshotPause(bool doPause, float seconds) {
  Toggle(doPause, PauseSnapshot(), seconds);
}

void SoundManager5::ToogleTransitionToSnapshotSlowMo(bool doSlowMo, float seconds) {
  Toggle(doSlowMo, SlowMotionSnapshot(), seconds);
}

// Switching off doesn't return to the snapshot that was active before, but looks up the one for
// the active scene. If that scene has no record, nothing changes.
void SoundManager5::Toggle(bool on, const std::string& snapshot, float seconds) {
  if (on)
    BlendTo(snapshot, seconds);
  else
    TransitionToSnapshot(GetWorld().ActiveScene().name, seconds);
}

void SoundManager5::TransitionToSnapshot(const std::string& sceneName, float seconds) {
  if (const SnapshotData* record = GetSnapshotForScene(sceneName)) BlendTo(record->snapshotName, seconds);
}

// The old routine is stopped first, or two routines would set the same faders in turn. If the
// snapshot has no record, the mixer still blends, but the faders keep their present levels.
void SoundManager5::BlendTo(const std::string& snapshot, float seconds) {
  audioMixer().BlendTo(snapshot, seconds);
  transition.Stop();
  if (const SnapshotData* goal = GetSnapshotDataWithName(snapshot))
    transition = Start(DoTransition(*goal, seconds));
}

// Takes the goal by value, so the routine doesn't depend on the entry in snapshotData while it
// runs.
Routine SoundManager5::DoTransition(SnapshotData goal, float seconds) {
  // The starting levels are read once, and each step interpolates from them. Reading them anew in
  // the loop would bend the fade, because the faders already move.
  const float master = GetMasterVolume(), effects = GetSFXVolume(), music = GetMusicVolume();
  const bool wasMusicMute = IsMusicMute(), wereEffectsMute = IsSFXMute();
  // Counts real frame time, unlike PlayLater, which waits in game time. The loop ends after the
  // pass in which `part` has reached 1, so the last step sets the goal levels exactly.
  for (float elapsed = 0, part = 0; part < 1; elapsed += GetWorld().clock.realFrameTime) {
    co_await NextFrame();
    // Check the mute settings in every frame, because the player may change them during the transition.
    const bool movesMusic = !wasMusicMute && !IsMusicMute(), movesEffects = !wereEffectsMute && !IsSFXMute();
    // With 2 seconds, `part` is 0.25 after 0.5 seconds, and music going from -20 to -10 dB stands
    // at -17.5. A duration of 0 gives 1 at once and never divides. If neither music nor effects
    // may move, the transition also ends at once.
    part = elapsed < seconds && (movesMusic || movesEffects) ? elapsed / seconds : 1;
    // The master fader moves only while both music and effects are audible, and otherwise keeps
    // its level.
    if (movesMusic && movesEffects) SetMasterVolume(std::lerp(master, goal.masterVolume, part));
    if (movesEffects) SetMasterSFXVolume(std::lerp(effects, goal.masterSfxVolume, part));
    if (movesMusic) SetMusicVolume(std::lerp(music, goal.musicVolume, part));
  }
  // Not reached if BlendTo stops the routine early. Until then, the Reset methods use the volumes
  // of the previous snapshot.
  currentSnapshotName = goal.snapshotName;
}

// ---- Playback ----

MusicPoolManager* SoundManager5::MusicPool() const {
  // Gives null if the music channel has no pool or an ordinary one. Music calls then do nothing.
  return dynamic_cast<MusicPoolManager*>(musicChannel.audioPoolManager.Get());
}

SoundSource* SoundManager5::MusicFadeIn(const SoundClip* clip, float fadeSeconds, bool loop,
                                        bool ignoreCurrentMusic) {
  return MusicPool() ? MusicPool()->MusicFadeIn(clip, fadeSeconds, loop, ignoreCurrentMusic) : nullptr;
}

void SoundManager5::AllMusicFadeOut(float fadeSeconds) {
  if (MusicPool()) MusicPool()->AllMusicFadeOut(fadeSeconds);
}

SoundSource* SoundManager5::PlaySound(const SoundClip* clip, ChannelType channel) {
  return PlaySound(clip, false, nullptr, channel);
}

SoundSource* SoundManager5::PlaySound(const SoundClip* clip, bool loop, SceneObject* requester,
                                      ChannelType channel) {
  return PlaySound(clip, 1, 1, loop, requester, channel);
}

SoundSource* SoundManager5::PlaySound(const SoundClip* clip, float volume, float pitch, bool loop,
                                      SceneObject* requester, ChannelType channel) {
  // The volume and pitch of 1 passed by the shorter overload leave the clip unchanged. A channel
  // without a pool returns null.
  const Ref<AudioPoolManager> pool = getChannel(channel).audioPoolManager;
  return pool ? pool->PlaySound(clip, volume, pitch, loop, requester) : nullptr;
}

SoundSource* SoundManager5::PlayBoardFx(const SoundClip* clip) {
  return clip ? PlaySound(clip, ChannelType::BoardSfx) : nullptr;
}

void SoundManager5::PlayDelayedSound(const SoundClip* clip, float delay, bool loop, ChannelType channel) {
  Start(PlayLater(clip, delay, loop, channel));
}

void SoundManager5::PlayDelayedBoardFx(const SoundClip* clip, float delay) {
  PlayDelayedSound(clip, delay, false, ChannelType::BoardSfx);
}

// Holds only a raw pointer during the wait, so the clip must stay loaded until the delay is over.
// The channel's pool is looked up after the wait.
Routine SoundManager5::PlayLater(const SoundClip* clip, float delay, bool loop, ChannelType channel) {
  co_await Seconds(delay);
  PlaySound(clip, loop, nullptr, channel);
}

// ---- 3D listener ----

bool SoundManager5::Enable3dListener(SceneObject* object) {
  if (!object) return false;
  // Reuses a listener that the object already has. The manager's own listener is switched off so
  // that the two don't compete.
  if (!object->Find<SoundListener>()) object->Add<SoundListener>();
  if (myAudioListener) myAudioListener->SetEnabled(false);
  return true;
}

// Removes the object's listener even if it was there before Enable3dListener was called. A null
// object is allowed: the manager's own listener is switched on again in that case too, so this
// also works after the object is gone.
bool SoundManager5::Disable3dListener(SceneObject* object) {
  if (auto* listener = object ? object->Find<SoundListener>() : nullptr) listener->Destroy();
  if (myAudioListener) myAudioListener->SetEnabled(true);
  return true;
}

}  // namespace qv
