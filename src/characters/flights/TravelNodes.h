#pragma once

#include "platform/animate/Tween.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

// The board is flat, and the characters are in the scenery behind it, which has its own camera. These
// functions convert a position in one of them to the position in the other that appears at the same point on
// the screen. If there is no scenery, they return the position unchanged.
vec3 SceneryToBoard(vec3 place);
vec3 BoardToScenery(vec3 place, float distFromCamera);
// Returns the distance between a position in the scenery and the scenery's camera.
float DepthInScenery(vec3 place);

// Returns how many seconds a character needs at this speed to move to another position or off the screen.
// Assumes a fixed distance, because the real one depends on the window's aspect ratio and the board has to
// wait equally long in every window.
float SecondsInScenery(float speed);

// The default easing of a flight.
inline const Curve LINEAR_FLIGHT{{{0, 0}, {1, 1}}};

// A point on the screen, in percent from the lower left corner.
struct ScreenCoords {
  static void Describe(ClassDescription& is);

  float widthPercentage = 0;
  float heightPercentage = 0;

  // Return the point's coordinates in pixels.
  float GetWidthScreenCoordInFloat() const;
  float GetHeightScreenCoordInFloat() const;
  int GetWidthScreenCoord() const { return static_cast<int>(GetWidthScreenCoordInFloat()); }
  int GetHeightScreenCoord() const { return static_cast<int>(GetHeightScreenCoordInFloat()); }

  // Returns the position on the board, or in the scenery, that appears at this point; (0, 0) outside a level.
  vec2 GetBoardPosition() const;
  vec2 GetLayoutPosition(float distFromCamera) const;
};

// The points where an object that flies over the board enters and leaves the screen.
struct TravelNodes {
  static void Describe(ClassDescription& is);

  ScreenCoords entryCoords;
  ScreenCoords exitCoords;

  vec2 GetEntryNodeBoardPosition() const { return entryCoords.GetBoardPosition(); }
  vec2 GetExitNodeBoardPosition() const { return exitCoords.GetBoardPosition(); }
  vec2 GetEntryNodeLayoutPosition() const { return entryCoords.GetLayoutPosition(0); }
  vec2 GetExitNodeLayoutPosition() const { return exitCoords.GetLayoutPosition(0); }

  // Places the traveller at the entry and sends it through this position on the board to the exit. The path
  // is calculated for a wide window, so the flight takes the same time in every window, and starts and ends
  // off-screen.
  Tween Fly(SceneObject& traveller, vec3 through, float speed, const Curve& easing) const;
};

// Waits until the traveller is within this distance of the position or the flight is over, but for at least
// one frame.
Routine ComeNear(Ref<SceneObject> traveller, Tween flight, vec3 place, float distance);

// Marks a position in the scenery where a character appears or disappears.
class AuxiliarNodeForCharacters : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class Edge { Entry, Exit };
  Edge edge = Edge::Entry;
};
const EnumNames& NamesOf(AuxiliarNodeForCharacters::Edge);

}  // namespace qv
