#pragma once

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Marks a template whose copies are pooled, and configures the pool. A copy is free while its object is
// inactive, so deactivate the object to return it to the pool.
class Poolable : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum ACTION_WHEN_EMPTY {
    RETURN_NULL,
    RETURN_OLDEST,  // reuse the least recently used copy, even though it is still in use
    CREATE_NEW
  };

  int poolSize = 0;  // number of copies created in advance
  ACTION_WHEN_EMPTY actionWhenEmpty = CREATE_NEW;

  virtual bool IsAvailable() const { return !Object().IsActiveItself(); }
};
const EnumNames& NamesOf(Poolable::ACTION_WHEN_EMPTY);

// Deactivates a pooled object some seconds after it was activated, which returns it to the pool.
class DisableOnTime : public Component {
 public:
  static void Describe(ClassDescription& is);

  float disableTime = 5;

  void WhenEnabled() override { Start(DisableLater()); }

 private:
  Routine DisableLater();
};

}  // namespace qv
