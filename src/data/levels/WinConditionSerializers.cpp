/*
 * Converts the goals of a board between JSON and objects, and summarises each goal for display.
 * RegisterWinConditions must run before any goals are read, because ReadObjectives creates each
 * goal from its class name through the registry, and WriteObjectives looks up the class
 * description there too. The Describe functions bind JSON keys to fields, and some add a step
 * after reading that takes pictures from the active configuration. GetData then builds the summary
 * from the fields, while Accept leads a visitor to the concrete class.
 */
#include "data/levels/WinConditionSerializers.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/catalogues/ColorsAsset.h"
#include "data/catalogues/TileTypeAsset.h"
#include "data/config/DataConf.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

// ---- Tiles ----

namespace {

// Returns the default image for an entry.
std::string PictureOf(const DestroyTilesPair& entry) {
  // This uses the active configuration, so callers first check that it is loaded.
  const Settings& settings = DataConf::active.settings;
  return entry.isByColor ? settings.GetSpriteNameFromColor(entry.tileColor)
                         : settings.GetSpriteNameFromTile(entry.tileType);
}

}  // namespace

// This base class has no name and is not registered. The goals with tiles take over its field
// through Extends.
void TilesGoalSerializer::Describe(ClassDescription& is) {
  is.Needs({"destroyTiles"});
  is.Field("destroyTiles", &TilesGoalSerializer::destroyTiles);
}

// Fills in what all goals with tiles share. Every list gets one element per entry, in the same
// order, so a goal without entries has empty lists and not even an index 0. Colours stay 0 and
// hasColor stays false until a derived class sets them.
WinConditionData TilesGoalSerializer::DataOfEntries() const {
  WinConditionData data(destroyTiles.size());
  for (std::size_t i = 0; i < destroyTiles.size(); ++i) {
    data.quantity[i] = destroyTiles[i].number;
    data.thumbnails[i] = destroyTiles[i].specificTileThumbnail.name;
  }
  return data;
}

void WinCollectSerializer::Describe(ClassDescription& is) {
  // Levels refer to the class by this name, so changing it would make existing goals of this kind
  // unknown.
  is.Named("Core.Json.Levels.WinConditionsSerializer.WinCollectSerializer");
  is.Extends<TilesGoalSerializer>();
  is.AfterReading(&WinCollectSerializer::SetThumbnails);
}

// With a loaded configuration, its pictures replace any names that were read from the level.
// Without one, the names from the level remain.
void WinCollectSerializer::SetThumbnails(Reading&) {
  if (!DataConf::active.isLoaded) return;
  for (DestroyTilesPair& entry : destroyTiles) entry.specificTileThumbnail.name = PictureOf(entry);
}

WinConditionData WinCollectSerializer::GetData() const {
  WinConditionData data = DataOfEntries();
  data.title = "win_cond_title_collect";
  data.icon = "Collect";
  data.showQuantity = true;
  for (std::size_t i = 0; i < destroyTiles.size(); ++i) {
    if (!destroyTiles[i].isByColor) continue;
    data.hasColor[i] = true;
    data.color[i] = destroyTiles[i].tileColor;
  }
  // The emptiness check must come first, since front() is undefined on an empty list. Only the
  // first entry decides between the general text and the ones about circuits; the colour is named
  // only if it is the sole entry.
  if (destroyTiles.empty() || !destroyTiles.front().isByColor)
    data.text = "Collect All";
  else if (destroyTiles.size() > 1)
    data.text = "Collect all circuits";
  else
    data.text = "Collect all " + ColorsAsset::Get().GetName(destroyTiles.front().tileColor) + " circuits";
  return data;
}

// No step follows the reading here, so the pictures remain as the level gives them.
void WinCollectSequentialSerializer::Describe(ClassDescription& is) {
  is.Named("Core.Json.Levels.WinConditionsSerializer.WinCollectSequentialSerializer");
  is.Extends<TilesGoalSerializer>();
}

// Title and icon stay empty and showQuantity stays false, although the quantities themselves are
// filled in.
WinConditionData WinCollectSequentialSerializer::GetData() const {
  WinConditionData data = DataOfEntries();
  data.text = "Match the brivo circuits";
  return data;
}

void WinDestroyTilesSerializer::Describe(ClassDescription& is) {
  is.Named("Core.Json.Levels.WinConditionsSerializer.WinDestroyTilesSerializer");
  is.Extends<TilesGoalSerializer>();
  is.Field("tilesWillFlyToUI", &WinDestroyTilesSerializer::tilesWillFlyToUI);
  is.AfterReading(&WinDestroyTilesSerializer::SetThumbnails);
}

void WinDestroyTilesSerializer::SetThumbnails(Reading& reading) {
  // There must be at least one flag per entry: two entries with one flag are refused, extra flags
  // are accepted. This comes before the configuration check so that it also applies when none is
  // loaded.
  if (tilesWillFlyToUI.size() < destroyTiles.size())
    reading.Refuse("\"tilesWillFlyToUI\" is shorter than \"destroyTiles\"");
  if (!DataConf::active.isLoaded) return;
  for (DestroyTilesPair& entry : destroyTiles) entry.specificTileThumbnail.name = PictureOf(entry);
}

WinConditionData WinDestroyTilesSerializer::GetData() const {
  WinConditionData data = DataOfEntries();
  data.title = "win_cond_title_destroy";
  data.text = data.icon = "Destroy";
  data.showQuantity = true;
  for (std::size_t i = 0; i < destroyTiles.size(); ++i) {
    data.quantity[i] = 0;  // the number is counted on the board instead
    data.hasColor[i] = destroyTiles[i].isByColor;
    // Here color holds a tile type when hasColor is false: an entry for tile type 7 gives false
    // and 7. WinCollectSerializer leaves 0 in that case.
    data.color[i] = destroyTiles[i].isByColor ? destroyTiles[i].tileColor : destroyTiles[i].tileType;
  }
  return data;
}

void QVDropWinSerializer::Describe(ClassDescription& is) {
  is.Named("QVDropWinSerializer");
  is.Extends<TilesGoalSerializer>();
  is.AfterReading(&QVDropWinSerializer::SetThumbnails);
}

// Only entries by tile type get the configured picture. Entries by colour keep the one from the
// level.
void QVDropWinSerializer::SetThumbnails(Reading&) {
  if (!DataConf::active.isLoaded) return;
  for (DestroyTilesPair& entry : destroyTiles)
    if (!entry.isByColor) entry.specificTileThumbnail.name = PictureOf(entry);
}

WinConditionData QVDropWinSerializer::GetData() const {
  WinConditionData data = DataOfEntries();
  data.title = "win_cond_title_drop";
  data.text = "Help Ysmerai and KR-6 collect scrap metal";
  data.icon = "Dropper";
  data.showQuantity = true;
  return data;
}

// ---- Other goals ----

void WinIlluminableSerializer::Describe(ClassDescription& is) {
  is.Named("Core.Json.Levels.WinConditionsSerializer.WinIlluminableSerializer");
  is.Needs({"hasToFillAll", "targetIlluminations", "thumbnail?"});
  is.Field("hasToFillAll", &WinIlluminableSerializer::hasToFillAll);
  is.Field("targetIlluminations", &WinIlluminableSerializer::targetIlluminations);
  is.Field("thumbnail", &WinIlluminableSerializer::thumbnail);
}

WinConditionData WinIlluminableSerializer::GetData() const {
  // The default constructor makes each list one element long, so index 0 exists. The other goals
  // without tiles rely on this too.
  WinConditionData data;
  data.title = "win_cond_title_illuminable";
  data.text = "Clear all of the holo-layers";
  data.icon = "Illuminable";
  data.quantity[0] = targetIlluminations;
  data.thumbnails[0] = thumbnail.name;
  return data;
}

void WinScoreSerializer::Describe(ClassDescription& is) {
  is.Named("Core.Json.Levels.WinConditionsSerializer.WinScoreSerializer");
  is.Needs({"scoreTier"});
  is.Field("scoreTier", &WinScoreSerializer::scoreTier);
}

WinConditionData WinScoreSerializer::GetData() const {
  WinConditionData data;
  data.title = "win_cond_title_score";
  // The target appears both in the text and as the quantity: a scoreTier of 5000 gives "Get 5000
  // points" and 5000.
  data.text = Format("Get {} points", scoreTier);
  data.icon = "Score";
  data.showQuantity = true;
  data.quantity[0] = scoreTier;
  data.thumbnails[0] = "Empty";
  return data;
}

void QVFindSymbolsSerializer::Describe(ClassDescription& is) {
  is.Named("QVFindSymbolsSerializer");
  is.Field("quantity", &QVFindSymbolsSerializer::quantity);
  is.Field("spriteName", &QVFindSymbolsSerializer::spriteName);
}

WinConditionData QVFindSymbolsSerializer::GetData() const {
  WinConditionData data;
  data.title = "win_cond_hidden_tiles";
  data.showQuantity = true;
  data.quantity[0] = quantity;
  // Without a loaded configuration the picture name stays empty, even if the level gives one.
  if (DataConf::active.isLoaded) data.thumbnails[0] = spriteName;
  return data;
}

void QVBattleModeWinSerializer::Describe(ClassDescription& is) {
  is.Named("QVBattleModeWinSerializer");
  is.Needs({"thumbnail?"});
  is.Field("quantity", &QVBattleModeWinSerializer::quantity);
  is.Field("player01Key", &QVBattleModeWinSerializer::player01Key);
  is.Field("player02Key", &QVBattleModeWinSerializer::player02Key);
  is.Field("thumbnail", &QVBattleModeWinSerializer::thumbnail);
}

WinConditionData QVBattleModeWinSerializer::GetData() const {
  WinConditionData data;
  data.title = "win_cond_title_versus";
  // Only the second player's key is shown. If the level does not set it, the text is "Defeat
  // Skivrel".
  data.text = "Defeat " + player02Key;
  data.icon = "Versus";
  data.showQuantity = true;
  data.quantity[0] = quantity;
  data.thumbnails[0] = thumbnail.name;
  return data;
}

// Each class needs its own Accept, because the overload of Visit is chosen by the static type of
// *this. A new goal therefore needs an overload in WinConditionVisitor, an Accept and an entry in
// RegisterWinConditions.
void WinCollectSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void WinCollectSequentialSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void WinDestroyTilesSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void QVDropWinSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void WinIlluminableSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void WinScoreSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void QVFindSymbolsSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }
void QVBattleModeWinSerializer::Accept(WinConditionVisitor& visitor) const { visitor.Visit(*this); }

// A class that is not added here is refused by ReadObjectives as an unknown goal.
void RegisterWinConditions() {
  ClassRegistry<AbstractWinConditionSerializer>::All()
      .Add<WinCollectSerializer>()
      .Add<WinCollectSequentialSerializer>()
      .Add<WinDestroyTilesSerializer>()
      .Add<WinIlluminableSerializer>()
      .Add<WinScoreSerializer>()
      .Add<QVDropWinSerializer>()
      .Add<QVFindSymbolsSerializer>()
      .Add<QVBattleModeWinSerializer>();
}

// ---- Objectives, written as {"class": {settings}, ...} ----

namespace {

// Removes the null entries that some lists of tiles contain.
Json WithoutGaps(Json settings) {
  // The settings are passed by value, so the level's own JSON stays unchanged. A list of null, A,
  // null, B becomes A, B.
  auto entries = settings.is_object() ? settings.find("destroyTiles") : settings.end();
  if (entries != settings.end() && entries->is_array())
    entries->erase(std::remove(entries->begin(), entries->end(), nullptr), entries->end());
  return settings;
}

// Valid numbers run from 0 to one less than the size of the catalogue: with 5 colours, 4 is known,
// but 5 and -1 are not.
bool IsKnown(const DestroyTilesPair& entry) {
  const std::size_t known =
      entry.isByColor ? ColorsAsset::Get().colors.size() : TileTypeAsset::Get().tileNames.size();
  const int number = entry.isByColor ? entry.tileColor : entry.tileType;
  return number >= 0 && static_cast<std::size_t>(number) < known;
}

void ReadObjectives(void* value, const Json& json, Reading& reading) {
  // This returns before the list is cleared, so the previous goals survive if the JSON is not an
  // object.
  if (!json.is_object()) return reading.Refuse("expected an object with the goals");
  auto& objectives = *static_cast<Objectives*>(value);
  objectives.clear();
  const auto& goals = ClassRegistry<AbstractWinConditionSerializer>::All();
  for (const auto& [name, settings] : json.items()) {
    Reading::Step step(reading, name);
    std::shared_ptr<AbstractWinConditionSerializer> goal = goals.Create(name);
    if (!goal) {
      reading.Refuse("unknown goal");
      // The remaining goals are still read, so their problems are reported as well.
      continue;
    }
    // Remembers the count so that problems of earlier goals are not blamed on this one.
    const std::size_t problems = reading.Problems().size();
    // Casting to void* with dynamic_cast gives the address of the complete object, which is what
    // the description of the concrete class applies to.
    detail::ReadFields(*goals.Find(name), dynamic_cast<void*>(goal.get()), WithoutGaps(settings), reading);
    // Reject a goal if it only has default values because of an error, or if it requires unknown tiles. Such
    // a goal would already be reached at the start of the level.
    const auto* tiles = dynamic_cast<const TilesGoalSerializer*>(goal.get());
    // The empty list needs its own check because all_of is true for an empty range.
    const bool isDamaged =
        reading.Problems().size() > problems ||
        (tiles && (tiles->destroyTiles.empty() || !std::ranges::all_of(tiles->destroyTiles, IsKnown)));
    // A problem can be recorded without the reading being refused; this turns it into a refusal.
    // The goal is added to the list even then, so callers must check the reading, not the list.
    if (isDamaged && !reading.IsRefused()) reading.Refuse("invalid goal");
    objectives.emplace_back(name, std::move(goal));
  }
}

void WriteObjectives(const void* value, Json& json) {
  // Starting from an object makes a board without goals come out as {} instead of null. Each name
  // must be registered, since the result of Find is dereferenced, and must occur once, since it
  // becomes the key.
  json = Json::object();
  for (const auto& [name, goal] : *static_cast<const Objectives*>(value))
    detail::WriteFields(*ClassRegistry<AbstractWinConditionSerializer>::All().Find(name),
                        dynamic_cast<const void*>(goal.get()), json[name]);
}

}  // namespace

// Copies of Objectives share their goals through the shared pointers, which point to constant
// objects, so no copy can alter a goal for the others.
const ValueKind Value<Objectives>::KIND{"an object", ReadObjectives, WriteObjectives,
                                        detail::CopyPlain<Objectives>};

}  // namespace qv
