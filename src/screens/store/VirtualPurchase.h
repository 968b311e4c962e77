#pragma once

#include <optional>

#include "economy/store/StorePopUps.h"
#include "screens/store/OfferParts.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// The popups that sell one thing for gems or memory discs.

namespace qv {

class Button;

// Shows the first offer of a VirtualStorePopUpInfo, beside what the player has.
class VirtualPurchaseWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr std::size_t VIRTUAL_POP_UP_INFO_PARAM_INDEX = 0;
  static void Describe(ClassDescription& is);

  // How the things of an offer are laid out: the first for one thing, the second for two, and so on.
  struct BoosterPack {
    static void Describe(ClassDescription& is);

    Ref<SceneObject> gameObject;
    std::vector<Ref<Image>> iconBoosters;
    std::vector<Ref<Label>> quantities;
  };

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // Without an offer it draws the same one again, for a balance that may have changed.
  void ConfigureUI(const VirtualStorePopUpItemInfo* offer);
  // Null as long as it has none.
  const VirtualStorePopUpItemInfo* CurrentVirtualStoreInfo() const {
    return currentVirtualStoreInfo ? &*currentVirtualStoreInfo : nullptr;
  }
  // Asks the payments for it.
  void BuyCurrentOffer() const;

  Ref<Label> coinCounter;
  Ref<Label> softCoinCounter;
  Ref<Label> header;
  Ref<Label> description;
  std::vector<Ref<Label>> extraText;
  Ref<Label> cost;
  Ref<CurrencySign> currencySign;
  std::vector<BoosterPack> boostersPacks;

 private:
  void ShowPacks(const std::vector<VirtualPopUpSubItemInfo>& items);

  std::optional<VirtualStorePopUpItemInfo> currentVirtualStoreInfo;
};

// The same, also for a caller who hands over the offer itself.
class BuyBoosterWindowConfigurator : public VirtualPurchaseWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

// The same for the power-up of the player's robot, which one popup sells only once.
class ChargeBrivoPowerUpPopUpViewConfigurator : public VirtualPurchaseWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  Ref<Button> fillButton;
};

// A popup behind which the game stands still.
class TimeStoppingWindowLogic : public QuorvaneWindowLogic {
 public:
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;
  void WhenDestroyed() override { LetTimeGoOn(); }

 private:
  void LetTimeGoOn();

  bool hasStoppedTime = false;
};

class BuyBoosterWindowLogic : public TimeStoppingWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowOnForeground(Window& window) override;

  void BuyButton() { view->BuyCurrentOffer(); }

  Ref<VirtualPurchaseWindowConfigurator> view;
};

// Offers the memory discs that a purchase lacks, for gems. Its parameter is a BuySoftCoinPopupInfo.
class BuySoftCoinViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  const BuySoftCoinPopupInfo* CurrentPopUpInfo() const { return popupInfo ? &*popupInfo : nullptr; }
  // Counts anew what is lacking. False if nothing is any more.
  bool CountLackingDiscs();

  Ref<Label> dialogText;
  std::string templateText;  // a key; {0} are the discs and {1} the gems
  Ref<Label> amount;
  Ref<Label> cost;
  Ref<Label> softCoinCounter;

 private:
  std::optional<BuySoftCoinPopupInfo> popupInfo;
  int discsWanted = 0;  // with those that the player has
};

class BuySoftCoinWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowOnForeground(Window& window) override;

  void PurchaseSoftCoins();

  Ref<BuySoftCoinViewConfigurator> view;
};

}  // namespace qv
