#pragma once

#include <functional>
#include <map>
#include <string>

#include "board/layout/LayoutBoard.h"

namespace qv::layout {

// The kinds of controller that a layout can ask for. The code that owns a kind registers it here under its
// Id, which is also the name of its template:
//
//   auto hasPanels = [](const ControllerInfo& info) { return !info.Panels.empty(); };
//   LayoutControllers::All().Add<PanelCreatorController>("QVPanelCreatorController", FillPanels, hasPanels);
class LayoutControllers {
 public:
  using Test = std::function<bool(const ControllerInfo&)>;

  static LayoutControllers& All();

  // `fill` configures the component on the instantiated template. If isNeeded returns false, no instance is
  // created.
  template <class T>
  void Add(const std::string& id, std::function<void(T&, const ControllerInfo&, const LayoutBoard&)> fill,
           Test isNeeded = nullptr) {
    kinds[id] = {std::move(isNeeded),
                 [fill](SceneObject& made, const ControllerInfo& info, const LayoutBoard& board) {
                   T* controller = made.Find<T>();
                   if (controller) fill(*controller, info, board);
                   return controller != nullptr;
                 }};
  }

  // Creates the controller below `parent`, the board's object "Controllers". Returns null if the controller
  // is not needed or cannot be created. Throws if its kind is unknown and essential to the board.
  SceneObject* Build(const ControllerInfo& info, const LayoutBoard& board, SceneObject& parent) const;

 private:
  struct Kind {
    Test isNeeded;
    std::function<bool(SceneObject&, const ControllerInfo&, const LayoutBoard&)> fill;
  };
  std::map<std::string, Kind> kinds;
};

}  // namespace qv::layout
