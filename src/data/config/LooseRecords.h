#pragma once

#include <string>
#include <vector>

#include "data/config/Store.h"

// Records that are not part of any section of the configuration.

namespace qv {

// Coins sold for real money.
struct CoinStoreItem {
  std::string name;
  std::string key;
  int quantity = 0;
  float cost = 0;
  bool isBestOffer = false;
  bool isBestValue = false;
  std::string currencyKey;
};

// Boosters sold for coins.
struct PowerUpStoreItem {
  std::string name;
  std::string key;
  std::string powerupKey;
  int quantity = 0;
  int cost = 0;
  bool isBestOffer = false;
  bool isBestValue = false;
};

// The products that a promotion offers on one type of device.
struct StorePromotionConfig {
  std::string deviceId;
  std::vector<AppStorePaymentConfig> appStorePaymentsConfig;
};

// Default rewards and handicaps for three levels of difficulty.
struct ProgressionDataBase {
  int easyTierGemsRewards = 10;
  int mediumTierGemsRewards = 20;
  int hardTierGemsRewards = 30;
  int mediumTierMovesOffset = -2;
  int hardTierMovesOffset = -4;
  int mediumTierCharactersOffset = 3;
  int hardTierCharactersOffset = 3;
};

}  // namespace qv
