#pragma once

#include "save/cloud/DataConflict.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// Shows the device's save beside the cloud's. Its parameter is a DataConflictPopupInfo.
class DataConflictPopupConfigurator : public WindowViewConfigurator {
 public:
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> hardCoinLocalText;
  Ref<Label> levelLocalText;
  Ref<Label> dateLocalText;
  Ref<Label> hardCoinCloudText;
  Ref<Label> levelCloudText;
  Ref<Label> dateCloudText;

 private:
  void ShowDate(const Ref<Label>& label, UtcTime date) const;
};

// Only a choice closes it; DataConflict::OnSelectedData tells which.
class DataConflictPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void SelectLocal() { Select(SelectConflictType::LOCAL); }
  void SelectCloud() { Select(SelectConflictType::CLOUD); }

 private:
  void Select(SelectConflictType choice);
};

}  // namespace qv
