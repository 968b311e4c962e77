#pragma once

#include <vector>

#include "platform/draw/GraphicsCard.h"
#include "platform/draw/Material.h"
#include "platform/draw/Painter.h"

namespace qv {

// The painter that draws on the screen. It batches everything that one camera draws into as few draw calls as
// possible: new triangles join an earlier batch of their kind, unless something drawn in between covers the
// same part of the screen. Masks clip the triangles themselves, so they need no extra draw calls.
class BatchPainter : public Painter {
 public:
  // Between BeginFrame and EndFrame, everything that the cameras draw is only collected. EndFrame sends it to
  // the graphics card, except for the contents of textures that are completely hidden.
  void BeginFrame();
  void EndFrame();

  // Frees the buffers that collect what the cameras draw. They are reused for different cameras, so over time
  // each one grows to the size that the largest view needs. Call this only between frames.
  void FreeMemory();

  // Everything drawn between Begin and Finish is seen through this camera.
  void Begin(const Camera& seenFrom, const mat4& viewProjection);
  void Finish();
  // A hash of the data that was sent to the graphics card. If two frames have the same one, they look the
  // same.
  std::size_t Fingerprint() const { return fingerprint; }

  void Draw(const Texture* texture, const Material* material, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> indices) override;
  void PushClip(const mat4& space, Rect area) override;
  void PopClip() override;

 private:
  // Everything that one camera draws.
  struct View {
    const Camera* camera = nullptr;
    std::vector<CardVertex> vertices;
    std::vector<Batch> batches;
    std::size_t batchCount = 0;  // the number of batches in use; the others are kept to reuse their memory
    // Everything before this batch and this vertex is hidden by an opaque picture that fills the view.
    std::size_t firstSeenBatch = 0, firstSeenVertex = 0;

    void HideAll();
  };

  // True if views in `kept` from index `first` on use this texture, but everything that shows it is hidden.
  bool IsCompletelyHidden(const Texture& picture, std::size_t first) const;

  bool FillsView(const Batch& kind) const;
  void Send(const View& sent);
  void Add(const Batch& kind, std::span<const CardVertex> vertices, std::span<const std::uint16_t> indices);
  static Batch KindOf(const Texture* texture, const Material& material);
  // Converts the vertices into `scratch`, and sets `kind` to the shader form and blending that their colours
  // need.
  void Place(std::span<const Vertex> given, const Material::Look& look, Batch& kind);
  void Turn(float angle);
  // Clips a rectangle to the view, because software renderers are slow with one that reaches far beyond it.
  // Returns false if the vertices aren't an axis-aligned rectangle in one colour.
  static bool CutToView(std::span<CardVertex, 4> rectangle);
  // Measures how far the vertex is inside this side of a clip area. Negative if it is outside.
  static float Distance(const vec3& side, const CardVertex& vertex);
  void AddClipped(const Batch& kind, std::span<const std::uint16_t> indices);
  static Batch::Cells CellsOf(std::span<const CardVertex> vertices);
  Batch& BatchFor(const Batch& kind, const Batch::Cells& cells);
  void AddToFingerprint(const View& sent);

  mat4 viewProjection{1};
  std::size_t fingerprint = 0;

  View view;                    // the view that is being drawn
  std::size_t firstVertex = 0;  // indices are relative to this vertex, because they are only 16 bits wide

  std::vector<View> kept;  // the views of this frame
  std::size_t keptCount = 0;
  bool isInFrame = false;

  // The sides of all active clip areas, as planes. A point is inside if no dot product with them is negative.
  std::vector<vec3> clipSides;
  std::vector<std::size_t> clipStarts;

  std::vector<CardVertex> scratch, polygon, cut, clippedVertices;
  std::vector<std::uint16_t> clippedIndices;

  GraphicsCard card;
};

}  // namespace qv
