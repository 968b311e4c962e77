#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/routine/Routine.h"

namespace qv {

enum class LoadErrorType {
  NONE = 0,
  SERVICE_NOT_AVALIABLE = 1,  // the player is not signed in
  FILE_NOT_FOUND = 3,         // the cloud has confirmed that the file does not exist
  WRONG_FORMAT = 5,
  UNKNOWN = 5
};

// Transfers files to and from the cloud. The caller has to start the returned coroutines. Callbacks are
// optional.
class IFileDownloader {
 public:
  using LoadHandler =
      std::function<void(bool success, std::optional<std::string> fileContent, LoadErrorType)>;
  using SaveHandler = std::function<void(bool success)>;

  virtual ~IFileDownloader() = default;

  virtual Routine LoadFile(std::string fileName, LoadHandler onResult) = 0;
  virtual Routine SaveFile(std::string fileName, std::string fileContent, SaveHandler onResult) = 0;
  // Returns true if the deletion has been started. The result of the deletion is not reported.
  virtual bool DeleteFile(const std::string& fileName) = 0;
};

// A simulated cloud for development without a games service. It finds nothing and stores nothing.
class CloudSimulatedFileDownloader : public IFileDownloader {
 public:
  Routine LoadFile(std::string, LoadHandler onResult) override {
    if (onResult) onResult(false, std::nullopt, LoadErrorType::NONE);
    co_await NextFrame();
  }
  Routine SaveFile(std::string, std::string, SaveHandler onResult) override {
    if (onResult) onResult(false);
    co_await NextFrame();
  }
  bool DeleteFile(const std::string&) override { return false; }
};

}  // namespace qv
