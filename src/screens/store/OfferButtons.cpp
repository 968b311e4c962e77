/*
 * Fills the shop's cards from the data of the offers. Configure copies the texts, pictures and
 * tags into the labels and images and remembers the offer's id. Purchase then only raises a static
 * event with that id, and the buying is left to the event's listeners. Cards for money also pass
 * on whether the offer is free. Single offers and bundles each have their own event, so a listener
 * interested in both must subscribe twice.
 */
#include "screens/store/OfferButtons.h"

#include "core/texts/Localization.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

void BundleSubItemView::Describe(ClassDescription& is) {
  is.Named("BundleSubItemView");
  is.Field("image", &BundleSubItemView::image);
  is.Field("amount", &BundleSubItemView::amount);
}

// A ready-made text takes precedence over the number, for amounts that aren't plain counts. With
// the text "2 h" and an amount of 120, the card shows "2 h"; with an empty text, it shows the
// formatted 120.
void BundleSubItemView::Configure(const BundlePopUpSubItemInfo& item) {
  PutPicture(image, item.image);
  PutText(amount, item.formattedAmount.empty() ? Localization::GetNumberFormatted(item.amount)
                                               : item.formattedAmount);
}

void VirtualBundleSubItemView::Describe(ClassDescription& is) {
  is.Extends<BundleSubItemView>();
  is.Named("VirtualBundleSubItemView");
}

// Hides the Configure of the base class rather than overriding it, so the type of the reference
// decides which one is called.
void VirtualBundleSubItemView::Configure(const VirtualPopUpSubItemInfo& item) {
  PutPicture(image, item.image);
  PutText(amount, Localization::GetNumberFormatted(item.amount));
}

// ---- For money ----

void StoreItemPopUpButton::Describe(ClassDescription& is) {
  // No name is registered here. The two derived cards add their own, together with the Purchase
  // method.
  is.Field("title", &StoreItemPopUpButton::title);
  is.Field("image", &StoreItemPopUpButton::image);
  is.Field("price", &StoreItemPopUpButton::price);
  is.Field("bestOffer", &StoreItemPopUpButton::bestOffer);
  is.Field("mostPopular", &StoreItemPopUpButton::mostPopular);
  is.Field("offerText", &StoreItemPopUpButton::offerText);
}

void StoreItemPopUpButton::Show(const AppStorePopUpItemInfo& itemInfo) {
  // Purchase sends these two values, so a card must be configured before it can be pressed. Until
  // then the id is empty.
  paymentId = itemInfo.paymentId;
  isFree = itemInfo.isFree;
  Object().name = paymentId;
  PutText(title, itemInfo.descrition);
  PutPicture(image, itemInfo.image);
  PutText(price, itemInfo.formatedPrice);
  SetVisible(bestOffer, itemInfo.bestOffer);
  SetVisible(mostPopular, itemInfo.mostPopular);
  PutOnTag(offerText, itemInfo.offerText);
}

void SingleStoreItemPopUpButton::Describe(ClassDescription& is) {
  is.Extends<StoreItemPopUpButton>();
  is.Named("SingleStoreItemPopUpButton");
  is.Field("amount", &SingleStoreItemPopUpButton::amount);
  is.Field("promotion", &SingleStoreItemPopUpButton::promotion);
  is.Field("promotionText", &SingleStoreItemPopUpButton::promotionText);
  is.Field("promotionSubText", &SingleStoreItemPopUpButton::promotionSubText);
  is.Method("Purchase", &SingleStoreItemPopUpButton::Purchase);
}

void SingleStoreItemPopUpButton::Configure(const SingleAppStorePopUpItemInfo& itemInfo) {
  Show(itemInfo);
  PutText(amount, Localization::GetNumberFormatted(itemInfo.amount));
  SetVisible(promotion, itemInfo.promotionOffer);
  // Without a promotion text, both promotion labels keep what they had. The promotion object
  // itself depends only on the flag above.
  if (itemInfo.promotionOfferText.empty()) return;
  PutText(promotionText, Localization::Get(itemInfo.promotionOfferText));
  PutText(promotionSubText, Localization::GetOptional(itemInfo.promotionOfferSubText));
}

void BundleStoreItemPopUpButton::Describe(ClassDescription& is) {
  is.Extends<StoreItemPopUpButton>();
  is.Named("BundleStoreItemPopUpButton");
  is.Field("subItemTemplate", &BundleStoreItemPopUpButton::subItemTemplate);
  is.Field("subItemsContent", &BundleStoreItemPopUpButton::subItemsContent);
  is.Method("Purchase", &BundleStoreItemPopUpButton::Purchase);
}

void BundleStoreItemPopUpButton::Configure(const BundleAppStorePopUpItemInfo& itemInfo) {
  Show(itemInfo);
  // A card without a template or container still shows its title, picture and price, just not the
  // items.
  if (!subItemTemplate || !subItemsContent) return;
  // Adds new views without removing earlier ones, so each card should be configured once. A second
  // call with 3 items would leave 6 views.
  for (const BundlePopUpSubItemInfo& item : itemInfo.subItems)
    GetWorld().Instantiate(*subItemTemplate, subItemsContent.Get()).Configure(item);
}

// ---- For gems and discs ----

void VirtualBundleStoreItemPopUpButton::Describe(ClassDescription& is) {
  is.Named("VirtualBundleStoreItemPopUpButton");
  is.Field("description", &VirtualBundleStoreItemPopUpButton::description);
  is.Field("price", &VirtualBundleStoreItemPopUpButton::price);
  is.Field("currencySign", &VirtualBundleStoreItemPopUpButton::currencySign);
  is.Field("bestOffer", &VirtualBundleStoreItemPopUpButton::bestOffer);
  is.Field("mostPopular", &VirtualBundleStoreItemPopUpButton::mostPopular);
  is.Field("offerText", &VirtualBundleStoreItemPopUpButton::offerText);
  is.Field("subItems", &VirtualBundleStoreItemPopUpButton::subItems);
  is.Field("subItemTemplate", &VirtualBundleStoreItemPopUpButton::subItemTemplate);
  is.Field("subItemsContent", &VirtualBundleStoreItemPopUpButton::subItemsContent);
  is.Method("Purchase", &VirtualBundleStoreItemPopUpButton::Purchase);
}

void VirtualBundleStoreItemPopUpButton::Configure(const VirtualStorePopUpItemInfo& itemInfo) {
  virtualPaymentId = itemInfo.virtualPaymentId;
  Object().name = virtualPaymentId;
  PutText(description, itemInfo.descrition);
  PutText(price, Localization::GetNumberFormatted(itemInfo.coinCost));
  // The sign is optional. The price is a bare number, so the sign is what tells gems from discs.
  if (currencySign) currencySign->Show(itemInfo.currencyType);
  SetVisible(bestOffer, itemInfo.bestOffer);
  SetVisible(mostPopular, itemInfo.mostPopular);
  PutOnTag(offerText, itemInfo.offerText);

  // Predefined slots are filled in order, and the template is used only if there are no slots at
  // all. With 3 slots and 2 items, the third slot is left as it is. With no slots and 2 items, two
  // views are created in subItemsContent.
  for (std::size_t i = 0; i < itemInfo.items.size(); ++i) {
    if (i < subItems.size())
      subItems[i]->Configure(itemInfo.items[i]);
    else if (subItems.empty() && subItemTemplate && subItemsContent)
      GetWorld().Instantiate(*subItemTemplate, subItemsContent.Get()).Configure(itemInfo.items[i]);
  }
}

}  // namespace qv
