#pragma once

#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "core/log/LogLevel.h"
#include "platform/object/Component.h"

namespace qv {

class EnumNames;

enum class LogStyle { Normal, Bold, Italics, BoldAndItalics };

// clang-format off
enum class LogColor {
  None, Black, Blue, Brown, Cyan, Darkblue, Green, Grey, Lightblue, Lime, Magenta, Maroon, Navy, Olive, Orange,
  Purple, Red, Silver, Teal, White, Yellow
};
// clang-format on
const EnumNames& NamesOf(LogColor);

// Developers' log for windows, input and the map. Each line names the class that wrote it.
class Debugger {
 public:
  using Caller = std::source_location;

  inline static bool Enabled = true;
  // Whether release builds write this log, too.
  inline static bool LogInMasterBuild = false;
  // Messages below this level are dropped.
  inline static LogLevel MinimumLevel = LogLevel::Verbose;

  static void LogVerbose(std::string_view message, LogColor color = LogColor::None,
                         LogStyle style = LogStyle::Normal, Caller caller = Caller::current()) {
    Log(LogLevel::Verbose, message, color, style, caller);
  }
  static void LogDebug(std::string_view message, LogColor color = LogColor::None,
                       LogStyle style = LogStyle::Normal, Caller caller = Caller::current()) {
    Log(LogLevel::Debug, message, color, style, caller);
  }
  static void LogInfo(std::string_view message, LogColor color = LogColor::None,
                      LogStyle style = LogStyle::Normal, Caller caller = Caller::current()) {
    Log(LogLevel::Info, message, color, style, caller);
  }
  static void LogWarning(std::string_view message, LogColor color = LogColor::None,
                         LogStyle style = LogStyle::Normal, Caller caller = Caller::current()) {
    Log(LogLevel::Warning, message, color, style, caller);
  }
  static void LogError(std::string_view message, LogColor color = LogColor::None,
                       LogStyle style = LogStyle::Normal, Caller caller = Caller::current()) {
    Log(LogLevel::Error, message, color, style, caller);
  }

  // Messages without a colour get the colour of their level.
  static void Log(LogLevel level, std::string_view message, LogColor color, LogStyle style, Caller caller);

  // Restrict logging to the given classes, or to all classes except the given ones. Each call cancels the
  // previous restriction.
  static void SetTypesAllowed(std::vector<std::string> classes);
  static void SetTypesExcluded(std::vector<std::string> classes);
  static bool TypeMustBeLogged(const std::string& className);

 private:
  inline static std::vector<std::string> typesAllowed;
  inline static std::vector<std::string> typesExcluded;
};

// Disables Debugger for the rest of the run.
class DisableDebugger : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override { Debugger::Enabled = false; }
};

}  // namespace qv
