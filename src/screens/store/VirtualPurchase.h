#pragma once

#include <optional>

#include "economy/store/StorePopUps.h"
#include "screens/store/OfferParts.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

// Popups that sell a single offer for gems or discs.

namespace qv {

class Button;

// Shows the first offer of a VirtualStorePopUpInfo, and the player's balance.
class VirtualPurchaseWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr std::size_t VIRTUAL_POP_UP_INFO_PARAM_INDEX = 0;
  static void Describe(ClassDescription& is);

  // A layout for the items of an offer. The first one in boostersPacks is for one item, the second for two,
  // and so on.
  struct BoosterPack {
    static void Describe(ClassDescription& is);

    Ref<SceneObject> gameObject;
    std::vector<Ref<Image>> iconBoosters;
    std::vector<Ref<Label>> quantities;
  };

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  // If `offer` is null, updates the current offer, for example after the balance has changed.
  void ConfigureUI(const VirtualStorePopUpItemInfo* offer);
  // Returns null as long as there is no offer.
  const VirtualStorePopUpItemInfo* CurrentVirtualStoreInfo() const {
    return currentVirtualStoreInfo ? &*currentVirtualStoreInfo : nullptr;
  }
  // Starts the purchase of the current offer.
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

// Like VirtualPurchaseWindowConfigurator, but its parameter can also be a single VirtualStorePopUpItemInfo.
class BuyBoosterWindowConfigurator : public VirtualPurchaseWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
};

// Sells the power-up of the player's robot. If there is a fillButton, it is disabled after the first
// purchase.
class ChargeBrivoPowerUpPopUpViewConfigurator : public VirtualPurchaseWindowConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void WhenStarted() override;

  Ref<Button> fillButton;
};

// Base class for popups that pause the game while they are open.
class PausingWindowLogic : public QuorvaneWindowLogic {
 public:
  void WindowPreShow(Window& window, bool forward) override;
  void WindowPreHide(Window& window, bool forward) override;
  void WhenDestroyed() override { ResumeGame(); }

 private:
  void ResumeGame();

  bool hasStoppedTime = false;
};

class BuyBoosterWindowLogic : public PausingWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowOnForeground(Window& window) override;

  void BuyButton() { view->BuyCurrentOffer(); }

  Ref<VirtualPurchaseWindowConfigurator> view;
};

// Offers the discs that are missing for a purchase in exchange for gems. Its parameter is a
// BuySoftCoinPopupInfo.
class BuySoftCoinViewConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;
  const BuySoftCoinPopupInfo* CurrentPopUpInfo() const { return popupInfo ? &*popupInfo : nullptr; }
  // Updates the number of missing discs. Returns false if none are missing any more.
  bool CountLackingDiscs();

  Ref<Label> dialogText;
  std::string templateText;  // localisation key; {0} is the number of discs, {1} the price in gems
  Ref<Label> amount;
  Ref<Label> cost;
  Ref<Label> softCoinCounter;

 private:
  std::optional<BuySoftCoinPopupInfo> popupInfo;
  int discsWanted = 0;  // including the discs that the player already has
};

class BuySoftCoinWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void WindowOnForeground(Window& window) override;

  void PurchaseSoftCoins();

  Ref<BuySoftCoinViewConfigurator> view;
};

}  // namespace qv
