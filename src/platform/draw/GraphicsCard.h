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

// A vertex in the format of the graphics card: its position in clip space, and colours with premultiplied
// alpha.
struct CardVertex {
  vec4 place;
  vec2 uv;
  std::uint32_t color;
  std::uint32_t effect;  // see Shader::FragmentCode
};

// Triangles that are drawn in one call.
struct Batch {
  const Texture* texture = nullptr;
  const Shader* shader = nullptr;
  const Material* material = nullptr;  // only set if the shader reads its properties
  Shader::Form form = Shader::Form::PLAIN;
  bool blends = true;           // false if everything in it is opaque
  bool hasOtherShapes = false;  // contains shapes other than axis-aligned rectangles

  std::size_t firstVertex = 0;  // the indices are relative to this vertex
  std::vector<std::uint16_t> indices;

  // The parts of the screen that the batch touches, as cells of a grid.
  static constexpr int CELLS = 16;
  using Cells = std::bitset<CELLS * CELLS>;
  Cells cells;

  // True if triangles of the other batch's kind can be added to this one.
  bool Takes(const Batch& other) const;
};

// The shader programs and buffers on the graphics card.
class GraphicsCard {
 public:
  GraphicsCard() = default;
  GraphicsCard(const GraphicsCard&) = delete;
  GraphicsCard& operator=(const GraphicsCard&) = delete;
  ~GraphicsCard();

  // Draws the batches in order into the camera's part of its target. Those before `firstSeen` are hidden and
  // only prepared, so that they can be shown at any time.
  void Draw(const Camera& camera, std::span<const CardVertex> vertices, std::span<const Batch> batches,
            std::size_t firstSeen);

 private:
  // A compiled shader program, with the locations of the material properties that it reads.
  struct Program {
    unsigned handle = 0;
    int lastVisit = 0;  // see ResourceUse
    std::vector<std::pair<std::string, int>> numbers, vectors, offsets, textures;
  };

  void Prepare();
  void DropUnusedPrograms();
  void Aim(const Camera& camera);
  void Send(std::span<const CardVertex> vertices, std::span<const Batch> batches);
  void SetVertexLayout(std::size_t firstVertex);
  void Use(const Batch& batch);
  void Show(const Batch& batch, std::size_t firstIndex);
  void Bind(const Texture* texture, int unit);
  const Program& ProgramFor(const Shader& shader, Shader::Form form);

  unsigned generation = 0;  // the screen's generation in which the fields below were created
  unsigned vertexBuffer = 0, indexBuffer = 0, vertexArray = 0, whiteTexture = 0;
  std::map<std::pair<const Shader*, Shader::Form>, Program> programs;
  std::vector<std::uint16_t> indices;  // of all batches; kept to reuse its memory
};

}  // namespace qv
