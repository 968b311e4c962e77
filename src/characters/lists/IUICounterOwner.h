#pragma once

namespace qv {

class UICounter;

// An action that shows a counter beside its character. Tutorials point at the counter.
class IUICounterOwner {
 public:
  // Returns null until the level's interface has loaded.
  virtual UICounter* GetUICounter() const = 0;

 protected:
  ~IUICounterOwner() = default;
};

}  // namespace qv
