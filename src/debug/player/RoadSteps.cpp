#include "debug/player/RoadSteps.h"

#include <filesystem>
#include <memory>

#include "debug/player/Traveller.h"
#include "platform/object/World.h"
#include "platform/program/TouchScript.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

// Copies the player's folder after each frame that has changed the save or the preferences. Each copy is what
// the game would have left behind if it had been killed at that moment.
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

// "travel Drennos 5" ends when that level can be played, and "travel to ShopPopup" when that window is open.
PlayerSteps::Attempt ReadTravel(std::istream& words) {
  std::string chapter, window;
  int number = 0;
  if (!(words >> chapter) || !(chapter == "to" ? words >> window : words >> number)) return nullptr;
  const auto hasArrived = [=] {
    return window.empty() ? Traveller::CanPlay(chapter, number) : Traveller::OpenWindow() == window;
  };
  // The traveller counts moves and wins, so it must only exist while this step is running.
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
