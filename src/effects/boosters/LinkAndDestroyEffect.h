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

// KR-6's lasso booster. The player drags one finger over neighbouring tiles of any kind. When the finger is
// lifted, the tiles break one by one and are then destroyed together. The chain is cancelled if it is too
// short, if one of its tiles leaves its cell, if nothing is left to hit, if the game is paused while the
// player selects tiles, or if the level is won.
class LinkAndDestroyEffect : public QVDestroyEffect {
 public:
  static void Describe(ClassDescription& is);
  LinkAndDestroyEffect() : QVDestroyEffect("KR6") {}

  // Raised as soon as the effect has been created, so that a tutorial can change its settings.
  inline static Event<LinkAndDestroyEffect&> OnLinkAndDestroyEffectCreated;
  inline static Event<LinkAndDestroyEffect&> OnLaunchedDestructionAnimation;
  Event<Match3BoardPiece&> OnNewPieceSelected;
  // Raised when the effect is over. The argument is true if a chain was destroyed.
  Event<bool> OnFinishLinkAndDestroy;

  // ---- Rules; cells without a tile count as well ----
  int minSelectedTiles = 3;
  int maxSelectedTiles = 5;
  bool canLinkThroughBlanks = true;
  std::vector<int> specificTileType;  // if not empty, only these types can be linked
  // If true, the tutorial's camera shows the chain until it is complete. Then the board's camera takes over.
  bool isTutorial = false;
  // ---- Visuals and sounds ----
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

  // Starts the chain at this tile, with the finger that is already down.
  void ForceFingerDown(AbstractTile& fromTile);
  virtual bool IsValidTile(const AbstractTile& tile) const;
  // Returns the direction of a tile's glow for a step from one cell to the other. Left and right are
  // mirrored.
  static QVGlowEffectDirection GetDirection(const Match3BoardPiece& from, const Match3BoardPiece& to);

 private:
  struct Entry {
    Ref<Match3BoardPiece> piece;
    Ref<AbstractTile> tile;  // null for a cell without a tile
  };

  // ---- Selecting the chain (LinkChoosing.cpp) ----
  Routine TileAdderWhileDragging(FingerRecord finger);
  void Pick(Match3BoardPiece* piece);
  bool MayAdd(const Match3BoardPiece& piece) const;
  void AddToSelection(Match3BoardPiece& piece);
  void RemoveLastEntry();
  void ResizeTile(AbstractTile& tile, float factor);
  void DeselectAll();
  void ResetTilesScales();

  // ---- Destroying or cancelling the chain ----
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
  void Abort() override;

  std::vector<Entry> chain;
  std::vector<TileTweenAndScale> tilesTweensAndScales;
  std::vector<Ref<AbstractTile>> brokenTiles;  // hit by the lasso, but not destroyed yet
  ChainLinks linksInScene;
  RoutineRef logicChain;
  Hold noSwaps;
  bool isDragging = false;
};

}  // namespace qv
