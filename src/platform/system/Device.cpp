/*
 * Answers questions about the machine from environment variables, the file system and SDL, with a
 * simulated value taking over where one is set. Language is derived from Locale, while FreeSpace
 * and Id depend on the current data folder. Id keeps the ID and its folder between calls.
 */
#include "platform/system/Device.h"

#include <SDL.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <limits>

#include "platform/base/Log.h"
#include "platform/services/ServiceSettings.h"
#include "platform/storage/Codes.h"
#include "platform/storage/Files.h"

namespace qv {

std::string Device::Locale() const {
  std::string locale = simulatedLocale.value_or("");
  // The standard order of precedence: the first variable that is set wins.
  for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
    if (const char* value = std::getenv(name); value && locale.empty()) locale = value;
  // Cuts off the encoding and the variant: "de_DE.UTF-8@euro" becomes "de_DE", and "C.UTF-8"
  // becomes "C", which then counts as no locale.
  locale = locale.substr(0, locale.find_first_of(".@"));
  return locale.empty() || locale == "C" || locale == "POSIX" ? "en_US" : locale;
}

std::string Device::Language() const {
  std::string language = Locale();
  language = language.substr(0, language.find('_'));
  std::transform(language.begin(), language.end(), language.begin(),
                 [](unsigned char c) { return std::tolower(c); });
  return language;
}

std::uint64_t Device::FreeSpace() const {
  if (simulatedFreeSpace) return *simulatedFreeSpace;
  // The folder may not exist yet, so check the closest parent that does.
  std::filesystem::path folder = Files::Data().Folder();
  std::error_code error;
  while (!std::filesystem::exists(folder, error) && folder.has_relative_path()) folder = folder.parent_path();
  // On success this resets the error, so a failed check in the loop above isn't reported.
  auto space = std::filesystem::space(folder, error);
  if (error) LogWarning("Cannot determine the free space of \"{}\": {}", folder.string(), error.message());
  // Some file systems don't track their space and report a capacity of 0, so treat that as unknown.
  return error || space.capacity == 0 ? std::numeric_limits<std::uint64_t>::max() : space.available;
}

std::string Device::Id() const {
  constexpr const char* FILE = "device-id";
  const Files& files = Files::Data();
  if (idFolder == files.Folder()) return id;
  std::error_code error;
  id = files.Read(FILE, error).value_or("");
  // Returning before idFolder is set makes the next call read the file again. It also keeps an ID
  // that is only unreadable for now from being replaced by a new one.
  if (error) {
    LogError("Cannot read \"{}\", so this device has no ID for now: {}", FILE, error.message());
    return id;
  }
  idFolder = files.Folder();
  if (id.empty()) {
    id = NewGuid();
    files.Write(FILE, id);
  }
  return id;
}

bool Device::OpenAddress(const std::string& address) const {
  // As unsigned values, the bytes of non-ASCII letters are above 127 and pass. If they were
  // signed, they would be negative and count as control characters.
  bool isClean =
      std::none_of(address.begin(), address.end(), [](unsigned char c) { return c <= ' ' || c == 127; });
  if (!IsWebAddress(address) || !isClean) {
    LogError("Cannot open \"{}\": not a web address", address);
    return false;
  }
  if (simulatedBrowser) {
    simulatedBrowser(address);
    return true;
  }
  if (SDL_OpenURL(address.c_str()) == 0) return true;
  LogError("Cannot open \"{}\": {}", address, SDL_GetError());
  return false;
}

}  // namespace qv
