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

// What the player does with fingers, mouse and keys. Everything comes in through Feed, whether it is the
// system, a test or a recorded script that speaks, and is told at the beginning of the next frame.
class Touch : public WorldPart {
 public:
  explicit Touch(World& world);

  // ---- What happens ----

  // A finger that is held tells in each frame either that it moves or that it rests. Lifting it tells onUp
  // first, then the gesture that it was. A finger that is lost, as when another window comes to the front,
  // tells onUp and ends its drag, but was neither a tap nor a swipe. The second half of a double click on the
  // interface is not told at all.
  Event<const FingerRecord&> onDown;
  Event<const FingerRecord&> onMove;
  Event<const FingerRecord&> onRest;
  Event<const FingerRecord&> onUp;
  // The mouse moves with no button held.
  Event<const FingerRecord&> onHover;

  // Lifted where it came down.
  Event<const FingerRecord&> onTap;
  Event<const FingerRecord&, DragPhase> onDrag;
  // Lifted in full flight.
  Event<const FingerRecord&> onSwipe;
  Event<const Pinch&> onPinch;

  // ---- How things stand in this frame ----

  // The fingers that are down, in the order in which they came.
  std::vector<FingerRecord> Fingers() const { return {fingers.begin(), fingers.end()}; }
  // A finger is down, or will be in the next frame.
  bool IsHeld() const;
  // Where the mouse or the last finger was seen.
  vec2 PointerPosition() const { return pointer; }

  // Keys go by their character, letters in capitals.
  static constexpr char ESCAPE = 27;
  // True only in the frame in which the key goes down.
  bool WasPressed(char key) const { return pressedKeys.find(key) != std::string::npos; }

  // ---- What lies under a finger ----

  // Boxes are looked for through these cameras, one after the other.
  std::vector<Ref<Camera>> cameras;
  // Objects on these render layers let the finger through.
  unsigned ignoredLayers = 0;
  // Says which part of the interface covers the scene at a pixel, or null. Set by the interface.
  std::function<SceneObject*(vec2 pixel)> interfaceAt;

  SceneObject* ObjectAt(vec2 pixel) const;

  // ---- Where it comes from ----

  enum class Action { DOWN, MOVE, UP, LOSE_ALL };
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
  void LoseAll();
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
