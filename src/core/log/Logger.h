#pragma once

#include <stdexcept>

#include "core/log/LogLevel.h"
#include "platform/base/Event.h"

namespace qv {

// The log of the game's own foundations. Its lines go to whoever listens to the events; where nobody does,
// development builds write them into the program's log.
class Logger {
 public:
  // Lines below this level are dropped.
  inline static LogLevel CurrentLogLevel = LogLevel::Info;

  inline static Event<const std::string&> OnLogInfo;
  inline static Event<const std::string&> OnLogWarning;
  inline static Event<const std::string&> OnLogError;

  template <class... Values>
  static void LogInfo(LogLevel level, std::string_view text, const Values&... values) {
    if (level >= CurrentLogLevel) Write(LogKind::NOTE, OnLogInfo, Format(text, values...));
  }
  template <class... Values>
  static void LogWarning(std::string_view text, const Values&... values) {
    if (CurrentLogLevel <= LogLevel::Warning) Write(LogKind::WARNING, OnLogWarning, Format(text, values...));
  }
  template <class... Values>
  static void LogError(std::string_view text, const Values&... values) {
    if (CurrentLogLevel <= LogLevel::Error) Write(LogKind::FAILURE, OnLogError, Format(text, values...));
  }

 private:
  static void Write(LogKind kind, Event<const std::string&>& listeners, const std::string& line) {
    if (listeners.HasListeners())
      listeners(line);
    else if (IS_DEVELOPMENT_BUILD)
      Log::Write(kind, line);
  }
};

// Data is newer than this program.
struct FutureDataException : std::runtime_error {
  template <class... Values>
  explicit FutureDataException(std::string_view text, const Values&... values)
      : std::runtime_error(Format(text, values...)) {}
};

// Data is missing.
struct NoDataException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace qv
