#include <gtest/gtest.h>

#include "platform/base/Log.h"

namespace qv {

// Text from a server must not control the terminal that shows the log.
TEST(Log, RemovesControlCharactersFromTerminalOutput) {
  std::string heard;
  const int listening = Log::Listen([&](LogKind, const std::string& line) { heard = line; });
  testing::internal::CaptureStderr();
  const std::string line =
      "a\x1b[2J\b\x7f\xc2\x9b"
      "31m\tñ é\nb";
  LogWarning("{}", line);
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "Warning: a?[2J???31m\tñ é\nb\n");
  EXPECT_EQ(heard, line);
  Log::StopListening(listening);
}

}  // namespace qv
