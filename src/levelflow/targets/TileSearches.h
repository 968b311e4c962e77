#pragma once

#include <optional>

#include "board/TileSpawnInfo.h"
#include "levelflow/targets/AbstractAISearch.h"

// The searches that begin with the tiles of a kind.

namespace qv {

class Match3BoardPiece;

// Ordinary tiles, unless it is told otherwise.
class NormalTileAISearch : public AbstractAISearch {
 public:
  // In place of what its kind looks for.
  std::optional<TileSpawnInfo> tileInfo;

  TileSpawnInfo GetTileInfo() const { return tileInfo ? *tileInfo : GetDefaultTileInfo(); }

  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "NormalTileAISearch"; }
  bool IsValidTarget(const AbstractBoardPiece* piece) const override;

 protected:
  virtual TileSpawnInfo GetDefaultTileInfo() const { return {.findTriggersIfColor = false}; }
};

class BlockerTileAISearch : public NormalTileAISearch {
 public:
  std::string GetTypeName() const override { return "BlockerTileAISearch"; }

 protected:
  TileSpawnInfo GetDefaultTileInfo() const override;
};

class TriggerTileAISearch : public NormalTileAISearch {
 public:
  std::string GetTypeName() const override { return "TriggerTileAISearch"; }

 protected:
  TileSpawnInfo GetDefaultTileInfo() const override;
};

class QuickSandAISearch : public NormalTileAISearch {
 public:
  std::string GetTypeName() const override { return "QuickSandAISearch"; }

 protected:
  TileSpawnInfo GetDefaultTileInfo() const override;
};

// The tile under a coin, if the coin would fall beside another one.
class CoinTileAISearch : public NormalTileAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "CoinTileAISearch"; }

 protected:
  TileSpawnInfo GetDefaultTileInfo() const override;

 private:
  bool IsPossibleConnect(const Match3BoardPiece& piece) const;
};

// The first tile in the way of each thing that has to be brought down.
class DropTileAISearch : public NormalTileAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "DropTileAISearch"; }
  bool IsValidTarget(const AbstractBoardPiece* piece) const override;

 protected:
  TileSpawnInfo GetDefaultTileInfo() const override;

 private:
  static bool IsValidBottom(const Match3BoardPiece& piece);
};

}  // namespace qv
