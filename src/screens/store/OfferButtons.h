#pragma once

#include "economy/payments/StoreOffers.h"
#include "screens/store/OfferParts.h"

// The cards that show the offers in the shops.

namespace qv {

// One of the items in a bundle: its picture and amount.
class BundleSubItemView : public Component {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const BundlePopUpSubItemInfo& item);

  Ref<Image> image;
  Ref<Label> amount;
};

class VirtualBundleSubItemView : public BundleSubItemView {
 public:
  static void Describe(ClassDescription& is);

  void Configure(const VirtualPopUpSubItemInfo& item);
};

// Base class for the cards of offers that cost real money.
class StoreItemPopUpButton : public Component {
 public:
  static void Describe(ClassDescription& is);

  std::string paymentId;
  bool isFree = false;

  Ref<Label> title;
  Ref<Image> image;
  Ref<Label> price;
  Ref<SceneObject> bestOffer;
  Ref<SceneObject> mostPopular;
  Ref<Label> offerText;

 protected:
  void Show(const AppStorePopUpItemInfo& itemInfo);
};

class SingleStoreItemPopUpButton : public StoreItemPopUpButton {
 public:
  static void Describe(ClassDescription& is);
  inline static Event<const std::string&, bool> OnStoreItemButtonPushed;

  void Configure(const SingleAppStorePopUpItemInfo& itemInfo);
  void Purchase() { OnStoreItemButtonPushed(paymentId, isFree); }

  Ref<Label> amount;
  Ref<SceneObject> promotion;
  Ref<Label> promotionText;
  Ref<Label> promotionSubText;
};

class BundleStoreItemPopUpButton : public StoreItemPopUpButton {
 public:
  static void Describe(ClassDescription& is);
  inline static Event<const std::string&, bool> OnStoreItemButtonPushed;

  void Configure(const BundleAppStorePopUpItemInfo& itemInfo);
  void Purchase() { OnStoreItemButtonPushed(paymentId, isFree); }

  Ref<BundleSubItemView> subItemTemplate;
  Ref<SceneObject> subItemsContent;
};

// The card of an offer that costs gems or discs.
class VirtualBundleStoreItemPopUpButton : public Component {
 public:
  static void Describe(ClassDescription& is);
  inline static Event<const std::string&> OnVirtualStoreItemButtonPushed;

  void Configure(const VirtualStorePopUpItemInfo& itemInfo);
  void Purchase() { OnVirtualStoreItemButtonPushed(virtualPaymentId); }

  std::string virtualPaymentId;

  Ref<Label> description;
  Ref<Label> price;
  Ref<CurrencySign> currencySign;
  Ref<SceneObject> bestOffer;
  Ref<SceneObject> mostPopular;
  Ref<Label> offerText;
  // Predefined slots for the items. If there are none, the template is instantiated for each item.
  std::vector<Ref<VirtualBundleSubItemView>> subItems;
  Ref<VirtualBundleSubItemView> subItemTemplate;
  Ref<SceneObject> subItemsContent;
};

}  // namespace qv
