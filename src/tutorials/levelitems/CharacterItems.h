#pragma once

#include <string>

#include "tutorials/board/TutorialWorldRepresentationController.h"
#include "tutorials/levelitems/LevelTutorialItem.h"

namespace qv {

// A step that does one thing to a character of the level, and is over.
class CharacterTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string characterName;

 protected:
  virtual void Apply(TutorialWorldRepresentationController& characters) const = 0;
  Routine Play(TutorialBoardController&) override;
};

class HighlightCharacterTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

class DarkenCharacterTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  bool darkenAllCharacters = false;

 private:
  Routine Play(TutorialBoardController& board) override;
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

class SetCharacterActionCountTutorialItems : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  CharacterActionType actionType = CharacterActionType::NONE;
  int count = 0;
  bool highlightCharacter = false;

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

// It has collected so many tiles.
class SetCharacterDestroyTilesTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int destroyTilesNum = 0;

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

// It has counted so many moves.
class SetCharacterTurnTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int turnNum = 0;

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

}  // namespace qv
