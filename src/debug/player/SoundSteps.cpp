/*
 * Checks what a player could hear at this moment. AudibleSources collects the sources that play
 * with a loudness above zero, and the steps "hears" and "music" as well as the report are built on
 * that list. The list is made anew for each attempt, so a step can wait for a sound to begin or
 * end.
 */
#include "debug/player/SoundSteps.h"

#include <algorithm>

#include "platform/object/World.h"
#include "platform/program/PlayerSteps.h"
#include "platform/sound/SoundClip.h"
#include "platform/sound/SoundSource.h"
#include "platform/sound/Sounds.h"

namespace qv {

namespace {

// Music below this fraction of its full volume counts as muffled.
constexpr float MUFFLED_GAIN = 0.6f;

float GainOf(const SoundSource& source) { return World::Current().Get<Sounds>().mixer.Gain(source.group); }

std::vector<SoundSource*> AudibleSources() {
  std::vector<SoundSource*> sources = World::Current().FindAll<SoundSource>();
  // The loudness is the source's own volume times the gain of its mixer group, so a source at full
  // volume is still dropped if its group is silenced.
  std::erase_if(sources, [](const SoundSource* source) {
    return !source->IsPlaying() || source->volume * GainOf(*source) <= 0;
  });
  return sources;
}

PlayerSteps::Attempt ReadHears(std::istream& words) {
  std::string clip;
  if (!(words >> clip)) return nullptr;
  return [clip](TouchScript&) {
    // The word is compared with the start of the path, so a folder's name matches any clip inside
    // it.
    return std::ranges::any_of(
        AudibleSources(), [&](const SoundSource* source) { return source->clip->path.starts_with(clip); });
  };
}

PlayerSteps::Attempt ReadMusic(std::istream& words) {
  std::string clip, how;
  // The second word is optional. If it is missing, `how` stays empty and the music must not be
  // muffled.
  if (!(words >> clip) || (words >> how && how != "muffled")) return nullptr;
  return [clip, muffled = !how.empty()](TouchScript&) {
    std::vector<SoundSource*> pieces = AudibleSources();
    std::erase_if(pieces, [](const SoundSource* source) { return source->group != "Music"; });
    if (clip == "none") return pieces.empty();
    // While two pieces overlap, the step does not succeed. A group gain of 0.5 passes only with
    // "muffled", and 0.8 only without it.
    return pieces.size() == 1 && pieces[0]->clip->path.starts_with(clip) &&
           (GainOf(*pieces[0]) < MUFFLED_GAIN) == muffled;
  };
}

std::string DescribeSounds() {
  std::string text;
  for (const SoundSource* source : AudibleSources())
    text += Format("{} ({}) ", source->clip->path, source->volume * GainOf(*source));
  return text;
}

}  // namespace

void RegisterSoundSteps() {
  PlayerSteps::All().Add("hears", ReadHears);
  PlayerSteps::All().Add("music", ReadMusic);
  PlayerSteps::All().reports["Playing sounds"] = DescribeSounds;
}

}  // namespace qv
