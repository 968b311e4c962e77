#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractWinCondition;
class EnumNames;

enum class LevelCompletedWinCondType { NONE, SCORE, VERSUS, COLLECT, DESTROY, DROP, ILLUMINABLE, SEQUENCE };
const EnumNames& NamesOf(LevelCompletedWinCondType);

// ---- The rows of its tables; every text in them is the key of a translation ----

struct LevelCompletedPhraseByWinCondConfig {
  static void Describe(ClassDescription& is);
  LevelCompletedWinCondType winCondType = LevelCompletedWinCondType::NONE;
  std::string phrase;
};

struct LevelCompletedNameByWinCondConfig {
  static void Describe(ClassDescription& is);
  LevelCompletedWinCondType winCondType = LevelCompletedWinCondType::NONE;
  std::string name;
};

struct LevelCompletedNameByTileTypeConfig {
  static void Describe(ClassDescription& is);
  int tileType = 0;
  std::string name;
};

struct LevelCompletedNameByPlayerKeyConfig {
  static void Describe(ClassDescription& is);
  std::string playerKey;
  std::string name;
};

// Says in one sentence what the player has achieved: a phrase for the kind of goal, into which the name of
// what the goal was about is filled. Where any of that is missing, it falls back on a sentence that always
// fits.
class LevelCompletedTextController : public Component {
 public:
  using Kind = LevelCompletedWinCondType;
  static void Describe(ClassDescription& is);

  std::string GetText(const std::vector<Ref<AbstractWinCondition>>& winConditions) const;

  // ---- Its pieces, translated; empty where there is none ----
  std::string GetSinglePhraseForWinCond(const AbstractWinCondition& winCond) const;
  std::string GetItemName(const AbstractWinCondition& winCond) const;
  std::string GetPhraseForWinCondType(Kind type) const;
  std::string GetSetNameForWinCondType(Kind type) const;
  std::string GetTileNameForTileType(int tileType, Kind type) const;
  std::string GetPlayNameForPlayerKey(const std::string& playerKey) const;

  // What is dropped looks different on each planet, and so is called: "_drennos_drop_1".
  static std::string GetVariantPostTileName(int tileType);

  std::string genericWinCondPhrase = "levelcompleted_wincond_phrase_generic";
  std::vector<LevelCompletedPhraseByWinCondConfig>
      singleWinConditionPhraseConfig;  // the last of a kind holds
  std::vector<LevelCompletedNameByWinCondConfig>
      setNameForWinConditionGoalConfig;  // for several kinds of tile
  std::vector<LevelCompletedNameByTileTypeConfig> tilesNamesConfig;
  std::vector<LevelCompletedNameByPlayerKeyConfig> playerKeysNamesConfig;
};

}  // namespace qv
