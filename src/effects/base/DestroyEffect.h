#pragma once

#include <vector>

#include "effects/base/BoardFreeze.h"
#include "effects/base/EffectTools.h"
#include "platform/object/Component.h"
#include "tiles/ITriggerEffect.h"

namespace qv {

class AbstractTile;
class CrystalBombTile;
class TilesTriggerListener;

// Base class of the effects of power tiles and of their combinations. An effect is a short-lived object whose
// trigger volumes find tiles by touching them. While an effect exists, the board neither counts as stable nor
// is reshuffled.
class DestroyEffect : public Component, public ITriggerEffect {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all effects ----
  inline static Event<DestroyEffect&> OnDestroyEffectCreated;
  // Events for boosters. Raised when the effect is cancelled, and when the player's part in it, such as
  // selecting tiles, is over.
  inline static Event<DestroyEffect&> OnDestroyEffectCanceled;
  inline static Event<DestroyEffect&> OnDestroyEffectManualPartEnded;
  // Raised after an effect has been destroyed and has released the board.
  inline static Event<DestroyEffect&> OnDestroyEffectFinished;
  // Requests the sound for one step of the effect, counted from 0.
  inline static Event<DestroyEffect&, int> OnDestroyEffectSFXRequested;
  // Raised just before these tiles are destroyed together. The owner may be null.
  inline static Event<const std::vector<Ref<AbstractTile>>&, AbstractTile*> OnTileListDestroyedByEffect;
  // ---- Events of this effect ----
  // Raised when the effect has finished its work.
  Event<DestroyEffect&> OnEffectFinished;
  // Raised before and after the effect destroys a tile.
  Event<AbstractTile&> OnBeforeDestroyTile, OnAfterDestroyTile;
  // Raised before and after the effect removes a layer from a piece, with the piece's tile or null.
  Event<AbstractTile*> OnBeforeHitTile, OnAfterHitTile;

  // The tile that set off the effect. It may be destroyed long before the effect ends.
  Ref<AbstractTile> ownerTile;
  // The colour that the effect targets and passes on to power tiles that it reaches; 0 for none.
  int destroyColor = 0;

  void WhenCreated() override;
  void WhenDestroyed() override;

  void RequestSFX(int step) { OnDestroyEffectSFXRequested(*this, step); }
  // Notify listeners, but don't end the effect.
  void CancelDestroyEffect() { OnDestroyEffectCanceled(*this); }
  void EndDestroyEffectManualPart() { OnDestroyEffectManualPartEnded(*this); }

 protected:
  DestroyEffect() = default;

  // Stores the owner and its colour, and moves the effect to this position.
  void SetOwner(AbstractTile& owner, vec3 place);
  // For line effects: keeps the owner and the tiles matched with it from falling, so that the line can
  // destroy them.
  void HoldMatch();
  // Completes the owner's destruction, if it is a power tile.
  void FinishOwner();
  // Ends the effect: releases everything that it has frozen and destroys its object.
  void Finish();
  // Called if the effect is destroyed before Finish. Must remove the tiles that the effect has already
  // broken, or the board would wait for them.
  virtual void Abort();

  // Notifies the DestroyEffectDetectors that the volume touches.
  void NotifyDetectors(TilesTriggerListener& volume);

  // ---- For the effects of crystal bombs ----
  // Like SetOwner, but keeps the tile's object until the effect is over. Logs an error and returns false if
  // the tile isn't a crystal bomb.
  bool SetCrystalOwner(AbstractTile* owner);
  CrystalBombTile* Crystal() const { return crystal.Get(); }
  // Returns the crystal bomb's best target, or null.
  AbstractTile* ChooseTarget();

  // ---- Visuals ----
  // Moves the effect to this position and makes it a child of the effects pool.
  void StandAt(vec3 place);
  // Shows a copy of the template as a child of the effect. If outlivesEffect is true, the copy moves to the
  // effects pool and is destroyed there after GRAPHIC_LIFETIME.
  void ShowGraphic(const Ref<SceneObject>& model, bool outlivesEffect = true);
  // Shows a copy of the template on the owner for this many seconds. It moves with the owner.
  void ShowOnOwner(const Ref<SceneObject>& model, float seconds);
  // Moves the effect to the owner's current position.
  void FollowOwner();
  // Shows `absorb` on the owner for this many seconds, then `release`. Returns immediately unless both are
  // set.
  Routine ShowCharge(Ref<SceneObject> absorb, float seconds, Ref<SceneObject> release);
  // Shakes the owner's model from side to side. Each step takes tweenTime seconds. The caller must rewind and
  // kill the tween.
  Tween VibrateTile(float tweenTime, float offset) const;
  // Creates a copy of the template in the effects pool, at the effect's position.
  SceneObject& SpawnTrail(const SceneObject& model);
  // Moves the trail to the destination and destroys it there. If the destination disappears, the trail flies
  // to its last known position.
  Routine MoveTrailToAndDestroy(Ref<SceneObject> trail, Ref<SceneObject> destination, float seconds);
  // Spawns a trail in the target's colour and sends it to the target.
  void SendTrail(const Ref<SceneObject>& model, AbstractTile& target, float seconds);

  // Trails that are still flying and markers on targets. They are destroyed with the effect.
  std::vector<Ref<SceneObject>> trails;
  // Tiles that were marked as targets. If they survive the effect, they can be targeted again.
  std::vector<Ref<AbstractTile>> markedTargets;
  BoardFreeze freeze{*this};

 private:
  Routine LeaveGraphicBehind(Ref<SceneObject> graphic);

  Hold unstableBoard;
  Hold noReshuffle;
  Ref<CrystalBombTile> crystal;
  bool isFinished = false;
};

}  // namespace qv
