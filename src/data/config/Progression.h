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

// A planet, and its place in the sequence of planets.
struct ChapterSettings {
  static void Describe(ClassDescription& is);
  std::string name;
  BrivoEnum brivo = BrivoEnum::KR6;  // the planet's robot
  // The planet that has to be completed before this one. If this is an empty string, the planet is open from
  // the start. If there is no value, completing another planet does not unlock this one.
  std::optional<std::string> previousChapterCompleted;
  std::string nextChapter;
  bool isComingSoon = false;
};

// The position of a level on a map, and of the camera when it shows this level.
struct MapNodePosition {
  static void Describe(ClassDescription& is);
  float distance = 0;  // length of the camera's path up to this level
  // The position and rotation of the camera.
  float xPos = 0;
  float yPos = 0;
  float zPos = 0;
  float xRot = 0;
  float yRot = 0;
  float zRot = 0;
  // The position of the level.
  float xNodePos = 0;
  float yNodePos = 0;
  float zNodePos = 0;
};

// The map of a planet, with the positions of its levels in order. baseDistance, cameraStart, cameraEnd and
// maxPathLength have no effect.
struct MapNodesSetting {
  static void Describe(ClassDescription& is);
  std::string name;
  float baseDistance = 0;
  float cameraStart = 0;
  float cameraEnd = 0;
  float maxPathLength = 0;
  std::vector<MapNodePosition> nodesPosition;
};

// The sequence of planets and their maps. Also contains default values for levels that don't define their own
// rewards and moves.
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
  // Returns the planets that are open from the start.
  std::vector<std::string> GetFirstChapter() const;
  // Returns null if there is no planet with this name.
  const ChapterSettings* GetChapterInfo(const std::string& chapter) const;
  std::string GetPreviousChapter(const std::string& chapter) const;

  // GetNodeCount returns the number of levels on a planet, GetNodeNumberToStart the number of levels on all
  // planets before it.
  int GetNodeCount(const std::string& chapter) const;
  int GetNodeNumberToStart(const std::string& chapter) const;
  // Returns the planet that is unlocked by winning the last level of this one. Returns an empty string if
  // that level has not been won yet or there is no next planet.
  std::string GetChapterOpenedBy(const std::string& chapter, int levelsWon) const;

  struct Node {
    vec3 position{0, 0, 0};
    quat rotation{1, 0, 0, 0};
    float distance = 0;
  };
  // Returns the camera's position and rotation when it shows this level on the map. If the index is too high,
  // uses the last level.
  Node GetNodePosition(const std::string& chapter, int index) const;
  float GetNodeDistance(const std::string& chapter, int index) const {
    return GetNodePosition(chapter, index).distance;
  }

  // Returns white if there is no colour with this name.
  Color GetColorBackground(const std::string& name) const;

  // Parses maps sent by a server. Throws if any value is missing or invalid.
  static std::vector<MapNodesSetting> DeserializeNodesFromJson(const std::string& text);

 private:
  const MapNodesSetting* FindMap(const std::string& chapter) const;
};

}  // namespace qv
