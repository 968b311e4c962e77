#pragma once

#include "platform/animate/Tween.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

// The board lies flat, and the characters stand in the scenery behind it. These give the place in the one
// that is seen at the same point of the screen as a place in the other; without scenery, the place itself.
vec3 SceneryToBoard(vec3 place);
vec3 BoardToScenery(vec3 place, float distFromCamera);
// How far a place of the scenery lies before its camera.
float DepthInScenery(vec3 place);

// How long it takes at this speed from one of the characters' places to another, or out of sight. These ways
// follow the window's shape, but the board waits for whoever goes them, in every window for as long.
float SecondsInScenery(float speed);

// The easing of a flight whose template names none.
inline const Curve EVEN_FLIGHT{{{0, 0}, {1, 1}}};

// A point of the screen, in percent from its lower left corner.
struct ScreenCoords {
  static void Describe(ClassDescription& is);

  float widthPercentage = 0;
  float heightPercentage = 0;

  // In pixels.
  float GetWidthScreenCoordInFloat() const;
  float GetHeightScreenCoordInFloat() const;
  int GetWidthScreenCoord() const { return static_cast<int>(GetWidthScreenCoordInFloat()); }
  int GetHeightScreenCoord() const { return static_cast<int>(GetHeightScreenCoordInFloat()); }

  // What is seen there; (0, 0) outside of a level.
  vec2 GetBoardPosition() const;
  vec2 GetLayoutPosition(float distFromCamera) const;
};

// Where something that flies over the board comes from, and where it leaves.
struct TravelNodes {
  static void Describe(ClassDescription& is);

  ScreenCoords entryCoords;
  ScreenCoords exitCoords;

  vec2 GetEntryNodeBoardPosition() const { return entryCoords.GetBoardPosition(); }
  vec2 GetExitNodeBoardPosition() const { return exitCoords.GetBoardPosition(); }
  vec2 GetEntryNodeLayoutPosition() const { return entryCoords.GetLayoutPosition(0); }
  vec2 GetExitNodeLayoutPosition() const { return exitCoords.GetLayoutPosition(0); }

  // Puts the traveller at the entry and sends it through this place of the board to the exit. Both are taken
  // from a wide window: whatever shape this one has, the flight takes as long, and begins and ends out of
  // sight.
  Tween Fly(SceneObject& traveller, vec3 through, float speed, const Curve& easing) const;
};

// Waits at least a frame, and until the traveller is so near to the place. It also ends with the flight.
Routine ComeNear(Ref<SceneObject> traveller, Tween flight, vec3 place, float distance);

// Marks where in the scenery a character comes out, or goes in.
class AuxiliarNodeForCharacters : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum class Edge { Entry, Exit };
  Edge edge = Edge::Entry;
};
const EnumNames& NamesOf(AuxiliarNodeForCharacters::Edge);

}  // namespace qv
