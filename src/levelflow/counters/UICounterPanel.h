#pragma once

#include <string>

#include "levelflow/counters/UICounterPanelData.h"
#include "platform/animate/Tween.h"
#include "platform/draw/Material.h"

namespace qv {

class AbstractTile;
class CanvasGroup;
class Image;
class Label;
class SendSpecificTileToUI;

// A small plate that counts for one thing on the board: the tiles that a character or the growing board
// collects, the moves until a character acts, or the lives of a cage. What goes beyond the target is kept for
// the next round.
class UICounterPanel : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnUpdatedCurrentTurn;
  // A small text, such as "-1", is to rise from a panel.
  inline static Event<UICounterPanel&, const std::string&> OnFloatingLabel;

  // ---- Set by its template ----
  Ref<CanvasGroup> group;
  Ref<Image> frameBackground;
  Ref<Image> characterIcon;
  Ref<Image> gemIcon;
  Ref<Label> score;
  Ref<Label> bigScore;
  Ref<Image> bar;          // is filled
  Ref<Image> progressBar;  // lies behind it
  const Sprite* noBarBackground = nullptr;
  const Sprite* withBarBackground = nullptr;
  const Sprite* withBarBackgroundRed = nullptr;
  MaterialLink blackAndWhiteMaterial;
  // Shown where moves count; the text then stands as far to the side.
  Ref<SceneObject> withTurnCounterTransform;
  Ref<SendSpecificTileToUI> sendSpecificTileToUI;

  void WhenCreated() override;
  void EachLateFrame() override;

  // Sets it up. It comes into sight now, or at the moment that the data name.
  void InitComponent(const UICounterPanelData& data);
  bool IsInit() const { return isInit; }
  const UICounterPanelData& Data() const { return panelData; }

  // ---- Tiles ----
  SendSpecificTileToUI* GetSendSpecificTileToUI() const { return sendSpecificTileToUI.Get(); }
  int GetCurrentDestroyTiles() const { return panelData.tilePair.current; }
  void SetCurrentDestroyTiles(int count);
  // Tiles fly to it again from the next frame on; or no more, once those on their way have arrived.
  void EnableSpecificSender();
  void DisableSpecificSender();

  // ---- Moves ----
  int GetCurrentTurns() const { return currentTurns; }
  void SetCurrentTurns(int turns);
  void BlockTurnCount() { isTurnsCounterBlocked = panelData.CountsTurns(); }
  void UnblockTurnCount();

  // ---- Its owner's doings ----
  // Counts from nothing again.
  void ResetUI();
  // The owner acts and spends what was collected: the panel fades out, and later in again.
  void BlockUIPanel();
  void UnBlockUIPanel();
  bool IsBlocked() const { return isBlocked; }
  // The owner was hurt.
  void HitPanelUI();
  void SpawnParticlesUiEffect();
  // The owner is done: the panel leaves, once the tiles on their way have arrived.
  void FinishPanelUI();

 private:
  bool CountsTiles() const { return !panelData.CountsTurns() && !panelData.isRepresentingPanel; }
  int& Count() { return panelData.CountsTurns() ? currentTurns : panelData.tilePair.current; }
  int Target() const { return panelData.CountsTurns() ? panelData.turnsToAct : panelData.tilePair.number; }
  // Sets the count, and keeps what lies beyond the target.
  void CountUpTo(int count);

  void Dress();
  void StandOver(const SceneObject& object);
  void Appear();
  void FadeIn();
  void Listen();
  void HandleOnSpecificTileLaunchedToUI();
  void HandleOnSpecificTileReachedUI(const AbstractTile& tile);
  void UpdatePanelUI(bool isInitialization = false);

  Routine WaitForFlights();
  Routine SwitchSender(bool on);
  Routine Block();
  Routine Unblock();
  Routine FlashRed();
  Routine Leave();

  UICounterPanelData panelData;
  int currentTurns = 0;
  int excessValue = 0;
  Tween barFillTween;
  Tween fade;
  Tween bump;
  RoutineRef blocking;
  bool isInit = false;
  bool isBlocked = false;
  bool isFinished = false;
  bool isTurnsCounterBlocked = false;
};

}  // namespace qv
