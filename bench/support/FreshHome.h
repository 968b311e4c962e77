#pragma once

#include <unistd.h>

#include <filesystem>

#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "platform/base/Text.h"
#include "platform/content/Resources.h"
#include "platform/screen/Screen.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

// An empty player's folder for the real game. It leaves nothing behind, so the world must end before it does.
class FreshHome {
 public:
  FreshHome() {
    Debug::enableDebug = false;
    Files::Data().SetFolder(std::filesystem::temp_directory_path() / Format("quorvane-bench-{}", getpid()));
    Preferences::All().Reload();
  }
  FreshHome(const FreshHome&) = delete;
  ~FreshHome() {
    Resources::All().Clear();
    DataConf::inPlay = {};
    Screen::Main().Close();
    Files::WaitUntilWritten();
    std::filesystem::remove_all(Files::Data().Folder());
  }
};

}  // namespace qv
