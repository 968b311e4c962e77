#pragma once

#include <stdexcept>

#include "core/log/LogLevel.h"
#include "platform/base/Event.h"

namespace qv {

// Log for a few core classes, such as Singleton. Each message is passed to the listeners of the matching
// event. If an event has no listeners, development builds write the message to the game's normal log.
class Logger {
 public:
  // Messages below this level are dropped.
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
    if (CurrentLogLevel <= LogLevel::Error) Write(LogKind::ERROR, OnLogError, Format(text, values...));
  }

 private:
  static void Write(LogKind kind, Event<const std::string&>& listeners, const std::string& line) {
    if (listeners.HasListeners())
      listeners(line);
    else if (IS_DEVELOPMENT_BUILD)
      Log::Write(kind, line);
  }
};

// For data that was written by a newer version of the game. Not thrown anywhere yet.
struct FutureDataException : std::runtime_error {
  template <class... Values>
  explicit FutureDataException(std::string_view text, const Values&... values)
      : std::runtime_error(Format(text, values...)) {}
};

// For missing data. Not thrown anywhere yet.
struct NoDataException : std::runtime_error {
  using std::runtime_error::runtime_error;
};

}  // namespace qv
