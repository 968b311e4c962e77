// Packs the drawings of one folder into a texture atlas.
//
//   atlas OUTPUT_FOLDER DRAWING.svg...
//
// The drawings in the folder "tiles" are packed into OUTPUT_FOLDER/tiles.png, and tiles.json contains their
// positions. An atlas.json beside the drawings may contain the following settings. All of them are optional,
// and lengths are in the units of the drawings:
//
//   {"scale": 2, "padding": 8, "unitsPerWorldUnit": 62, "shrinks": true,
//    "sprites": {"plate": {"border": [8, 8, 8, 8], "pivot": [0.5, 0], "single": true}}}
//
//   scale, padding     pixels per unit, and pixels between two drawings
//   unitsPerWorldUnit  for objects in the game's world, where a cell of the board has a size of 1
//   shrinks            the drawings are also shown at less than half their size, and need to be smooth there
//   border             left, bottom, right and top of the parts that a nine-slice doesn't stretch
//   pivot              from the lower left, 0 to 1; the default is the centre
//   single             the drawing gets its own texture, OUTPUT_FOLDER/tiles/plate.png
//   repeat             like single, for a texture that is tiled
//   unitsHigh          only with its own texture: the height of the screen, in units, where the drawing is
//                      shown; a higher resolution is not needed there
//
// In tiles.json, all lengths are in pixels, and x and y count from the upper left corner.

#include <cairo.h>
#include <librsvg/rsvg.h>
#include <png.h>

#include <algorithm>
#include <climits>
#include <cmath>
#include <cstdint>
#include <cstring>
#include <exception>
#include <filesystem>
#include <fstream>
#include <initializer_list>
#include <iostream>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace {

using Json = nlohmann::ordered_json;
namespace fs = std::filesystem;

constexpr int LARGEST = 4096;

// A picture with premultiplied alpha. The bytes of each pixel are blue, green, red and alpha.
struct Picture {
  int width = 0;
  int height = 0;
  std::vector<uint32_t> pixels;

  Picture() = default;
  Picture(int width, int height) : width(width), height(height), pixels(size_t(width) * height) {}
  uint32_t& At(int x, int y) { return pixels[size_t(y) * width + x]; }
};

struct Drawing {
  fs::path file;
  Json settings = Json::object();
  Picture picture;
  int x = 0;
  int y = 0;

  std::string Name() const { return file.stem(); }
  bool Repeats() const { return settings.value("repeat", false); }
  bool HasOwnTexture() const { return Repeats() || settings.value("single", false); }
};

[[noreturn]] void Fail(const fs::path& file, const std::string& what) {
  throw std::runtime_error(file.string() + ": " + what);
}

Picture Draw(const fs::path& file, double scale) {
  GError* error = nullptr;
  RsvgHandle* handle = rsvg_handle_new_from_file(file.c_str(), &error);
  if (!handle) Fail(file, error->message);

  double width = 0;
  double height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(handle, &width, &height) || width <= 0 || height <= 0)
    Fail(file, "the <svg> element needs a width and a height");
  if (std::ceil(width * scale) > LARGEST || std::ceil(height * scale) > LARGEST)
    Fail(file, "larger than " + std::to_string(LARGEST) + " pixels at a scale of " + std::to_string(scale));

  Picture picture(int(std::ceil(width * scale)), int(std::ceil(height * scale)));
  cairo_surface_t* surface = cairo_image_surface_create_for_data(
      reinterpret_cast<unsigned char*>(picture.pixels.data()), CAIRO_FORMAT_ARGB32, picture.width,
      picture.height, picture.width * int(sizeof(uint32_t)));
  cairo_t* canvas = cairo_create(surface);
  RsvgRectangle whole{0, 0, width * scale, height * scale};
  if (!rsvg_handle_render_document(handle, canvas, &whole, &error)) Fail(file, error->message);
  cairo_destroy(canvas);
  cairo_surface_destroy(surface);
  g_object_unref(handle);
  if (std::ranges::all_of(picture.pixels, [](uint32_t pixel) { return pixel == 0; }))
    Fail(file, "the drawing is empty; pictures must be embedded, not linked");
  return picture;
}

// Arranges the drawings, sorted by height, in rows. Returns the required height, or INT_MAX if a drawing is
// too wide.
int Arrange(std::vector<Drawing*>& drawings, int width, int padding) {
  int x = padding;
  int y = padding;
  int rowHeight = 0;
  for (Drawing* drawing : drawings) {
    if (x + drawing->picture.width + padding > width) {
      x = padding;
      y += rowHeight + padding;
      rowHeight = 0;
    }
    if (x + drawing->picture.width + padding > width) return INT_MAX;
    drawing->x = x;
    drawing->y = y;
    x += drawing->picture.width + padding;
    rowHeight = std::max(rowHeight, drawing->picture.height);
  }
  return y + rowHeight + padding;
}

// Copies the drawing into the atlas and extends its edges by one pixel, so that a stretched sprite has clean
// edges.
void Place(Drawing& drawing, Picture& atlas, int padding) {
  Picture& from = drawing.picture;
  int edge = std::min(padding / 2, 1);
  for (int y = -edge; y < from.height + edge; y++)
    for (int x = -edge; x < from.width + edge; x++)
      atlas.At(drawing.x + x, drawing.y + y) =
          from.At(std::clamp(x, 0, from.width - 1), std::clamp(y, 0, from.height - 1));
}

Picture Pack(std::vector<Drawing*> drawings, int padding, const fs::path& folder) {
  std::stable_sort(drawings.begin(), drawings.end(),
                   [](Drawing* a, Drawing* b) { return a->picture.height > b->picture.height; });
  int bestWidth = 0;
  int64_t bestArea = INT64_MAX;
  for (int width = 64; width <= LARGEST; width += 64) {
    int height = Arrange(drawings, width, padding);
    if (height <= LARGEST && int64_t(width) * height < bestArea) {
      bestArea = int64_t(width) * height;
      bestWidth = width;
    }
  }
  if (!bestWidth) {
    // Report the first drawing that does not fit.
    Arrange(drawings, LARGEST, padding);
    for (Drawing* drawing : drawings)
      if (drawing->y + drawing->picture.height + padding > LARGEST)
        Fail(drawing->file, "does not fit into an atlas of " + std::to_string(LARGEST) +
                                " pixels: reduce the scale, make it \"single\" or split the folder");
    Fail(folder, "a drawing is too wide for an atlas with this padding");
  }

  Picture atlas(bestWidth, Arrange(drawings, bestWidth, padding));
  for (Drawing* drawing : drawings) Place(*drawing, atlas, padding);
  return atlas;
}

void Save(const Picture& picture, const fs::path& file) {
  png_image image{};
  image.version = PNG_IMAGE_VERSION;
  image.width = picture.width;
  image.height = picture.height;
  image.format = PNG_FORMAT_BGRA;
  if (!png_image_write_to_file(&image, file.c_str(), 0, picture.pixels.data(), 0, nullptr))
    Fail(file, image.message);
}

Json Describe(const Drawing& drawing, double scale) {
  Json sprite{
      {"x", drawing.x}, {"y", drawing.y}, {"w", drawing.picture.width}, {"h", drawing.picture.height}};
  sprite["border"] = Json::array({0, 0, 0, 0});
  if (drawing.settings.contains("border"))
    for (int side = 0; side < 4; side++)
      sprite["border"][side] = std::lround(drawing.settings["border"].at(side).get<double>() * scale);
  sprite["pivot"] = drawing.settings.value("pivot", Json::array({0.5, 0.5}));
  if (drawing.Repeats()) sprite["repeat"] = true;
  return sprite;
}

Json ReadSettings(const fs::path& file) {
  if (!fs::exists(file)) return Json::object();
  std::ifstream in(file);
  try {
    return Json::parse(in);
  } catch (const Json::exception& error) {
    Fail(file, error.what());
  }
}

void RejectUnknown(const Json& settings, std::initializer_list<std::string_view> known,
                   const fs::path& file) {
  for (const auto& [name, value] : settings.items())
    if (std::ranges::find(known, name) == known.end())
      Fail(file, "unknown setting \"" + name + "\", see the list at the top of tools/atlas.cpp");
}

void MakeAtlas(const fs::path& output, std::vector<Drawing> drawings) {
  fs::path folder = drawings.front().file.parent_path();
  std::string name = folder.filename();
  fs::path settingsFile = folder / "atlas.json";
  Json settings = ReadSettings(settingsFile);
  RejectUnknown(settings, {"scale", "padding", "unitsPerWorldUnit", "shrinks", "sprites"}, settingsFile);
  double scale = settings.value("scale", 2.0);
  // The default is large enough that neighbours don't bleed into each other when the atlas is drawn at a
  // quarter of its size.
  int padding = settings.value("padding", 8);

  Json ofSprites = settings.value("sprites", Json::object());
  for (Drawing& drawing : drawings) {
    drawing.settings = ofSprites.value(drawing.Name(), Json::object());
    RejectUnknown(drawing.settings, {"border", "pivot", "single", "repeat", "unitsHigh"}, settingsFile);
    ofSprites.erase(drawing.Name());
  }
  if (!ofSprites.empty()) Fail(settingsFile, "missing drawing \"" + ofSprites.begin().key() + "\"");

  for (Drawing& drawing : drawings) drawing.picture = Draw(drawing.file, scale);

  fs::create_directories(output);
  for (const char* old : {"", ".png", ".json"}) fs::remove_all(output / (name + old));
  Json result{{"premultiplied", true},
              {"pixelsPerUnit", scale},
              {"unitsPerWorldUnit", settings.value("unitsPerWorldUnit", 1.0)}};
  std::vector<Drawing*> packed;
  for (Drawing& drawing : drawings)
    if (!drawing.HasOwnTexture()) packed.push_back(&drawing);
  if (!packed.empty()) {
    result["texture"] = name + ".png";
    if (settings.value("shrinks", false)) result["shrinks"] = true;
    Save(Pack(packed, padding, folder), output / (name + ".png"));
  }
  for (const Drawing& drawing : drawings) {
    Json sprite = Describe(drawing, scale);
    if (drawing.HasOwnTexture()) {
      fs::create_directories(output / name);
      sprite["texture"] = name + "/" + drawing.Name() + ".png";
      if (drawing.settings.contains("unitsHigh")) sprite["unitsHigh"] = drawing.settings["unitsHigh"];
      Save(drawing.picture, output / name / (drawing.Name() + ".png"));
    }
    result["sprites"][drawing.Name()] = sprite;
  }
  std::ofstream(output / (name + ".json")) << result.dump(1) << '\n';
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3) {
    std::cerr << "usage: atlas OUTPUT_FOLDER DRAWING.svg...\n";
    return 2;
  }
  try {
    std::vector<Drawing> drawings(count - 2);
    for (int i = 2; i < count; i++) drawings[i - 2].file = arguments[i];
    MakeAtlas(arguments[1], std::move(drawings));
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
