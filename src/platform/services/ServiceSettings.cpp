/*
 * Merges the settings of external services from three layers: the game's file, the player's file
 * and environment variables. The constructor applies them in this order, so the later ones win.
 * The game's file also decides which names exist, and the other layers and Set can only change
 * these. The functions at the end classify addresses by their text alone, without resolving a
 * host.
 */
#include "platform/services/ServiceSettings.h"

#include <cctype>
#include <cstdlib>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "platform/content/ContentFolder.h"
#include "platform/describe/ParseJson.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

constexpr const char* SETTINGS_FILE = "services.json";

// Doesn't log the parser's error message, which may quote a secret.
std::map<std::string, std::string> ReadSettings(const std::optional<std::string>& text, const char* whose) {
  std::map<std::string, std::string> settings;
  // A file that is absent isn't an error and yields no settings.
  if (!text) return settings;
  const Json json = ParseJsonOrNull(*text);
  if (!json.is_object()) {
    LogError("{} {} is damaged", whose, SETTINGS_FILE);
    return settings;
  }
  for (const auto& [name, value] : json.items()) {
    if (value.is_string())
      settings[name] = value;
    else
      LogError("{} {}: \"{}\" must be a string", whose, SETTINGS_FILE, name);
  }
  return settings;
}

// Puts an underscore before each capital letter, so "appURL" becomes QUORVANE_APP_U_R_L.
std::string VariableOf(const std::string& setting) {
  std::string variable = "QUORVANE_";
  // The letters must be unsigned, because isupper and toupper are undefined for negative values
  // other than EOF.
  for (unsigned char letter : setting) {
    if (std::isupper(letter)) variable += '_';
    variable += static_cast<char>(std::toupper(letter));
  }
  return variable;
}

}  // namespace

ServiceSettings::ServiceSettings(World&) : values(ReadSettings(ReadContent(SETTINGS_FILE), "The game's")) {
  for (auto& [name, value] : ReadSettings(Files::Data().Read(SETTINGS_FILE), "The player's")) {
    if (values.contains(name))
      values[name] = std::move(value);
    else
      LogWarning("The player's {}: unknown setting \"{}\"", SETTINGS_FILE, name);
  }
  // A variable that is set but empty still counts, and replaces the value with an empty string.
  for (auto& [name, value] : values)
    if (const char* chosen = std::getenv(VariableOf(name).c_str())) value = chosen;
}

const std::string& ServiceSettings::Get(const std::string& name) const {
  const auto place = values.find(name);
  if (place == values.end()) throw std::logic_error(Format("{}: missing \"{}\"", SETTINGS_FILE, name));
  return place->second;
}

void ServiceSettings::Set(const std::string& name, std::string value) {
  // Called only for its exception, so that a misspelled name can't add a new setting.
  Get(name);
  values[name] = std::move(value);
}

bool IsWebAddress(std::string_view address) {
  return address.starts_with("https://") || address.starts_with("http://");
}

bool IsLoopback(std::string_view address) {
  if (!IsWebAddress(address)) return false;
  address.remove_prefix(address.find("//") + 2);
  address = address.substr(0, address.find_first_of("/?#"));
  for (std::string_view host : {"127.0.0.1", "localhost", "[::1]"}) {
    if (!address.starts_with(host)) continue;
    // What follows the host must be empty or a colon with digits. "localhost:8080" leaves ":8080"
    // and passes, but "localhost2" leaves "2" and fails.
    const std::string_view port = address.substr(host.size());
    return port.empty() || (port[0] == ':' && port.find_first_not_of("0123456789", 1) == port.npos);
  }
  return false;
}

}  // namespace qv
