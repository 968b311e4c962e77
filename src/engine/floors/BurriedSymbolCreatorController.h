#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "engine/floors/BurriedSymbol.h"

namespace qv {

// One possible arrangement of a board's symbols.
struct SymbolList {
  static void Describe(ClassDescription& is);

  std::vector<SymbolCreation> list;
};

// Buries the symbols of a board in one of the level's arrangements, chosen at random.
class BurriedSymbolCreatorController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);
  // Registers the controller for use in layouts.
  static void AddToLayouts();

  Ref<BurriedSymbol> symbolTemplate;
  std::vector<SymbolList> symbolsToCreate;
  int index = 0;  // the chosen entry of symbolsToCreate

  void InitComponent() override;
  void CreateAllBrivos();
  void CreateBurriedBrivo(const SymbolCreation& place);
};

}  // namespace qv
