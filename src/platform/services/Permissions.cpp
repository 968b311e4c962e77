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

// The system's box stops the game, which then hears nobody who wants it to end: meanwhile that is left to the
// system. And the box may belong to a copy of this program, which must not stay when the game has gone.
class SystemsBox {
 public:
  SystemsBox() {
    static const int asked = pthread_atfork(nullptr, nullptr, [] {
      if (!isOpen) return;
      prctl(PR_SET_PDEATHSIG, SIGKILL);
      // Where the player's locale is "C", or missing, the box would cut its text at the first accent.
      std::setlocale(LC_ALL, "");
      if (nl_langinfo(CODESET) != std::string_view("UTF-8")) setenv("LC_ALL", "C.UTF-8", 1);
    });
    isOpen = asked == 0;
    for (auto& [signal, handler] : wishes) {
      handler = std::signal(signal, SIG_DFL);
      if (handler == SIG_IGN) std::signal(signal, SIG_IGN);
    }
  }
  ~SystemsBox() {
    isOpen = false;
    for (const auto& [signal, handler] : wishes) std::signal(signal, handler);
  }

 private:
  static inline bool isOpen = false;
  struct {
    int signal;
    void (*handler)(int) = nullptr;
  } wishes[3]{{SIGINT}, {SIGTERM}, {SIGHUP}};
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
  const SystemsBox open;
  const bool isSeen =
      SDL_GetCurrentVideoDriver() != std::string_view("offscreen") && SDL_ShowMessageBox(&box, &pressed) == 0;
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  return isSeen && pressed == 1;
}

bool Permissions::Answered(const Dialog& dialog) const {
  if (pretendedPlayer) return pretendedPlayer(dialog);
  if (!Screen::Main().IsOpen() || SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) return false;
  // They are only written into the player's folder and never shown: nobody is stopped to allow that.
  if (dialog.isAboutNotifications) return true;
  Preferences::All().Save();  // whoever ends the game meanwhile ends it at once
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

void Permissions::Show(Owner* asker, Dialog dialog, Answer answer) {
  Ask(asker, {}, [=, this](bool isAsked) {
    const bool isAgreed = isAsked && Answered(dialog);
    if (answer) answer(isAgreed);
  });
}

}  // namespace qv
