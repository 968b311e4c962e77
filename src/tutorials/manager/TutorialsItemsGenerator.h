#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTutorialItem;

// Brings into each scene, map and level the lessons that the configuration or the levels name for it and that
// the player has not had yet. It stands beside the manager.
//
// A lesson is a template of the bundle "tutorials/<scene or chapter>". Those that come with the game stand in
// "templates/tutorials/<the same>".
class TutorialsItemsGenerator : public Component {
 public:
  static constexpr const char* TUTORIALS_ITEMS_ASSET_BUNDLE = "tutorials";

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void InitComponent() { Activate(); }
  void Activate() { active = true; }
  void Deactivate() { active = false; }

  // Copies a template into the scene, unless it is done or there already.
  void GenerateTutorialItem(const AbstractTutorialItem* item);
  void GenerateTutorialItems(const std::vector<const AbstractTutorialItem*>& tutorialItems);
  void LoadTutorialItems(const std::string& folder, const std::vector<std::string>& templateNames);
  bool ThereIsAnyTutorialItemInScene() const;

  // "tutorials/drennoslevel0" for "Drennos Level 0".
  static std::string GetBundle(std::string folder);

  bool active = false;

 private:
  Routine LoadForScene(std::string scene);
  Routine LoadForMap(std::string chapter);
  void LoadForLevel();
  Routine LoadTutorialItemFromAssetBundle(std::string bundle, std::string name);
};

struct TutorialsUtils {
  // Puts an object and all below it on the render layer of this name.
  static void ChangeLayersRecursively(SceneObject& object, const std::string& name);
};

}  // namespace qv
