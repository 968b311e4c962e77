#pragma once

#include <memory>
#include <vector>

#include "platform/base/Math.h"
#include "platform/draw/Texture.h"

namespace qv {

class Picture;

// Keeps the drawn letters of a font together in few large textures, so that whole texts go out in one draw
// call. It grows as letters come in; when it has grown too large it begins anew, and its generation tells
// that all pictures are lost.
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
  static constexpr std::size_t MOST_PAGES = 6;

  // A row of pictures of about the same height.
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
  std::vector<Page> formerPages;  // may still be on the screen until everybody has noticed
  unsigned generation = 0;
  unsigned screenGeneration = 0;
};

}  // namespace qv
