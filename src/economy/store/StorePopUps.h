#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/config/Store.h"
#include "platform/describe/ClassInfo.h"
#include "ui/windows/WindowId.h"

// What the store hands to its popups.

namespace qv {

class Sprite;

struct VirtualPopUpSubItemInfo {
  const Sprite* image = nullptr;
  int amount = 0;

  bool operator==(const VirtualPopUpSubItemInfo&) const = default;
};

// One offer: its price and what it holds.
struct VirtualStorePopUpItemInfo {
  // The same things at the same price, whatever is said about them.
  bool IsSameDeal(const VirtualStorePopUpItemInfo& other) const {
    return coinCost == other.coinCost && currencyType == other.currencyType && items == other.items;
  }

  std::string virtualPaymentId;
  std::string descrition;
  std::vector<std::string> extraText;
  int coinCost = 0;
  VirtualPaymentCurrencyType currencyType = VirtualPaymentCurrencyType::HARD_CURRENCY;
  std::vector<VirtualPopUpSubItemInfo> items;
  bool bestOffer = false;
  bool mostPopular = false;
  std::string offerText;
};

struct VirtualStorePopUpInfo {
  std::string popupId;
  std::vector<VirtualStorePopUpItemInfo> itemsInfo;
  std::string title;
  std::string description;
  const Sprite* image = nullptr;
};

// The memory discs that a purchase lacks, and their price in gems.
struct BuySoftCoinPopupInfo {
  int softCoinAmount = 0;
  int hardCoinCost = 0;
};

// The window that shows a popup of the store, or all whose names begin like this.
struct WindowIdByPopUpId {
  static void Describe(ClassDescription& is);

  std::string popUpId;
  bool startsWithPopUpId = false;
  WindowId windowId = WindowId::None;

  // That of the first row that fits, or None.
  static WindowId Find(std::span<const WindowIdByPopUpId> rows, const std::string& popUpId);
};

}  // namespace qv
