#pragma once

#include <string>
#include <vector>

#include "data/levels/characters/CharacterSerializers.h"
#include "levelflow/LevelRecords.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractTile;
class Sprite;

// Attached to a counter. Sends a copy of each destroyed tile of one colour or type to the counter, which
// counts the copies when they arrive.
class SendSpecificTileToUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all senders, with the sender and the original tile ----
  inline static Event<SendSpecificTileToUI&, AbstractTile&> OnSpecificTileLaunchedToUI;
  inline static Event<SendSpecificTileToUI&, AbstractTile&> OnSpecificTileReachedUI;
  // Raised to stop all senders that collect the tiles of this colour or type.
  inline static Event<const DestroyTilesPair&> OnSpecificSenderToUINeedsToShutDown;
  static void ShutDownSpecificTileSenderToUI(const DestroyTilesPair& entry) {
    OnSpecificSenderToUINeedsToShutDown(entry);
  }

  // Excludes a tile that is collected by something else. No copy is sent, and the tile counts as arrived once
  // it is destroyed.
  static void AddTileToExcludeListSendToUI(AbstractTile& tile);
  static bool IsTileOnExcludeListSendToUI(const AbstractTile& tile);

  SpecificSenderData specificSenderData;
  Ref<SceneObject> specificTargetToFlyTo;  // the component's own object by default
  Ref<SceneObject> arrivalEffect;
  // Speeds of the copies. Each match, and each tile that is destroyed on its own, uses the next entry. The
  // last entry is used for all further copies. Once the board is stable, the first entry is used again.
  std::vector<TravelToUISpeeds> animBulkDurations{{}};
  const Sprite* fakeTileSprite = nullptr;  // used if the tile has already lost its sprite
  int placeAmongGoals = -1;  // index of the goal that the counter belongs to, or -1 if it belongs to none

  // These functions start and stop the collection of tiles. Copies that are already flying still arrive.
  void Enable();
  void Disable();
  // Sends a copy of this tile, regardless of its type. Layouts can call this method by name and pass the
  // tile's object.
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
  std::vector<Ref<AbstractTile>> fakeTilesSent;  // tiles sent since the board was last stable
  std::size_t bulkCounter = 0;
  int fakeTilesFlying = 0;
};

// Plays sounds for the SendSpecificTileToUI on the same object.
class SendSpecificTileToUISound : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SendSpecificTileToUI> mySendSpecific;
  std::string tileLaunchedClipAudioEvent;
  std::vector<std::string> tileReachedClipAudioEvents;  // one of these is chosen at random

  void WhenCreated() override;
};

}  // namespace qv
