/*
 * Watches the board for destroyed tiles of one colour or type and sends a copy of each to a target
 * in the interface. Enable subscribes to the events, and matches and single destructions both lead
 * to FakeTileAndSendToUI, which starts a FakeTile and announces the launch. Arrive announces the
 * arrival, on which counters base their count. fakeTilesSent prevents a second copy of the same
 * tile, and bulkCounter selects the speed; both are reset when the board is stable.
 */
#include "levelflow/counters/SendSpecificTileToUI.h"

#include <algorithm>

#include "core/AudioEventsBroadcaster.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Logic.h"
#include "engine/turns/Match3TurnDirector.h"
#include "levelflow/counters/FakeTile.h"
#include "levelflow/goals/TilesGoal.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void SendSpecificTileToUI::Describe(ClassDescription& is) {
  is.Named("SendSpecificTileToUI");
  is.Field("specificSenderData", &SendSpecificTileToUI::specificSenderData);
  is.Field("specificTargetToFlyTo", &SendSpecificTileToUI::specificTargetToFlyTo);
  is.Field("arrivalEffect", &SendSpecificTileToUI::arrivalEffect);
  is.Field("animBulkDurations", &SendSpecificTileToUI::animBulkDurations);
  is.Field("fakeTileSprite", &SendSpecificTileToUI::fakeTileSprite);
  is.Method("ManualSendToUI", &SendSpecificTileToUI::ManualSendToUI);
}

void SendSpecificTileToUI::AddTileToExcludeListSendToUI(AbstractTile& tile) {
  // Uses the chance to drop tiles that no longer exist, so the shared list doesn't keep growing.
  std::erase_if(tileToExcludeSendUI, [](const Ref<AbstractTile>& known) { return !known; });
  tileToExcludeSendUI.push_back(tile);
}

bool SendSpecificTileToUI::IsTileOnExcludeListSendToUI(const AbstractTile& tile) {
  return std::ranges::any_of(tileToExcludeSendUI,
                             [&](const Ref<AbstractTile>& known) { return known.Get() == &tile; });
}

// ---- Collecting tiles ----

void SendSpecificTileToUI::Enable() {
  SetEnabled(true);
  // A second call while tiles are being captured must not subscribe again, or each event would be
  // handled twice.
  if (IsCaptingTiles()) return;
  Match3Logic::OnDestroyMatch.Subscribe(&listening,
                                        [this](const auto& match) { HandleOnDestroyMatch(match); });
  Match3TurnDirector::OnAnyTileDestroyed.Subscribe(&listening, [this](AbstractTile& destroyed) {
    // The callback may run after the tile is gone, so it holds a reference and checks it instead
    // of using the event's argument.
    Match3Manager::Instance()->match3TurnDirector->LockDestroyTurn(
        this, [this, tile = Ref<AbstractTile>(destroyed)] {
          if (tile) TileDestroyed(*tile);
        });
  });
  // Every sender gets this event and reacts only if the entry names its own colour or type.
  OnSpecificSenderToUINeedsToShutDown.Subscribe(&listening, [this](const DestroyTilesPair& entry) {
    const SpecificSenderData& own = specificSenderData;
    if (own.isByColor ? entry.tileColor == own.specificColor : entry.tileType == own.tileType)
      Start(ShutDown());
  });
  for (Event<>* end : {&Match3Logic::OnWinGame, &Match3Logic::OnFreeFall})
    end->Subscribe(&listening, [this] { Disable(); });
  Match3Logic::OnStableBoard.Subscribe(&listening, [this] {
    bulkCounter = 0;
    fakeTilesSent.clear();
  });
}

void SendSpecificTileToUI::Disable() {
  listening.EndAllOwned();
  SetEnabled(false);
}

Routine SendSpecificTileToUI::ShutDown() {
  // Lets the rest of the current frame still be handled before the subscriptions end.
  co_await EndOfFrame();
  // Stops listening first, so that no further matches add copies while the wait below lets those
  // in flight arrive.
  listening.EndAllOwned();
  while (fakeTilesFlying > 0) co_await NextFrame();
  Disable();
}

bool SendSpecificTileToUI::IsWanted(const AbstractTile& tile) const {
  DestroyTilesPair entry;
  entry.isByColor = specificSenderData.isByColor;
  entry.tileColor = specificSenderData.specificColor;
  entry.tileType = specificSenderData.tileType;
  return TilesGoal::IsMatching(tile, entry);
}

// Sends the tiles of a match together, before their destruction changes their appearance.
void SendSpecificTileToUI::HandleOnDestroyMatch(const std::vector<Ref<AbstractTile>>& match) {
  // Senders that go by tile type handle their tiles in TileDestroyed.
  if (!specificSenderData.isByColor) return;
  const std::size_t sent = fakeTilesSent.size();
  for (const Ref<AbstractTile>& tile : match)
    if (tile && IsWanted(*tile)) FakeTileAndSendToUI(*tile);
  // Rises once per match, not once per tile, so all tiles of a match fly at the same speed.
  if (fakeTilesSent.size() > sent) ++bulkCounter;
}

void SendSpecificTileToUI::TileDestroyed(AbstractTile& tile) {
  if (!IsWanted(tile)) return;
  // Excluded tiles get no copy, but are reported as arrived at once so that they still count.
  if (IsTileOnExcludeListSendToUI(tile)) return OnSpecificTileReachedUI(*this, tile);
  // Such tiles were already sent by HandleOnDestroyMatch. Without this test, bulkCounter would
  // rise again for each of them.
  const bool flewWithItsMatch =
      specificSenderData.isByColor && tile.IsMatched() && tile.matchedWithTiles.size() >= 3;
  if (flewWithItsMatch) return;
  FakeTileAndSendToUI(tile);
  ++bulkCounter;
}

// ---- Sending copies ----

void SendSpecificTileToUI::ManualSendToUI(SceneObject* object) {
  auto* tile = object ? object->Find<AbstractTile>() : nullptr;
  if (tile && IsEnabled()) FakeTileAndSendToUI(*tile);
}

void SendSpecificTileToUI::FakeTileAndSendToUI(AbstractTile& tile) {
  const Ref<AbstractTile> original(tile);
  // A tile can be reported more than once, for example by its match and by ManualSendToUI, but
  // gets one copy until the list is cleared.
  if (std::ranges::count(fakeTilesSent, original) > 0) return;
  fakeTilesSent.push_back(original);

  TweenMoveProperties flight;
  if (placeAmongGoals < 0) flight.target = AroundBoard::CHARACTERS;
  if (!animBulkDurations.empty()) {
    // Later groups use later entries, and the last entry serves all further ones. With three
    // entries, counters 0, 1, 2 and 5 select entries 0, 1, 2 and 2.
    const TravelToUISpeeds& speeds = animBulkDurations[std::min(bulkCounter, animBulkDurations.size() - 1)];
    flight.moveSpeed = speeds.travelToUiAnimSpeed;
    flight.scaleSpeed = speeds.scaleAnimSpeed;
  }
  // Can capture by reference, because FakeTile calls it before its first wait.
  const auto launch = [&](SceneObject& copy) {
    if (auto* picture = copy.Find<SpriteRenderer>(); picture && !picture->sprite)
      picture->sprite = fakeTileSprite;
    // Counted at the launch itself, so a copy that could not be created doesn't keep ShutDown
    // waiting.
    ++fakeTilesFlying;
    OnSpecificTileLaunchedToUI(*this, tile);
  };
  // Runs long after this function has returned, so it captures references of its own and checks
  // that the sender still exists.
  const auto arrive = [sender = Ref<SendSpecificTileToUI>(this), original](SceneObject&) {
    // The tile is usually destroyed by now, but listeners still read its data, such as the
    // tileValue that BoardExtenderController adds.
    if (sender) sender->Arrive(original.GetEvenIfDestroyed());
  };
  const SceneObject& target = specificTargetToFlyTo ? *specificTargetToFlyTo : Object();
  FakeTile::CreateFakeTileAndMoveBetweenCameras(tile, target, flight, launch, arrive);
}

void SendSpecificTileToUI::Arrive(AbstractTile* tile) {
  --fakeTilesFlying;
  // The target belongs to the interface, so its position is projected to show the effect in the
  // board's space.
  ShowOnBoard(arrivalEffect, ProjectOntoBoard(specificTargetToFlyTo ? *specificTargetToFlyTo : Object()));
  if (tile) OnSpecificTileReachedUI(*this, *tile);
}

// ---- Sounds ----

void SendSpecificTileToUISound::Describe(ClassDescription& is) {
  using Sound = SendSpecificTileToUISound;
  is.Named("SendSpecificTileToUISound");
  is.Field("mySendSpecific", &Sound::mySendSpecific, ClassDescription::FROM_OBJECT);
  is.Field("tileLaunchedClipAudioEvent", &Sound::tileLaunchedClipAudioEvent);
  is.Field("tileReachedClipAudioEvents", &Sound::tileReachedClipAudioEvents);
}

void SendSpecificTileToUISound::WhenCreated() {
  // Both events are shared by all senders, so each handler plays a sound only for its own one.
  SendSpecificTileToUI::OnSpecificTileLaunchedToUI.Subscribe(
      this, [this](SendSpecificTileToUI& sender, AbstractTile&) {
        if (mySendSpecific == &sender) AudioEventsBroadcaster::SendAudioEvent(tileLaunchedClipAudioEvent);
      });
  SendSpecificTileToUI::OnSpecificTileReachedUI.Subscribe(
      this, [this](SendSpecificTileToUI& sender, AbstractTile&) {
        // Picks one of the arrival sounds at random. The list may be empty, in which case arrivals
        // are silent.
        if (mySendSpecific == &sender && !tileReachedClipAudioEvents.empty())
          AudioEventsBroadcaster::SendAudioEvent(GetWorld().looks.Pick(tileReachedClipAudioEvents));
      });
}

}  // namespace qv
