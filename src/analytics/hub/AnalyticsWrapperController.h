#pragma once

#include "analytics/hub/PlayerContext.h"
#include "data/config/FTUE.h"

namespace qv {

class FTUEAnalyticsController;

// The hub of the analytics, below the root. It brings the services up, frames the session and keeps the
// funnel of a new player; what happens in between is heard by the reporters on its object.
class AnalyticsWrapperController : public Component {
 public:
  static constexpr const char* GO_NAME_FTUE = "FTUEController";

  static void Describe(ClassDescription& is);

  // Null until the start-up has pinned it.
  static AnalyticsWrapperController* Current();

  // The save must be loaded. What happened before goes unreported.
  void InitComponent();
  bool IsReady() const { return ready && context->HasSave(); }
  Event<> onReady;
  // The session has begun as well.
  bool IsDataReady() const { return IsReady() && startSessionSent; }
  // Once, with a save.
  void SendEndSession();

  // Dropped unless it is ready.
  void Send(const Reports::Any& report) const;
  void SendPlayerInfo() const;
  void SocialFunctions_NotificationLaunchApp() const;

  // ---- For the funnel ----
  bool IsFTUEActive() const;
  const std::string& GetFTUEVersion() const { return ftueConfig.ftueVersion; }
  void SendFTUEStart() const;
  void SendFTUEStep(int stepOrder, const std::string& stepId) const;
  void SendFTUEEnd() const;
  void FinishFTUE();
  // At least three digits.
  static std::string GetStepNumber(int stepOrder);

  void WhenQuitting() override { SendEndSession(); }
  void WhenDestroyed() override { SendEndSession(); }

  Ref<PlayerContext> context;
  Ref<FTUEAnalyticsController> ftueController;  // while the funnel runs

 private:
  void BeginSession();
  void ConfigureFTUE();
  Reports::Funnel Funnel() const { return {context->GetPlayerId(), GetFTUEVersion()}; }

  FTUEConfig ftueConfig;
  bool ready = false;
  bool startSessionSent = false;
  bool endSessionSent = false;
};

// Hears one side of the game, and turns it into reports. It stands on the hub's object.
class Reporter : public Component {
 public:
  static void Describe(ClassDescription& is);

 protected:
  // Calls the method at each raise that comes while the hub is ready.
  template <class Own, class... Args>
  void ReportOn(Event<Args...>& event, void (Own::*method)(Args...)) {
    ReportOn(event, [this, method](Args... args) { (static_cast<Own*>(this)->*method)(args...); });
  }
  template <class... Args, class Handler>
  void ReportOn(Event<Args...>& event, Handler handler) {
    event.Subscribe(this, [this, handler](Args... args) {
      if (hub->IsReady()) handler(args...);
    });
  }

  Ref<AnalyticsWrapperController> hub;
  Ref<PlayerContext> player;
};

}  // namespace qv
