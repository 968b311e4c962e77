#include "platform/program/Program.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <thread>

#include "platform/base/Log.h"
#include "platform/base/Worker.h"
#include "platform/draw/Drawing.h"
#include "platform/draw/Texture.h"
#include "platform/interface/Pointers.h"
#include "platform/object/World.h"
#include "platform/program/Launcher.h"
#include "platform/program/TouchScript.h"
#include "platform/screen/FramePace.h"
#include "platform/screen/Screen.h"
#include "platform/sound/Sounds.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"
#include "platform/system/Calendar.h"
#include "platform/touch/Touch.h"

namespace qv {

namespace {

using WallSeconds = std::chrono::duration<double>;

// After a long delay, the game continues from where it was instead of catching up.
constexpr float LONGEST_FRAME = 0.1f;

// If the disk is slow, the window stays open for at most this long after the game has ended.
constexpr std::chrono::milliseconds LONGEST_STANDSTILL(800);

// Many delays in the game are counted in frames, such as the pause between two matches of a chain, so frames
// must be short.
constexpr float USUAL_FRAME = 1 / 60.0f;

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

// With a fixed frame length, the game must not depend on how long it takes to load pictures, so wait for
// them.
void WaitForTextures() {
  while (Texture::loadsInBackground.IsHeld() && !Texture::Preload())
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
}

// If drawing is slow, the game runs several short steps for each drawn frame, so that it plays the same on
// every machine. If the steps themselves are slow, for example while a scene is loaded, drawing comes first.
// While a finger is held, there are no extra steps: its position only changes once per drawn frame, so it
// would seem to rest in between.
void PlayLongFrame(World& world, float seconds) {
  constexpr WallSeconds TIME_FOR_STEPS(0.008);
  const auto begin = std::chrono::steady_clock::now();
  Drawing& drawing = world.Get<Drawing>();
  drawing.isBetweenFrames = true;
  for (; seconds > 1.5f * USUAL_FRAME; seconds -= USUAL_FRAME) {
    if (world.Get<Touch>().IsHeld() || std::chrono::steady_clock::now() - begin > TIME_FOR_STEPS) break;
    world.Step(USUAL_FRAME);
  }
  drawing.isBetweenFrames = false;
  world.Step(seconds);
}

// Runs the scripted player's steps and saves the screenshots that they request. A screenshot shows what the
// player has just seen. Taking it doesn't advance the clock, so the game runs the same without it.
void RunScriptAndTakeScreenshots(World& world, TouchScript& player) {
  player.Run();
  for (auto pictures = player.TakePictures(); !pictures.empty(); pictures = player.TakePictures()) {
    if (Screen::Main().IsOpen()) world.Get<Drawing>().Repaint();
    for (const std::string& path : pictures)
      if (Screen::Main().IsOpen()) Screen::Main().SavePicture(path);
    player.Run();
  }
}

// Saves everything before anything else is closed, no matter how the run ends. With a time limit, only the
// player's save file is certain to be on the disk when this returns. A slow disk may write the other files
// later.
void SaveAll(World& world, std::optional<std::chrono::milliseconds> timeout = {}) {
  const auto begin = std::chrono::steady_clock::now();
  world.EndGame();
  Preferences::All().Save();
  const auto passed = std::chrono::steady_clock::now() - begin;
  if (timeout) *timeout -= std::chrono::ceil<std::chrono::milliseconds>(passed);
  Files::WaitUntilWritten(timeout);
}

// Ends the program if closing takes too long once all files have been written. The display server, the sound
// server or a service may have stopped responding, and there is nothing left to lose. The next start waits a
// little longer than this for the lock on the player's folder.
std::jthread ExitAfterTimeout(int code) {
  return std::jthread([code](const std::stop_token& hasLeft) {
    constexpr std::chrono::seconds TIMEOUT(1);
    Files::WaitUntilWritten();
    std::mutex mutex;
    std::unique_lock lock(mutex);
    std::condition_variable_any().wait_for(lock, hasLeft, TIMEOUT, [] { return false; });
    if (!hasLeft.stop_requested()) std::_Exit(code);
  });
}

// With a scripted player, the date advances with the frames, and the script can skip time. The date is saved,
// so that it doesn't go back at the next start. With a seed, it begins on a fixed day, because the game
// depends on the date, for example for its offers.
constexpr const char* RECORDED_TIME = "recorded-time";
constexpr UtcTime FIRST_DAY = std::chrono::sys_days(std::chrono::March / 1 / 2024) + std::chrono::hours(12);

void ResumeRecordedTime(Calendar& calendar, bool hasSeed) {
  const std::chrono::seconds left(std::atoll(Files::Data().Read(RECORDED_TIME).value_or("").c_str()));
  calendar.SimulateTime(std::max(hasSeed ? FIRST_DAY : calendar.Now(), UtcTime(left)));
}

void KeepRecordedTime(const Calendar& calendar) {
  const auto now = std::chrono::ceil<std::chrono::seconds>(calendar.Now().time_since_epoch());
  Files::Data().Write(RECORDED_TIME, ToText(now.count()));
}

}  // namespace

Program::Program(std::string title, Options wishes) : title(std::move(title)), options(std::move(wishes)) {
  Launcher::OpenMissingStreams();
  if (options.window) Log::NeverBlock();
  if (!options.home.empty()) Files::Data().SetFolder(options.home);
}

int Program::Run(const std::function<void(World&)>& begin) {
  Launcher::ListenForEnd();
  const int code = Play(begin);
  if (!Worker::HasAbandonedTasks()) return code;
  Files::WaitUntilWritten();
  std::fflush(nullptr);
  std::_Exit(code);
}

int Program::Play(const std::function<void(World&)>& begin) {
  Screen& screen = Screen::Main();
  if (!options.window)
    screen.SetSize(options.size);
  else if (!screen.Open(title, options.size))
    return 1;

  std::jthread leaving;  // declared before the world, so that it also limits the time for destroying it
  auto now = std::chrono::system_clock::now().time_since_epoch().count();
  World world(options.seed.value_or(static_cast<std::uint64_t>(now)));
  world.clock.followsWallClock = options.frameTime == 0;
  Owner listener;
  screen.onSystemEvent.Subscribe(&listener, [&](const SDL_Event& event) { FollowSystem(world, event); });
  screen.onLost.Subscribe(&listener, [&] { SaveAll(world); });

  // Create these now, so that they work from the first frame on.
  world.Get<Touch>();
  world.Get<Pointers>();
  world.Get<Drawing>();
  if (options.sound) world.Get<Sounds>().SetOutput(OpenSpeakers());

  std::optional<TouchScript> script;
  if (!options.touches.empty()) {
    if (!script.emplace(world).Read(options.touches, options.start)) return 2;
    ResumeRecordedTime(world.Get<Calendar>(), options.seed.has_value());
  }

  if (options.scene.empty())
    begin(world);
  else
    world.LoadScene(options.scene);
  PlayFrames(world, script ? &*script : nullptr);

  // If the scene could not be loaded, the empty one is still active.
  int code = world.ActiveScene().name.empty() || hasLostPicture ? 1 : 0;
  const std::string tree = options.tree ? world.Describe() : "";
  std::optional<std::string> failure;
  if (script) {
    if (world.IsQuitRequested()) script->Run();  // the last steps may wait for the program to end
    KeepRecordedTime(world.Get<Calendar>());
    if (!script->HasFailed()) world.EndGame();  // errors during shutdown count, too
    failure = script->Finish();
    if (failure) code = 3;
  }
  SaveAll(world, LONGEST_STANDSTILL);
  std::fputs(tree.c_str(), stdout);
  std::fflush(stdout);
  if (failure) std::fputs(failure->c_str(), stderr);

  if (world.clock.followsWallClock) leaving = ExitAfterTimeout(code);
  screen.Close();
  if (options.sound)
    world.Get<Sounds>().SetOutput(std::make_unique<SilentOutput>());  // fades out what is still playing
  Files::WaitUntilWritten();
  return code;
}

void Program::PlayFrames(World& world, TouchScript* script) {
  Screen& screen = Screen::Main();
  auto last = std::chrono::steady_clock::now();
  for (int frame = 1; !world.IsQuitRequested(); ++frame) {
    screen.Listen();
    if (Launcher::WantsEnd()) world.Quit();
    if (options.frameTime > 0) WaitForTextures();
    if (script) RunScriptAndTakeScreenshots(world, *script);
    const bool isLast = frame == options.frames ||
                        (script && script->IsOver() && (options.frames == 0 || script->HasFailed()));
    world.Get<Drawing>().paints = (frame % options.drawEvery == 0 && !world.IsPaused()) || isLast;
    auto now = std::chrono::steady_clock::now();
    float passed = static_cast<float>(WallSeconds(now - last).count());
    last = now;
    if (options.frameTime > 0)
      world.Step(options.frameTime);
    else
      PlayLongFrame(world, std::clamp(passed, 0.001f, LONGEST_FRAME));
    if (frame == 1) world.Pause(false);

    if ((isLast || world.IsQuitRequested()) && !options.picture.empty())
      hasLostPicture = !screen.SavePicture(options.picture);
    if (world.Get<Drawing>().paints) screen.Show();
    if (isLast) return;
    if (options.frameTime == 0) world.Get<FramePace>().WaitForNextFrame();
  }
}

}  // namespace qv
