#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/config/Progression.h"
#include "map/nodes/HeroicLevelButton.h"
#include "platform/draw/Material.h"

namespace qv {

class CustomLineRender2;
class LevelButton;
struct LevelSummary;

// Which axis of a node stands upright on the path: its right, its far side, or its top.
enum class TransformNormalEnum { X, Y, Z };
const EnumNames& NamesOf(TransformNormalEnum);

// The number that an object is named after; -1 if its name is none.
int NumberInName(const SceneObject& object);

// The way over a planet. It puts a node on every place that the configuration names, tells each how its level
// stands in the save, and draws a bright line as far as the player has come and a dim one beyond. Its object
// is named after the chapter. A level's index is its number less 1.
class PathDrawer : public Component {
 public:
  struct NodeInfo {
    int levelNumber = 0;
    bool isHeroic = false;
    bool isUnlocked = false;
    bool isActive = false;
    bool isVisible = false;
    int keysToUnlock = 0;
  };

  static void Describe(ClassDescription& is);

  inline static Event<> OnUpdatingEnded;  // the line has grown to the new node
  inline static Event<> OnLevelButtonsReady;

  void WhenCreated() override;

  const std::string& Chapter() const { return Object().name; }

  // ---- Drawing ----

  // The first pass makes the nodes what they are; a second one keeps them, and draws the lines anew.
  void CheckPaths(bool forceRedraw, bool secondPass);

  // Takes the pins away, so that the next first pass makes them anew.
  void ClearNodes();
  // Lets the bright line grow to the last unlocked node.
  void InitLineAnimation();

  // Begins that growth again.
  void DoLineAnimation();

  // Once a gate is open: the levels behind it and the next gate, which were hidden as long as it was shut.
  void ShowLevelsBehind(int gateNumber);
  void InactiveCurrentLevel();

  // ---- Questions; a node that is not there is null, and its number 0 ----

  AbstractLevelButton* GetBaseFromLevelIndex(int levelIndex) const;
  std::optional<NodeInfo> GetButtonInfo(int levelIndex) const;
  int MaxUnlockedLevel() const;
  int LastLevel() const;
  int GetLevelsCount() const { return static_cast<int>(levels.size()); }
  int GetNodesCount() const { return coreMemories->ChildCount(); }

  // The last gate that can be reached.
  HeroicLevelButton* NextHeroicLevelButton() const;
  int NextHeroicLevel() const;
  int LastHeroicLevel() const;

  // The next gate to open.
  AbstractLevelButton* GetCurrentHeroic() const { return currentHeroic.Get(); }
  const std::vector<Ref<HeroicLevelButton>>& GetHeroicList() const { return heroics; }

  // The index of the last gate in front of this level, or -1.
  int GetPreviousHeroicIndex(int levelIndex) const;

  // ---- Another popup for a level ----

  void OverridePopup(int level, WindowId popup);
  WindowId GetPopup(int level) const;

  // ---- Its look ----

  vec3 linesOffsetPosition{0, 0, 0};
  TransformNormalEnum axisOfNormals = TransformNormalEnum::Z;
  Ref<SceneObject> coreMemoryOneTierBase;  // the templates of the pins
  Ref<SceneObject> coreMemoryBase;
  Ref<SceneObject> heroicMemoryBase;
  WindowId defaultPopupId = WindowId::LevelInfoPopup;
  MaterialLink materialOn;
  float lineWidthOn = 0.08f;
  float alphaOn = 1;
  MaterialLink materialOff;
  float lineWidthOff = 0.08f;
  float alphaOff = 1;
  float duration = 1;  // seconds in which the line grows

  Ref<CustomLineRender2> lineRendererOn;
  Ref<CustomLineRender2> lineRendererOff;
  std::vector<Ref<AbstractLevelButton>> levels;
  int levelActive = 0;        // the index of the level to play next
  int nodeNumberToStart = 0;  // the nodes of all chapters before this one

 private:
  void CreateNodes();
  std::vector<SceneObject*> PlaceNodes();
  vec3 NormalOf(const SceneObject& node) const;
  void MakeButton(SceneObject& node, bool& previousHeroicIsOpen);
  void CheckCoreProgression(LevelButton& node, bool previousHeroicIsOpen) const;
  void CheckHeroicProgression(HeroicLevelButton& gate, const LevelSummary& level, bool& previousHeroicIsOpen);
  void DrawCoreMemoriesPath(bool secondPass);
  CustomLineRender2& NewLine(const char* name, MaterialLink material, float width, float alpha, int order);
  Routine GrowLine();

  Ref<SceneObject> coreMemories;  // holds the nodes
  std::vector<MapNodePosition> nodes;
  std::vector<Ref<HeroicLevelButton>> heroics;
  Ref<AbstractLevelButton> currentHeroic;
  std::map<int, WindowId> overridePopupList;
  RoutineRef growth;
  vec3 posA{0}, posB{0};
};

}  // namespace qv
