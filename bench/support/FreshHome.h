#pragma once

#include <filesystem>

#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "platform/content/Resources.h"
#include "platform/screen/Screen.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

// Simulates a new player in the real game. The destructor empties the player's folder, so the World has to be
// destroyed first.
class FreshHome {
 public:
  FreshHome() {
    Debug::enableDebug = false;
    Preferences::All().Reload();
  }
  FreshHome(const FreshHome&) = delete;
  ~FreshHome() {
    Resources::All().Clear();
    DataConf::active = {};
    Screen::Main().Close();
    Files::WaitUntilWritten();
    std::filesystem::remove_all(Files::Data().Folder());
  }
};

}  // namespace qv
