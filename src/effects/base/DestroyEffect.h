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

// What happens on the board when a power tile goes off, or when two of them are put together: a short-lived
// object with trigger volumes that find the tiles by touching them. For as long as it exists, the board is
// neither stable nor reshuffled.
class DestroyEffect : public Component, public ITriggerEffect {
 public:
  static void Describe(ClassDescription& is);

  // ---- Events of all effects ----
  inline static Event<DestroyEffect&> OnDestroyEffectCreated;
  // Of effects that the player steers: what was chosen comes to nothing, or the player's part is over.
  inline static Event<DestroyEffect&> OnDestroyEffectCanceled;
  inline static Event<DestroyEffect&> OnDestroyEffectManualPartEnded;
  // It is gone, and the board is free of it.
  inline static Event<DestroyEffect&> OnDestroyEffectFinished;
  // It has come to one of its moments, counted from 0, that can be heard.
  inline static Event<DestroyEffect&, int> OnDestroyEffectSFXRequested;
  // These tiles are about to go all at once; the effect's owner may be gone.
  inline static Event<const std::vector<Ref<AbstractTile>>&, AbstractTile*> OnTileListDestroyedByEffect;
  // ---- Of this one ----
  // Its work is done.
  Event<DestroyEffect&> OnEffectFinished;
  // Around each tile that it destroys by itself.
  Event<AbstractTile&> OnBeforeDestroyTile, OnAfterDestroyTile;
  // Around each piece that it takes a layer off: the piece's tile, if it has one.
  Event<AbstractTile*> OnBeforeHitTile, OnAfterHitTile;

  // The tile that set it off; it may be gone long before the effect.
  Ref<AbstractTile> ownerTile;
  // The colour that it aims at, and hands on to power tiles that it reaches; 0 is none.
  int destroyColor = 0;

  void WhenCreated() override;
  void WhenDestroyed() override;

  void RequestSFX(int step) { OnDestroyEffectSFXRequested(*this, step); }
  // Both only tell whoever launched the effect; it goes on all the same.
  void CancelDestroyEffect() { OnDestroyEffectCanceled(*this); }
  void EndDestroyEffectManualPart() { OnDestroyEffectManualPartEnded(*this); }

 protected:
  DestroyEffect() = default;

  // The beginning of its work: takes the tile as its owner, and its colour, and stands here.
  void TakeOver(AbstractTile& owner, vec3 place);
  // For lines: the owner stays where it is, and so does the rest of its match, which is left to the line.
  void HoldMatch();
  // Lets its owner go, if that is a power tile.
  void FinishOwner();
  // The end of its work: gives everything back and takes the effect away.
  void Finish();
  // It was taken away in the middle of its work. What it has already broken must go, or the board would wait
  // for it.
  virtual void BreakOff();

  // Listeners that stand on what the volume touches hear of this effect.
  void TellDetectors(TilesTriggerListener& volume);

  // ---- For the effects of crystal bombs ----
  // Begins with this tile, which stays at hand until the effect is over. False if it is no crystal bomb.
  bool TakeOverCrystal(AbstractTile* owner);
  CrystalBombTile* Crystal() const { return crystal.Get(); }
  // The crystal's best target, or null.
  AbstractTile* ChooseTarget();

  // ---- Things to look at ----
  // Lies among the level's effects from now on, here.
  void StandAt(vec3 place);
  // Shows a copy of the template below the effect. Unless it is to go with the effect, it ends by itself
  // among the level's effects.
  void ShowGraphic(const Ref<SceneObject>& model, bool outlivesEffect = true);
  // Shows a copy of the template on its owner, with which it falls, for so many seconds.
  void ShowOnOwner(const Ref<SceneObject>& model, float seconds);
  // Comes to where its owner has fallen since.
  void FollowOwner();
  // Light runs together on its owner for so long, and then breaks loose. Takes no time unless both are given.
  Routine ShowCharge(Ref<SceneObject> absorb, float seconds, Ref<SceneObject> release);
  // Lets the owner's drawing shake from side to side, each move in this time. Whoever keeps the tween rewinds
  // and kills it.
  Tween VibrateTile(float tweenTime, float offset) const;
  // A copy of the template where the effect stands, among the level's effects.
  SceneObject& SpawnTrail(const SceneObject& model);
  // The trail follows its destination, and goes on to where that was last seen.
  Routine MoveTrailToAndDestroy(Ref<SceneObject> trail, Ref<SceneObject> destination, float seconds);
  // Both in one: sends light of its own colour to a tile.
  void SendTrail(const Ref<SceneObject>& model, AbstractTile& target, float seconds);

  // Lights that have not arrived, and what it has put on its targets; they go with the effect.
  std::vector<Ref<SceneObject>> trails;
  // Tiles that were marked as its targets. What outlives the effect can be aimed at again.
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
