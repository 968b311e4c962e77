#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/Singleton.h"

namespace qv {

class Panels;

enum class LogType { Error, Assert, Warning, Log, Exception };

// A log message in the console.
struct LogInfo {
  std::string LogTypeLabel() const;
  std::string DetailedLog() const { return Format("{}\n<b>{}</b>", condition, stackTrace); }
  const std::string& ShortLog() const { return condition; }
  bool CanDrawLogInfo(const std::string& searchText) const;
  void DrawLogInfo(Panels& panels) const;

  std::string condition;
  std::string stackTrace;  // time and frame of the message
  LogType type = LogType::Log;
  bool isExpanded = false;
  bool isVisible = true;
};

// Shows the log on the screen, with a filter for each type of message and a search. F1 toggles it, F2
// collapses it to its header. Removes itself unless the developer tools are on.
class DebugScreen : public PersistentSingleton<DebugScreen> {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  void LogCallback(const std::string& condition, const std::string& stackTrace, LogType logType);
  void UpdateFilteredLogs();
  // Shows or hides all messages of these types, and returns their number.
  int SetLogsShowState(bool showState, const std::vector<LogType>& logTypes);
  const std::string& GetLogLabel(LogType logType) const {
    return logTypeLabels.at(static_cast<int>(logType));
  }

  std::vector<LogInfo> logsList;
  bool showInfoLogs = true;
  bool showWarningLogs = true;
  bool showExceptionLogs = true;
  bool showErrorLogs = true;
  bool isMinimized = true;
  bool isVisible = true;
  std::string searchText;
  // Number of messages by type, including hidden ones. A filter for several types stores their total under
  // the first one.
  std::array<int, 5> logTypesCount{};
  std::array<std::string, 5> logTypeLabels{"Err", "Assert", "Warn", "Info", "Exc"};

 private:
  void Listen();
  void Draw();
  void DrawConsoleHeader(Panels& panels);
  void DrawConsoleContents(Panels& panels);
  void DrawConsoleFooter(Panels& panels);

  std::string tempSearchText;  // applied when Return is pressed
  int listening = 0;
  Owner whileEnabled;
};

}  // namespace qv
