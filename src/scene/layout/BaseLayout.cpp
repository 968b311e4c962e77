/*
 * Sets up the scenery around the board: cameras, characters, objects for particular levels, and
 * the layers used while a booster is selected. Initialize ties the layout to the game and its
 * foreground camera. Characters and actors announce themselves through events once loaded, and the
 * layout then records the layers of their renderers, which selecting a booster overrides and
 * cancelling it restores. Between boards, MoveCameraToNextPosition starts the camera, and the end
 * of its movement calls CallAfterBoardAction, which lets the game flow go on.
 */
#include "scene/layout/BaseLayout.h"

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/lists/Character.h"
#include "core/log/Debug.h"
#include "core/objects/Hierarchy.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Manager.h"
#include "levelflow/ILevelScenery.h"
#include "levelflow/QVGame.h"
#include "levelflow/boosters/AbstractPowerUp.h"
#include "levelflow/flow/GameFlowLogic.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "scene/actors/ActorLoader.h"
#include "scene/layout/LayoutCamera.h"

namespace qv {

const EnumNames& NamesOf(BaseLayout::CustomLevelSetting::CustomAction) {
  static const EnumNames names{"None", "SetActiveObject"};
  return names;
}

void BaseLayout::CustomLevelSetting::Describe(ClassDescription& is) {
  is.Field("chapter", &CustomLevelSetting::chapter);
  is.Field("levelNumber", &CustomLevelSetting::levelNumber);
  is.Field("action", &CustomLevelSetting::action);
  is.Field("layoutObjects", &CustomLevelSetting::layoutObjects);
}

void BaseLayout::Describe(ClassDescription& is) {
  is.Named("BaseLayout");
  is.Field("backgroundCamera", &BaseLayout::backgroundCamera);
  is.Field("foregroundCamera", &BaseLayout::foregroundCamera);
  is.Field("middlegroundCamera", &BaseLayout::middlegroundCamera);
  is.Field("firstPlaneCamera", &BaseLayout::firstPlaneCamera);
  is.Field("secondPlaneCamera", &BaseLayout::secondPlaneCamera);
  is.Field("boardSteps", &BaseLayout::boardSteps);
  is.Field("characterTransforms", &BaseLayout::characterTransforms);
  is.Field("customLevelSettings", &BaseLayout::customLevelSettings);
  is.Method("MoveCameraToNextPosition", &BaseLayout::MoveCameraToNextPosition);
}

void RendererRules::Describe(ClassDescription& is) {
  is.Named("RendererRules");
  is.Field("keepInCurrentLayer", &RendererRules::keepInCurrentLayer);
  is.Field("customLayer", &RendererRules::customLayer);
}

void BaseLayout::WhenCreated() {
  // Must be subscribed before characters are loaded. One that is announced earlier would not be
  // recorded, and would keep its layer while a booster is selected.
  OnCharacterLoaded.Subscribe(
      this, [this](CharacterBehaviour& character) { SavePairRenderersLayers(&character.Object()); });
  ActorLoader::OnLoadedActorStatic.Subscribe(
      this, [this](SceneObject& actor, ActorLoader&) { SavePairRenderersLayers(&actor); });
  AbstractPowerUp::OnSelectedPowerUp.Subscribe(this, [this](AbstractPowerUp& powerUp) {
    if (powerUp.IsSelected()) OverrideAllLayers();
  });
  AbstractPowerUp::OnCancelPowerUp.Subscribe(this, [this](AbstractPowerUp&) { RestoreAllOriginalLayers(); });
}

void BaseLayout::WhenStarted() {
  OrderCameras();
  LayoutCamera::OnCameraEndedMoving.Subscribe(this, &BaseLayout::CallAfterBoardAction);
}

void BaseLayout::Initialize() {
  if (QVGame::IsInstanceValid()) {
    QVGame& game = *QVGame::Instance();
    Object().SetParent(game.worldRepresentation.Get());
    game.Layout = this;
  }
  // Comes after SetParent, so that the layout sits exactly at the origin of its new parent.
  Place().SetLocalPosition({0, 0, 0});
  if (Match3Manager::IsInstanceValid()) Match3Manager::Instance()->layoutCamera = foregroundCamera;
  // foregroundCamera must be assigned, while the LayoutCamera on its object is optional.
  layoutCamera = foregroundCamera->Object().Find<LayoutCamera>();
  if (layoutCamera) layoutCamera->Initialize(*this);
  ApplyCustomLevelSettings();
  // Announced last, when the parent, the cameras and the level's own objects are in place for the
  // listeners.
  ILevelScenery::OnLayoutLoaded(foregroundCamera.Get());
}

void BaseLayout::OrderCameras() {
  // The depths rise from the background to the second plane. Three are negative and two positive,
  // so a camera with depth 0 falls between the middle ground and the first plane.
  const std::pair<Ref<Camera>, float> depths[] = {{backgroundCamera, -80},
                                                  {foregroundCamera, -70},
                                                  {middlegroundCamera, -65},
                                                  {firstPlaneCamera, 10},
                                                  {secondPlaneCamera, 11}};
  for (const auto& [camera, depth] : depths)
    if (camera) camera->depth = depth;
}

// ---- Characters ----

Routine BaseLayout::LoadNextCharacters(const Level& level) {
  // The characters are loaded one after another, for all boards at once. The routine keeps only a
  // reference to the level, which must therefore outlive it.
  for (std::size_t board = 0; board < level.puzzle.size(); ++board) {
    const levels::BoardData& record = level.puzzle[board];
    for (const auto& entry : record.characters) co_await LoadCharacter(entry.get(), static_cast<int>(board));
    // The templates are a fallback: a board with even one entry in characters ignores its
    // charactersTemplate.
    if (!record.characters.empty()) continue;
    for (const CharacterTemplate& character : record.charactersTemplate)
      co_await LoadTemplateCharacter(&character);
  }
}

Routine BaseLayout::LoadCharacter(const AbstractCharacterSerializer* entry, int board) {
  // This name marks an entry without a character.
  if (entry->prefab == "0_None") co_return;
  const std::string name = ToLower(entry->prefab), asset = name + "-character";
  // The reference is used again after the wait, so the element must stay in place until the
  // template has been fetched. For a prefab called "Guard", the path is "characters/guard" and the
  // asset "guard-character".
  SceneTemplate& source = charactersLoaded.emplace_back();
  co_await source.Fetch(SceneTemplate::Kind::CHARACTER, "characters/" + name, asset);
  SceneObject* character = PlaceCharacter(source, asset, entry->position);
  if (!character) co_return;
  // Each behaviour is initialized in a CatchAndLog of its own, so that a failure in one doesn't
  // stop the rest.
  for (auto* behaviour : character->FindAllInTree<AbstractBaseBehaviour>())
    CatchAndLog("a character", [&] { behaviour->InitComponent(*entry, board); });
  auto* host = character->Find<CharacterBehaviour>();
  if (!host) co_return LogWarning("\"{}\" is not a character", asset);
  host->SetBoard(board);
  // Raised only after the behaviours are initialized and the board is set, so listeners get a
  // finished character. An object without a CharacterBehaviour stays in the scene but is not
  // announced.
  OnCharacterLoaded(*host);
}

Routine BaseLayout::LoadTemplateCharacter(const CharacterTemplate* record) {
  SceneTemplate source;
  // All template characters share this one asset. What sets them apart is the record passed to
  // InitComponent; the model serves here only as the object's name.
  co_await source.Fetch(SceneTemplate::Kind::CHARACTER, "", "Character");
  SceneObject* object = PlaceCharacter(source, record->model, record->position);
  if (auto* character = object ? object->Find<Character>() : nullptr)
    CatchAndLog("a character", [&] { character->InitComponent(*record); });
}

SceneObject* BaseLayout::PlaceCharacter(const SceneTemplate& source, const std::string& name, int position) {
  if (!source.Root()) return nullptr;
  // The cast turns a negative position into a huge number, so a single comparison covers both
  // ends. With three transforms, positions 3 and -1 both fall back to the layout's own object, as
  // does an empty transform.
  const auto place = static_cast<std::size_t>(position);
  SceneObject* anchor = place < characterTransforms.size() ? characterTransforms[place].Get() : nullptr;
  if (!anchor) {
    LogWarning("\"{}\" has no position {} for \"{}\"", Object().name, position, name);
    anchor = &Object();
  }
  SceneObject& character = GetWorld().Instantiate(*source.Root(), anchor);
  character.name = name;
  // Objects without a layer of their own use the layer of the anchor.
  DoRecursively(character, [anchor](SceneObject& part) {
    if (part.layer == 0) part.layer = anchor->layer;
  });
  // Removes the offset, rotation and scale that the template's root may bring along, so that the
  // anchor alone decides them.
  character.Place().SetLocalPosition({0, 0, 0});
  character.Place().SetLocalAngles({0, 0, 0});
  character.Place().SetLocalScale({1, 1, 1});
  return &character;
}

// ---- Between two boards ----

bool BaseLayout::MoveCameraToNextPosition() {
  if (layoutCamera) layoutCamera->MoveToNextPosition();
  // The movement has only begun at this point. The action is reported as finished by
  // CallAfterBoardAction when the camera has stopped.
  return false;
}

void BaseLayout::CallAfterBoardAction() {
  if (QVGame::IsInstanceValid())
    QVGame::Instance()->Logic->FinishActionSpecified(ActionMoments::AfterEndBoard, currentAfterBoardAction);
  // Counts up to boardSteps and stays there. With two steps, counting from 0, successive calls
  // report 0, 1, 2 and 2 again. A negative boardSteps counts as 0.
  currentAfterBoardAction = std::min(currentAfterBoardAction + 1, std::max(boardSteps, 0));
}

// ---- Moving the scenery behind the board while a booster is selected ----

void BaseLayout::SavePairRenderersLayers(SceneObject* object) {
  if (!object) return LogError(" [BASELAYOUT] Given object is null");
  for (Renderer* renderer : GetComponentsInChildrenInactive<Renderer>(*object)) {
    // The rules apply to the renderer's own object, not to its children. keepInCurrentLayer wins
    // over customLayer, and without either the common overrideLayer is used.
    const auto* rules = renderer->Object().Find<RendererRules>();
    if (rules && rules->keepInCurrentLayer) continue;
    AddToPairs(*renderer, rules && !rules->customLayer.empty() ? rules->customLayer : overrideLayer);
  }
}

void BaseLayout::AddToPairs(Renderer& renderer, const std::string& layer) {
  const int number = LayerNames::Render().Number(layer);
  // A renderer with an unknown layer is not recorded, so it stays where it is when a booster is
  // selected.
  if (number < 0) return LogError("{} uses the unknown layer \"{}\"", renderer.OwnerName(), layer);
  // Remembers the layer the object has right now. Recording it while overridden would make
  // RestoreAllOriginalLayers put back the wrong one.
  pairsRenderersLayers.push_back({renderer, number, renderer.Object().layer});
}

void BaseLayout::OverrideAllLayers() {
  // Layers are set from the recorded pairs, so overriding twice in a row loses nothing. Renderers
  // that no longer exist are skipped.
  for (const RendererLayerPair& pair : pairsRenderersLayers)
    if (pair.renderer) pair.renderer->Object().layer = pair.customLayer;
}

void BaseLayout::RestoreAllOriginalLayers() {
  for (const RendererLayerPair& pair : pairsRenderersLayers)
    if (pair.renderer) pair.renderer->Object().layer = pair.originalLayer;
}

// ---- Settings for single levels ----

void BaseLayout::ApplyCustomLevelSettings() {
  for (const CustomLevelSetting& setting : customLevelSettings) {
    if (!EvaluateSetting(setting) || setting.action == CustomLevelSetting::CustomAction::None) continue;
    // Objects are only ever switched on here, so they have to be inactive in the layout for a
    // setting to make a difference.
    for (const Ref<SceneObject>& object : setting.layoutObjects)
      if (object) object->SetActive(true);
    Debug::Log(Format("<color=orange>Applied custom level settings for level {}-{}</color>", setting.chapter,
                      setting.levelNumber));
  }
}

bool BaseLayout::EvaluateSetting(const CustomLevelSetting& setting) {
  if (!BlackBoard::IsReady()) return false;
  const BlackBoard& chosen = *BlackBoard::Instance();
  // levelNumberToStart is -1 until a map has set it, which counts as 0.
  const int number = chosen.levelNumber + std::max(chosen.levelNumberToStart, 0);
  // With levelNumber 10 and levelNumberToStart 4, the setting for level 14 of the chapter applies;
  // with -1, it is the one for level 10.
  return setting.chapter == chosen.chapterName && setting.levelNumber == number;
}

}  // namespace qv
