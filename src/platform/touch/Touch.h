#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "platform/base/Event.h"
#include "platform/object/World.h"
#include "platform/touch/Finger.h"

union SDL_Event;

namespace qv {

class Camera;

// The player's input by fingers, mouse and keys. All input comes through Feed, whether from the system, a
// test or a script, and is handled at the start of the next frame.
class Touch : public WorldSubsystem {
 public:
  explicit Touch(World& world);

  // ---- Events ----

  // A finger that is held raises either onMove or onRest in each frame. Lifting it raises onUp first, then
  // its gesture. If a touch is interrupted, for example because another window comes to the front, it raises
  // onUp and ends its drag, but is neither a tap nor a swipe. The second half of a double click on the
  // interface raises no events.
  Event<const FingerRecord&> onDown;
  Event<const FingerRecord&> onMove;
  Event<const FingerRecord&> onRest;
  Event<const FingerRecord&> onUp;
  // Raised when the mouse moves while no button is held.
  Event<const FingerRecord&> onHover;

  // Raised when the finger is lifted where it came down.
  Event<const FingerRecord&> onTap;
  Event<const FingerRecord&, DragPhase> onDrag;
  // Raised when the finger is lifted during a quick movement.
  Event<const FingerRecord&> onSwipe;
  Event<const Pinch&> onPinch;

  // ---- State in this frame ----

  // The fingers that are down, in the order in which they came down.
  std::vector<FingerRecord> Fingers() const { return {fingers.begin(), fingers.end()}; }
  // Whether a finger is down, or will be in the next frame.
  bool IsHeld() const;
  // The last position of the mouse or of any finger.
  vec2 PointerPosition() const { return pointer; }

  // Keys are identified by their character, and letters are upper-case.
  static constexpr char ESCAPE = 27;
  // True only in the frame in which the key was pressed.
  bool WasPressed(char key) const { return pressedKeys.find(key) != std::string::npos; }

  // ---- What is under a finger ----

  // The cameras through which touches can hit boxes, in this order.
  std::vector<Ref<Camera>> cameras;
  // Touches pass through objects on these render layers (a bit mask).
  unsigned ignoredLayers = 0;
  // Returns the interface object that covers the scene at a pixel, or null. Set by the user interface.
  std::function<SceneObject*(vec2 pixel)> interfaceAt;

  SceneObject* ObjectAt(vec2 pixel) const;

  // ---- Sources of input ----

  enum class Action { DOWN, MOVE, UP, CANCEL_ALL };
  void Feed(Action action, vec2 pixel, int finger = 0);
  void FeedKey(char key);

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 private:
  struct Input {
    Action action;
    vec2 pixel;
    int finger;
  };
  using Held = std::shared_ptr<Finger>;

  void FeedSystemEvent(const SDL_Event& event);
  int NumberOf(long long systemFinger);
  Held Find(int number) const;
  void Take(const Input& input);
  void PutDown(const Input& input);
  bool IsSecondHalf(vec2 pixel, const SceneObject* object) const;
  void Lift(const Held& finger);
  void CancelAll();
  void Hover(vec2 pixel);
  void Follow(const Held& finger);
  void FollowPinch();

  World& world;
  Owner listener;
  std::vector<Input> inputs;
  std::string keys;
  std::string pressedKeys;
  std::vector<Held> fingers;
  Held lastTap;
  std::map<long long, int> systemFingers;
  vec2 pointer{0, 0};
};

}  // namespace qv
