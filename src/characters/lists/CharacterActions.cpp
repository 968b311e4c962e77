/*
 * Runs a character's list of actions and keeps the data they share. Deserialize builds the
 * sequence, InitController initializes it and subscribes to the level's events, and the
 * level-loaded event starts the first action. Deserialize must come before InitController, which
 * only initializes actions that exist by then. EachFrame updates the sequence and, once the game
 * has ended, destroys the object.
 */
#include "characters/lists/CharacterActions.h"

#include <nlohmann/json.hpp>

#include "characters/lists/Character.h"
#include "engine/flow/Match3Logic.h"
#include "platform/describe/Describe.h"

namespace qv {

void CharacterActions::Describe(ClassDescription& is) { is.Named("CharacterActions"); }

bool CharacterActions::Deserialize(const std::string& json) {
  Reading reading("the actions of " + CharacterName(), Strictness::LENIENT);
  const ActionList settings = ReadActionsFromText(json, reading);
  if (!reading.IsRefused()) sequence.Build(settings);
  return !reading.IsRefused();
}

std::string CharacterActions::Serialize() const {
  Json list = Json::array();
  for (const Ref<AbstractAction>& action : sequence.Actions()) list.push_back(action->Serialize());
  const std::string text = list.dump();
  LogNote("---     CUSTOM     ---------------------------------------------------------");
  LogNote("{}", text);
  LogNote("----------------------------------------------------------------------------");
  return text;
}

void CharacterActions::InitController(Character* owner) {
  CharacterController::InitController(owner);
  // Destroy the actions at once, because an attack that started in this last frame would hold the board
  // forever.
  for (Event<>* end : {&Match3Logic::OnWinGame, &Match3Logic::OnLoseGame})
    end->Subscribe(this, [this] {
      // The object itself is destroyed later, in EachFrame, and not in the middle of this event.
      gameEnded = true;
      sequence.DestroyActions();
    });
  sequence.InitActions();
  Match3Logic::OnLevelLoaded.Subscribe(this, [this] {
    // Only the first event starts the list. Another NextAction would abort the action that is
    // current by then.
    if (!std::exchange(initAndReady, true)) NextAction();
  });
}

void CharacterActions::EachFrame() {
  if (!initAndReady) return;
  if (gameEnded)
    Object().Destroy();
  else
    sequence.Update();
}

std::string CharacterActions::CharacterName() { return MyCharacter() ? MyCharacter()->characterName : ""; }

std::any CharacterActions::GetTemporalData(const std::string& key) const {
  const auto entry = LogicData.find(key);
  return entry == LogicData.end() ? std::any() : entry->second;
}

// The type must match exactly, without conversion: a value stored as int is not found as float, so
// an error is logged and the caller falls back to its default. A missing key or an empty value
// gives null without an error.
const std::any* CharacterActions::FindData(const std::string& key, const std::type_info& type) const {
  const auto entry = LogicData.find(key);
  if (entry == LogicData.end() || !entry->second.has_value()) return nullptr;
  if (entry->second.type() == type) return &entry->second;
  LogError("A character's actions use the key \"{}\" for values of different types", key);
  return nullptr;
}

}  // namespace qv
