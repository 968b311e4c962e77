#pragma once

#include <vector>

#include "platform/draw/GraphicsCard.h"
#include "platform/draw/Material.h"
#include "platform/draw/Painter.h"

namespace qv {

// The painter of the real screen. It collects everything that one camera draws, joining what can go out in
// one call: a later piece joins an earlier batch of its kind unless something between them lies on the same
// part of the screen. Clipping is done on the triangles themselves, so masks cost no calls either.
class BatchPainter : public Painter {
 public:
  // Between these two all that the cameras draw is kept back, so that nothing is painted that a later one
  // hides.
  void BeginFrame();
  void EndFrame();

  // The views take turns with their memory, so that each comes to be as large as the largest. Between two
  // frames it can be let go.
  void FreeMemory();

  // Whatever is drawn from here to Finish goes through this camera.
  void Begin(const Camera& seenFrom, const mat4& viewProjection);
  void Finish();
  // The same in two frames that send the same to the graphics card.
  std::size_t Fingerprint() const { return fingerprint; }

  void Draw(const Texture* texture, const Material* material, std::span<const Vertex> vertices,
            std::span<const std::uint16_t> indices) override;
  void PushClip(const mat4& space, Rect area) override;
  void PopClip() override;

 private:
  // What one camera draws.
  struct View {
    const Camera* camera = nullptr;
    std::vector<CardVertex> vertices;
    std::vector<Batch> batches;
    std::size_t batchCount = 0;  // the others are kept for their memory
    // What was drawn before these is hidden by an opaque picture that fills the view.
    std::size_t firstSeenBatch = 0, firstSeenVertex = 0;

    void HideAll();
  };

  // Whether the kept ones after the first show this texture, but all of it is hidden.
  bool IsShownInVain(const Texture& picture, std::size_t first) const;

  bool FillsView(const Batch& kind) const;
  void Send(const View& sent);
  void Add(const Batch& kind, std::span<const CardVertex> vertices, std::span<const std::uint16_t> indices);
  static Batch KindOf(const Texture* texture, const Material& material);
  // Fills the scratch vertices, and notes in the kind what their colours need.
  void Place(std::span<const Vertex> given, const Material::Look& look, Batch& kind);
  void Turn(float angle);
  // Cuts off what lies beyond the view, if these are the corners of a rectangle along its sides; otherwise
  // false. Software renderers are slow with one that reaches far out.
  static bool CutToView(std::span<CardVertex, 4> rectangle);
  // How far inside of a clip area's side the vertex lies; negative beyond it.
  static float Distance(const vec3& side, const CardVertex& vertex);
  void AddClipped(const Batch& kind, std::span<const std::uint16_t> indices);
  static Batch::Cells CellsOf(std::span<const CardVertex> vertices);
  Batch& BatchFor(const Batch& kind, const Batch::Cells& cells);
  void AddToFingerprint(const View& sent);

  mat4 viewProjection{1};
  std::size_t fingerprint = 0;

  View view;                    // the one that is being drawn
  std::size_t firstVertex = 0;  // since when indices count; they reach only so far

  std::vector<View> kept;  // this frame's
  std::size_t keptCount = 0;
  bool isInFrame = false;

  // The sides of all clip areas in force: a point is inside if its product with each is not negative.
  std::vector<vec3> clipSides;
  std::vector<std::size_t> clipStarts;

  std::vector<CardVertex> scratch, polygon, cut, clippedVertices;
  std::vector<std::uint16_t> clippedIndices;

  GraphicsCard card;
};

}  // namespace qv
