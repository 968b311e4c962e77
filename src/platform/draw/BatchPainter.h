#pragma once

#include <bitset>
#include <map>
#include <vector>

#include "platform/draw/Painter.h"
#include "platform/draw/Shader.h"

namespace qv {

// The painter of the real screen. It collects everything that one camera draws, joining what can go out in
// one call: a later piece joins an earlier batch of its kind unless something between them lies on the same
// part of the screen. Clipping is done on the triangles themselves, so masks cost no calls either.
class BatchPainter : public Painter {
 public:
  BatchPainter() = default;
  ~BatchPainter() override;

  void BeginFrame();

  // Whatever is drawn from here to Finish goes through this camera.
  void Begin(const Camera& seenFrom, const mat4& viewProjection);
  void Finish();

  void Draw(const Texture* texture, const Material* material, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> indices) override;
  void PushClip(const mat4& space, Rect area) override;
  void PopClip() override;

 private:
  // As the graphics card gets it: the place on the screen, and colours that are multiplied with their alpha.
  struct CardVertex {
    vec4 place;
    vec2 uv;
    std::uint32_t color;
    std::uint32_t effect;
  };

  // Which parts of the screen something touches.
  static constexpr int CELLS = 16;
  using Cells = std::bitset<CELLS * CELLS>;

  struct Batch {
    const Texture* texture = nullptr;
    const Shader* shader = nullptr;
    const Material* material = nullptr;  // null if the vertices carry all that matters of it
    Shader::Form form = Shader::Form::PLAIN;
    bool blends = true;
    std::size_t firstVertex = 0;
    std::vector<std::uint16_t> indices;
    Cells cells;
    bool Takes(const Batch& other) const;
  };

  struct Program {
    unsigned handle = 0;
    std::vector<std::pair<std::string, int>> numbers, vectors, offsets, textures;
  };

  void Add(const Batch& kind, std::span<const CardVertex> vertices, std::span<const std::uint16_t> indices);
  void Turn(float angle);
  void AddClipped(const Batch& kind, std::span<const std::uint16_t> indices);
  Cells CellsOf(std::span<const CardVertex> vertices) const;
  Batch& BatchFor(const Batch& kind, const Cells& cells);

  void SendBatches();
  void PrepareCard();
  void Use(const Batch& batch);
  const Program& ProgramFor(const Shader& shader, Shader::Form form);
  void Bind(const Texture* texture, int unit);

  mat4 viewProjection{1};

  std::vector<CardVertex> vertices;
  std::vector<Batch> batches;
  std::size_t batchCount = 0;   // the others are kept for their memory
  std::size_t firstVertex = 0;  // since when indices count; they reach only so far

  // The sides of all clip areas in force: a point is inside if its product with each is not negative.
  std::vector<vec3> clipSides;
  std::vector<std::size_t> clipStarts;

  std::vector<CardVertex> scratch, polygon, cut, clippedVertices;
  std::vector<std::uint16_t> clippedIndices;

  unsigned generation = 0;  // of the screen for which the following were made
  unsigned vertexBuffer = 0, indexBuffer = 0, vertexArray = 0, whiteTexture = 0;
  std::vector<std::uint16_t> indexStream;
  std::map<std::pair<const Shader*, Shader::Form>, Program> programs;
};

}  // namespace qv
