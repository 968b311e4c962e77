#pragma once

#include "platform/object/Component.h"

namespace qv {

class EnumNames;

// Marks a template whose copies are used again and again, and says how many there are. A copy is free while
// its object is inactive, so whoever has finished with one switches it off.
class Poolable : public Component {
 public:
  static void Describe(ClassDescription& is);

  enum ACTION_WHEN_EMPTY {
    RETURN_NULL,
    RETURN_OLDEST,  // the one that was handed out longest ago, although it is in use
    CREATE_NEW
  };

  int poolSize = 0;  // how many are made beforehand
  ACTION_WHEN_EMPTY actionWhenEmpty = CREATE_NEW;

  virtual bool IsAvailable() const { return !Object().IsActiveItself(); }
};
const EnumNames& NamesOf(Poolable::ACTION_WHEN_EMPTY);

// Gives a pooled object back by itself, some seconds after it was switched on.
class DisableOnTime : public Component {
 public:
  static void Describe(ClassDescription& is);

  float disableTime = 5;

  void WhenEnabled() override { Start(DisableLater()); }

 private:
  Routine DisableLater();
};

}  // namespace qv
