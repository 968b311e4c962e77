#pragma once

#include <memory>
#include <string>

#include "platform/base/Hold.h"
#include "platform/base/Math.h"
#include "platform/content/Resource.h"

namespace qv {

class Picture;

// A picture in the memory of the graphics card, with premultiplied alpha. In headless mode, it only has a
// size. Positions are measured from the lower left, like uv.
class Texture : public Resource {
 public:
  Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;
  ~Texture() override;

  int width = 0;
  int height = 0;
  mutable unsigned handle = 0;  // the OpenGL texture; 0 if it isn't on the graphics card

  // Creates a texture with these pixels, which must have premultiplied alpha.
  static std::unique_ptr<Texture> Make(const Picture& picture);
  // Creates an empty, transparent texture, to be filled with Write.
  static std::unique_ptr<Texture> Make(int width, int height);
  // Creates a texture for a camera to draw into.
  static std::unique_ptr<Texture> MakeRenderTarget(int width, int height);
  // Loads the picture in this file. If it is damaged, logs the reason and returns a bright placeholder. The
  // pixels are read when the texture is first drawn, unless Preload has already read them.
  static std::unique_ptr<Texture> Load(const std::string& file);

  // Call this once a frame. Other threads read the files of all textures in use, and each call uploads at
  // most one of them. Returns true when all are on the graphics card.
  static bool Preload();
  // Frees the pixels of all textures from files that haven't been looked up or drawn on this visit (see
  // ResourceUse). The textures themselves stay valid, and read their files again when needed.
  static void ReleaseUnused();
  // While this is held, frames don't wait for pictures: one that isn't loaded is left out, and one that was
  // loaded for another window size is used as it is.
  static inline HoldCounter loadsInBackground{"pictures load in the background"};

  // Replaces a part of the texture, starting at this lower left corner.
  void Write(int x, int y, const Picture& part);

  // Returns the current pixels. This is slow. In headless mode, the result is empty unless the texture comes
  // from a file.
  Picture Read() const;

  // Repeats the texture beyond its edges instead of clamping it.
  void SetRepeating(bool on) const;

  // Sets the picture's resolution, in pixels per unit. A picture with more pixels than the window needs is
  // shrunk when it is loaded. unitsOnScreen is the height of the screen in units. If it is 0, the screen's
  // shorter side counts as 540 units long.
  void SetDensity(float pixels, float unitsOnScreen = 0) const {
    density = pixels;
    unitsHigh = unitsOnScreen;
  }

  // Adds mipmaps, so that the texture also looks smooth at less than half its size. Call this before it is
  // first drawn.
  void SetShrinking() const { shrinks = true; }

  // True if all of its pixels are opaque.
  bool IsOpaque() const { return opaque; }

 private:
  friend class GraphicsCard;

  struct Pixels;
  struct FileRead;

  void NoteUse() const;
  bool IsInUse() const;
  // True if the texture hasn't been loaded yet and is left out for now. A texture that was lost with an
  // earlier window is loaded immediately instead, because it may have to cover other things.
  bool IsLeftOut() const { return loadsInBackground.IsHeld() && !file.empty() && !handle; }
  // Returns the fraction of the file's width and height that the screen needs, in sixths.
  int SixthsNeeded() const;
  bool FitsScreen() const;
  void BeginReading(bool isInBackground) const;
  Pixels FinishReading() const;

  // Uploads the texture unless this window already has it in the right size.
  void Prepare() const;
  void UploadToCard() const;
  void DeleteFromCard() const;
  unsigned PrepareTarget() const;
  Picture Decode() const;
  Picture Placeholder(const char* reason) const;
  bool IsOnCard() const;

  std::string file;  // the file with its pixels; empty if they come from code
  mutable std::unique_ptr<FileRead> reading;
  mutable float density = 1;
  mutable float unitsHigh = 0;  // the height of the screen in units; see SetDensity
  mutable bool opaque = false;
  mutable bool repeating = false;
  mutable bool shrinks = false;
  mutable int sixths = 0;           // the size that was uploaded; see SixthsNeeded
  mutable unsigned frame = 0;       // the OpenGL framebuffer, if a camera draws into this texture
  mutable unsigned generation = 0;  // the screen's generation when the texture was uploaded
};

}  // namespace qv
