#pragma once

#include <memory>
#include <string>

#include "platform/base/Hold.h"
#include "platform/base/Math.h"
#include "platform/content/Resource.h"

namespace qv {

class Picture;

// A picture in the memory of the graphics card, with premultiplied alpha. Without a window it still knows its
// size. Places on it count from the lower left, as uv do.
class Texture : public Resource {
 public:
  Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;
  ~Texture() override;

  int width = 0;
  int height = 0;
  mutable unsigned handle = 0;  // what the graphics card calls it; 0 without a window

  // A texture of these pixels, whose colours are already multiplied with their alpha.
  static std::unique_ptr<Texture> Make(const Picture& picture);
  // An empty, transparent one, to be filled by Write.
  static std::unique_ptr<Texture> Make(int width, int height);
  // One for a camera to draw into.
  static std::unique_ptr<Texture> MakeTarget(int width, int height);
  // The picture of this file, or a bright placeholder if it is damaged, with the reason in the log. Its
  // pixels are read when it is first drawn, unless they have been fetched ahead.
  static std::unique_ptr<Texture> Load(const std::string& file);

  // Call it once a frame: other threads read the files of all that is in use, and one picture at a time is
  // brought to the graphics card. True when all are there.
  static bool FetchAhead();
  // Frees the pixels of all files that have been neither found nor drawn on this visit (ResourceUse). The
  // textures themselves stay, and read their files again when they are wanted.
  static void GiveBackUnused();
  // While it is held no frame waits for what can come later: a picture that has never been there is left out,
  // and one that was read for another size of the window goes on as it is.
  static inline HoldCounter unhurried{"unhurried pictures"};

  // Replaces the part whose lower left corner is here.
  void Write(int x, int y, const Picture& part);

  // Its pixels as they are now. Slow; empty if they were never kept.
  Picture Read() const;

  // Beyond its edges it begins anew, instead of going on with its last pixels.
  void SetRepeating(bool on) const;

  // How many of its pixels make one unit of the drawing; the more, the fewer of them a window needs. Where
  // the screen is so many of these units high, its height counts, else its shorter side.
  void SetDensity(float pixels, float unitsOnScreen = 0) const {
    density = pixels;
    unitsHigh = unitsOnScreen;
  }

  // It is also drawn at less than half its size, and must be smooth there. Say so before it is first drawn.
  void SetShrinking() const { shrinks = true; }

  // True if nothing shows through it anywhere.
  bool IsOpaque() const { return opaque; }

 private:
  friend class GraphicsCard;

  struct Pixels;
  struct FileRead;

  void NoteUse() const;
  bool IsInUse() const;
  // One that went with an earlier window may be what covers the others, so it is waited for.
  bool IsLeftOut() const { return unhurried.IsHeld() && !file.empty() && !handle; }
  // How much of its file's width and height the screen can show.
  int SixthsNeeded() const;
  bool FitsScreen() const;
  void BeginReading(bool isInBackground) const;
  Pixels FinishReading() const;

  // Brings it to the graphics card if it is not there, or was there for an earlier window.
  void Prepare() const;
  void BringToCard() const;
  void LeaveCard() const;
  unsigned PrepareTarget() const;
  Picture Decode() const;
  Picture Placeholder(const char* reason) const;
  bool IsOnCard() const;

  std::string file;  // where its pixels come from, if not from code
  mutable std::unique_ptr<FileRead> reading;
  mutable float density = 1;
  mutable float unitsHigh = 0;  // 0 where the shorter side counts
  mutable bool opaque = false;
  mutable bool repeating = false;
  mutable bool shrinks = false;
  mutable int sixths = 0;           // see SixthsNeeded
  mutable unsigned frame = 0;       // the graphics card's name for it as a target
  mutable unsigned generation = 0;  // the screen's, when it was brought there
};

}  // namespace qv
