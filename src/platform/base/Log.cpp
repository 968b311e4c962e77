#include "platform/base/Log.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <exception>
#include <map>
#include <mutex>
#include <utility>
#include <vector>

#include "platform/base/Worker.h"

namespace qv {

LogKind Log::printFrom = LogKind::NOTE;

namespace {

struct OtherThreads {
  std::mutex mutex;
  std::vector<std::pair<LogKind, std::string>> lines;
};

// Never destroyed, because a thread may still write to the log while the program exits.
OtherThreads& Others() {
  static auto& others = *new OtherThreads;
  return others;
}

std::map<int, Log::Listener>& Listeners() {
  static std::map<int, Log::Listener> listeners;
  return listeners;
}

void Notify(LogKind kind, const std::string& line) {
  auto listeners = Listeners();
  for (auto& [number, listener] : listeners) listener(kind, line);
}

// Replaces control characters with "?", since text from outside may contain terminal escape sequences. This
// covers ASCII and U+0080 to U+009F. Line breaks and tabs are kept, because the game uses them itself.
std::string WithoutControls(std::string line) {
  for (std::size_t i = 0; i < line.size(); ++i) {
    const auto sign = static_cast<unsigned char>(line[i]);
    const auto next = static_cast<unsigned char>(i + 1 < line.size() ? line[i + 1] : 0);
    if ((sign < ' ' && sign != '\n' && sign != '\t') || sign == 0x7f) line[i] = '?';
    if (sign == 0xc2 && next >= 0x80 && next < 0xa0) line.replace(i, 2, "?");
  }
  return line;
}

// File descriptors that the log writes to without blocking. Negative until Log::NeverBlock is called.
struct LogOutputs {
  int forNotes = -1;
  int forErrors = -1;
} logOutputs;

// Opens the terminal or pipe behind a standard stream again, without blocking. Setting O_NONBLOCK on the
// stream itself would also affect the other processes that share it. Returns the stream itself if it can't
// block or can't be reopened.
int ReopenNonBlocking(int stream) {
  struct stat about {};
  const bool mayStall = fstat(stream, &about) == 0 && (S_ISCHR(about.st_mode) || S_ISFIFO(about.st_mode));
  const std::string name = "/proc/self/fd/" + ToText(stream);
  const int own = mayStall ? open(name.c_str(), O_WRONLY | O_NONBLOCK | O_NOCTTY | O_CLOEXEC) : -1;
  return own >= 0 ? own : stream;
}

void Print(LogKind kind, const std::string& line) {
  const int output = kind == LogKind::NOTE ? logOutputs.forNotes : logOutputs.forErrors;
  if (output < 0) return void(std::fputs(line.c_str(), kind == LogKind::NOTE ? stdout : stderr));
  pollfd reader{output, POLLOUT, 0};
  if (poll(&reader, 1, 0) > 0) static_cast<void>(!write(output, line.data(), line.size()));
}

}  // namespace

void Log::NeverBlock() {
  logOutputs = {ReopenNonBlocking(STDOUT_FILENO), ReopenNonBlocking(STDERR_FILENO)};
  dup2(logOutputs.forErrors, STDERR_FILENO);  // libraries write to stderr directly
}

void Log::Write(LogKind kind, const std::string& line) {
  static constexpr const char* MARKS[] = {"", "Warning: ", "Error: "};
  if (kind >= printFrom) Print(kind, MARKS[static_cast<int>(kind)] + WithoutControls(line) + "\n");
  if (IsGameThread()) return Notify(kind, line);
  const std::lock_guard lock(Others().mutex);
  Others().lines.emplace_back(kind, line);
}

void Log::FlushOtherThreads() {
  std::unique_lock lock(Others().mutex);
  const auto lines = std::exchange(Others().lines, {});
  lock.unlock();
  for (const auto& [kind, line] : lines) Notify(kind, line);
}

int Log::Listen(Listener listener) {
  static int last = 0;
  Listeners()[++last] = std::move(listener);
  return last;
}

void Log::StopListening(int number) { Listeners().erase(number); }

void LogCaught(const char* place) {
  try {
    throw;
  } catch (const std::exception& error) {
    LogError("Exception in {}: {}", place, error.what());
  } catch (...) {
    LogError("Exception in {}: unknown error", place);
  }
}

}  // namespace qv
