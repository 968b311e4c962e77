#pragma once

#include <string>
#include <vector>

#include "platform/animate/Easing.h"
#include "platform/base/Hold.h"
#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class LayeredBoardPiece;
class Sprite;
class SpriteRenderer;

// The cells under which a symbol lies: the upper left one, and how many rows and columns.
struct SymbolCreation {
  static void Describe(ClassDescription& is);

  int row = 0;
  int col = 0;
  int rowSize = 1;
  int colSize = 1;
};

// A symbol's picture for rectangles of one shape.
struct RendererRatio {
  static void Describe(ClassDescription& is);

  vec2 ratio{1, 1};  // rows, columns
  const Sprite* sprite = nullptr;
  float widthSize = 1;  // its scale in a rectangle of just that many columns
};

// One step of a symbol's way out of the board.
struct AnimationSymbol {
  static void Describe(ClassDescription& is);

  float delay = 0;
  float time = 0;
  Easing curve = LINEAR;
};

// A picture under a rectangle of layered floors. When the last of them is bare, it rises over the tiles and
// flies to its goal; the player waits for that, and so does the count of the last move.
class BurriedSymbol : public Component {
 public:
  static void Describe(ClassDescription& is);

  // It has come to its goal.
  inline static Event<BurriedSymbol&> OnBurriedBrivoReleased;

  // ---- Set by its template ----
  std::vector<RendererRatio> rendererRatios;
  Ref<SceneObject> pivot;  // what rises and flies; it lies in the middle of the rectangle
  Ref<SpriteRenderer> spriteRenderer;
  Ref<SpriteRenderer> bed;               // fills the rectangle: tiles hide most of the picture
  Ref<SceneObject> brivoFinishPosition;  // where it flies without a goal frame
  Ref<SceneObject> releaseEffect;        // shown where it rises
  std::string brivoAudioOnRelease;
  float delayToPlayBrivoReleaseAudio = 0;
  AnimationSymbol scaleOnBoard{0, 0.8f};
  AnimationSymbol moveToUI{0.5f, 0.7f};

  // The counter of the interface to which it flies.
  Ref<SceneObject> goalFrame;

  void WhenCreated() override;
  void WhenDisabled() override;
  // Buries it in the board below which it stands.
  void InitComponent(const SymbolCreation& place);

  const SymbolCreation& SymbolData() const { return symbolData; }
  // The floors that still cover it, row by row.
  std::vector<LayeredBoardPiece*> PendingPieces() const;
  // The picture for a rectangle of this shape, or null.
  const RendererRatio* GetRendererByRatio(int rows, int columns) const;

  // Another way out, for clips: the object tumbles to the goal, and that ends the release.
  void FlyAwayToUI(SceneObject* object);

 protected:
  virtual void SetSymbol();
  virtual void Release();
  // Hides what is left of it.
  virtual void Disable();

  // Lets the player wait, and says that something was found.
  void BeginRelease(const std::string& sound, float delay);
  vec3 FinishPosition() const;
  void EndFlyAwayAndResumeGame();

 private:
  void SetPosition();
  void SetSprite();
  void HandleOnFloorCleared(AbstractBoardPiece& floor);
  Routine RiseAndFly();
  Routine PlayLater(std::string sound, float delay);

  SymbolCreation symbolData;
  std::vector<Ref<LayeredBoardPiece>> pendingPieces;
  Subscription floorsCleared;
  Hold noSwaps;
  Hold noLosing;
};

}  // namespace qv
