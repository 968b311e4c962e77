#pragma once

#include <functional>
#include <optional>
#include <string>

#include "platform/routine/Routine.h"

namespace qv {

enum class LoadErrorType {
  NONE = 0,
  SERVICE_NOT_AVALIABLE = 1,  // the player is not signed in
  FILE_NOT_FOUND = 3,         // the cloud has said that there is none
  WRONG_FORMAT = 5,
  UNKNOWN = 5
};

// Carries a text to the cloud and back. The caller starts the routines; a handler may be left out.
class IFileDownloader {
 public:
  using LoadHandler =
      std::function<void(bool success, std::optional<std::string> fileContent, LoadErrorType)>;
  using SaveHandler = std::function<void(bool success)>;

  virtual ~IFileDownloader() = default;

  virtual Routine LoadFile(std::string fileName, LoadHandler onResult) = 0;
  virtual Routine SaveFile(std::string fileName, std::string fileContent, SaveHandler onResult) = 0;
  // Whether the deletion was begun; nobody hears how it ends.
  virtual bool DeleteFile(const std::string& fileName) = 0;
};

// For development without a games service: it finds nothing and keeps nothing.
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
