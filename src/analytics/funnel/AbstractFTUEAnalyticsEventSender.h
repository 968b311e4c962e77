#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Board;
class FTUEAnalyticsController;

// Waits for one moment of the game, and then reports the step that its object is named after.
class AbstractFTUEAnalyticsEventSender : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Send();
  // Null unless the funnel runs.
  static FTUEAnalyticsController* GetFTUEController();
  // The first run of digits; -1 without one.
  static int GetNumber(std::string_view text);

  std::string stepName;  // under which the step is sent, if not under its id

 protected:
  // Sends at each raise that passes the test.
  template <class... Args, class Test>
  void SendOn(Event<Args...>& event, Test test) {
    event.Subscribe(this, [this, test](Args... args) {
      if (test(args...)) Send();
    });
  }
  void SendOn(Event<>& event) { event.Subscribe(this, &AbstractFTUEAnalyticsEventSender::Send); }

  // The same once; after that nothing that was awaited in this way is heard.
  template <class... Args, class Test>
  void SendOnce(Event<Args...>& event, Test test) {
    event.Subscribe(&awaited, [this, test](Args... args) {
      if (HasEnded() || !test(args...)) return;
      awaited.EndAllOwned();
      Send();
    });
  }
  void SendOnce(Event<>& event) {
    SendOnce(event, [] { return true; });
  }

  Owner awaited;
};

// One that listens only from the moment that one board of one level is played; each time anew.
class AbstractLevelFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::string chapterName = "Drennos";
  bool getInfoFromGameObjectName = true;  // LEVEL_5_BOARD_2_COMPLETE
  int levelNumber = -1;
  int boardNumber = 1;

 protected:
  virtual void LevelPlayLogic() = 0;

 private:
  void GetInfoFromName();
  void HandleOnActiveBoardChange(Board& activeBoard);
};

}  // namespace qv
