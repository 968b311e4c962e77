/*
 * Derives the number of lives from the time at which they will all be back, so nothing has to tick
 * while the game is closed. Changed first brings the lives up to date through At, then moves that
 * time.
 */
#include "economy/belongings/Lives.h"

#include "core/collections/Saturated.h"
#include "data/config/DataConf.h"

namespace qv {

LifeRules LifeRules::Active() {
  const Settings& settings = DataConf::active.settings;
  return {std::max(settings.maxLives, 0), std::max(settings.regenerationTimeInSeconds, 0)};
}

std::chrono::seconds LifeRules::TimeFor(long long lives) const {
  return std::chrono::seconds(Saturated(lives * periodInSeconds));
}

Lives LifeRules::At(Lives lives, UtcTime now) const {
  lives.count = std::max(lives.count, 0);
  if (lives.count >= most) return lives;
  lives.refill = std::min(lives.refill, now + TimeFor(most - lives.count));
  // A period of 0 makes the wait 0, so it ends here, before the division below.
  if (lives.refill <= now) return {most, now};
  const long long secondsLeft = std::chrono::ceil<std::chrono::seconds>(lives.refill - now).count();
  // Rounds up, because a life returns only after its full period: with a period of 1800 and 3000
  // seconds left, 2 lives are still owed.
  const auto stillOwed = static_cast<int>((secondsLeft + periodInSeconds - 1) / periodInSeconds);
  return {most - stillOwed, lives.refill};
}

Lives LifeRules::Changed(Lives lives, int amount, UtcTime now) const {
  lives = At(lives, now);
  const auto count =
      static_cast<int>(std::clamp<long long>(0LL + lives.count + amount, 0, std::max(most, lives.count)));
  if (count >= most) return {count, now};
  const UtcTime longest = now + TimeFor(most - count);
  if (lives.count >= most) return {count, longest};
  const long long spent = std::max(0LL + lives.count - count, 0LL);
  return {count, std::min(lives.refill + TimeFor(spent), longest)};
}

}  // namespace qv
