#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "engine/cages/CagePanel.h"
#include "engine/cages/IrregularCagePanel.h"

namespace qv {

// Creates the cages of a board, lowest layer first, and decides which of them show their life counter.
// Initially, these are the cages on the highest layer, or only one of them if the cages are irregular. When a
// cage breaks, the other cages on its layer and below show their counters, unless they are hidden.
template <class Panel, class Configuration>
class CageCreator : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);

  Ref<Panel> cageTemplate;
  std::vector<Configuration> cagePanels;

  const std::vector<Ref<Panel>>& CagePanelInstances() const { return cagePanelInstances; }

 protected:
  void CreateCages();
  std::vector<Panel*> HighestCages() const;
  void ShowCountersAfter(const Panel& broken) const;

 private:
  // Whether a higher, unbroken cage covers this one completely.
  bool IsHidden(const Panel& cage) const;

  std::vector<Ref<Panel>> cagePanelInstances;
};

class PanelCreatorController : public CageCreator<CagePanel, CagePanelConfiguration> {
 public:
  static void Describe(ClassDescription& is);
  void InitComponent() override;
};

class IrregularPanelCreatorController
    : public CageCreator<IrregularCagePanel, IrregularCagePanelConfiguration> {
 public:
  static void Describe(ClassDescription& is);
  void InitComponent() override;
};

// Registers the controllers for both kinds of cage for use in layouts.
void AddCagesToLayouts();

}  // namespace qv
