#include "platform/base/Log.h"

#include <cstdio>
#include <exception>
#include <map>

namespace qv {

LogKind Log::printFrom = LogKind::NOTE;

namespace {

std::map<int, Log::Listener>& Listeners() {
  static std::map<int, Log::Listener> listeners;
  return listeners;
}

}  // namespace

void Log::Write(LogKind kind, const std::string& line) {
  if (kind >= printFrom) {
    static constexpr const char* MARKS[] = {"", "Warning: ", "Error: "};
    std::fprintf(kind == LogKind::NOTE ? stdout : stderr, "%s%s\n", MARKS[static_cast<int>(kind)],
                 line.c_str());
  }
  auto listeners = Listeners();
  for (auto& [number, listener] : listeners) listener(kind, line);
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
