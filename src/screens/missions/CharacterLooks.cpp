/*
 * Supplies what the mission screens need to show a character: localised names and levels,
 * portraits from the hub's atlas, and the animated model in a popup. CharacterStand obtains the
 * model either from a built-in template or from a downloaded bundle, and both ways end in
 * ShowModel. Because a bundle may answer later, triggers are queued until the model exists and are
 * then replayed in order.
 */
#include "screens/missions/CharacterLooks.h"

#include "app/atlases/AtlasLoader.h"
#include "core/GameNames.h"
#include "core/bundles/BundleAssets.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "map/hub/BrivoBayFSM.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/interface/Image.h"
#include "platform/particles/ParticleSystem.h"
#include "ui/localisation/Localize.h"
#include "ui/widgets/CanvasStage.h"

namespace qv {

void ShowCharacterName(const Ref<Label>& label, const std::string& characterKey) {
  Localize::Show(label, "album_character_card_header_" + ToLower(characterKey));
}

void ShowCharacterLevel(const Ref<Label>& label, int level) {
  // With a maximum of 5, level 5 still appears as a number and level 6 gets the text for the
  // maximum.
  Localize::Show(label, level > MAX_CHARACTER_LEVEL ? "character_maxlevel" : GameNames::LEVEL_KEY, level);
}

const Sprite* FindPortrait(const std::string& name) {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  return hub && hub->portraitAtlas ? hub->portraitAtlas->GetPortraitSpriteFromAtlas(name) : nullptr;
}

void ShowPortrait(const Ref<Image>& image, const std::string& name) {
  if (const Sprite* portrait = FindPortrait(name); portrait && image) image->sprite = portrait;
}

float ExperienceFraction(int current, int target) {
  // The casts prevent integer division, which would turn 30 of 120 into 0 instead of 0.25. Gaining
  // 150 of 120 is capped at 1, and a target of 0 counts as full.
  return target > 0 ? std::min(static_cast<float>(current) / static_cast<float>(target), 1.0f) : 1;
}

// ---- CharacterStand ----

void CharacterStand::Describe(ClassDescription& is) { is.Named("CharacterStand"); }

void CharacterStand::InstantiateCharacter(const std::string& bundle, const std::string& prefabName) {
  // The flag is exchanged last, so a call with an empty bundle or name doesn't use up the only
  // launch.
  if (bundle.empty() || prefabName.empty() || std::exchange(isLaunched, true)) return;
  // Passing null leads to the error message in ShowModel, so each failure is reported in one
  // place.
  if (!Level::IsFileName(prefabName)) return ShowModel(nullptr, prefabName);
  // Characters of an excluded bundle come from the built-in templates, so no download is needed
  // for them.
  if (DataConf::active.assetBundles.IsCharacterExcluded(bundle))
    return ShowModel(FindTemplate("templates/crew/" + prefabName), prefabName);
  // GetAssetFromBundleAsync never calls back if the bundle hasn't been downloaded, so report the error here.
  if (!AssetBundleDownloadManager::IsDownloaded(bundle)) return ShowModel(nullptr, prefabName);
  BundleAssets::GetAssetFromBundleAsync<Template>(
      this, bundle, prefabName,
      [this, prefabName](const Template* found) { ShowModel(found ? &found->Root() : nullptr, prefabName); });
}

void CharacterStand::ShowModel(const SceneObject* model, const std::string& name) {
  if (!model) return LogError("Character prefab could not be loaded: {}", name);
  character = Object().Find<CanvasStage>()->Present(*model);
  character->name = model->name;
  // The character must be assigned before this loop, or Trigger would put each entry back into the
  // queue. Taking the list out first also leaves the queue empty.
  for (const std::string& trigger : std::exchange(waitingTriggers, {})) Trigger(trigger);
}

void CharacterStand::Trigger(const std::string& trigger) {
  if (!character) return waitingTriggers.push_back(trigger);
  if (auto* animator = character->FindInTree<Animator>(Search::ALL)) animator->Trigger(trigger);
}

// ---- CharacterDialogueController ----

void CharacterDialogueController::Describe(ClassDescription& is) {
  using Self = CharacterDialogueController;
  is.Named("CharacterDialogueController");
  is.Field("animator", &Self::animator, is.FROM_OBJECT);
  is.Field("particle", &Self::particle, is.FROM_TREE);
  is.Method("Disappear", &Self::Disappear);
  is.Method("DisableAllRenderers", &Self::DisableAllRenderers);
  is.Method("EnableAllRenderers", &Self::EnableAllRenderers);
}

void CharacterDialogueController::SetDrawn(bool isDrawn) {
  for (SpriteRenderer* part : Object().FindAllInTree<SpriteRenderer>(Search::ALL)) part->SetEnabled(isDrawn);
}

void CharacterDialogueController::Disappear() {
  animator->Trigger("Exit");
  // The particles are optional, but the animator is required.
  if (particle) particle->Play();
}

}  // namespace qv
