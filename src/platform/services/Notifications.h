#pragma once

#include <array>
#include <string>
#include <vector>

#include "platform/system/Calendar.h"

namespace qv {

// What the device is to tell the player while the game is away: a schedule in the player's folder. It is
// written at once, since the game may not see another frame.
class Notifications : public WorldPart {
 public:
  struct Notification {
    int id = 0;
    std::string title;
    std::string message;
    std::array<int, 4> color{255, 255, 255, 255};  // behind the small icon
    bool sound = true;
    bool vibrate = true;
    bool lights = true;
    std::string bigIcon{};
    bool isExact = false;  // else the device may put it off a little
  };
  struct Entry {
    Notification notification;
    UtcTime due;
  };

  explicit Notifications(World& world) : world(world) {}

  // Takes the place of one with the same id. False if the schedule cannot be written.
  bool Send(const Notification& notification, std::chrono::seconds delay);
  void Cancel(int id);
  // By their ids.
  std::vector<Entry> Scheduled() const;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  World& world;
};

}  // namespace qv
