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
