/*
 * Builds the sentence shown for a completed level from tables of localization keys. GetText
 * handles a single goal by finding its kind, then a phrase for that kind, and then, if the phrase
 * has a placeholder, the name of the item to insert. The parts signal failure with an empty
 * string, and GetText then falls back to the generic phrase. The controller keeps no state between
 * calls, so the result depends on the tables, the goal, the current language and, for drop tiles,
 * the chapter and variant.
 */
#include "levelflow/goals/LevelCompletedTextController.h"

#include <algorithm>

#include "core/texts/Localization.h"
#include "data/catalogues/TileTypeAsset.h"
#include "levelflow/CurrentChapter.h"
#include "levelflow/QVGame.h"
#include "levelflow/goals/BoardGoals.h"
#include "levelflow/goals/DropGoals.h"
#include "levelflow/goals/SequenceWinCondition.h"
#include "levelflow/goals/WinCollectTiles.h"
#include "levelflow/goals/WinDestroyTiles.h"
#include "levelflow/goals/WinScore.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// Tests the goal's class by casts, which also succeed for derived classes, so the order matters. A
// QVDropWinCondition is also a WinCollectTiles and would be reported as COLLECT if that test came
// first.
LevelCompletedWinCondType KindOfGoal(const AbstractWinCondition& goal) {
  using enum LevelCompletedWinCondType;
  if (dynamic_cast<const QVWinScore*>(&goal)) return SCORE;
  if (dynamic_cast<const QVBattleModeWinCondition*>(&goal)) return VERSUS;
  if (dynamic_cast<const QVDropWinCondition*>(&goal)) return DROP;
  if (dynamic_cast<const WinCollectTiles*>(&goal)) return COLLECT;
  if (dynamic_cast<const WinDestroyTiles*>(&goal)) return DESTROY;
  if (dynamic_cast<const WinIlluminablesOn*>(&goal)) return ILLUMINABLE;
  if (dynamic_cast<const SequenceWinCondition*>(&goal)) return SEQUENCE;
  return NONE;
}

// Returns an empty string if the key has no translation.
std::string TextOfKey(const std::string& key) {
  // Keys are looked up in lower case. ExistsKey decides whether the text is used, so whatever
  // GetOptional returns for an unknown key never reaches the player.
  const std::string small = ToLower(key), text = Localization::GetOptional(small);
  return Localization::Current().ExistsKey(small) ? text : "";
}

// Returns the name in the first row whose column equals the wanted value, or an empty string if
// there is no such row. When a value appears twice, the earlier row wins, unlike in the phrase
// table.
template <class Row, class Value>
std::string NameKeyIn(const std::vector<Row>& table, Value Row::*column, const Value& wanted) {
  const auto row = std::ranges::find(table, wanted, column);
  return row == table.end() ? "" : row->name;
}

}  // namespace

const EnumNames& NamesOf(LevelCompletedWinCondType) {
  // The names stand in the same order as the enumerators, so a new kind must be inserted at the
  // same place in both lists. The object is static because callers receive a reference to it.
  static const EnumNames names{"NONE",    "SCORE", "VERSUS",      "COLLECT",
                               "DESTROY", "DROP",  "ILLUMINABLE", "SEQUENCE"};
  return names;
}

void LevelCompletedPhraseByWinCondConfig::Describe(ClassDescription& is) {
  is.Field("winCondType", &LevelCompletedPhraseByWinCondConfig::winCondType);
  is.Field("phrase", &LevelCompletedPhraseByWinCondConfig::phrase);
}

void LevelCompletedNameByWinCondConfig::Describe(ClassDescription& is) {
  is.Field("winCondType", &LevelCompletedNameByWinCondConfig::winCondType);
  is.Field("name", &LevelCompletedNameByWinCondConfig::name);
}

void LevelCompletedNameByTileTypeConfig::Describe(ClassDescription& is) {
  is.Field("tileType", &LevelCompletedNameByTileTypeConfig::tileType);
  is.Field("name", &LevelCompletedNameByTileTypeConfig::name);
}

void LevelCompletedNameByPlayerKeyConfig::Describe(ClassDescription& is) {
  is.Field("playerKey", &LevelCompletedNameByPlayerKeyConfig::playerKey);
  is.Field("name", &LevelCompletedNameByPlayerKeyConfig::name);
}

void LevelCompletedTextController::Describe(ClassDescription& is) {
  using Texts = LevelCompletedTextController;
  is.Named("LevelCompletedTextController");
  is.Field("genericWinCondPhrase", &Texts::genericWinCondPhrase);
  is.Field("singleWinConditionPhraseConfig", &Texts::singleWinConditionPhraseConfig);
  is.Field("setNameForWinConditionGoalConfig", &Texts::setNameForWinConditionGoalConfig);
  is.Field("tilesNamesConfig", &Texts::tilesNamesConfig);
  is.Field("playerKeysNamesConfig", &Texts::playerKeysNamesConfig);
}

std::string LevelCompletedTextController::GetText(
    const std::vector<Ref<AbstractWinCondition>>& winConditions) const {
  // With no goal or with several goals, no single phrase would fit, so the generic one is used
  // directly.
  if (winConditions.size() == 1) {
    const std::string phrase = GetSinglePhraseForWinCond(*winConditions.front());
    // A phrase without a placeholder is complete and doesn't need a name. Otherwise, a phrase such
    // as "You collected {0}" and the name "gems" give "You collected gems", while a missing name
    // leads to the generic phrase.
    if (!phrase.empty() && phrase.find('{') == phrase.npos) return phrase;
    const std::string name = GetItemName(*winConditions.front());
    if (!phrase.empty() && !name.empty()) return Format(phrase, name);
  }
  return TextOfKey(genericWinCondPhrase);
}

std::string LevelCompletedTextController::GetSinglePhraseForWinCond(
    const AbstractWinCondition& winCond) const {
  const Kind kind = KindOfGoal(winCond);
  // NONE is handled before the table lookup, so a row whose type was left at its default is not
  // picked for an unknown goal.
  return kind == Kind::NONE ? "" : GetPhraseForWinCondType(kind);
}

std::string LevelCompletedTextController::GetItemName(const AbstractWinCondition& winCond) const {
  // A duel is named after its second player key, not after tiles.
  if (const auto* duel = dynamic_cast<const QVBattleModeWinCondition*>(&winCond))
    return GetPlayNameForPlayerKey(duel->player02Key);
  const auto* goal = dynamic_cast<const TilesGoal*>(&winCond);
  // Other goals have a name only if they list tiles. For the rest, a phrase with a placeholder
  // can't be completed.
  if (!goal || goal->destroyTiles.empty()) return "";
  // Several entries share one collective name that depends on the kind of goal, while a single
  // entry is named after its tile type.
  return goal->destroyTiles.size() > 1
             ? GetSetNameForWinCondType(KindOfGoal(winCond))
             : GetTileNameForTileType(goal->destroyTiles.front().tileType, KindOfGoal(winCond));
}

std::string LevelCompletedTextController::GetPhraseForWinCondType(Kind type) const {
  std::string key;
  // The loop runs on after a match, so that a later row can override an earlier one.
  for (const LevelCompletedPhraseByWinCondConfig& row : singleWinConditionPhraseConfig)
    if (row.winCondType == type) key = row.phrase;
  return TextOfKey(key);
}

std::string LevelCompletedTextController::GetSetNameForWinCondType(Kind type) const {
  return TextOfKey(
      NameKeyIn(setNameForWinConditionGoalConfig, &LevelCompletedNameByWinCondConfig::winCondType, type));
}

std::string LevelCompletedTextController::GetTileNameForTileType(int tileType, Kind type) const {
  const std::string key =
      NameKeyIn(tilesNamesConfig, &LevelCompletedNameByTileTypeConfig::tileType, tileType);
  // For drop goals, the suffix is part of the key: "item" and "_drennos_drop_1" are looked up as
  // "item_drennos_drop_1". Other goals use the key from the table unchanged.
  return TextOfKey(type == Kind::DROP ? key + GetVariantPostTileName(tileType) : key);
}

std::string LevelCompletedTextController::GetPlayNameForPlayerKey(const std::string& playerKey) const {
  return TextOfKey(
      NameKeyIn(playerKeysNamesConfig, &LevelCompletedNameByPlayerKeyConfig::playerKey, playerKey));
}

std::string LevelCompletedTextController::GetVariantPostTileName(int tileType) {
  // Without a running game there is no variant to ask for, so the first one is assumed.
  const int variant = QVGame::IsInstanceValid() ? QVGame::Instance()->GetVariant(tileType) : 1;
  return ToLower(
      Format("_{0}_{1}_{2}", CurrentChapter(), TileTypeAsset::Get().GetNameByIndex(tileType), variant));
}

}  // namespace qv
