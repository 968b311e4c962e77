#pragma once

#include <string>
#include <vector>

#include "core/Singleton.h"

namespace qv {

enum class ForceLanguagesEnum;
enum class VirtualItemIds;

// The voice of the guide robot: the player's setting for it, the lines in tutorials and dialogues, and
// comments on what the player does. Many of the comments are triggered by M7VZCues, which is in a higher
// layer because it depends on the screens.
class M7VZAudiosManager : public PersistentSingleton<M7VZAudiosManager> {
 public:
  static void Describe(ClassDescription& is);

  // Languages for which the voice is not intended. They only cause a warning, because the guide sings its
  // lines and sounds the same in every language.
  std::vector<ForceLanguagesEnum> disableOnLanguage;

  // Applies the player's setting for the voice, and enables the guide's comments on the game.
  void InitComponent();
  Event<> onInitialized;

  bool IsVOMuted() const;
  void SetVOMuted(bool muted);
  bool SpeaksTheLanguage() const { return speaksTheLanguage; }

  // Plays a line after a delay in seconds of game time, and stops the previous one. Does nothing if the line
  // is the same as the previous one.
  void PlayVO(const std::string& audioEvent, float delay = 0);
  // Stops the line, unless another one has been played since.
  void StopVO(const std::string& audioEvent, float delay = 0);

  // ---- Voice lines ----
  void LevelWin();  // played after about 60 % of all wins
  void LevelNoMoves() { PlayVO("QVP_VO_7MVZ_RunsOutOfMoves"); }
  void LevelDeclineMoreMoves() { PlayVO("QVP_VO_7MVZ_DeclinesToBuyMoreMoves"); }
  void LevelBuyMoreMoves() { PlayVO("QVP_VO_7MVZ_BuysMoreMoves"); }
  void LifeBuy() { PlayVO("QVP_VO_7MVZ_Line_46"); }
  void NoLifes() { PlayVO("QVP_VO_7MVZ_Line_45"); }
  // Comments on an item that the player has received.
  void ManageVirtualItemId(VirtualItemIds id);

  // ---- Voice lines that are played only once per installation ----
  void FirstPUPBuy() { PlayIfNeeded("FirstTime_Buy_PUP", "QVP_VO_7MVZ_Line_36"); }
  // Called with the new number of stars when a level's pin on the map displays them.
  void FirstGoldStars(int tier);
  void FirstPlanetWelcome(const std::string& chapter);
  // boosterName is the name of the booster's object. The booster's template defines the line. Must not be
  // called during a tutorial.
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
