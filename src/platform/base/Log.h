#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Text.h"

namespace qv {

enum class LogKind { NOTE, WARNING, ERROR };

// The program's log. Lines go to the terminal and to all listeners: the console in the developer panels, and
// the tests, which fail on an error that they didn't expect.
class Log {
 public:
  using Listener = std::function<void(LogKind kind, const std::string& line)>;

  static void Write(LogKind kind, const std::string& line);

  // Passes lines from other threads to the listeners. Called once a frame, so that listeners only ever run on
  // the game thread.
  static void FlushOtherThreads();

  // Adds a listener and returns the number to pass to StopListening.
  static int Listen(Listener listener);
  static void StopListening(int number);

  // The lowest severity that is printed. Listeners receive all lines.
  static LogKind printFrom;

  // For interactive play: from now on, logging never blocks the game, even if the terminal or pipe has
  // stalled. Lines that can't be written immediately are dropped.
  static void NeverBlock();
};

template <class... Values>
void LogNote(std::string_view pattern, const Values&... values) {
  Log::Write(LogKind::NOTE, Format(pattern, values...));
}

template <class... Values>
void LogWarning(std::string_view pattern, const Values&... values) {
  Log::Write(LogKind::WARNING, Format(pattern, values...));
}

template <class... Values>
void LogError(std::string_view pattern, const Values&... values) {
  Log::Write(LogKind::ERROR, Format(pattern, values...));
}

// Logs the exception that is being handled. `place` says where it was caught, such as "a tween". Call this
// from a catch block.
void LogCaught(const char* place);

// Calls a function. If it throws, logs the exception and returns normally.
template <class F>
void CatchAndLog(const char* place, F&& call) {
  try {
    call();
  } catch (...) {
    LogCaught(place);
  }
}

}  // namespace qv
