#include "platform/program/Launcher.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <csignal>

#include "platform/screen/Screen.h"

namespace qv {

namespace {

std::atomic<bool> wantsEnd = false;

// The game hears of the wish in its next frame, unless it waits for a display that has stopped answering.
void NoteWish(int) {
  constexpr unsigned PATIENCE = 5;
  if (!wantsEnd.exchange(true)) alarm(PATIENCE);
}

}  // namespace

void Launcher::OpenMissingStreams() {
  int lowestFree = open("/dev/null", O_RDWR);
  while (lowestFree >= 0 && lowestFree <= STDERR_FILENO) lowestFree = open("/dev/null", O_RDWR);
  close(lowestFree);
}

void Launcher::ListenForEnd() {
  for (const int signal : {SIGINT, SIGTERM, SIGHUP})
    // It was ignored if the program shall outlive its terminal.
    if (std::signal(signal, NoteWish) == SIG_IGN) std::signal(signal, SIG_IGN);
  std::signal(SIGALRM, [](int) { Screen::GiveUpDisplay(); });
  // Nobody reads what is printed any more, and the game goes on. What it starts shall not inherit that.
  std::signal(SIGPIPE, [](int) {});
}

bool Launcher::WantsEnd() {
  if (wantsEnd) alarm(0);
  return wantsEnd;
}

}  // namespace qv
