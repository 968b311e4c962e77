#pragma once

namespace qv {

class AbstractCharacterSerializer;
struct CharacterTemplate;

// How the scenery tells the characters that it has placed who they are. Both come before the level is loaded.

// A part of a character that has a template of its own.
class IBehaviourCharacter {
 public:
  virtual void InitComponent(const AbstractCharacterSerializer& entry, int board) = 0;

 protected:
  ~IBehaviourCharacter() = default;
};

// The character whose conduct is a list of actions.
class ITemplateCharacter {
 public:
  virtual void InitComponent(const CharacterTemplate& record) = 0;

 protected:
  ~ITemplateCharacter() = default;
};

}  // namespace qv
