#include "platform/services/Permissions.h"

#include <SDL.h>
#include <unistd.h>

#include "platform/screen/Screen.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

bool AskOnTheDesktop(const Permissions::Dialog& dialog) {
  if (!Screen::Main().IsOpen() || SDL_GetCurrentVideoDriver() == std::string_view("offscreen")) return false;
  // They are only written into the player's folder and never shown: nobody is stopped to allow that.
  if (dialog.isAboutNotifications) return true;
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
  return SDL_ShowMessageBox(&box, &pressed) == 0 && pressed == 1;
}

}  // namespace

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
  Ask(
      asker, [=, this] { return pretendedPlayer ? pretendedPlayer(dialog) : AskOnTheDesktop(dialog); },
      std::move(answer));
}

}  // namespace qv
