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

// The log of windows, input and map, for those who work on them: each line says which class wrote it.
class Debugger {
 public:
  using Caller = std::source_location;

  inline static bool Enabled = true;
  // Writes in every build, not only in those for development.
  inline static bool LogInMasterBuild = false;
  // Lines below this are dropped.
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

  // A line without a colour takes that of its level.
  static void Log(LogLevel level, std::string_view message, LogColor color, LogStyle style, Caller caller);

  // Lets only these classes write, or all but these; the later call holds.
  static void SetTypesAllowed(std::vector<std::string> classes);
  static void SetTypesExcluded(std::vector<std::string> classes);
  static bool TypeMustBeLogged(const std::string& className);

 private:
  inline static std::vector<std::string> typesAllowed;
  inline static std::vector<std::string> typesExcluded;
};

// Silences the Debugger for the rest of the run.
class DisableDebugger : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override { Debugger::Enabled = false; }
};

}  // namespace qv
