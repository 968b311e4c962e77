#pragma once

#include "economy/payments/StoreOffers.h"
#include "screens/store/OfferParts.h"

// The cards on which the shops show their offers.

namespace qv {

// One of the things in a bundle: its picture, and how much of it.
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

// What every card for money has.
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

// A card for gems or memory discs.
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
  // Places for so many things; without any, each thing gets a copy of the template.
  std::vector<Ref<VirtualBundleSubItemView>> subItems;
  Ref<VirtualBundleSubItemView> subItemTemplate;
  Ref<SceneObject> subItemsContent;
};

}  // namespace qv
