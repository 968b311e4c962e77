/*
 * Tells whether a chapter can be entered, and connects each chapter with its robot. The lock
 * depends on both the configuration and the player's save, while the robot is searched for by name
 * when the memory is created.
 */
#include "map/hub/BrivoMemory.h"

#include "app/PlayerSave.h"
#include "data/config/DataConf.h"
#include "map/hub/Brivo.h"
#include "map/hub/PathInfo.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

// memoryBrivo is not listed, because WhenCreated finds it from brivoName.
void BrivoMemoryData::Describe(ClassDescription& is) {
  is.Field("memoryName", &BrivoMemoryData::memoryName);
  is.Field("memoryLocalizationKey", &BrivoMemoryData::memoryLocalizationKey);
  is.Field("memoryDescription", &BrivoMemoryData::memoryDescription);
  is.Field("picture", &BrivoMemoryData::picture);
  is.Field("memoryPlanet", &BrivoMemoryData::memoryPlanet);
  is.Field("unlockedMaterial", &BrivoMemoryData::unlockedMaterial);
  is.Field("lockedMaterial", &BrivoMemoryData::lockedMaterial);
  is.Field("cameraPath", &BrivoMemoryData::cameraPath);
  is.Field("brivoName", &BrivoMemoryData::brivoName);
  is.Field("brivoPowerUp", &BrivoMemoryData::brivoPowerUp);
  is.Field("musicAudioEvent", &BrivoMemoryData::musicAudioEvent);
  is.Field("soundsNeededInMap", &BrivoMemoryData::soundsNeededInMap);
  is.Field("soundsNeededInGame", &BrivoMemoryData::soundsNeededInGame);
}

// Also returns true for a chapter that a newer configuration has removed.
bool BrivoMemoryData::IsComingSoon() const {
  const ChapterSettings* settings = DataConf::active.progression.GetChapterInfo(memoryName);
  return !settings || settings->isComingSoon;
}

bool BrivoMemoryData::Locked() const {
  // The order matters: for a chapter that is coming soon, the save is not asked, and so doesn't
  // get an entry for it.
  return IsComingSoon() ||
         PlayerSave::Card().progression.IsLockedProgression(memoryName, GameNames::CORE_MEMORY_KEY);
}

void BrivoMemory::Describe(ClassDescription& is) {
  is.Named("BrivoMemory");
  is.Field("brivoMemoryData", &BrivoMemory::brivoMemoryData);
}

void BrivoMemory::WhenCreated() {
  const std::vector<Brivo*> robots = GetWorld().FindAll<Brivo>();
  // The names must match exactly, including case, so renaming a robot's object also requires a
  // change of brivoName. If several robots have the name, the first one found is taken.
  const auto found = std::ranges::find(robots, brivoMemoryData.brivoName,
                                       [](const Brivo* robot) { return robot->Object().name; });
  // Without a match, memoryBrivo stays null.
  if (found != robots.end()) brivoMemoryData.memoryBrivo = *found;
}

}  // namespace qv
