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

constexpr int SHORTEST_SIDE = 320;  // below it nothing can be read

bool HasDesktop() { return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen"; }

// Where there is no display, older libraries draw for nobody, and newer ones refuse. The former is for tests
// and tools, which ask for it.
bool LacksDisplay() {
  const char* wish = SDL_GetHint(SDL_HINT_VIDEODRIVER);
  return (!wish || !*wish) && (!SDL_GetCurrentVideoDriver() || !HasDesktop());
}

// The descriptor of the connection to the display.
std::atomic<int> connection = -1;
wl_display* waylandDisplay = nullptr;  // the library's own, while it uses one

bool HasWaylandGone() { return waylandDisplay && wl_display_get_error(waylandDisplay) != 0; }

void FollowDisplay(SDL_Window* window) {
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  if (!SDL_GetWindowWMInfo(window, &about)) return;
  if (about.subsystem == SDL_SYSWM_WAYLAND) {
    waylandDisplay = about.info.wl.display;
    connection = wl_display_get_fd(waylandDisplay);
  }
  if (about.subsystem != SDL_SYSWM_X11) return;
  connection = ConnectionNumber(about.info.x11.display);
  // X11 ends the program from within whatever call finds the display gone, with a clean-up that may wait for
  // it without end. Others have the window closed.
  XSetIOErrorHandler([](Display*) -> int {
    LogWarning("The display has gone, and the game ends with it");
    Screen::Main().onLost();
    std::_Exit(1);
  });
}

// X11 would end the program at the first wish that a display refuses. If that is GLX, the library takes EGL.
struct Patience {
  XErrorHandler usual = XSetErrorHandler([](Display*, XErrorEvent*) -> int { return 0; });
  ~Patience() { XSetErrorHandler(usual); }
};

// The library's defaults are those of a game that fills the screen; this is one window among others.
void BeAGoodNeighbour() {
  SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
  SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
  SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
  // Later ones would leave it to each program under Wayland, too, to grow with the desktop's scale. They set
  // this by themselves, and only this priority outdoes them.
  SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
}

// A window manager may refuse a size, as for a maximised window or one among tiles. The library takes it for
// granted until it is told what the display has.
void BelieveDisplay(SDL_Window* window) {
  SDL_SysWMinfo about;
  SDL_VERSION(&about.version);
  if (!SDL_GetWindowWMInfo(window, &about) || about.subsystem != SDL_SYSWM_X11) return;
  XWindowAttributes real;
  if (!XGetWindowAttributes(about.info.x11.display, about.info.x11.window, &real)) return;
  SDL_SetWindowSize(window, real.width, real.height);
}

// How much larger than usual the desktop shows everything. X11 leaves that to each program; elsewhere the
// window grows by itself.
float DesktopScale() {
  Display* display = SDL_GetCurrentVideoDriver() == std::string_view("x11") ? XOpenDisplay(nullptr) : nullptr;
  if (!display) return 1;
  constexpr float USUAL_DPI = 96;
  const char* dpi = XGetDefault(display, "Xft", "dpi");
  const float scale = dpi ? std::strtof(dpi, nullptr) / USUAL_DPI : 1;
  XCloseDisplay(display);
  return std::clamp(scale, 1.0f, 2.0f);  // few pictures are finer
}

// The same shape in the desktop's scale, made smaller if there is no room for it and its title bar.
ivec2 FittedToDesktop(ivec2 size) {
  constexpr float FRAME = 48;
  SDL_Rect desktop;
  if (!HasDesktop() || SDL_GetDisplayUsableBounds(0, &desktop) != 0) return size;
  const float scale = DesktopScale();
  const vec2 room = vec2(desktop.w, desktop.h - FRAME * scale) / vec2(size);
  return glm::round(vec2(size) * std::min({scale, room.x, room.y}));
}

// Mesa's name for it, whatever else it adds.
bool HasSoftwareRenderer() {
  const auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  return name && std::string_view(name).find("pipe") != std::string_view::npos;
}

void ShowIcon(SDL_Window* window) {
  SDL_Surface* icon = IMG_Load(ContentFile("art/window/icon.png").c_str());
  if (!icon) return LogWarning("The window goes without an icon: {}", IMG_GetError());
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
  ReturnLargeBlocksAtOnce();  // pictures come and go from here on
  BeAGoodNeighbour();
  const Patience untilItIsOpen;
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || LacksDisplay()) {
    LogError("No window can be opened: {}",
             LacksDisplay()
                 ? "there is no display. To see the game all the same: SDL_VIDEODRIVER=offscreen ./play "
                   "--frame-time 0.02 --frames 600 --picture game.png"
                 : SDL_GetError());
    return false;
  }
  auto opened = std::make_unique<Window>();
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
  // Held until the program ends: some drivers do not bear to be unloaded with the window.
  if (SDL_GL_LoadLibrary(nullptr) != 0 && !SDL_GetHintBoolean(SDL_HINT_VIDEO_X11_FORCE_EGL, SDL_FALSE)) {
    // Where there is no GLX at all, the library must hear of EGL before it begins. Only this priority outdoes
    // a player's own wish, with which this would go on for ever.
    SDL_SetHintWithPriority(SDL_HINT_VIDEO_X11_FORCE_EGL, "1", SDL_HINT_OVERRIDE);
    // A display that its last user leaves may begin anew, and takes nobody meanwhile.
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
        "No window can be opened: {}. The game needs OpenGL ES 3.0. Where the graphics do not offer it, "
        "LIBGL_ALWAYS_SOFTWARE=1 ./play draws without them",
        SDL_GetError());
    return false;
  }
  if (HasDesktop()) {
    FollowDisplay(opened->window);
    SDL_StopTextInput();  // an input method would keep keys to itself
    SDL_SetWindowMinimumSize(opened->window, SHORTEST_SIDE, SHORTEST_SIDE);
    ShowIcon(opened->window);
  }
  // Under Wayland the library waits for the display's word on each frame, and without end if that has gone.
  // FramePace keeps the pace all the same.
  SDL_GL_SetSwapInterval(SDL_GetCurrentVideoDriver() == std::string_view("wayland") ? 0 : 1);
  isPaintedByProcessor = HasSoftwareRenderer();
  window = std::move(opened);
  ++generation;
  Measure();
  return true;
}

void Screen::Close() { window.reset(); }

void Screen::GiveUpDisplay() { shutdown(connection, SHUT_RDWR); }

void Screen::SetSize(ivec2 pixels) {
  pixels = glm::max(pixels, ivec2(1));
  if (window) {
    // An invisible window keeps the drawing area that it was opened with.
    if (!HasDesktop()) {
      if (pixels != size) Open(SDL_GetWindowTitle(window->window), pixels);
      return SDL_FlushEvent(SDL_WINDOWEVENT);  // the game has not been hidden with the old one
    }
    ivec2 points = glm::round(vec2(pixels) / pixelsPerPoint);
    SDL_SetWindowSize(window->window, points.x, points.y);
    BelieveDisplay(window->window);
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
  // A window folded away has no size; the game keeps the last one.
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
  // Whoever draws the title bar would listen without end to a display that has gone.
  while (!HasWaylandGone() && SDL_PollEvent(&event)) {
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) Measure();
    onSystemEvent(event);
  }
  if (HasWaylandGone()) onSystemEvent(SDL_Event{.type = SDL_QUIT});
}

void Screen::WaitForNews(int milliseconds) const {
  if (!HasWaylandGone()) SDL_WaitEventTimeout(nullptr, milliseconds);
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
  // What lies behind the window is none of the picture's business.
  for (std::size_t i = 3; i < picture.bytes.size(); i += 4) picture.bytes[i] = 255;
  return picture;
}

bool Screen::SavePicture(const std::string& path) const {
  try {
    Read().Save(path);
    return true;
  } catch (const std::exception& error) {
    LogError("The picture {} cannot be saved: {}", path, error.what());
    return false;
  }
}

}  // namespace qv
