#pragma once

#include "analytics/hub/PlayerContext.h"
#include "data/config/FTUE.h"

namespace qv {

class FTUEAnalyticsController;

// The central analytics component, below the game's root. It initialises the services, reports the start and
// end of the session, and creates the funnel for new players. The reporters on the same object report
// everything else.
class AnalyticsWrapperController : public Component {
 public:
  static constexpr const char* GO_NAME_FTUE = "FTUEController";

  static void Describe(ClassDescription& is);

  // Returns null until the controller has been registered in QVManager during start-up.
  static AnalyticsWrapperController* Current();

  // Requires that the save has been loaded. Events before this call are not reported.
  void InitComponent();
  bool IsReady() const { return ready && context->HasSave(); }
  Event<> onReady;
  // Whether the controller is ready and the start of the session has been reported.
  bool IsDataReady() const { return IsReady() && startSessionSent; }
  // Does nothing if there is no save, if the start of the session has not been reported, or if the end
  // already has.
  void SendEndSession();

  // Drops the report if the services have not been initialised.
  void Send(const Reports::Any& report) const;
  void SendPlayerInfo() const;
  void SocialFunctions_NotificationLaunchApp() const;

  // ---- Funnel ----
  bool IsFTUEActive() const;
  const std::string& GetFTUEVersion() const { return ftueConfig.ftueVersion; }
  void SendFTUEStart() const;
  void SendFTUEStep(int stepOrder, const std::string& stepId) const;
  void SendFTUEEnd() const;
  void FinishFTUE();
  // Pads the number with zeros to at least three digits.
  static std::string GetStepNumber(int stepOrder);

  void WhenQuitting() override { SendEndSession(); }
  void WhenDestroyed() override { SendEndSession(); }

  Ref<PlayerContext> context;
  Ref<FTUEAnalyticsController> ftueController;  // null once the funnel is finished

 private:
  void BeginSession();
  void ConfigureFTUE();
  Reports::Funnel Funnel() const { return {context->GetPlayerId(), GetFTUEVersion()}; }

  FTUEConfig ftueConfig;
  bool ready = false;
  bool startSessionSent = false;
  bool endSessionSent = false;
};

// Base class of the reporters. A reporter subscribes to the events of one area of the game and converts them
// into reports. It is on the same object as the AnalyticsWrapperController.
class Reporter : public Component {
 public:
  static void Describe(ClassDescription& is);

 protected:
  // Calls the method each time the event is raised while the AnalyticsWrapperController is ready.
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
