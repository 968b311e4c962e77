#include "platform/program/Program.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "platform/draw/Drawing.h"
#include "platform/interface/Pointers.h"
#include "platform/object/World.h"
#include "platform/program/TouchScript.h"
#include "platform/screen/FramePace.h"
#include "platform/screen/Screen.h"
#include "platform/sound/Sounds.h"
#include "platform/storage/Preferences.h"
#include "platform/touch/Touch.h"

namespace qv {

namespace {

using WallSeconds = std::chrono::duration<double>;

// After a hitch the game goes on from where it was instead of making up for it.
constexpr float LONGEST_FRAME = 0.1f;

void FollowSystem(World& world, const SDL_Event& event) {
  if (event.type == SDL_QUIT) world.Quit();
  if (event.type != SDL_WINDOWEVENT) return;
  bool leaves =
      event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_HIDDEN;
  bool returns =
      event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN;
  if (leaves && !world.IsPaused()) {
    world.Pause(true);
    Preferences::All().Save();
  } else if (returns && world.IsPaused()) {
    world.Pause(false);
  }
}

}  // namespace

int Program::Run(const std::function<void(World&)>& begin) {
  Screen& screen = Screen::Main();
  if (!options.window)
    screen.SetSize(options.size);
  else if (!screen.Open(title, options.size))
    return 1;

  auto now = std::chrono::system_clock::now().time_since_epoch().count();
  World world(options.seed.value_or(static_cast<std::uint64_t>(now)));
  Owner listener;
  screen.onSystemEvent.Subscribe(&listener, [&](const SDL_Event& event) { FollowSystem(world, event); });

  // These work from the first frame on, whether or not anybody has asked for them yet.
  world.Get<Touch>();
  world.Get<Pointers>();
  world.Get<Drawing>();
  if (options.sound) world.Get<Sounds>().SetOutput(OpenSpeakers());

  if (options.scene.empty())
    begin(world);
  else
    world.LoadScene(options.scene);
  PlayFrames(world);
  if (options.tree) std::fputs(world.Describe().c_str(), stdout);
  // A scene that could not be loaded leaves the empty one.
  return world.ActiveScene().name.empty() ? 1 : 0;
}

void Program::PlayFrames(World& world) {
  Screen& screen = Screen::Main();
  std::optional<TouchScript> script;
  if (!options.touches.empty()) {
    script = TouchScript::Read(options.touches);
    if (!script) return;
  }
  auto last = std::chrono::steady_clock::now();
  for (int frame = 1; !world.IsQuitAsked(); ++frame) {
    screen.Listen();
    if (script) script->Run(world);
    auto now = std::chrono::steady_clock::now();
    float passed = static_cast<float>(WallSeconds(now - last).count());
    last = now;
    world.Step(options.frameTime > 0 ? options.frameTime : std::clamp(passed, 0.001f, LONGEST_FRAME));
    if (frame == 1) world.Pause(false);

    bool isLast = (options.frames > 0 && frame >= options.frames) || world.IsQuitAsked() ||
                  (options.frames == 0 && script && script->IsOver());
    if (script)
      for (const std::string& path : script->TakePictures()) screen.SavePicture(path);
    if (isLast && !options.picture.empty()) screen.SavePicture(options.picture);
    screen.Show();
    if (isLast) return;
    if (options.frameTime == 0) world.Get<FramePace>().WaitForNextFrame();
  }
}

}  // namespace qv
