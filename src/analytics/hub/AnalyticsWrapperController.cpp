/*
 * Takes the analytics through one session. InitComponent starts the services, BeginSession reports
 * the start once the game is ready, and SendEndSession reports the end at most once, whichever of
 * its triggers comes first. The flags ready, startSessionSent and endSessionSent enforce this
 * order. The funnel lives in a child object that ConfigureFTUE builds from the configuration and
 * rebuilds when the save's data may have changed.
 */
#include "analytics/hub/AnalyticsWrapperController.h"

#include "analytics/backends/AnalyticsManager.h"
#include "analytics/funnel/FTUEAnalyticsController.h"
#include "app/QVManager.h"
#include "data/BlackBoard.h"
#include "data/config/DataConf.h"
#include "economy/belongings/CurrencyController.h"
#include "platform/describe/Describe.h"
#include "save/QVMemoryCard.h"

namespace qv {

void AnalyticsWrapperController::Describe(ClassDescription& is) {
  is.Named("AnalyticsWrapperController");
  is.Field("context", &AnalyticsWrapperController::context, is.FROM_OBJECT);
}

AnalyticsWrapperController* AnalyticsWrapperController::Current() {
  const QVManager* root = QVManager::Current();
  return root ? root->analyticsController.Get() : nullptr;
}

void AnalyticsWrapperController::InitComponent() {
  // A repeated call does nothing after a successful start. If the manager was missing, ready is
  // still false and a later call can try again.
  if (ready) return;
  if (!context->analyticsManager) return LogWarning("Missing analytics manager, no analytics will be sent");
  CatchAndLog("the analytics", [this] {
    context->analyticsManager->Init();
    // Set only after Init has returned, and before onReady, so that subscribers can already send
    // reports.
    ready = true;
    onReady();
    // The callback may run after the outer CatchAndLog has returned, so it needs its own.
    QVManager::WhenReady(this, [this] { CatchAndLog("the analytics", [this] { BeginSession(); }); });
  });
}

void AnalyticsWrapperController::Send(const Reports::Any& report) const {
  if (ready) context->analyticsManager->Report(report);
}

// ---- Session ----

void AnalyticsWrapperController::BeginSession() {
  Send(Reports::Session_Start{context->GetUserData()});
  // SendEndSession does nothing until this is set, so it comes before the subscriptions that end
  // the session.
  startSessionSent = true;
  SendPlayerInfo();

  // End the session as soon as the first of these objects is destroyed, because the last report needs all of
  // them.
  const auto end = &AnalyticsWrapperController::SendEndSession;
  BlackBoard::OnBlackBoardDestroyed.Subscribe(this, end);
  context->GetMemoryCard().OnQVMemoryCardDestroy.Subscribe(this, end);
  context->Root().currencyController->OnCurrencyControllerDestroy.Subscribe(this, end);

  // The save may be replaced by the copy from the cloud, which has its own funnel progress. In that case,
  // create the funnel again.
  context->GetMemoryCard().OnInitialDataWanted.Subscribe(this, [this](bool) { ConfigureFTUE(); });
  ConfigureFTUE();
}

void AnalyticsWrapperController::SendEndSession() {
  // The exchange runs only if the data is ready, so a call that comes too early does not use up
  // the single end report. The first valid call sets the flag, and later ones return here.
  if (!IsDataReady() || std::exchange(endSessionSent, true)) return;
  Send(Reports::Session_End{context->GetUserData()});
  context->Root().SaveGame();
}

void AnalyticsWrapperController::SendPlayerInfo() const {
  if (!IsReady()) return;
  const auto& currency = context->GetMemoryCard().currency;
  Send(Reports::PlayerInfo_SendPlayerInfo{context->GetPlayerId(), context->GetTotalPowerUpsBalance(),
                                          currency.GetHardCoins(), currency.GetSoftCoins(),
                                          context->GetLastLevel(), context->GetMapId()});
}

void AnalyticsWrapperController::SocialFunctions_NotificationLaunchApp() const {
  context->analyticsManager->Report(Reports::SocialFunctions_NotificationLauchApp{});
}

// ---- Funnel ----

bool AnalyticsWrapperController::IsFTUEActive() const {
  return !context->GetMemoryCard().analytics.FtueFinished();
}

void AnalyticsWrapperController::ConfigureFTUE() {
  // The old funnel goes before the check, so that none keeps running if the new save has already
  // finished it.
  if (ftueController) ftueController->Object().DestroyNow();
  if (!IsFTUEActive()) return;
  ftueConfig = QVManager::Configuration().analytics.ftueConfig;
  if (ftueConfig.ftueSteps.empty()) return;
  ftueController = GetWorld().NewObject(GO_NAME_FTUE, &Object()).Add<FTUEAnalyticsController>();
  ftueController->Configure(*this, ftueConfig.ftueSteps);
}

void AnalyticsWrapperController::SendFTUEStart() const { Send(Reports::GameAction_FTUE_Start{Funnel()}); }

void AnalyticsWrapperController::SendFTUEStep(int stepOrder, const std::string& stepId) const {
  if (!stepId.empty()) Send(Reports::GameAction_FTUE_Step{Funnel(), stepId, GetStepNumber(stepOrder)});
}

void AnalyticsWrapperController::SendFTUEEnd() const { Send(Reports::GameAction_FTUE_End{Funnel()}); }

void AnalyticsWrapperController::FinishFTUE() {
  // The flag is stored in the save, so ConfigureFTUE does not create the funnel again for this
  // player.
  context->GetMemoryCard().analytics.FtueFinished() = true;
  if (ftueController) ftueController->Object().DestroyNow();
}

std::string AnalyticsWrapperController::GetStepNumber(int stepOrder) {
  constexpr std::size_t DIGITS = 3;
  const std::string number = ToText(stepOrder);
  // 7 becomes "007" and 42 becomes "042". For 1234 the minimum is 3, so no zeros are added.
  // Without it, the unsigned subtraction would wrap around to a huge length.
  return std::string(DIGITS - std::min(DIGITS, number.size()), '0') + number;
}

void Reporter::Describe(ClassDescription& is) {
  is.Field("hub", &Reporter::hub, is.FROM_OBJECT);
  is.Field("player", &Reporter::player, is.FROM_OBJECT);
}

}  // namespace qv
