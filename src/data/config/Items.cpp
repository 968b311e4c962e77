/*
 * Links the records for starting balances, rewards, power-ups and chests to the text names of
 * their fields. The records nest: Items holds the chests, a chest holds its variants, and a
 * variant holds the rewards to choose from. Each level describes just its own fields.
 */
#include "data/config/Items.h"

#include "platform/describe/Describe.h"

namespace qv {

void InitialPowerUp::Describe(ClassDescription& is) {
  is.Field("name", &InitialPowerUp::name);
  // The spelling of the text name is part of the data format, so correcting it here would no
  // longer match existing data. The same goes for "ammount" in BoxesJson.
  is.Field("initialAmmount", &InitialPowerUp::initialAmmount);
}

void Initial::Describe(ClassDescription& is) {
  is.Field("softCoins", &Initial::softCoins);
  is.Field("hardCoins", &Initial::hardCoins);
  is.Field("powerUps", &Initial::powerUps);
}

void ItemReward::Describe(ClassDescription& is) {
  is.Field("name", &ItemReward::name);
  is.Field("valueInHardCoins", &ItemReward::valueInHardCoins);
  is.Field("family", &ItemReward::family);
}

void BasicItemDataJson::Describe(ClassDescription& is) {
  is.Field("name", &BasicItemDataJson::name);
  is.Field("key", &BasicItemDataJson::key);
  is.Field("cost", &BasicItemDataJson::cost);
  is.Field("assetBundle", &BasicItemDataJson::assetBundle);
}

void BoxReward::Describe(ClassDescription& is) {
  is.Field("itemRewards", &BoxReward::itemRewards);
  is.Field("family", &BoxReward::family);
  is.Field("quantity", &BoxReward::quantity);
  is.Field("percent", &BoxReward::percent);
}

void BoxVariant::Describe(ClassDescription& is) {
  // Here the text name differs from the member name, so renaming one does not require renaming the
  // other.
  is.Field("BoxPossibleRewards", &BoxVariant::possibleRewards);
}

void BoxesJson::Describe(ClassDescription& is) {
  is.Field("name", &BoxesJson::name);
  is.Field("prefabName", &BoxesJson::prefabName);
  is.Field("assetBundle", &BoxesJson::assetBundle);
  is.Field("family", &BoxesJson::family);
  is.Field("ammount", &BoxesJson::ammount);
  is.Field("boxVariant", &BoxesJson::boxVariant);
}

void Items::Describe(ClassDescription& is) {
  is.Field("itemRewards", &Items::itemRewards);
  is.Field("powerUps", &Items::powerUps);
  is.Field("boxes", &Items::boxes);
}

// The names follow the order of the enumerators, from Currency at 0 to Mission at 5.
const EnumNames& NamesOf(FamilyRewards) {
  static const EnumNames names{"Currency", "PowerUp", "Chest", "Character", "Consumible", "Mission"};
  return names;
}

const EnumNames& NamesOf(CurrencyEnum) {
  static const EnumNames names{"SoftCoins", "HardCoins"};
  return names;
}

}  // namespace qv
