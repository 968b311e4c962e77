/*
 * Declares the data fields of promotions and their UI elements, and adds promotions to a list in
 * which a newer one takes the place of an older one with the same uid.
 */
#include "data/config/Promotions.h"

#include <algorithm>

#include "platform/describe/Describe.h"

namespace qv {

void PromotionElement::Describe(ClassDescription& is) {
  is.Field("prefab", &PromotionElement::prefab);
  is.Field("hasLevelActivation", &PromotionElement::hasLevelActivation);
  is.Field("map", &PromotionElement::map);
  is.Field("levelNumber", &PromotionElement::levelNumber);
}

// Extends brings in the fields of PromotionElement, so only the element type has to be declared
// here.
void BrivoBayElement::Describe(ClassDescription& is) {
  is.Extends<PromotionElement>();
  is.Field("element", &BrivoBayElement::element);
}

void MapElement::Describe(ClassDescription& is) {
  is.Extends<PromotionElement>();
  is.Field("element", &MapElement::element);
}

void PelmarPromotion::Describe(ClassDescription& is) {
  is.Field("uid", &PelmarPromotion::uid);
  is.Field("bundle", &PelmarPromotion::bundle);
  is.Field("time", &PelmarPromotion::time);
  is.Field("hoursToNextShow", &PelmarPromotion::hoursToNextShow);
  is.Field("priority", &PelmarPromotion::priority);
  is.Field("minBootsToShowBundle", &PelmarPromotion::minBootsToShowBundle);
  is.Field("bundlesToStopShowing", &PelmarPromotion::bundlesToStopShowing);
  is.Field("brivoBayElements", &PelmarPromotion::brivoBayElements);
  is.Field("mapElements", &PelmarPromotion::mapElements);
  is.Field("headerStore", &PelmarPromotion::headerStore);
  is.Field("devicesConfig", &PelmarPromotion::devicesConfig);
}

const EnumNames& NamesOf(BrivoBayElementsType) {
  static const EnumNames names{"brivoBayInterstitial", "brivoBayBottomBanner"};
  return names;
}

const EnumNames& NamesOf(MapElementsType) {
  static const EnumNames names{"mapInterstitial", "mapFloatingButton"};
  return names;
}

// A replaced promotion moves to the end instead of keeping its position: adding a new B to A, B, C
// gives A, C, B. Only the first match is removed, which is enough while the list is filled through
// this function.
void AddPromotion(std::vector<PelmarPromotion>& promotions, PelmarPromotion promotion) {
  auto known = std::ranges::find(promotions, promotion.uid, &PelmarPromotion::uid);
  // Erases before adding, because push_back may reallocate the list and invalidate the iterator.
  if (known != promotions.end()) promotions.erase(known);
  promotions.push_back(std::move(promotion));
}

}  // namespace qv
