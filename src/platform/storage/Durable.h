#pragma once

#include <string_view>
#include <system_error>

namespace qv {

class Files;

// Replaces a file that must outlast a power cut: the content is on the disk before it takes the file's name,
// and the name is on the disk before this returns. What was there until now goes on as `previousName`, so at
// every moment one of the two names holds a whole file. Otherwise says why not, also in the log.
std::error_code WriteDurably(const Files& files, std::string_view name, std::string_view content,
                             std::string_view previousName);

}  // namespace qv
