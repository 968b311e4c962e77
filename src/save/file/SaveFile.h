#pragma once

#include <functional>
#include <optional>
#include <string>
#include <system_error>
#include <vector>

#include "core/GameNames.h"

namespace qv::SaveGame {

// The save on the disk, in a folder of the player's data: "SaveGame.json", and the one before it as
// "SaveGame.previous.json". One that was read and makes no sense is never overwritten: it goes on as
// "SaveGame.damaged-1.json", with the first number that is free. One that the disk does not hand out may be
// sound the next time, and stays where it is.
class SaveFile {
 public:
  using Check = std::function<bool(const std::string& text, const std::string& name)>;

  std::string folder = GameNames::JSON_PERSISTENT_FULL_PATH;

  // Whether the disk hands out the newest save, or has none.
  bool CanBeRead() const;
  // The newest text that passes the check, or nothing. Those that fail are set aside. One that no longer has
  // its checksum, as a bit of it has flipped on the disk, is taken only if there is no other. Throws if it
  // may be one that cannot be read.
  std::optional<std::string> ReadLastGood(const Check& isGood);
  // Replaces the save whole or not at all, and says why not.
  std::error_code Write(const std::string& text);
  // Removes both good files.
  bool Delete() const;

 private:
  std::string NameOf(const std::string& kind) const;
  bool SetDamagedAside();

  std::vector<std::string> damaged;  // those that still stand in the way
};

}  // namespace qv::SaveGame
