/*
 * Checks what three logging front ends, Debug, Debugger and Logger, write to the captured log, and
 * when they stay silent. A test logs something and then calls LastLine, which also empties the
 * log, so the next check starts afresh. Switches and filters are static, so tests put them back
 * after changing them.
 */
#include "core/RegisterCore.h"
#include "core/log/Debug.h"
#include "core/log/DebugController.h"
#include "core/log/Debugger.h"
#include "core/log/Logger.h"
#include "support/TestWorld.h"

namespace qv {

// Debugger takes the sender tag from the calling class, so this name appears as [SPEAKER] and is
// what the filters match.
struct Speaker {
  static void Say(std::string_view text, LogColor color = LogColor::None) { Debugger::LogInfo(text, color); }
};

namespace {

class LogsTest : public TestWorld {
 protected:
  LogsTest() { RegisterCore(); }
  // Returns the newest line and drops the rest; an empty string means nothing was logged since the
  // previous call.
  std::string LastLine() { return log.empty() ? "" : std::exchange(log, {}).back(); }
};

TEST_F(LogsTest, FormatsSenderAndPriority) {
  Debug::Log("x", "S", Debug::Moderate);
  EXPECT_EQ(LastLine(), "<color=yellow>)))) </color><color=white>S:</color> x");
  Debug::Log("x", Color(1, 0, 0, 1));
  EXPECT_EQ(LastLine(), "<color=green>)))) </color><color=#FF0000>x</color>");
  Debug::enableDebug = false;
  Debug::Log("x");
  Debug::LogError("x");
  // Switched back on before the check, since the flag is static and would silence later tests.
  Debug::enableDebug = true;
  EXPECT_EQ(LastLine(), "");
  EXPECT_FALSE(DebugController::Instance()->ShowLogs(DebugLogConfiguratorAsset::AudioLibrary));
}

TEST_F(LogsTest, NamesAndFiltersCallingClass) {
  Speaker::Say("ready");
  EXPECT_EQ(LastLine(),
            "<color=lime>[INFO] - </color><color=lime><color=lime>[SPEAKER] - </color></color>"
            "<color=lime>ready</color>");
  Debugger::SetTypesExcluded({"Speaker"});
  Speaker::Say("ready");
  EXPECT_EQ(LastLine(), "");
  // Allowing the type also lifts its exclusion, as the red line below gets through. The silence in
  // between comes from DisableDebugger.
  Debugger::SetTypesAllowed({"Speaker"});
  world.NewObject("Silence").Add<DisableDebugger>();
  Speaker::Say("ready");
  EXPECT_EQ(LastLine(), "");
  Debugger::Enabled = true;
  Speaker::Say("ready", LogColor::Red);
  EXPECT_THAT(LastLine(), testing::EndsWith("<color=red>ready</color>"));
  Debugger::SetTypesAllowed({});
}

TEST_F(LogsTest, ForwardsLoggerLinesToListeners) {
  Owner listener;
  std::string heard;
  Logger::OnLogWarning.Subscribe(&listener, [&](const std::string& line) { heard = line; });
  Logger::LogWarning("{0} of {1}", 1, 2);
  EXPECT_EQ(heard, "1 of 2");
  // A warning with a listener reaches that listener and not the log.
  EXPECT_EQ(LastLine(), "");
  Logger::LogInfo(LogLevel::Debug, "too small");
  EXPECT_EQ(LastLine(), "");
}

}  // namespace
}  // namespace qv
