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

// Plain windows for developers, over everything else and in no scene. They are told anew in every frame, and
// a control answers in the call that shows it. Fingers on them do not reach the game.
//
//   panels.onDraw.Subscribe(this, [&] {
//     panels.Window("Lamp", {}, [&] {
//       if (panels.Button("Blink")) Start(Blink());
//     });
//   });
class Panels : public WorldPart {
 public:
  explicit Panels(World& world);
  ~Panels() override;
  static Panels& Current() { return World::Current().Get<Panels>(); }

  // The time for windows.
  Event<> onDraw;
  // F1 is 1.
  Event<int> onFunctionKey;

  // In parts of the screen, from its upper left.
  struct Placement {
    vec2 at{0, 0};
    vec2 pivot{0, 0};
    float width = 0;  // 0 for as wide as its content
    float mostHeight = 1;
    bool showsTitle = false;
  };
  void Window(const std::string& title, const Placement& place, const std::function<void()>& content);
  // A part of a window that scrolls; its size is in parts of the screen, a width of 0 takes what is left.
  void Scroll(const std::string& name, vec2 size, const std::function<void()>& content);

  // ---- Controls, one below the other; true if the developer has just used it ----
  enum class Tint { PLAIN, YELLOW, RED };
  void Text(const std::string& text, Tint tint = Tint::PLAIN);
  bool Button(const std::string& label, Tint tint = Tint::PLAIN);
  bool Toggle(const std::string& label, bool& isOn);
  bool Toolbar(const std::vector<std::string>& entries, int& chosen);
  // True at Return. The name is not shown.
  bool Field(const std::string& name, std::string& text, float letters);
  // The next control stands beside the last one, if there is room.
  void Beside() { isBeside = true; }
  void Separator();

  // Not in a window: a line in the world, as the main camera sees it, over all that is drawn. It begins with
  // a dot, and stays for so many seconds, or for one frame.
  void Line(vec3 from, vec3 to, const Color& color, float seconds = 0);

  // The keys belong to a field.
  bool IsTyping() const;
  // For recorded players: where the control or text of this label was in the last frame, once it is in reach.
  // The second of one label is "label#2".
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
  Ref<SceneObject> cover;  // what a finger on a window has touched
  std::vector<Rect> windows;
  std::vector<WorldLine> lines;
  std::map<std::string, int> timesLabelled;
  std::map<std::string, vec2> inReach;
  std::string wanted;            // is scrolled into sight
  std::vector<int> keysPressed;  // since the last frame
  std::vector<int> keysHeld;
  bool wasTouched = false;
  bool isBeside = false;
  Owner listener;
};

}  // namespace qv
