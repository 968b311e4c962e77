#pragma once

struct ImDrawData;
struct ImFontAtlas;

namespace qv {

// Puts the triangles of the developers' panels into the open window. Their one texture is that of the
// letters.
class PanelPainter {
 public:
  explicit PanelPainter(ImFontAtlas& letters);
  PanelPainter(const PanelPainter&) = delete;
  PanelPainter& operator=(const PanelPainter&) = delete;
  ~PanelPainter();

  // What it has made is lost when the window is opened anew.
  bool FitsScreen() const;
  void Paint(const ImDrawData& panels) const;

 private:
  unsigned generation;  // of the screen
  unsigned program = 0, texture = 0, vertexArray = 0, vertexBuffer = 0, indexBuffer = 0;
};

}  // namespace qv
