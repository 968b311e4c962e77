#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// Who plays, where they are, and how often they came and won.
class User : public Area<Slots::UserSlot> {
 public:
  static constexpr int ADULT_AGE = 18;
  using Area::Area;

  int GetAge() const { return Record().age; }
  bool IsAdult() const { return Record().isAdult; }
  void SetAge(int age);

  // The chapter that the player is on. Paths are made of this name, so it is the first planet in place of any
  // that the configuration does not know.
  std::string GetCurrentMap() const;
  void SetCurrentMap(const std::string& chapter) { Record().currentMap = chapter; }

  int GetBootTimes() const { return Record().timesBoot; }
  void AddBoot() { Record().timesBoot = Saturated(GetBootTimes() + 1LL); }
  int GetTotalWins() const { return Record().totalWins; }
  void AddWin() { Record().totalWins = Saturated(GetTotalWins() + 1LL); }
};

// The two balances. Nothing is checked here: the game goes through CurrencyController.
class Currency : public Area<Slots::CurrencySlot> {
 public:
  using Area::Area;

  int GetSoftCoins() const { return Record().softCoins; }
  void SetSoftCoins(int balance) { Record().softCoins = balance; }
  void AddSoftCoins(int amount) { SetSoftCoins(Saturated(0LL + GetSoftCoins() + amount)); }

  int GetHardCoins() const { return Record().hardCoins; }
  void SetHardCoins(int balance) { Record().hardCoins = balance; }
  void AddHardCoins(int amount) { SetHardCoins(Saturated(0LL + GetHardCoins() + amount)); }
};

// The lives and their two moments. The game goes through HealthController.
class Health : public Area<Slots::HealthSlot> {
 public:
  using Area::Area;

  int Lives() const { return Record().lives; }
  void SetLives(int lives) { Record().lives = lives; }

  // When all lives are back. With full lives that is now, whatever is given; and a wait that is running never
  // becomes longer than the missing lives need.
  UtcTime TimeToRefill() const { return Record().timeToRefill; }
  void SetTimeToRefill(UtcTime moment);

  UtcTime TimeToEndOfInfiniteLives() const { return Record().timeToEndOfInfiniteLives; }
  void SetTimeToEndOfInfiniteLives(UtcTime moment) { Record().timeToEndOfInfiniteLives = moment; }
};

}  // namespace qv::SaveGame::Areas
