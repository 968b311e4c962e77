/*
 * Assembles a character from a model template and a JSON list of actions, each on a child object.
 * InitComponent makes the model first and gives up without one; then it makes the list, and
 * initializes the list before the model. Animator and Actions search the object's tree while their
 * reference is empty, so parts that are already there are used instead of new ones.
 */
#include "characters/lists/Character.h"

#include "characters/lists/CharacterActions.h"
#include "characters/lists/CharacterAnimator.h"
#include "core/objects/Hierarchy.h"
#include "data/levels/Level.h"
#include "platform/animate/Animator.h"
#include "platform/animate/AnimatorGraph.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/object/World.h"

namespace qv {

void Character::Describe(ClassDescription& is) {
  is.Named("Character");
  is.Field("characterName", &Character::characterName);
  is.Field("animatorPrefabName", &Character::animatorPrefabName);
}

SceneObject* Character::TemplateNamed(const std::string& name) {
  SceneObject* found = Level::IsFileName(name) ? FindTemplate("templates/characters/lists/" + name) : nullptr;
  if (!found) LogWarning("Template \"{}\" of a character not found", name);
  return found;
}

void Character::InitComponent(const CharacterTemplate& record) {
  // Keeps a second call from changing characterName. The flag itself is set in the other overload.
  if (inited) return;
  characterName = record.name;
  InitComponent(record.model, record.SerializeContent());
}

void Character::InitComponent(const std::string& modelName, const std::string& actionsJson) {
  // The flag is set before anything can fail, so a build without a usable model is not tried
  // again.
  if (std::exchange(inited, true)) return;
  if (!Animator() && !modelName.empty()) MakeModel(modelName);
  if (!Animator()) return;
  // A list that is already in the tree takes precedence, and actionsJson is then ignored. If the
  // JSON is refused, only the model is initialized.
  const bool hasList = Actions() || (!actionsJson.empty() && MakeList(actionsJson));
  if (hasList) actionsController->InitController(this);
  animController->InitController(this);
}

void Character::MakeModel(const std::string& modelName) {
  const SceneObject* model = TemplateNamed(modelName);
  if (!model) return;
  if (!model->Find<CharacterAnimator>())
    return LogError("\"{}\" is not a character model: missing CharacterAnimator component", modelName);
  SceneObject& made = GetWorld().Instantiate(*model, &Object());
  // With animatorPrefabName "Fox" the child is called "Fox_Animator". If the prefix is empty, the
  // name of the character's own object is used.
  made.name = (animatorPrefabName.empty() ? Object().name : animatorPrefabName) + "_Animator";
  made.Place().SetLocalPosition({0, 0, 0});
  made.Place().SetLocalAngles({0, 0, 0});
  Object().layer = made.layer;
}

bool Character::MakeList(const std::string& actionsJson) {
  actionsController =
      GetWorld().NewObject(animatorPrefabName + "_Actions", &Object()).Add<CharacterActions>();
  return actionsController->Deserialize(actionsJson);
}

void Character::WhenDestroyed() {
  StopRoutines();
  if (animController) animController->DestroyController();
  if (actionsController) actionsController->DestroyController();
}

CharacterAnimator* Character::Animator() {
  if (!animController) animController = Object().FindInTree<CharacterAnimator>(Search::ALL);
  return animController.Get();
}

CharacterActions* Character::Actions() {
  if (!actionsController) actionsController = Object().FindInTree<CharacterActions>(Search::ALL);
  return actionsController.Get();
}

void Character::DoWhenAnimatorState(std::string state, std::function<void()> callback) {
  Start(WaitForAnimatorState(std::move(state), std::move(callback)));
}

Routine Character::WaitForAnimatorState(std::string state, std::function<void()> callback) {
  // The member function Animator hides the class of the same name, so the class needs its
  // namespace here.
  const Ref<qv::Animator> poses = Animator() ? Animator()->MyAnimator() : nullptr;
  // Only the first layer is searched. Without this check, a state that the graph lacks would keep
  // the loop waiting forever.
  if (poses && poses->graph && poses->graph->layers.front().Find(state))
    while (poses && !poses->IsIn(state)) co_await NextFrame();
  else
    LogError("{} waits for the state \"{}\", which its model does not have", characterName, state);
  // This is also reached if the animator disappears during the wait, so the callback doesn't prove
  // that the state was reached.
  callback();
}

}  // namespace qv
