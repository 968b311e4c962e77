/*
 * Builds a chapter's path on the map: an object for each configured position, a button on it, and
 * a bright and a dim line through the nodes. CreateNodes makes the objects, and CheckPaths has the
 * lines drawn. The first pass of drawing also adds the buttons and derives their state from the
 * player's progress and keys. It goes by ascending number, so levels and heroics are filled in
 * that order, and the queries that search from the back depend on it. A second pass keeps the
 * buttons and replaces only the lines, which InitLineAnimation uses before it lets the bright line
 * grow.
 */
#include "map/nodes/PathDrawer.h"

#include <ranges>

#include "app/PlayerSave.h"
#include "core/log/Debug.h"
#include "core/objects/Hierarchy.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "economy/belongings/ItemController.h"
#include "map/nodes/CustomLineRender2.h"
#include "map/nodes/LevelButton.h"
#include "platform/describe/Describe.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/object/World.h"

namespace qv {

namespace {

constexpr const char* NODES_LAYER = "Background";
constexpr float NODE_SIZE = 4;
constexpr float LINE_BELOW_NODES = 0.0125f;

// The lines are drawn above the ground, and below everything on it.
constexpr int ORDER_OF_DIM_LINE = -6;
constexpr int ORDER_OF_BRIGHT_LINE = -5;

// Searches from the back, so in a list sorted by number the highest node that fits is returned, or
// null if none does. The test receives the node itself, so the list must not contain empty
// references.
template <class Node, class Test>
Node* LastNode(const std::vector<Ref<Node>>& all, Test fits) {
  const auto found =
      std::find_if(all.rbegin(), all.rend(), [&](const Ref<Node>& node) { return fits(*node); });
  return found == all.rend() ? nullptr : found->Get();
}

// Level numbers start at 1, which leaves 0 to mean that there is no such node.
int NumberOf(const AbstractLevelButton* node) { return node ? node->LevelNumber() : 0; }

// Returns whether the player has just won a new level, with one star or both. The map's flow then unlocks and
// activates the next node.
bool HasJustWonNewLevel() {
  const BlackBoard& notes = *BlackBoard::Instance();
  return notes.cameFromGame && notes.isWin && notes.isFarthestLevel;
}

}  // namespace

const EnumNames& NamesOf(TransformNormalEnum) {
  static const EnumNames names{"X", "Y", "Z"};
  return names;
}

void PathDrawer::Describe(ClassDescription& is) {
  is.Named("PathDrawer");
  is.Field("linesOffsetPosition", &PathDrawer::linesOffsetPosition);
  is.Field("axisOfNormals", &PathDrawer::axisOfNormals);
  is.Field("coreMemoryOneTierBase", &PathDrawer::coreMemoryOneTierBase);
  is.Field("coreMemoryBase", &PathDrawer::coreMemoryBase);
  is.Field("heroicMemoryBase", &PathDrawer::heroicMemoryBase);
  is.Field("defaultPopupId", &PathDrawer::defaultPopupId);
  is.Field("materialOn", &PathDrawer::materialOn);
  is.Field("lineWidthOn", &PathDrawer::lineWidthOn);
  is.Field("alphaOn", &PathDrawer::alphaOn);
  is.Field("materialOff", &PathDrawer::materialOff);
  is.Field("lineWidthOff", &PathDrawer::lineWidthOff);
  is.Field("alphaOff", &PathDrawer::alphaOff);
  is.Field("duration", &PathDrawer::duration);
}

// ---- The nodes ----

void PathDrawer::WhenCreated() {
  // Must be found before CreateNodes, which adds the nodes below it.
  coreMemories = Object().Child("progression");
  // If the manager isn't ready yet, the list of positions stays empty and CheckPaths creates the
  // nodes later.
  if (QVManager::IsReady()) CreateNodes();
}

void PathDrawer::CreateNodes() {
  const Progression& journey = DataConf::active.progression;
  nodeNumberToStart = journey.GetNodeNumberToStart(Chapter());
  const auto layout = std::ranges::find(journey.mapNodesSettings, Chapter(), &MapNodesSetting::name);
  if (layout == journey.mapNodesSettings.end()) return LogError("No node configuration for this Map");
  nodes = layout->nodesPosition;
  // Adds only the missing nodes: with a count of 3 and 10 positions, it creates "4" to "10".
  for (int number = GetNodesCount() + 1; number <= std::ssize(nodes); ++number) {
    // The name is more than a label. PlaceNodes, MakeButton and the pin read the node's number
    // back from it.
    SceneObject& node = GetWorld().NewObject(ToText(number), coreMemories.Get());
    SetLayerRecursively(node, NODES_LAYER);
    node.Place().SetLocalScale(vec3(NODE_SIZE));
  }
  PlaceNodes();  // needed early, because props on the ground are placed around the nodes
}

// Positions the nodes, and returns them in the order of their numbers. Destroys nodes that have no position
// in the configuration.
std::vector<SceneObject*> PathDrawer::PlaceNodes() {
  std::vector<SceneObject*> placed;
  for (SceneObject* node : coreMemories->Children()) {
    const int index = NumberInName(*node) - 1;
    if (index < 0 || index >= std::ssize(nodes)) {
      node->Destroy();
      continue;
    }
    node->Place().SetLocalPosition({nodes[index].xNodePos, nodes[index].yNodePos, nodes[index].zNodePos});
    placed.push_back(node);
  }
  // Compares numbers and not names, since "10" would come before "2" as text.
  std::ranges::sort(placed, {}, [](const SceneObject* node) { return NumberInName(*node); });
  return placed;
}

// Must be called in the order of the node numbers, because previousHeroicIsOpen carries the state
// of the last gate on to the nodes behind it.
void PathDrawer::MakeButton(SceneObject& node, bool& previousHeroicIsOpen) {
  const Json& index = GameLevels::Active();
  const int levelIndex = NumberInName(node) - 1;
  // Stays empty for a node beyond the chapter's core levels. Such a node becomes an ordinary
  // button with the usual popup and pin.
  std::optional<LevelSummary> level;
  if (levelIndex < LevelDataController::GetCoreLevelsCount(index, Chapter()))
    level = LevelDataController::GetMinimumInfoCoreMemory(index, Chapter(), levelIndex);
  const bool hasOneTier = level && level->isOnlyOneTier;
  const WindowId usualPopup = hasOneTier ? WindowId::LevelInfoPopup_simple : WindowId::LevelInfoPopup;

  const auto begin = [&](AbstractLevelButton& button, const Ref<SceneObject>& pin) {
    button.levelbuttonRenderer = pin;
    // A popup registered through OverridePopup before the buttons existed takes precedence here.
    button.InitComponent(overridePopupList.contains(levelIndex) ? GetPopup(levelIndex) : usualPopup);
    levels.push_back(button);
  };
  if (level && level->isBlocked) {
    auto& gate = node.Add<HeroicLevelButton>();
    begin(gate, heroicMemoryBase);
    CheckHeroicProgression(gate, *level, previousHeroicIsOpen);
  } else {
    auto& button = node.Add<LevelButton>();
    begin(button, hasOneTier ? coreMemoryOneTierBase : coreMemoryBase);
    CheckCoreProgression(button, previousHeroicIsOpen);
  }
}

void PathDrawer::CheckCoreProgression(LevelButton& node, bool previousHeroicIsOpen) const {
  const auto& progress = PlayerSave::Card().progression;
  // This is an index from 0, or -1 if nothing is finished, while the node's number starts at 1.
  const int farthest = progress.FarthestLevelFinished(Chapter(), SaveGame::MAIN_TRACK);
  const int number = node.LevelNumber();
  if (farthest == -1 && number == 1) {
    node.isFirst = true;
    node.SetIsUnlocked(true);
    return node.SetIsActive(true);
  }
  // If farthest is 4, levels 1 to 5 are finished and end here. Level 6 is the next one, and from
  // level 7 on the nodes are locked.
  if (number <= farthest + 1) {
    node.SetIsUnlocked(true);
    return node.CheckTiers(false);
  }

  // After a new win the next node is left as it is, so that the map's flow can still unlock it.
  if (number > farthest + 2)
    node.SetIsUnlocked(false);
  else if (!HasJustWonNewLevel())
    node.setUnlockedWithoutAnimation();
  // Hides the unfinished levels behind a gate that isn't open.
  if (!previousHeroicIsOpen) node.isVisible = false;
}

// Determines whether the gate is open. The n-th gate is open once the player has n keys of the chapter.
void PathDrawer::CheckHeroicProgression(HeroicLevelButton& gate, const LevelSummary& level,
                                        bool& previousHeroicIsOpen) {
  heroics.push_back(gate);
  // The gate is already in the list, so the first one gets number 1.
  gate.heroicNumber = static_cast<int>(heroics.size());
  gate.SetKeysToUnlock(level.quantityKey);
  gate.canBuyWithHardCoins = level.canBuyWithHardCoins;

  const bool isOpen = QVManager::Instance()->itemController->GetKeys(Chapter()) >= gate.heroicNumber;
  // With 2 keys, gates 1 and 2 are open, gate 3 counts as opened because the one before it is
  // open, and gate 4 is locked and hidden.
  gate.isOpened = isOpen || previousHeroicIsOpen;
  // Passes on isOpen and not gate.isOpened. Otherwise gate 3 in this example would make gate 4
  // reachable too, and so on along the path.
  previousHeroicIsOpen = isOpen;
  if (!gate.isOpened) {
    gate.SetIsUnlocked(false);
    gate.isVisible = false;
    return;
  }
  // The state must be set before CheckTiers, which returns at once for a locked gate. A gate that
  // is reachable but lacks its key becomes the current one.
  if (isOpen)
    gate.SetIsUnlocked(true);
  else
    currentHeroic = gate;
  gate.CheckTiers(false);
  gate.EnableCollider();
}

void PathDrawer::ClearNodes() {
  // Removes the buttons and the first child of each node, but keeps the node objects. The next
  // first pass finds them without a button and builds new ones. The list is emptied before the
  // loop starts.
  for (const Ref<AbstractLevelButton>& node : std::exchange(levels, {})) {
    node->Place().SetLocalScale(vec3(NODE_SIZE));
    node->Object().ChildAt(0)->Destroy();
    node->Destroy();
  }
  // The gates are the same objects as in levels, so these references have to go as well.
  heroics.clear();
  currentHeroic = nullptr;
}

// ---- The lines ----

void PathDrawer::CheckPaths(bool forceRedraw, bool secondPass) {
  auto& progress = PlayerSave::Card().progression;
  if (progress.AddProgression(Chapter(), SaveGame::MAIN_TRACK))
    progress.LockProgression(Chapter(), SaveGame::MAIN_TRACK, false);
  if (nodes.empty()) CreateNodes();
  // Keeps the index within the nodes: with 20 nodes, 20 becomes 19. Without nodes the result is 0
  // and not -1.
  levelActive = std::max(
      0, std::min(progress.GetNextLevelFromChapter(Chapter()).index, static_cast<int>(nodes.size()) - 1));
  if (forceRedraw || !lineRendererOn) DrawCoreMemoriesPath(secondPass);

  // Has to follow the drawing, because the first pass creates the buttons that are searched here.
  AbstractLevelButton* next = GetBaseFromLevelIndex(levelActive);
  // After a new win, activating the node is left to the map's flow.
  if (!HasJustWonNewLevel() && next && next->IsUnlocked() && !next->wasAlreadyCompleted)
    next->SetIsActive(true);
  OnLevelButtonsReady();
}

CustomLineRender2& PathDrawer::NewLine(const char* name, MaterialLink material, float width, float alpha,
                                       int order) {
  SceneObject& object = GetWorld().NewObject(name, Object().Parent() ? Object().Parent() : &Object());
  // The line stays at the world's origin while its points are added. DrawCoreMemoriesPath moves it
  // afterwards.
  object.Place().SetPosition(vec3(0));
  SetLayerRecursively(object, NODES_LAYER);
  auto& line = object.Add<CustomLineRender2>();
  line.Init(std::move(material), width, alpha);
  line.meshRenderer->order = order;
  return line;
}

vec3 PathDrawer::NormalOf(const SceneObject& node) const {
  switch (axisOfNormals) {
    case TransformNormalEnum::X:
      return node.Place().Right();
    case TransformNormalEnum::Y:
      return node.Place().Forward();
    case TransformNormalEnum::Z:
      return node.Place().Up();
  }
  // For a value that matches no case. A zero normal also gives the ribbon no width.
  return vec3(0);
}

void PathDrawer::DrawCoreMemoriesPath(bool secondPass) {
  for (const Ref<CustomLineRender2>& old : {lineRendererOn, lineRendererOff})
    if (old) old->Object().Destroy();
  lineRendererOn = NewLine("PathOn", materialOn, lineWidthOn, alphaOn, ORDER_OF_BRIGHT_LINE);
  lineRendererOff = NewLine("PathOff", materialOff, lineWidthOff, alphaOff, ORDER_OF_DIM_LINE);
  // Moves each point slightly against the node's normal, so that the line runs beneath the nodes.
  const auto leadThrough = [this](CustomLineRender2& line, const SceneObject& node) {
    line.AddPoint(node.Place().Position() - NormalOf(node) * LINE_BELOW_NODES, NormalOf(node));
  };

  // Starts as true, so the nodes before the first gate are visible and that gate can be reached
  // without any key.
  bool previousHeroicIsOpen = true;
  const SceneObject* previous = nullptr;
  for (SceneObject* node : PlaceNodes()) {
    if (!secondPass && !node->Find<AbstractLevelButton>()) MakeButton(*node, previousHeroicIsOpen);
    auto* button = node->Find<AbstractLevelButton>();
    if (!button) continue;
    // levelActive is an index, hence the + 1. Gates are left out because they need keys, not just
    // progress.
    if (button->LevelNumber() == levelActive + 1 && !BlackBoard::Instance()->isWin &&
        !node->Find<HeroicLevelButton>())
      button->setUnlockedWithoutAnimation();
    // Lets the dim line start at the last node before the first locked one, which closes the gap
    // between the lines. If nodes 1 to 5 are unlocked and 6 to 8 are not, the bright line runs
    // through 1 to 5 and the dim one through 5 to 8.
    if (!button->IsUnlocked() && previous && lineRendererOff->GetNVertices() == 0)
      leadThrough(*lineRendererOff, *previous);
    leadThrough(button->IsUnlocked() ? *lineRendererOn : *lineRendererOff, *node);
    previous = node;
  }
  for (const Ref<CustomLineRender2>& line : {lineRendererOn, lineRendererOff}) {
    line->UpdateMesh();
    // The points are stored relative to the line's object, so this shifts the whole line by the
    // offset. If it were done before the points were added, AddPoint would cancel it out.
    line->Place().SetPosition(linesOffsetPosition);
  }
}

void PathDrawer::InitLineAnimation() {
  // Redraws with the existing buttons, so a node that has just been unlocked is now the end of the
  // bright line.
  CheckPaths(true, true);
  const int last = lineRendererOn->GetNVertices() - 1;
  // The last segment is the one that grows. With 5 points it runs from vertex 3 to vertex 4; with
  // a single point both ends are the same.
  posA = lineRendererOn->GetVertex(std::max(last - 1, 0));
  posB = lineRendererOn->GetVertex(last);
  // Start the dim line at the point from which the bright line grows.
  if (lineRendererOff->GetNVertices() > 0) lineRendererOff->AddPoint(posA, lineRendererOff->GetNormal(0), 0);
  DoLineAnimation();
}

void PathDrawer::DoLineAnimation() {
  // Stops a growth that is still running, since two routines would move the same points in turn.
  growth.Stop();
  growth = Start(GrowLine());
}

Routine PathDrawer::GrowLine() {
  const auto moveEnd = [](CustomLineRender2& line, int index, vec3 place) {
    // Passes the point's own normal back in, so only its position changes.
    line.ChangePoint(place, line.GetNormal(index), index);
    line.UpdateMesh();
  };
  // If the duration is zero or less, the loop is skipped, which also avoids the division, and the
  // line gets its final shape at once.
  for (float time = 0; time < duration; time += GetWorld().clock.frameTime) {
    const vec3 tip = glm::mix(posA, posB, time / duration);
    // The end of the bright line and the start of the dim one move together and meet at the tip.
    // If there is no dim line, the calls for it do nothing.
    moveEnd(*lineRendererOn, lineRendererOn->GetNVertices() - 1, tip);
    moveEnd(*lineRendererOff, 0, tip);
    co_await NextFrame();
  }
  // The loop ends without drawing the exact end point, so it is set here.
  moveEnd(*lineRendererOn, lineRendererOn->GetNVertices() - 1, posB);
  // Removes the extra point that InitLineAnimation inserted at the front, which is no longer
  // needed once the tip has arrived.
  lineRendererOff->RemovePoint(0);
  lineRendererOff->UpdateMesh();
  OnUpdatingEnded();
}

// ---- Queries ----

AbstractLevelButton* PathDrawer::GetBaseFromLevelIndex(int levelIndex) const {
  return LastNode(levels, [=](auto& node) { return node.LevelNumber() == levelIndex + 1; });
}

std::optional<PathDrawer::NodeInfo> PathDrawer::GetButtonInfo(int levelIndex) const {
  const AbstractLevelButton* node = GetBaseFromLevelIndex(levelIndex);
  if (!node) return std::nullopt;
  const auto* gate = dynamic_cast<const HeroicLevelButton*>(node);
  return NodeInfo{node->LevelNumber(), gate != nullptr, node->IsUnlocked(),
                  node->IsActive(),    node->isVisible, gate ? gate->KeysToUnlock() : 0};
}

int PathDrawer::MaxUnlockedLevel() const {
  // Gives 0 if no node is unlocked.
  return NumberOf(LastNode(levels, [](auto& node) { return node.IsUnlocked(); }));
}

HeroicLevelButton* PathDrawer::NextHeroicLevelButton() const {
  // With 2 keys and 4 gates this is gate 3, the next one to open. Once all are open, it is the
  // last gate.
  return LastNode(heroics, [](auto& gate) { return gate.isOpened; });
}

int PathDrawer::NextHeroicLevel() const { return NumberOf(NextHeroicLevelButton()); }
int PathDrawer::LastHeroicLevel() const { return heroics.empty() ? 0 : heroics.back()->LevelNumber(); }
int PathDrawer::LastLevel() const { return levels.empty() ? 0 : levels.back()->LevelNumber(); }

int PathDrawer::GetPreviousHeroicIndex(int levelIndex) const {
  // Returns the index of the closest gate before the given index. With gates at levels 10 and 20,
  // index 15 gives 9. Index 9 is the first gate itself, so nothing lies before it and the result
  // is -1.
  return NumberOf(LastNode(heroics, [=](auto& gate) { return gate.LevelNumber() - 1 < levelIndex; })) - 1;
}

// Reveals the nodes after the given level number, up to and including the next gate, which becomes
// the current one. With gates at 10 and 20, passing 10 shows 11 to 20. If no gate follows, the
// rest of the path is shown and currentHeroic stays null.
void PathDrawer::ShowLevelsBehind(int gateNumber) {
  currentHeroic = nullptr;
  for (const Ref<AbstractLevelButton>& node : levels) {
    if (node->LevelNumber() <= gateNumber) continue;
    node->isVisible = true;
    auto* gate = dynamic_cast<HeroicLevelButton*>(node.Get());
    if (!gate) continue;
    gate->isOpened = true;
    gate->EnableCollider();
    currentHeroic = gate;
    return;
  }
}

void PathDrawer::InactiveCurrentLevel() {
  if (AbstractLevelButton* node = GetBaseFromLevelIndex(levelActive)) node->SetIsActive(false);
}

void PathDrawer::OverridePopup(int level, WindowId popup) {
  // Before the buttons exist, the popup is stored for MakeButton, and emplace keeps the first one
  // given for a level. Later the button is changed directly. The level is an index from 0.
  if (levels.empty())
    overridePopupList.emplace(level, popup);
  else if (AbstractLevelButton* node = GetBaseFromLevelIndex(level))
    node->windowIdPopup = popup;
}

WindowId PathDrawer::GetPopup(int level) const {
  const auto found = overridePopupList.find(level);
  return found == overridePopupList.end() ? defaultPopupId : found->second;
}

}  // namespace qv
