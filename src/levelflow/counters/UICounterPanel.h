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

// A small panel with a counter for one of these: the tiles that a character or the growing board collects,
// the moves until a character acts, or the lives of a cage. A surplus is carried over to the next round.
class UICounterPanel : public Component {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<int> OnUpdatedCurrentTurn;
  // Raised to show a small floating text, such as "-1", at a panel.
  inline static Event<UICounterPanel&, const std::string&> OnFloatingLabel;

  // ---- Set by its template ----
  Ref<CanvasGroup> group;
  Ref<Image> frameBackground;
  Ref<Image> characterIcon;
  Ref<Image> gemIcon;
  Ref<Label> score;
  Ref<Label> bigScore;
  Ref<Image> bar;          // the part that fills up as the count increases
  Ref<Image> progressBar;  // the bar's background
  const Sprite* noBarBackground = nullptr;
  const Sprite* withBarBackground = nullptr;
  const Sprite* withBarBackgroundRed = nullptr;
  MaterialLink blackAndWhiteMaterial;
  // Only shown on panels that count moves. The score text is then aligned with it.
  Ref<SceneObject> withTurnCounterTransform;
  Ref<SendSpecificTileToUI> sendSpecificTileToUI;

  void WhenCreated() override;
  void EachLateFrame() override;

  // Initialises the panel. It appears immediately, or at the moment specified by data.stageToAppear.
  void InitComponent(const UICounterPanelData& data);
  bool IsInit() const { return isInit; }
  const UICounterPanelData& Data() const { return panelData; }

  // ---- Tiles ----
  SendSpecificTileToUI* GetSendSpecificTileToUI() const { return sendSpecificTileToUI.Get(); }
  int GetCurrentDestroyTiles() const { return panelData.tilePair.current; }
  void SetCurrentDestroyTiles(int count);
  // These functions control whether tiles fly to the panel. Enabling takes effect in the next frame;
  // disabling waits until all flying copies have arrived.
  void EnableSpecificSender();
  void DisableSpecificSender();

  // ---- Moves ----
  int GetCurrentTurns() const { return currentTurns; }
  void SetCurrentTurns(int turns);
  void BlockTurnCount() { isTurnsCounterBlocked = panelData.CountsTurns(); }
  void UnblockTurnCount();

  // ---- Called by the panel's owner ----
  // Resets the count to 0.
  void ResetUI();
  // BlockUIPanel fades the panel out while the owner acts and uses up the collected tiles. UnBlockUIPanel
  // fades it in again.
  void BlockUIPanel();
  void UnBlockUIPanel();
  bool IsBlocked() const { return isBlocked; }
  // Flashes the panel in red when the owner is hit.
  void HitPanelUI();
  void SpawnParticlesUiEffect();
  // Removes the panel for good, once all flying tiles have arrived.
  void FinishPanelUI();

 private:
  bool CountsTiles() const { return !panelData.CountsTurns() && !panelData.isRepresentingPanel; }
  int& Count() { return panelData.CountsTurns() ? currentTurns : panelData.tilePair.current; }
  int Target() const { return panelData.CountsTurns() ? panelData.turnsToAct : panelData.tilePair.number; }
  // Sets the count to at most the target, and adds the rest to excessValue.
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
