/*
 * Runs the popup of a closed gate from its goals to the opening. The configurator hands the gate
 * to the view, which shows the goals and, if allowed, starts a countdown. Paying discs, paying
 * gems or waiting until the end all lead to Open, which locks the buttons, plays the animation,
 * updates the map and closes the popup. The progression and the map's nodes are addressed with the
 * zero-based GateIndex, while payments use the one-based levelNumber.
 */
#include "screens/hub/gate/GatePopup.h"

#include "app/PlayerSave.h"
#include "core/bundles/TobrinAssetBundleManager.h"
#include "core/log/Debug.h"
#include "core/texts/Localization.h"
#include "core/texts/TimeTexts.h"
#include "data/config/DataConf.h"
#include "data/levels/GameLevels.h"
#include "data/levels/LevelDataController.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/store/VirtualPaymentsManager.h"
#include "map/camera/MovePathCameraBehaviour.h"
#include "map/nodes/AbstractLevelButton.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Button.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "screens/hub/gate/GateRows.h"
#include "screens/hub/window/BrivoBayWindow.h"

namespace qv {

void HeroicMemoryInfoPopUpWindowView::Describe(ClassDescription& is) {
  is.Extends<PopupWindowView>();
  is.Named("HeroicMemoryInfoPopUpWindowView");
  is.Field("heroicPrefabPlaceholder", &HeroicMemoryInfoPopUpWindowView::heroicPrefabPlaceholder);
  is.Field("heroicAnimator", &HeroicMemoryInfoPopUpWindowView::heroicAnimator);
  is.Field("closeButton", &HeroicMemoryInfoPopUpWindowView::closeButton);
  is.Field("secondsBeforeClosePopup", &HeroicMemoryInfoPopUpWindowView::secondsBeforeClosePopup);
  is.Field("goalsToOpen", &HeroicMemoryInfoPopUpWindowView::goalsToOpen);
  is.Field("conditionsAnimator", &HeroicMemoryInfoPopUpWindowView::conditionsAnimator);
  is.Field("nextlevelButton", &HeroicMemoryInfoPopUpWindowView::nextlevelButton);
  is.Field("earnButton", &HeroicMemoryInfoPopUpWindowView::earnButton);
  is.Field("purchaseButton", &HeroicMemoryInfoPopUpWindowView::purchaseButton);
  is.Field("earnCostText", &HeroicMemoryInfoPopUpWindowView::earnCostText);
  is.Field("unlockCostText", &HeroicMemoryInfoPopUpWindowView::unlockCostText);
  is.Field("shortBackground", &HeroicMemoryInfoPopUpWindowView::shortBackground);
  is.Field("longBackground", &HeroicMemoryInfoPopUpWindowView::longBackground);
  is.Field("timeContainer", &HeroicMemoryInfoPopUpWindowView::timeContainer);
  is.Field("timeInfoText", &HeroicMemoryInfoPopUpWindowView::timeInfoText);
  is.Field("hardCoinCostText", &HeroicMemoryInfoPopUpWindowView::hardCoinCostText);
  is.Method("BackButton", &HeroicMemoryInfoPopUpWindowView::BackButton);
  is.Method("OpenPreLevelInfoPopUp", &HeroicMemoryInfoPopUpWindowView::OpenPreLevelInfoPopUp);
  is.Method("GoTolevel", &HeroicMemoryInfoPopUpWindowView::GoTolevel);
  is.Method("PurchaseVirtualItem", &HeroicMemoryInfoPopUpWindowView::PurchaseVirtualItem);
  is.Method("SkipGate", &HeroicMemoryInfoPopUpWindowView::SkipGate);
}

// ---- Content ----

void HeroicMemoryInfoPopUpWindowView::Configure(const HeroicMemoryConfiguration& configuration) {
  gate = configuration;
  // Has to come before the close button is set below, because ShowGoals decides whether
  // purchaseButton is active.
  ShowGoals();
  // WhenStarted later reads the state of this panel to decide whether a countdown is needed.
  ShowTimePanel(AreLevelsWon() && gate->canBuyWithHardCoins);
  // Always let the player close the popup if they can't afford the gate.
  closeButton->Object().SetActive(!gate->disableClosing || !purchaseButton->IsActiveItself());
}

void HeroicMemoryInfoPopUpWindowView::ShowTimePanel(bool isShown) {
  longBackground->SetActive(isShown);
  shortBackground->SetActive(!isShown);
  timeContainer->SetActive(isShown);
  const InterfaceRect& shown = *(isShown ? longBackground : shortBackground)->Rect();
  // Moves the parent so that the centre of the visible background lies on the parent's anchor. For
  // a background at (0, -40) with its centre at (0, -10), the parent goes to (0, 50). This relies
  // on both backgrounds having the same parent.
  shortBackground->Parent()->Rect()->SetAnchoredPosition(-shown.LocalPosition() - shown.Local().Centre());
}

void HeroicMemoryInfoPopUpWindowView::WhenStarted() {
  // Without a configuration there is no gate to read, and the methods below would dereference an
  // empty optional.
  if (!gate) return;
  ShowPicture();
  if (timeContainer->IsActiveItself()) countdown = Start(PrintTimeSkip());
}

void HeroicMemoryInfoPopUpWindowView::CountDiscsAgain() {
  // earnButton is only active if the levels are won but discs are lacking, which is the one state
  // that bought discs can change.
  if (gate && earnButton->IsActiveItself()) ShowGoals();
}

bool HeroicMemoryInfoPopUpWindowView::AreLevelsWon() const {
  const auto& progression = PlayerSave::Card().progression;
  // True once the level just before the gate is finished. For levelNumber 11, GateIndex is 10: a
  // farthest index of 9 gives 10 >= 10, while 8 gives 9 and is not enough.
  return progression.FarthestLevelFinished(gate->chapterName, GameNames::CORE_MEMORY_KEY) + 1 >= GateIndex();
}

void HeroicMemoryInfoPopUpWindowView::ShowGoals() {
  const MapController* map = MapController::Current();
  // With -1, the range below starts at the chapter's first level.
  const int previousGate = map ? map->pathDrawer->GetPreviousHeroicIndex(GateIndex()) : -1;
  const int before = DataConf::active.progression.GetNodeNumberToStart(gate->chapterName);
  // Shows the first and last level to win as one-based numbers that count on from earlier
  // chapters. With before = 20, a previous gate at index 10 and levelNumber 21, the text gets 20 +
  // 10 + 2 = 32 and 20 + 21 - 1 = 40, so both gates are left out.
  goalsToOpen[0]->SetText(Localization::GetFormatted(
      GameNames::COMPLETE_LEVELS_KEY, before + previousGate + 2, before + gate->levelNumber - 1));
  goalsToOpen[0]->CheckGoal(AreLevelsWon());

  const std::string price = Localization::GetNumberFormatted(gate->keysToUnlock);
  // Negative if the player has more discs than needed. A price of 50 gives 20 with 30 discs and
  // -20 with 70, which is why the label below cuts it off at 0.
  const int lacking = gate->keysToUnlock - PlayerSave::Card().currency.GetSoftCoins();
  goalsToOpen[1]->SetText(Localization::GetFormatted(GameNames::EARN_N_KEY, price));
  goalsToOpen[1]->CheckGoal(lacking <= 0);
  // Only noted here, because the popup isn't open yet. WindowShown plays the animation and clears
  // the flag.
  HasToShowNotEnoughCoinsAnimation = lacking > 0;

  earnCostText->text = Localization::GetNumberFormatted(std::max(lacking, 0));
  unlockCostText->text = price;
  nextlevelButton->SetActive(!AreLevelsWon());
  earnButton->SetActive(AreLevelsWon() && lacking > 0);
  // Once the waiting time is over, the gate opens for free, so the player must not be able to pay
  // discs for it any more.
  purchaseButton->SetActive(AreLevelsWon() && lacking <= 0 && !IsWaitOver());
}

void HeroicMemoryInfoPopUpWindowView::ShowPicture() {
  const std::string name = LevelDataController::GetLevelHeroicMemoryPrefabName(
      GameLevels::Active(), gate->chapterName, GateIndex());
  // Leaves the usual picture in place if the gate has none of its own or the name isn't a valid
  // file name.
  if (name.empty() || !Level::IsFileName(name)) return;
  const std::string bundle = GameNames::BUNDLE_HEROIC_IMAGES + ToLower(gate->chapterName);
  // Pictures of an excluded bundle are loaded from the game's own resources, the others from the
  // chapter's asset bundle.
  const Template* picture = DataConf::active.assetBundles.IsAtlasExcluded(bundle)
                                ? Resources::All().Find<Template>("templates/screens/gates/" + name)
                                : TobrinAssetBundleManager::Instance()->LoadAsset<Template>(bundle, name);
  // Has to be checked before the usual picture is destroyed, or a failed load would leave the
  // popup without one.
  if (!picture) return;
  for (SceneObject* usual : heroicPrefabPlaceholder->Children()) usual->Destroy();
  // The old animator went with the usual picture, so "Unlock" now has to go to the one in the new
  // picture.
  heroicAnimator = GetWorld().Instantiate(picture->Root(), heroicPrefabPlaceholder.Get()).Find<Animator>();
}

// ---- Waiting time ----

// Starts the waiting time when the player first opens the popup of a gate that they have reached.
void HeroicMemoryInfoPopUpWindowView::BeginWait() {
  auto& progression = PlayerSave::Card().progression;
  // Looks for a waiting time that is already running, so that reopening the popup continues it
  // instead of starting again.
  endOfWait = progression.ExistTimeForAGate(gate->chapterName, GameNames::CORE_MEMORY_KEY, GateIndex());
  if (!endOfWait)
    endOfWait = progression.StartTimeForAGate(gate->chapterName, GameNames::CORE_MEMORY_KEY, GateIndex());
  // Save in any case, because looking up an earlier waiting time may have shortened it.
  PlayerSave::Save();
}

// A waiting time that hasn't begun counts as not over. ShowGoals relies on this, as Configure
// calls it before the countdown starts.
bool HeroicMemoryInfoPopUpWindowView::IsWaitOver() const { return endOfWait && GetSeconds(*endOfWait) <= 0; }

// Needs endOfWait to be set: PrintTimeSkip calls BeginWait first, and SkipGate checks it. The
// price depends on the time left, so 600 seconds are charged as 10 minutes.
int HeroicMemoryInfoPopUpWindowView::SkipCost() const {
  return DataConf::active.settings.GetCostPerMinute(GetSeconds(*endOfWait) / 60);
}

// Updates the time and the price once per frame until the gate may open. The loop can go on after
// the time is up, until this popup is in front again.
Routine HeroicMemoryInfoPopUpWindowView::PrintTimeSkip() {
  BeginWait();
  const WindowManager& manager = *WindowManager::Instance();
  // Don't open the gate while the store covers the popup, or while the popup is being animated.
  while (!IsWaitOver() || !manager.IsReady() || !manager.CurrentPopup() ||
         manager.CurrentPopup()->Instance() != &Object()) {
    timeInfoText->text = GetStringFromTime(*endOfWait);
    hardCoinCostText->text = ToText(SkipCost());
    // Hide the button, because the discs are no longer needed. This also ends a tutorial that points at it.
    if (IsWaitOver()) purchaseButton->SetActive(false);
    co_await NextFrame();
  }
  // Records the gate as unlocked without a payment, since waiting costs nothing.
  VirtualPaymentsManager::Current().AddSoftGate(gate->chapterName, gate->levelNumber);
  // Has to be the last step, because Open stops countdown, which is this very routine.
  Open();
}

// ---- Buttons ----

void HeroicMemoryInfoPopUpWindowView::BackButton() {
  if (isOpening) return;
  // Otherwise the countdown could still open the gate while the popup closes. The end of the
  // waiting time is in the save, so the next visit continues from there.
  countdown.Stop();
  WindowManager::Instance()->ClosePopup(WindowId::HeroicMemoryInfoPopup);
}

void HeroicMemoryInfoPopUpWindowView::GoTolevel() {
  // Without a map there is nothing to scroll, so the button just closes the popup.
  if (!gate || !MapController::Current()) return BackButton();
  const auto& progression = PlayerSave::Card().progression;
  const int target = AreLevelsWon() ? progression.GetFirstExpertLevel(gate->chapterName, GateIndex())
                                    : progression.GetNextLevelFromChapter(gate->chapterName).index;
  // If there are no stars left to win, the missing discs can only be bought. PurchaseVirtualItem then offers
  // them.
  if (target == GateIndex()) return PurchaseVirtualItem();
  BackButton();
  MapController::Current()->MoveCameraToLevel(target);
}

void HeroicMemoryInfoPopUpWindowView::PurchaseVirtualItem() {
  if (!gate) return LogError("VIRTUAL ITEM NOT INITIALIZED");
  if (isOpening) return;
  // If the payment fails, the popup stays as it is and the player can try again. The hub is
  // updated in both cases.
  if (Pay(VirtualPaymentCurrencyType::SOFT_CURRENCY, gate->keysToUnlock)) Open();
  if (BrivoBayWindow* hub = BrivoBayWindow::Current()) hub->UpdateUI();
}

void HeroicMemoryInfoPopUpWindowView::SkipGate() {
  // Without endOfWait there is no price to charge. The second check prevents paying for a gate
  // that is already opening.
  if (!endOfWait || isOpening) return;
  if (Pay(VirtualPaymentCurrencyType::HARD_CURRENCY, SkipCost())) Open();
}

bool HeroicMemoryInfoPopUpWindowView::Pay(VirtualPaymentCurrencyType currency, int price) {
  return PaymentsManager::Current()->PurchaseSoftGate(currency, price, gate->chapterName, gate->levelNumber);
}

// ---- Opening (the gate is already unlocked in the save) ----

void HeroicMemoryInfoPopUpWindowView::Open() {
  // Set before anything else, so that the button methods that check it do nothing from here on.
  isOpening = true;
  // If the time ran out during the animation, a countdown still running would unlock the gate and
  // call Open a second time.
  countdown.Stop();
  timeContainer->SetActive(false);
  for (Button* button : Object().FindAllInTree<Button>()) button->SetInteractable(false);
  Start(OpenGateAndClosePopup());
}

Routine HeroicMemoryInfoPopUpWindowView::OpenGateAndClosePopup() {
  if (heroicAnimator) heroicAnimator->Trigger("Unlock");
  co_await ClipEvent(heroicAnimator, "AnimationEndend");
  // Leaves the opened gate visible for a moment after its animation has ended.
  co_await RealSeconds(secondsBeforeClosePopup);

  // Raised before the map is checked, so listeners also hear of the gate if no map is loaded.
  MapController::OnGateOpened(gate->chapterName, GameNames::CORE_MEMORY_KEY, GateIndex());
  if (MapController* map = MapController::Current()) {
    map->moveCameraBehaviour->StartAutoMove(
        DataConf::active.progression.GetNodeDistance(gate->chapterName, GateIndex()), 1.0f);
    // The camera moves in either case, but the node and the path are only updated if the gate
    // belongs to the map's own chapter.
    if (!gate->isFromOtherChapter) {
      Debug::Log(
          Format("[VirtualPaymetsManager] Unlock level {} of {}", gate->levelNumber, gate->chapterName));
      AbstractLevelButton& node = *map->pathDrawer->GetBaseFromLevelIndex(GateIndex());
      node.SetIsUnlocked(true);
      node.SetIsActive(true);
      map->pathDrawer->ShowLevelsBehind(gate->levelNumber);
      map->moveCameraBehaviour->SetMaxDistance(map->pathDrawer->NextHeroicLevel());
      map->ForceOpenPrelevelAfterPathUpdate(GateIndex());
      map->pathDrawer->InitLineAnimation();
    }
  }
  // Closes the popup directly, because BackButton returns early while isOpening is set.
  WindowManager::Instance()->ClosePopup(WindowId::HeroicMemoryInfoPopup);
}

void HeroicMemoryInfoPopUpWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("HeroicMemoryInfoPopUpWindowConfigurator");
}

void HeroicMemoryInfoPopUpWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* gate = configuration.Find<HeroicMemoryConfiguration>(HEROIC_MEMORY_INFO_PARAM_INDEX);
  auto* view = Object().Find<HeroicMemoryInfoPopUpWindowView>();
  // If the parameter is missing, the view stays without a gate, which its public methods check
  // for.
  if (gate && view) view->Configure(*gate);
}

void HeroicMemoryInfoWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("HeroicMemoryInfoWindowLogic");
}

void HeroicMemoryInfoWindowLogic::WindowShown(Window& window) {
  QuorvaneWindowLogic::WindowShown(window);
  auto& view = *Object().Find<HeroicMemoryInfoPopUpWindowView>();
  // Reading the flag also clears it, so the animation doesn't repeat unless ShowGoals finds too
  // few discs again.
  if (std::exchange(view.HasToShowNotEnoughCoinsAnimation, false))
    view.conditionsAnimator->Trigger("Incomplete");
}

void HeroicMemoryInfoWindowLogic::WindowOnForeground(Window&) {
  Object().Find<HeroicMemoryInfoPopUpWindowView>()->CountDiscsAgain();
}

}  // namespace qv
