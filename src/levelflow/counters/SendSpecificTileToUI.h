#pragma once

#include <string>
#include <vector>

#include "data/levels/characters/CharacterSerializers.h"
#include "levelflow/LevelRecords.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Sprite;

// Stands beside a counter and lets a copy of each destroyed tile of one colour or kind fly to it. The counter
// counts what arrives.
class SendSpecificTileToUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all senders: the sender, and the tile whose copy flies ----
  inline static Event<SendSpecificTileToUI&, AbstractTile&> OnSpecificTileLaunchedToUI;
  inline static Event<SendSpecificTileToUI&, AbstractTile&> OnSpecificTileReachedUI;
  // Whoever sends tiles of this entry is to stop.
  inline static Event<const DestroyTilesPair&> OnSpecificSenderToUINeedsToShutDown;
  static void ShutDownSpecificTileSenderToUI(const DestroyTilesPair& entry) {
    OnSpecificSenderToUINeedsToShutDown(entry);
  }

  // Somebody else carries this tile away: it doesn't fly, and counts as arrived once it is destroyed.
  static void AddTileToExcludeListSendToUI(AbstractTile& tile);
  static bool IsTileOnExcludeListSendToUI(const AbstractTile& tile);

  SpecificSenderData specificSenderData;
  Ref<SceneObject> specificTargetToFlyTo;  // its own object unless told otherwise
  Ref<SceneObject> arrivalEffect;
  // The first for the first flights of a cascade, the last for all that come late.
  std::vector<TravelToUISpeeds> animBulkDurations{{}};
  const Sprite* fakeTileSprite = nullptr;  // flies for a tile that has lost its drawing
  int placeAmongGoals = -1;                // from 0, if it serves a counter of the goals

  // Begins and ceases to watch the board. Copies on their way still arrive.
  void Enable();
  void Disable();
  // Lets this tile fly, whatever it is. Layouts call it by name, with the tile's object.
  void ManualSendToUI(SceneObject* object);

  int FakeTilesFlying() const { return fakeTilesFlying; }
  bool IsCaptingTiles() const { return !listening.OwnsNothing(); }

  void WhenDestroyed() override { Disable(); }

 private:
  void HandleOnDestroyMatch(const std::vector<Ref<AbstractTile>>& match);
  void TileDestroyed(AbstractTile& tile);
  bool IsWanted(const AbstractTile& tile) const;
  void FakeTileAndSendToUI(AbstractTile& tile);
  void Arrive(AbstractTile* tile);
  Routine ShutDown();

  static inline std::vector<Ref<AbstractTile>> tileToExcludeSendUI;

  Owner listening;
  std::vector<Ref<AbstractTile>> fakeTilesSent;  // since the board was calm
  std::size_t bulkCounter = 0;
  int fakeTilesFlying = 0;
};

// Lets the flights of the sender beside it be heard.
class SendSpecificTileToUISound : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SendSpecificTileToUI> mySendSpecific;
  std::string tileLaunchedClipAudioEvent;
  std::vector<std::string> tileReachedClipAudioEvents;  // any one of them

  void WhenCreated() override;
};

}  // namespace qv
