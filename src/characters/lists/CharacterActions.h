#pragma once

#include <any>
#include <map>
#include <string>

#include "characters/lists/ActionSequence.h"
#include "characters/lists/CharacterController.h"

namespace qv {

// A character's list of actions. The actions run in a loop from when the level is loaded until it is won or
// lost. Also holds the data that the actions share, such as cells, sizes and flags.
class CharacterActions : public CharacterController {
 public:
  static void Describe(ClassDescription& is);

  // Creates the actions from a JSON string. Returns false if the string is invalid.
  bool Deserialize(const std::string& json);
  std::string Serialize() const;

  void InitController(Character* owner) override;
  void DestroyController() override { sequence.DestroyActions(); }
  void EachFrame() override;

  void NextAction() { sequence.Next(); }
  // Aborts the current action and continues with the one with this name. Does nothing if the name is unknown.
  void ChangeState(const std::string& stateName) { sequence.ChangeState(stateName, true); }

  AbstractAction* CurrentAction() const { return sequence.Current(); }
  int ExecutedLoops() const { return sequence.ExecutedLoops(); }
  std::string CharacterName();

  // ---- Shared data ----
  // Returns an empty value if there is no data for this key.
  std::any GetTemporalData(const std::string& key) const;
  template <class T>
  T GetTemporalData(const std::string& key, T defaultValue) const {
    const std::any* value = FindData(key, typeid(T));
    return value ? std::any_cast<T>(*value) : defaultValue;
  }
  void SetTemporalData(const std::string& key, std::any value) { LogicData[key] = std::move(value); }

  // Set by the model while other characters must wait before they change this character's state.
  bool isChangeStateLock = false;

 private:
  const std::any* FindData(const std::string& key, const std::type_info& type) const;

  ActionSequence sequence{*this, ActionSequence::LIST};
  std::map<std::string, std::any> LogicData;
  bool initAndReady = false;
  bool gameEnded = false;
};

}  // namespace qv
