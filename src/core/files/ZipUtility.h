#pragma once

#include <string>

#include "platform/storage/Zip.h"

namespace qv {

// Packs and unpacks folders of the data folder; see Zip.h for what is refused.
struct ZipUtility {
  // Writes everything below a folder into an archive.
  static bool ZipFolder(const std::string& outPathName, const std::string& password,
                        const std::string& folderName) {
    ZipWriter writer(password);
    writer.AddFolder(Files::Data(), folderName);
    std::optional<std::string> bytes = writer.Finish();
    return bytes && Files::Data().Write(outPathName, *bytes);
  }

  // Unpacks an archive into a folder. False if it was damaged; what was written before that stays.
  static bool ExtractZipFile(const std::string& archiveFilenameIn, const std::string& password,
                             const std::string& outFolder) {
    std::optional<Zip> archive = Zip::OpenFile(Files::Data(), archiveFilenameIn, password);
    return archive && archive->ExtractTo(Files::Data(), outFolder);
  }
};

}  // namespace qv
