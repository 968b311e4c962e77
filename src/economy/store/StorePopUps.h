#pragma once

#include <span>
#include <string>
#include <vector>

#include "data/config/Store.h"
#include "platform/describe/ClassInfo.h"
#include "ui/windows/WindowId.h"

// Data that the store passes to its popups.

namespace qv {

class Sprite;

struct VirtualPopUpSubItemInfo {
  const Sprite* image = nullptr;
  int amount = 0;

  bool operator==(const VirtualPopUpSubItemInfo&) const = default;
};

// An offer with its price and contents.
struct VirtualStorePopUpItemInfo {
  // Returns whether both offers have the same price and contents. Ignores their descriptions.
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

// The number of discs that are missing for a purchase, and their price in gems.
struct BuySoftCoinPopupInfo {
  int softCoinAmount = 0;
  int hardCoinCost = 0;
};

// Assigns a window to one of the store's popups, or to all popups whose ids start with popUpId.
struct WindowIdByPopUpId {
  static void Describe(ClassDescription& is);

  std::string popUpId;
  bool startsWithPopUpId = false;
  WindowId windowId = WindowId::None;

  // Returns the window of the first matching row, or None.
  static WindowId Find(std::span<const WindowIdByPopUpId> rows, const std::string& popUpId);
};

}  // namespace qv
