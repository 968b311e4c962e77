#pragma once

#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "platform/storage/Files.h"
#include "platform/storage/WriteQueue.h"

namespace qv {

// Blocks the game's disk writes for as long as it exists, by making the writer wait for input from a named
// pipe.
class BusyDisk {
 public:
  explicit BusyDisk(const Files& files) : pipe(files.Folder() / "pipe") {
    files.MakeFolder("");
    mkfifo(pipe.c_str(), 0600);
    WriteQueue::All().FlushAll(pipe);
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
