/*
 * Tells the resource system how to make each kind of drawing resource from its path, and makes the
 * cameras and renderers known as components. The loader functions here return null if they find
 * nothing under a path. Sprites are taken from atlases that are themselves found through
 * Resources, and meshes are either built in or read from a data file of coloured polygons.
 */
#include "platform/draw/RegisterDrawing.h"

#include <filesystem>

#include "platform/content/ContentFolder.h"
#include "platform/content/DataFile.h"
#include "platform/content/ResourceUse.h"
#include "platform/content/Resources.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Material.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/SpriteAtlas.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/draw/Texture.h"

namespace qv {

namespace {

std::unique_ptr<Resource> LoadTexture(const std::string& path) {
  std::string file = ContentFile("art/" + path + ".png");
  // The check turns a missing file into a null result before Texture::Load is called.
  return std::filesystem::exists(file) ? Texture::Load(file) : nullptr;
}

// Loads "tiles/red" as the sprite "red" of the atlas "tiles".
std::unique_ptr<Resource> LoadSprite(const std::string& path) {
  // Only the last slash separates the names, so "ui/tiles/red" means the sprite "red" of the atlas
  // "ui/tiles". A path without a slash names no atlas and gives null.
  std::size_t slash = path.rfind('/');
  if (slash == std::string::npos) return nullptr;
  const auto* atlas = Resources::All().Find<SpriteAtlas>(path.substr(0, slash));
  if (!atlas) return nullptr;
  auto found = atlas->sprites.find(path.substr(slash + 1));
  if (found == atlas->sprites.end()) return nullptr;
  const Sprite& sprite = found->second;
  if (sprite.texture) ResourceUse::All().NeedsOnly({typeid(Texture), sprite.texture->path});
  // The resource is a copy of the atlas's entry, a separate object from the one in the atlas.
  return std::make_unique<Sprite>(sprite);
}

// The contents of a mesh file: faces with one colour each, later ones on top.
struct FlatMesh {
  struct Face {
    static void Describe(ClassDescription& is) {
      is.Field("color", &Face::color);
      is.Field("outline", &Face::outline);
    }
    Color color{1, 1, 1, 1};
    std::vector<vec2> outline;  // a polygon that can be drawn as a triangle fan around its first point
  };

  static void Describe(ClassDescription& is) {
    is.Named("FlatMesh");
    is.Field("faces", &FlatMesh::faces);
  }
  std::vector<Face> faces;
};

std::unique_ptr<Resource> LoadFlatMesh(const std::string& path) {
  FlatMesh flat;
  if (!ReadData("meshes/" + path, InfoOf<FlatMesh>(), &flat)) return nullptr;
  auto mesh = std::make_unique<Mesh>();
  // All faces share one part, so the mesh is drawn with a single material, and the order of the
  // faces in the file decides which one covers another. The reference stays valid because no
  // further part is added.
  auto& triangles = mesh->parts.emplace_back();
  for (const FlatMesh::Face& face : flat.faces) {
    const std::size_t first = mesh->corners.size();
    // The colour goes into every corner of the face, since the faces have no materials of their
    // own. Corners aren't shared between faces, so neighbours can differ in colour. The texture
    // coordinates stay at (0,0).
    for (vec2 point : face.outline) mesh->corners.push_back({.place = vec3(point, 0), .color = face.color});
    // A face whose four points start at corner 4 becomes the triangles 4, 5, 6 and 4, 6, 7. A face
    // with fewer than three points adds no triangles, but its points still count for the bounds.
    for (std::size_t last = first + 2; last < mesh->corners.size(); ++last)
      for (std::size_t corner : {first, last - 1, last})
        triangles.push_back(static_cast<std::uint16_t>(corner));
  }
  mesh->UpdateBounds();
  return mesh;
}

std::unique_ptr<Resource> MakeMesh(const std::string& path) {
  // The built-in names are compared first, so a mesh file called "quad" or "disc" is not reached.
  // The quad extends from -0.5 to 0.5, and the disc's radius of 0.5 gives it the same width.
  if (path == "quad") return std::make_unique<Mesh>(Mesh::Quad({{-0.5f, -0.5f}, {1, 1}}));
  if (path == "disc") return std::make_unique<Mesh>(Mesh::Disc(0.5f, 48));
  return LoadFlatMesh(path);
}

}  // namespace

// Loaders are set per resource type, so a new kind of drawing resource needs its own entry here. A
// new component class has to be added to the registry below.
void RegisterDrawing() {
  Resources& resources = Resources::All();
  resources.SetLoader<Texture>(LoadTexture);
  resources.SetLoader<SpriteAtlas>(SpriteAtlas::Load);
  resources.SetLoader<Sprite>(LoadSprite);
  resources.SetLoader<Material>(Material::Load);
  resources.SetLoader<Mesh>(MakeMesh);
  resources.SetFolder<Material>("materials", Resources::INSIDE_FOLDER);
  resources.SetFolder<Mesh>("meshes", Resources::INSIDE_FOLDER);
  ClassRegistry<Component>::All().Add<Camera>().Add<SpriteRenderer>().Add<MeshRenderer>();

  // Not used in the game's content yet.
  ClassRegistry<Component>::All().Add<SkinnedMeshRenderer>();
}

}  // namespace qv
