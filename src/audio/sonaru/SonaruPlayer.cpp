/*
 * Plays named events from the added assets on a set of voices, and decides which music is heard. A
 * voice is in use as long as it holds a clip. Stopping a sound only marks its voice as ending;
 * EachLateFrame then moves the fades on, releases finished voices and sets the volumes. Music
 * depends on two names, state and theme, and ChooseMusic starts, continues or ends music voices to
 * match them.
 */
#include "audio/sonaru/SonaruPlayer.h"

#include <algorithm>
#include <cmath>

#include "audio/sonaru/SonaruAudioAsset.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"

namespace qv {

namespace {

constexpr std::string_view STOP_SUFFIX = "_Stop";
// Seconds after which a sound has faded enough to no longer count towards the combined loudness.
constexpr double LOUD_SECONDS = 0.5;
// How fast sounds that were turned down get louder again, as a fraction of their volume per second.
constexpr float CROWD_RECOVERY = 1.5f;
// Seconds without a new note after which a melody starts from the beginning.
constexpr double MELODY_SECONDS = 3;

}  // namespace

void SonaruPlayer::Describe(ClassDescription& is) {
  is.Named("SonaruPlayer");
  is.Field("musicFade", &SonaruPlayer::musicFade);
  is.Field("musicFarewell", &SonaruPlayer::musicFarewell);
  is.Field("soundFade", &SonaruPlayer::soundFade);
  is.Field("crowd", &SonaruPlayer::crowd);
  is.Field("mostSounds", &SonaruPlayer::mostSounds);
}

// ---- Assets ----

void SonaruPlayer::Add(SonaruAudioAsset& asset) {
  assets.push_back(&asset);
  // The state or theme may name an event that no asset had until now, so choose again.
  ChooseMusic();
}

void SonaruPlayer::Remove(SonaruAudioAsset& asset) {
  std::erase(assets, Ref<SonaruAudioAsset>(&asset));
  // Sounds that no remaining asset knows fade out. They can still do so because each voice shares
  // ownership of its clip.
  for (Voice& voice : voices) voice.isEnding |= !voice.isMusic && !HasSound(voice.event);
  ChooseMusic();
}

SonaruPlayer::Found SonaruPlayer::Find(const std::string& eventName) const {
  // If several assets have the event, the one added first wins.
  for (const Ref<SonaruAudioAsset>& asset : assets)
    if (const EventSound* sound = asset->Find(eventName)) return {asset.Get(), sound};
  return {};
}

// ---- Sounds ----

void SonaruPlayer::Play(const std::string& eventName, SceneObject* from) {
  const Found found = Find(eventName);
  if (!found.sound) {
    // An unknown name with the suffix stops the event before it: "Rain_Stop" stops "Rain". Other
    // unknown names are ignored.
    if (eventName.ends_with(STOP_SUFFIX))
      Stop(eventName.substr(0, eventName.size() - STOP_SUFFIX.size()), from);
    return;
  }
  // Music is not started directly. It becomes the theme, and ChooseMusic decides whether it is its
  // turn.
  if (found.sound->IsMusic()) {
    theme = eventName;
    return ChooseMusic();
  }
  // A loop is refused while the same object is already playing it. Other sounds are refused only
  // shortly after the last start: with a gap of 0.1 s, a request after 0.05 s is dropped, and one
  // after 0.2 s plays on top of the first.
  const auto isInTheWay = [&](const Voice& voice) {
    if (!voice.clip || voice.isEnding || voice.event != eventName) return false;
    if (found.sound->loop) return voice.from.Get() == from;
    return GetWorld().clock.realTime - voice.since < found.sound->gap;
  };
  if (std::ranges::none_of(voices, isInTheWay)) Begin(eventName, found, from);
}

void SonaruPlayer::Stop(const std::string& eventName, SceneObject* from) {
  // A null object stops the event for all objects.
  for (Voice& voice : voices)
    if (!voice.isMusic && voice.event == eventName && (!from || voice.from == Ref<SceneObject>(from)))
      voice.isEnding = true;
  // Clear the theme first, because StopMusic chooses the music again.
  if (eventName == theme) theme.clear();
  StopMusic(eventName);
}

const SonaruPlayer::Voice* SonaruPlayer::Heard(const std::string& eventName) const {
  // A voice keeps its event name after its clip has ended, so the source must also be playing. A
  // sound that is fading out does not count, and TimeOf returns 0 for it.
  const auto found = std::ranges::find_if(voices, [&](const Voice& voice) {
    return voice.event == eventName && !voice.isEnding && voice.source->IsPlaying();
  });
  return found == voices.end() ? nullptr : &*found;
}

float SonaruPlayer::TimeOf(const std::string& eventName) const {
  const Voice* voice = Heard(eventName);
  return voice ? voice->source->Time() : 0;
}

// ---- Music ----

void SonaruPlayer::PlayMusic(const std::string& stateName) {
  state = stateName;
  ChooseMusic();
}

void SonaruPlayer::StopMusic(const std::string& stateName) {
  // The name "Music" stops any state.
  if (stateName == state || stateName == "Music") state.clear();
  ChooseMusic();
}

void SonaruPlayer::ChooseMusic() {
  const EventSound* ofState = Find(state).sound;
  // The theme plays if an asset has it and the state either has no music or has music that yields.
  // Otherwise the state decides.
  const bool isThemesTurn = HasSound(theme) && (!ofState || ofState->yields);
  const std::string& chosen = isThemesTurn ? theme : state;
  const Found found = Find(chosen);

  // If a loop is still fading out, fade it in again instead of restarting it, so that the music continues
  // from level to level.
  bool isThere = false;
  for (Voice& voice : voices) {
    if (!voice.clip || !voice.isMusic) continue;
    // A piece that does not loop and is already ending is not revived. It is started again from
    // the beginning below.
    const bool goesOn = found.sound && voice.event == chosen && (voice.source->loop || !voice.isEnding);
    // If other music follows, old and new fade over the same time. If none follows, the farewell
    // time is set only when the ending begins, so repeated calls do not change a fade in progress.
    if (found.sound)
      voice.fadeSeconds = musicFade;
    else if (!voice.isEnding)
      voice.fadeSeconds = musicFarewell;
    voice.isEnding = !goesOn;
    isThere |= goesOn;
  }
  if (found.sound && !isThere) Begin(chosen, found, nullptr);
}

// ---- Voices ----

void SonaruPlayer::Begin(const std::string& eventName, Found found, SceneObject* from) {
  const EventSound& sound = *found.sound;
  std::shared_ptr<const SoundClip> clip = found.asset->Clip(sound.clip);
  // Checked before a voice is taken, so that a missing clip does not interrupt another sound.
  if (!clip) return;
  const bool isSwelling = sound.loop && clip->LoopStart() == 0;  // a loop that has no intro is faded in
  Voice& voice = FreeVoice();
  SoundSource& source = *voice.source;
  // Stop before the voice is replaced, because that releases the old clip, to which the source
  // still points.
  source.Stop();
  voice = {.source = &source,
           .event = eventName,
           .clip = std::move(clip),
           .from = from,
           .since = GetWorld().clock.realTime,
           .volume = sound.volume,
           .fade = isSwelling ? 0.0f : 1.0f,
           .fadeSeconds = sound.IsMusic() ? musicFade : soundFade,
           .isMusic = sound.IsMusic()};
  source.clip = voice.clip.get();
  source.group = sound.group;
  source.loop = sound.loop;
  source.pitch = sound.pitch * NextNote(eventName, sound.melody);
  // A variety of 0.1 multiplies the pitch by a random factor between 0.9 and 1.1.
  if (sound.variety > 0) source.pitch *= 1 + GetWorld().looks.Range(-sound.variety, sound.variety);
  source.inSpace = from && sound.group != "UI";
  if (from) source.Place().SetPosition(from->Place().Position());
  // Set the volume before the source starts, with the new sound already counted in the crowd. A
  // recovery of 0 lets the gain fall here but not rise.
  SetVolumes(0);
  source.Play();
}

float SonaruPlayer::NextNote(const std::string& eventName, const std::vector<float>& pitches) {
  if (pitches.empty()) return 1;
  const double now = GetWorld().clock.realTime;
  Melody& melody = melodies[eventName];
  if (now - melody.since > MELODY_SECONDS) melody.notes = 0;
  melody.since = now;
  // The notes wrap around: with three pitches, the indices are 0, 1, 2, 0 and so on.
  return pitches[melody.notes++ % pitches.size()];
}

// Returns an unused voice or creates one. If the maximum is reached, returns the voice of the oldest sound
// that is neither music nor a loop.
SonaruPlayer::Voice& SonaruPlayer::FreeVoice() {
  // The tuple sorts free voices first, then sounds that are neither music nor loops, and the
  // oldest first within each group. If the maximum is reached and only music and loops are
  // playing, the oldest of these is taken.
  const auto worth = [](const Voice& voice) {
    return std::tuple(voice.clip != nullptr, voice.clip && (voice.isMusic || voice.source->loop),
                      voice.since);
  };
  const auto least = std::ranges::min_element(voices, {}, worth);
  if (least != voices.end() && (!least->clip || std::ssize(voices) >= mostSounds)) return *least;
  return voices.emplace_back(Voice{.source = &GetWorld().NewObject("Voice", &Object()).Add<SoundSource>()});
}

void SonaruPlayer::EachLateFrame() {
  const float seconds = GetWorld().clock.realFrameTime;
  for (Voice& voice : voices)
    if (voice.clip) MoveOn(voice, seconds);
  // This comes after the fades have moved on, so the volumes use their new values. In a frame of
  // 0.02 s, the gain recovers by up to 0.03.
  SetVolumes(CROWD_RECOVERY * seconds);
}

void SonaruPlayer::MoveOn(Voice& voice, float seconds) {
  SoundSource& source = *voice.source;
  // The source follows its object. Once the object is gone, a loop in space fades out, while other
  // sounds play to their end.
  if (voice.from)
    source.Place().SetPosition(voice.from->Place().Position());
  else if (source.inSpace && source.loop)
    voice.isEnding = true;

  // Stop the source only after a frame at zero volume, to avoid a click.
  if (voice.isEnding && voice.fade == 0) source.Stop();
  // The minimum prevents a division by zero. With a fade of 0.5 s and a frame of 0.02 s, the step
  // is 0.04, which makes 25 frames.
  const float step = seconds / std::max(voice.fadeSeconds, 0.001f);
  voice.fade = std::clamp(voice.fade + (voice.isEnding ? -step : step), 0.0f, 1.0f);
  if (source.IsPlaying()) return;

  // Music that ended by itself gives up its name, or the next ChooseMusic would start it again.
  if (voice.isMusic && !voice.isEnding) {
    if (voice.event == state) state.clear();
    if (voice.event == theme) theme.clear();
  }
  // Clear the source's plain pointer before the voice gives up its share of the clip.
  source.clip = nullptr;
  voice.clip.reset();
}

void SonaruPlayer::SetVolumes(float recovery) {
  const double now = GetWorld().clock.realTime;
  const auto isInCrowd = [](const Voice& voice) {  // music and the guide's voice are never turned down
    return !voice.isMusic && voice.source->group != "VO";
  };
  float loudness = 0;
  for (const Voice& voice : voices)
    if (voice.clip && isInCrowd(voice) && now - voice.since < LOUD_SECONDS)
      loudness += voice.volume * voice.clip->Loudness();
  // If the loudness is 16 times the limit, the gain is (1/16)^0.75 = 0.125, which leaves twice the
  // limit. Larger crowds thus still sound louder, but far less than their sum.
  const float allowed = loudness > crowd ? std::pow(crowd / loudness, 0.75f) : 1;
  // The gain falls at once but rises by no more than the recovery, so sounds do not jump back to
  // full volume.
  crowdGain = std::min(crowdGain + recovery, allowed);
  for (Voice& voice : voices)
    voice.source->volume = voice.volume * voice.fade * (isInCrowd(voice) ? crowdGain : 1);
}

}  // namespace qv
