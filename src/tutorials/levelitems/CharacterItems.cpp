/*
 * Implements the tutorial steps that change how a character in a level looks or what it has
 * counted. CharacterTutorialItem::Play looks up the TutorialWorldRepresentationController and
 * hands it to the subclass's Apply, which makes the change. The steps have no Release, so a change
 * stays after the step has ended; a highlight, for example, needs a separate darken step.
 */
#include "tutorials/levelitems/CharacterItems.h"

#include "platform/describe/Describe.h"
#include "tutorials/board/TutorialBoardController.h"
#include "tutorials/board/TutorialEmptyLayer.h"

namespace qv {

void CharacterTutorialItem::Describe(ClassDescription& is) {
  is.Extends<AbstractTutorialItem>();
  is.Field("characterName", &CharacterTutorialItem::characterName);
}

Routine CharacterTutorialItem::Play(TutorialBoardController&) {
  // Without a controller the step makes no change and still finishes, so the tutorial goes on.
  if (auto* characters = TutorialWorldRepresentationController::Current()) Apply(*characters);
  co_return;
}

void HighlightCharacterTutorialItem::Describe(ClassDescription& is) {
  is.Extends<CharacterTutorialItem>();
  is.Named("HighlightCharacterTutorialItem");
}

void HighlightCharacterTutorialItem::Apply(TutorialWorldRepresentationController& characters) const {
  characters.HighlightCharacter(characterName);
}

void DarkenCharacterTutorialItem::Describe(ClassDescription& is) {
  is.Extends<CharacterTutorialItem>();
  is.Named("DarkenCharacterTutorialItem");
  is.Field("darkenAllCharacters", &DarkenCharacterTutorialItem::darkenAllCharacters);
}

// Waits until the dark overlay has faded out. If the characters were moved behind the overlay before that,
// they would flicker.
Routine DarkenCharacterTutorialItem::Play(TutorialBoardController& board) {
  while (board.DarkOverlay() && board.DarkOverlay()->IsFadingOut()) co_await NextFrame();
  // The qualified name runs the base version, which calls Apply. A plain Play would be virtual and
  // start this coroutine again.
  co_await CharacterTutorialItem::Play(board);
}

void DarkenCharacterTutorialItem::Apply(TutorialWorldRepresentationController& characters) const {
  // With the flag set, characterName isn't used and may stay empty.
  darkenAllCharacters ? characters.DarkenAllHighlightedCharacters()
                      : characters.DarkenCharacter(characterName);
}

void SetCharacterActionCountTutorialItems::Describe(ClassDescription& is) {
  is.Extends<CharacterTutorialItem>();
  is.Named("SetCharacterActionCountTutorialItems");
  is.Field("actionType", &SetCharacterActionCountTutorialItems::actionType);
  is.Field("count", &SetCharacterActionCountTutorialItems::count);
  is.Field("highlightCharacter", &SetCharacterActionCountTutorialItems::highlightCharacter);
}

void SetCharacterActionCountTutorialItems::Apply(TutorialWorldRepresentationController& characters) const {
  // The count is set in any case; the highlight is an optional extra for the same character.
  characters.SetCharacterActionCount(characterName, actionType, count);
  if (highlightCharacter) characters.HighlightCharacter(characterName);
}

void SetCharacterDestroyTilesTutorialItem::Describe(ClassDescription& is) {
  is.Extends<CharacterTutorialItem>();
  is.Named("SetCharacterDestroyTilesTutorialItem");
  is.Field("destroyTilesNum", &SetCharacterDestroyTilesTutorialItem::destroyTilesNum);
}

void SetCharacterDestroyTilesTutorialItem::Apply(TutorialWorldRepresentationController& characters) const {
  // A wrong name is logged by the lookup, and the call that needs the character is skipped.
  if (characters.GetCharacterOrLogError(characterName))
    characters.SetCharacterDestroyCurrentTiles(characterName, destroyTilesNum);
}

void SetCharacterTurnTutorialItem::Describe(ClassDescription& is) {
  is.Extends<CharacterTutorialItem>();
  is.Named("SetCharacterTurnTutorialItem");
  is.Field("turnNum", &SetCharacterTurnTutorialItem::turnNum);
}

void SetCharacterTurnTutorialItem::Apply(TutorialWorldRepresentationController& characters) const {
  // Same guard as for the tile count: an unknown character leads to a log entry and no change.
  if (characters.GetCharacterOrLogError(characterName))
    characters.SetCharacterTurnNumber(characterName, turnNum);
}

}  // namespace qv
