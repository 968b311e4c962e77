/*
 * Finds characters by name, sets their counters, and draws chosen ones above the tutorial's dark
 * overlay. HighlightCharacter adds an entry to highlights, LiftCounter and BringBeforeOverlay
 * record in it what they change, and DarkenCharacter restores from that record. A character is
 * shown either by moving its parts to LAYER_TUTORIALS for tutorialCharacterCamera, or by raising
 * its own camera. The highlights of the first kind share mimicked, the camera whose view is
 * copied; while it is set, characters of other cameras have to take the second way.
 */
#include "tutorials/board/TutorialWorldRepresentationController.h"

#include <algorithm>

#include "characters/behaviours/AbstractBaseBehaviour.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/director/CollectTilesActionController.h"
#include "characters/director/TurnActionController.h"
#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "characters/lists/IUICounterOwner.h"
#include "characters/lists/actions/CollectTileAction.h"
#include "characters/lists/actions/MatchesListenerAction.h"
#include "characters/lists/actions/PacingActions.h"
#include "core/objects/CameraOfLayer.h"
#include "core/objects/Hierarchy.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/CounterPanelHost.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Renderer.h"
#include "screens/level/hud/GameUiController.h"
#include "ui/widgets/UICounter.h"

namespace qv {

namespace {

void LogCharacterError(const std::string& name, const std::string& fault) {
  LogError("[TutorialWorldRepresentationController] character {} {}", name, fault);
}

int LitLayer() { return LayerNames::Render().Number(TutorialWorldRepresentationController::LAYER_TUTORIALS); }

// Returns the object of the character's counter, or null. If the counter is attached to an anchor, returns
// the anchor, which keeps the counter in place when the window is resized.
SceneObject* CounterOf(const SceneObject& character) {
  if (const UICounter* counter = TutorialWorldRepresentationController::GetCharacterUICounter(character))
    return &counter->Object();
  const auto* owner = character.FindInTree<UICounterPanelConfigurator>();
  if (!owner || !owner->Panel()) return nullptr;
  SceneObject& panel = owner->Panel()->Object();
  // A panel directly below a CounterPanelHost has no anchor and is returned itself. Otherwise its
  // parent is the anchor.
  return panel.Parent()->Find<CounterPanelHost>() ? &panel : panel.Parent();
}

}  // namespace

const EnumNames& NamesOf(CharacterActionType) {
  static const EnumNames names{"NONE", "COLLECTTILEACTION", "MATCHESACTION", "TURNACTION"};
  return names;
}

void TutorialWorldRepresentationController::Describe(ClassDescription& is) {
  is.Named("TutorialWorldRepresentationController");
  is.Field("worldRepresentation", &TutorialWorldRepresentationController::worldRepresentation);
  is.Field("tutorialCharacterCamera", &TutorialWorldRepresentationController::tutorialCharacterCamera);
}

// ---- Lookup ----

SceneObject* TutorialWorldRepresentationController::GetCharacter(const std::string& name) const {
  // This component's own worldRepresentation is preferred; the one of QVGame is used only when it
  // isn't set.
  Ref<SceneObject> world = worldRepresentation;
  if (!world && QVGame::IsInstanceValid()) world = QVGame::Instance()->worldRepresentation;
  if (!world || name.empty()) return nullptr;

  // The first match wins, from the most specific kind to the most general: characters by either
  // name, then behaviours, then any object in the hierarchy. A piece of scenery that shares a
  // character's name therefore doesn't hide the character.
  for (const Character* each : world->FindAllInTree<Character>())
    if (each->characterName == name || each->Object().name == name) return &each->Object();
  for (const CharacterBehaviour* each : world->FindAllInTree<CharacterBehaviour>())
    if (each->Object().name == name) return &each->Object();
  SceneObject* scenery = FindInHierarchy(*world, name);
  return scenery && scenery->IsActive() ? scenery : nullptr;
}

SceneObject* TutorialWorldRepresentationController::GetCharacterOrLogError(const std::string& name) const {
  SceneObject* character = GetCharacter(name);
  // An empty name returns null without an error, unlike a name that isn't found.
  if (!character && !name.empty()) LogCharacterError(name, "doesn't exists");
  return character;
}

// A listed Character is judged by its animator alone, even if that is missing; other objects use
// the first Renderer found in their tree. The result -1 means that there is no layer to go by, and
// BringBeforeOverlay then does nothing.
int TutorialWorldRepresentationController::GetCharacterLayer(const SceneObject& character) {
  if (auto* listed = character.Find<Character>())
    return listed->Animator() ? listed->Animator()->Object().layer : -1;
  const auto* drawing = character.FindInTree<Renderer>();
  return drawing ? drawing->Object().layer : -1;
}

UICounter* TutorialWorldRepresentationController::GetCharacterUICounter(const SceneObject& character) {
  const auto* owner = character.FindInTree<IUICounterOwner>();
  return owner ? owner->GetUICounter() : nullptr;
}

std::vector<AbstractBaseBehaviour*> TutorialWorldRepresentationController::GetCharacterBehaviours(
    const std::string& characterName) const {
  const SceneObject* character = GetCharacter(characterName);
  return character ? character->FindAllInTree<AbstractBaseBehaviour>()
                   : std::vector<AbstractBaseBehaviour*>();
}

// ---- Counters ----

void TutorialWorldRepresentationController::SetCharacterDestroyCurrentTiles(const std::string& characterName,
                                                                            int tilesNumber) const {
  const SceneObject* character = GetCharacter(characterName);
  if (!character) return;
  if (auto* action = character->FindInTree<CollectTileAction>())
    return action->SetCollectorValue(tilesNumber, -1);

  auto* trigger = character->FindInTree<CollectTilesActionController>();
  const auto* counter = character->FindInTree<UICounterPanelConfigurator>();
  // Both are needed: setting just one would leave the trigger and the counter with different
  // numbers.
  if (!trigger || !counter) return;
  trigger->SetCurrentDestroyTiles(tilesNumber);
  counter->SetCurrentDestroyTiles(tilesNumber);
}

void TutorialWorldRepresentationController::SetCharacterActionCount(const std::string& characterName,
                                                                    CharacterActionType actionType,
                                                                    int count) const {
  const SceneObject* character = GetCharacterOrLogError(characterName);
  if (!character) return;
  switch (actionType) {
    case CharacterActionType::NONE:
      return;
    case CharacterActionType::TURNACTION:
      return SetCharacterTurnNumber(characterName, count);
    case CharacterActionType::MATCHESACTION:
      if (auto* action = character->FindInTree<MatchesListenerAction>()) return action->SetTargetCount(count);
      return LogCharacterError(characterName, "isn't MATCHESACTION type");
    case CharacterActionType::COLLECTTILEACTION:
      if (auto* action = character->FindInTree<CollectTileAction>())
        return action->SetCollectorValue(count, -1);
      return LogCharacterError(characterName, "isn't COLLECTTILEACTION type");
  }
}

void TutorialWorldRepresentationController::SetCharacterTurnNumber(const std::string& characterName,
                                                                   int turnNumber) const {
  const SceneObject* character = GetCharacter(characterName);
  if (!character) return;
  // The turn number may live in up to three places. Each one present is updated on its own, so a
  // character that has only some of them still works.
  if (auto* trigger = character->FindInTree<TurnActionController>()) trigger->SetTurnsNumber(turnNumber);
  if (auto* counter = character->FindInTree<UICounterPanelConfigurator>())
    counter->SetCurrentTurns(turnNumber);
  if (auto* action = character->FindInTree<WaitForBoardEventAction>()) action->SetCurrentTurns(turnNumber);
}

int TutorialWorldRepresentationController::GetCharacterCurrentTurns(const std::string& characterName) const {
  const SceneObject* character = GetCharacter(characterName);
  const auto* counter = character ? character->FindInTree<UICounterPanelConfigurator>() : nullptr;
  // A result of -1 stands for no character or no counter, as opposed to 0 turns.
  return counter ? counter->GetCurrentTurns() : -1;
}

// ---- Highlighting ----

void TutorialWorldRepresentationController::HighlightCharacter(const std::string& characterName) {
  SceneObject* character = GetCharacterOrLogError(characterName);
  // A second highlight of the same name is ignored. It would record the already changed layers and
  // counter parent as the original ones, and darkening would then restore the wrong state.
  if (!character || std::ranges::count(highlights, characterName, &Highlight::characterName) > 0) return;

  // The entry stays even if nothing below can be changed, so a later DarkenCharacter finds it and
  // has nothing to undo.
  Highlight& before = highlights.emplace_back();
  before.characterName = characterName;
  LiftCounter(*character, before);
  BringBeforeOverlay(*character, before);
}

void TutorialWorldRepresentationController::LiftCounter(const SceneObject& character, Highlight& before) {
  const GameUiController* hud = GameUiController::Current();
  SceneObject* counter = CounterOf(character);
  // The entry's counter stays null here, which tells DarkenCharacter to leave the counter alone.
  if (!hud || !counter) return;
  before.counter = counter;
  before.counterParent = counter->Parent();
  before.counterLayer = std::exchange(counter->layer, hud->upperCanvas->layer);
  counter->SetParent(hud->upperCanvas.Get(), false);
}

// Draws the character above the dark overlay. tutorialCharacterCamera draws nothing else from the character's
// layer, but can only copy the view of one other camera at a time. If it is already in use for another one,
// raises the character's own camera above the overlay instead.
void TutorialWorldRepresentationController::BringBeforeOverlay(const SceneObject& character,
                                                               Highlight& before) {
  const int layer = GetCharacterLayer(character);
  Camera* own = layer >= 0 ? GetCameraLayer(layer) : nullptr;
  if (!own) return;

  // Suppose that a first character is shown by copying camera A. A second one that belongs to
  // camera B gets B raised, while a third one that belongs to A joins the first on the tutorial
  // layer.
  if (!tutorialCharacterCamera || (mimicked && mimicked != own)) {
    // The camera may already be raised for another highlight, so its current depth can't be taken
    // as the original. If it was at 2, the first highlight stores 2 and later ones copy that 2.
    // The new entry itself isn't found by this search, because its raised camera is set only
    // afterwards.
    const auto first = std::ranges::find(highlights, Ref<Camera>(own), &Highlight::raised);
    before.raised = own;
    before.cameraDepth = first != highlights.end() ? first->cameraDepth : own->depth;
    own->depth = CAMERA_DEPH_TUTORIALS;
    return;
  }

  for (const Renderer* drawing : character.FindAllInTree<Renderer>(Search::ALL)) {
    SceneObject& part = drawing->Object();
    // The cameras of a scene are siblings and share the same view. A character may use several of them: a
    // worm and its holes, for example, are on different layers.
    const Camera* showing = GetCameraLayer(part.layer);
    if (showing && showing->Object().Parent() == own->Object().Parent())
      before.moved.emplace_back(part, std::exchange(part.layer, LitLayer()));
  }
  mimicked = own;
  ActivateTutorialCharacterCamera();
  FollowMimickedCamera();
}

// Also works if the character has been removed since it was highlighted.
void TutorialWorldRepresentationController::DarkenCharacter(const std::string& characterName) {
  const auto listed = std::ranges::find(highlights, characterName, &Highlight::characterName);
  if (listed == highlights.end()) {
    if (GetCharacterOrLogError(characterName))
      LogCharacterError(characterName, "can't restore camera depth.");
    return;
  }
  // A copy is needed because erase destroys the entry. Erasing comes first so that the checks
  // below see only the other highlights.
  const Highlight before = *listed;
  highlights.erase(listed);

  // A part may have been destroyed or put on another layer since; in both cases it is left as it
  // is.
  for (const auto& [part, layer] : before.moved)
    if (part && part->layer == LitLayer()) part->layer = layer;
  // The camera is given up only when no other highlight has parts on the tutorial layer.
  if (std::ranges::all_of(highlights, [](const Highlight& other) { return other.moved.empty(); })) {
    mimicked = nullptr;
    DeactivateTutorialCharacterCamera();
  }
  // With two characters on one raised camera, darkening the first leaves it raised, and darkening
  // the second restores the saved depth.
  if (before.raised && std::ranges::count(highlights, before.raised, &Highlight::raised) == 0)
    before.raised->depth = before.cameraDepth;
  if (before.counter) {
    before.counter->layer = before.counterLayer;
    before.counter->SetParent(before.counterParent.Get(), false);
  }
}

// Each call removes the entry it finds, which ends the loop. The name is copied so that it doesn't
// refer into the entry being erased.
void TutorialWorldRepresentationController::DarkenAllHighlightedCharacters() {
  while (!highlights.empty()) DarkenCharacter(std::string(highlights.front().characterName));
}

void TutorialWorldRepresentationController::ActivateTutorialCharacterCamera() const {
  if (tutorialCharacterCamera) tutorialCharacterCamera->Object().SetActive(true);
}

void TutorialWorldRepresentationController::DeactivateTutorialCharacterCamera() const {
  if (tutorialCharacterCamera) tutorialCharacterCamera->Object().SetActive(false);
}

// Copies the original camera's view, so that the highlighted character stays where it was on the screen.
void TutorialWorldRepresentationController::FollowMimickedCamera() const {
  // The view is copied once per call, so a mimicked camera that moves later needs another call.
  if (!tutorialCharacterCamera || !mimicked) return;
  tutorialCharacterCamera->fieldOfView = mimicked->fieldOfView;
  tutorialCharacterCamera->Place().SetPosition(mimicked->Place().Position());
  tutorialCharacterCamera->Place().SetRotation(mimicked->Place().Rotation());
}

}  // namespace qv
