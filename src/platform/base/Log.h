#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "platform/base/Text.h"

namespace qv {

enum class LogKind { NOTE, WARNING, FAILURE };

// The one log of the program. Lines go to the terminal and to whoever listens: the console of the developer
// panels, and the tests, which fail on a failure that they did not expect.
class Log {
 public:
  using Listener = std::function<void(LogKind kind, const std::string& line)>;

  // Writes one line.
  static void Write(LogKind kind, const std::string& line);

  // Tells the listeners what other threads have written. Once a frame; they only ever hear the game's own
  // thread.
  static void TellOfOtherThreads();

  // Adds a listener and returns the number by which it is removed again.
  static int Listen(Listener listener);
  static void StopListening(int number);

  // Lines below this kind are not printed; listeners still get them.
  static LogKind printFrom;

  // For a game that somebody plays: from here on it never waits for whoever reads the log, and drops the
  // lines that are not taken at once.
  static void WaitForNobody();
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
  Log::Write(LogKind::FAILURE, Format(pattern, values...));
}

// Logs the exception being handled right now, with the place where it was caught.
void LogCaught(const char* place);

// Runs one call into the game so that an error in it is logged and the caller goes on.
template <class F>
void Contain(const char* place, F&& call) {
  try {
    call();
  } catch (...) {
    LogCaught(place);
  }
}

}  // namespace qv
