/*
 * Maps the JSON names of an older save to its records, with one Fields overload per record type.
 * Version_None passes this layout to RecordReader, which fills a QVSlot_None from it. The outer
 * overload names the records, and the overloads below it cover the records whose fields differ
 * from SaveLayout. The using declaration keeps the inherited overloads visible, because declaring
 * Fields here would otherwise hide all of them.
 */
#pragma once

#include "save/file/SaveLayout.h"
#include "save/older_layout/QVSlot_None.h"

namespace qv::SaveGame {

// The parts of the earlier release's file format that differ from the current one.
struct OlderLayout : SaveLayout {
  using SaveLayout::Fields;

  static void Fields(auto& is, QVSlot_None& slot) {
    is.Required("analytics", slot.analytics);
    is.Optional("store", slot.store, ANYTHING);
    is.Required("progression", slot.progression);
    is.Required("health", slot.health);
    is.Required("user", slot.user, ANYTHING);
    is.Required("inbox", slot.inbox, ALL_BUT_NULL);
    is.Required("items", slot.items, ANYTHING);
    is.Required("currencies", slot.currencies);
    is.Required("tutorials", slot.tutorials, ANYTHING);
  }

  // Both fields have a fallback, so a user record without them counts as not adult and as age 1.
  static void Fields(auto& is, Slots::None::UserSlot& user) {
    is.Defaulted("isAdult", user.isAdult, false);
    is.Defaulted("age", user.age, 1);
  }

  // There is no end time for infinite lives among these fields. Version_None::UpdateHealth sets
  // that time itself.
  static void Fields(auto& is, Slots::None::HealthSlot& health) {
    is.Required("lives", health.lives);
    is.Required("timeToRefill", health.timeToRefill);
  }

  static void Fields(auto& is, Slots::None::CurrencySlot& currencies) {
    is.Required("softCoins", currencies.softCoins);
  }

  // The name must be read first, because SkipIf decides by it whether the rest of the entry is
  // read. An entry that leaves out isLocked counts as locked.
  static void Fields(auto& is, Slots::None::ProgressionSlot& progression) {
    is.Defaulted("name", progression.name, "");
    if (is.SkipIf(progression.name.empty())) return;
    is.Defaulted("isLocked", progression.isLocked, true);
    is.Required("levels", progression.levels, ALL_BUT_NULL);
  }

  static void Fields(auto& is, Reward& reward) {
    is.Required("name", reward.name);
    is.Required("quantity", reward.quantity);
    is.Required("chapterName", reward.chapterName);
  }

  static void Fields(auto& is, Slots::None::ItemsSlot& items) {
    is.Required("heroicMemoryKeys", items.heroicMemoryKeys, ANYTHING);
    is.Required("heroicMemoryKeysPurchases", items.heroicMemoryKeysPurchases, ANYTHING);
    is.Required("powerUps", items.powerUps, ANYTHING);
  }

  static void Fields(auto& is, Slots::None::HeroicMemoryKeysSlot& keys) {
    is.Required("name", keys.name);
    is.Required("total", keys.total);
  }

  static void Fields(auto& is, Slots::None::HeroicMemoryPurchases& bought) {
    is.Optional("name", bought.name);
    is.Required("purchases", bought.purchases, ALL_BUT_NULL);
  }
};

}  // namespace qv::SaveGame
