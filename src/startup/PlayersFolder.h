#pragma once

#include <filesystem>

namespace qv {

// Checks whether the game may store the player's files in this folder. Because the game deletes files there,
// the folder must be missing or empty, or have been used for a player before. Logs the reason if the folder
// isn't accepted.
bool CanBePlayersFolder(const std::filesystem::path& folder);

// Locks the player's folder for this run of the game. Call this before changing anything in the folder.
// Returns false if another instance of the game is using the folder, if the save can't be read, or if the
// folder isn't writable. The reason is logged and, if there is a desktop, shown in a message box.
bool LockPlayersFolder(bool hasDesktop);

}  // namespace qv
