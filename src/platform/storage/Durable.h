#pragma once

#include <filesystem>
#include <string_view>
#include <system_error>

namespace qv {

class Files;

// Replaces a file that must be on the disk when this returns: the save. It comes after what was written
// before it, if the disk does not take too long over that. What was there until now goes on as
// `previousName`, so at every moment one of the two names holds a whole file. Otherwise says why not, also in
// the log.
std::error_code WriteDurably(const Files& files, std::string_view name, std::string_view content,
                             std::string_view previousName);

// ---- The steps to it. One that fails leaves no unfinished file behind ----

// What a file is called while it is being written. The number tells several apart that are on their way to
// the same place.
inline constexpr std::string_view UNFINISHED = ".unfinished";
std::filesystem::path UnfinishedNameOf(const std::filesystem::path& path, int number = 1);

// The system has the file when this returns, but the disk may not.
std::error_code WriteUnfinished(const std::filesystem::path& unfinished, std::string_view content);

// The content is on the disk before it takes the file's name, and the name is on the disk when this returns.
std::error_code PutInPlace(const std::filesystem::path& unfinished, const std::filesystem::path& path,
                           const std::filesystem::path& previous = {});

// What the system said last; some of its failures leave nothing behind.
std::error_code LastError();

// What a file holds, or which names a folder holds, is on the disk when this returns.
std::error_code Flush(const std::filesystem::path& path);
// All that anybody has written to the disk on which this folder stands.
std::error_code FlushDisk(const std::filesystem::path& folder);

// Nobody wants the folders of thousands of tests back after a power cut, and flushing is slow.
inline bool isFlushing = true;

}  // namespace qv
