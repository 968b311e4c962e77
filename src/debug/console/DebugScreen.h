#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/Singleton.h"

namespace qv {

class Panels;

enum class LogType { Error, Assert, Warning, Log, Exception };

// One line of the log, as the console keeps it.
struct LogInfo {
  std::string LogTypeLabel() const;
  std::string DetailedLog() const { return Format("{}\n<b>{}</b>", condition, stackTrace); }
  const std::string& ShortLog() const { return condition; }
  bool CanDrawLogInfo(const std::string& searchText) const;
  void DrawLogInfo(Panels& panels) const;

  std::string condition;
  std::string stackTrace;  // when and where it was written
  LogType type = LogType::Log;
  bool isExpanded = false;
  bool isVisible = true;
};

// The log on the screen, with a filter for each kind of line and a search. F1 shows and hides it, F2 folds it
// to its head. Without the developers' switch it removes itself.
class DebugScreen : public PersistentSingleton<DebugScreen> {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override;

  void LogCallback(const std::string& condition, const std::string& stackTrace, LogType logType);
  void UpdateFilteredLogs();
  // Says how many lines there are of these kinds.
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
  // By kind; a filter counts at its first one, and also what it hides.
  std::array<int, 5> logTypesCount{};
  std::array<std::string, 5> logTypeLabels{"Err", "Assert", "Warn", "Info", "Exc"};

 private:
  void Listen();
  void Draw();
  void DrawConsoleHeader(Panels& panels);
  void DrawConsoleContents(Panels& panels);
  void DrawConsoleFooter(Panels& panels);

  std::string tempSearchText;  // counts from Return on
  int listening = 0;
  Owner whileEnabled;
};

}  // namespace qv
