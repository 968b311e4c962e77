#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/config/Store.h"
#include "platform/content/Resource.h"

namespace qv {

class Sprite;

// Determines how an item is granted.
enum class VirtualItemTypes {
  HARD_CURRENCY,
  POWERUP,
  BRIVOPOWERUP,
  LIFE,
  MOVES,
  KEYS,
  SOFT_CURRENCY,
  LOCK,
  INFINITE_LIFES
};
const EnumNames& NamesOf(VirtualItemTypes);

struct VirtualItemParamValue {
  static void Describe(ClassDescription& is);
  std::string param;
  std::string value;
};

// An item that the store can grant.
struct VirtualItemConfig {
  static void Describe(ClassDescription& is);

  std::string id;  // name in the rest of the game, e.g. a power-up's name in the save
  VirtualItemIds virtualPaymentId = VirtualItemIds::SOFT_COIN;
  VirtualItemTypes type = VirtualItemTypes::HARD_CURRENCY;
  const Sprite* uiSprite = nullptr;
  std::string uiSpriteName;  // key of the picture in the configuration
  std::string itemNameLocalizationKey;
  std::string itemNamePluralLocalizationKey;
  std::vector<VirtualItemParamValue> extraParams;

  std::optional<std::string> GetExtraValue(const std::string& param) const;
};

// All items that the store can grant. Stored in "data/VirtualItemsDatabase".
class VirtualItemsDatabase : public Resource {
 public:
  static void Describe(ClassDescription& is);

  std::vector<VirtualItemConfig> virtualItemsConfig;

  // Both functions return the first match, or null.
  const VirtualItemConfig* GetVirtualItemConfigByVirtualItemId(VirtualItemIds id) const;
  const VirtualItemConfig* GetVirtualItemConfigById(const std::string& id) const;
  // Returns the names of the VirtualItemIds of this type, such as "PU_SAW", without duplicates.
  std::vector<std::string> GetVirtualItemsIdsByType(VirtualItemTypes type) const;
};

// Both functions return the name that content uses for an id or type.
std::string NameOfItem(VirtualItemIds id);
std::string NameOfItem(VirtualItemTypes type);

}  // namespace qv
