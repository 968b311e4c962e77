#pragma once

#include <filesystem>
#include <system_error>

namespace qv {

// The name of the lock file in the folder. The file stays there when the program has ended.
inline constexpr const char* LOCK_FILE = "quorvane.lock";

// Creates the folder if necessary, and locks it until this program ends, even if it crashes. Waits briefly in
// case another program that uses the folder is just ending. On failure, returns
// std::errc::operation_would_block if another program uses the folder, or else the reason why this program
// can't write there.
std::error_code LockFolder(const std::filesystem::path& folder);

}  // namespace qv
