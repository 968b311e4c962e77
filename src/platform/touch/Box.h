#pragma once

#include "platform/object/Component.h"
#include "platform/touch/BoxShape.h"

namespace qv {

// Gives its object a body: fingers find it, and trigger volumes meet it. It takes part only while it is
// enabled on an active object; switching it acts at once.
class Box : public Component {
 public:
  static void Describe(ClassDescription& is);

  vec3 centre{0, 0, 0};  // in the object's own space
  vec3 size{1, 1, 1};

  // A volume, such as the reach of a bomb, meets other boxes and tells the components of both objects: see
  // Contacts.
  bool isTrigger = false;

  // As it stands in the world right now.
  BoxShape Shape() const { return {centre, size, Place().Matrix()}; }
  Bounds WorldBounds() const { return Shape().AroundIt(); }

 protected:
  void WorkChanged() override;

 private:
  friend class Contacts;
  unsigned age = 0;       // the number of this box, counted in the order in which they first came to work
  std::size_t place = 0;  // among all that are at work
};

}  // namespace qv
