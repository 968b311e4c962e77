/*
 * Provides pointing steps for goals, boosters, map nodes and tutorial buttons. Each computes its
 * target as a viewport position, where 0 to 1 spans the screen, or returns none while the object
 * isn't available. The Prepare overrides wait for the level's interface or for the button, and set
 * up boosters and input. In the level and on the map, offsets are added in world units before
 * projection, whereas the tutorial button's offset is added afterwards.
 */
#include "tutorials/items/PointingItems.h"

#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "screens/level/boosters/CommonPowerUp.h"
#include "screens/level/goals/GoalArea.h"
#include "screens/level/goals/GoalFrame.h"
#include "screens/level/hud/GameUiController.h"
#include "tutorials/board/TutorialGameUIController.h"
#include "tutorials/manager/TutorialsManager.h"
#include "tutorials/map/TutorialMapController.h"
#include "tutorials/popups/TutorialButton.h"

namespace qv {

namespace {

// Ends at once without a manager or a loaded level, so a step played outside a level doesn't hang
// here.
Routine UntilHudIsShown() {
  const TutorialsManager* manager = TutorialsManager::Current();
  while (manager && manager->level.levelLoaded && !manager->level.interfaceShowed) co_await NextFrame();
}

}  // namespace

const EnumNames& NamesOf(TutorialPowerUpUseMode) {
  static const EnumNames names{"NONE", "INFINITE", "SET_QUANTITY"};
  return names;
}

std::optional<vec3> ViewportPointInLevel(const SceneObject* object, vec2 offset) {
  const GameUiController* ui = GameUiController::Current();
  if (!ui || !object || !object->IsActive()) return std::nullopt;
  return ui->UiCamera().WorldToViewport(object->Place().Position() + vec3(offset, 0));
}

void UIGoalTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UIGoalTutorialItem");
  is.Field("handOffset", &UIGoalTutorialItem::handOffset);
}

Routine UIGoalTutorialItem::Prepare() { return UntilHudIsShown(); }

std::optional<vec3> UIGoalTutorialItem::GetTargetViewportPosition() const {
  const GameUiController* ui = GameUiController::Current();
  const SceneObject* frames = ui ? ui->goals->GetAppliedGoalFrameParent() : nullptr;
  // Takes the first frame in the tree. A missing interface, parent or frame passes null on, which
  // becomes no target.
  const GoalFrame* frame = frames ? frames->FindInTree<GoalFrame>() : nullptr;
  return ViewportPointInLevel(frame ? &frame->Object() : nullptr, handOffset);
}

void UIPowerUpTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UIPowerUpTutorialItem");
  is.Field("powerUp", &UIPowerUpTutorialItem::powerUp);
  is.Field("activateAllPowerUps", &UIPowerUpTutorialItem::activateAllPowerUps);
  is.Field("useMode", &UIPowerUpTutorialItem::useMode);
  is.Field("powerUpQuantity", &UIPowerUpTutorialItem::powerUpQuantity);
}

Routine UIPowerUpTutorialItem::Prepare() {
  // Overrides the configured value, so that the player can't skip the booster by closing the
  // popup.
  allowUserToClose = false;
  co_await UntilHudIsShown();
  // Looked up after the wait, because the interface may not have existed before.
  GameUiController* ui = GameUiController::Current();
  // Boosters count from 1 in the item's data but from 0 here, so powerUp 3 is index 2.
  if (auto* buttons = TutorialGameUIController::Current())
    activateAllPowerUps ? buttons->ActivateAllPowerUps()
                        : buttons->ActivatePowerUp(powerUp - 1, false, false);
  const SceneObject* button = ui ? ui->GetPowerUpGameObject(powerUp - 1) : nullptr;
  CommonPowerUp* booster = button ? button->FindInTree<CommonPowerUp>() : nullptr;
  // Without the booster nothing is subscribed, and GetTargetViewportPosition finds no target
  // either, because it looks the booster up in the same way.
  if (!booster) co_return;
  ui->OpenPowerUps();
  // Deselect any booster that the player has selected, because it would block the button.
  if (AbstractPowerUp::usingPUP) AbstractPowerUp::usingPUP->Cancel();
  // Subscribed after the Cancel above, so that a toggle raised during it isn't taken for the
  // player's press.
  CommonPowerUp::OnCommonPowerUpToggled.Subscribe(&whilePlaying, [this](CommonPowerUp&) { StopPopup(); });
  // NONE leaves the booster's number of uses as it is.
  if (useMode == TutorialPowerUpUseMode::NONE) co_return;
  const bool isInfinite = useMode == TutorialPowerUpUseMode::INFINITE;
  isInfinite ? booster->ActivateInfiniteMode() : booster->SetQuantity(powerUpQuantity);
  ui->PlayPowerUpGlowAnimation(powerUp - 1, isInfinite ? -1 : powerUpQuantity);
}

std::optional<vec3> UIPowerUpTutorialItem::GetTargetViewportPosition() const {
  const GameUiController* ui = GameUiController::Current();
  const SceneObject* button = ui ? ui->GetPowerUpGameObject(powerUp - 1) : nullptr;
  const auto* booster = button ? button->FindInTree<CommonPowerUp>() : nullptr;
  // Return no target if there are no uses left. The popup would otherwise wait for a press that isn't
  // possible.
  return booster && booster->HasUsesLeft() ? ViewportPointInLevel(button) : std::nullopt;
}

void UINodeTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UINodeTutorialItem");
  is.Field("nodeNum", &UINodeTutorialItem::nodeNum);
  is.Field("offsetY", &UINodeTutorialItem::offsetY);
}

std::optional<vec3> UINodeTutorialItem::GetTargetViewportPosition() const {
  const MapController* map = MapController::Current();
  // nodeNum counts from 1 and level indices from 0, so node 12 is index 11.
  const AbstractLevelButton* node = map ? map->pathDrawer->GetBaseFromLevelIndex(nodeNum - 1) : nullptr;
  if (!node) return std::nullopt;
  const vec3 point = map->cameraMap->WorldToViewport(node->Place().Position() + vec3(0, offsetY, 0));
  // If the player can only continue by pressing the node, it must be on the screen.
  const bool isVisible = point.x > 0 && point.x < 1 && point.y > 0 && point.y < 1;
  // A point behind the camera, with z at 0 or below, is never a target. In front of it, a node at
  // x 1.2 is a target only if the player may close the popup.
  return point.z > 0 && (allowUserToClose || isVisible) ? std::optional(point) : std::nullopt;
}

void UINodeTutorialItem::WhenPopupShown() {
  TutorialMapController& map = *TutorialMapController::Instance();
  map.ApplyNodeActivation(nodeNum - 1, true);
  map.UnlockInputMap();
  map.LockCamera();
  AbstractLevelButton::OnButtonClicked.Subscribe(&whilePlaying, [this](int) { CloseNow(); });
}

void UITutorialButtonTutorialItem::Describe(ClassDescription& is) {
  is.Extends<UIHandTutorialItem>();
  is.Named("UITutorialButtonTutorialItem");
  is.Field("timeToActivateTutorialButton", &UITutorialButtonTutorialItem::timeToActivateTutorialButton);
  is.Field("handOffsetPosition", &UITutorialButtonTutorialItem::handOffsetPosition);
}

Routine UITutorialButtonTutorialItem::Prepare() {
  TutorialMapController::Instance()->LockMap();
  // Limits only the search for the button. It is stopped before the delay, so a
  // timeToActivateTutorialButton of 12 doesn't run into the 10 seconds.
  RoutineRef timeout = StartTimeout("timed out waiting for the button");
  while (!GetTargetViewportPosition()) co_await NextFrame();
  timeout.Stop();
  co_await Seconds(timeToActivateTutorialButton);
  TutorialMapController::Instance()->UnlockInputUI();
}

std::optional<vec3> UITutorialButtonTutorialItem::GetTargetViewportPosition() const {
  const TutorialButton* button = TutorialButton::Find(tutorialButtonId, tutorialButtonIdIndex);
  if (!button) return std::nullopt;
  // Because it is added after projection, an offset of 0.1 moves the hand by a tenth of the
  // screen.
  return ViewportPointInWindows(button->Object()) + vec3(handOffsetPosition, 0);
}

}  // namespace qv
