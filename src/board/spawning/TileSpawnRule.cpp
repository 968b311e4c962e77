/*
 * Chooses and creates the next tile for a spawner or a cell. SpawnNewTile picks one RuleEntry,
 * resolves its type and colour, records them in the rule and asks the active Match3BoardRenderer
 * for the tile. Generic and random colours go through RuleEntry::genericColors, a static mapping
 * shared by all rules. A rule with a limited number of executions removes itself from its owner's
 * list after the last one.
 */
#include "board/spawning/TileSpawnRule.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/IMatchEngine.h"
#include "board/Match3BoardRenderer.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// The range of tile types that are power tiles, from the bomb to the time bomb.
constexpr int FIRST_TRIGGER = 1, LAST_TRIGGER = 6;

// Returns an index into genericColors, not a colour number. A current match engine makes the
// choice; otherwise the world's generator draws from the board's number of colours, or from 1 if
// no board is active.
int RandomSlot() {
  if (IMatchEngine* engine = IMatchEngine::Current()) return engine->GetRandomTileColorSlot();
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  return World::Current().random.Range(0, board ? board->maximumNumBoardColors : 1);
}

// Returns the colours in use on the board.
std::vector<int> BoardColors() {
  const Match3BoardRenderer* board = Match3BoardRenderer::Active();
  const auto& all = RuleEntry::genericColors;
  // The clamp keeps the iterators below within the array: a maximum of 9 gives all 7 colours, and
  // a negative one gives none.
  const int count = board ? std::clamp(board->maximumNumBoardColors, 0, static_cast<int>(all.size())) : 0;
  return {all.begin(), all.begin() + count};
}

}  // namespace

const EnumNames& NamesOf(ColorSelectionMethod) {
  static const EnumNames names{"ColorBased", "Generic"};
  return names;
}

const EnumNames& NamesOf(GenericColorType) {
  static const EnumNames names{"GenericColor1", "GenericColor2", "GenericColor3", "GenericColor4",
                               "GenericColor5", "GenericColor6", "GenericColor7", "Count"};
  return names;
}

// ---- RuleEntry ----

void RuleEntry::Describe(ClassDescription& is) {
  is.Field("tileToSpawn", &RuleEntry::tileToSpawn);
  is.Field("spawnType", &RuleEntry::spawnType);
  is.Field("colorSelection", &RuleEntry::colorSelection);
  is.Field("genericColor", &RuleEntry::genericColor);
  is.Field("randomColor", &RuleEntry::randomColor);
  is.Field("normalTilesSpawnedBeforeSpawnInSameTurn", &RuleEntry::normalTilesSpawnedBeforeSpawnInSameTurn);
}

int RuleEntry::RuleTileType() const {
  // A type of -1 defers to the template, and without a template the type is 0.
  if (spawnType != -1) return spawnType;
  return tileToSpawn ? tileToSpawn->tileType : 0;
}

int RuleEntry::RuleTileColor() const {
  const auto fixed = static_cast<std::size_t>(genericColor);
  // GenericColor3 has the value 2. With ColorBased it gives colour 3 whatever the mapping; with
  // Generic it gives genericColors[2], which is 5 if the mapping holds 5 there. A random entry
  // ignores colorSelection.
  if (!randomColor && colorSelection == ColorSelectionMethod::ColorBased) return static_cast<int>(fixed) + 1;
  const std::size_t slot = randomColor ? static_cast<std::size_t>(RandomSlot()) : fixed;
  // A negative slot becomes a huge number in the cast to size_t, so it fails this check like Count
  // does, and the colour is 0.
  return slot < genericColors.size() ? genericColors[slot] : 0;
}

bool RuleEntry::Equals(const RuleEntry& other) const {
  // The random flags are tested first, so comparing entries never draws from a random generator.
  return RuleTileType() == other.RuleTileType() &&
         (randomColor || other.randomColor || RuleTileColor() == other.RuleTileColor());
}

bool RuleEntry::IsTrigger() const {
  // Both ends are included. Type 0 is neither a trigger nor special, and 7 is the first type that
  // IsNotNormalNorTrigger accepts.
  return RuleTileType() >= FIRST_TRIGGER && RuleTileType() <= LAST_TRIGGER;
}

bool RuleEntry::IsNotNormalNorTrigger() const { return RuleTileType() > LAST_TRIGGER; }

// ---- TileSpawnRule ----

void TileSpawnRule::Describe(ClassDescription& is) {
  is.Field("ruleEntries", &TileSpawnRule::ruleEntries);
  is.Field("numberOfExecutions", &TileSpawnRule::numberOfExecutions);
  is.Field("isTileIgnoredByAntiMatchSystems", &TileSpawnRule::isTileIgnoredByAntiMatchSystems);
}

AbstractTile* TileSpawnRule::SpawnNewTile(bool isBoardSetup) {
  Match3BoardRenderer* board = Match3BoardRenderer::Active();
  if (ruleEntries.empty() || !board) return nullptr;
  const RuleEntry& entry = board->GetWorld().random.Pick(ruleEntries);
  spawnedEntry = entry;
  spawnedType = entry.RuleTileType();
  // Resolved once and stored, because a second call could return another colour for a random
  // entry.
  spawnedColor = entry.RuleTileColor();
  AbstractTile* tile = board->SpawnSpecificTile(spawnedType, spawnedColor, isBoardSetup);
  if (tile) tile->isTileIgnoredByMatchSystems = isTileIgnoredByAntiMatchSystems;
  // The comparison uses the value before the decrement: a rule that starts at 2 goes on after its
  // first tile and ends with its second. Starting at -1, the count moves away from 1, so the rule
  // stays. An execution counts even if no tile was created. Touch no member after EndSpawnRule,
  // which may delete this rule.
  if (ownerList && !ownerList->empty() && numberOfExecutions-- == 1) EndSpawnRule();
  return tile;
}

void TileSpawnRule::EndSpawnRule() {
  // The list holds shared pointers, so erasing the entry may delete this rule. It also invalidates
  // iterators of code that is looping over the list.
  if (ownerList) std::erase_if(*ownerList, [this](const auto& rule) { return rule.get() == this; });
}

std::vector<RuleEntry> TileSpawnRule::CompareRuleEntries(const std::vector<RuleEntry>& others) const {
  std::vector<RuleEntry> equal;
  for (const RuleEntry& own : ruleEntries)
    for (const RuleEntry& other : others)
      if (own.Equals(other)) equal.push_back(own);
  return equal;
}

bool TileSpawnRule::ShouldSpawnedTileIgnoreAntiMatchSystems() const {
  return ruleEntries.size() == 1 && !ruleEntries.front().randomColor;
}

int TileSpawnRule::GetRandomTileColor() { return GetRandomTileColorDifferentFrom({}); }

int TileSpawnRule::GetRandomTileColorDifferentFrom(const std::vector<int>& ignoredColors) {
  std::vector<int> colors = BoardColors();
  // BoardColors returned a copy, so removing colours here leaves the shared mapping unchanged. The
  // ignored values are colour numbers, not slots.
  std::erase_if(colors, [&](int color) { return std::ranges::count(ignoredColors, color) > 0; });
  if (colors.empty()) return 0;
  return World::Current().random.Pick(colors);
}

void TileSpawnData::Describe(ClassDescription& is) {
  is.Field("toSpawnType", &TileSpawnData::toSpawnType);
  is.Field("toSpawnColor", &TileSpawnData::toSpawnColor);
}

}  // namespace qv
