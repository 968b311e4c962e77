#pragma once

#include <any>
#include <map>
#include <string>

#include "characters/lists/ActionSequence.h"
#include "characters/lists/CharacterController.h"

namespace qv {

// A character's list of actions. It runs them round and round from the moment the level is loaded until it
// is won or lost, and keeps the notes through which they hand each other cells, sizes and switches.
class CharacterActions : public CharacterController {
 public:
  static void Describe(ClassDescription& is);

  // Makes the actions of this text. False if it was refused.
  bool Deserialize(const std::string& json);
  std::string Serialize() const;

  void InitController(Character* owner) override;
  void DestroyController() override { sequence.DestroyActions(); }
  void EachFrame() override;

  void NextAction() { sequence.Next(); }
  // Breaks off what it does for the action of this name; an unknown name changes nothing.
  void ChangeState(const std::string& stateName) { sequence.ChangeState(stateName, true); }

  AbstractAction* CurrentAction() const { return sequence.Current(); }
  int ExecutedLoops() const { return sequence.ExecutedLoops(); }
  std::string CharacterName();

  // ---- The notes ----
  // Empty if nothing is noted.
  std::any GetTemporalData(const std::string& key) const;
  template <class T>
  T GetTemporalData(const std::string& key, T defaultValue) const {
    const std::any* note = NoteOfType(key, typeid(T));
    return note ? std::any_cast<T>(*note) : defaultValue;
  }
  void SetTemporalData(const std::string& key, std::any value) { LogicData[key] = std::move(value); }

  // Set by the model while other characters must wait with switching this one.
  bool isChangeStateLock = false;

 private:
  const std::any* NoteOfType(const std::string& key, const std::type_info& type) const;

  ActionSequence sequence{*this, ActionSequence::LIST};
  std::map<std::string, std::any> LogicData;
  bool initAndReady = false;
  bool gameEnded = false;
};

}  // namespace qv
