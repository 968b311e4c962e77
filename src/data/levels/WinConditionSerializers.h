#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "data/levels/DestroyTilesPair.h"
#include "platform/describe/Value.h"

namespace qv {

class WinConditionVisitor;

// The data of a goal, for the UI and for counting the goal's targets on a board.
struct WinConditionData {
  explicit WinConditionData(std::size_t entries = 1)
      : quantity(entries), thumbnails(entries), color(entries), hasColor(entries) {}

  std::string text;
  std::string title;  // localisation key
  std::string icon;
  // The lists below have one element per entry of the goal: its quantity, its image, and its tile colour or
  // type.
  std::vector<int> quantity;
  std::vector<std::string> thumbnails;
  std::vector<int> color;
  std::vector<bool> hasColor;
  bool showQuantity = false;
};

// The description of a goal in the levels index. When a level is loaded, src/levelflow creates the
// corresponding win condition.
class AbstractWinConditionSerializer {
 public:
  virtual ~AbstractWinConditionSerializer() = default;

  virtual WinConditionData GetData() const = 0;
  // Calls the visitor's overload for the class of this goal.
  virtual void Accept(WinConditionVisitor& visitor) const = 0;
};

// Base class for goals that involve tiles.
class TilesGoalSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);

  std::vector<DestroyTilesPair> destroyTiles;

 protected:
  WinConditionData DataOfEntries() const;
};

// Goal: collect a number of tiles of certain types or colours.
class WinCollectSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

 private:
  void SetThumbnails(Reading&);
};

// Goal: collect a number of tiles of certain types or colours, one type or colour after another.
class WinCollectSequentialSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;
};

// Goal: remove all tiles of certain types from the board.
class WinDestroyTilesSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  std::vector<bool> tilesWillFlyToUI;  // whether destroyed tiles fly to the goal's display, for each entry

 private:
  void SetThumbnails(Reading& reading);
};

// Goal: bring tiles down to the exits of the board.
class QVDropWinSerializer : public TilesGoalSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

 private:
  void SetThumbnails(Reading&);
};

// Goal: clear the layers on the floor of the board.
class WinIlluminableSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  bool hasToFillAll = false;
  int targetIlluminations = 0;
  PictureName thumbnail;
};

// Goal: reach a score.
class WinScoreSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  int scoreTier = 0;
};

// Goal: uncover the symbols that are hidden under the floor.
class QVFindSymbolsSerializer : public AbstractWinConditionSerializer {
 public:
  static void Describe(ClassDescription& is);
  WinConditionData GetData() const override;
  void Accept(WinConditionVisitor& visitor) const override;

  int quantity = 0;
  std::string spriteName;
};

// Goal: own more cells of the board than the opponent.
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

// Visitor with one function per type of goal.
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

// The goals of a board in display order. Each one is stored with the name of its class.
class Objectives
    : public std::vector<std::pair<std::string, std::shared_ptr<const AbstractWinConditionSerializer>>> {};

template <>
struct Value<Objectives> {
  static const ValueKind KIND;
};

// Registers the classes of goals, so that levels can refer to them by name.
void RegisterWinConditions();

}  // namespace qv
