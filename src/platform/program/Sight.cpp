/*
 * Searches the loaded scenes for objects by name or shown text, and works out a pixel where a
 * touch would reach one. The search walks down from the scene roots. For a match, a few points are
 * projected to pixels, Touch is asked what lies at each, and the pixel counts if the receiver and
 * the object are the same or one contains the other. Nothing is remembered between calls, so a
 * result describes just the moment of the call.
 */
#include "platform/program/Sight.h"

#include <algorithm>
#include <cctype>

#include "platform/draw/Camera.h"
#include "platform/interface/Button.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/interface/Pointers.h"
#include "platform/screen/Screen.h"
#include "platform/text/TextRenderer.h"
#include "platform/touch/Box.h"

namespace qv {

namespace {

// The whole text must match: "play" finds "PLAY" but not "Play again". The lambda takes unsigned
// char because std::tolower is undefined for negative values.
template <class Text>
bool Shows(const SceneObject& object, std::string_view text) {
  const Text* shown = object.Find<Text>();
  auto small = [](unsigned char letter) { return std::tolower(letter); };
  return shown && shown->IsActiveAndEnabled() && std::ranges::equal(shown->text, text, {}, small, small);
}

// Tries the full string first, so a name that itself contains a slash still matches. Otherwise it
// splits at the last slash: for "A/B/C" the object must match "C" and some ancestor "A/B", which
// is split again in turn.
bool HasNameOrText(const SceneObject& object, std::string_view name) {
  if (object.name == name || Shows<Label>(object, name) || Shows<TextRenderer>(object, name)) return true;
  const std::size_t line = name.rfind('/');
  if (line == name.npos || !HasNameOrText(object, name.substr(line + 1))) return false;
  for (const SceneObject* above = object.Parent(); above; above = above->Parent())
    if (HasNameOrText(*above, name.substr(0, line))) return true;
  return false;
}

void CollectByNameOrText(SceneObject::ChildrenView objects, std::string_view name,
                         std::vector<SceneObject*>& found) {
  for (SceneObject* object : objects) {
    // Skips the whole subtree, since nothing below an inactive object is active either.
    if (!object->IsActive()) continue;
    if (HasNameOrText(*object, name)) found.push_back(object);
    CollectByNameOrText(object->Children(), name, found);
  }
}

bool IsWithin(const SceneObject* object, const SceneObject& whole) {
  return object && (object == &whole || IsWithin(object->Parent(), whole));
}

// Returns pixels at which the object may be visible, the most likely first.
std::vector<vec2> PixelsOf(const SceneObject& object, const Touch& touch) {
  std::vector<vec2> pixels;
  if (const Canvas* canvas = object.FindInParents<Canvas>(); canvas && object.Rect()) {
    static constexpr vec2 PARTS[] = {{0.5f, 0.5f}, {0.2f, 0.2f}, {0.8f, 0.2f}, {0.2f, 0.8f}, {0.8f, 0.8f}};
    vec3 corners[4];
    object.Rect()->WorldCorners(corners);
    for (const vec2 part : PARTS) {
      // Corner 0 is the origin, corner 3 ends the x edge and corner 1 the y edge, so the part
      // {0.2, 0.8} lies a fifth along x and four fifths along y. The points off the centre help
      // when something covers the middle.
      const vec3 point = corners[0] + (corners[3] - corners[0]) * part.x + (corners[1] - corners[0]) * part.y;
      pixels.emplace_back(canvas->ViewedBy().WorldToScreen(point));
    }
    return pixels;
  }
  const Box* box = object.FindInTree<Box>();
  const vec3 point = box ? box->WorldBounds().Centre() : object.Place().Position();
  for (const Ref<Camera>& camera : touch.cameras)
    if (camera) pixels.emplace_back(camera->WorldToScreen(point));
  return pixels;
}

// Returns the object that receives a touch on this object, or null.
SceneObject* FindTouchReceiver(World& world, SceneObject* touched) {
  // An object outside a canvas takes the touch itself. Inside one, the touch climbs to the nearest
  // ancestor that listens for clicks or presses, and the result is null if there is none.
  if (!touched || !touched->FindInParents<Canvas>()) return touched;
  if (!world.Get<Pointers>().IsEnabled()) return nullptr;
  while (touched && !touched->Find<ClickListener>() && !touched->Find<PressListener>())
    touched = touched->Parent();
  return touched;
}

}  // namespace

std::vector<SceneObject*> FindByNameOrText(const World& world, std::string_view name) {
  std::vector<SceneObject*> found;
  for (const Scene* scene : world.LoadedScenes()) CollectByNameOrText(scene->Roots(), name, found);
  return found;
}

std::optional<PressSpot> WhereToPress(World& world, std::string_view name) {
  // Several objects may share the name; the first one that can be reached wins, so a covered
  // namesake doesn't hide a usable one.
  for (const SceneObject* object : FindByNameOrText(world, name))
    if (const auto spot = WhereToPress(world, *object)) return spot;
  return std::nullopt;
}

std::optional<PressSpot> WhereToPress(World& world, const SceneObject& object) {
  const Touch& touch = world.Get<Touch>();
  const Rect screen{{0, 0}, vec2(Screen::Main().Size())};
  for (const vec2 pixel : PixelsOf(object, touch)) {
    const SceneObject* receiver =
        screen.Contains(pixel) ? FindTouchReceiver(world, touch.ObjectAt(pixel)) : nullptr;
    // Both directions count: a label's name finds the button around it, and a panel's name finds a
    // button inside it.
    if (!receiver || !(IsWithin(&object, *receiver) || IsWithin(receiver, object))) continue;
    Button* button = receiver->Find<Button>();
    if (!button || button->IsInteractable()) return PressSpot{pixel, button};
  }
  return std::nullopt;
}

}  // namespace qv
