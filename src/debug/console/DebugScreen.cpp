/*
 * Collects log messages in a list as they arrive and draws them as a console window with filters
 * and a search. Enabling the screen starts the listener and the drawing; a message then goes
 * through TypeOf and LogCallback into logsList, and UpdateFilteredLogs sets the visibility and the
 * counts again. The header's buttons change flags and lines that the rest of the same draw already
 * uses. The search is applied while drawing and leaves isVisible alone.
 */
#include "debug/console/DebugScreen.h"

#include <algorithm>
#include <exception>

#include "debug/DeveloperTools.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/panels/Panels.h"

namespace qv {

namespace {

struct LogFilter {
  bool DebugScreen::*isOn;
  std::vector<LogType> kinds;
};

// The first type of a row is also the index of its count and label. A type that is missing here
// would stay visible with no way to hide it, and one in two rows would follow the later row.
const LogFilter LOG_FILTERS[] = {{&DebugScreen::showInfoLogs, {LogType::Log, LogType::Assert}},
                                 {&DebugScreen::showWarningLogs, {LogType::Warning}},
                                 {&DebugScreen::showExceptionLogs, {LogType::Exception}},
                                 {&DebugScreen::showErrorLogs, {LogType::Error}}};

// An exception is current only inside a catch block, so an error counts as an Exception if it is
// logged while one is being handled.
LogType TypeOf(LogKind kind) {
  if (kind != LogKind::ERROR) return kind == LogKind::NOTE ? LogType::Log : LogType::Warning;
  return std::current_exception() ? LogType::Exception : LogType::Error;
}

std::string WithoutMarkup(std::string text) {
  // "<color=" has no closing bracket so that it matches any colour: "<color=red>Hi</color>" first
  // loses 11 characters, then "</color>". If the ">" is missing, the rest of the text is erased,
  // which also ends the loop.
  for (const char* tag : {"<b>", "</b>", "<color=", "</color>"})
    for (std::size_t begin; (begin = text.find(tag)) != text.npos;)
      text.erase(begin, std::min(text.find('>', begin), text.size()) - begin + 1);
  return text;
}

}  // namespace

std::string LogInfo::LogTypeLabel() const {
  // Indexed by LogType, so the order must match the enum.
  static constexpr const char* NAMES[] = {"Error", "Assert", "Warning", "Log", "Exception"};
  return Format("[{}]:", NAMES[static_cast<int>(type)]);
}

// Searches the detailed text even if the line is collapsed, so a frame number can be found too.
// Trimming only decides whether the search is blank; spaces around a word still count.
bool LogInfo::CanDrawLogInfo(const std::string& searchText) const {
  return isVisible && (Trimmed(searchText).empty() ||
                       ToLower(DetailedLog()).find(ToLower(searchText)) != std::string::npos);
}

void LogInfo::DrawLogInfo(Panels& panels) const {
  using enum Panels::Tint;
  static constexpr Panels::Tint TINTS[] = {RED, PLAIN, YELLOW, PLAIN, RED};
  panels.Text(LogTypeLabel() + " " + WithoutMarkup(isExpanded ? DetailedLog() : ShortLog()),
              TINTS[static_cast<int>(type)]);
}

void DebugScreen::Describe(ClassDescription& is) {
  is.Named("DebugScreen");
  is.Field("isMinimized", &DebugScreen::isMinimized);
  is.Field("isVisible", &DebugScreen::isVisible);
  is.Field("logTypeLabels", &DebugScreen::logTypeLabels);
}

void DebugScreen::WhenCreated() {
  if (DeveloperTools::AreOn()) return;
  Object().SetActive(false);
  Object().Destroy();
}

void DebugScreen::WhenEnabled() {
  Listen();
  Panels::Current().onDraw.Subscribe(&whileEnabled, [this] { Draw(); });
  Panels::Current().onFunctionKey.Subscribe(&whileEnabled, [this](int key) {
    // Comparing gives true only for the matching key, so other keys leave both flags as they are.
    isVisible ^= key == 1;
    isMinimized ^= key == 2;
  });
}

void DebugScreen::WhenDisabled() {
  Log::StopListening(listening);
  whileEnabled.EndAllOwned();
}

// ---- Messages ----

void DebugScreen::Listen() {
  // Without this, Restart would add a second listener and record each message twice.
  Log::StopListening(listening);
  listening = Log::Listen([this](LogKind kind, const std::string& line) {
    const Clock& clock = GetWorld().clock;
    LogCallback(line, Format("In frame {}, after {} s", clock.frame, std::lround(clock.realTime)),
                TypeOf(kind));
  });
}

void DebugScreen::LogCallback(const std::string& condition, const std::string& stackTrace, LogType logType) {
  logsList.push_back({condition, stackTrace, logType});
  // A new message starts as visible, so the filters must be applied again to hide it if its type
  // is off.
  UpdateFilteredLogs();
}

void DebugScreen::UpdateFilteredLogs() {
  for (const auto& [isOn, kinds] : LOG_FILTERS)
    logTypesCount[static_cast<int>(kinds.front())] = SetLogsShowState(this->*isOn, kinds);
}

int DebugScreen::SetLogsShowState(bool showState, const std::vector<LogType>& logTypes) {
  int count = 0;
  for (LogInfo& line : logsList) {
    if (std::ranges::find(logTypes, line.type) == logTypes.end()) continue;
    line.isVisible = showState;
    ++count;
  }
  return count;
}

// ---- Window ----

void DebugScreen::Draw() {
  if (!isVisible) return;
  Panels& panels = Panels::Current();
  panels.Window("Console", {.width = isMinimized ? 0.8f : 1}, [&] {
    DrawConsoleHeader(panels);
    // Checked after the header, because its button may just have changed this.
    if (isMinimized) return;
    panels.Scroll("Lines", {0, 0.75f}, [&] { DrawConsoleContents(panels); });
    DrawConsoleFooter(panels);
  });
}

void DebugScreen::DrawConsoleHeader(Panels& panels) {
  const auto pressed = [&](const char* label) { return panels.Beside(), panels.Button(label); };
  if (panels.Button("Off")) isVisible = false;
  isMinimized ^= pressed("Max//Min");
  for (const auto& [isOn, kinds] : LOG_FILTERS) {
    panels.Beside();
    const int count = logTypesCount[static_cast<int>(kinds.front())];
    if (panels.Toggle(Format("[{}] {}", count, GetLogLabel(kinds.front())), this->*isOn))
      UpdateFilteredLogs();
  }
  if (isMinimized) return;
  for (const bool expands : {true, false})
    if (pressed(expands ? "[ + ]" : "[ - ]"))
      for (LogInfo& line : logsList) line.isExpanded = expands;
  if (pressed("Clear")) {
    // The counts are stored separately and would keep their old values.
    logsList.clear();
    UpdateFilteredLogs();
  }
  if (pressed("Restart")) Listen();
}

void DebugScreen::DrawConsoleContents(Panels& panels) {
  for (LogInfo& line : logsList) {
    if (!line.CanDrawLogInfo(searchText)) continue;
    line.isExpanded ^= panels.Button(line.isExpanded ? "[ - ]" : "[ + ]");
    panels.Beside();
    line.DrawLogInfo(panels);
  }
}

void DebugScreen::DrawConsoleFooter(Panels& panels) {
  panels.Text("Search:");
  panels.Beside();
  if (panels.Field("searchField", tempSearchText, 40)) searchText = tempSearchText;
}

}  // namespace qv
