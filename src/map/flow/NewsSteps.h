#pragma once

#include "map/flow/MapStep.h"

// Steps of the map's flow that show the results of the last level and what comes next.

namespace qv {

// Grants the rewards in the chapter's inbox.
class ShowRewards : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  void Action() override;
};

// The interface through which a map starts its tutorials. Implemented by a component of the game's root
// object.
class IMapTutorials {
 public:
  virtual bool HasMapTutorialsToShow() const = 0;
  // Returns whether a tutorial is being played. Rewards wait until it has ended before they fly to their
  // counters.
  virtual bool IsPlayingTutorial() const = 0;
  // Raises OnFinishRunningTutorials at the end, even if there is nothing to show.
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

// Loads the promotions for a map, and opens those that fill the screen.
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

// Occasionally asks the player to rate the game after a win.
class ShowRate : public MapStep {
 public:
  static void Describe(ClassDescription& is);
  bool CheckCondition() override;
  void Action() override;
};

// Base class for steps that run after the last level of a chapter has been won.
class ChapterEndStep : public MapStep {
 public:
  // Raised with the name of the completed chapter. Used for the achievements.
  inline static Event<const std::string&> OnMapCompleted;

 protected:
  // Returns whether the level that was just played is the last one of the game, according to the
  // configuration.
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

// Opens the popup of the next level, or of the gate before it, as soon as no other popup is open.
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
