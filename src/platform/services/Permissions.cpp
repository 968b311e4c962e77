#include "platform/services/Permissions.h"

#include <SDL.h>
#include <langinfo.h>
#include <pthread.h>
#include <sys/prctl.h>
#include <unistd.h>

#include <clocale>
#include <csignal>
#include <cstdlib>

#include "platform/screen/Screen.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

namespace {

// Restores the default signal handlers while the system's message box is open. The game is blocked during
// that time and could not react to requests to end it. The box may be a child process of this program, which
// must end together with the game.
class MessageBoxScope {
 public:
  MessageBoxScope() {
    static const int asked = pthread_atfork(nullptr, nullptr, [] {
      if (!isOpen) return;
      prctl(PR_SET_PDEATHSIG, SIGKILL);
      // Make sure that the locale uses UTF-8. With the "C" locale or a missing one, the message box would cut
      // off its text at the first accented letter.
      std::setlocale(LC_ALL, "");
      if (nl_langinfo(CODESET) != std::string_view("UTF-8")) setenv("LC_ALL", "C.UTF-8", 1);
    });
    isOpen = asked == 0;
    for (auto& [signal, handler] : endSignals) {
      handler = std::signal(signal, SIG_DFL);
      if (handler == SIG_IGN) std::signal(signal, SIG_IGN);
    }
  }
  ~MessageBoxScope() {
    isOpen = false;
    for (const auto& [signal, handler] : endSignals) std::signal(signal, handler);
  }

 private:
  static inline bool isOpen = false;
  struct {
    int signal;
    void (*handler)(int) = nullptr;
  } endSignals[3]{{SIGINT}, {SIGTERM}, {SIGHUP}};
};

}  // namespace

bool Permissions::ShowNow(const Dialog& dialog) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
  const SDL_MessageBoxButtonData buttons[] = {
      {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, dialog.yes.c_str()},
      {SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, dialog.no.c_str()}};
  const SDL_MessageBoxData box{SDL_MESSAGEBOX_INFORMATION,
                               SDL_GL_GetCurrentWindow(),
                               dialog.title.c_str(),
                               dialog.text.c_str(),
                               dialog.no.empty() ? 1 : 2,
                               buttons,
                               nullptr};
  int pressed = 0;
  const MessageBoxScope open;
  const bool isSeen =
      SDL_GetCurrentVideoDriver() != std::string_view("offscreen") && SDL_ShowMessageBox(&box, &pressed) == 0;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return isSeen && pressed == 1;
}

bool Permissions::Answered(const Dialog& dialog) const {
  if (simulatedPlayer) return simulatedPlayer(dialog);
  if (!Screen::Main().IsOpen() || SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) return false;
  // Notifications are only written to the player's folder and never shown, so the player isn't asked.
  if (dialog.isAboutNotifications) return true;
  // Save now, because a request to end the game ends it immediately while the dialog is open.
  Preferences::All().Save();
  return ShowNow(dialog);
}

bool Permissions::HasAllPermissionsGranted() const {
  std::error_code ignored;
  std::filesystem::create_directories(Files::Data().Folder(), ignored);
  return std::filesystem::is_directory(Files::Data().Folder(), ignored) &&
         access(Files::Data().Folder().c_str(), W_OK) == 0;
}

bool Permissions::IsRestrictedProfile() const {
  return world.Get<ServiceSettings>().Get("restrictedProfile") == "yes";
}

void Permissions::Show(Owner* caller, Dialog dialog, Answer answer) {
  Ask(caller, {}, [=, this](bool isAsked) {
    const bool isAgreed = isAsked && Answered(dialog);
    if (answer) answer(isAgreed);
  });
}

}  // namespace qv
