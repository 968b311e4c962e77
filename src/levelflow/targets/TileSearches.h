#pragma once

#include <optional>

#include "board/TileSpawnInfo.h"
#include "levelflow/targets/AbstractAISearch.h"

// Searches that start from the tiles of one type or family.

namespace qv {

class Match3BoardPiece;

// Finds ordinary tiles, unless tileInfo describes others.
class NormalTileAISearch : public AbstractAISearch {
 public:
  // If set, this is used instead of GetDefaultTileInfo.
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

// Finds the tile below a coin if the coin would then fall next to another coin.
class CoinTileAISearch : public NormalTileAISearch {
 public:
  Pieces GetCandidates() const override;
  std::string GetTypeName() const override { return "CoinTileAISearch"; }

 protected:
  TileSpawnInfo GetDefaultTileInfo() const override;

 private:
  bool IsPossibleConnect(const Match3BoardPiece& piece) const;
};

// Finds the first tile that blocks the path of each drop tile.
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
