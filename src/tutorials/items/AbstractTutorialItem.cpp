/*
 * Implements the life of a tutorial step as one-way stages, from new through playing to over.
 * Creation settles the id, hands it to launchers below the object and registers the step as soon
 * as a manager exists. PlayTutorial runs the subclass's Begin, after which an event, a coroutine,
 * a timeout or destruction leads to Finish, which releases what the step holds.
 */
#include "tutorials/items/AbstractTutorialItem.h"

#include "core/objects/CloneMarks.h"
#include "platform/describe/Describe.h"
#include "tutorials/launchers/AbstractTutorialLauncher.h"
#include "tutorials/manager/TutorialsManager.h"

namespace qv {

void AbstractTutorialItem::Describe(ClassDescription& is) {
  is.Field("groupId", &AbstractTutorialItem::groupId);
  is.Field("ItemId", &AbstractTutorialItem::ItemId);
  is.Field("protectInputInGroup", &AbstractTutorialItem::protectInputInGroup);
  is.Field("isTesting", &AbstractTutorialItem::isTesting);
  is.Field("overrideDefaultSaving", &AbstractTutorialItem::overrideDefaultSaving);
  is.Field("executeOnlyOnce", &AbstractTutorialItem::executeOnlyOnce);
}

TutorialsManager* AbstractTutorialItem::GetTutorialManager() { return TutorialsManager::Current(); }

// ---- Creation and destruction ----

void AbstractTutorialItem::WhenCreated() {
  // The id must be settled first, because launchers without one and the children of a composite
  // receive it below.
  Configure();
  Register();
  ConfigureChildTriggers();
}

void AbstractTutorialItem::WhenDestroyed() {
  Unregister();
  Finish();
}

bool AbstractTutorialItem::IsChild() const {
  return Object().Parent() && Object().Parent()->Find<AbstractTutorialItem>();
}

std::string AbstractTutorialItem::GenerateItemId() const {
  return WithoutCloneMarks(std::string(Trimmed(Object().name)));
}

void AbstractTutorialItem::Configure() {
  if (ItemId.empty()) ItemId = GenerateItemId();
}

void AbstractTutorialItem::ConfigureChildTriggers() {
  for (AbstractTutorialLauncher* launcher : Object().FindAllInTree<AbstractTutorialLauncher>())
    if (launcher->itemId.empty()) launcher->itemId = ItemId;
}

void AbstractTutorialItem::Register() { Start(DelayedRegister()); }

Routine AbstractTutorialItem::DelayedRegister() {
  while (!GetTutorialManager()) co_await NextFrame();
  GetTutorialManager()->AddTutorialItem(*this);
}

void AbstractTutorialItem::Unregister() {
  if (GetTutorialManager() && !IsChild()) GetTutorialManager()->DropTutorialItem(*this);
}

// ---- Playing ----

void AbstractTutorialItem::PlayTutorial() {
  if (HasBegun()) return;
  // Set before Begin, because Finish ignores an item that isn't playing and Begin may already call
  // it.
  stage = Stage::PLAYING;
  try {
    Begin();
  } catch (...) {
    LogCaught("a step of a tutorial");
    // Begin may have set a condition before it threw. Drop it, so that the step finishes at once
    // instead of waiting.
    waits = false;
  }
  if (!waits) Finish();
}

void AbstractTutorialItem::FinishAfter(Routine routine) {
  KeepPlaying();
  Start(RunAndFinish(std::move(routine)));
}

Routine AbstractTutorialItem::RunAndFinish(Routine routine) {
  co_await std::move(routine);
  Finish();
}

void AbstractTutorialItem::Finish() {
  if (stage != Stage::PLAYING) return;
  // Changing the stage first makes a nested or repeated call return above, so CleanUp can't run
  // twice.
  stage = Stage::OVER;
  whilePlaying.EndAllOwned();
  StopRoutines();
  CleanUp();
}

void AbstractTutorialItem::GiveUp(const std::string& why) {
  LogError("The tutorial {} skipped the step {}: {}", ItemId, Object().name, why);
  Finish();
}

RoutineRef AbstractTutorialItem::StartTimeout(std::string why, float moreSeconds) {
  constexpr float TIMEOUT = 10;
  // With moreSeconds at 2.5, the step is given up after 12.5 seconds.
  return Start(GiveUpAfter(TIMEOUT + moreSeconds, std::move(why)));
}

Routine AbstractTutorialItem::GiveUpAfter(float seconds, std::string why) {
  co_await Seconds(seconds);
  GiveUp(why);
}

}  // namespace qv
