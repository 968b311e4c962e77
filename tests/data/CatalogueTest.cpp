/*
 * Checks the tables of tile types, colours and goal actions: which entry a name or an index leads
 * to, and what comes back when nothing matches. Failed lookups differ in their results, from -1,
 * an empty name or a null pointer to an exception, and callers have to handle them accordingly.
 */
#include "data/RegisterData.h"
#include "data/catalogues/ActionTables.h"
#include "data/catalogues/ColorsAsset.h"
#include "data/catalogues/TileTypeAsset.h"
#include "platform/draw/Sprite.h"
#include "support/TestWorld.h"

namespace qv {

using CatalogueTest = TestWorld;

TEST_F(CatalogueTest, LooksUpTileTypes) {
  // The default-constructed table and the one from Get must agree on these entries, so the same
  // checks run on both.
  for (const TileTypeAsset& types : {TileTypeAsset(), TileTypeAsset::Get()}) {
    EXPECT_EQ(types.GetTileByName("Directional_ver"), 4);
    EXPECT_EQ(types.GetTileByName("bomb"), -1);
    EXPECT_EQ(types.GetNameByIndex(5), "CrystalBomb");
    EXPECT_EQ(types.GetLocalizedNameByIndex(4), "Directional vertial");
    EXPECT_EQ(types.GetTileFamily(0), "Basic");
    EXPECT_EQ(types.GetTileFamily("TimeBomb"), "Trigger");
    EXPECT_EQ(types.GetTileFamily("Nothing"), "");
    // The -1 of a failed GetTileByName must not be passed on as an index, because this throws.
    EXPECT_THROW(types.GetTileFamily(-1), std::out_of_range);
  }
}

// The game looks these types up by name and reports no error if one is missing.
TEST_F(CatalogueTest, ContainsEveryTileTypeUsedByGame) {
  const TileTypeAsset& types = TileTypeAsset::Get();
  for (const char* name : {"Drop", "MissionTile", "MetalGemBlocker", "InmortalBlocker", "Oktravex",
                           "QuickSand", "AuxiliarPanelTile", "GrowerRegenerable", "Portion", "BlockerGrower"})
    EXPECT_GT(types.GetTileByName(name), 6) << name;
  // A count of 0 would mean a family missing from the list, and 2 a duplicate.
  for (const auto& type : types.tileNames)
    EXPECT_EQ(std::ranges::count(types.families, type.family), 1) << type.tileName;
}

TEST_F(CatalogueTest, LooksUpColours) {
  const ColorsAsset& colors = ColorsAsset::Get();
  ASSERT_EQ(colors.colors.size(), 8u);
  EXPECT_EQ(colors.GetName(1), "Red");
  // Eight colours have the indices 0 to 7, so 8 and -1 lie just outside.
  EXPECT_EQ(colors.GetName(8), "");
  EXPECT_EQ(colors.GetName(-1), "");
  // Comparing addresses shows that the lookup by name returns the entry in the table and not a
  // copy.
  EXPECT_EQ(colors.GetColorType("Pale"), &colors.GetColorType(7));
  EXPECT_EQ(colors.GetColorType("Pink"), nullptr);
  const ColorType& red = colors.GetColorType(1);
  EXPECT_EQ(red.GetColor("Score"), colors.GetScoreText(1).At(0));
  // An unknown use of a colour gives opaque black.
  EXPECT_EQ(red.GetColor("Smell"), Color(0, 0, 0, 1));
  for (const ColorType& color : colors.colors)
    EXPECT_TRUE(color.sprite.empty() || Resources::All().Find<Sprite>(color.sprite)) << color.sprite;
}

TEST_F(CatalogueTest, ChoosesFirstMatchingRowForGoal) {
  AssetActionForWinCondition table;
  table.pairs = {{"Score", "A"}, {"Collect", "B"}, {"Collect", "C"}};
  // "Drop" has no row and is passed over. Two rows match "Collect", and the earlier one wins.
  EXPECT_EQ(table.FindFor({"Drop", "Collect"})->action, "B");
  EXPECT_EQ(table.FindFor({"Drop"}), nullptr);
}

}  // namespace qv
