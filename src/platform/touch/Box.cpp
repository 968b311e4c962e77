/*
 * Lists the box in the world's Contacts just while it is active and enabled; Add and Remove must
 * alternate, because neither checks whether the box is already listed.
 */
#include "platform/touch/Box.h"

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Contacts.h"

namespace qv {

void Box::Describe(ClassDescription& is) {
  is.Named("Box");
  is.Field("centre", &Box::centre);
  is.Field("size", &Box::size);
  is.Field("isTrigger", &Box::isTrigger);
}

void Box::ActivationChanged() {
  Contacts& contacts = GetWorld().Get<Contacts>();
  if (IsActiveAndEnabled())
    contacts.Add(*this);
  else
    contacts.Remove(*this);
}

}  // namespace qv
