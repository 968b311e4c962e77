#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/describe/ClassInfo.h"

namespace qv {

class EnumNames;

enum class BrivoEnum { KR6, J6W3 };
const EnumNames& NamesOf(BrivoEnum);

struct BackgroundColors {
  static void Describe(ClassDescription& is);
  std::string name;
  float r = 0;
  float g = 0;
  float b = 0;
  float a = 0;
};

// A planet and its place in the order of the journey.
struct ChapterSettings {
  static void Describe(ClassDescription& is);
  std::string name;
  BrivoEnum brivo = BrivoEnum::KR6;  // the robot that belongs to it
  // Empty for one that is open from the start; without any it is not reached in this way.
  std::optional<std::string> previousChapterCompleted;
  std::string nextChapter;
  bool isComingSoon = false;
};

// Where one level stands on a map.
struct MapNodePosition {
  static void Describe(ClassDescription& is);
  float distance = 0;  // along the map's path
  float xPos = 0;
  float yPos = 0;
  float zPos = 0;
  float xRot = 0;
  float yRot = 0;
  float zRot = 0;
  float xNodePos = 0;
  float yNodePos = 0;
  float zNodePos = 0;
};

// A chapter's map: its levels in order. The camera goes by their distances, not by those of the map.
struct MapNodesSetting {
  static void Describe(ClassDescription& is);
  std::string name;
  float baseDistance = 0;
  float cameraStart = 0;
  float cameraEnd = 0;
  float maxPathLength = 0;
  std::vector<MapNodePosition> nodesPosition;
};

// The journey: its planets, their maps, and what their levels bring unless they say so themselves.
struct Progression {
  static void Describe(ClassDescription& is);
  int normalSoftCoinsRewards = 0;
  int expertSoftCoinsRewards = 0;
  int normalHardCoinsRewards = 0;
  int expertHardCoinsRewards = 0;
  int normalMovesOffset = 0;
  int expertTierMovesOffset = 0;
  int expertTierCharactersOffset = 0;
  std::vector<BackgroundColors> backgroundColors;
  std::vector<ChapterSettings> chapterSettings;
  std::vector<MapNodesSetting> mapNodesSettings;

  std::vector<std::string> GetChapters() const;
  // Those that are open from the start.
  std::vector<std::string> GetFirstChapter() const;
  // Null if there is none of this name.
  const ChapterSettings* GetChapterInfo(const std::string& chapter) const;
  std::string GetPreviousChapter(const std::string& chapter) const;

  // The levels on a chapter's map, and on the maps of all chapters before it.
  int GetNodeCount(const std::string& chapter) const;
  int GetNodeNumberToStart(const std::string& chapter) const;
  // The chapter that opens with the last level of this one; empty as long as that is not won, or if there is
  // none.
  std::string GetChapterOpenedBy(const std::string& chapter, int levelsWon) const;

  struct Node {
    vec3 position{0, 0, 0};
    quat rotation{1, 0, 0, 0};
    float distance = 0;
  };
  // Where a level stands; the last one for a number beyond the map.
  Node GetNodePosition(const std::string& chapter, int index) const;
  float GetNodeDistance(const std::string& chapter, int index) const {
    return GetNodePosition(chapter, index).distance;
  }

  // White if there is none of this name.
  Color GetColorBackground(const std::string& name) const;

  // The maps of a text from a server. Throws if anything about it is wrong.
  static std::vector<MapNodesSetting> DeserializeNodesFromJson(const std::string& text);

 private:
  const MapNodesSetting* FindMap(const std::string& chapter) const;
};

}  // namespace qv
