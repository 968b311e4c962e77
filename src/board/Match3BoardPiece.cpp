/*
 * Keeps a board piece's surroundings in two arrays, adjacent pieces and fall links, whose slots
 * stand for screen directions while callers ask in directions relative to gravity. The grid must
 * be filled before UpdateNeighbors runs, and UpdateNeighbors must run before UpdateLinks, because
 * a closed hole cuts its neighbours' links through the stored neighbours. The initial tile comes
 * from the engine's list of rules or else from the piece's own rule. Disabling turns the piece
 * into a closed hole and removes it from its neighbours; re-enabling restores the flags first and
 * then links it again.
 */
#include "board/Match3BoardPiece.h"

#include <algorithm>

#include "board/AbstractBoardController.h"
#include "board/AbstractTile.h"
#include "board/BoardData.h"
#include "board/IMatchEngine.h"
#include "board/ITileGraphics.h"
#include "board/Match3BoardRenderer.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"

namespace qv {

namespace {

// Offsets to the eight neighbours, clockwise from the top of the screen.
constexpr BoardCoord LINK_OFFSETS[8]{{-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}};

}  // namespace

// The names follow the order of the enumerators. A new direction also needs an entry in TURNS in
// ScreenIndex, which is indexed by the same values.
const EnumNames& NamesOf(TileGravityDirection) {
  static const EnumNames names{"Left", "Top", "Right", "Bottom"};
  return names;
}

void Match3BoardPiece::Describe(ClassDescription& is) {
  is.Extends<AbstractBoardPiece>();
  is.Named("Match3BoardPiece");
  is.Field("gravityDirection", &Match3BoardPiece::gravityDirection);
  is.Field("initialTileSpawnRule", &Match3BoardPiece::initialTileSpawnRule);
  is.Field("eligibleSpawnList", &Match3BoardPiece::eligibleSpawnList);
  is.Field("isBlocked", &Match3BoardPiece::isBlocked);
  is.Field("allowTileFalling", &Match3BoardPiece::allowTileFalling);
  is.Field("cantBeTarget", &Match3BoardPiece::cantBeTarget);
  is.Field("ignoredByDiagonalFall", &Match3BoardPiece::ignoredByDiagonalFall);
  is.Field("isTunnelPiece", &Match3BoardPiece::isTunnelPiece);
  is.Field("colorIsland", &Match3BoardPiece::colorIsland);
  is.Field("isTileSpawner", &Match3BoardPiece::isTileSpawner);
  is.Field("autoDetermineLinks", &Match3BoardPiece::autoDetermineLinks);
  is.Field("pieceRendererTemplate", &Match3BoardPiece::pieceRendererTemplate);
  is.Field("pieceBackgroundRendererTemplate", &Match3BoardPiece::pieceBackgroundRendererTemplate);
  is.Field("disableEffect", &Match3BoardPiece::disableEffect);
}

// ---- Setup ----

void Match3BoardPiece::InitComponent(Match3BoardRenderer& renderer) {
  AbstractBoardPiece::InitComponent(renderer);
  // The board's override has to replace the template before MakeRenderer reads it.
  if (renderer.boardBackgroundOverrided) pieceBackgroundRendererTemplate = renderer.boardBackgroundOverrided;
  pieceBackgroundRenderer = MakeRenderer(pieceBackgroundRendererTemplate);
  pieceRenderer = MakeRenderer(pieceRendererTemplate);
  // A tile placed by the layout takes precedence over the spawn rule.
  if (Tile()) initialTileSpawnRule.ruleEntries.clear();
  // Make the collider thinner than a tile's, so that touches hit the tile first.
  Object().Add<Box>().size = {0.9f, 0.9f, 0.1f};
  // The flag keeps its value. The call is there to tell the engine, if there is one, about a piece
  // that starts out as a spawner.
  SetIsTileSpawner(isTileSpawner);
  // The starting state for ResetToInitialCachedData. IsBlocked() also counts border pieces and
  // held blocks, so this can be true while the isBlocked field is false.
  initialCachedData = {IsEmpty(), IsBlocked(), allowTileFalling};
}

SceneObject* Match3BoardPiece::MakeRenderer(const Ref<SceneObject>& model) {
  if (!model) return nullptr;
  SceneObject& made = GetWorld().Instantiate(*model, &Object());
  made.name = model->name;
  made.Place().SetLocalPosition({0, 0, 0});
  return &made;
}

// Compares tile types alone. An empty list gives false here, although TakeImmediateSpawnRule reads
// an empty list as accepting everything.
bool Match3BoardPiece::ContainsSpawnType(int spawnType) const {
  return std::ranges::count(eligibleSpawnList, spawnType, &RuleEntry::RuleTileType) > 0;
}

// Chooses the rule for the initial tile. Pieces that accept any tile all use the first rule, which stays in
// the list. Pieces with an eligibleSpawnList take the first matching rule out of the list.
void Match3BoardPiece::TakeImmediateSpawnRule(TileSpawnRule::List& rules) {
  const bool isRestricted = !eligibleSpawnList.empty();
  for (auto rule = rules.begin(); rule != rules.end(); ++rule) {
    // This is a copy, so moving it into the piece below leaves the shared rule as it was.
    std::vector<RuleEntry> entries =
        isRestricted ? (*rule)->CompareRuleEntries(eligibleSpawnList) : (*rule)->ruleEntries;
    // A rule that has nothing for this piece stays in the list for others. If no rule fits, the
    // piece keeps its own initialTileSpawnRule.
    if (entries.empty()) continue;
    initialTileSpawnRule.ruleEntries = std::move(entries);
    // Erasing invalidates the iterator, so the loop must not continue after this.
    if (isRestricted) rules.erase(rule);
    return;
  }
}

void Match3BoardPiece::ExecuteInitialSpawnRule() {
  if (IMatchEngine* engine = IMatchEngine::Current(); engine && !Tile())
    TakeImmediateSpawnRule(engine->ImmediateSpawnList());
  // The tile is attached in setup mode, which stores the reference without initialising the tile.
  // InitBoardTiles in the renderer does that once the whole board is laid out.
  if (AbstractTile* first = initialTileSpawnRule.SpawnNewTile(true))
    BoardRenderer()->AttachTileToBoardAt(*this, *first, false, true, true);
}

// ---- The tile ----

void Match3BoardPiece::SetTile(AbstractTile* newTile) {
  // Has to be read before the base class replaces the tile.
  const bool hadTile = Tile() != nullptr;
  AbstractBoardPiece::SetTile(newTile);
  // Placing or removing a tile recomputes the flag. Setting null on a piece that held nothing
  // leaves it alone, so a block set through SetIsBlocked on a vacant piece survives.
  if (newTile || hadTile) isBlocked = IsBlockedByTile();
}

// A tile that neither moves nor falls blocks its piece. Locks on the tile are ignored here, because code that
// locks a tile in place also blocks its piece.
bool Match3BoardPiece::IsBlockedByTile() const {
  const AbstractTile* held = Tile();
  return held && !held->isTileUserMoveable && !held->affectsGravity && !held->IsMoving() &&
         !held->IsDestroying() && !held->IsBroken();
}

// A later reserver replaces an earlier one. A null reserver is refused and the existing
// reservation stays; UnreservePiece is the way to clear it.
void Match3BoardPiece::ReservePiece(AbstractTile* reserver) {
  if (!reserver) return LogError("A null tile is trying to reserve piece");
  reservedByTile = reserver;
}

// ---- Flags ----

void Match3BoardPiece::SetIsEmpty(bool on) {
  // An empty piece can be neither spawner nor border. Because of the early return, switching the
  // flag off does not bring those two back.
  AbstractBoardPiece::SetIsEmpty(on);
  if (!on) return;
  SetIsTileSpawner(false);
  SetIsBorderPiece(false);
}

void Match3BoardPiece::SetIsBorderPiece(bool on) {
  AbstractBoardPiece::SetIsBorderPiece(on);
  if (on) SetIsTileSpawner(false);
}

// The engine is told on every call, even if the value is unchanged, and InitComponent relies on
// that.
void Match3BoardPiece::SetIsTileSpawner(bool on) {
  isTileSpawner = on;
  if (IMatchEngine* engine = IMatchEngine::Current()) engine->SpawnerChanged(*this, on);
}

int Match3BoardPiece::GravitySign() const {
  return gravityDirection == TileGravityDirection::Bottom || gravityDirection == TileGravityDirection::Left
             ? 1
             : -1;
}

// With gravity Bottom the result is (0, vertTileDistance, 0), the cell above; with gravity Left it
// is (horizTileDistance, 0, 0), the cell to the right. The distances come from the shared spacing,
// so InitializeBoardRenderer must have run.
vec3 Match3BoardPiece::Upstream() const {
  const bool isVertical =
      gravityDirection == TileGravityDirection::Top || gravityDirection == TileGravityDirection::Bottom;
  const auto sign = static_cast<float>(GravitySign());
  const BoardSpacing& spacing = Match3BoardRenderer::spacing;
  return isVertical ? vec3(0, sign * spacing.vertTileDistance, 0)
                    : vec3(sign * spacing.horizTileDistance, 0, 0);
}

// ---- Neighbours and links ----

std::size_t Match3BoardPiece::ScreenIndex(LinkType direction) const {
  // Count is not a direction. It maps to slot 0 whatever the gravity, which keeps the index within
  // the arrays.
  if (direction >= LinkType::Count) return 0;
  // Each clockwise quarter turn of the gravity, starting from Bottom, shifts all directions by two.
  constexpr std::size_t TURNS[]{2, 4, 6, 0};  // Left, Top, Right, Bottom
  // With gravity Left, Top is 0 + 2 = 2, the right side of the screen, and Bottom is 4 + 2 = 6,
  // the left side. With gravity Right, Bottom is 4 + 6 = 10, which wraps round to 2.
  return (static_cast<std::size_t>(direction) + TURNS[static_cast<std::size_t>(gravityDirection)]) % 8;
}

Match3BoardPiece* Match3BoardPiece::GetNeighbor(LinkType direction) const {
  return neighbors[ScreenIndex(direction)].Get();
}
void Match3BoardPiece::SetNeighbor(LinkType direction, Match3BoardPiece* piece) {
  neighbors[ScreenIndex(direction)] = piece;
}
// Changing gravityDirection does not move the stored links. The same direction then reads a
// different slot, so the links have to be set up again.
Match3BoardPiece* Match3BoardPiece::GetLink(LinkType direction) const {
  return links[ScreenIndex(direction)].Get();
}
void Match3BoardPiece::SetLink(LinkType direction, Match3BoardPiece* piece) {
  links[ScreenIndex(direction)] = piece;
}

// Copies slot by slot in screen directions and overwrites what the target had. Pieces that link
// back to this one are not redirected to the target.
void Match3BoardPiece::CopyLinksTo(Match3BoardPiece& target) const { target.links = links; }

// Checks allowTileFalling instead of AllowTileFalling(), because a temporary closure, for example by a cage,
// must not break the links through a hole.
bool Match3BoardPiece::CanBeLink() const { return !IsBorderPiece() && (!IsEmpty() || allowTileFalling); }

// From cell [3,5], index 1 leads to [2,6]. The result is null off the board, without a board, or
// if the cell holds no Match3BoardPiece.
Match3BoardPiece* Match3BoardPiece::PieceAt(std::size_t screenIndex) const {
  const BoardData* board = GetBoardData();
  BoardCoord place = BoardPosition() + LINK_OFFSETS[screenIndex];
  if (!board || !place.IsValid(board->numColumns, board->numRows)) return nullptr;
  return dynamic_cast<Match3BoardPiece*>(board->At(place));
}

// Asks the grid rather than the stored neighbours, so it also works before UpdateNeighbors has
// run.
Match3BoardPiece* Match3BoardPiece::GetLinkPiece(LinkType direction, bool applyFilter) const {
  Match3BoardPiece* piece = PieceAt(ScreenIndex(direction));
  return piece && (!applyFilter || piece->CanBeLink()) ? piece : nullptr;
}

void Match3BoardPiece::UpdateNeighbors() {
  for (std::size_t i = 0; i < neighbors.size(); ++i) neighbors[i] = PieceAt(i);
}

// The even slots are the four sides and the odd ones the diagonals. As slots follow the screen,
// gravity plays no part. A null piece or one of another class gives an empty list.
std::vector<Match3BoardPiece*> OrthogonalNeighbors(const AbstractBoardPiece* piece) {
  std::vector<Match3BoardPiece*> sides;
  if (const auto* standard = dynamic_cast<const Match3BoardPiece*>(piece))
    for (std::size_t side : {0u, 2u, 4u, 6u})
      if (Match3BoardPiece* neighbour = standard->Neighbors()[side].Get()) sides.push_back(neighbour);
  return sides;
}

void Match3BoardPiece::UpdateLinks() {
  // A border piece that is not empty takes neither branch, so its links stay as they were.
  if (CanBeLink()) {
    // Bottom is missing from this list because it may lie beyond a hole and needs the search
    // below. Links that are already set are kept, so a stale one must be cleared before it can be
    // found anew.
    for (LinkType side : {LinkType::Top, LinkType::TopRight, LinkType::Right, LinkType::BottomRight,
                          LinkType::BottomLeft, LinkType::Left, LinkType::TopLeft})
      if (!GetLink(side)) SetLink(side, GetLinkPiece(side, true));
    if (BottomLink()) return;
    if (Match3BoardPiece* below = FindBottomLink()) {
      SetLink(LinkType::Bottom, below);
      // Replaces whatever Top link the lower piece had. The slot depends on that piece's own
      // gravity: if it is Left, this piece goes into the slot for the right of the screen.
      below->SetLink(LinkType::Top, this);
    }
  } else if (IsEmpty()) {
    // A hole that lets nothing through separates the pieces above and below it. Neighbours with a different
    // gravity keep their links.
    const auto part = [this](Match3BoardPiece* beside, LinkType link) {
      // A neighbour above with gravity Left has its Bottom on the left, not at this hole, so
      // cutting that link would be wrong.
      if (beside && beside->gravityDirection == gravityDirection) beside->SetLink(link, nullptr);
    };
    SetLink(LinkType::Top, nullptr);
    SetLink(LinkType::Bottom, nullptr);
    // Keeps falling tiles out of the closed hole.
    isBlocked = true;
    part(GetNeighbor(LinkType::Top), LinkType::Bottom);
    part(GetNeighbor(LinkType::Bottom), LinkType::Top);
  }
}

// Returns the next piece below on which tiles can come to rest, or null. Skips holes that tiles fall through.
// The number of steps is limited, because the gravities of two holes may point at each other.
Match3BoardPiece* Match3BoardPiece::FindBottomLink() const {
  const Match3BoardPiece* current = this;
  const int longestWay = GetBoardData()->numRows * GetBoardData()->numColumns;
  for (int steps = 0; steps < longestWay; ++steps) {
    // Each step follows the gravity of the hole just reached, so the way can turn a corner. If a
    // piece in row 3 has open holes below it in rows 4 and 5, all with gravity Bottom, the search
    // returns the piece in row 6.
    Match3BoardPiece* below = current->GetLinkPiece(LinkType::Bottom, false);
    if (!below || below->IsBorderPiece()) return nullptr;
    if (!below->IsEmpty()) return below;
    if (!below->allowTileFalling) return nullptr;
    current = below;
  }
  return nullptr;
}

// ---- Disabling and re-enabling ----

void Match3BoardPiece::DisableBoardPiece(bool destroyTiles) {
  // Must come before SetIsEmpty(true), which clears isTileSpawner and would make this check fail.
  if (isTileSpawner)
    if (auto* spawner = Object().Find<AbstractTileSpawner>()) spawner->MarkDestroying();
  if (destroyTiles) {
    // A tile that has reserved the piece goes too, as its destination is about to become a closed
    // hole.
    for (AbstractTile* lost : {Tile(), ReservedByTile()}) {
      if (!lost) continue;
      // The effect has to start while the tile still has its graphics.
      if (lost->Graphics()) lost->Graphics()->SpawnDestroyRenderer();
      lost->RemoveAtOnce();
    }
  }
  // The neighbours forget this piece in both arrays. UpdateLinks fills vacant slots only, so this
  // is also what lets them link to the piece again when it is re-enabled.
  for (const Ref<Match3BoardPiece>& neighbor : neighbors) {
    if (!neighbor) continue;
    for (auto* references : {&neighbor->neighbors, &neighbor->links})
      for (Ref<Match3BoardPiece>& reference : *references)
        if (reference == this) reference = nullptr;
  }
  if (disableEffect) GetWorld().Instantiate(*disableEffect, Place().Position());
  // Saved before both values are overwritten. Disabling and re-enabling must alternate, since a
  // second disabling would save the state of the closed hole.
  disabledCachedIsEmpty = IsEmpty();
  disabledCachedAllowTileFalling = allowTileFalling;
  SetIsEmpty(true);
  allowTileFalling = false;
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
}

void Match3BoardPiece::ReEnableBoardPiece() {
  SetIsEmpty(disabledCachedIsEmpty);
  allowTileFalling = disabledCachedAllowTileFalling;
  // The block is worked out from the tile instead of being restored, so one set through
  // SetIsBlocked is gone after re-enabling.
  isBlocked = IsBlockedByTile();
  // The flags above must be back by now, because CanBeLink reads them when the piece and its
  // neighbours are linked.
  BoardRenderer()->SetupUpdateNewBoardPiece(*this, true);
  Match3BoardRenderer::LaunchEventBordersNeedRecalculation();
}

// Does nothing before InitComponent has stored the starting state. Links are not rebuilt here.
void Match3BoardPiece::ResetToInitialCachedData(bool resetEmpty, bool resetBlocked, bool resetAllowFall) {
  if (!initialCachedData) return;
  if (resetEmpty) SetIsEmpty(initialCachedData->isEmpty);
  if (resetBlocked) isBlocked = initialCachedData->isBlocked;
  if (resetAllowFall) allowTileFalling = initialCachedData->allowTileFalling;
}

// ---- Simple kinds ----

void NormalBoardPiece::Describe(ClassDescription& is) {
  // The simple kinds register a name and their direct base class, and no fields of their own.
  is.Extends<Match3BoardPiece>();
  is.Named("NormalBoardPiece");
}
void NormalEmptyTileBoardPiece::Describe(ClassDescription& is) {
  is.Extends<NormalBoardPiece>();
  is.Named("NormalEmptyTileBoardPiece");
}
void NormalEmptyBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("NormalEmptyBoardPiece");
}
void EmptyBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("EmptyBoardPiece");
}
void CharacterEmptyBoardPiece::Describe(ClassDescription& is) {
  is.Extends<EmptyBoardPiece>();
  is.Named("CharacterEmptyBoardPiece");
}
void DropGoalBoardPiece::Describe(ClassDescription& is) {
  is.Extends<Match3BoardPiece>();
  is.Named("DropGoalBoardPiece");
}

}  // namespace qv
