/*
 * Turns the layout of one board into values for its objects. The constructor selects the templates
 * that the layout names and draws one shuffled table of colours. Spawn rules, blockers and
 * properties all read that table, so a valid layout colour becomes the same board colour
 * everywhere. ApplyProperties writes the layout's properties into a component, and SetValue
 * decides which fields they may reach. Unknown tiles and colours out of range are logged and the
 * work goes on, while an invalid enum value or a call of Refuse throws BuildFailure.
 */
#include "board/layout/LayoutBoard.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "board/BoardLookUps.h"
#include "board/Match3BoardPiece.h"
#include "core/collections/ListExtensions.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv::layout {

namespace {

// Returns the templates with these names that have a component of type T. Logs and skips the others.
template <class T>
Templates Select(const std::vector<std::string>& names, const Templates& templates, const char* kind) {
  Templates selected;
  for (const std::string& name : names) {
    // Empty names and pseudo names stand for no template, so they are skipped without an error.
    if (name.empty() || TileInfo::IsPseudoName(name)) continue;
    auto found = templates.find(name);
    if (found != templates.end() && found->second && found->second->Find<T>())
      selected.insert(*found);
    else
      LogError("[BoardInfo] - ToGameObject: Unable to find the {1} prefab {0}", name, kind);
  }
  return selected;
}

// Shuffles the generic colours so that none of them keeps its position.
std::vector<int> ShuffleGenericColors(const BoardInfo& info, Random& random) {
  std::vector<int> generic;
  // A colour beyond the end of GenericColors counts as fixed, so that list may be shorter than
  // MaxBoardColors.
  auto isGeneric = [&](int color) {
    const auto place = static_cast<std::size_t>(color) - 1;
    return place < info.GenericColors.size() && info.GenericColors[place];
  };
  for (int color = 1; color <= info.MaxBoardColors; ++color)
    if (isGeneric(color)) generic.push_back(color);
  Shuffle(generic, random);

  // Fixed colours keep their place, and the generic places are filled from the shuffled list.
  // Example: with four colours of which 1 and 3 are generic, {1, 3} becomes {3, 1} and the result
  // is {3, 2, 1, 4}. Both loops use the same test, so `next` cannot run past the end.
  std::vector<int> colors;
  auto next = generic.begin();
  for (int color = 1; color <= info.MaxBoardColors; ++color)
    colors.push_back(isGeneric(color) ? *next++ : color);
  return colors;
}

// Returns the number of the enum value that the layout specifies by name or by number, or `missing` if it
// specifies none. Throws if the enum has no such value.
int NumberOf(const PropertyInfo& property, const EnumNames& names, int missing) {
  if (std::holds_alternative<std::monostate>(property.RawValue)) return missing;
  const auto* text = std::get_if<std::string>(&property.RawValue);
  if (const long long* named = text ? names.Number(*text) : nullptr) return static_cast<int>(*named);
  const int number = property.IntValue();
  // The number must belong to the enum, and a text must be spelled exactly as that number. A text
  // such as "abc" or "02" is therefore refused, whatever IntValue makes of it.
  if (names.Name(number) && (!text || *text == ToText(number))) return number;
  throw BuildFailure(Format("[PropertyInfo] - invalid {}: {}", property.Name, text ? *text : ToText(number)));
}

TileGravityDirection GravityValue(const PropertyInfo& property) {
  constexpr auto DOWN = TileGravityDirection::Bottom;
  return static_cast<TileGravityDirection>(NumberOf(property, NamesOf(DOWN), static_cast<int>(DOWN)));
}

template <class T>
void SetValue(Component& component, const std::string& name, const T& value) {
  // Layouts may be downloaded, so they must not set references to objects or resources. Only the game's own
  // templates may do that.
  const FieldInfo* field = component.Info().Field(name);
  // A field that takes null counts as a reference and is refused before SetNamed can touch it. The
  // layout's other properties are still applied.
  const bool isReference = field && field->kind->takesNull;
  if (isReference || !SetNamed(component, name, value))
    LogWarning("[Utils] - ApplyProperty: Unable to set the property {0} on object {1}", name,
               component.Object().name);
}

}  // namespace

// A missing Gravity property is logged, but one without a value gives Bottom silently, through the
// default of NumberOf.
TileGravityDirection Gravity(const BoardPieceInfo& piece) {
  if (const PropertyInfo* property = piece.Properties.GetByName(PropertyInfo::GRAVITY_TOKEN))
    return GravityValue(*property);
  LogError("[BoardPieceInfo] - Gravity: Unable to find the Gravity property");
  return TileGravityDirection::Bottom;
}

LayoutBoard::LayoutBoard(const BoardInfo& info, const Templates& templates, SceneObject& object,
                         Random& colorRandom)
    : info(info),
      object(object),
      pieceTemplates(Select<Match3BoardPiece>(info.BoardPiecePrefabNames, templates, "Board Piece")),
      tileTemplates(Select<AbstractTile>(info.TilePrefabNames, templates, "Tile")),
      colors(ShuffleGenericColors(info, colorRandom)) {}

Match3BoardPiece* LayoutBoard::PieceAt(int row, int column) const {
  if (!BoardCoord{row, column}.IsValid(info.NumCols, info.NumRows)) return nullptr;
  // Cells are numbered row by row, so AddPiece must be called in that order, with one piece for
  // each cell. With 9 columns, row 2 and column 3 give 3 + 2 * 9 = 21. A cell whose piece has not
  // been added yet gives null.
  const auto index = static_cast<std::size_t>(column + row * info.NumCols);
  return index < pieces.size() ? pieces[index].Get() : nullptr;
}

void LayoutBoard::AddPiece(Match3BoardPiece& piece) { pieces.push_back(piece); }

void LayoutBoard::Refuse(const std::string& why, std::optional<BoardCoord> cell) const {
  throw BuildFailure(Format("{}: {}", PlaceInLevel(object, cell), why));
}

int LayoutBoard::ComputeGenericColor(int layoutColor) const {
  // Layout colours start at 1 and the table at 0. Any other colour, including 0, is logged and
  // becomes 0.
  if (layoutColor >= 1 && layoutColor <= static_cast<int>(colors.size()))
    return colors[static_cast<std::size_t>(layoutColor) - 1];
  LogError("[Utils] - ComputeGenericColor: Color is out of range [{}/{}]", layoutColor - 1, colors.size());
  return 0;
}

// ---- Spawn rules ----

TileSpawnRule LayoutBoard::ToSpawnRule(const SpawnerRuleInfo& rule) const {
  TileSpawnRule made;
  made.numberOfExecutions = rule.numberOfExecutions;
  for (const RuleInfo& entry : rule.ruleEntries) {
    // An entry without a tile is kept, while an entry with an unknown tile is dropped below. The
    // rule can thus end up with fewer entries than the layout lists.
    if (entry.tileToSpawn.empty() || entry.tileToSpawn == ";-1;0") {
      made.ruleEntries.emplace_back(0);
      continue;
    }
    const TileData tile = TileData::Parse(entry.tileToSpawn);
    auto model = tileTemplates.find(tile.Name);
    if (model == tileTemplates.end()) {
      LogError("[RuleInfo] - ToGameObject: Can´t find the Tile [{0}]", tile.Name);
      continue;
    }
    // A colour below 1 is raised to 1, so tiles without a colour pass without an error.
    int color = std::max(tile.Color, 1);
    if (color <= static_cast<int>(colors.size())) {
      color = ComputeGenericColor(color);
    } else {
      LogError("[RuleEntry] - ToGameObject: Color if out of range");
      // Colours beyond the table are not shuffled, only limited to MAX_COLORS.
      color = std::min(color, BoardInfo::MAX_COLORS);
    }
    // Not null, because Select keeps only templates that have an AbstractTile.
    auto* kind = model->second->Find<AbstractTile>();
    // GenericColorType starts at 0, hence the subtraction. Example: if the table maps layout
    // colour 1 to 3, the entry gets 2.
    made.ruleEntries
        .emplace_back(kind->tileType, ColorSelectionMethod::ColorBased,
                      static_cast<GenericColorType>(color - 1), false)
        .tileToSpawn = kind;
  }
  return made;
}

void LayoutBoard::FillRules(TileSpawnRule::List& list, const std::vector<SpawnerRuleInfo>& rules) const {
  list.clear();
  for (const SpawnerRuleInfo& rule : rules) {
    list.push_back(std::make_shared<TileSpawnRule>(ToSpawnRule(rule)));
    // Each rule points back to the list that holds it, so the list must stay at its address while
    // its rules use this pointer.
    list.back()->ownerList = &list;
  }
}

// ---- Properties ----

void LayoutBoard::ApplyProperties(Component& component, const PropertiesInfo& properties) const {
  // Properties are applied in the layout's order. Those listed before the spawn data are therefore
  // set even if the spawn data then ends the loop.
  for (const PropertyInfo& property : properties.Properties) {
    if (property.ValueType == PropertyInfo::TILE && property.Name == PropertyInfo::SPAWN_DATA_TOKEN) {
      // This property names the tile inside a blocker. The remaining properties describe that tile, so skip
      // them if there is none.
      if (!ApplySpawnData(component, property.TileValue())) return;
    } else if (property.ValueType == PropertyInfo::MAGNETPRIORITY) {
      const ClassInfo* mark = ClassRegistry<Component>::All().Find("ManualTargetForMagnet");
      // A false value adds no component, since the mark consists of the component's presence.
      if (!property.BoolValue()) continue;
      if (!mark) {
        LogWarning("[Utils] - ApplyProperties: cannot mark {0} as a magnet's target, unknown component",
                   component.Object().name);
        continue;
      }
      // Looked up by name in the whole list, so the layer may be listed before or after this
      // property. No layer, or a layer below 2, gives false.
      const PropertyInfo* layers = properties.GetByName(PropertyInfo::LAYER_TOKEN);
      SetValue(component.Object().Add(*mark), "UseTileLayer", layers && layers->IntValue() >= 2);
    } else {
      ApplyProperty(component, property);
    }
  }
}

void LayoutBoard::ApplyProperty(Component& component, const PropertyInfo& property) const {
  const std::string& name = property.Name;
  switch (property.ValueType) {
    case PropertyInfo::BOOL:
      return SetValue(component, name, property.BoolValue());
    case PropertyInfo::FLOAT:
      return SetValue(component, name, property.FloatValue());
    case PropertyInfo::INTEGER:
      // Only the colour property goes through the shuffled table; other integers are written as
      // they are.
      return SetValue(
          component, name,
          name == PropertyInfo::COLOR_TOKEN ? ComputeGenericColor(property.IntValue()) : property.IntValue());
    case PropertyInfo::GRAVITY:
      return SetValue(component, name, GravityValue(property));
    case PropertyInfo::BATTLEOWNEDBY:
      return SetValue(component, name, NumberOf(property, EnumNames{"none", "player", "enemy"}, 0));
    default:
      // The remaining types pass on the raw variant, which SetNamed has to fit to the field.
      return SetValue(component, name, property.RawValue);
  }
}

bool LayoutBoard::ApplySpawnData(Component& component, const TileData& tile) const {
  // Returning false makes ApplyProperties drop the remaining properties. That is right here
  // because they would describe a tile that does not exist.
  if (tile.Name.empty() || tile.Name == TileInfo::DEFAULT_ID_TOKEN || tile.Name == TileInfo::EMPTY_ID_TOKEN)
    return false;
  auto model = tileTemplates.find(tile.Name);
  if (model == tileTemplates.end()) {
    LogError("[Utils] - ApplyProperties: Can´t find {0} in the list of valid tiles for this level",
             tile.Name);
    return false;
  }
  // Reached only once the template is known, so a failed lookup leaves the component unchanged.
  // The inner tile's colour uses the same table as the rest of the board.
  SetValue(component, "usesLevelEditorLogic", true);
  SetValue(component, "hasInnerTileData", true);
  SetValue(component, PropertyInfo::SPAWN_DATA_TOKEN,
           TileSpawnData{model->second->Find<AbstractTile>()->tileType, ComputeGenericColor(tile.Color)});
  return true;
}

}  // namespace qv::layout
