#include "map/scenery/Landscape.h"

#include "map/planet/MapController.h"
#include "platform/base/Random.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Painter.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"

namespace qv {

void MapGround::Describe(ClassDescription& is) {
  is.Extends<Renderer>();
  is.Named("MapGround");
  is.Field("area", &MapGround::area);
  is.Field("spacing", &MapGround::spacing);
  is.Field("swing", &MapGround::swing);
  is.Field("colors", &MapGround::colors);
  is.Field("light", &MapGround::light);
  is.Field("shade", &MapGround::shade);
}

// Adds two waves with different periods, so that the dunes don't look repetitive.
float MapGround::CrestAt(int crest, float x) const {
  const auto turn = static_cast<float>(crest);
  const float wave = 0.7f * std::sin(x * 0.21f + turn * 2.4f) + 0.3f * std::sin(x * 0.47f + turn * 4.1f);
  return area.corner.y + turn * spacing + swing * wave;
}

Bounds MapGround::WorldBounds() const {
  constexpr float ENDLESS = 1e5f;
  return {{area.corner.x, 0, area.corner.y}, {area.End().x, 0, ENDLESS}};
}

void MapGround::Draw(Painter& painter) const {
  // The bounding box of the camera's frustum, from the camera to the corners of the far plane.
  const Camera& camera = *painter.camera;
  Bounds sight{camera.Place().Position(), camera.Place().Position()};
  for (const vec2 corner : {vec2(0, 0), vec2(0, 1), vec2(1, 0), vec2(1, 1)})
    sight.Include(camera.ViewportToWorld(vec3(corner, camera.farthest)));
  const auto duneAt = [this](float z) { return static_cast<int>((z - area.corner.y) / spacing); };
  const int last = duneAt(sight.high.z + swing);
  for (int dune = std::max(duneAt(sight.low.z - swing) - 1, 0); dune <= last; ++dune) DrawDune(painter, dune);
}

void MapGround::DrawDune(Painter& painter, int dune) const {
  constexpr int COLUMNS = 56;
  // Rows of vertices: the foot of the dune, just below the crest, the crest, and the foot of the next dune.
  constexpr int ROWS = 4;
  constexpr float CREST = 0.45f;
  constexpr float SOFT_EDGE = 0.12f;  // distance from a crest to the foot of the next dune
  const auto tinted = [](Color color, Color tint, float fraction) {
    return Color(glm::mix(vec3(color), vec3(tint), tint.a * fraction), 1);
  };

  static std::vector<Vertex> corners;
  static std::vector<std::uint16_t> triangles;
  corners.clear();
  triangles.clear();
  const int dunes = static_cast<int>(area.size.y / spacing);
  const Color color = colors.At(static_cast<float>(dune) / static_cast<float>(dunes));
  for (int column = 0; column <= COLUMNS; ++column) {
    // Place the columns closer together in the middle, because a portrait window only shows that part.
    const float side = 2.0f * static_cast<float>(column) / COLUMNS - 1;
    const float x = area.Centre().x + area.size.x / 2 * side * (0.3f + 0.7f * side * side);
    const float crest = CrestAt(dune + 1, x);
    const auto first = static_cast<int>(corners.size());
    corners.push_back({{x, 0, CrestAt(dune, x) + SOFT_EDGE}, {0, 0}, tinted(color, shade, 1)});
    corners.push_back({{x, 0, crest - CREST}, {0, 0}, tinted(color, light, 0.45f)});
    corners.push_back({{x, 0, crest}, {0, 0}, tinted(color, light, 1)});
    corners.push_back({{x, 0, crest + SOFT_EDGE}, {0, 0}, tinted(color, shade, 1)});
    for (int row = 0; column < COLUMNS && row + 1 < ROWS; ++row)
      for (const int corner : {0, 1, ROWS + 1, 0, ROWS + 1, ROWS})
        triangles.push_back(static_cast<std::uint16_t>(first + row + corner));
  }
  painter.Draw(nullptr, material, corners, triangles);
}

void MapScatter::Describe(ClassDescription& is) {
  is.Named("MapScatter");
  is.Field("sprites", &MapScatter::sprites);
  is.Field("material", &MapScatter::material);
  is.Field("area", &MapScatter::area);
  is.Field("count", &MapScatter::count);
  is.Field("size", &MapScatter::size);
  is.Field("tilt", &MapScatter::tilt);
  is.Field("clearOfWay", &MapScatter::clearOfWay);
  is.Field("landmarks", &MapScatter::landmarks);
  is.Field("clearOfLandmarks", &MapScatter::clearOfLandmarks);
  is.Field("order", &MapScatter::order);
  is.Field("seed", &MapScatter::seed);
}

bool MapScatter::IsFree(vec3 place) const {
  if (std::abs(place.x) < clearOfWay) return false;
  if (landmarks)
    for (const SceneObject* landmark : landmarks->Children())
      if (glm::distance(landmark->Place().Position(), place) < clearOfLandmarks) return false;
  return true;
}

void MapScatter::WhenCreated() {
  Random chance(static_cast<std::uint64_t>(seed));
  for (int i = 0; i < count && !sprites.empty(); ++i) {
    // Each prop gets its own section of the path, on alternating sides. This avoids clusters and large gaps.
    const float along = (static_cast<float>(i) + chance.Value()) / static_cast<float>(count);
    const float out = chance.Range(clearOfWay, area.size.x / 2) * (i % 2 ? -1.0f : 1.0f);
    const vec3 place(area.Centre().x + out, 0, area.corner.y + area.size.y * along);
    const float scale = chance.Range(size.low, size.high);
    const Sprite* sprite = chance.Pick(sprites);
    const bool flipX = chance.Value() < 0.5f;
    // Check this after all random numbers have been drawn, so that a new landmark only affects the props
    // around it.
    if (!IsFree(place)) continue;

    while (std::ssize(stretches) * STRETCH <= place.z - area.corner.y)
      stretches.push_back(GetWorld().NewObject("Stretch", &Object()));
    SceneObject& prop = GetWorld().NewObject("Prop", stretches.back().Get());
    prop.layer = Object().layer;
    prop.Place().SetLocalPosition(place);
    prop.Place().SetLocalAngles({tilt, 0, 0});
    prop.Place().SetLocalScale(vec3(scale));
    auto& picture = prop.Add<SpriteRenderer>();
    picture.sprite = sprite;
    picture.layout.flipX = flipX;
    picture.order = order;
    picture.material = material;
  }
}

void MapScatter::EachLateFrame() {
  constexpr float SIGHT = 80;  // slightly further than the camera can see
  const MapController* map = MapController::Current();
  if (!map) return;
  float ahead = area.corner.y - map->cameraMap->Place().Position().z;
  for (const Ref<SceneObject>& stretch : stretches) {
    stretch->SetActive(std::abs(ahead) < SIGHT);
    ahead += STRETCH;
  }
}

}  // namespace qv
