/*
 * Creates tutorial objects when a scene, a planet of the map or a level has been loaded. Each of
 * these events collects a folder and a list of template names and passes them to
 * LoadTutorialItems, which starts one loading routine per valid name. The routine fetches the
 * template from the installed templates or from an asset bundle, and GenerateTutorialItem decides
 * whether to instantiate it. The `active` flag is read once per event, so Deactivate doesn't stop
 * templates that are already loading.
 */
#include "tutorials/manager/TutorialsItemsGenerator.h"

#include "core/bundles/BundleAssets.h"
#include "core/objects/Hierarchy.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "engine/flow/Match3Logic.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "tutorials/items/AbstractTutorialItem.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

namespace {

// Checks that the name can't refer to a file outside its folder. Names may come from downloaded levels.
bool StaysInItsFolder(const std::string& name) {
  // A single dot is allowed: "intro.2" passes, while "../intro", "a/b" and "a..b" are rejected.
  if (name.find_first_of("/\\:") == std::string::npos && name.find("..") == std::string::npos) return true;
  LogError("Invalid name of a tutorial or its folder: \"{}\"", name);
  return false;
}

}  // namespace

void TutorialsItemsGenerator::Describe(ClassDescription& is) { is.Named("TutorialsItemsGenerator"); }

void TutorialsItemsGenerator::WhenCreated() {
  GetWorld().onSceneLoaded.Subscribe(this,
                                     [this](Scene& scene, LoadMode) { Start(LoadForScene(scene.name)); });
  BrivoBayFSM::OnStartLoadingPlanet.Subscribe(
      this, [this](const std::string& planet) { Start(LoadForMap(planet)); });
  Match3Logic::OnLevelLoaded.Subscribe(this, &TutorialsItemsGenerator::LoadForLevel);
}

std::string TutorialsItemsGenerator::GetBundle(std::string folder) {
  // The parameter is an unsigned char because std::isspace is undefined for negative values, which
  // a plain char can hold for non-ASCII letters.
  std::erase_if(folder, [](unsigned char letter) { return std::isspace(letter); });
  return Format("{}/{}", TUTORIALS_ITEMS_ASSET_BUNDLE, ToLower(folder));
}

Routine TutorialsItemsGenerator::LoadForScene(std::string scene) {
  // `active` is checked after the wait, so a call of Activate or Deactivate earlier in the same
  // frame still counts. The name is taken by value because the routine outlives the event's
  // argument.
  co_await EndOfFrame();
  if (active) LoadTutorialItems(scene, DataConf::active.tutorials.GetTutorialsForScene(scene));
}

Routine TutorialsItemsGenerator::LoadForMap(std::string chapter) {
  co_await EndOfFrame();
  if (!active) co_return;
  LoadTutorialItems(chapter,
                    LevelDataController::GetMapTutorialNamesInChapter(GameLevels::Active(), chapter));
}

void TutorialsItemsGenerator::LoadForLevel() {
  if (!active) return;
  const BlackBoard& chosen = *BlackBoard::Instance();
  // levelNumber counts from 1 but the level data counts from 0, so level 5 is looked up as 4.
  LoadTutorialItems(chosen.chapterName,
                    LevelDataController::GetTutorialNamesInLevel(GameLevels::Active(), chosen.chapterName,
                                                                 chosen.levelNumber - 1, chosen.difficulty));
}

void TutorialsItemsGenerator::LoadTutorialItems(const std::string& folder,
                                                const std::vector<std::string>& templateNames) {
  // An invalid folder rejects the whole list, whereas an empty or invalid template name skips just
  // that template.
  if (folder.empty() || templateNames.empty() || !StaysInItsFolder(folder)) return;
  for (const std::string& name : templateNames)
    if (!name.empty() && StaysInItsFolder(name))
      Start(LoadTutorialItemFromAssetBundle(GetBundle(folder), name));
}

Routine TutorialsItemsGenerator::LoadTutorialItemFromAssetBundle(std::string bundle, std::string name) {
  // For the bundle "tutorials/bay" and the name "intro", this looks up
  // "templates/tutorials/bay/intro". A null result is fine, as GenerateTutorialItem ignores it.
  if (DataConf::active.assetBundles.IsTutorialExcluded(bundle))
    co_return GenerateTutorialItem(
        FindTemplate<AbstractTutorialItem>(Format("templates/{}/{}", bundle, name)));

  // True if the player has left the scene while the tutorial was loading. The tutorial must then not be added
  // to the next scene.
  bool hasLeft = false;
  Owner listener;
  GetWorld().onSceneLoaded.Subscribe(&listener,
                                     [&](Scene&, LoadMode mode) { hasLeft |= mode == LoadMode::SINGLE; });
  // `hasLeft` is read when the template arrives, not when the request is made, since the scene may
  // change in between.
  const auto generate = [&](const Template* found) {
    if (found && !hasLeft) GenerateTutorialItem(found->Root().Find<AbstractTutorialItem>());
  };
  TobrinAssetBundleManager& bundles = *TobrinAssetBundleManager::Instance();
  while (!bundles.ManifestDownloaded() && !bundles.SimulateAssetBundleInEditor()) co_await Seconds(0.1f);
  // After a restart the template is used as soon as LoadAsset returns, without suspending the
  // routine again.
  if (BlackBoard::Instance()->isRestart)
    generate(bundles.LoadAsset<Template>(bundle, name));
  else
    co_await BundleAssets::WaitGetAssetFromBundleAsync<Template>(bundle, name, generate);
}

// A group id takes precedence: if the group is saved as completed, none of its items is created,
// and their own ids aren't checked. Without a group, either the item's id or its object's name may
// be the one that was saved.
void TutorialsItemsGenerator::GenerateTutorialItem(const AbstractTutorialItem* item) {
  const TutorialsManager* manager = Object().Find<TutorialsManager>();
  if (!item || !manager) return;
  const bool isDone = item->groupId.empty() ? manager->HasBeenExecutedTutorialItem(item->ItemId) ||
                                                  manager->HasBeenExecutedTutorialItem(item->Object().name)
                                            : manager->HasBeenExecutedTutorialGroup(item->groupId);
  if (!isDone && !manager->HasItemObject(&item->Object())) GetWorld().Instantiate(item->Object());
}

void TutorialsItemsGenerator::GenerateTutorialItems(
    const std::vector<const AbstractTutorialItem*>& tutorialItems) {
  for (const AbstractTutorialItem* item : tutorialItems) GenerateTutorialItem(item);
}

// Searches the world and not the manager's lists, so items that the manager hasn't registered
// count too.
bool TutorialsItemsGenerator::ThereIsAnyTutorialItemInScene() const {
  return GetWorld().Find<AbstractTutorialItem>() != nullptr;
}

void TutorialsUtils::ChangeLayersRecursively(SceneObject& object, const std::string& name) {
  SetLayerRecursively(object, name);
}

}  // namespace qv
