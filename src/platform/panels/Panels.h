#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/object/World.h"

struct ImGuiContext;
union SDL_Event;

namespace qv {

class PanelPainter;

// The developer panels: plain windows that are drawn over everything else and belong to no scene. This is an
// immediate-mode interface: windows are described again in every frame, and the call that shows a control
// also returns whether it was used. Touches on a window don't reach the game.
//
//   panels.onDraw.Subscribe(this, [&] {
//     panels.Window("Lamp", {}, [&] {
//       if (panels.Button("Blink")) Start(Blink());
//     });
//   });
class Panels : public WorldSubsystem {
 public:
  explicit Panels(World& world);
  ~Panels() override;
  static Panels& Current() { return World::Current().Get<Panels>(); }

  // Raised once a frame. Subscribers show their windows here.
  Event<> onDraw;
  // Raised with the number of the function key, for example 1 for F1.
  Event<int> onFunctionKey;

  // The position and size of a window, as fractions of the screen measured from the upper left.
  struct Placement {
    vec2 at{0, 0};
    vec2 pivot{0, 0};
    float width = 0;  // 0 to fit the content
    float maxHeight = 1;
    bool showsTitle = false;
  };
  void Window(const std::string& title, const Placement& place, const std::function<void()>& content);
  // A scrolling area in a window. Its size is given as fractions of the screen, and a width of 0 takes the
  // remaining space.
  void Scroll(const std::string& name, vec2 size, const std::function<void()>& content);

  // ---- Controls, one below the other. Each returns true if the developer has just used it ----
  enum class Tint { PLAIN, YELLOW, RED };
  void Text(const std::string& text, Tint tint = Tint::PLAIN);
  bool Button(const std::string& label, Tint tint = Tint::PLAIN);
  bool Toggle(const std::string& label, bool& isOn);
  bool Toolbar(const std::vector<std::string>& entries, int& chosen);
  // A text field that is this many letters wide. Returns true when Return is pressed. The name is not shown.
  bool Field(const std::string& name, std::string& text, float letters);
  // Puts the next control on the same line, if there is room.
  void Beside() { isBeside = true; }
  void Separator();

  // Draws a line in world space, as the main camera sees it, over everything else. It belongs to no window.
  // The line starts with a dot and stays for this many seconds, or for one frame if that is 0.
  void Line(vec3 from, vec3 to, const Color& color, float seconds = 0);

  // Whether a text field has the keyboard focus.
  bool IsTyping() const;
  // For scripted players: the position of the control or text with this label in the last frame. If it isn't
  // visible, this scrolls towards it and returns nothing. The second control with the same label is
  // "label#2".
  std::optional<vec2> PixelOf(const std::string& label);

  Phase When() const override { return Phase::DRAWING; }
  void Run() override;

 private:
  struct WorldLine {
    vec3 from, to;
    Color color;
    double until;
  };

  void TakeFingers();
  void TakeSystemEvent(const SDL_Event& event);
  void BeginFrame();
  void DrawLines();
  void Paint();
  bool Covers(vec2 pixel) const;
  std::string Place(const std::string& label, float width);
  void Note(const std::string& name);

  World& world;
  ImGuiContext* context;
  std::unique_ptr<PanelPainter> painter;
  Ref<SceneObject> cover;  // receives the touches on windows
  std::vector<Rect> windows;
  std::vector<WorldLine> lines;
  std::map<std::string, int> timesLabelled;
  std::map<std::string, vec2> inReach;
  std::string wanted;            // the label to scroll into view
  std::vector<int> keysPressed;  // since the last frame
  std::vector<int> keysHeld;
  bool wasTouched = false;
  bool isBeside = false;
  Owner listener;
};

}  // namespace qv
