/*
 * Keeps pictures on the graphics card at a size that suits the window. A texture from a file at
 * first knows only its dimensions; its pixels are read either ahead of time by Preload, on other
 * threads, or by Prepare at the moment they are needed. Both end in UploadToCard, which takes the
 * result from FinishReading. All OpenGL calls stay on the calling thread. The handle counts only
 * for the screen generation in which it was made, so a new window leads to a new upload.
 */
#include "platform/draw/Texture.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <future>

#include "platform/base/Log.h"
#include "platform/content/ResourceUse.h"
#include "platform/draw/Picture.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {

constexpr int WHOLE = 6;  // full size, in sixths of a file's width and height

// Checks the alpha byte of each pixel. An empty picture doesn't count as opaque, although the loop
// finds nothing against it.
bool IsOpaquePicture(const Picture& picture) {
  for (std::size_t i = 3; i < picture.bytes.size(); i += 4)
    if (picture.bytes[i] != 255) return false;
  return !picture.IsEmpty();
}

// Software renderers are several times faster if textures use the same channel order as the screen.
GLenum PixelOrder() {
  // The first call asks OpenGL, so it needs a current context. Later calls return the stored
  // answer.
  static const GLenum order =
      epoxy_has_gl_extension("GL_EXT_texture_format_BGRA8888") ? GL_BGRA_EXT : GL_RGBA;
  return order;
}

// Swaps red and blue if the card wants BGRA. Background threads must pass the order, because the
// default may query OpenGL.
Picture InPixelOrder(Picture picture, GLenum order = PixelOrder()) {
  if (order == GL_BGRA_EXT)
    for (std::size_t i = 0; i < picture.bytes.size(); i += 4)
      std::swap(picture.bytes[i], picture.bytes[i + 2]);
  return picture;
}

void Wrap(bool repeating) {
  int wrap = repeating ? GL_REPEAT : GL_CLAMP_TO_EDGE;
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, wrap);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, wrap);
}

// Uploads one mip level.
void Upload(const Picture& picture, int level) {
  // The BGRA extension expects GL_BGRA_EXT as the internal format too, not only as the format of
  // the data.
  glTexImage2D(GL_TEXTURE_2D, level, static_cast<int>(PixelOrder() == GL_RGBA ? GL_RGBA8 : PixelOrder()),
               picture.width, picture.height, 0, PixelOrder(), GL_UNSIGNED_BYTE, picture.bytes.data());
}

// Averages each block of 2 by 2 pixels. Premultiplied alpha allows averaging every channel by
// itself. With an odd width or height, the last column or row is dropped.
Picture Halved(const Picture& whole) {
  Picture half(whole.width / 2, whole.height / 2);
  const std::ptrdiff_t row = 4 * whole.width;
  std::uint8_t* to = half.bytes.data();
  for (int y = 0; y < half.height; ++y) {
    const std::uint8_t* from = whole.bytes.data() + 2 * y * row;
    for (int x = 0; x < half.width; ++x, from += 4)
      for (int i = 0; i < 4; ++i, ++from)
        *to++ = static_cast<std::uint8_t>((from[0] + from[4] + from[row] + from[row + 4]) / 4);
  }
  return half;
}

// Never freed, because textures may outlive everything else.
std::vector<const Texture*>& TexturesOfFiles() {
  static auto* all = new std::vector<const Texture*>;
  return *all;
}

}  // namespace

// A picture in the format of the graphics card. The constructor uses no shared data, so it can be called on
// any thread.
struct Texture::Pixels {
  Pixels(Picture picture, GLenum order)
      : isOpaque(IsOpaquePicture(picture)), picture(InPixelOrder(std::move(picture), order)) {}

  // Must be declared before picture: members are initialized in this order, and the check needs
  // the pixels before they are moved away.
  bool isOpaque;
  Picture picture;
};

// A read that was started, with the size it was started for. The future comes from std::async, so
// destroying it during a background read waits for that read to finish.
struct Texture::FileRead {
  int sixths;
  std::future<Pixels> pixels;
};

Texture::Texture() = default;

Texture::~Texture() {
  // The list holds plain pointers, so a texture has to leave it before it is gone.
  if (!file.empty()) std::erase(TexturesOfFiles(), this);
  DeleteFromCard();
}

std::unique_ptr<Texture> Texture::Make(const Picture& picture) {
  auto texture = Make(picture.width, picture.height);
  texture->Write(0, 0, picture);
  // Comes after Write, which resets the flag to false.
  texture->opaque = IsOpaquePicture(picture);
  return texture;
}

std::unique_ptr<Texture> Texture::Make(int width, int height) {
  auto texture = std::make_unique<Texture>();
  texture->width = width;
  texture->height = height;
  texture->Prepare();
  return texture;
}

std::unique_ptr<Texture> Texture::MakeRenderTarget(int width, int height) {
  auto texture = Make(width, height);
  return texture;
}

std::unique_ptr<Texture> Texture::Load(const std::string& file) {
  auto texture = std::make_unique<Texture>();
  texture->file = file;
  try {
    // Reads only the dimensions, so that layout can work before any pixels are there.
    ivec2 size = Picture::SizeOf(file);
    texture->width = size.x;
    texture->height = size.y;
    TexturesOfFiles().push_back(texture.get());
    return texture;
  } catch (const std::exception& error) {
    // The replacement has no file name, so it counts as made from code and the damaged file isn't
    // tried again.
    return Make(texture->Placeholder(error.what()));
  }
}

// Works through the list until more than three textures are missing, which limits the reads begun
// at once. A texture uploaded in this call still counts as missing, so the result can be true in
// the next call at the earliest.
bool Texture::Preload() {
  constexpr int AT_ONCE = 3;
  if (!Screen::Main().IsOpen()) return true;
  int missing = 0;
  bool hasBroughtOne = false;
  for (const Texture* texture : TexturesOfFiles()) {
    if (texture->IsOnCard() && texture->FitsScreen()) continue;
    if (!texture->IsInUse()) continue;
    if (++missing > AT_ONCE) break;
    if (!texture->reading) texture->BeginReading(true);
    const bool isRead =
        texture->reading->pixels.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    if (!isRead) continue;
    // The window's size has changed since the read began, so start again with the new size.
    if (texture->reading->sixths != texture->SixthsNeeded())
      texture->BeginReading(true);
    else if (!std::exchange(hasBroughtOne, true))
      texture->UploadToCard();
  }
  return missing == 0;
}

// Drops both the pixels on the card and any read in progress, which may mean waiting for that read
// to end.
void Texture::ReleaseUnused() {
  for (const Texture* texture : TexturesOfFiles()) {
    if (texture->IsInUse()) continue;
    texture->reading.reset();
    texture->DeleteFromCard();
  }
}

void Texture::NoteUse() const {
  if (!file.empty()) ResourceUse::All().Note({typeid(Texture), path});
}

bool Texture::IsInUse() const { return ResourceUse::All().IsUsedOnThisVisit({typeid(Texture), path}); }

void Texture::BeginReading(bool isInBackground) const {
  const int sixths = SixthsNeeded();
  // Copies everything that the read needs, so the other thread never touches the texture. The
  // pixel order is also determined here, on the calling thread.
  const auto read = [sixths, order = PixelOrder(), file = file] {
    return Pixels(Picture::Load(file, static_cast<float>(sixths) / WHOLE), order);
  };
  reading = std::make_unique<FileRead>(
      FileRead{sixths, std::async(isInBackground ? std::launch::async : std::launch::deferred, read)});
}

Texture::Pixels Texture::FinishReading() const {
  // If Preload has no suitable result, this read is deferred: it runs inside get below, on this
  // thread.
  if (!reading || reading->sixths != SixthsNeeded()) BeginReading(false);
  try {
    // Empties reading before get, which passes on any exception from the read. Either way, no
    // used-up future is left behind.
    return std::exchange(reading, nullptr)->pixels.get();
  } catch (const std::exception& error) {
    return Pixels(Placeholder(error.what()), PixelOrder());
  }
}

// A handle from an earlier generation is worthless, even if it isn't 0.
bool Texture::IsOnCard() const {
  return handle && Screen::Main().IsOpen() && generation == Screen::Main().Generation();
}

// Drawings have enough pixels for screens with two to four times the normal resolution. A texture looks
// smoothest and draws fastest if it has about as many pixels as it covers on the screen. On a normal screen,
// that is half of the file's width and height.
int Texture::SixthsNeeded() const {
  constexpr float USUAL_SIDE = 540, STILL_USUAL = 1.25f, UNSEEN_STRETCH = 1.1f;
  const ivec2 size = Screen::Main().Size();
  const float screenScale = static_cast<float>(std::min(size.x, size.y)) / USUAL_SIDE;
  // Up to a shorter side of 675 pixels, half size is enough.
  if (screenScale < STILL_USUAL) return WHOLE / 2;
  const float pixelsPerUnit = unitsHigh > 0 ? static_cast<float>(size.y) / unitsHigh : screenScale;
  // Accepts stretching by a tenth, then rounds up to whole sixths. With a shorter side of 810
  // pixels and a density of 2, 1.5 / 2.2 * 6 = 4.09 becomes 5 sixths.
  const float needed = pixelsPerUnit / (density * UNSEEN_STRETCH);
  return std::clamp(static_cast<int>(std::ceil(needed * WHOLE)), WHOLE / 2, WHOLE);
}

bool Texture::FitsScreen() const { return file.empty() || sixths == SixthsNeeded(); }

void Texture::Prepare() const {
  // While loading in the background, a texture of the wrong size is good enough, but one that
  // isn't on the card is still uploaded at once.
  const bool serves = IsOnCard() && (FitsScreen() || loadsInBackground.IsHeld());
  if (!serves && Screen::Main().IsOpen()) UploadToCard();
}

void Texture::DeleteFromCard() const {
  // Handles from an earlier window are only forgotten, since in the current one the same numbers
  // may belong to something else.
  if (IsOnCard()) {
    if (frame) glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &handle);
  }
  handle = frame = 0;
}

void Texture::UploadToCard() const {
  // Must come before generation is updated, or an old handle would pass for a current one and be
  // deleted.
  DeleteFromCard();
  generation = Screen::Main().Generation();
  sixths = SixthsNeeded();
  glGenTextures(1, &handle);
  glBindTexture(GL_TEXTURE_2D, handle);
  // If the texture is drawn much smaller, a mip level of half or a quarter of the size is used.
  if (shrinks) glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAX_LEVEL, 2);
  // A mipmap filter needs every level up to the maximum, so levels 0, 1 and 2 must all be uploaded
  // below.
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, shrinks ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  Wrap(repeating);
  const Pixels pixels = file.empty() ? Pixels(Picture(width, height), GL_RGBA) : FinishReading();
  const Picture& picture = pixels.picture;
  opaque = pixels.isOpaque;
  Upload(picture, 0);
  if (shrinks) {
    const Picture half = Halved(picture);
    Upload(half, 1);
    Upload(Halved(half), 2);
  }
}

// Prepare comes first, because a new upload also deletes the framebuffer. A newly made one stays
// bound, but an existing one isn't bound here, so callers bind the result themselves.
unsigned Texture::PrepareTarget() const {
  Prepare();
  if (frame) return frame;
  glGenFramebuffers(1, &frame);
  glBindFramebuffer(GL_FRAMEBUFFER, frame);
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, handle, 0);
  return frame;
}

Picture Texture::Decode() const {
  try {
    return Picture::Load(file);
  } catch (const std::exception& error) {
    return Placeholder(error.what());
  }
}

Picture Texture::Placeholder(const char* reason) const {
  LogError("The picture {} is damaged: {}", file, reason);
  Picture picture(width ? width : 64, height ? height : 64);
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x)
      picture.Set(x, y, (x / 16 + y / 16) % 2 ? Color(1, 0, 1, 1) : Color(1, 1, 0, 1));
  return picture;
}

void Texture::Write(int x, int y, const Picture& part) {
  Prepare();
  if (!IsOnCard() || part.IsEmpty()) return;
  // The new part may be transparent, and the rest isn't checked again.
  opaque = false;
  glBindTexture(GL_TEXTURE_2D, handle);
  glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, part.width, part.height, PixelOrder(), GL_UNSIGNED_BYTE,
                  InPixelOrder(part).bytes.data());
}

Picture Texture::Read() const {
  // Decodes the file again at full size, since the card may hold a smaller version.
  if (!file.empty()) return Decode();
  if (!IsOnCard()) return {};
  Picture picture(width, height);
  glBindFramebuffer(GL_FRAMEBUFFER, PrepareTarget());
  glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, picture.bytes.data());
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  return picture;
}

void Texture::SetRepeating(bool on) const {
  if (on == repeating) return;
  // Remembered even if the texture isn't on the card, because UploadToCard applies it later.
  repeating = on;
  if (!IsOnCard()) return;
  glBindTexture(GL_TEXTURE_2D, handle);
  Wrap(on);
}

}  // namespace qv
