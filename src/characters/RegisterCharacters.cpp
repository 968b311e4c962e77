/*
 * Fills the class registries through which content reaches the character classes.
 * RegisterCharacters runs the registration of lists and creatures, then adds the components to the
 * registry for Component and the win condition actions to a registry for their own base class. It
 * has to run before content that uses these classes is loaded.
 */
#include "characters/RegisterCharacters.h"

#include "characters/actors/MoveCharactersAroundBaseBehaviorActor.h"
#include "characters/actors/RecolectTilesOfTypeBaseBehaviourActor.h"
#include "characters/actors/SelectingActors.h"
#include "characters/actors/ThrowGraphicAtCharacterBaseBehaviourActor.h"
#include "characters/actors/ThrowingActors.h"
#include "characters/actors/named/AnimationActors.h"
#include "characters/actors/named/YsmeraiScrapsAnimationsBaseBehaviourActor.h"
#include "characters/actors/named/ZaskFighterAnimationsBaseBehaviourActor.h"
#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "characters/behaviours/SeenOnItsBoard.h"
#include "characters/behaviours/TargetFinders.h"
#include "characters/creatures/RegisterCreatures.h"
#include "characters/director/CharactersDirector.h"
#include "characters/director/CollectTilesActionController.h"
#include "characters/director/PlainActionControllers.h"
#include "characters/director/TurnActionController.h"
#include "characters/flights/TravelNodes.h"
#include "characters/helpers/BoardHelpers.h"
#include "characters/helpers/TileHelpers.h"
#include "characters/lists/RegisterLists.h"
#include "characters/shooters/SceneShooters.h"
#include "characters/shooters/ShooterAnimators.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterCharacters() {
  RegisterLists();
  RegisterCreatures();
  // A registry is searched by class name, as AddSpawner in the layout builder does for tile
  // spawners, and a class that was not added is not found. A new component that content uses
  // therefore needs an entry here or in one of the functions called above. The name is a string
  // that the class passes to Named in its Describe, as DoAnimationBaseBehaviourActor does, so
  // renaming the C++ class alone does not change what content must write.
  // AbstractBaseBehaviourActor is not added itself; its subclasses take over its fields through
  // Extends.
  ClassRegistry<Component>::All()
      .Add<CharactersDirector>()
      .Add<TurnActionController>()
      .Add<CollectTilesActionController>()
      .Add<ActOnShowBoardActionController>()
      .Add<GenericActionController>()
      .Add<CharacterBehaviour>()
      .Add<CharacterDestroyTilesCondition>()
      .Add<SeenOnItsBoard>()
      .Add<BaseBehaviour>()
      .Add<SelectTargetsBaseBehaviourActor>()
      .Add<SelectCharacterTargetsBaseBehaviourActor>()
      .Add<SpawnGameObjectBaseBehaviourActor>()
      .Add<DoAnimationBaseBehaviourActor>()
      .Add<ThrowFakeTileAtBaseBehaviourActor>()
      .Add<ThrowGraphicAndMoveByBaseBehaviour>()
      .Add<MoveCharactersAroundBaseBehaviorActor>()
      .Add<RecolectTilesOfTypeBaseBehaviourActor>()
      .Add<ThrowGraphicAtCharacterBaseBehaviourActor>()
      .Add<YsmeraiScrapsAnimationsBaseBehaviourActor>()
      .Add<ZaskFighterAnimationsBaseBehaviourActor>()
      .Add<ZaskFighterEventListener>()
      .Add<SkivrelAnimationsBaseBehaviourActor>()
      .Add<CaptainCastervinCoinsAnimationsBaseBehaviourActor1>()
      .Add<HulderkDrinkAnimationsBaseBehaviourActor>()
      .Add<QuintellarCorvathAnimationsBaseBehaviourActor>()
      .Add<BrozzelAnimationsBaseBehaviourActor>()
      .Add<SpawnTileAtBaseBehaviourHelper>()
      .Add<DestroyTileAtBaseBehaviourHelper>()
      .Add<SteppedShotBaseBehaviourHelper>()
      .Add<DroppersSelectorLimiterBaseBehaviourHelper>()
      .Add<SpawnTargettingEffectBaseBehaviourHelper>()
      .Add<RemovePieceAtBaseBehaviourHelper>()
      .Add<ExpandBoardBaseBehaviourHelper>()
      .Add<ResetTagetUICountBaseBehaviourHelper>()
      .Add<RemoveRuleFromSpawnersBaseBehaviourHelper>()
      .Add<TrainingBrivoAnimator>()
      .Add<QuintelarCorvathAnimator>()
      .Add<ZaskFighterAnimator>()
      .Add<Shooter>()
      .Add<ShooterController>()
      .Add<ShotController>()
      .Add<SelfMoveShotController>()
      .Add<AuxiliarNodeForCharacters>();
  // ClassRegistry has a separate instance for each base class, so a search among the components
  // does not find these actions. A class added here must derive from
  // AbstractActionForWinCondition.
  ClassRegistry<AbstractActionForWinCondition>::All()
      .Add<StealWinDestroyTiles>()
      .Add<SpawnWinDestroyTiles>()
      .Add<DestroyInmortalBlocker>()
      .Add<SpawnDefault>()
      .Add<StealDefault>();
}

}  // namespace qv
