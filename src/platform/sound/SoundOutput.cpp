/*
 * Records each started clip's path and hands its settings on to Change.
 */
#include "platform/sound/SoundOutput.h"

#include "platform/sound/SoundClip.h"

namespace qv {

void RecordingOutput::Begin(int voice, const SoundClip& clip, float, const VoiceSound& sound) {
  played.push_back(clip.path);
  Change(voice, sound);
}

}  // namespace qv
