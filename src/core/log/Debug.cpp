/*
 * Writes developers' messages to the game's log while Debug::enableDebug is set. The plain
 * overloads check only that flag, whereas those with a sender or a colour also consult the
 * priority asset and put a coloured prefix before the text. The overload with both colours the
 * message first and leaves the check to the sender overload.
 */
#include "core/log/Debug.h"

#include <cstdio>

#include "platform/base/Log.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

bool IsWritten(Debug::Priority priority) {
  if (!Debug::enableDebug) return false;
  const auto* asset = Resources::All().Find<AssetPriority>("data/Priority");
  // Without the asset, every priority is written. A priority outside 0 to 3 makes at() throw.
  return !asset || asset->priorities.at(priority);
}

std::string Colored(std::string_view text, const Color& color) {
  // Fractions are cut off, not rounded: a channel of 0.5 gives 127, which is written as 7F.
  auto part = [](float channel) { return static_cast<unsigned>(channel * 255); };
  char code[32];
  std::snprintf(code, sizeof code, "#%02X%02X%02X", part(color.r), part(color.g), part(color.b));
  return Format("<color={}>{}</color>", code, text);
}

}  // namespace

void AssetPriority::Describe(ClassDescription& is) {
  is.Named("AssetPriority");
  is.Field("priorities", &AssetPriority::priorities);
}

void Debug::Log(std::string_view message) {
  if (enableDebug) LogNote("{}", message);
}

void Debug::LogWarning(std::string_view message) {
  // The qualifier is needed because this class's own LogWarning hides the function in the
  // namespace.
  if (enableDebug) qv::LogWarning("{}", message);
}

void Debug::LogError(std::string_view message) {
  if (enableDebug) qv::LogError("{}", message);
}

void Debug::Log(std::string_view message, std::string_view sender, Priority priority) {
  if (IsWritten(priority))
    LogNote("{}<color=white>{}:</color> {}", GetColorPriority(priority), sender, message);
}

void Debug::Log(std::string_view message, const Color& color, Priority priority) {
  if (IsWritten(priority)) LogNote("{}{}", GetColorPriority(priority), Colored(message, color));
}

void Debug::Log(std::string_view message, const Color& color, std::string_view sender, Priority priority) {
  Log(Colored(message, color), sender, priority);
}

std::string Debug::GetColorPriority(Priority priority) {
  static constexpr std::array COLORS{"green", "yellow", "red", "magenta"};
  return Format("<color={}>)))) </color>", COLORS.at(priority));
}

}  // namespace qv
