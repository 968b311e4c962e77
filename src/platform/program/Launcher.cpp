#include "platform/program/Launcher.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <csignal>

#include "platform/screen/Screen.h"

namespace qv {

namespace {

std::atomic<bool> wantsEnd = false;

// The game handles the request in its next frame. The alarm is needed if the game is waiting for a display
// server that has stopped responding.
void RequestEnd(int) {
  constexpr unsigned TIMEOUT = 5;
  if (!wantsEnd.exchange(true)) alarm(TIMEOUT);
}

}  // namespace

void Launcher::OpenMissingStreams() {
  int lowestFree = open("/dev/null", O_RDWR);
  while (lowestFree >= 0 && lowestFree <= STDERR_FILENO) lowestFree = open("/dev/null", O_RDWR);
  close(lowestFree);
}

void Launcher::ListenForEnd() {
  for (const int signal : {SIGINT, SIGTERM, SIGHUP})
    // Signals that were ignored at the start stay ignored, as with nohup.
    if (std::signal(signal, RequestEnd) == SIG_IGN) std::signal(signal, SIG_IGN);
  std::signal(SIGALRM, [](int) { Screen::DisconnectFromDisplay(); });
  // Writing to a closed stream must not end the game. This is an empty handler because child processes would
  // inherit SIG_IGN.
  std::signal(SIGPIPE, [](int) {});
}

bool Launcher::WantsEnd() {
  if (wantsEnd) alarm(0);
  return wantsEnd;
}

}  // namespace qv
