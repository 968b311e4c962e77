#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractWinCondition;
class EnumNames;

enum class LevelCompletedWinCondType { NONE, SCORE, VERSUS, COLLECT, DESTROY, DROP, ILLUMINABLE, SEQUENCE };
const EnumNames& NamesOf(LevelCompletedWinCondType);

// ---- Rows of the tables; all texts are localization keys ----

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

// Creates the sentence that tells the player what they have achieved. Inserts the name of the collected item
// into a phrase for the type of goal. If either is missing, uses a generic sentence.
class LevelCompletedTextController : public Component {
 public:
  using Kind = LevelCompletedWinCondType;
  static void Describe(ClassDescription& is);

  std::string GetText(const std::vector<Ref<AbstractWinCondition>>& winConditions) const;

  // ---- Localized parts of the sentence; empty if there is none ----
  std::string GetSinglePhraseForWinCond(const AbstractWinCondition& winCond) const;
  std::string GetItemName(const AbstractWinCondition& winCond) const;
  std::string GetPhraseForWinCondType(Kind type) const;
  std::string GetSetNameForWinCondType(Kind type) const;
  std::string GetTileNameForTileType(int tileType, Kind type) const;
  std::string GetPlayNameForPlayerKey(const std::string& playerKey) const;

  // Returns a suffix such as "_drennos_drop_1", because drop tiles look different and have different names on
  // each planet.
  static std::string GetVariantPostTileName(int tileType);

  std::string genericWinCondPhrase = "levelcompleted_wincond_phrase_generic";
  std::vector<LevelCompletedPhraseByWinCondConfig>
      singleWinConditionPhraseConfig;  // the last entry for a type wins
  std::vector<LevelCompletedNameByWinCondConfig>
      setNameForWinConditionGoalConfig;  // for goals with several tile types
  std::vector<LevelCompletedNameByTileTypeConfig> tilesNamesConfig;
  std::vector<LevelCompletedNameByPlayerKeyConfig> playerKeysNamesConfig;
};

}  // namespace qv
