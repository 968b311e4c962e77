#pragma once

#include "app/atlases/ChapterPortraits.h"
#include "levelflow/BattleTurns.h"
#include "platform/object/Component.h"

namespace qv {

class Animator;
class Image;
class Label;

// The objects for one side of a duel: "on" while it has the turn, and "off" while it waits.
struct VersusPlayerConfig {
  static void Describe(ClassDescription& is);

  Ref<Image> portraitOn;
  Ref<Image> portraitOff;
  Ref<SceneObject> gameObjectOn;
  Ref<SceneObject> gameObjectOff;
};

// Replaces the goals in a level against a rival. Shows both sides, with the active one lit, and between them
// the number of cells that the player still has to take.
class VersusGoalFrameUI : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Suffixes: VS_KEY turns a player's key into the key of the portrait, VS_KEY_OFF turns a portrait's name
  // into that of its grey version.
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

  // Returns null if the index is out of range.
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
