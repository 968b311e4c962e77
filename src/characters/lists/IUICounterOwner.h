#pragma once

namespace qv {

class UICounter;

// An action that shows a counter beside its character; lessons point at it.
class IUICounterOwner {
 public:
  // Null until the level's interface is there.
  virtual UICounter* GetUICounter() const = 0;

 protected:
  ~IUICounterOwner() = default;
};

}  // namespace qv
