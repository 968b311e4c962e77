#pragma once

#include <string>

#include "platform/object/Component.h"

namespace qv {

class TutorialsManager;

// One step of a lesson: lock the board, point with the hand, open a popup, wait for the player. It registers
// with the manager, is played when a launcher asks for its id, and is destroyed once it is over.
//
// A kind of item says how it begins, and is over right then unless it names something to wait for:
//
//   void WaitForMatch::Begin() { FinishOn(Match3Logic::OnDestroyMatch); }
class AbstractTutorialItem : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Overrides call this one too.
  void WhenCreated() override;
  void WhenDestroyed() override;

  // Once; a second call does nothing.
  void PlayTutorial();
  // Ends its work early. Harmless before and after it.
  virtual void StopTutorial() { Finish(); }
  virtual bool IsPlayingTutorial() const { return stage == Stage::PLAYING; }

  virtual void SetParentItemId(const std::string& itemId) { ItemId = itemId; }
  // It is a part of a longer item, which plays it in the manager's place.
  bool IsChild() const;
  std::string GenerateItemId() const;
  // Null where there is no root.
  static TutorialsManager* GetTutorialManager();

  std::string groupId;                 // with one, the group counts as done and not the item
  std::string ItemId;                  // its object's name if it is left out
  int parentIndex = 0;                 // how deep it lies in longer items
  bool protectInputInGroup = true;     // the board takes no input between the items of its group
  bool isTesting = false;              // it never counts as done
  bool overrideDefaultSaving = false;  // the next field says whether it does, and not the manager
  bool executeOnlyOnce = false;

 protected:
  virtual void Begin() = 0;
  // Gives back what Begin took. Runs once after it, whether the item finished, was stopped or is destroyed.
  virtual void CleanUp() {}

  // ---- What it waits for; the first of these to come ends it ----

  template <class... Args>
  void FinishOn(Event<Args...>& event) {
    FinishOn(event, [](Args...) { return true; });
  }
  // The first raise whose arguments pass the test.
  template <class... Args, class Test>
  void FinishOn(Event<Args...>& event, Test test) {
    KeepPlaying();
    event.Subscribe(&whilePlaying, [this, test](Args... args) {
      if (test(args...)) Finish();
    });
  }
  // The routine's end, also by an error.
  void FinishAfter(Routine routine);
  // A call of Finish.
  void KeepPlaying() { waits = true; }

  void Finish();
  // For an item that names what is not there: a line in the log, and the lesson goes on without it.
  void GiveUp(const std::string& why);
  // The same if it is still playing in a while, and these seconds more; unless the answer is stopped.
  RoutineRef GiveUpInTime(std::string why, float moreSeconds = 0);
  bool HasBegun() const { return stage != Stage::NEW; }

  virtual void Register();

  // Listens and holds for the item until it is over. Its routines end then too.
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
