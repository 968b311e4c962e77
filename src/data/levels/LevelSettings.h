#pragma once

#include <map>
#include <optional>
#include <string>

#include "data/levels/characters/CharactersJson.h"

namespace qv {

struct DestroyTilesPair;

// What the game's configuration says of all levels. Whoever loads or changes the configuration sets it;
// without it, as in tools and tests, levels are read exactly as they are written.
struct LevelSettings {
  // What a level brings if it names no reward of its own.
  int normalSoftCoinsRewards = 0;
  int expertSoftCoinsRewards = 0;
  int normalHardCoinsRewards = 0;
  int expertHardCoinsRewards = 0;
  // What a difficulty adds to the moves of a level, and to what a character collects.
  int normalMovesOffset = 0;
  int expertTierMovesOffset = 0;
  int expertTierCharactersOffset = 0;

  // How far the points of a cascade multiply, and after how many seconds without a destroyed tile that ends.
  int maxMultiplier = 10;
  float multiplierWait = 2;

  // The pictures of what is collected, by kind of tile and by colour.
  std::map<int, std::string> tilePictures;
  std::map<int, std::string> colorPictures;

  CharactersJson characters;

  std::string PictureOf(const DestroyTilesPair& entry) const;

  static std::optional<LevelSettings> inPlay;
};
inline std::optional<LevelSettings> LevelSettings::inPlay;

}  // namespace qv
