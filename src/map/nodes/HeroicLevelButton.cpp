/*
 * Handles a level node that stays closed until its gate is unlocked. A tap leads either to the
 * level popup or to the popup with the price, depending on IsUnlocked. BuyHeroicLevel is the step
 * from one state to the other: it unlocks the node, has the path drawer extend the line, activates
 * the node and starts the camera.
 */
#include "map/nodes/HeroicLevelButton.h"

#include "app/PlayerSave.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/nodes/HeroicMemoryConfiguration.h"
#include "map/nodes/LevelButtonRenderers.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "ui/manager/WindowManager.h"

namespace qv {

void HeroicLevelButton::Describe(ClassDescription& is) { is.Named("HeroicLevelButton"); }

void HeroicLevelButton::EachFrame() {
  if (isOpened) AbstractLevelButton::EachFrame();
}

// LevelNumber() counts from 1, and the finished level is compared as an index from 0. For level
// 10, a result of 8 leads to Activate, and 9 or more to DirectActivate.
void HeroicLevelButton::Activate() {
  HideLockBar();
  if (FarthestLevelFinished() < LevelNumber() - 1)
    abtractLevelButtonRenderer->Activate();
  else
    abtractLevelButtonRenderer->DirectActivate();
}

void HeroicLevelButton::CheckTiers(bool) {
  if (!IsUnlocked()) return;
  HideLockBar();
  CheckLevelData(false);
}

void HeroicLevelButton::GotoGame() {
  if (BlackBoard::Instance()->isLoadingLevel) return;
  StoreLevel();
  if (!IsUnlocked()) return OpenMemoryKeyRequest(false);
  StoreHowToPlay();
  WindowManager::Instance()->NavigateTo(windowIdPopup, WindowViewConfiguration::With(0, 0, 0));
  OnOpenedLevelInfo(LevelNumber());
}

void HeroicLevelButton::OpenMemoryKeyRequest(bool disableClosing) {
  HeroicMemoryConfiguration gate;
  gate.chapterName = Chapter();
  gate.progressionName = SaveGame::MAIN_TRACK;
  // A negative cost is treated as zero.
  gate.keysToUnlock =
      std::max(VirtualPaymentsManager::Current().GetSoftGateCost(Chapter(), LevelNumber()), 0);
  gate.levelNumber = LevelNumber();
  gate.canBuyWithHardCoins = canBuyWithHardCoins;
  gate.disableClosing = disableClosing;
  WindowManager::Instance()->NavigateTo(WindowId::HeroicMemoryInfoPopup, WindowViewConfiguration::With(gate));
  OnOpenedMemoryKeyRequest(LevelNumber());
}

void HeroicLevelButton::BuyHeroicLevel() {
  isOpened = true;
  // Must come before InitLineAnimation, which redraws the path and puts a node on the bright line
  // only if it is unlocked.
  setUnlockedWithoutAnimation();
  Drawer().InitLineAnimation();
  SetIsActive(true);
  const float distance = DataConf::active.progression.GetNodeDistance(Chapter(), LevelNumber() - 1);
  MapController::Current()->moveCameraBehaviour->StartAutoMove(distance, 1);
}

// A price of 0 hides the badge. A later price above 0 doesn't bring it back.
void HeroicLevelButton::SetKeysToUnlock(int keys) {
  if (keys == 0) HideLockBar();
  keysToUnlock = keys;
}

void HeroicLevelButton::HideLockBar() {
  // Does nothing if the node has no pin yet, or one of another kind or without a badge.
  auto* pin = dynamic_cast<PinGateButtonRenderer*>(abtractLevelButtonRenderer.Get());
  if (pin && pin->barNumLock) pin->barNumLock->SetActive(false);
}

}  // namespace qv
