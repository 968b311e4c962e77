#pragma once

#include <string>

#include "platform/storage/Zip.h"

namespace qv {

// Creates and extracts archives in the player's data folder. Zip.h lists the kinds of archives that are
// rejected.
struct ZipUtility {
  // Writes everything in a folder to an archive.
  static bool ZipFolder(const std::string& outPathName, const std::string& password,
                        const std::string& folderName) {
    ZipWriter writer(password);
    writer.AddFolder(Files::Data(), folderName);
    std::optional<std::string> bytes = writer.Finish();
    return bytes && Files::Data().Write(outPathName, *bytes);
  }

  // Extracts an archive into a folder. Returns false if the archive is damaged; files that have already been
  // extracted are kept.
  static bool ExtractZipFile(const std::string& archiveFilenameIn, const std::string& password,
                             const std::string& outFolder) {
    std::optional<Zip> archive = Zip::OpenFile(Files::Data(), archiveFilenameIn, password);
    return archive && archive->ExtractTo(Files::Data(), outFolder);
  }
};

}  // namespace qv
