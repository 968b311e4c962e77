#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// The player's age and current planet, and how often they have started the game and won a level.
class User : public Area<Slots::UserSlot> {
 public:
  static constexpr int ADULT_AGE = 18;
  using Area::Area;

  int GetAge() const { return Record().age; }
  bool IsAdult() const { return Record().isAdult; }
  void SetAge(int age);

  // Returns the player's current planet, or the first planet if the configuration does not contain the
  // current one. The returned name is therefore safe to use in file paths.
  std::string GetCurrentMap() const;
  void SetCurrentMap(const std::string& chapter) { Record().currentMap = chapter; }

  int GetBootTimes() const { return Record().timesBoot; }
  void AddBoot() { Record().timesBoot = Saturated(GetBootTimes() + 1LL); }
  int GetTotalWins() const { return Record().totalWins; }
  void AddWin() { Record().totalWins = Saturated(GetTotalWins() + 1LL); }
};

// The player's balances in both currencies. Values are not validated here, so game code should use
// CurrencyController instead.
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

// The player's lives, and the times when they are refilled and when unlimited lives end. Game code should use
// HealthController instead.
class Health : public Area<Slots::HealthSlot> {
 public:
  using Area::Area;

  int Lives() const { return Record().lives; }
  void SetLives(int lives) { Record().lives = lives; }

  // The time when all lives will be restored. SetTimeToRefill limits the new value. If no lives are missing,
  // it stores the current time. If lives are already being restored, it never stores a later time than the
  // missing lives need.
  UtcTime TimeToRefill() const { return Record().timeToRefill; }
  void SetTimeToRefill(UtcTime moment);

  UtcTime TimeToEndOfInfiniteLives() const { return Record().timeToEndOfInfiniteLives; }
  void SetTimeToEndOfInfiniteLives(UtcTime moment) { Record().timeToEndOfInfiniteLives = moment; }
};

}  // namespace qv::SaveGame::Areas
