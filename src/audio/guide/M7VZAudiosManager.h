#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

namespace qv {

enum class ForceLanguagesEnum;
enum class VirtualItemIds;

// The voice of the guide robot: the player's switch for it, the lines of lessons and talks, and its comments
// on what the player does. When a comment is due it hears from M7VZCues, which stands above the screens.
class M7VZAudiosManager : public PersistentSingleton<M7VZAudiosManager> {
 public:
  static void Describe(ClassDescription& is);

  // Languages that it does not speak. It sings in all of them, so they only cause a warning.
  std::vector<ForceLanguagesEnum> disableOnLanguage;

  // From now on it comments.
  void InitComponent();
  Event<> onInitialized;

  bool IsVOMuted() const;
  void SetVOMuted(bool muted);
  bool SpeaksTheLanguage() const { return speaksTheLanguage; }

  // Takes the place of the last line, after seconds of play. The same line is not said twice in a row.
  void PlayVO(const std::string& audioEvent, float delay = 0);
  // Only if that is the last line.
  void StopVO(const std::string& audioEvent, float delay = 0);

  // ---- Its comments ----
  void LevelWin();  // on three wins of five
  void LevelNoMoves() { PlayVO("QVP_VO_7MVZ_RunsOutOfMoves"); }
  void LevelDeclineMoreMoves() { PlayVO("QVP_VO_7MVZ_DeclinesToBuyMoreMoves"); }
  void LevelBuyMoreMoves() { PlayVO("QVP_VO_7MVZ_BuysMoreMoves"); }
  void LifeBuy() { PlayVO("QVP_VO_7MVZ_Line_46"); }
  void NoLifes() { PlayVO("QVP_VO_7MVZ_Line_45"); }
  // The player has been given this item.
  void ManageVirtualItemId(VirtualItemIds id);

  // ---- Those that it makes once in an installation ----
  void FirstPUPBuy() { PlayIfNeeded("FirstTime_Buy_PUP", "QVP_VO_7MVZ_Line_36"); }
  // A place on the map shows the stars of this tier.
  void FirstGoldStars(int tier);
  void FirstPlanetWelcome(const std::string& chapter);
  // By the name of the booster's object, with the line that the booster names. Not to be called in a lesson.
  void FirstPUPUse(std::string boosterName, const std::string& firstTimeM7VZAudio);

 private:
  void PlayVORandom(const std::string& key, int percent_0_100, float delay);
  void PlayIfNeeded(const std::string& key, const std::string& audioEvent);
  static void Play(const std::string& audioEvent, float delay);
  void HandleOnLanguageSetted(const std::string& language);

  std::string lastVOEvent;
  bool isInitialized = false;
  bool speaksTheLanguage = true;
};

}  // namespace qv
