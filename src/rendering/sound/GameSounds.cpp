/*
 * Plays the sounds and music that other code requests by event name. Sounds share a fixed set of
 * sources and start at full volume, while music has its own sources, whose volumes EachFrame moves
 * towards a goal. Music is therefore switched by changing goals, and the old piece fades out as
 * the new one comes in. Both kinds look up their settings in `events` and start through Begin.
 */
#include "rendering/sound/GameSounds.h"

#include <algorithm>

#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/sound/Sounds.h"

namespace qv {

namespace {

// More at once would only be noise.
constexpr std::size_t SOURCES = 12;

constexpr float PAUSE_BLEND = 0.3f;

}  // namespace

void GameSounds::Sound::Describe(ClassDescription& is) {
  is.Needs({"clip"});
  is.Field("clip", &Sound::clip);
  is.Field("group", &Sound::group);
  is.Field("volume", &Sound::volume);
  is.Field("gap", &Sound::gap);
  is.Field("variety", &Sound::variety);
  is.Field("loop", &Sound::loop);
}

void GameSounds::Describe(ClassDescription& is) {
  is.Named("GameSounds");
  is.Field("events", &GameSounds::events);
  is.Field("musicFade", &GameSounds::musicFade);
}

void GameSounds::WhenCreated() {
  // Must run before any event arrives, because FreeSource relies on the list not being empty.
  sources.resize(SOURCES);
  for (Playing& playing : sources) playing.source = Object().Add<SoundSource>();
  for (Music& piece : music) piece.source = Object().Add<SoundSource>();

  AudioEventsBroadcaster::OnAudioEvent.Subscribe(this, &GameSounds::Hear);
  AudioEventsBroadcaster::OnMusicEvent.Subscribe(this, &GameSounds::HearMusic);
  // Uses |= so that a yes from another listener isn't overwritten.
  AudioEventsBroadcaster::OnIsPlaying.Subscribe(
      this, [this](const std::string& event, bool& isPlaying) { isPlaying |= IsPlaying(event); });

  const auto blendTo = [this](const char* snapshot) {
    GetWorld().Get<Sounds>().mixer.BlendTo(snapshot, PAUSE_BLEND);
  };
  Match3Logic::OnPauseGame.Subscribe(this, [=](bool paused) { blendTo(paused ? "Pause" : "Default"); });
  // A level may be left while it is paused.
  Match3Logic::OnLevelLoaded.Subscribe(this, [=] { blendTo("Default"); });
}

// ---- Sounds ----

void GameSounds::Hear(const std::string& event, AudioOption option) {
  if (option == AudioOption::STOP) {
    // The same event may be playing on several sources, so stop them all.
    for (Playing& playing : sources)
      if (playing.event == event) playing.source->Stop();
    return;
  }
  const auto found = events.find(event);
  // Events without an entry or a clip are ignored.
  if (found != events.end() && found->second.clip) Play(event, found->second);
}

void GameSounds::Play(const std::string& event, const Sound& sound) {
  const double now = GetWorld().clock.realTime;
  // With a gap of 0.1, a sound that started at 10.00 blocks a repeat at 10.05 but not at 10.12,
  // which gets another source. Once the first has ended, the gap no longer matters.
  const auto isTooSoon = [&](const Playing& playing) {
    return playing.event == event && playing.source->IsPlaying() && now - playing.since < sound.gap;
  };
  if (std::ranges::none_of(sources, isTooSoon)) Begin(FreeSource(), event, sound, sound.volume);
}

GameSounds::Playing& GameSounds::FreeSource() {
  // False sorts before true, so idle sources come first, and the one with the earliest start wins.
  // Of idle since 4, idle since 2 and playing since 1, it picks idle since 2. If all are playing,
  // the oldest sound is cut off.
  return *std::ranges::min_element(sources, {}, [](const Playing& playing) {
    return std::pair(playing.source->IsPlaying(), playing.since);
  });
}

void GameSounds::Begin(Playing& playing, const std::string& event, const Sound& sound, float volume) {
  SoundSource& source = *playing.source;
  World& world = source.GetWorld();
  playing.event = event;
  playing.since = world.clock.realTime;
  source.clip = sound.clip;
  source.group = sound.group;
  source.volume = volume;
  source.loop = sound.loop;
  // A variety of 0.1 gives a pitch between 0.9 and 1.1. Without variety, the pitch must still be
  // reset to 1, because the source may have played another sound before.
  source.pitch = 1 + (sound.variety > 0 ? world.looks.Range(-sound.variety, sound.variety) : 0);
  source.Play();
}

bool GameSounds::IsPlaying(const std::string& event) const {
  const auto isHeard = [&](const Playing& playing) {
    return playing.event == event && playing.source->IsPlaying();
  };
  // Music that is fading out no longer counts as playing, although it can still be heard.
  return std::ranges::any_of(sources, isHeard) ||
         std::ranges::any_of(music, [&](const Music& piece) { return piece.goal > 0 && isHeard(piece); });
}

// ---- Music ----

void GameSounds::HearMusic(const std::string& event, AudioOption option) {
  if (option == AudioOption::STOP) {
    // Only the goal changes here. EachFrame fades the piece out and then stops its source.
    for (Music& piece : music)
      if (piece.event == event) piece.goal = 0;
    return;
  }
  const auto found = events.find(event);
  if (found != events.end() && found->second.clip) SwitchMusicTo(event, found->second);
}

// A piece that is still fading out comes back instead of beginning anew: the music goes on from level to
// level.
void GameSounds::SwitchMusicTo(const std::string& event, const Sound& sound) {
  // A piece that already has a source keeps it. Otherwise the first source is taken if its goal is
  // 0, else the second. If A fades out on the first while B plays on the second, a request for C
  // replaces A at once, and B starts to fade.
  const bool isFirstWanted = music[0].event == event || (music[1].event != event && music[0].goal == 0);
  Music& next = music[isFirstWanted ? 0 : 1];
  Music& last = music[isFirstWanted ? 1 : 0];
  last.goal = 0;
  // A returning piece climbs from its present volume to this goal.
  next.goal = sound.volume;
  // Only what goes on and on fades in; a fanfare is there at once.
  if (next.event != event || !next.source->IsPlaying())
    Begin(next, event, sound, sound.loop ? 0 : sound.volume);
}

void GameSounds::EachFrame() {
  // The largest change of volume in this frame. With a fade of 2 seconds, a frame of 0.02 seconds
  // allows 0.01, so a piece with volume 0.5 is in after one second. The lower limit avoids a
  // division by zero.
  const float step = GetWorld().clock.realFrameTime / std::max(musicFade, 0.01f);
  for (Music& piece : music) {
    SoundSource& source = *piece.source;
    if (!source.IsPlaying()) continue;
    source.volume += std::clamp(piece.goal - source.volume, -step, step);
    // The goal is checked too, because a looping piece starts at volume 0 and would otherwise be
    // stopped if a frame took no time.
    if (source.volume <= 0 && piece.goal == 0) source.Stop();
  }
}

}  // namespace qv
