#pragma once

#include <filesystem>

#include "core/log/Debug.h"
#include "data/config/DataConf.h"
#include "platform/content/Resources.h"
#include "platform/screen/Screen.h"
#include "platform/storage/Files.h"
#include "platform/storage/Preferences.h"

namespace qv {

// A new player of the real game. It empties the player's folder again, so the world must end before it does.
class FreshHome {
 public:
  FreshHome() {
    Debug::enableDebug = false;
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
