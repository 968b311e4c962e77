#pragma once

#include <string>
#include <vector>

#include "data/config/Store.h"

// Records for tuning that belong to no section of the configuration.

namespace qv {

// A heap of coins for money.
struct CoinStoreItem {
  std::string name;
  std::string key;
  int quantity = 0;
  float cost = 0;
  bool isBestOffer = false;
  bool isBestValue = false;
  std::string currencyKey;
};

// Some boosters for coins.
struct PowerUpStoreItem {
  std::string name;
  std::string key;
  std::string powerupKey;
  int quantity = 0;
  int cost = 0;
  bool isBestOffer = false;
  bool isBestValue = false;
};

// What a promotion sells on one kind of device.
struct StorePromotionConfig {
  std::string deviceId;
  std::vector<AppStorePaymentConfig> appStorePaymentsConfig;
};

// Rewards and handicaps of three tiers of difficulty.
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
