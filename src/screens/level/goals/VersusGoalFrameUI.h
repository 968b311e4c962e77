#pragma once

#include "app/atlases/ChapterPortraits.h"
#include "levelflow/BattleTurns.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Image;
class Label;

// How one side of a duel is shown while it has the turn, and while it waits.
struct VersusPlayerConfig {
  static void Describe(ClassDescription& is);

  Ref<Image> portraitOn;
  Ref<Image> portraitOff;
  Ref<SceneObject> gameObjectOn;
  Ref<SceneObject> gameObjectOff;
};

// Stands in place of the goals in a level against a rival: the two sides, lit by turns, and between them the
// cells that the player still has to take.
class VersusGoalFrameUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Behind a side's key it names the portrait; behind a portrait's name, its grey twin.
  static constexpr const char* VS_KEY = "Vs";
  static constexpr const char* VS_KEY_OFF = "_BN";
  static constexpr int PLAYER_1_INDEX = 0, PLAYER_2_INDEX = 1;

  Ref<Image> tileIcon;
  std::vector<VersusPlayerConfig> playersConfig;
  Ref<Label> playerTilesRemainingCount;
  Ref<SceneObject> tickCompleted;
  std::string player1OnAnimatorState = "Versus_P1_On";
  std::string player2OnAnimatorState = "Versus_P2_On";

  void InitComponent(std::vector<std::string> playerKeys, int currentTilesToReach);

  // Null for a side that there is not.
  const VersusPlayerConfig* GetPlayerConfig(int index) const;
  const Sprite* GetPortraitSpriteFromAtlas(std::string_view name) const { return portraitAtlas.Find(name); }

 private:
  Routine LoadPortraitAtlas(std::vector<std::string> playerKeys);
  void UpdateCounter(const std::string& newCount);
  void ShowTurn(BattleTurns::TurnStates state);
  void ChangePlayerActivation(BattleTurns::TurnStates state) const;

  Owner listening;
  ChapterPortraits portraitAtlas;
  Ref<Animator> anim;
  bool firsTurn = true;
};

}  // namespace qv
