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

// The axis of a node that is used as the normal of the path: right (X), forward (Y) or up (Z).
enum class TransformNormalEnum { X, Y, Z };
const EnumNames& NamesOf(TransformNormalEnum);

// Returns the object's name as a number, or -1 if it isn't one.
int NumberInName(const SceneObject& object);

// The path over a planet. Creates a node at each position in the configuration, sets its state from the save,
// and draws a bright line up to the player's current level and a dim line beyond it. The object is named
// after the chapter. The index of a level is its number minus 1.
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

  inline static Event<> OnUpdatingEnded;  // raised when the line has reached the new node
  inline static Event<> OnLevelButtonsReady;

  void WhenCreated() override;

  const std::string& Chapter() const { return Object().name; }

  // ---- Drawing ----

  // Updates the path from the save. Unless secondPass is set, also creates the buttons of all nodes that
  // don't have one.
  void CheckPaths(bool forceRedraw, bool secondPass);

  // Removes the buttons of all nodes. CheckPaths creates them again.
  void ClearNodes();
  // Extends the bright line to the last unlocked node.
  void InitLineAnimation();

  // Restarts the animation that extends the line.
  void DoLineAnimation();

  // Shows the levels behind a gate that has been opened, and the next gate. They are hidden while the gate is
  // locked. gateNumber is the gate's level number.
  void ShowLevelsBehind(int gateNumber);
  void InactiveCurrentLevel();

  // ---- Queries; return null or 0 if there is no such node ----

  AbstractLevelButton* GetBaseFromLevelIndex(int levelIndex) const;
  std::optional<NodeInfo> GetButtonInfo(int levelIndex) const;
  int MaxUnlockedLevel() const;
  int LastLevel() const;
  int GetLevelsCount() const { return static_cast<int>(levels.size()); }
  int GetNodesCount() const { return coreMemories->ChildCount(); }

  // Return the last gate that the player can reach, its level number, and the level number of the map's last
  // gate.
  HeroicLevelButton* NextHeroicLevelButton() const;
  int NextHeroicLevel() const;
  int LastHeroicLevel() const;

  // Returns the next gate to open.
  AbstractLevelButton* GetCurrentHeroic() const { return currentHeroic.Get(); }
  const std::vector<Ref<HeroicLevelButton>>& GetHeroicList() const { return heroics; }

  // Returns the index of the last gate before this level, or -1.
  int GetPreviousHeroicIndex(int levelIndex) const;

  // ---- Popups of individual levels ----

  void OverridePopup(int level, WindowId popup);
  WindowId GetPopup(int level) const;

  // ---- Appearance ----

  vec3 linesOffsetPosition{0, 0, 0};
  TransformNormalEnum axisOfNormals = TransformNormalEnum::Z;
  Ref<SceneObject> coreMemoryOneTierBase;  // templates of the pins
  Ref<SceneObject> coreMemoryBase;
  Ref<SceneObject> heroicMemoryBase;
  WindowId defaultPopupId = WindowId::LevelInfoPopup;
  MaterialLink materialOn;
  float lineWidthOn = 0.08f;
  float alphaOn = 1;
  MaterialLink materialOff;
  float lineWidthOff = 0.08f;
  float alphaOff = 1;
  float duration = 1;  // seconds for extending the line

  Ref<CustomLineRender2> lineRendererOn;
  Ref<CustomLineRender2> lineRendererOff;
  std::vector<Ref<AbstractLevelButton>> levels;
  int levelActive = 0;        // the index of the level to play next
  int nodeNumberToStart = 0;  // number of nodes in all previous chapters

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

  Ref<SceneObject> coreMemories;  // parent of the nodes
  std::vector<MapNodePosition> nodes;
  std::vector<Ref<HeroicLevelButton>> heroics;
  Ref<AbstractLevelButton> currentHeroic;
  std::map<int, WindowId> overridePopupList;
  RoutineRef growth;
  vec3 posA{0}, posB{0};
};

}  // namespace qv
