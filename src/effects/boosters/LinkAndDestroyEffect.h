#pragma once

#include <string>
#include <vector>

#include "board/ITileGlow.h"
#include "effects/base/QVDestroyEffect.h"
#include "effects/base/TileTweenAndScale.h"
#include "effects/boosters/ChainLinks.h"
#include "platform/touch/Finger.h"

namespace qv {

class Match3BoardPiece;

// KR-6's lasso: the player drags one finger over neighbouring tiles of any kind. Once it is lifted, the tiles
// break one by one and then go together. A chain that is too short is cancelled, as is any when one of its
// tiles leaves its cell, when all of it has gone by itself, or when the level is won.
class LinkAndDestroyEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  LinkAndDestroyEffect() : QVDestroyEffect("KR6") {}

  // A lesson may change its settings now.
  inline static Event<LinkAndDestroyEffect&> OnLinkAndDestroyEffectCreated;
  inline static Event<LinkAndDestroyEffect&> OnLaunchedDestructionAnimation;
  Event<Match3BoardPiece&> OnNewPieceSelected;
  // Whether a chain was destroyed.
  Event<bool> OnFinishLinkAndDestroy;

  // ---- The rules; cells without a tile count as well ----
  int minSelectedTiles = 3;
  int maxSelectedTiles = 5;
  bool canLinkThroughBlanks = true;
  std::vector<int> specificTileType;  // if there are any, only these are linked
  bool isTutorial = false;            // the drawn chain passes from the lesson's camera to the board's
  // ---- Looks and sounds ----
  Ref<SceneObject> selectedGraphicPrefab;    // marks the first cell
  Ref<SceneObject> destructorGraphicPrefab;  // runs along the chain
  Ref<SceneObject> linkGameObject;
  Ref<SceneObject> linksPool;
  std::string destructorSoundAudioEvent;
  std::string linkSoundAudioEvent = "Board_Powerup_Effect_KR6LighterTile";
  float delayBetweenDestructions = 0.25f;
  float linkFadeOutDuration = 0.35f;
  float selectScaleModifier = 1.25f;
  float selectScaleDuration = 0.25f;
  Curve selectScaleAnimationCurve;
  float vibrateTime = 0.02f;
  float shakeAmmount = 0.07f;

  void WhenCreated() override;
  void InitAndLaunchEffect(AbstractTile* owner, const EffectParameters& parameters) override;

  // The finger that is down already begins the chain, with this tile.
  void ForceFingerDown(AbstractTile& fromTile);
  virtual bool IsValidTile(const AbstractTile& tile) const;
  // Where a tile's glow points when the chain steps from one cell to the other, left and right exchanged.
  static QVGlowEffectDirection GetDirection(const Match3BoardPiece& from, const Match3BoardPiece& to);

 private:
  struct Entry {
    Ref<Match3BoardPiece> piece;
    Ref<AbstractTile> tile;  // unset for a cell without one
  };

  // ---- Drawing the chain: LinkChoosing.cpp ----
  Routine TileAdderWhileDragging(FingerRecord finger);
  void Pick(Match3BoardPiece* piece);
  bool MayAdd(const Match3BoardPiece& piece) const;
  void AddToSelection(Match3BoardPiece& piece);
  void RemoveLastEntry();
  void ResizeTile(AbstractTile& tile, float factor);
  void DeselectAll();
  void ResetTilesScales();

  // ---- What becomes of it ----
  void HandleOnFingerDown(const FingerRecord& finger);
  void HandleOnBoardPieceWillChange(AbstractTile& tile);
  Routine LogicChain(FingerRecord finger);
  void HoldChain();
  void SendDestructor();
  Routine MarkAllAffectedTiles();
  void DestroyAllAffectedTilesAndBlankPieces();
  void Cancel();
  void FinishEffect(bool correctFinish);
  void LetGo(bool correctFinish);
  void BreakOff() override;

  std::vector<Entry> chain;
  std::vector<TileTweenAndScale> tilesTweensAndScales;
  std::vector<Ref<AbstractTile>> brokenTiles;  // and not destroyed yet
  ChainLinks linksInScene;
  RoutineRef logicChain;
  Hold noSwaps;
  bool isDragging = false;
};

}  // namespace qv
