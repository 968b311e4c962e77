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

// The cells above a symbol: the top left cell, and the number of rows and columns.
struct SymbolCreation {
  static void Describe(ClassDescription& is);

  int row = 0;
  int col = 0;
  int rowSize = 1;
  int colSize = 1;
};

// A symbol's sprite for rectangles with one aspect ratio.
struct RendererRatio {
  static void Describe(ClassDescription& is);

  vec2 ratio{1, 1};  // x: rows, y: columns
  const Sprite* sprite = nullptr;
  float widthSize = 1;  // scale of the sprite if it covers ratio.y columns; proportional for other widths
};

// One step of the animation in which a symbol leaves the board.
struct AnimationSymbol {
  static void Describe(ClassDescription& is);

  float delay = 0;
  float time = 0;
  Easing curve = LINEAR;
};

// A picture buried under a rectangle of layered floor pieces. When all of these pieces have been cleared, the
// picture rises above the tiles and flies to the counter of its goal. Until it arrives, the player cannot
// swap tiles, and the board cannot be lost.
class BurriedSymbol : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when the symbol has reached the counter.
  inline static Event<BurriedSymbol&> OnBurriedBrivoReleased;

  // ---- Set by the template ----
  std::vector<RendererRatio> rendererRatios;
  Ref<SceneObject> pivot;  // the object that rises and flies; it starts at the centre of the rectangle
  Ref<SpriteRenderer> spriteRenderer;
  // Background that fills the rectangle, because tiles would otherwise hide most of the picture.
  Ref<SpriteRenderer> bed;
  Ref<SceneObject> brivoFinishPosition;  // destination if there is no goalFrame
  Ref<SceneObject> releaseEffect;        // played where the symbol rises
  std::string brivoAudioOnRelease;
  float delayToPlayBrivoReleaseAudio = 0;
  AnimationSymbol scaleOnBoard{0, 0.8f};
  AnimationSymbol moveToUI{0.5f, 0.7f};

  // The UI counter to which the symbol flies.
  Ref<SceneObject> goalFrame;

  void WhenCreated() override;
  void WhenDisabled() override;
  // Places the symbol under its cells. It must be a descendant of the board's object.
  void InitComponent(const SymbolCreation& place);

  const SymbolCreation& SymbolData() const { return symbolData; }
  // Returns the floor pieces that still cover the symbol, row by row.
  std::vector<LayeredBoardPiece*> PendingPieces() const;
  // Returns the entry for rectangles of this shape, or null.
  const RendererRatio* GetRendererByRatio(int rows, int columns) const;

  // An alternative to the normal exit, called by animations. The object rotates and shrinks while it flies to
  // the counter. Play continues when it has arrived.
  void FlyAwayToUI(SceneObject* object);

 protected:
  virtual void SetSymbol();
  virtual void Release();
  // Hides the remaining visuals.
  virtual void Disable();

  // Prevents swaps, keeps the board from being lost, and plays the release effect and sound.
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
