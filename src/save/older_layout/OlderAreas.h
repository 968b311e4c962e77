#pragma once

#include "save/areas/Analytics.h"
#include "save/areas/Inbox.h"
#include "save/areas/Items.h"
#include "save/areas/Player.h"
#include "save/areas/Progression.h"
#include "save/areas/Store.h"
#include "save/areas/Tutorials.h"
#include "save/older_layout/QVSlot_None.h"

// Variants of the classes in save/areas, for the records of saves from the earlier release.

namespace qv::SaveGame::Areas::None {

// These records have not changed, so the current areas can be used.
using Areas::Analytics, Areas::Inbox, Areas::Store, Areas::Tutorials, Areas::User;

class Health : public Areas::Health {
 public:
  using Areas::Health::Health;

  // Sets the time at which all lives are restored to 24 hours ago, so that the wait is over.
  void UpdateWithRealTime() { Record().timeToRefill = Now() - std::chrono::days(1); }
};

class PowerUps : public Areas::PowerUps {
 public:
  using Areas::PowerUps::PowerUps;

  bool ExistPowerUp(const std::string& name) const { return ExistsPowerUp(name); }
};

// The earlier release had only one currency.
class Currency : public Area<Slots::None::CurrencySlot> {
 public:
  using Area::Area;

  int GetCoins() const { return Record().softCoins; }
  void AddCoins(int amount) { Record().softCoins = Saturated(0LL + GetCoins() + amount); }
};

// Like the current Progression, but adds a missing progression as unlocked.
class Progression : public Areas::Progression {
 public:
  using Areas::Progression::Progression;

  bool IsLockedProgression(Name chapter, Name key) { return GetOrAdd(chapter, key, false).isLocked; }
};

// The keys for each chapter's bonus levels, and the bonus levels that were bought with them.
class HeroicMemoryKeys : public Area<Slots::None::ItemsSlot> {
 public:
  using Name = const std::string&;
  using Area::Area;

  Slots::None::HeroicMemoryKeysSlot* GetKeySlot(Name chapter) const {
    return FirstWith(Record().heroicMemoryKeys, &Slots::None::HeroicMemoryKeysSlot::name, chapter);
  }
  bool ExistKey(Name chapter) const { return GetKeySlot(chapter); }
  int GetKeyTotalQuantity(Name chapter) const { return ExistKey(chapter) ? GetKeySlot(chapter)->total : 0; }
  int GetKeyCurrentQuantity(Name chapter) const { return GetKeyTotalQuantity(chapter); }
  // Returns false if the chapter has no keys.
  bool AddKey(Name chapter, int amount) {
    auto* keys = GetKeySlot(chapter);
    if (keys) keys->total = Saturated(0LL + keys->total + amount);
    return keys;
  }

  Slots::None::HeroicMemoryPurchases* GetPurchasedKeySlot(Name chapter) const {
    return FirstWith(Record().heroicMemoryKeysPurchases, &Slots::None::HeroicMemoryPurchases::name, chapter);
  }
  bool ExistChaterPurchasedKey(Name chapter) const { return GetPurchasedKeySlot(chapter); }
  bool WasLevelPurchased(Name chapter, int level) const { return StarsOf(chapter, level); }
  std::vector<bool> GetStartingStarsKeyPurchased(Name chapter, int level) const {
    const auto* stars = StarsOf(chapter, level);
    return stars && *stars ? **stars : std::vector<bool>(3, false);
  }

 private:
  const std::optional<std::vector<bool>>* StarsOf(Name chapter, int level) const {
    auto* bought = GetPurchasedKeySlot(chapter);
    return bought ? ValueAt(bought->purchases, level) : nullptr;
  }
};

struct Items {
  explicit Items(Slots::None::ItemsSlot& slot) : powerUps(slot.powerUps), heroicMemoryKeys(slot) {}

  PowerUps powerUps;
  HeroicMemoryKeys heroicMemoryKeys;
};

}  // namespace qv::SaveGame::Areas::None
