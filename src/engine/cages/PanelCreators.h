#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "engine/cages/CagePanel.h"
#include "engine/cages/IrregularCagePanel.h"

namespace qv {

// Makes the cages of a board, the lowest layer first, and says which of them show their lives: at first those
// of the highest layer (only one if they can have any shape), and whenever one breaks, those of its layer and
// below that are not hidden.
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
  // Whether a higher cage lies over the whole of it, with its own lives in the same place.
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

// Lets layouts ask for both.
void AddCagesToLayouts();

}  // namespace qv
