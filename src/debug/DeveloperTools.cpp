/*
 * Connects the developer tools to the running game: events add cheats to each loaded level and
 * bring back the cheat panel, while the letter keys are polled in each frame. WhenCreated records
 * the instance, which is how the rest of the program learns that the tools are on.
 */
#include "debug/DeveloperTools.h"

#include "characters/lists/CharacterActions.h"
#include "characters/lists/actions/MatchesListenerAction.h"
#include "debug/cheats/CheatController.h"
#include "debug/cheats/GameCheatsController.h"
#include "engine/flow/Match3Logic.h"
#include "levelflow/QVGame.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/panels/Panels.h"
#include "platform/touch/Touch.h"
#include "scene/backdrops/BackgroundBlending.h"

namespace qv {

void DeveloperTools::Describe(ClassDescription& is) { is.Named("DeveloperTools"); }

void DeveloperTools::SwitchOn() {
  World& world = World::Current();
  // The check makes repeated calls harmless, since a second set of tools would subscribe to the
  // same events again.
  if (!AreOn()) world.KeepAcrossScenes(world.Instantiate(*FindTemplate("templates/debug/tools")));
}

bool DeveloperTools::WasPressed(char key) {
  return World::Current().Get<Touch>().WasPressed(key) && !Panels::Current().IsTyping();
}

void DeveloperTools::WhenCreated() {
  current = this;
  Match3Logic::OnLevelLoaded.Subscribe(this, [] {
    // The cheats are attached to the game's object, so they are added anew for each level, and
    // only if a game exists.
    if (QVGame::IsInstanceValid()) QVGame::Instance()->Object().Add<GameCheatsController>();
  });
  Panels::Current().onFunctionKey.Subscribe(this, [this](int key) {
    if (key == 3) Object().Find<CheatController>()->SetEnabled(true);
  });
}

void DeveloperTools::EachFrame() {
  if (WasPressed('B'))
    for (auto* backdrop : GetWorld().FindAll<BackgroundBlending>()) backdrop->ChangeToNextState();
  if (!WasPressed('P')) return;
  for (CharacterActions* list : GetWorld().FindAll<CharacterActions>()) list->ChangeState("ReceiveHit");
  for (auto* listener : GetWorld().FindAll<MatchesListenerAction>()) listener->ForceReceiveHit();
}

}  // namespace qv
