#pragma once

#include <vector>

#include "board/AbstractBoardController.h"
#include "engine/floors/BurriedSymbol.h"

namespace qv {

// One way of burying a board's symbols.
struct SymbolList {
  static void Describe(ClassDescription& is);

  std::vector<SymbolCreation> list;
};

// Buries the symbols of a board, each time in one of the ways that the level knows.
class BurriedSymbolCreatorController : public AbstractBoardController {
 public:
  static void Describe(ClassDescription& is);
  // Lets layouts ask for it.
  static void AddToLayouts();

  Ref<BurriedSymbol> symbolTemplate;
  std::vector<SymbolList> symbolsToCreate;
  int index = 0;  // the way that was chosen

  void InitComponent() override;
  void CreateAllBrivos();
  void CreateBurriedBrivo(const SymbolCreation& place);
};

}  // namespace qv
