#pragma once

#include "save/QVSlot.h"

// The records of the earlier release. Its saves have no version. They are only read, never written.

namespace qv::SaveGame::Slots::None {

// These records are the same in the current release, or have only gained fields since.
using Slots::ActionTimesSlot, Slots::AnalyticsSlot, Slots::CurrencySlot, Slots::HealthSlot, Slots::InboxSlot,
    Slots::LevelSlot, Slots::LevelTierSlot, Slots::PowerUpsSlot, Slots::ProgressionSlot, Slots::PurchaseSlot,
    Slots::StoreSlot, Slots::TutorialsSlot, Slots::UserSlot;

// The number of keys for a chapter's bonus levels.
struct HeroicMemoryKeysSlot {
  std::string name;
  int total = 0;
};

// The bonus levels that were bought in a chapter, with their stars.
struct HeroicMemoryPurchases {
  std::string name;
  OrderedMap<int, std::optional<std::vector<bool>>> purchases;
};

struct ItemsSlot {
  std::vector<PowerUpsSlot> powerUps;
  std::vector<HeroicMemoryKeysSlot> heroicMemoryKeys;
  std::vector<HeroicMemoryPurchases> heroicMemoryKeysPurchases;
};

// The characters and robots in saves from the earlier release. They are not transferred to the current save.
struct CharactersInMapSlot {
  std::string name;
  int currentLevel = 0;
  int currentXp = 0;
  OrderedMap<int, int> currentMissions;
};

struct BrivoPowerUpSlot {
  std::string name;
  int color = 0;
  int chargeAmmount = 0;
  bool isCharged = false;
  bool isLocked = false;
  bool isActive = false;
};

struct BrivoSlot {
  std::string name;
  std::vector<BrivoPowerUpSlot> brivoPowerUps;
};

}  // namespace qv::SaveGame::Slots::None

namespace qv {

// A complete save from the earlier release. Its purchases and characters are not read.
struct QVSlot_None {
  SaveGame::Slots::None::UserSlot user;
  SaveGame::Slots::None::HealthSlot health;
  SaveGame::Slots::None::CurrencySlot currencies;
  SaveGame::Slots::ProgressionsByChapter progression;
  std::vector<SaveGame::Slots::None::PurchaseSlot> purchases;
  SaveGame::Slots::None::ItemsSlot items;
  std::vector<SaveGame::Slots::None::InboxSlot> inbox;
  SaveGame::Slots::None::AnalyticsSlot analytics;
  SaveGame::Slots::None::TutorialsSlot tutorials;
  SaveGame::Slots::None::StoreSlot store;
  SaveGame::OrderedMap<std::string, std::vector<SaveGame::Slots::None::CharactersInMapSlot>> characterSlot;
};

}  // namespace qv
