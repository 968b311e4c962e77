#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/config/Store.h"
#include "platform/content/Resource.h"

namespace qv {

class Sprite;

// What happens when an item is granted.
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

// One thing that the store can give.
struct VirtualItemConfig {
  static void Describe(ClassDescription& is);

  std::string id;  // its name in the rest of the game, such as a power-up's in the save
  VirtualItemIds virtualPaymentId = VirtualItemIds::SOFT_COIN;
  VirtualItemTypes type = VirtualItemTypes::HARD_CURRENCY;
  const Sprite* uiSprite = nullptr;
  std::string uiSpriteName;  // its picture's key in the configuration
  std::string itemNameLocalizationKey;
  std::string itemNamePluralLocalizationKey;
  std::vector<VirtualItemParamValue> extraParams;

  std::optional<std::string> GetExtraValue(const std::string& param) const;
};

// All things that the store can give: "data/VirtualItemsDatabase".
class VirtualItemsDatabase : public Resource {
 public:
  static void Describe(ClassDescription& is);

  std::vector<VirtualItemConfig> virtualItemsConfig;

  // The first of each, or null.
  const VirtualItemConfig* GetVirtualItemConfigByVirtualItemId(VirtualItemIds id) const;
  const VirtualItemConfig* GetVirtualItemConfigById(const std::string& id) const;
  // The names of the identifiers, such as "PU_SAW", each once.
  std::vector<std::string> GetVirtualItemsIdsByType(VirtualItemTypes type) const;
};

// An identifier or a type as content writes it.
std::string NameOfItem(VirtualItemIds id);
std::string NameOfItem(VirtualItemTypes type);

}  // namespace qv
