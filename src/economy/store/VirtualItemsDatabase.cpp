/*
 * Looks up the store's virtual items in a list that is filled through the described fields.
 * Searches go through the list in order and return the first match or null, while the search by
 * type collects names. Enum values are turned into text through their name tables.
 */
#include "economy/store/VirtualItemsDatabase.h"

#include "core/collections/ListExtensions.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

namespace {

// The enum's type selects the overload of NamesOf, so each enum used here needs its own.
template <class Enum>
std::string NameOrNumber(Enum value) {
  const std::string_view* name = NamesOf(value).Name(static_cast<long long>(value));
  // A value without a name still gives a text, so callers needn't handle a missing name.
  return name ? std::string(*name) : ToText(value);
}

}  // namespace

std::string NameOfItem(VirtualItemIds id) { return NameOrNumber(id); }
std::string NameOfItem(VirtualItemTypes type) { return NameOrNumber(type); }

const EnumNames& NamesOf(VirtualItemTypes) {
  // Static, because callers receive a reference that must outlive the call.
  static const EnumNames names{"HARD_CURRENCY", "POWERUP",       "BRIVOPOWERUP", "LIFE",          "MOVES",
                               "KEYS",          "SOFT_CURRENCY", "LOCK",         "INFINITE_LIFES"};
  return names;
}

void VirtualItemParamValue::Describe(ClassDescription& is) {
  is.Field("param", &VirtualItemParamValue::param);
  is.Field("value", &VirtualItemParamValue::value);
}

void VirtualItemConfig::Describe(ClassDescription& is) {
  // The three lookups of the database compare exactly these fields.
  is.Needs({"id", "virtualPaymentId", "type"});
  is.Field("id", &VirtualItemConfig::id);
  is.Field("virtualPaymentId", &VirtualItemConfig::virtualPaymentId);
  is.Field("type", &VirtualItemConfig::type);
  is.Field("uiSprite", &VirtualItemConfig::uiSprite);
  is.Field("uiSpriteName", &VirtualItemConfig::uiSpriteName);
  is.Field("itemNameLocalizationKey", &VirtualItemConfig::itemNameLocalizationKey);
  is.Field("itemNamePluralLocalizationKey", &VirtualItemConfig::itemNamePluralLocalizationKey);
  is.Field("extraParams", &VirtualItemConfig::extraParams);
}

std::optional<std::string> VirtualItemConfig::GetExtraValue(const std::string& param) const {
  const auto* extra = FirstWith(extraParams, &VirtualItemParamValue::param, param);
  // An empty optional means that the parameter is missing, which differs from a parameter with an
  // empty value.
  return extra ? std::optional(extra->value) : std::nullopt;
}

void VirtualItemsDatabase::Describe(ClassDescription& is) {
  is.Named("VirtualItemsDatabase");
  is.Field("virtualItemsConfig", &VirtualItemsDatabase::virtualItemsConfig);
}

const VirtualItemConfig* VirtualItemsDatabase::GetVirtualItemConfigByVirtualItemId(VirtualItemIds id) const {
  // Compares virtualPaymentId, not the text in id. The result points into virtualItemsConfig, so
  // it is valid only while that list is unchanged.
  return FirstWith(virtualItemsConfig, &VirtualItemConfig::virtualPaymentId, id);
}

const VirtualItemConfig* VirtualItemsDatabase::GetVirtualItemConfigById(const std::string& id) const {
  // RewardController::IsKnown uses this search to check the name of a power-up.
  return FirstWith(virtualItemsConfig, &VirtualItemConfig::id, id);
}

// Returns the names of the virtualPaymentId values, not the id texts. Two items of the type with
// the same virtualPaymentId give one entry.
std::vector<std::string> VirtualItemsDatabase::GetVirtualItemsIdsByType(VirtualItemTypes type) const {
  std::vector<std::string> names;
  for (const VirtualItemConfig& item : virtualItemsConfig)
    if (item.type == type) AddOnce(names, NameOfItem(item.virtualPaymentId));
  return names;
}

}  // namespace qv
