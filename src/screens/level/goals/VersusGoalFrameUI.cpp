/*
 * Drives the goal panel of a duel. InitComponent is the entry point: it starts loading the
 * portraits, sets the first count and turn, then subscribes to the events that keep both up to
 * date. Counts arrive as text and go through UpdateCounter. Turns go through ShowTurn, which
 * switches the objects of both sides directly the first time and leaves later changes to the
 * animator, if there is one.
 */
#include "screens/level/goals/VersusGoalFrameUI.h"

#include "app/atlases/AtlasLoader.h"
#include "data/config/DataConf.h"
#include "levelflow/versus/QVBattleModeWinCondition.h"
#include "platform/animate/Animator.h"
#include "platform/base/ParseNumber.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

void VersusPlayerConfig::Describe(ClassDescription& is) {
  is.Field("portraitOn", &VersusPlayerConfig::portraitOn);
  is.Field("portraitOff", &VersusPlayerConfig::portraitOff);
  is.Field("gameObjectOn", &VersusPlayerConfig::gameObjectOn);
  is.Field("gameObjectOff", &VersusPlayerConfig::gameObjectOff);
}

void VersusGoalFrameUI::Describe(ClassDescription& is) {
  using Frame = VersusGoalFrameUI;
  is.Named("VersusGoalFrameUI");
  is.Field("tileIcon", &Frame::tileIcon);
  is.Field("playersConfig", &Frame::playersConfig);
  is.Field("playerTilesRemainingCount", &Frame::playerTilesRemainingCount);
  is.Field("tickCompleted", &Frame::tickCompleted);
  is.Field("player1OnAnimatorState", &Frame::player1OnAnimatorState);
  is.Field("player2OnAnimatorState", &Frame::player2OnAnimatorState);
  is.Field("anim", &Frame::anim, is.FROM_OBJECT);
}

void VersusGoalFrameUI::InitComponent(std::vector<std::string> playerKeys, int currentTilesToReach) {
  Start(LoadPortraitAtlas(std::move(playerKeys)));
  UpdateCounter(ToText(currentTilesToReach));
  // Must be set before ShowTurn, which uses the flag up. Setting it here lets a repeated
  // InitComponent show its first turn without animation too.
  firsTurn = true;
  ShowTurn(BattleTurns::TurnStates::playerTurn);

  // Drops the subscriptions of an earlier call, so that a repeated InitComponent doesn't handle
  // each event twice.
  listening.EndAllOwned();
  BattleTurns::OnTurnChanged.Subscribe(&listening,
                                       [this](BattleTurns::TurnStates state) { ShowTurn(state); });
  AbstractWinCondition::OnUpdateGoalInfo.Subscribe(
      &listening,
      [this](AbstractWinCondition& goal, const std::string& count, const std::string&, AbstractTile*) {
        // Other kinds of goal raise the same event. The cast gives null for them, so their counts
        // don't reach this label.
        if (dynamic_cast<QVBattleModeWinCondition*>(&goal)) UpdateCounter(count);
      });
}

const VersusPlayerConfig* VersusGoalFrameUI::GetPlayerConfig(int index) const {
  // The result points into playersConfig, so it is valid only until that vector changes its size.
  return index >= 0 && index < std::ssize(playersConfig) ? &playersConfig[static_cast<std::size_t>(index)]
                                                         : nullptr;
}

Routine VersusGoalFrameUI::LoadPortraitAtlas(std::vector<std::string> playerKeys) {
  co_await portraitAtlas.Load();
  for (int index = 0; const std::string& key : playerKeys) {
    // The index advances even for a key that is skipped below, so keys and sides stay paired: with
    // the keys "" and "B", "B" still goes to side 1.
    const VersusPlayerConfig* side = GetPlayerConfig(index++);
    // The key "B" is looked up as "BVs". If the cleaned result is "Face", the sprites are "Face"
    // and "Face_BN".
    const std::string name =
        ShopAtlasLoader::ClearName(DataConf::active.settings.GetSpriteNameFromKey(key + VS_KEY));
    if (!side || key.empty() || name.empty()) continue;
    if (side->portraitOn) side->portraitOn->sprite = GetPortraitSpriteFromAtlas(name);
    if (side->portraitOff) side->portraitOff->sprite = GetPortraitSpriteFromAtlas(name + VS_KEY_OFF);
  }
}

void VersusGoalFrameUI::UpdateCounter(const std::string& newCount) {
  int count = 0;
  // Text that isn't a number leaves the label and the tick as they were.
  if (!ParseNumber(newCount, count)) return;
  playerTilesRemainingCount->text = newCount;
  playerTilesRemainingCount->Object().SetActive(count > 0);
  // Complements the condition above, so either the number or the tick is active: "3" shows the
  // number, "0" the tick.
  tickCompleted->SetActive(count < 1);
}

// Shows the first turn immediately, and animates the change for later ones.
void VersusGoalFrameUI::ShowTurn(BattleTurns::TurnStates state) {
  // The exchange stands first so that the flag is cleared even without an animator.
  const bool isAnimated = !std::exchange(firsTurn, false) && anim;
  // The animator is off whenever ChangePlayerActivation sets the objects itself.
  if (anim) anim->SetEnabled(isAnimated);
  if (state == BattleTurns::TurnStates::none) return;
  if (isAnimated)
    anim->Play(state == BattleTurns::TurnStates::playerTurn ? player1OnAnimatorState
                                                            : player2OnAnimatorState);
  else
    ChangePlayerActivation(state);
}

void VersusGoalFrameUI::ChangePlayerActivation(BattleTurns::TurnStates state) const {
  // Any state but playerTurn lights side 1, so `none` has to be filtered out before, as ShowTurn
  // does.
  const int lit = state == BattleTurns::TurnStates::playerTurn ? PLAYER_1_INDEX : PLAYER_2_INDEX;
  for (int index = 0; const VersusPlayerConfig& side : playersConfig) {
    const bool isLit = index++ == lit;
    if (side.gameObjectOn) side.gameObjectOn->SetActive(isLit);
    if (side.gameObjectOff) side.gameObjectOff->SetActive(!isLit);
  }
}

}  // namespace qv
