#pragma once

#include <memory>
#include <string>

#include "platform/base/Event.h"
#include "platform/base/Math.h"

union SDL_Event;

namespace qv {

class Picture;

// The game's window and what is drawn into it. In headless mode, there is no window and the screen only has a
// size. Pixels are counted from the lower left.
class Screen {
 public:
  // The program's only screen.
  static Screen& Main();

  Screen();
  Screen(const Screen&) = delete;
  Screen& operator=(const Screen&) = delete;
  ~Screen();

  // Opens a window. The size is in pixels, before the desktop's scale is applied. Logs the reason and returns
  // false if that fails.
  bool Open(const std::string& title, ivec2 windowSize = {540, 960});
  void Close();
  bool IsOpen() const { return window != nullptr; }

  // The drawable area in pixels.
  ivec2 Size() const { return size; }
  // Resizes the window. In headless mode, only the size changes.
  void SetSize(ivec2 pixels);
  // The aspect ratio: width divided by height.
  float Aspect() const { return static_cast<float>(size.x) / static_cast<float>(size.y); }
  // The number of pixels in one unit of the desktop. Mouse positions are measured in these units.
  float PixelsPerPoint() const { return pixelsPerPoint; }
  // Converts a position in the window to a pixel. The system counts positions from the upper left, in units
  // of the desktop.
  vec2 PixelAt(vec2 windowPoint) const;

  // Raised when the size in pixels has changed.
  Event<ivec2> onResized;

  // Raised for every event from the system: touches, keys, a request to close the window.
  Event<const SDL_Event&> onSystemEvent;

  // Raised when the connection to the X server is lost, for example at the end of a session. This may happen
  // in the middle of a frame. The program ends when the subscribers return. Until then, nothing may be drawn
  // or closed.
  Event<> onLost;
  // Disconnects from a display server that has stopped responding, so that the game no longer waits for it.
  // Signal handlers may call this.
  static void DisconnectFromDisplay();

  // Handles the system events that have arrived since the last call. Call it once a frame, before the world's
  // step.
  void Listen();
  // Waits for new events, but at most this long.
  void WaitForEvents(int milliseconds) const;

  // Displays what was drawn since the last call.
  void Show();
  // Waits until the graphics card has finished, for measurements.
  void WaitUntilDrawn();

  // Returns a copy of what has been drawn, or an empty picture in headless mode.
  Picture Read() const;
  // Saves what has been drawn as a PNG file. Logs the reason and returns false if that fails.
  bool SavePicture(const std::string& path) const;

  // Whether the processor draws every pixel (software rendering), because there is no usable graphics card.
  bool UsesSoftwareRendering() const { return usesSoftwareRendering; }

  // Increases with every window that is opened. Textures and buffers that were created for an earlier window
  // are lost.
  unsigned Generation() const { return generation; }

 private:
  void Measure();

  struct Window;
  std::unique_ptr<Window> window;
  ivec2 size{540, 960};
  float pixelsPerPoint = 1;
  bool usesSoftwareRendering = false;
  unsigned generation = 0;
};

}  // namespace qv
