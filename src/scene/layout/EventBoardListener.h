#pragma once

#include <optional>
#include <vector>

#include "platform/interface/NamedCall.h"

namespace qv {

// Lets a layout's template say what its scenery does when something happens in the level: each list holds the
// calls that are made then. A tile, or a goal's counter, is handed on as the call's object, a turn as its
// number.
//
//   {"is": "EventBoardListener", "OnEndBoard": [{"object": "./Sky", "method": "Trigger", "text": "Dawn"}]}
class EventBoardListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  using SceneEvent = std::vector<NamedCall>;

  void WhenCreated() override { Start(ListenOnceTheBoardIsThere()); }

  // From now on it hears nothing.
  void DesubscribeAll();
  // To be bound to an event, to see whether it comes.
  void AchoTioTest();

  SceneEvent OnLevelLoaded;
  SceneEvent OnWinGame;
  SceneEvent OnStableBoard;
  SceneEvent OnEndBoard;  // a board other than the last is won
  // Their number is the duration; a method that takes the whole CallArgument finds the delay in its text.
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
  // What an event brings along, in place of what the calls say themselves.
  struct Given {
    Ref<SceneObject> object = nullptr;
    std::optional<float> number = {};
    std::optional<float> delay = {};
  };

  Routine ListenOnceTheBoardIsThere();
  void Listen();
  template <class... Args, class Handler>
  void Bridge(Event<Args...>& event, const SceneEvent& calls, Handler handler);
  void Raise(const SceneEvent& calls, const Given& given);

  std::vector<Subscription> subscriptions;
};

}  // namespace qv
