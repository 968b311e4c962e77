#pragma once

#include "save/areas/Area.h"

namespace qv::SaveGame::Areas {

// What the store remembers: products that are active, bundles that were bought, promotions that were seen.
class Store : public Area<Slots::StoreSlot> {
 public:
  using Area::Area;

  void SaveProductIdActive(const std::string& id) { AddOnce(Record().productIdsActives, id); }
  bool IsProductIdActive(const std::string& id) const { return Contains(Record().productIdsActives, id); }

  void SaveBundleIdPurchased(const std::string& id) { AddOnce(Record().bundlesProductIdsPurchased, id); }
  bool IsBundleIdPurchased(const std::string& id) const {
    return Contains(Record().bundlesProductIdsPurchased, id);
  }

  // An app store may tell of one order many times.
  void SaveOrderGranted(const std::string& orderId) { AddOnce(Record().grantedOrderIds, orderId); }
  bool IsOrderGranted(const std::string& orderId) const {
    return Contains(Record().grantedOrderIds, orderId);
  }

  // Null for one that was never shown.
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
