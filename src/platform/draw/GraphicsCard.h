#pragma once

#include <bitset>
#include <cstdint>
#include <map>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "platform/base/Math.h"
#include "platform/draw/Shader.h"

namespace qv {

class Camera;
class Material;
class Texture;

// A corner of a triangle as the graphics card gets it: its place on the screen, and colours that are
// multiplied with their alpha.
struct CardVertex {
  vec4 place;
  vec2 uv;
  std::uint32_t color;
  std::uint32_t effect;  // see Shader::FragmentCode
};

// Triangles that go out in one call.
struct Batch {
  const Texture* texture = nullptr;
  const Shader* shader = nullptr;
  const Material* material = nullptr;  // null if the vertices carry all that matters of it
  Shader::Form form = Shader::Form::PLAIN;
  bool blends = true;     // something shows through it
  bool isTurned = false;  // has other shapes than rectangles along the screen's sides

  std::size_t firstVertex = 0;  // from which the indices count
  std::vector<std::uint16_t> indices;

  // Which parts of the screen it touches.
  static constexpr int CELLS = 16;
  using Cells = std::bitset<CELLS * CELLS>;
  Cells cells;

  // Whether triangles of the other's kind can go out together with these.
  bool Takes(const Batch& other) const;
};

// The programs and buffers that the painter keeps on the graphics card.
class GraphicsCard {
 public:
  GraphicsCard() = default;
  GraphicsCard(const GraphicsCard&) = delete;
  GraphicsCard& operator=(const GraphicsCard&) = delete;
  ~GraphicsCard();

  // Draws the batches, in this order, into the camera's part of its target. Those before the first one that
  // is seen are only made ready, so that they can be shown at any time.
  void Draw(const Camera& camera, std::span<const CardVertex> vertices, std::span<const Batch> batches,
            std::size_t firstSeen);

 private:
  // A shader's program, with the places of the material's properties that it reads.
  struct Program {
    unsigned handle = 0;
    int lastVisit = 0;  // see ResourceUse
    std::vector<std::pair<std::string, int>> numbers, vectors, offsets, textures;
  };

  void Prepare();
  void DropUnusedPrograms();
  void Aim(const Camera& camera);
  void Send(std::span<const CardVertex> vertices, std::span<const Batch> batches);
  void PointAt(std::size_t firstVertex);
  void Use(const Batch& batch);
  void Show(const Batch& batch, std::size_t firstIndex);
  void Bind(const Texture* texture, int unit);
  const Program& ProgramFor(const Shader& shader, Shader::Form form);

  unsigned generation = 0;  // of the screen for which the following were made
  unsigned vertexBuffer = 0, indexBuffer = 0, vertexArray = 0, whiteTexture = 0;
  std::map<std::pair<const Shader*, Shader::Form>, Program> programs;
  std::vector<std::uint16_t> indices;  // those of all batches, kept for its memory
};

}  // namespace qv
