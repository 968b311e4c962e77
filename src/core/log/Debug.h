#pragma once

#include <array>
#include <string>
#include <string_view>

#include "platform/base/Math.h"
#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// Log for developers, used by most of the game. It is disabled for players, to keep their logs short. For
// messages that should also appear in players' logs, use LogWarning or LogError from platform/base/Log.h.
class Debug {
 public:
  enum Priority { Low, Moderate, Important, Critical };

  inline static bool enableDebug = true;

  static void Log(std::string_view message);
  static void LogWarning(std::string_view message);
  static void LogError(std::string_view message);

  // These overloads add the name of the sender, a colour, or both. They only write the message if its
  // priority is enabled.
  static void Log(std::string_view message, std::string_view sender, Priority priority = Low);
  static void Log(std::string_view message, const Color& color, Priority priority = Low);
  static void Log(std::string_view message, const Color& color, std::string_view sender,
                  Priority priority = Low);

  // Returns the coloured prefix of messages with this priority.
  static std::string GetColorPriority(Priority priority);
};

// Selects the priorities that are written to the log. Loaded from "data/Priority".
class AssetPriority : public Resource {
 public:
  static void Describe(ClassDescription& is);

  std::array<bool, 4> priorities{true, true, true, true};
};

}  // namespace qv
