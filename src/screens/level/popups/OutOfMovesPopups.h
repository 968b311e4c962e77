#pragma once

#include "levelflow/ILevelInterface.h"
#include "screens/level/popups/GamePanelWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Button;
class Label;
class RemainGoalUIConfigurator;

// Opens the store's next offer of more moves. If there is none, the level is lost.
void OfferMovesForSale();

// Base class for the two "Out of moves" offers. Shows the missing goals and the player's gems and lives, and
// has buttons for declining the offer. The level waits for the answer.
class OutOfMovesWindowLogic : public GamePanelWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowPreShow(Window& window, bool forward) override;
  void WindowOnForeground(Window&) override { ShowBalance(); }
  void EachFrame() override { ShowLives(); }

  // Gives up the level and restarts it.
  void Retry() override;
  // Gives up the level and continues with the lose popup.
  void Exit() override;

  Ref<Button> moreMovesButton;
  Ref<Label> coinCounter;
  Ref<Label> liveCounter;
  Ref<Label> timeCounter;
  Ref<Label> unlimitedTimeCounter;
  Ref<SceneObject> lifeContainer;
  Ref<SceneObject> unlimitedLifeContainer;
  Ref<SceneObject> batteryIcon;  // the life that is lost by giving up
  // The signs on the buttons for declining the offer: one for unlimited lives, one for the life that is lost.
  // Either may be null.
  Ref<SceneObject> buttonInfiniteLives;
  Ref<SceneObject> buttonLives;
  Ref<RemainGoalUIConfigurator> remainGoalUIConfigurator;

 protected:
  // Continues the level after moves have been added. When they run out again, there is another offer.
  void PlayOn();

 private:
  void ShowBalance();
  void ShowLives();
};

// Offers moves for gems. The store opens this popup, fills in the price, and closes it after the payment.
class SoftLosePanelWindowLogic : public OutOfMovesWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  inline static Event<> OnSoftLoseGame;
  inline static Event<> OnLoseGame;
  inline static Event<>& OnMoreMoves = ILevelInterface::OnMoreMoves;

  void WindowPreShow(Window& window, bool forward) override;
  void GetMoreMoves();

 protected:
  // Asks for confirmation first if the player would lose tiles of a mission.
  void DoExit() override;

 private:
  std::string virtualPaymentId;  // id of the pending purchase
};

// Shown to players who own extra moves, and lets them use one.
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
  Ref<Label> movesCounterText;  // the number of extra moves that the player owns
  std::string headerText;
  std::string descriptionText;
};

}  // namespace qv
