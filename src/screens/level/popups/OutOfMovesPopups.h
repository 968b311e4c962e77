#pragma once

#include "levelflow/ILevelInterface.h"
#include "screens/level/popups/GamePanelWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Button;
class Label;
class RemainGoalUIConfigurator;

// Opens the store's next offer of more moves. Where there is none, the level is lost.
void OfferMovesForSale();

// "Out of moves": what its two offers share. It shows the goals that are missing and the player's gems and
// lives, and has the ways on for whoever refuses. The level waits for the answer.
class OutOfMovesWindowLogic : public GamePanelWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowOnForeground(Window&) override { ShowBalance(); }
  void EachFrame() override { ShowLives(); }

  // Gives the level up, and begins it anew.
  void Retry() override;
  // On to the lose popup.
  void Exit() override;

  Ref<Button> moreMovesButton;
  Ref<Label> coinCounter;
  Ref<Label> liveCounter;
  Ref<Label> timeCounter;
  Ref<Label> unlimitedTimeCounter;
  Ref<SceneObject> lifeContainer;
  Ref<SceneObject> unlimitedLifeContainer;
  Ref<SceneObject> batteryIcon;  // the life that giving up costs
  // What the ways of refusing wear with and without unlimited lives; either may be left out.
  Ref<SceneObject> buttonInfiniteLives;
  Ref<SceneObject> buttonLives;
  Ref<RemainGoalUIConfigurator> remainGoalUIConfigurator;

 protected:
  // The moves have been added: play goes on, until they run out again.
  void PlayOn();

 private:
  void ShowBalance();
  void ShowLives();
};

// The offer for gems. The store opens it, fills in its price, and closes it once it has been paid.
class SoftLosePanelWindowLogic : public OutOfMovesWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnSoftLoseGame;
  inline static Event<> OnLoseGame;
  inline static Event<>& OnMoreMoves = ILevelInterface::OnMoreMoves;

  void WindowPreShow(Window& window, bool forward) override;
  void GetMoreMoves();

 protected:
  // Where tiles of a mission would be lost, the player is asked once more.
  void DoExit() override;

 private:
  std::string virtualPaymentId;  // what the player has asked to buy
};

// The offer to a player who owns extra moves.
class SoftLoseConsumableWindowLogic : public OutOfMovesWindowLogic {
 public:
  static constexpr const char* ITEM = "ExtraMoves";
  static void Describe(ClassDescription& is);

  inline static Event<> OnSoftLoseGame;
  inline static Event<> OnLoseGame;

  void WindowPreShow(Window& window, bool forward) override;
  void GetMoreMoves();

 protected:
  void DoExit() override;
};

class SoftLoseConsumableWindowConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration&) override;

  Ref<Label> header;
  Ref<Label> description;
  Ref<Label> movesCounterText;  // how many the player owns
  std::string headerText;
  std::string descriptionText;
};

}  // namespace qv
