#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// The player's data for the store: active products, purchased bundles, granted orders, and promotions that
// have been shown.
class Store : public Area<Slots::StoreSlot> {
 public:
  using Area::Area;

  void SaveProductIdActive(const std::string& id) { AddOnce(Record().productIdsActives, id); }
  bool IsProductIdActive(const std::string& id) const { return Contains(Record().productIdsActives, id); }

  void SaveBundleIdPurchased(const std::string& id) { AddOnce(Record().bundlesProductIdsPurchased, id); }
  bool IsBundleIdPurchased(const std::string& id) const {
    return Contains(Record().bundlesProductIdsPurchased, id);
  }

  // These functions keep track of granted orders, since an app store may report the same order several times.
  void SaveOrderGranted(const std::string& orderId) { AddOnce(Record().grantedOrderIds, orderId); }
  bool IsOrderGranted(const std::string& orderId) const {
    return Contains(Record().grantedOrderIds, orderId);
  }

  // Returns null if the promotion has never been shown.
  const Slots::ShownPromotionInfo* GetPromotionShownInfo(const std::string& uid) const {
    return FirstWith(Record().showedPromotionsInfo, &Slots::ShownPromotionInfo::uid, uid);
  }
  void SavePromotionAsShown(const std::string& uid) {
    auto& shown = Record().showedPromotionsInfo;
    std::erase_if(shown, [&](const auto& promotion) { return promotion.uid == uid; });
    shown.push_back({uid, Now()});
  }
};

}  // namespace qv::SaveGame::Areas
