#include "platform/content/ContentFolder.h"

#include <SDL.h>

namespace qv {

namespace {

std::string BesideTheProgram() {
  char* base = SDL_GetBasePath();
  std::string folder = base ? base : "";
  SDL_free(base);
  return folder + "content/";
}

std::string& Folder() {
  static std::string folder = BesideTheProgram();
  return folder;
}

}  // namespace

std::string ContentFile(std::string_view path) { return Folder() + std::string(path); }

void SetContentFolder(std::string folder) {
  if (!folder.empty() && folder.back() != '/') folder += '/';
  Folder() = std::move(folder);
}

}  // namespace qv
