/*
 * Filters a message by build, level and calling class, then writes it as one rich-text line. The
 * class name is cut out of the caller's function signature and checked against the allowed or
 * excluded names before it is turned to upper case for display. The level selects the tag, the
 * default colour and the kind of log entry from a table. The two class lists are shared static
 * state, and each setter clears the other's list.
 */
#include "core/log/Debugger.h"

#include <algorithm>

#include "platform/describe/Describe.h"

namespace qv {

namespace {

struct Level {
  const char* name;
  LogColor color;
  LogKind kind;
};

// Indexed by LogLevel, so the rows must keep the order of the enum from Verbose to Error.
constexpr Level LEVELS[] = {{"VERBOSE", LogColor::White, LogKind::NOTE},
                            {"DEBUG", LogColor::Cyan, LogKind::NOTE},
                            {"INFO", LogColor::Lime, LogKind::NOTE},
                            {"WARNING", LogColor::Yellow, LogKind::WARNING},
                            {"ERROR", LogColor::Red, LogKind::ERROR}};

std::string Rich(const std::string& text, LogColor color, LogStyle style = LogStyle::Normal) {
  std::string rich = color == LogColor::None ? text : Format("<color={}>{}</color>", NameOf(color), text);
  if (style == LogStyle::Italics || style == LogStyle::BoldAndItalics) rich = "<i>" + rich + "</i>";
  if (style == LogStyle::Bold || style == LogStyle::BoldAndItalics) rich = "<b>" + rich + "</b>";
  return rich;
}

// Returns the class name from a signature such as "virtual void qv::Door::Open(int)", or an empty string if
// the function is not a member.
std::string ClassOf(std::string_view function) {
  // The example above shrinks to "qv::Door::Open" after the next line, then to "qv::Door" and
  // finally to "Door".
  function = function.substr(0, function.find('('));
  // If there is no space, rfind returns npos, and adding 1 wraps to 0, which keeps the whole text.
  function = function.substr(function.rfind(' ') + 1);
  std::size_t end = function.rfind("::");
  if (end == function.npos) return "";
  function = function.substr(0, end);
  std::string name(function.substr(function.rfind(':') + 1));
  // For a free function directly in qv, the last part is the namespace and not a class.
  return name == "qv" ? "" : name;
}

}  // namespace

const EnumNames& NamesOf(LogColor) {
  // Listed in the same order as the values of LogColor.
  static const EnumNames names{"none",   "black",     "blue", "brown",   "cyan",   "darkblue", "green",
                               "grey",   "lightblue", "lime", "magenta", "maroon", "navy",     "olive",
                               "orange", "purple",    "red",  "silver",  "teal",   "white",    "yellow"};
  return names;
}

void Debugger::Log(LogLevel level, std::string_view message, LogColor color, LogStyle style, Caller caller) {
  if (!Enabled || !(IS_DEVELOPMENT_BUILD || LogInMasterBuild) || level < MinimumLevel) return;
  std::string sender = ClassOf(caller.function_name());
  if (!TypeMustBeLogged(sender)) return;
  // Levels above Error have no row, so they share the last one: Always (5) is limited to index 4.
  const Level& own = LEVELS[std::min(static_cast<int>(level), static_cast<int>(LogLevel::Error))];
  if (color == LogColor::None) color = own.color;
  std::ranges::transform(sender, sender.begin(), [](unsigned char c) { return std::toupper(c); });
  qv::Log::Write(own.kind, Rich(Format("[{}] - ", own.name), own.color) +
                               Rich(Rich("[" + sender + "] - ", color, style), color) +
                               Rich(std::string(message), color, style));
}

void Debugger::SetTypesAllowed(std::vector<std::string> classes) {
  typesAllowed = std::move(classes);
  typesExcluded.clear();
}

void Debugger::SetTypesExcluded(std::vector<std::string> classes) {
  typesExcluded = std::move(classes);
  typesAllowed.clear();
}

bool Debugger::TypeMustBeLogged(const std::string& className) {
  // A filled allowed list decides alone. Names must match exactly, including case, so a free
  // function with its empty name is dropped unless the list has an empty entry.
  if (!typesAllowed.empty()) return std::ranges::count(typesAllowed, className) > 0;
  return std::ranges::count(typesExcluded, className) == 0;
}

void DisableDebugger::Describe(ClassDescription& is) { is.Named("DisableDebugger"); }

}  // namespace qv
