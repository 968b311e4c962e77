#include "platform/draw/PictureReader.h"

#include <png.h>

#include <cstdio>
#include <stdexcept>

namespace qv {

namespace {

// Even a small file can claim to contain a picture that is too large for the memory, so the size is limited.
constexpr png_uint_32 MAX_SIDE = 16384;

}  // namespace

struct PictureReader::Decoder {
  std::FILE* file = nullptr;
  png_structp png = nullptr;
  png_infop info = nullptr;
  std::string reason;

  ~Decoder() {
    png_destroy_read_struct(&png, &info, nullptr);
    if (file) std::fclose(file);
  }

  // On errors, libpng calls longjmp. A step must not contain objects whose destructors this would skip.
  template <class Step>
  void Try(const Step& step) {
    if (setjmp(png_jmpbuf(png))) throw std::runtime_error(reason);
    step();
  }

  static void Fail(png_structp png, const char* message) {
    static_cast<Decoder*>(png_get_error_ptr(png))->reason = message;
    png_longjmp(png, 1);
  }
  static void Ignore(png_structp, const char*) {}
};

PictureReader::PictureReader(const std::string& file) : decoder(std::make_unique<Decoder>()) {
  Decoder& use = *decoder;
  use.file = std::fopen(file.c_str(), "rb");
  if (!use.file) throw std::runtime_error("cannot open the file");
  use.png = png_create_read_struct(PNG_LIBPNG_VER_STRING, &use, Decoder::Fail, Decoder::Ignore);
  if (use.png) use.info = png_create_info_struct(use.png);
  if (!use.info) throw std::runtime_error("out of memory");
  use.Try([&use] {
    png_set_user_limits(use.png, MAX_SIDE, MAX_SIDE);
    png_init_io(use.png, use.file);
    png_read_info(use.png, use.info);
    // Convert every pixel format to 8-bit RGBA.
    png_set_expand(use.png);
    png_set_strip_16(use.png);
    png_set_gray_to_rgb(use.png);
    png_set_add_alpha(use.png, 255, PNG_FILLER_AFTER);
    png_read_update_info(use.png, use.info);
  });
  if (png_get_interlace_type(use.png, use.info) != PNG_INTERLACE_NONE)
    throw std::runtime_error("interlaced files are not supported");
  size = {static_cast<int>(png_get_image_width(use.png, use.info)),
          static_cast<int>(png_get_image_height(use.png, use.info))};
}

PictureReader::~PictureReader() = default;

void PictureReader::Read(std::uint8_t* row) {
  decoder->Try([this, row] { png_read_row(decoder->png, row, nullptr); });
}

}  // namespace qv
