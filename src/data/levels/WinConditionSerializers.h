#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/levels/DestroyTilesPair.h"
#include "platform/describe/Value.h"

namespace qv {

class WinConditionVisitor;

// What the interface shows of a goal, and what is counted on a board for it.
struct WinConditionData {
  explicit WinConditionData(std::size_t entries = 1)
      : quantity(entries), thumbnails(entries), color(entries), hasColor(entries) {}

  std::string text;
  std::string title;  // the key of a translation
  std::string icon;
  // For each entry: how many, its picture, and the colour or the kind of its tiles.
  std::vector<int> quantity;
  std::vector<std::string> thumbnails;
  std::vector<int> color;
  std::vector<bool> hasColor;
  bool showQuantity = false;
};

// A goal as the levels index describes it. When a level is loaded, the level's flow makes the living goal out
// of it.
class AbstractWinConditionSerializer {
 public:
  virtual ~AbstractWinConditionSerializer() = default;

  virtual WinConditionData GetData() const = 0;
  // Calls the visitor with the goal as what it is.
  virtual void Accept(WinConditionVisitor& visitor) const = 0;
};

// What the goals about tiles have in common.
class TilesGoalSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DestroyTilesPair> destroyTiles;

 protected:
  WinConditionData DataOfEntries() const;
};

// Collect so many tiles of certain kinds or colours.
class WinCollectSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

 private:
  void TakePictures(Reading&);
};

// The same, one entry after the other.
class WinCollectSequentialSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;
};

// Leave no tile of certain kinds on the board.
class WinDestroyTilesSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  std::vector<bool> tilesWillFlyToUI;  // one for each entry

 private:
  void TakePictures(Reading& reading);
};

// Bring things down to the exits of the board.
class QVDropWinSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

 private:
  void TakePictures(Reading&);
};

// Clear the layers that lie on the floor of the board.
class WinIlluminableSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  bool hasToFillAll = false;
  int targetIlluminations = 0;
  PictureName thumbnail;
};

// Reach a score.
class WinScoreSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  int scoreTier = 0;
};

// Uncover what is buried under the floor.
class QVFindSymbolsSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  int quantity = 0;
  std::string spriteName;
};

// Own more of the board than an opponent.
class QVBattleModeWinSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  int quantity = 0;
  std::string player01Key = "Ysmerai";
  std::string player02Key = "Skivrel";
  PictureName thumbnail;
};

// Whoever does something of its own with each kind of goal.
class WinConditionVisitor {
 public:
  virtual void Visit(const WinCollectSerializer& goal) = 0;
  virtual void Visit(const WinCollectSequentialSerializer& goal) = 0;
  virtual void Visit(const WinDestroyTilesSerializer& goal) = 0;
  virtual void Visit(const QVDropWinSerializer& goal) = 0;
  virtual void Visit(const WinIlluminableSerializer& goal) = 0;
  virtual void Visit(const WinScoreSerializer& goal) = 0;
  virtual void Visit(const QVFindSymbolsSerializer& goal) = 0;
  virtual void Visit(const QVBattleModeWinSerializer& goal) = 0;

 protected:
  ~WinConditionVisitor() = default;
};

// The goals of a board by the names of their classes, in the order in which they are shown.
class Objectives
    : public std::vector<std::pair<std::string, std::shared_ptr<const AbstractWinConditionSerializer>>> {};

template <>
struct Value<Objectives> {
  static const ValueKind KIND;
};

// The only classes that level data can name as goals.
void RegisterWinConditions();

}  // namespace qv
