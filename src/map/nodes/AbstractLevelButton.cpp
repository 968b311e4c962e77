/*
 * Runs a level's node on the map: its pin, its size and the handover to the game. InitComponent
 * must come first, because it creates the renderer to which the state changes are passed on. From
 * then on, EachFrame scales the node by its distance from the map's camera, once OnInitNodes has
 * been raised. CheckLevelData combines the save with the BlackBoard's notes on the last game, and
 * the two Store methods write the choice of the next game back to the BlackBoard.
 */
#include "map/nodes/AbstractLevelButton.h"

#include <charconv>

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "map/nodes/LevelButtonRenderers.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/draw/Camera.h"
#include "platform/object/World.h"

namespace qv {

// Reads the leading digits, so "12" and "12b" both give 12. If the name does not start with a
// number, or the number does not fit in an int, from_chars leaves the -1 unchanged.
int NumberInName(const SceneObject& object) {
  int number = -1;
  std::from_chars(object.name.data(), object.name.data() + object.name.size(), number);
  return number;
}

void AbstractLevelButton::InitComponent(WindowId popup) {
  constexpr float PIN_SIZE = 0.8f;
  isVisible = true;
  SceneObject& pin = GetWorld().Instantiate(*levelbuttonRenderer, &Object());
  pin.Place().SetLocalPosition(vec3(0));
  pin.Place().SetLocalScale(vec3(PIN_SIZE));
  // The full size must be read before the node is shrunk, since EachFrame scales back up to it.
  originalScale = Place().LocalScale();
  Place().SetLocalScale(minScale);
  isInitialized = false;
  MapController::OnInitNodes.Subscribe(this, [this] { isInitialized = true; });
  abtractLevelButtonRenderer = pin.Find<AbstractLevelButtonRenderer>();
  abtractLevelButtonRenderer->InitComponent();
  abtractLevelButtonRenderer->SetVisible(false);
  windowIdPopup = popup;
}

void AbstractLevelButton::EachFrame() {
  const MapController* map = MapController::Current();
  if (!isVisible || !isInitialized || !map) return;
  const float distance = glm::distance(map->cameraMap->Place().Position(), Place().Position());
  // With the default values, the step is 0 up to a distance of 48, 0.5 at 49.5 and 1 from 51 on.
  const float newStep = std::clamp((distance - fallof) / threshold, 0.0f, 1.0f);
  // The initial step of 1 matches the shrunken, hidden state that InitComponent sets, so a distant
  // node needs no work until the camera comes near.
  if (newStep == step) return;
  step = newStep;
  Place().SetLocalScale(glm::mix(originalScale, minScale, step));
  abtractLevelButtonRenderer->SetVisible(step < 1);
}

int AbstractLevelButton::LevelNumber() const { return NumberInName(Object()); }
// The node must be below a PathDrawer in the object tree, because the result is dereferenced
// without a check.
PathDrawer& AbstractLevelButton::Drawer() const { return *Object().FindInParents<PathDrawer>(); }
const std::string& AbstractLevelButton::Chapter() const { return Drawer().Chapter(); }

int AbstractLevelButton::FarthestLevelFinished() const {
  return PlayerSave::Card().progression.FarthestLevelFinished(Chapter(), SaveGame::MAIN_TRACK);
}

void AbstractLevelButton::SetIsUnlocked(bool unlocked) {
  isUnlocked = unlocked;
  unlocked ? Unlock() : Lock();
}

void AbstractLevelButton::SetIsActive(bool active) {
  isActive = active;
  active ? Activate() : Desactivate();
}

// Leaves the node unchanged if the save has no entry for the level. After a win, the saved stars
// already include the new one, so wasAlreadyCompleted is taken from the BlackBoard instead. For
// example, a level that has just reached 2 stars for the first time shows 1, or 2 if isForced is
// set.
void AbstractLevelButton::CheckLevelData(bool isForced) {
  const auto* result =
      PlayerSave::Card().progression.GetLevelInfo(Chapter(), SaveGame::MAIN_TRACK, LevelNumber() - 1);
  if (!result) return;
  const BlackBoard& notes = *BlackBoard::Instance();
  const bool isJustWon = notes.isWin && notes.levelNumber == LevelNumber();
  wasAlreadyCompleted = isJustWon ? notes.wasAlreadyCompleted : result->stars == 2;
  // No stars give difficulty 0, and one or two stars give 1.
  levelDifficulty = std::clamp(result->stars, 0, 1);
  const bool keepsStarBack = isJustWon && !isForced && !wasAlreadyCompleted;
  SetNumberOfStars(result->stars - keepsStarBack, false);
}

void AbstractLevelButton::SetNumberOfStars(int number, bool animated) {
  // Only the animated way raises OnNewAnimatedStars, so refreshing the saved stars does not look
  // like a new win to its subscribers.
  if (!animated) return abtractLevelButtonRenderer->SetTier(number);
  abtractLevelButtonRenderer->SetAnimateTier(number);
  OnNewAnimatedStars(number);
}

void AbstractLevelButton::WhenTapped() {
  OnButtonClicked(LevelNumber());
  GotoGame();
}

void AbstractLevelButton::StoreLevel() const {
  BlackBoard& notes = *BlackBoard::Instance();
  notes.chapterName = Chapter();
  // The level list counts from 0, whereas node names count from 1.
  notes.SetLevel(LevelDataController::GetCoreMemory(GameLevels::Active(), Chapter(), LevelNumber() - 1));
}

void AbstractLevelButton::StoreHowToPlay() const {
  BlackBoard& notes = *BlackBoard::Instance();
  notes.levelNumber = LevelNumber();
  notes.levelNumberToStart = Drawer().nodeNumberToStart;
  notes.difficulty = static_cast<BlackBoard::DifficultEnum>(levelDifficulty);
  notes.wasAlreadyCompleted = wasAlreadyCompleted;
  // If FarthestLevelFinished returns 3, this is true for level 5 alone.
  notes.isFarthestLevel = LevelNumber() == FarthestLevelFinished() + 2;
}

void AbstractLevelButton::Desactivate() { abtractLevelButtonRenderer->Desactivate(); }
void AbstractLevelButton::Unlock() { abtractLevelButtonRenderer->Unlock(); }
void AbstractLevelButton::Lock() { abtractLevelButtonRenderer->Lock(); }
void AbstractLevelButton::Enable() { abtractLevelButtonRenderer->Enable(); }
void AbstractLevelButton::Disable() { abtractLevelButtonRenderer->Disable(); }
void AbstractLevelButton::SetAsPurchasable() { abtractLevelButtonRenderer->SetAsPurchasable(); }

}  // namespace qv
