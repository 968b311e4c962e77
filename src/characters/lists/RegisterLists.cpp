/*
 * Enters the characters, their models and their actions in the class registries. Characters, lists
 * and models go into the component registry alone. Each action goes into two registries: its class
 * as a component, and its DataType as action settings. A new kind of action must therefore define
 * DataType and be named in one of the AddActions calls.
 */
#include "characters/lists/RegisterLists.h"

#include "characters/lists/Character.h"
#include "characters/lists/actions/ActionsGroup.h"
#include "characters/lists/actions/AnimationAction.h"
#include "characters/lists/actions/ChangeStateAction.h"
#include "characters/lists/actions/CollectTileAction.h"
#include "characters/lists/actions/FindTileAction.h"
#include "characters/lists/actions/IncrementValueTileAction.h"
#include "characters/lists/actions/MatchesListenerAction.h"
#include "characters/lists/actions/MovementActions.h"
#include "characters/lists/actions/PacingActions.h"
#include "characters/lists/actions/PlacementActions.h"
#include "characters/lists/actions/TileActions.h"
#include "characters/lists/animators/BoardProps.h"
#include "characters/lists/animators/FennockAnimator.h"
#include "characters/lists/animators/PlometAnimator.h"
#include "characters/lists/animators/StageAnimators.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/describe/Describe.h"

namespace qv {

namespace {

// An action and its settings are registered under the same name.
template <class... Kinds>
void AddActions() {
  (ClassRegistry<Component>::All().Add<Kinds>(), ...);
  (ClassRegistry<AbstractActionData>::All().Add<typename Kinds::DataType>(), ...);
}

}  // namespace

void RegisterLists() {
  auto& components = ClassRegistry<Component>::All();
  // The base class CharacterAnimator is registered too, so a model without animation methods of
  // its own can use it directly.
  components.Add<Character>().Add<CharacterActions>().Add<CharacterAnimator>();
  components.Add<PlometAnimator>().Add<FennockAnimator>().Add<ThuddoBrivoAnimator>().Add<WumbraloAnimator>();
  components.Add<GrulkavonAnimator>().Add<BoardFigure>().Add<TargetMark>();

  // AddActions expands to one Add per kind and registry, so a call takes as many kinds as needed.
  // Splitting the kinds over several calls makes no difference to the result.
  AddActions<ActionsGroup, AnimationAction, ChangeStateAction>();
  AddActions<WaitForBoardEventAction, ManageInternalVarAction, DestroyCharacterAction>();
  AddActions<CollectTileAction, MatchesListenerAction>();
  AddActions<FindTileAction, ReplaceTilesAction, SpawnTileOnBoardAction, DestroyTilesAction,
             IncrementValueTileAction>();
  AddActions<SetCharacterOnBoardAction, SelectBoardPieceAction, SelectSizeOnBoardAction,
             LockUnlockBoardAction>();
  AddActions<MoveCharacterAction, LookAtCharacterToBoardPieceAction, DisplayEffectAction>();
}

}  // namespace qv
