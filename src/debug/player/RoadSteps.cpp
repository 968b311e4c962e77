#include "debug/player/RoadSteps.h"

#include <filesystem>
#include <memory>

#include "debug/player/Traveller.h"
#include "platform/object/World.h"
#include "platform/program/TouchScript.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

// Copies the player's folder after every frame that has written the save or the preferences. Whenever the
// game were killed, it would leave one of these copies.
class RemainsKeeper : public Component {
 public:
  void EachLateFrame() override {
    std::string written;
    for (const char* name : {"Json/SaveGame.json", "preferences.json"})
      written += Files::Data().Read(name).value_or("");
    if (written == kept) return;
    kept = written;
    Files::WaitUntilWritten();
    const std::filesystem::path copy = folder / ToText(++copies);
    std::filesystem::create_directories(copy);
    std::filesystem::copy(Files::Data().Folder(), copy, std::filesystem::copy_options::recursive);
  }

  std::filesystem::path folder;

 private:
  std::string kept;
  int copies = 0;
};

// "Drennos 5" ends where that level can be played, "to ShopPopup" where that window is open.
PlayerSteps::Attempt ReadTravel(std::istream& words) {
  std::string chapter, window;
  int number = 0;
  if (!(words >> chapter) || !(chapter == "to" ? words >> window : words >> number)) return nullptr;
  const auto hasArrived = [=] {
    return window.empty() ? Traveller::CanPlay(chapter, number) : Traveller::OpenWindow() == window;
  };
  // It counts moves and wins, so it lives only for as long as its own step.
  return [hasArrived, traveller = std::shared_ptr<Traveller>()](TouchScript& player) mutable {
    if (!traveller) traveller = std::make_shared<Traveller>();
    if (traveller->Travel(player, hasArrived)) traveller.reset();
    return !traveller;
  };
}

PlayerSteps::Attempt ReadRemains(std::istream& words) {
  const std::string folder = PlayerSteps::Rest(words);
  if (folder.empty()) return nullptr;
  return [folder](TouchScript& player) {
    SceneObject& keeper = player.GetWorld().NewObject("Remains");
    keeper.Add<RemainsKeeper>().folder = folder;
    player.GetWorld().KeepAcrossScenes(keeper);
    return true;
  };
}

}  // namespace

void RegisterRoadSteps() {
  PlayerSteps::All().Add("travel", ReadTravel);
  PlayerSteps::All().Add("remains", ReadRemains);
}

}  // namespace qv
