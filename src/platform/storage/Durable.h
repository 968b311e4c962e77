#pragma once

#include <filesystem>
#include <string_view>
#include <system_error>

namespace qv {

class Files;

// Replaces a file, and returns only once the new one is on the disk. Used for the player's save file. Files
// that were written earlier reach the disk first, unless that takes too long. The old file is kept as
// `previousName`, so that one of the two names always holds a complete file. On failure, logs the reason and
// returns it.
std::error_code WriteDurably(const Files& files, std::string_view name, std::string_view content,
                             std::string_view previousName);

// ---- The steps of WriteDurably. A step that fails leaves no unfinished file behind ----

// While a file is being written, its name ends with UNFINISHED. The number distinguishes several unfinished
// files for the same path.
inline constexpr std::string_view UNFINISHED = ".unfinished";
std::filesystem::path UnfinishedNameOf(const std::filesystem::path& path, int number = 1);

// Writes the content to a file. It may not be on the disk yet when this returns.
std::error_code WriteUnfinished(const std::filesystem::path& unfinished, std::string_view content);

// Flushes an unfinished file to the disk and moves it to its final path. If `previous` is given, the old file
// is kept under that path.
std::error_code PutInPlace(const std::filesystem::path& unfinished, const std::filesystem::path& path,
                           const std::filesystem::path& previous = {});

// Returns errno as an error code, or EIO if it isn't set, because some failures don't set it.
std::error_code LastError();

// Flushes a file's content, or a folder's entries, to the disk.
std::error_code Flush(const std::filesystem::path& path);
// Flushes the whole file system that contains this folder, including what other programs have written.
std::error_code FlushDisk(const std::filesystem::path& folder);

// Tests disable this, because flushing is slow and their files needn't survive a power cut.
inline bool isFlushing = true;

}  // namespace qv
