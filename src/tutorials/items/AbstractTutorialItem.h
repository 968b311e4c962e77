#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class TutorialsManager;

// A step of a tutorial, such as locking the board, pointing with the hand, opening a popup or waiting for the
// player. It registers with the TutorialsManager, is played when a launcher requests its id, and is destroyed
// when it has finished.
//
// Subclasses implement Begin. The item finishes right after Begin, unless Begin sets a condition to wait for:
//
//   void WaitForMatch::Begin() { FinishOn(Match3Logic::OnDestroyMatch); }
class AbstractTutorialItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Overrides must also call the base version.
  void WhenCreated() override;
  void WhenDestroyed() override;

  // Starts the item. Further calls have no effect.
  void PlayTutorial();
  // Ends the item early. Does nothing unless the item is playing.
  virtual void StopTutorial() { Finish(); }
  virtual bool IsPlayingTutorial() const { return stage == Stage::PLAYING; }

  virtual void SetParentItemId(const std::string& itemId) { ItemId = itemId; }
  // Returns whether the item is part of a composite item, which plays it instead of the TutorialsManager.
  bool IsChild() const;
  std::string GenerateItemId() const;
  // Returns the manager of all tutorials, or null if the game's root object doesn't exist.
  static TutorialsManager* GetTutorialManager();

  std::string groupId;              // if set, the group is saved as completed instead of the item
  std::string ItemId;               // defaults to the object's name
  int parentIndex = 0;              // nesting depth within composite items
  bool protectInputInGroup = true;  // blocks board input between the items of the group
  bool isTesting = false;           // if true, the item is never saved as completed
  // If true, executeOnlyOnce decides whether the item is saved as completed. Otherwise, the TutorialsManager
  // decides.
  bool overrideDefaultSaving = false;
  bool executeOnlyOnce = false;

 protected:
  virtual void Begin() = 0;
  // Releases what Begin has acquired. Called once after Begin, whether the item has finished, was stopped or
  // is being destroyed.
  virtual void CleanUp() {}

  // ---- Conditions to wait for; the first one that is met ends the item ----

  template <class... Args>
  void FinishOn(Event<Args...>& event) {
    FinishOn(event, [](Args...) { return true; });
  }
  // Finishes when the event is first raised with arguments that pass the test.
  template <class... Args, class Test>
  void FinishOn(Event<Args...>& event, Test test) {
    KeepPlaying();
    event.Subscribe(&whilePlaying, [this, test](Args... args) {
      if (test(args...)) Finish();
    });
  }
  // Finishes when the coroutine ends, even if that is due to an error.
  void FinishAfter(Routine routine);
  // Keeps the item playing until Finish is called.
  void KeepPlaying() { waits = true; }

  void Finish();
  // Logs an error and skips the item, so that the tutorial can continue. Use it if something that the item
  // refers to is missing.
  void GiveUp(const std::string& why);
  // Gives up if the item is still playing after 10 seconds plus moreSeconds. Stop the returned coroutine to
  // cancel the timeout.
  RoutineRef StartTimeout(std::string why, float moreSeconds = 0);
  bool HasBegun() const { return stage != Stage::NEW; }

  virtual void Register();

  // Owns the item's subscriptions and holds while it is playing. They end when the item finishes, and so do
  // its coroutines.
  Owner whilePlaying;

 private:
  enum class Stage { NEW, PLAYING, OVER };

  void Configure();
  void ConfigureChildTriggers();
  void Unregister();
  Routine DelayedRegister();
  Routine GiveUpAfter(float seconds, std::string why);
  Routine RunAndFinish(Routine routine);

  Stage stage = Stage::NEW;
  bool waits = false;
};

}  // namespace qv
