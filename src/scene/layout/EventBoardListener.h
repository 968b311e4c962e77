#pragma once

#include <optional>
#include <vector>

#include "platform/interface/NamedCall.h"

namespace qv {

// Lets the template of a layout react to gameplay events. Each field contains the method calls to make when
// the event is raised. If the event is about a tile or a goal counter, the methods receive its object as an
// argument. If it is about a turn, they receive the turn as a number.
//
//   {"is": "EventBoardListener", "OnEndBoard": [{"object": "./Sky", "method": "Trigger", "text": "Dawn"}]}
class EventBoardListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  using SceneEvent = std::vector<NamedCall>;

  void WhenCreated() override { Start(ListenWhenBoardIsReady()); }

  // Unsubscribes from all events.
  void DesubscribeAll();
  // Writes a log message. Bind it to an event to test whether the event is raised.
  void AchoTioTest();

  SceneEvent OnLevelLoaded;
  SceneEvent OnWinGame;
  SceneEvent OnStableBoard;
  SceneEvent OnEndBoard;  // raised when a board other than the last one has been won
  // OnHideBoard and OnShowBoard pass their duration as a number and their delay as a text. Only methods with
  // a CallArgument parameter receive both.
  SceneEvent OnHideBoard;
  SceneEvent OnShowBoard;
  SceneEvent OnScoreUpdated;
  SceneEvent OnGoalCompleted;
  SceneEvent OnSpecificTileReachedUI;
  SceneEvent OnHasBlockerRegenerated;
  SceneEvent OnAnyTileDestroyed;
  SceneEvent OnTurnChanged;
  SceneEvent OnBoardShuffleRequired;
  SceneEvent OnGotExtraMove;
  bool desubscribeAllOnWin = false;

 private:
  // The values that an event passes to its calls. `number` replaces the number that is set in a call. `delay`
  // is only used if the call has no text.
  struct Given {
    Ref<SceneObject> object = nullptr;
    std::optional<float> number = {};
    std::optional<float> delay = {};
  };

  Routine ListenWhenBoardIsReady();
  void Listen();
  template <class... Args, class Handler>
  void ForwardEvent(Event<Args...>& event, const SceneEvent& calls, Handler handler);
  void Raise(const SceneEvent& calls, const Given& given);

  std::vector<Subscription> subscriptions;
};

}  // namespace qv
