#pragma once

#include <memory>
#include <vector>

#include "platform/base/Math.h"
#include "platform/draw/Texture.h"

namespace qv {

class Picture;

// Packs the rendered letters of a font into a few large textures, so that a whole text needs only one draw
// call. When the atlas is full, it starts again from the beginning. The generation then changes, which shows
// that all earlier pictures have been lost.
class GlyphAtlas {
 public:
  struct Place {
    const Texture* texture = nullptr;
    Rect uv;
  };

  Place Add(const Picture& picture);

  unsigned Generation();

 private:
  static constexpr int PAGE_SIZE = 1024;
  static constexpr std::size_t MAX_PAGES = 6;

  // A row of pictures with about the same height.
  struct Row {
    int bottom;
    int height;
    int used;
  };
  struct Page {
    std::unique_ptr<Texture> texture;
    std::vector<Row> rows;
    int used = 0;
  };

  static bool FindSpace(Page& page, ivec2 size, ivec2& corner);
  void BeginAnew();

  std::vector<Page> pages;
  // The pages of the previous generation. Texts still use them until they notice the new one.
  std::vector<Page> formerPages;
  unsigned generation = 0;
  unsigned screenGeneration = 0;
};

}  // namespace qv
