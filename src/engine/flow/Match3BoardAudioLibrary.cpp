/*
 * Sends the board's sounds to AudioEventsBroadcaster by event name. The single sounds each have
 * their own method, while cascades choose from a list by step. The derived class replaces only the
 * cascade sound, with a counter that sends nothing.
 */
#include "engine/flow/Match3BoardAudioLibrary.h"

#include <algorithm>

#include "core/AudioEventsBroadcaster.h"
#include "platform/describe/Describe.h"

namespace qv {

void Match3BoardAudioLibrary::Describe(ClassDescription& is) {
  is.Named("Match3BoardAudioLibrary");
  is.Field("boardAppearAudioEvent", &Match3BoardAudioLibrary::boardAppearAudioEvent);
  is.Field("boardShuffleAudioEvent", &Match3BoardAudioLibrary::boardShuffleAudioEvent);
  is.Field("switchForwardAudioEvent", &Match3BoardAudioLibrary::switchForwardAudioEvent);
  is.Field("switchBackAudioEvent", &Match3BoardAudioLibrary::switchBackAudioEvent);
  is.Field("freeFallTileCreatedAudioEvent", &Match3BoardAudioLibrary::freeFallTileCreatedAudioEvent);
  is.Field("matchCombosAudioEvents", &Match3BoardAudioLibrary::matchCombosAudioEvents);
}

void Match3BoardAudioLibrary::ReproduceAppearClip() const {
  AudioEventsBroadcaster::SendAudioEvent(boardAppearAudioEvent);
}

void Match3BoardAudioLibrary::ReproduceShuffleClip() const {
  AudioEventsBroadcaster::SendAudioEvent(boardShuffleAudioEvent);
}

void Match3BoardAudioLibrary::ReproduceSwitchForwardClip() const {
  AudioEventsBroadcaster::SendAudioEvent(switchForwardAudioEvent);
}

void Match3BoardAudioLibrary::ReproduceSwitchBackClip() const {
  AudioEventsBroadcaster::SendAudioEvent(switchBackAudioEvent);
}

void Match3BoardAudioLibrary::ReproduceSFreeFallTileCreatedClip() const {
  AudioEventsBroadcaster::SendAudioEvent(freeFallTileCreatedAudioEvent);
}

// Match3Logic::DestroyLastFoundMatches passes the score multiplier minus 1, so a multiplier of 1
// selects entry 0. With 4 entries, step 6 is limited to entry 3.
void Match3BoardAudioLibrary::ReproduceComboClip(int combo) {
  // Without entries, last would be -1, and std::clamp is undefined if its upper limit is below the
  // lower one.
  if (matchCombosAudioEvents.empty()) return;
  const int last = static_cast<int>(matchCombosAudioEvents.size()) - 1;
  AudioEventsBroadcaster::SendAudioEvent(
      matchCombosAudioEvents[static_cast<std::size_t>(std::clamp(combo, 0, last))]);
}

void QVMatch3BoardAudioLibrary::Describe(ClassDescription& is) {
  is.Extends<Match3BoardAudioLibrary>();
  is.Named("QVMatch3BoardAudioLibrary");
  is.Field("brivoCombosAudioEvents", &QVMatch3BoardAudioLibrary::brivoCombosAudioEvents);
  is.Field("brivoAudioIndex", &QVMatch3BoardAudioLibrary::brivoAudioIndex);
}

void QVMatch3BoardAudioLibrary::ReproduceComboClip(int) {
  // The wrap comes before the increment: with 3 events, successive calls starting from 0 leave 1,
  // 2, 3 and then 1 again. std::ssize is signed, so the comparison with the int index does not
  // convert it to unsigned.
  if (brivoAudioIndex >= std::ssize(brivoCombosAudioEvents)) brivoAudioIndex = 0;
  ++brivoAudioIndex;
}

}  // namespace qv
