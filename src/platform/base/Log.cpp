#include "platform/base/Log.h"

#include <cstdio>
#include <exception>
#include <map>
#include <mutex>
#include <utility>
#include <vector>

#include "platform/base/Worker.h"

namespace qv {

LogKind Log::printFrom = LogKind::NOTE;

namespace {

struct OtherThreads {
  std::mutex mutex;
  std::vector<std::pair<LogKind, std::string>> lines;
};

// Never destroyed: a thread may still write while the program ends.
OtherThreads& Others() {
  static auto& others = *new OtherThreads;
  return others;
}

std::map<int, Log::Listener>& Listeners() {
  static std::map<int, Log::Listener> listeners;
  return listeners;
}

void Tell(LogKind kind, const std::string& line) {
  auto listeners = Listeners();
  for (auto& [number, listener] : listeners) listener(kind, line);
}

// What was read from outside may hold signs that steer a terminal: the old ones, and those of UTF-8 from 0x80
// to 0x9f. Line breaks and tabs are our own.
std::string WithoutControls(std::string line) {
  for (std::size_t i = 0; i < line.size(); ++i) {
    const auto sign = static_cast<unsigned char>(line[i]);
    const auto next = static_cast<unsigned char>(i + 1 < line.size() ? line[i + 1] : 0);
    if ((sign < ' ' && sign != '\n' && sign != '\t') || sign == 0x7f) line[i] = '?';
    if (sign == 0xc2 && next >= 0x80 && next < 0xa0) line.replace(i, 2, "?");
  }
  return line;
}

}  // namespace

void Log::Write(LogKind kind, const std::string& line) {
  if (kind >= printFrom) {
    static constexpr const char* MARKS[] = {"", "Warning: ", "Error: "};
    std::fprintf(kind == LogKind::NOTE ? stdout : stderr, "%s%s\n", MARKS[static_cast<int>(kind)],
                 WithoutControls(line).c_str());
  }
  if (IsGameThread()) return Tell(kind, line);
  const std::lock_guard lock(Others().mutex);
  Others().lines.emplace_back(kind, line);
}

void Log::TellOfOtherThreads() {
  std::unique_lock lock(Others().mutex);
  const auto lines = std::exchange(Others().lines, {});
  lock.unlock();
  for (const auto& [kind, line] : lines) Tell(kind, line);
}

int Log::Listen(Listener listener) {
  static int last = 0;
  Listeners()[++last] = std::move(listener);
  return last;
}

void Log::StopListening(int number) { Listeners().erase(number); }

void LogCaught(const char* place) {
  try {
    throw;
  } catch (const std::exception& error) {
    LogError("In {}: {}", place, error.what());
  } catch (...) {
    LogError("In {}: unknown error", place);
  }
}

}  // namespace qv
