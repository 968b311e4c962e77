#pragma once

#include <array>
#include <string>
#include <vector>

#include "platform/system/Calendar.h"

namespace qv {

// The notifications that the device should show while the game isn't running: a schedule in the player's
// folder. It is written immediately, because the game may not get another frame.
class Notifications : public WorldSubsystem {
 public:
  struct Notification {
    int id = 0;
    std::string title;
    std::string message;
    std::array<int, 4> color{255, 255, 255, 255};  // background colour of the small icon
    bool sound = true;
    bool vibrate = true;
    bool lights = true;
    std::string bigIcon{};
    bool isExact = false;  // if false, the device may delay it a little
  };
  struct Entry {
    Notification notification;
    UtcTime due;
  };

  explicit Notifications(World& world) : world(world) {}

  // Replaces a notification with the same ID. Returns false if the schedule can't be written.
  bool Send(const Notification& notification, std::chrono::seconds delay);
  void Cancel(int id);
  // Returns the notifications sorted by their IDs.
  std::vector<Entry> Scheduled() const;

  Phase When() const override { return Phase::INPUT; }
  void Run() override {}

 private:
  World& world;
};

}  // namespace qv
