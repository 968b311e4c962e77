/*
 * Describes the mission records and answers questions about them by searching the configuration's
 * nested lists: characters, their planets, the levels of each planet and the missions of each
 * level. Most lookups by name go through FindIgnoringCase and build on each other, so a missing
 * character or planet passes down as null and ends as an empty result. Nothing is cached or
 * indexed; each call searches again. The returned pointers lead into the vectors themselves and
 * are valid only as long as those stay unchanged.
 */
#include "data/config/Missions.h"

#include <algorithm>
#include <sstream>

#include "core/texts/Localization.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"

namespace qv {

void MissionReward::Describe(ClassDescription& is) {
  is.Field("name", &MissionReward::name);
  is.Field("quantity", &MissionReward::quantity);
  is.Field("family", &MissionReward::family);
}

void Mission::Describe(ClassDescription& is) {
  is.Field("id", &Mission::id);
  is.Field("description", &Mission::description);
  is.Field("activationLevelNumber", &Mission::activationLevelNumber);
  is.Field("activationText", &Mission::activationText);
  is.Field("m7vzActivationText", &Mission::m7vzActivationText);
  is.Field("activationAudioVO", &Mission::activationAudioVO);
  is.Field("m7vzActivationAudioVO", &Mission::m7vzActivationAudioVO);
  is.Field("rewardXp", &Mission::rewardXp);
  is.Field("rewards", &Mission::rewards);
}

void ProgressMission::Describe(ClassDescription& is) {
  // The fields shared by all types of missions are described once, in Mission, so a field added
  // there does not have to be repeated in the three derived types.
  is.Extends<Mission>();
  is.Field("targetLevelNumber", &ProgressMission::targetLevelNumber);
}

void ExpertMission::Describe(ClassDescription& is) {
  is.Extends<Mission>();
  is.Field("targetLevelNumbers", &ExpertMission::targetLevelNumbers);
}

void CollectTileConfig::Describe(ClassDescription& is) {
  is.Field("tileType", &CollectTileConfig::tileType);
  is.Field("color", &CollectTileConfig::color);
  is.Field("count", &CollectTileConfig::count);
  is.Field("icon", &CollectTileConfig::icon);
}

void CollectTileMission::Describe(ClassDescription& is) {
  is.Extends<Mission>();
  is.Field("targetLevelNumbers", &CollectTileMission::targetLevelNumbers);
  is.Field("tileTypesToCollect", &CollectTileMission::tileTypesToCollect);
}

void LevelMissions::Describe(ClassDescription& is) {
  is.Field("progressMissions", &LevelMissions::progressMissions);
  is.Field("expertMissions", &LevelMissions::expertMissions);
  is.Field("collectTileMissions", &LevelMissions::collectTileMissions);
  is.Field("targetXP", &LevelMissions::targetXP);
  is.Field("rewards", &LevelMissions::rewards);
}

void ChapterMissions::Describe(ClassDescription& is) {
  is.Field("chapterName", &ChapterMissions::chapterName);
  is.Field("levelMissions", &ChapterMissions::levelMissions);
  is.Field("levelNumberToActivate", &ChapterMissions::levelNumberToActivate);
  is.Field("textForActivate", &ChapterMissions::textForActivate);
}

void PoolCharacterMission::Describe(ClassDescription& is) {
  is.Field("characterName", &PoolCharacterMission::characterName);
  is.Field("characterKey", &PoolCharacterMission::characterKey);
  is.Field("mapIcon", &PoolCharacterMission::mapIcon);
  is.Field("brivoBayLockedIcon", &PoolCharacterMission::brivoBayLockedIcon);
  is.Field("brivoBayUnlockedIcon", &PoolCharacterMission::brivoBayUnlockedIcon);
  is.Field("characterPrefabBundleForDialogPopUp", &PoolCharacterMission::characterPrefabBundleForDialogPopUp);
  is.Field("characterPrefabNameForDialogPopUp", &PoolCharacterMission::characterPrefabNameForDialogPopUp);
  is.Field("characterPrefabBundleForDetailPopUp", &PoolCharacterMission::characterPrefabBundleForDetailPopUp);
  is.Field("characterPrefabNameForDetailPopUp", &PoolCharacterMission::characterPrefabNameForDetailPopUp);
  is.Field("characterPrefabBundleForProgressPopUp",
           &PoolCharacterMission::characterPrefabBundleForProgressPopUp);
  is.Field("characterPrefabNameForProgressPopUp", &PoolCharacterMission::characterPrefabNameForProgressPopUp);
  is.Field("chapters", &PoolCharacterMission::chapters);
  is.Field("forceUnknown", &PoolCharacterMission::forceUnknown);
}

void RewardLootlInfo::Describe(ClassDescription& is) { is.Field("rewards", &RewardLootlInfo::rewards); }

void BonusLevelInfo::Describe(ClassDescription& is) {
  is.Field("name", &BonusLevelInfo::name);
  is.Field("planet", &BonusLevelInfo::planet);
  is.Field("description", &BonusLevelInfo::description);
  is.Field("missionNumber", &BonusLevelInfo::missionNumber);
  is.Field("coolDown", &BonusLevelInfo::coolDown);
  is.Field("family", &BonusLevelInfo::family);
  is.Field("rewardLoot", &BonusLevelInfo::rewardLoot);
}

void Missions::Describe(ClassDescription& is) {
  is.Field("poolCharacterMission", &Missions::poolCharacterMission);
  is.Field("bonusLevels", &Missions::bonusLevels);
}

namespace {

// An empty name matches nothing, not even another empty name, so entries without a name cannot be
// found by accident. "Abc" and "aBC" are the same.
bool IsSameName(const std::string& a, const std::string& b) { return !a.empty() && ToLower(a) == ToLower(b); }

// The member pointer selects the field to compare, so one search serves character names, character
// keys and planet names. If several entries match, the first one wins. The result points into the
// given vector, which must therefore outlive it.
template <class Entry>
const Entry* FindIgnoringCase(const std::vector<Entry>& entries, std::string Entry::*member,
                              const std::string& name) {
  auto entry =
      std::ranges::find_if(entries, [&](const Entry& each) { return IsSameName(each.*member, name); });
  // The end iterator must not be dereferenced, so a failed search is turned into null first.
  return entry == entries.end() ? nullptr : &*entry;
}

}  // namespace

// ---- Texts ----

std::string Mission::GetDescription() const { return Localization::GetOptional(description); }
std::string Mission::GetM7VZActivationText() const { return Localization::GetOptional(m7vzActivationText); }
std::string ChapterMissions::GetTextForActivate() const { return Localization::GetOptional(textForActivate); }

// Every text is followed by a line break, including the last one: "a;b" gives the text of a, a
// break, the text of b and another break. An empty list of keys gives an empty string, and a
// single ";" at the end adds no further key.
std::string Mission::GetActivationText() const {
  std::string text;
  std::istringstream keys(activationText);
  for (std::string key; std::getline(keys, key, ';');) text += Localization::Get(key) + "\n";
  return text;
}

// ---- Characters ----

const PoolCharacterMission* Missions::GetPoolCharacterMission(const std::string& characterName) const {
  return FindIgnoringCase(poolCharacterMission, &PoolCharacterMission::characterName, characterName);
}

const PoolCharacterMission* Missions::GetPoolCharacterMissionFromCharacterKey(
    const std::string& characterKey) const {
  return FindIgnoringCase(poolCharacterMission, &PoolCharacterMission::characterKey, characterKey);
}

bool Missions::IsForceUnknown(const std::string& characterName) const {
  const PoolCharacterMission* character = GetPoolCharacterMission(characterName);
  // The null check must come first, as forceUnknown can only be read from a character that exists.
  return !character || character->forceUnknown;
}

// Lists the characters that have missions on this planet, in the order of the configuration. The
// planet's case is ignored, but a name is left out as a duplicate only if it is spelled exactly
// the same.
std::vector<std::string> Missions::GetCharacterNamesForChapter(const std::string& chapterName) const {
  std::vector<std::string> names;
  for (const PoolCharacterMission& character : poolCharacterMission)
    if (FindIgnoringCase(character.chapters, &ChapterMissions::chapterName, chapterName) &&
        std::ranges::count(names, character.characterName) == 0)
      names.push_back(character.characterName);
  return names;
}

// Planets appear in the order in which they are first mentioned, going through the characters one
// by one. Characters without a name are skipped, since no lookup by name could reach their
// missions.
std::vector<std::string> Missions::GetAllChapterNames() const {
  std::vector<std::string> names;
  for (const PoolCharacterMission& character : poolCharacterMission)
    for (const ChapterMissions& chapter : character.chapters)
      if (!character.characterName.empty() && !chapter.chapterName.empty() &&
          std::ranges::count(names, chapter.chapterName) == 0)
        names.push_back(chapter.chapterName);
  return names;
}

// ---- A character's missions on one planet ----

std::vector<const Mission*> LevelMissions::All() const {
  // The three lists have different element types, so they are joined through pointers to their
  // common base. The loop variables must remain references: with copies, the pointers would refer
  // to objects that are gone after each step.
  std::vector<const Mission*> all;
  for (const Mission& mission : progressMissions) all.push_back(&mission);
  for (const Mission& mission : expertMissions) all.push_back(&mission);
  for (const Mission& mission : collectTileMissions) all.push_back(&mission);
  return all;
}

// Searches in two steps, first for the character and then among that character's planets only.
// Null can mean that either of them is missing. The other functions for a character on a planet
// all rely on this one.
const ChapterMissions* Missions::GetCharacterChapterMissions(const std::string& characterName,
                                                             const std::string& chapterName) const {
  const PoolCharacterMission* character = GetPoolCharacterMission(characterName);
  return character ? FindIgnoringCase(character->chapters, &ChapterMissions::chapterName, chapterName)
                   : nullptr;
}

int Missions::GetCharacterLevelsCount(const std::string& characterName,
                                      const std::string& chapterName) const {
  const ChapterMissions* chapter = GetCharacterChapterMissions(characterName, chapterName);
  return chapter ? static_cast<int>(chapter->levelMissions.size()) : 0;
}

const LevelMissions* Missions::GetCharacterLevelMissions(const std::string& characterName,
                                                         const std::string& chapterName,
                                                         int levelIndex) const {
  // This check also covers a missing character or planet: the count is then 0, so no index passes
  // and the pointer below is not null. With three levels, the indexes 0 to 2 are valid.
  if (levelIndex < 0 || levelIndex >= GetCharacterLevelsCount(characterName, chapterName)) return nullptr;
  return &GetCharacterChapterMissions(characterName, chapterName)
              ->levelMissions[static_cast<std::size_t>(levelIndex)];
}

std::vector<const Mission*> Missions::GetCharacterMissionsForLevel(const std::string& characterName,
                                                                   const std::string& chapterName,
                                                                   int levelIndex) const {
  const LevelMissions* level = GetCharacterLevelMissions(characterName, chapterName, levelIndex);
  return level ? level->All() : std::vector<const Mission*>();
}

std::vector<const Mission*> Missions::GetAllCharacterMissions(const std::string& characterName,
                                                              const std::string& chapterName) const {
  std::vector<const Mission*> all;
  // Each level is taken by reference, so the pointers from All lead into the configuration and
  // remain valid after the loop. Missions are ordered by level and, within a level, by type.
  if (const ChapterMissions* chapter = GetCharacterChapterMissions(characterName, chapterName))
    for (const LevelMissions& level : chapter->levelMissions)
      for (const Mission* mission : level.All()) all.push_back(mission);
  return all;
}

int Missions::GetCharacterLevelNumberToActivate(const std::string& characterName,
                                                const std::string& chapterName) const {
  const ChapterMissions* chapter = GetCharacterChapterMissions(characterName, chapterName);
  // The value -1 is also the default of levelNumberToActivate, so callers cannot tell a missing
  // planet from one that no level activates.
  return chapter ? chapter->levelNumberToActivate : -1;
}

std::string Missions::GetCharacterTextForActivate(const std::string& characterName,
                                                  const std::string& chapterName) const {
  const ChapterMissions* chapter = GetCharacterChapterMissions(characterName, chapterName);
  return chapter ? chapter->GetTextForActivate() : "";
}

// ---- Single missions ----

Missions::MissionInfo Missions::GetMissionInfo(const std::string& missionId) const {
  // Unlike names, ids are compared with their case. The search stops at the first match, so if an
  // id occurs twice, the later mission is never returned. The loops use references because the
  // result holds the addresses of the level, planet and character.
  for (const PoolCharacterMission& character : poolCharacterMission)
    for (const ChapterMissions& chapter : character.chapters)
      for (const LevelMissions& level : chapter.levelMissions)
        for (const Mission* mission : level.All())
          if (mission->id == missionId) return {mission, &level, &chapter, &character};
  return {};
}

// Counts the planet's missions up to this one. For a progress or expert mission, the count also includes the
// missions of the following types in the same level. Analytics depends on these exact numbers, so they must
// not be corrected.
int Missions::GetMissionOrderId(const std::string& missionId) const {
  // Finds the planet whose missions are to be counted. It belongs to a single character, so other
  // characters' missions on the same planet do not count.
  MissionInfo info = GetMissionInfo(missionId);
  if (!info) return -1;
  int sum = 0;
  bool isFound = false;
  // Adds the position of the mission, counted from 1, if the list contains it, and otherwise the
  // size of the list. In a list of three, a match in second place adds 1 + 1, and no match adds 3
  // + 0.
  auto count = [&](const auto& missions) {
    auto place = std::ranges::find(missions, missionId, &Mission::id);
    const bool isHere = place != missions.end();
    // Combined with the earlier result, so that a later list without the mission does not reset
    // it.
    isFound |= isHere;
    sum += static_cast<int>(place - missions.begin()) + isHere;
  };
  for (const LevelMissions& level : info.chapter->levelMissions) {
    count(level.progressMissions);
    count(level.expertMissions);
    count(level.collectTileMissions);
    // Checked only after all three lists, which causes the gaps and duplicates. Suppose the first
    // level has 3 missions and the second has 2 progress, 1 expert and 1 collect mission. The
    // first progress mission of the second level gets 3 + 1 + 1 + 1 = 6. The second one gets 3 + 2
    // + 1 + 1 = 7, and so do the expert and the collect mission. The numbers 4 and 5 are not used.
    // Checking after each list would change these numbers.
    if (isFound) return sum;
  }
  // Not reached for a mission that GetMissionInfo has found, as All covers the same three lists.
  return -1;
}

}  // namespace qv
