#pragma once

#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "platform/storage/Files.h"
#include "platform/storage/Outbox.h"

namespace qv {

// The disk does nothing more for the game until this is gone: it waits for somebody to write into a pipe.
class BusyDisk {
 public:
  explicit BusyDisk(const Files& files) : pipe(files.Folder() / "pipe") {
    files.MakeFolder("");
    mkfifo(pipe.c_str(), 0600);
    Outbox::All().FlushAll(pipe);
  }
  ~BusyDisk() {
    std::ofstream(pipe) << "";
    Files::WaitUntilWritten();
    std::filesystem::remove(pipe);
  }

 private:
  std::filesystem::path pipe;
};

}  // namespace qv
