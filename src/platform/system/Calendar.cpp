#include "platform/system/Calendar.h"

#include <ctime>

namespace qv {

using namespace std::chrono;

namespace {

// Returns the time since the machine was started, including sleep. Unlike the date, this clock can't be
// changed.
nanoseconds UpTime() {
  timespec time;
  clock_gettime(CLOCK_BOOTTIME, &time);
  return seconds(time.tv_sec) + nanoseconds(time.tv_nsec);
}

}  // namespace

Calendar::Calendar(World& world) : world(world), start(system_clock::now()), upTimeAtStart(UpTime()) {}

UtcTime Calendar::Now() const {
  return simulatedTime || !isGuarded ? DeviceNow() : start + (UpTime() - upTimeAtStart);
}

UtcTime Calendar::DeviceNow() const {
  if (!simulatedTime) return system_clock::now();
  return simulatedTime->start +
         duration_cast<UtcTime::duration>(duration<double>(world.clock.realTime - simulatedTime->realTime));
}

void Calendar::SimulateTime(UtcTime now) { simulatedTime = {now, world.clock.realTime}; }

}  // namespace qv
