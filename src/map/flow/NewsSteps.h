#pragma once

#include "map/flow/MapStep.h"

// The steps that tell the player what a level has brought, and what comes next.

namespace qv {

// Hands out what waits in the chapter's inbox.
class ShowRewards : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// What the map asks of whoever on the root teaches the player.
class IMapTutorials {
 public:
  virtual bool HasMapTutorialsToShow() const = 0;
  // Rewards do not fly meanwhile.
  virtual bool IsPlayingTutorial() const = 0;
  // Ends with the event, also if there turns out to be nothing to show.
  virtual void ExecuteMapTutorials() = 0;
  inline static Event<> OnFinishRunningTutorials;

 protected:
  ~IMapTutorials() = default;
};

class ShowTutorial : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Loads what sales show on a map, and opens those that fill the screen.
class ShowMapPromotionInterstitial : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Init() override;
  bool CheckCondition() override;
  void Action() override { Start(OpenWhenLoaded()); }

  WindowId preregistrationId = WindowId::InterstitialPopup;

 private:
  Routine OpenWhenLoaded();
};

class ShowMapPromotionButton : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Now and then after a win, asks the player to rate the game.
class ShowRate : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// A step for the win of a chapter's last level.
class ChapterEndStep : public MapStep {
 public:
  // With the chapter; for the achievements.
  inline static Event<const std::string&> OnMapCompleted;

 protected:
  // The configuration says that the game ends here for now.
  static bool IsEndOfGame();
};

class ShowComingSoon : public ChapterEndStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override { return CameFromLastLevel() && IsEndOfGame(); }
  void Action() override;
};

class ShowNextPlanet : public ChapterEndStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override { return CameFromLastLevel() && !IsEndOfGame(); }
  void Action() override;
};

// Opens the popup of the next level, or of the gate before it, as soon as no other one is open.
class ShowNextLevelInfo : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override { return CameFromNewWin() && NextNode(); }
  void Action() override { Start(OfferNextLevel()); }

  std::vector<WindowId> nextLevelInfoID{WindowId::LevelInfoPopup, WindowId::LevelInfoPopup_simple,
                                        WindowId::HeroicMemoryInfoPopup};

 private:
  Routine OfferNextLevel();
};

}  // namespace qv
