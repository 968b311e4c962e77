#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class Board;
class FTUEAnalyticsController;

// Base class of the senders for the funnel (see FTUEAnalyticsController). A sender waits for an event in the
// game, then reports the funnel step that its object is named after.
class AbstractFTUEAnalyticsEventSender : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Send();
  // Returns null if the funnel is not active.
  static FTUEAnalyticsController* GetFTUEController();
  // Returns the first number in the text, or -1 if there is none.
  static int GetNumber(std::string_view text);

  std::string stepName;  // if set, reported instead of the step's ID

 protected:
  // Sends the funnel step each time the event is raised with arguments that pass the test.
  template <class... Args, class Test>
  void SendOn(Event<Args...>& event, Test test) {
    event.Subscribe(this, [this, test](Args... args) {
      if (test(args...)) Send();
    });
  }
  void SendOn(Event<>& event) { event.Subscribe(this, &AbstractFTUEAnalyticsEventSender::Send); }

  // Like SendOn, but sends the funnel step only once and then cancels all subscriptions that were made with
  // SendOnce.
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

// Base class of the senders for a specific board of a level. They subscribe to their events each time that
// board becomes active.
class AbstractLevelFTUEAnalyticsEventSender : public AbstractFTUEAnalyticsEventSender {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  std::string chapterName = "Drennos";
  // Reads the level and the board from the object's name, such as LEVEL_5_BOARD_2_COMPLETE.
  bool getInfoFromGameObjectName = true;
  int levelNumber = -1;
  int boardNumber = 1;

 protected:
  virtual void LevelPlayLogic() = 0;

 private:
  void GetInfoFromName();
  void HandleOnActiveBoardChange(Board& activeBoard);
};

}  // namespace qv
