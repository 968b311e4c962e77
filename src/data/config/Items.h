#pragma once

#include <string>
#include <vector>

#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

enum class FamilyRewards { Currency, PowerUp, Chest, Character, Consumible, Mission };
const EnumNames& NamesOf(FamilyRewards);

enum class CurrencyEnum { SoftCoins, HardCoins };
const EnumNames& NamesOf(CurrencyEnum);

// How many of an item a new player starts with.
struct InitialPowerUp {
  static void Describe(ClassDescription& is);
  std::string name;
  int initialAmmount = 0;
};

// The currencies and items that a new player starts with.
struct Initial {
  static void Describe(ClassDescription& is);
  int softCoins = 0;
  int hardCoins = 0;
  std::vector<InitialPowerUp> powerUps;
};

// The value of an item that can be given as a reward.
struct ItemReward {
  static void Describe(ClassDescription& is);
  std::string name;
  int valueInHardCoins = 0;
  FamilyRewards family = FamilyRewards::Currency;
};

struct BasicItemDataJson {
  static void Describe(ClassDescription& is);
  std::string name;
  CurrencyEnum key = CurrencyEnum::SoftCoins;
  int cost = 0;
  std::string assetBundle;
};

struct BoxReward {
  static void Describe(ClassDescription& is);
  std::string itemRewards;
  FamilyRewards family = FamilyRewards::Currency;
  int quantity = 0;
  int percent = 0;  // weight of this reward, relative to the others in the list
};

// A list of possible rewards, of which a chest gives one.
struct BoxVariant {
  static void Describe(ClassDescription& is);
  std::vector<BoxReward> possibleRewards;
};

// A chest. It gives one reward from each entry of boxVariant.
struct BoxesJson {
  static void Describe(ClassDescription& is);
  std::string name;
  std::string prefabName;
  std::string assetBundle;
  FamilyRewards family = FamilyRewards::Chest;
  int ammount = 0;
  std::vector<BoxVariant> boxVariant;
};

// All items in the game: rewards with their values, power-ups and chests.
struct Items {
  static void Describe(ClassDescription& is);
  std::vector<ItemReward> itemRewards;
  std::vector<BasicItemDataJson> powerUps;
  std::vector<BoxesJson> boxes;
};

}  // namespace qv
