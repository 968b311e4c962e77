#pragma once

#include <functional>
#include <optional>
#include <string>
#include <system_error>
#include <vector>

#include "core/GameNames.h"

namespace qv::SaveGame {

// The save files in a folder of the player's data: the current save "SaveGame.json" and the previous one
// "SaveGame.previous.json". Damaged files are never overwritten. They are renamed to
// "SaveGame.damaged-1.json" or the next free number. A file that exists but cannot be read stays in place,
// since the next attempt may succeed.
class SaveFile {
 public:
  using Check = std::function<bool(const std::string& text, const std::string& name)>;

  std::string folder = GameNames::JSON_PERSISTENT_FULL_PATH;

  // Returns false if a save exists but cannot be read.
  bool CanBeRead() const;
  // Returns the newest save that passes the check, or nothing. Files that fail the check are renamed. A file
  // with a wrong checksum is only used if there is no file with a correct one. Throws if a newer file exists
  // but cannot be read.
  std::optional<std::string> ReadLastGood(const Check& isGood);
  // Replaces the save atomically. If that fails, returns the error.
  std::error_code Write(const std::string& text);
  // Deletes the save and the previous save.
  bool Delete() const;

 private:
  std::string NameOf(const std::string& kind) const;
  bool QuarantineDamaged();

  std::vector<std::string> damaged;  // damaged files that have not been renamed yet
};

}  // namespace qv::SaveGame
