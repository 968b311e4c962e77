/*
 * Packs pictures side by side into rows on large square texture pages and returns where a picture
 * landed. Only the last page is still filled. When the sixth has no space left, or the screen's
 * generation has changed, packing starts over under a new generation number, and pictures must be
 * added again.
 */
#include "platform/text/GlyphAtlas.h"

#include "platform/draw/Picture.h"
#include "platform/screen/Screen.h"

namespace qv {

bool GlyphAtlas::FindSpace(Page& page, ivec2 size, ivec2& corner) {
  for (Row& row : page.rows) {
    // A picture may waste at most a quarter of the row's height: a row 40 high takes pictures from
    // 30 to 40 high.
    bool fits = size.y <= row.height && size.y * 4 >= row.height * 3 && row.used + size.x <= PAGE_SIZE;
    if (!fits) continue;
    corner = {row.used, row.bottom};
    row.used += size.x;
    return true;
  }
  if (page.used + size.y > PAGE_SIZE || size.x > PAGE_SIZE) return false;
  corner = {0, page.used};
  page.rows.push_back({page.used, size.y, size.x});
  page.used += size.y;
  return true;
}

GlyphAtlas::Place GlyphAtlas::Add(const Picture& picture) {
  // An empty pixel around each picture keeps its neighbours from bleeding into it.
  ivec2 size{picture.width + 2, picture.height + 2};
  if (picture.IsEmpty() || size.x > PAGE_SIZE || size.y > PAGE_SIZE) return {};

  ivec2 corner;
  if (pages.empty() || !FindSpace(pages.back(), size, corner)) {
    if (pages.size() == MAX_PAGES) BeginAnew();
    pages.push_back({Texture::Make(PAGE_SIZE, PAGE_SIZE), {}, 0});
    FindSpace(pages.back(), size, corner);
  }
  corner += 1;
  Texture& texture = *pages.back().texture;
  texture.Write(corner.x, corner.y, picture);
  return {&texture,
          {vec2(corner) / float(PAGE_SIZE), vec2(picture.width, picture.height) / float(PAGE_SIZE)}};
}

unsigned GlyphAtlas::Generation() {
  if (screenGeneration != Screen::Main().Generation()) {
    screenGeneration = Screen::Main().Generation();
    BeginAnew();
  }
  return generation;
}

void GlyphAtlas::BeginAnew() {
  ++generation;
  // The former textures live on until the next restart, so a Place stays valid for one generation
  // more.
  formerPages = std::move(pages);
  pages.clear();
}

}  // namespace qv
