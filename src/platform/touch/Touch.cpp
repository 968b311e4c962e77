#include "platform/touch/Touch.h"

#include <SDL.h>

#include <algorithm>
#include <cctype>

#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/screen/Screen.h"
#include "platform/touch/Contacts.h"

namespace qv {

namespace {

// A finger is never quite still, so a drag only starts beyond this fraction of the screen's height. A screen
// with a narrower aspect ratio than NARROWEST shows everything smaller, so its width counts instead.
constexpr float DRAG_THRESHOLD = 0.015f, NARROWEST = 9 / 16.0f;

// The longest time for a swipe, in seconds.
constexpr double LONGEST_SWIPE = 0.3;

// The longest time between the two presses of a double click, in seconds: the 0.4 seconds of most desktops,
// plus one frame. If it were longer, the clicks of a quick player who closes one window after the other would
// count as a double click.
constexpr double LONGEST_PAUSE = 0.42;

float DragThreshold() {
  const vec2 size(Screen::Main().Size());
  return DRAG_THRESHOLD * std::min(size.y, size.x / NARROWEST);
}

bool IsOfInterface(const SceneObject* object) { return object && object->Rect(); }

}  // namespace

Touch::Touch(World& world) : world(world) {
  Screen::Main().onSystemEvent.Subscribe(&listener,
                                         [this](const SDL_Event& event) { FeedSystemEvent(event); });
}

void Touch::Feed(Action action, vec2 pixel, int finger) { inputs.push_back({action, pixel, finger}); }

void Touch::FeedKey(char key) { keys += key; }

void Touch::FeedSystemEvent(const SDL_Event& event) {
  const Screen& screen = Screen::Main();
  auto mouse = [&](Action action, int x, int y) { Feed(action, screen.PixelAt({x, y})); };
  auto finger = [&](Action action) {
    vec2 place{event.tfinger.x, 1 - event.tfinger.y};
    Feed(action, place * vec2(screen.Size()), NumberOf(event.tfinger.fingerId));
  };
  // The system also reports touches as mouse events. These are ignored, so that no touch counts twice.
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
      if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
      return mouse(event.type == SDL_MOUSEBUTTONDOWN ? Action::DOWN : Action::UP, event.button.x,
                   event.button.y);
    case SDL_MOUSEMOTION:
      if (event.motion.which != SDL_TOUCH_MOUSEID) mouse(Action::MOVE, event.motion.x, event.motion.y);
      return;
    case SDL_FINGERDOWN:
      return finger(Action::DOWN);
    case SDL_FINGERMOTION:
      return finger(Action::MOVE);
    case SDL_FINGERUP:
      finger(Action::UP);
      systemFingers.erase(event.tfinger.fingerId);
      return;
    case SDL_WINDOWEVENT:
      if (event.window.event != SDL_WINDOWEVENT_FOCUS_LOST) return;
      systemFingers.clear();
      return Feed(Action::CANCEL_ALL, pointer);
    case SDL_KEYDOWN:
      if (event.key.repeat) return;
      if (event.key.keysym.sym == SDLK_AC_BACK)
        FeedKey(ESCAPE);
      else if (event.key.keysym.sym == SDLK_KP_ENTER)
        FeedKey('\r');
      else if (event.key.keysym.sym >= SDLK_KP_1 && event.key.keysym.sym <= SDLK_KP_0)
        FeedKey("1234567890"[event.key.keysym.sym - SDLK_KP_1]);
      else if (event.key.keysym.sym < 128)
        FeedKey(static_cast<char>(std::toupper(event.key.keysym.sym)));
      return;
  }
}

// Returns our own number for a finger, because the system's numbers are arbitrary. A new finger gets the
// lowest number that is free.
int Touch::NumberOf(long long systemFinger) {
  auto found = systemFingers.find(systemFinger);
  if (found != systemFingers.end()) return found->second;
  int number = 0;
  auto isTaken = [&](auto& entry) { return entry.second == number; };
  while (std::any_of(systemFingers.begin(), systemFingers.end(), isTaken)) ++number;
  return systemFingers[systemFinger] = number;
}

SceneObject* Touch::ObjectAt(vec2 pixel) const {
  if (interfaceAt)
    if (SceneObject* covering = interfaceAt(pixel)) return covering;
  const Contacts& contacts = world.Get<Contacts>();
  for (const Ref<Camera>& camera : cameras) {
    if (!camera || !camera->IsActiveAndEnabled() || !camera->PixelArea().Contains(pixel)) continue;
    unsigned layers = camera->layers & ~ignoredLayers;
    if (auto hit = contacts.Pick(camera->RayThrough(pixel), camera->farthest, layers))
      return &hit.box->Object();
  }
  return nullptr;
}

Touch::Held Touch::Find(int number) const {
  for (const Held& finger : fingers)
    if (finger->number == number) return finger;
  return nullptr;
}

bool Touch::IsHeld() const {
  return !fingers.empty() || std::ranges::count(inputs, Action::DOWN, &Input::action) > 0;
}

void Touch::Run() {
  pressedKeys = std::exchange(keys, {});
  for (const Held& finger : fingers) finger->step = {0, 0};
  for (const Input& input : std::exchange(inputs, {})) Take(input);
  for (std::size_t i = 0; i < fingers.size(); ++i) Follow(fingers[i]);
  FollowPinch();
}

void Touch::Take(const Input& input) {
  if (input.action == Action::CANCEL_ALL) return CancelAll();
  pointer = input.pixel;
  Held finger = Find(input.finger);
  if (input.action == Action::DOWN) {
    if (finger) Lift(finger);
    PutDown(input);
  } else if (finger) {
    finger->step += input.pixel - finger->position;
    finger->position = input.pixel;
    if (input.action == Action::UP) Lift(finger);
  } else if (input.action == Action::MOVE) {
    Hover(input.pixel);
  }
}

bool Touch::IsSecondHalf(vec2 pixel, const SceneObject* object) const {
  const Button* button = object ? object->FindInParents<Button>() : nullptr;
  if (button && button->AwaitsSecondHalf()) return true;
  // If the object here has changed since the last tap, a window has opened or closed. Players can't react to
  // that so quickly, so this is the second half of a double click.
  if (!lastTap || world.clock.realTime - lastTap->startTime > LONGEST_PAUSE) return false;
  const SceneObject* last = lastTap->startObject.GetEvenIfDestroyed();
  return last != object && (IsOfInterface(last) || IsOfInterface(object)) &&
         glm::distance(pixel, lastTap->position) <= DragThreshold();
}

void Touch::PutDown(const Input& input) {
  SceneObject* object = ObjectAt(input.pixel);
  if (IsSecondHalf(input.pixel, object)) return;
  auto finger = std::make_shared<Finger>();
  finger->number = input.finger;
  finger->position = finger->start = input.pixel;
  finger->startTime = world.clock.realTime;
  finger->object = finger->startObject = object;
  fingers.push_back(finger);
  onDown(finger);
}

void Touch::Hover(vec2 pixel) {
  auto mouse = std::make_shared<Finger>();
  mouse->isDown = false;
  mouse->position = mouse->start = pixel;
  mouse->object = ObjectAt(pixel);
  onHover(mouse);
}

// Raises the events of a held finger, once a frame.
void Touch::Follow(const Held& finger) {
  bool isNew = finger->startTime == world.clock.realTime;
  finger->object = ObjectAt(finger->position);
  if (finger->step == vec2(0)) {
    if (!isNew) onRest(finger);
    return;
  }
  onMove(finger);
  bool wasDragging = finger->isDragging;
  finger->isDragging = wasDragging || glm::length(finger->Displacement()) > DragThreshold();
  if (finger->isDragging) onDrag(finger, wasDragging ? DragPhase::GOES_ON : DragPhase::BEGINS);
}

void Touch::Lift(const Held& held) {
  Held finger = held;
  std::erase(fingers, finger);
  finger->isDown = false;
  finger->object = ObjectAt(finger->position);
  bool wasDragging = finger->isDragging;
  bool hasLeft = wasDragging || glm::length(finger->Displacement()) > DragThreshold();
  onUp(finger);
  if (!hasLeft) {
    lastTap = finger;
    return onTap(finger);
  }
  if (!wasDragging) {
    finger->isDragging = true;
    onDrag(finger, DragPhase::BEGINS);
  }
  onDrag(finger, DragPhase::ENDS);
  if (world.clock.realTime - finger->startTime <= LONGEST_SWIPE) onSwipe(finger);
}

void Touch::CancelAll() {
  for (const Held& finger : std::exchange(fingers, {})) {
    finger->isDown = false;
    finger->isCancelled = true;
    onUp(finger);
    if (finger->isDragging) onDrag(finger, DragPhase::ENDS);
  }
}

void Touch::FollowPinch() {
  if (fingers.size() != 2) return;
  const Finger &first = *fingers[0], &second = *fingers[1];
  float gap = glm::distance(first.position, second.position);
  float before = glm::distance(first.position - first.step, second.position - second.step);
  if (gap != before) onPinch(Pinch{fingers[0], fingers[1], gap, gap - before});
}

}  // namespace qv
