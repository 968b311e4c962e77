#pragma once

#include <array>
#include <string>
#include <string_view>

#include "platform/base/Math.h"
#include "platform/content/Resource.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

// What most of the game tells its developers. One switch silences all of it: the game does so when it has
// started, so that players' logs stay short. What must be heard all the same goes to the program's log.
class Debug {
 public:
  enum Priority { Low, Moderate, Important, Critical };

  inline static bool enableDebug = true;

  static void Log(std::string_view message);
  static void LogWarning(std::string_view message);
  static void LogError(std::string_view message);

  // Names who speaks, and colours what is said. Such lines are written only if their priority is switched on.
  static void Log(std::string_view message, std::string_view sender, Priority priority = Low);
  static void Log(std::string_view message, const Color& color, Priority priority = Low);
  static void Log(std::string_view message, const Color& color, std::string_view sender,
                  Priority priority = Low);

  // The mark in front of a line of this priority.
  static std::string GetColorPriority(Priority priority);
};

// Which priorities are written: "data/Priority".
class AssetPriority : public Resource {
 public:
  static void Describe(ClassDescription& is);

  std::array<bool, 4> priorities{true, true, true, true};
};

}  // namespace qv
