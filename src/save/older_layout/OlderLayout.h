#pragma once

#include "save/file/SaveLayout.h"
#include "save/older_layout/QVSlot_None.h"

namespace qv::SaveGame {

// The parts of the earlier release's file format that differ from the current one.
struct OlderLayout : SaveLayout {
  using SaveLayout::Fields;

  static void Fields(auto& is, QVSlot_None& slot) {
    is.Needed("analytics", slot.analytics);
    is.Optional("store", slot.store, ANYTHING);
    is.Needed("progression", slot.progression);
    is.Needed("health", slot.health);
    is.Needed("user", slot.user, ANYTHING);
    is.Needed("inbox", slot.inbox, ALL_BUT_NULL);
    is.Needed("items", slot.items, ANYTHING);
    is.Needed("currencies", slot.currencies);
    is.Needed("tutorials", slot.tutorials, ANYTHING);
  }

  static void Fields(auto& is, Slots::None::UserSlot& user) {
    is.Defaulted("isAdult", user.isAdult, false);
    is.Defaulted("age", user.age, 1);
  }

  static void Fields(auto& is, Slots::None::HealthSlot& health) {
    is.Needed("lives", health.lives);
    is.Needed("timeToRefill", health.timeToRefill);
  }

  static void Fields(auto& is, Slots::None::CurrencySlot& currencies) {
    is.Needed("softCoins", currencies.softCoins);
  }

  static void Fields(auto& is, Slots::None::ProgressionSlot& progression) {
    is.Defaulted("name", progression.name, "");
    if (is.Drops(progression.name.empty())) return;
    is.Defaulted("isLocked", progression.isLocked, true);
    is.Needed("levels", progression.levels, ALL_BUT_NULL);
  }

  static void Fields(auto& is, Reward& reward) {
    is.Needed("name", reward.name);
    is.Needed("quantity", reward.quantity);
    is.Needed("chapterName", reward.chapterName);
  }

  static void Fields(auto& is, Slots::None::ItemsSlot& items) {
    is.Needed("heroicMemoryKeys", items.heroicMemoryKeys, ANYTHING);
    is.Needed("heroicMemoryKeysPurchases", items.heroicMemoryKeysPurchases, ANYTHING);
    is.Needed("powerUps", items.powerUps, ANYTHING);
  }

  static void Fields(auto& is, Slots::None::HeroicMemoryKeysSlot& keys) {
    is.Needed("name", keys.name);
    is.Needed("total", keys.total);
  }

  static void Fields(auto& is, Slots::None::HeroicMemoryPurchases& bought) {
    is.Optional("name", bought.name);
    is.Needed("purchases", bought.purchases, ALL_BUT_NULL);
  }
};

}  // namespace qv::SaveGame
