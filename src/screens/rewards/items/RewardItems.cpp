/*
 * Fills in the reward cards: an item with its quantity, or a character with a name. SimpleReward
 * also stores the name, family and quantity in BaseReward, which later uses the name and quantity
 * to choose the icon, the counter and the number of gems. SetReward must therefore run before the
 * reward is moved.
 */
#include "screens/rewards/items/RewardItems.h"

#include "app/atlases/AtlasLoader.h"
#include "core/GameNames.h"
#include "core/texts/TimeTexts.h"
#include "data/config/DataConf.h"
#include "platform/animate/Animator.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"

namespace qv {

void SimpleReward::Describe(ClassDescription& is) {
  is.Named("SimpleReward");
  is.Field("icon", &SimpleReward::icon);
  is.Field("quantityText", &SimpleReward::quantityText);
  is.Field("animator", &SimpleReward::animator, is.FROM_OBJECT);
}

void SimpleReward::SetReward(const std::string& itemName, int number, const std::string& itemFamily) {
  rewardName = itemName;
  family = itemFamily;
  SetQuantity(itemName, number);
  // A picture set by an earlier call counts as well, so a reused card keeps its first one.
  if (!icon->sprite)
    icon->sprite =
        AtlasLoader::Active().GetSpriteFromAtlas(DataConf::active.settings.GetSpriteNameFromKey(itemName));
  // Hides the image when no sprite was found, while the quantity stays visible.
  icon->SetEnabled(icon->sprite != nullptr);
}

void SimpleReward::SetQuantity(const std::string& itemName, int number) {
  quantity = number;
  quantityText->text =
      itemName == GameNames::UNLIMITED_LIVES_KEY ? GetPeriodStringFromMinutes(quantity) : ToText(quantity);
}

void SimpleReward::SetTrigger(const std::string& trigger) { animator->Trigger(trigger); }

void CharacterReward::Describe(ClassDescription& is) {
  is.Named("CharacterReward");
  is.Field("icon", &CharacterReward::icon);
  is.Field("nameText", &CharacterReward::nameText);
}

void CharacterReward::InitComponent(const std::string& characterName, const Sprite* picture) {
  // The text key is in lower case: "Mia" gives "album_character_card_header_mia".
  Localize::Show(nameText, TEXT_PREFIX + ToLower(characterName));
  icon->sprite = picture;
  icon->SetEnabled(picture != nullptr);
}

}  // namespace qv
