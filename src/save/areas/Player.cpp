/*
 * Holds the setters and getters that need more than a plain field access: they derive the adult
 * flag from the age, check the map against the configuration and limit refill times.
 */
#include "save/areas/Player.h"

#include "data/config/DataConf.h"

namespace qv::SaveGame::Areas {

void User::SetAge(int age) {
  Record().age = age;
  Record().isAdult = age >= ADULT_AGE;
}

std::string User::GetCurrentMap() const {
  const std::string chapter = Record().currentMap.value_or("");
  const bool isKnown =
      chapter == GameNames::DRENNOSLEVEL0_MAP || DataConf::active.progression.GetChapterInfo(chapter);
  return isKnown && !chapter.empty() ? chapter : FIRST_PLANET;
}

void Health::SetTimeToRefill(UtcTime moment) {
  const Settings& settings = DataConf::active.settings;
  const UtcTime now = Now();
  // Negative lives count as 0. With 5 lives at most, 2 left and 1800 seconds each, a running
  // refill ends at most 5400 seconds from now.
  const long long missing = settings.maxLives - static_cast<long long>(std::max(Lives(), 0));
  if (missing <= 0)
    moment = now;
  else if (TimeToRefill() > now)
    moment =
        std::min(moment, now + std::chrono::seconds(Saturated(missing * settings.regenerationTimeInSeconds)));
  Record().timeToRefill = moment;
}

}  // namespace qv::SaveGame::Areas
