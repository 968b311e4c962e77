#include "platform/screen/Screen.h"

#include <SDL.h>
#include <SDL_image.h>
#include <SDL_syswm.h>
#include <epoxy/gl.h>
#include <sys/socket.h>
#include <wayland-client-core.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <stdexcept>
#include <string_view>

#include "platform/base/Log.h"
#include "platform/content/ContentFolder.h"
#include "platform/draw/Picture.h"
#include "platform/system/Memory.h"

namespace qv {

namespace {

constexpr int SHORTEST_SIDE = 320;  // anything smaller would be unreadable

bool HasDesktop() { return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen"; }

// Whether there is no display server. Older versions of SDL then draw offscreen, and newer ones fail. Only
// tests and tools may draw offscreen, and they request it explicitly.
bool LacksDisplay() {
  const char* wish = SDL_GetHint(SDL_HINT_VIDEODRIVER);
  return (!wish || !*wish) && (!SDL_GetCurrentVideoDriver() || !HasDesktop());
}

// The file descriptor of the connection to the display server.
std::atomic<int> connection = -1;
wl_display* waylandDisplay = nullptr;  // owned by SDL; null unless it uses Wayland

bool HasLostWayland() { return waylandDisplay && wl_display_get_error(waylandDisplay) != 0; }

void RememberConnection(SDL_Window* window) {
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  if (!SDL_GetWindowWMInfo(window, &about)) return;
  if (about.subsystem == SDL_SYSWM_WAYLAND) {
    waylandDisplay = about.info.wl.display;
    connection = wl_display_get_fd(waylandDisplay);
  }
  if (about.subsystem != SDL_SYSWM_X11) return;
  connection = ConnectionNumber(about.info.x11.display);
  // If the X server is gone, Xlib ends the program inside the call that notices it, and the clean-up may then
  // wait for the server forever. So save everything and exit here. On other systems, the window is just
  // closed.
  XSetIOErrorHandler([](Display*) -> int {
    LogWarning("Lost the connection to the X server, exiting");
    Screen::Main().onLost();
    std::_Exit(1);
  });
}

// Ignores X11 errors while this object exists. By default, the first request that the X server rejects ends
// the program. While errors are ignored, SDL can fall back to EGL if the server rejects GLX.
struct IgnoreX11Errors {
  XErrorHandler usual = XSetErrorHandler([](Display*, XErrorEvent*) -> int { return 0; });
  ~IgnoreX11Errors() { XSetErrorHandler(usual); }
};

// SDL's defaults are meant for full-screen games, but this game is one window among others.
void SetDesktopHints() {
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  // Under Wayland, newer versions of SDL would also leave scaling to the program. They set this hint
  // themselves, and only SDL_HINT_OVERRIDE takes precedence over that.
  SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
}

// Tells SDL the window's real size. A window manager may reject a size, for example for a maximised or a
// tiled window, but SDL assumes that it was accepted.
void SyncWindowSize(SDL_Window* window) {
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  if (!SDL_GetWindowWMInfo(window, &about) || about.subsystem != SDL_SYSWM_X11) return;
  XWindowAttributes real;
  if (!XGetWindowAttributes(about.info.x11.display, about.info.x11.window, &real)) return;
  SDL_SetWindowSize(window, real.width, real.height);
}

// The desktop's scale factor. Only X11 leaves scaling to each program; elsewhere windows are scaled
// automatically.
float DesktopScale() {
  Display* display = SDL_GetCurrentVideoDriver() == std::string_view("x11") ? XOpenDisplay(nullptr) : nullptr;
  if (!display) return 1;
  constexpr float USUAL_DPI = 96;
  const char* dpi = XGetDefault(display, "Xft", "dpi");
  const float scale = dpi ? std::strtof(dpi, nullptr) / USUAL_DPI : 1;
  XCloseDisplay(display);
  return std::clamp(scale, 1.0f, 2.0f);  // most pictures only have enough pixels for a scale of 2
}

// Applies the desktop's scale to a window size. Shrinks it without changing its shape if there is no room for
// the window and its title bar.
ivec2 FittedToDesktop(ivec2 size) {
  constexpr float FRAME = 48;
  SDL_Rect desktop;
  if (!HasDesktop() || SDL_GetDisplayUsableBounds(0, &desktop) != 0) return size;
  const float scale = DesktopScale();
  const vec2 room = vec2(desktop.w, desktop.h - FRAME * scale) / vec2(size);
  return glm::round(vec2(size) * std::min({scale, room.x, room.y}));
}

// Mesa's software renderers have "pipe" in their names, such as llvmpipe.
bool HasSoftwareRenderer() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name && std::string_view(name).find("pipe") != std::string_view::npos;
}

void ShowIcon(SDL_Window* window) {
  SDL_Surface* icon = IMG_Load(ContentFile("art/window/icon.png").c_str());
  if (!icon) return LogWarning("Cannot load the window icon: {}", IMG_GetError());
  SDL_SetWindowIcon(window, icon);
  SDL_FreeSurface(icon);
}

}  // namespace

struct Screen::Window {
  SDL_Window* window = nullptr;
  SDL_GLContext context = nullptr;
  ~Window() {
    if (context) SDL_GL_DeleteContext(context);
    if (window) SDL_DestroyWindow(window);
  }
};

Screen& Screen::Main() {
  static Screen screen;
  return screen;
}

Screen::Screen() = default;
Screen::~Screen() = default;

bool Screen::Open(const std::string& title, ivec2 windowSize) {
  Close();
  // From now on, large pictures are loaded. When one is freed, the system should get its memory back.
  ReturnLargeBlocksAtOnce();
  SetDesktopHints();
  const IgnoreX11Errors untilItIsOpen;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || LacksDisplay()) {
    LogError("Cannot open a window: {}",
             LacksDisplay() ? "no display found. To save a picture without one: SDL_VIDEODRIVER=offscreen "
                              "./play --frame-time 0.02 --frames 600 --picture game.png"
                            : SDL_GetError());
    return false;
  }
  auto opened = std::make_unique<Window>();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
  // The OpenGL library stays loaded until the program ends, because some drivers can't be unloaded together
  // with the window.
  if (SDL_GL_LoadLibrary(nullptr) != 0 && !SDL_GetHintBoolean(SDL_HINT_VIDEO_X11_FORCE_EGL, SDL_FALSE)) {
    // Without GLX, SDL must be told to use EGL before it starts. SDL_HINT_OVERRIDE also overrides the
    // player's own setting. Otherwise, that setting could cause an endless recursion here.
    SDL_SetHintWithPriority(SDL_HINT_VIDEO_X11_FORCE_EGL, "1", SDL_HINT_OVERRIDE);
    // An X server may restart when its last client disconnects, and reject new connections while it restarts.
    // This connection prevents that.
    const std::unique_ptr<Display, int (*)(Display*)> held(XOpenDisplay(nullptr), XCloseDisplay);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    return Open(title, windowSize);
  }
  windowSize = FittedToDesktop(windowSize);
  opened->window =
      SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, windowSize.x,
                       windowSize.y, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  if (opened->window) opened->context = SDL_GL_CreateContext(opened->window);
  if (!opened->context) {
    LogError(
        "Cannot open a window: {}. The game needs OpenGL ES 3.0. If the graphics card does not support it, "
        "try software rendering: LIBGL_ALWAYS_SOFTWARE=1 ./play",
        SDL_GetError());
    return false;
  }
  if (HasDesktop()) {
    RememberConnection(opened->window);
    SDL_StopTextInput();  // an input method might swallow keys
    SDL_SetWindowMinimumSize(opened->window, SHORTEST_SIDE, SHORTEST_SIDE);
    ShowIcon(opened->window);
  }
  // With vertical sync under Wayland, SDL waits for the compositor's reply to each frame, and would wait
  // forever if the compositor is gone. FramePace limits the frame rate anyway.
  SDL_GL_SetSwapInterval(SDL_GetCurrentVideoDriver() == std::string_view("wayland") ? 0 : 1);
  usesSoftwareRendering = HasSoftwareRenderer();
  window = std::move(opened);
  ++generation;
  Measure();
  return true;
}

void Screen::Close() { window.reset(); }

void Screen::DisconnectFromDisplay() { shutdown(connection, SHUT_RDWR); }

void Screen::SetSize(ivec2 pixels) {
  pixels = glm::max(pixels, ivec2(1));
  if (window) {
    // An offscreen window can't be resized, so it is opened again.
    if (!HasDesktop()) {
      if (pixels != size) Open(SDL_GetWindowTitle(window->window), pixels);
      // Drop the old window's events, which would make the game think that it was hidden.
      return SDL_FlushEvent(SDL_WINDOWEVENT);
    }
    ivec2 points = glm::round(vec2(pixels) / pixelsPerPoint);
    SDL_SetWindowSize(window->window, points.x, points.y);
    SyncWindowSize(window->window);
    return Measure();
  }
  if (pixels == size) return;
  size = pixels;
  onResized(size);
}

void Screen::Measure() {
  ivec2 now, points;
  SDL_GL_GetDrawableSize(window->window, &now.x, &now.y);
  SDL_GetWindowSize(window->window, &points.x, &points.y);
  // A minimised window has no size, so keep the last one.
  if (now.x < 1 || now.y < 1) return;
  pixelsPerPoint = static_cast<float>(now.x) / static_cast<float>(std::max(points.x, 1));
  if (now == size) return;
  size = now;
  onResized(size);
}

vec2 Screen::PixelAt(vec2 windowPoint) const {
  return {windowPoint.x * pixelsPerPoint, static_cast<float>(size.y) - windowPoint.y * pixelsPerPoint};
}

void Screen::Listen() {
  if (!window) return;
  SDL_Event event;
  // If the compositor is gone, don't poll for events: the library that draws the title bar would wait for it
  // forever.
  while (!HasLostWayland() && SDL_PollEvent(&event)) {
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Measure();
    onSystemEvent(event);
  }
  if (HasLostWayland()) onSystemEvent(SDL_Event{.type = SDL_QUIT});
}

void Screen::WaitForEvents(int milliseconds) const {
  if (!HasLostWayland()) SDL_WaitEventTimeout(nullptr, milliseconds);
}

void Screen::Show() {
  if (window) SDL_GL_SwapWindow(window->window);
}

void Screen::WaitUntilDrawn() {
  if (window) glFinish();
}

Picture Screen::Read() const {
  if (!window) return {};
  Picture picture(size.x, size.y);
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  glReadPixels(0, 0, size.x, size.y, GL_RGBA, GL_UNSIGNED_BYTE, picture.bytes.data());
  // Make the picture opaque, whatever the alpha channel of the window contains.
  for (std::size_t i = 3; i < picture.bytes.size(); i += 4) picture.bytes[i] = 255;
  return picture;
}

bool Screen::SavePicture(const std::string& path) const {
  try {
    if (!window)
      throw std::runtime_error("there is no window. Instead of --headless, use SDL_VIDEODRIVER=offscreen");
    Read().Save(path);
    return true;
  } catch (const std::exception& error) {
    LogError("Cannot save the picture {}: {}", path, error.what());
    return false;
  }
}

}  // namespace qv
