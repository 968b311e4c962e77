#pragma once

struct ImDrawData;
struct ImFontAtlas;

namespace qv {

// Draws the triangles of the developer panels into the open window. Their only texture is the font atlas.
class PanelPainter {
 public:
  explicit PanelPainter(ImFontAtlas& letters);
  PanelPainter(const PanelPainter&) = delete;
  PanelPainter& operator=(const PanelPainter&) = delete;
  ~PanelPainter();

  // False if the window has been reopened, because all textures and buffers were lost with the old one.
  bool FitsScreen() const;
  void Paint(const ImDrawData& panels) const;

 private:
  unsigned generation;  // the screen's generation in which the textures and buffers were made
  unsigned program = 0, texture = 0, vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
};

}  // namespace qv
