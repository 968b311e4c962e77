#pragma once

#include <filesystem>
#include <system_error>

namespace qv {

// The file by which a program holds a folder. It stays there when the program has ended.
inline constexpr const char* LOCK_FILE = "quorvane.lock";

// Makes the folder if need be, and takes it for this program alone until that has ended, however it ends. A
// program that is just ending gets a moment to do so. Otherwise says why not:
// std::errc::operation_would_block if another one has the folder, and else what keeps this one from writing
// there.
std::error_code LockFolder(const std::filesystem::path& folder);

}  // namespace qv
