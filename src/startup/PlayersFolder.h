#pragma once

#include <filesystem>

namespace qv {

// Whether the player's files may go there: the folder is missing or empty, or it has been a player's before.
// The game tidies up in its folder, so it must not be let into one that holds other things. The log says why
// not.
bool MayBecomePlayersFolder(const std::filesystem::path& folder);

// Takes the player's folder for this run of the game, before anything in it changes. False if another run has
// it, its save cannot be read, or nothing can be written there; the player is told why, in the log and, where
// there is a desktop, in a small window.
bool TakePlayersFolder(bool hasDesktop);

}  // namespace qv
