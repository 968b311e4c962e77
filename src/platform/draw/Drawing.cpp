/*
 * Decides which renderers each camera sees, paints them in order and tells objects when they come
 * into or leave view. Run does this once for all active cameras: Look collects the visible
 * renderers in `seen`, Paint sorts them and hands them to the painter, and NotifyVisibility
 * compares the `seenNow` marks with the state of the last frame. Cameras and renderers join and
 * leave the lists through Add and Remove.
 */
#include "platform/draw/Drawing.h"

#include <algorithm>
#include <tuple>

#include "platform/draw/BatchPainter.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"

namespace qv {

Drawing::Drawing(World& world) : painter(std::make_unique<BatchPainter>()) {
  // Free the memory now, because the next scene may need far less.
  world.onSceneUnloaded.Subscribe(&listening, [this](const std::string&) { painter->FreeMemory(); });
}
// Defined here because deleting the painter needs the complete BatchPainter type.
Drawing::~Drawing() = default;

// Within the same layer and order, the furthest is drawn first: a distance of 10 comes before 4,
// because -10 is less than -4. The age settles ties, so equal renderers don't swap places between
// frames.
bool Drawing::Seen::operator<(const Seen& other) const {
  return std::tuple(layer, order, -distance, age) <
         std::tuple(other.layer, other.order, -other.distance, other.age);
}

void Drawing::Run() {
  painter->BeginFrame();
  Sort();
  turns.assign(cameras.begin(), cameras.end());
  // Without painting, Look still marks what is in view, so NotifyVisibility keeps working.
  for (const Ref<Camera>& camera : turns) IsPainting() ? Paint(*camera) : Look(*camera);
  // The views are sent only here, so onDrawn has to come after it for the result to be readable.
  painter->EndFrame();
  // Listeners may add or remove cameras, so iterate over the copy.
  for (const Ref<Camera>& camera : turns)
    if (camera && camera->IsActiveAndEnabled()) camera->onDrawn(*camera);
  NotifyVisibility();
  if (isBetweenFrames) return;
  lastCounts = painter->counts;
  // std::exchange stores the new fingerprint and returns the previous one. After a first 7, the
  // fingerprints 7, 7 and 9 set stillFrames to 1, 2 and 0.
  const bool isSame = std::exchange(lastFingerprint, painter->Fingerprint()) == painter->Fingerprint();
  stillFrames = isSame ? stillFrames + 1 : 0;
}

void Drawing::Repaint() {
  painter->BeginFrame();
  // `turns` is still the list from the last Run, so cameras may have been destroyed or disabled
  // since then.
  for (const Ref<Camera>& camera : turns)
    if (camera && camera->IsActiveAndEnabled()) Paint(*camera);
  painter->EndFrame();
  // Renderers that have come into view since the last frame are notified in the next one.
  for (Renderer* renderer : renderers) renderer->seenNow = false;
  onRepainted();
}

void Drawing::Look(Camera& camera) {
  mat4 view = camera.View();
  mat4 whole = camera.Projection() * view;
  unsigned layers = camera.layers;
  seen.clear();
  for (Renderer* renderer : renderers) {
    // A renderer with its own viewer ignores the layers and is seen by that camera alone.
    // Otherwise the bit with the number of its layer decides.
    bool isForCamera =
        renderer->viewer.IsUnset() ? layers >> renderer->Object().layer & 1u : renderer->viewer == &camera;
    if (!renderer->visible || !isForCamera) continue;
    Bounds bounds = renderer->WorldBounds();
    if (!BoxOverlapsView(whole, bounds)) continue;
    float distance = (view * vec4(bounds.Centre(), 1)).z;
    seen.push_back({renderer->sortingLayer, renderer->order, distance, renderer->age, renderer});
    // Nothing clears this mark between cameras, so being seen by one of them is enough.
    renderer->seenNow = true;
  }
}

void Drawing::DrawCamera(Camera& camera) {
  Paint(camera);
  camera.onDrawn(camera);
}

void Drawing::Paint(Camera& camera) {
  Look(camera);
  std::sort(seen.begin(), seen.end());
  painter->Begin(camera, camera.Projection() * camera.View());
  for (const Seen& each : seen) CatchAndLog("drawing", [&] { each.renderer->Draw(*painter); });
  painter->Finish();
}

void Drawing::NotifyVisibility() {
  // An object is notified when the first of its renderers comes into view, and when the last has left it.
  auto tell = [](Renderer& renderer, bool on) {
    for (Component* other : renderer.Object().Components())
      if (auto* sibling = dynamic_cast<Renderer*>(other); sibling && sibling != &renderer && sibling->seen)
        return;
    // Iterates over a copy, because a notified component may add or remove others.
    for (Ref<Component> component : std::vector<Ref<Component>>(renderer.Object().Components().begin(),
                                                                renderer.Object().Components().end()))
      if (component)
        CatchAndLog(on ? "WhenShown" : "WhenHidden",
                    [&] { on ? component->WhenShown() : component->WhenHidden(); });
  };

  changed.clear();
  // Goes through `shown` rather than `renderers`, so that renderers that were removed while in
  // view are also told that they are hidden.
  for (Ref<Renderer> renderer : shown)
    if (renderer && !renderer->seenNow) changed.push_back(renderer);
  for (Renderer* renderer : renderers)
    if (renderer->seenNow && !renderer->seen) changed.push_back(renderer);

  if (!changed.empty()) {
    shown.clear();
    for (Renderer* renderer : renderers)
      if (renderer->seenNow) shown.push_back(renderer);
  }
  for (Renderer* renderer : renderers) renderer->seenNow = false;

  // The notified components may destroy renderers, so check that each one still exists.
  for (std::size_t i = 0; i < changed.size(); ++i) {
    Ref<Renderer> renderer = changed[i];
    if (!renderer) continue;
    // `seen` changes after showing but before hiding. If two renderers of one object appear
    // together, the first notifies and the second finds it already seen. If both leave, the first
    // still finds the second seen, and only the second notifies.
    bool on = !renderer->seen;
    if (on) tell(*renderer, true);
    if (renderer) renderer->seen = on;
    if (renderer && !on) tell(*renderer, false);
  }
}

void Drawing::Sort() {
  auto isBefore = [](Camera* a, Camera* b) { return a->depth < b->depth; };
  // A stable sort keeps cameras with the same depth in the order in which they were added.
  if (!std::is_sorted(cameras.begin(), cameras.end(), isBefore))
    std::stable_sort(cameras.begin(), cameras.end(), isBefore);
}

const std::vector<Camera*>& Drawing::Cameras() {
  Sort();
  return cameras;
}

void Drawing::Add(Camera& camera) { cameras.push_back(&camera); }
void Drawing::Remove(Camera& camera) { std::erase(cameras, &camera); }

void Drawing::Add(Renderer& renderer) {
  // A renderer that is removed and added again gets a new age, so it moves to the end among
  // equals.
  renderer.age = nextAge++;
  renderer.drawingPlace = static_cast<int>(renderers.size());
  renderers.push_back(&renderer);
}

void Drawing::Remove(Renderer& renderer) {
  if (renderer.drawingPlace < 0) return;
  auto place = static_cast<std::size_t>(renderer.drawingPlace);
  // Fills the gap with the last renderer instead of moving all that follow: removing place 1 of 4
  // moves the one at place 3 there. This changes the order of the list, but drawing order comes
  // from Seen.
  renderers[place] = renderers.back();
  renderers[place]->drawingPlace = renderer.drawingPlace;
  renderers.pop_back();
  // Must come last, because the renderer may itself be the last one, whose place was just written.
  // The -1 makes a second Remove do nothing.
  renderer.drawingPlace = -1;
}

}  // namespace qv
