#pragma once

#include <memory>
#include <string>

#include "platform/base/Event.h"
#include "platform/base/Math.h"

union SDL_Event;

namespace qv {

class Picture;

// The game's window and everything that is drawn into it. Without a window it is just a size, so that the
// whole game runs headless. Pixels count from the lower left.
class Screen {
 public:
  // The one screen of the running program.
  static Screen& Main();

  Screen();
  Screen(const Screen&) = delete;
  Screen& operator=(const Screen&) = delete;
  ~Screen();

  // Opens a window that can be drawn into; size in pixels, before the desktop's scale. False if there is no
  // way to, with the reason in the log.
  bool Open(const std::string& title, ivec2 windowSize = {540, 960});
  void Close();
  bool IsOpen() const { return window != nullptr; }

  // The drawable area in pixels.
  ivec2 Size() const { return size; }
  // Resizes the window, or what stands in for one.
  void SetSize(ivec2 pixels);
  // Width by height.
  float Aspect() const { return static_cast<float>(size.x) / static_cast<float>(size.y); }
  // How many pixels lie in one unit of the desktop, in which the mouse is measured.
  float PixelsPerPoint() const { return pixelsPerPoint; }
  // The pixel at this place of the window, which the system counts from the upper left in units of the
  // desktop.
  vec2 PixelAt(vec2 windowPoint) const;

  // The size in pixels is another one now.
  Event<ivec2> onResized;

  // Hears everything that the system tells the program: fingers, keys, the wish to close the window.
  Event<const SDL_Event&> onSystemEvent;

  // The display has gone, as at the end of a session, perhaps in the middle of a frame. The program ends when
  // this returns; until then nothing may be drawn or closed.
  Event<> onLost;
  // Takes a display that no longer answers for lost, wherever the game waits for it. Signals may call this.
  static void GiveUpDisplay();

  // Takes in what the system has told since the last call. Once a frame, before the world's step.
  void Listen();
  // Returns as soon as there is something to take in, or when the time is over.
  void WaitForNews(int milliseconds) const;

  // Shows what was drawn since the last call.
  void Show();
  // Waits until the graphics card has finished everything, for measuring.
  void WaitUntilDrawn();

  // What has been drawn, as it stands now. Empty without a window.
  Picture Read() const;
  // The same into a PNG file. False, with the reason in the log, if that fails.
  bool SavePicture(const std::string& path) const;

  // The machine has no graphics card: its processor paints every pixel.
  bool IsPaintedByProcessor() const { return isPaintedByProcessor; }

  // Counts up with every window opened: whatever was made for an earlier one is lost.
  unsigned Generation() const { return generation; }

 private:
  void Measure();

  struct Window;
  std::unique_ptr<Window> window;
  ivec2 size{540, 960};
  float pixelsPerPoint = 1;
  bool isPaintedByProcessor = false;
  unsigned generation = 0;
};

}  // namespace qv
