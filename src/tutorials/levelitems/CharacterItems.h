/*
 * Declares the tutorial steps for characters in a level. The base class holds the character's name
 * and the common Play, and each subclass supplies its own Apply and the fields that Apply reads.
 * Only DarkenCharacterTutorialItem also replaces Play, because it has to wait before it applies
 * its change.
 */
#pragma once

#include <string>

#include "tutorials/board/TutorialWorldRepresentationController.h"
#include "tutorials/levelitems/LevelTutorialItem.h"

namespace qv {

// Base class for steps that change something about a character in the level and finish immediately.
class CharacterTutorialItem : public LevelTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  std::string characterName;

 protected:
  // Called by Play only when a controller exists, hence the reference. It is const, so a step
  // can't change its own settings while applying them.
  virtual void Apply(TutorialWorldRepresentationController& characters) const = 0;
  Routine Play(TutorialBoardController&) override;
};

class HighlightCharacterTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

// Takes back a highlight, either for one character or for all highlighted ones.
class DarkenCharacterTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  // If true, characterName is ignored.
  bool darkenAllCharacters = false;

 private:
  // Delays the base version until the overlay is no longer fading out.
  Routine Play(TutorialBoardController& board) override;
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

class SetCharacterActionCountTutorialItems : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  CharacterActionType actionType = CharacterActionType::NONE;
  int count = 0;
  // If true, the same step also highlights the character after setting its count.
  bool highlightCharacter = false;

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

// Sets how many tiles the character has collected.
class SetCharacterDestroyTilesTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int destroyTilesNum = 0;

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

// Sets how many moves the character has counted.
class SetCharacterTurnTutorialItem : public CharacterTutorialItem {
 public:
  static void Describe(ClassDescription& is);

  int turnNum = 0;

 private:
  void Apply(TutorialWorldRepresentationController& characters) const override;
};

}  // namespace qv
