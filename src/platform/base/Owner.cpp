/*
 * Links owned things into a list inside their owner and ends them from the oldest on.
 */
#include "platform/base/Owner.h"

namespace qv {

void Owned::JoinOwner(Owner& newOwner) {
  LeaveOwner();
  owner = &newOwner;
  previous = newOwner.last;
  (newOwner.last ? newOwner.last->next : newOwner.first) = this;
  newOwner.last = this;
}

void Owned::LeaveOwner() {
  if (!owner) return;
  (previous ? previous->next : owner->first) = next;
  (next ? next->previous : owner->last) = previous;
  owner = nullptr;
  previous = next = nullptr;
}

class Owner::Part : public Owned {
 public:
  explicit Part(Owner& owner) : owner(owner) {}
  void EndWithOwner() override {
    owner.EndAllOwned();
    owner.hasEnded = true;
  }

 private:
  Owner& owner;
};

Owner::Owner() {
  // The component is null until Begin, so a component's own Owner base gets no part.
  if (!Making::current || !Making::current->component) return;
  part = std::make_unique<Part>(*this);
  part->JoinOwner(*Making::current->component);
}

void Owner::EndAllOwned() {
  while (Owned* owned = first) {
    // Unlinked first, because EndWithOwner may delete the object; rereading `first` each round
    // tolerates other entries leaving meanwhile.
    owned->LeaveOwner();
    owned->EndWithOwner();
  }
}

}  // namespace qv
