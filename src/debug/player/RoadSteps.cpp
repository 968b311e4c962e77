#include "debug/player/RoadSteps.h"

#include <filesystem>
#include <memory>

#include "board/goals/AbstractLoseCondition.h"
#include "data/BlackBoard.h"
#include "debug/player/PlayersTurn.h"
#include "economy/PlayerSave.h"
#include "platform/program/Sight.h"
#include "platform/program/TouchScript.h"
#include "platform/storage/Files.h"

namespace qv {

namespace {

// The buttons that lead onward, each in its window; of those in reach the first is pressed.
constexpr const char* ONWARD[] = {"WinPopup/Continue",
                                  "CharacterDialoguePopup/Continue",
                                  "RewardsPopup/Tap",
                                  "PowerUpAchievePopup/Button",
                                  "LevelInfoPopup/Play",
                                  "LevelInfoPopup_simple/Play",
                                  "HeroicMemoryInfoPopup/Pay",
                                  "HeroicMemoryInfoPopup/Next Level",
                                  "MissionsPopup/Collect",
                                  "MissionsPopup/Close",
                                  "RatePopup/Close",
                                  "HomeMain/Play",
                                  "Explore"};

// Follows every lesson, wins every board and presses what leads onward, until a level can be played.
class Traveller {
 public:
  Traveller(std::string chapter, int levelNumber) : chapter(std::move(chapter)), levelNumber(levelNumber) {}

  bool Travel(TouchScript& player) {
    World& world = player.GetWorld();
    if (world.clock.realTime >= nextLook) {
      nextLook = world.clock.realTime + BETWEEN_LOOKS;
      if (HasArrived(world)) return true;
      if (std::string next = Choose(world); next != line) Begin(std::move(next));
    }
    if (attempt && attempt(player)) Begin("");
    return false;
  }

 private:
  static constexpr double BETWEEN_LOOKS = 0.3;  // seconds
  static constexpr int FEW_MOVES = 3;

  static bool Sees(const std::string& presence, const std::string& name) {
    return PlayerSteps::All().presences.at(presence)(name);
  }

  bool HasArrived(const World& world) const {
    return AtPlayersTurn(world) && BlackBoard::Instance()->chapterName == chapter &&
           BlackBoard::Instance()->levelNumber == levelNumber && !Sees("lesson", "any lesson");
  }

  std::string Choose(World& world) {
    // A finger that follows the hand is not called off in the middle of its way.
    const bool hasFollowed = std::exchange(isShownSomething, Sees("lesson", "something to follow"));
    if (isShownSomething || (hasFollowed && attempt)) return "follow 1";
    for (const char* button : ONWARD)
      if (WhereToPress(world, button)) return Format("press {}", button);
    if (const Match3Manager* engine = AtPlayersTurn(world))
      return engine->LoseCondition()->RemainingMoves() < FEW_MOVES ? "moves 20" : "move";
    if (!Sees("map", "free map")) return "";
    const int farthest = PlayerSave::Card().progression.FarthestLevelFinished(chapter, SaveGame::MAIN_TRACK);
    return Format("press progression/{}", farthest + 2);
  }

  void Begin(std::string next) {
    line = std::move(next);
    attempt = line.empty() ? nullptr : PlayerSteps::All().Read(line);
  }

  std::string chapter;
  int levelNumber;
  std::string line;  // the step that it is at
  PlayerSteps::Attempt attempt;
  double nextLook = 0;
  bool isShownSomething = false;
};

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
    const std::filesystem::path copy = folder / ToText(++copies);
    std::filesystem::create_directories(copy);
    std::filesystem::copy(Files::Data().Folder(), copy, std::filesystem::copy_options::recursive);
  }

  std::filesystem::path folder;

 private:
  std::string kept;
  int copies = 0;
};

PlayerSteps::Attempt ReadTravel(std::istream& words) {
  std::string chapter;
  int levelNumber = 0;
  if (!(words >> chapter >> levelNumber)) return nullptr;
  return [traveller = std::make_shared<Traveller>(chapter, levelNumber)](TouchScript& player) {
    return traveller->Travel(player);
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
