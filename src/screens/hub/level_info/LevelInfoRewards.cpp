/*
 * Shows the rewards for one star. The container selects a background for the tier's state and
 * passes the state and rewards to LevelInfoRewardState, which arranges up to three of them. Each
 * reward gets a small icon with its quantity and a large picture. Configure collects the animators
 * of the large pictures; WhenEnabled and Exit later send them their triggers.
 */
#include "screens/hub/level_info/LevelInfoRewards.h"

#include "app/atlases/AtlasLoader.h"
#include "core/GameNames.h"
#include "data/config/DataConf.h"
#include "data/levels/Level.h"
#include "platform/animate/Animator.h"
#include "platform/content/Template.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/InterfaceRect.h"
#include "platform/interface/Label.h"
#include "platform/object/World.h"

namespace qv {

namespace {

// Removes the file extension before adding the form, because the form belongs to the name: "gem"
// plus the extension, with the form "_x", is looked up as "gem_x". The result can be null, which
// the callers check.
const Sprite* IconOf(const Reward& reward, const char* form = "") {
  std::string name = DataConf::active.settings.GetSpriteNameFromKey(reward.name);
  if (name.ends_with(GameNames::ATLAS_IMAGE_EXTENSION)) name.erase(name.rfind('.'));
  return AtlasLoader::Active().GetSpriteFromAtlas(name + form);
}

// Changes only the horizontal position and keeps the height set in the template.
void PlaceAcross(SceneObject& object, float x) {
  object.Rect()->SetAnchoredPosition({x, object.Rect()->AnchoredPosition().y});
}

}  // namespace

void LevelInfoRewardContainer::Describe(ClassDescription& is) {
  is.Named("LevelInfoRewardContainer");
  is.Field("baseBackground", &LevelInfoRewardContainer::baseBackground);
  is.Field("lockedBackground", &LevelInfoRewardContainer::lockedBackground);
  is.Field("doneBackground", &LevelInfoRewardContainer::doneBackground);
  is.Field("rewards", &LevelInfoRewardContainer::rewards, is.FROM_TREE);
}

// Exactly one background is active, because each is compared with the same state.
void LevelInfoRewardContainer::Configure(TierState newState, const std::vector<Reward>& tier) {
  baseBackground->SetActive(newState == TierState::Unlocked);
  lockedBackground->SetActive(newState == TierState::Locked);
  doneBackground->SetActive(newState == TierState::Done);
  rewards->Configure(newState, tier);
}

void LevelInfoRewardContainer::Exit() { rewards->Exit(); }

void LevelInfoRewardState::Describe(ClassDescription& is) {
  is.Named("LevelInfoRewardState");
  is.Field("separator", &LevelInfoRewardState::separator);
  is.Field("left_Reward_Rect", &LevelInfoRewardState::left_Reward_Rect);
  is.Field("right_Reward_Rect", &LevelInfoRewardState::right_Reward_Rect);
  is.Field("left_big_reward_icon", &LevelInfoRewardState::left_big_reward_icon);
  is.Field("right_big_reward_icon", &LevelInfoRewardState::right_big_reward_icon);
  is.Field("third_Reward_Rect", &LevelInfoRewardState::third_Reward_Rect);
  is.Field("third_big_reward_icon", &LevelInfoRewardState::third_big_reward_icon);
  is.Field("distanceOfThree", &LevelInfoRewardState::distanceOfThree);
  is.Field("sizeOfThree", &LevelInfoRewardState::sizeOfThree);
  is.Field("rewardsDetailedPositions", &LevelInfoRewardState::rewardsDetailedPositions);
  is.Field("rewardsIconsPositions", &LevelInfoRewardState::rewardsIconsPositions);
  is.Field("plainPicture", &LevelInfoRewardState::plainPicture);
  is.Field("lockedMaterial", &LevelInfoRewardState::lockedMaterial);
}

void LevelInfoRewardState::Configure(TierState state, const std::vector<Reward>& tier) {
  // Must be set before the loop, because ShowDetail reads it to choose between the grey and the
  // coloured icon.
  shownState = state;
  // These animators belong to the pictures that are destroyed below. ShowPicture adds the new
  // ones.
  animators.clear();
  const Ref<SceneObject> slots[] = {left_Reward_Rect, right_Reward_Rect, third_Reward_Rect};
  const Ref<SceneObject> pictures[] = {left_big_reward_icon, right_big_reward_icon, third_big_reward_icon};
  const bool isPair = tier.size() == 2;
  separator->SetActive(isPair);
  for (std::size_t place = 0; place < std::size(slots); ++place) {
    // Empties the unused places too, so that a second call with fewer rewards leaves no old
    // pictures behind.
    for (SceneObject* old : pictures[place]->Children()) old->Destroy();
    slots[place]->SetActive(place < tier.size());
    if (place >= tier.size()) continue;
    // Three rewards are placed at -36, 0 and 36 with the default distance, and a single one at 0.
    // The cast comes before the subtraction because place is unsigned, and 0 - 1 would wrap around
    // to a huge number. Rewards after the third are not shown.
    const float ofThree = tier.size() > 2 ? distanceOfThree * (static_cast<float>(place) - 1) : 0;
    PlaceAcross(*slots[place], isPair ? rewardsDetailedPositions[place] : ofThree);
    PlaceAcross(*pictures[place], isPair ? rewardsIconsPositions[place] : ofThree);
    // Also sets the scale back to 1 if an earlier call showed three rewards.
    pictures[place]->Place().SetLocalScale(vec3(tier.size() > 2 ? sizeOfThree : 1));
    ShowDetail(*slots[place], tier[place]);
    ShowPicture(*pictures[place], tier[place]);
  }
}

void LevelInfoRewardState::ShowDetail(SceneObject& slot, const Reward& reward) const {
  if (auto* count = slot.FindInTree<Label>(Search::ALL)) count->text = ToText(reward.quantity);
  auto* icon = slot.FindInTree<Image>(Search::ALL);
  if (!icon) return;
  const bool isLocked = shownState == TierState::Locked;
  // Tries the grey icon first if the tier is locked. If the atlas has none, the coloured icon is
  // used with lockedMaterial instead.
  const Sprite* grey = isLocked ? IconOf(reward, GameNames::BLACK_AND_WHITE_ICONS) : nullptr;
  icon->sprite = grey ? grey : IconOf(reward);
  // An empty link removes a locked material that an earlier call may have set.
  icon->material = isLocked && !grey ? lockedMaterial : MaterialLink();
  icon->SetEnabled(icon->sprite != nullptr);
}

void LevelInfoRewardState::ShowPicture(SceneObject& parent, const Reward& reward) {
  // The key depends on the quantity as well as the name, so different amounts of an item can have
  // different pictures.
  const std::string key = DataConf::active.settings.GetIconFromKeyAndQuantity(reward.name, reward.quantity);
  // A chest's own template is an opening animation, so show the plain picture instead.
  const bool mayHaveOwn = reward.family != GameNames::CHEST_FAMILY && Level::IsFileName(key);
  const SceneObject* own =
      mayHaveOwn ? FindTemplate(Format("templates/{}{}", GameNames::ITEMS_PATH, key)) : nullptr;
  // With neither a template nor an icon, the place gets no large picture, but its quantity is
  // still shown by ShowDetail.
  if (!own && !IconOf(reward)) return;
  SceneObject& picture = GetWorld().Instantiate(own ? *own : *plainPicture, &parent);
  if (!own) picture.FindInTree<Image>(Search::ALL)->sprite = IconOf(reward);
  // Pictures without an animator are simply not animated.
  if (auto* animator = picture.Find<Animator>()) animators.push_back(animator);
}

void LevelInfoRewardState::WhenEnabled() {
  // Must keep the order of TierState, because the state's value is the index: Done is 2 and
  // selects the third name.
  constexpr const char* TRIGGERS[] = {"Locked", "Unlocked", "Done"};
  for (const Ref<Animator>& animator : animators)
    if (animator) animator->Trigger(TRIGGERS[static_cast<int>(shownState)]);
}

void LevelInfoRewardState::Exit() {
  for (const Ref<Animator>& animator : animators)
    if (animator) animator->Trigger("Exit");
}

}  // namespace qv
