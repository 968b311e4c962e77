/*
 * Keeps a copy of a board sprite aligned on the screen with its original, but drawn by the
 * interface's camera with the canvas's sorting. Show creates the copy and attaches the follower,
 * and EachLateFrame then converts position, size and picture in every frame.
 */
#include "levelflow/counters/OverInterface.h"

#include "levelflow/LevelCameras.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Canvas.h"
#include "platform/object/World.h"

namespace qv {

void OverInterface::Describe(ClassDescription& is) { is.Named("OverInterface"); }

void OverInterface::Show(SpriteRenderer& sprite, const SceneObject& interfaceObject) {
  Canvas* canvas = interfaceObject.FindInParents<Canvas>();
  // Also leaves out disabled sprites, such as that of a FakeTile that shows a mesh.
  if (!canvas || !sprite.IsEnabled() || !GetLevelCamera(sprite.Object().layer)) return;

  // Copied before the original is hidden below, so that the copy stays visible. As a child of the
  // sprite's object, it also disappears with it.
  auto& shown =
      static_cast<SpriteRenderer&>(sprite.GetWorld().NewObject("Double", &sprite.Object()).AddCopy(sprite));
  shown.viewer = canvas->ViewedBy();
  shown.sortingLayer = canvas->sortingLayer;
  shown.order = canvas->order;
  sprite.visible = false;

  auto& follower = sprite.Object().Add<OverInterface>();
  follower.sprite = sprite;
  follower.shown = shown;
  follower.canvas = canvas;
}

void OverInterface::EachLateFrame() {
  const Camera* board = GetLevelCamera(Object().layer);
  if (!canvas || !board) return;
  const Camera& view = canvas->ViewedBy();
  // With the same sorting order, the nearer object is drawn in front.
  const float depth = view.WorldToViewport(canvas->Place().Position()).z * 0.9f;
  const auto seen = [&](vec3 place) {
    return view.ViewportToWorld({vec2(board->WorldToViewport(place)), depth});
  };
  const vec3 place = Place().Position();
  // Set in every frame, because the parent moves through the board's space and would otherwise
  // carry the copy along.
  shown->Place().SetPosition(seen(place));
  // Measures how long one upward board unit is in the interface's space. If it spans 0.5 units
  // there, the scale is 0.5. The parent's own scale still applies on top, so growing and shrinking
  // carry over.
  shown->Place().SetLocalScale(vec3(glm::distance(seen(place + vec3(0, 1, 0)), seen(place))));
  shown->sprite = sprite->sprite;
}

}  // namespace qv
