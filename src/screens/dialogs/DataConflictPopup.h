#pragma once

#include "save/cloud/DataConflict.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class Label;

// Compares the local save with the one in the cloud. Its parameter is a DataConflictPopupInfo.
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

// Only closes when the player selects a save. Raises DataConflict::OnSelectedData with the choice.
class DataConflictPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void SelectLocal() { Select(SelectConflictType::LOCAL); }
  void SelectCloud() { Select(SelectConflictType::CLOUD); }

 private:
  void Select(SelectConflictType choice);
};

}  // namespace qv
