#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractTutorialItem;

// Creates the tutorials of each scene, map and level, as listed in the configuration and in the level files,
// except those that the player has completed. It must be on the same object as the TutorialsManager.
//
// Each tutorial is a template in the bundle "tutorials/<scene or chapter>". Those that are installed with the
// game are in "templates/tutorials/<scene or chapter>".
class TutorialsItemsGenerator : public Component {
 public:
  static constexpr const char* TUTORIALS_ITEMS_ASSET_BUNDLE = "tutorials";

  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void InitComponent() { Activate(); }
  void Activate() { active = true; }
  void Deactivate() { active = false; }

  // Instantiates a template, unless its tutorial has been completed or is already in the scene.
  void GenerateTutorialItem(const AbstractTutorialItem* item);
  void GenerateTutorialItems(const std::vector<const AbstractTutorialItem*>& tutorialItems);
  void LoadTutorialItems(const std::string& folder, const std::vector<std::string>& templateNames);
  bool ThereIsAnyTutorialItemInScene() const;

  // Returns the name of the bundle for a scene or chapter, such as "tutorials/drennoslevel0" for "Drennos
  // Level 0".
  static std::string GetBundle(std::string folder);

  bool active = false;

 private:
  Routine LoadForScene(std::string scene);
  Routine LoadForMap(std::string chapter);
  void LoadForLevel();
  Routine LoadTutorialItemFromAssetBundle(std::string bundle, std::string name);
};

struct TutorialsUtils {
  // Sets the render layer of an object and all its descendants.
  static void ChangeLayersRecursively(SceneObject& object, const std::string& name);
};

}  // namespace qv
