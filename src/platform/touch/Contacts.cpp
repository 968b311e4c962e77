/*
 * Finds overlaps between trigger volumes and boxes, tells the components of both objects, and
 * answers ray queries over the same list of boxes. Run() has two stages: Compare() updates the
 * lasting map of collisions and copies it, sorted, to toNotify; then the hooks are called from
 * that copy, so they may change the map. Ages serve as keys and break ties, because a box keeps
 * its age when it is disabled and enabled again.
 */
#include "platform/touch/Contacts.h"

#include <algorithm>
#include <tuple>

#include "platform/touch/Contact.h"

namespace qv {

namespace {

// Whether the box, its object or an ancestor is about to be destroyed.
bool IsLeaving(const Box& box) {
  const SceneObject* object = &box.Object();
  while (object && !object->IsMarkedForDestruction()) object = object->Parent();
  return object || box.IsMarkedForDestruction();
}

}  // namespace

void Contacts::Add(Box& box) {
  if (box.age == 0) box.age = ++lastAge;
  box.place = boxes.size();
  boxes.push_back(&box);
}

void Contacts::Remove(Box& box) {
  // The last box fills the gap, which changes the order of the list: of four boxes, removing the
  // one at place 1 moves the one at place 3 there.
  boxes[box.place] = boxes.back();
  boxes[box.place]->place = box.place;
  boxes.pop_back();
  std::erase_if(collisions,
                [&](auto& entry) { return entry.second.volume == &box || entry.second.box == &box; });
}

void Contacts::Run() {
  Compare();
  // The hooks may disable or destroy boxes, which ends their other contacts. So look up each contact again
  // before using it.
  for (Collision& collision : toNotify) {
    auto place = collisions.find(collision.Ages());
    if (place == collisions.end()) continue;
    if (collision.isOver) {
      collisions.erase(place);
      Notify(collision, &Component::WhenSeparated);
    } else if (collision.isNew) {
      place->second.isNew = false;
      Notify(collision, &Component::WhenTouched);
    } else {
      Notify(collision, &Component::WhileTouching);
    }
  }
}

void Contacts::Compare() {
  compared = 0;
  toNotify.clear();
  volumes.clear();
  for (Box* box : boxes)
    if (box->isTrigger) volumes.push_back(box);
  // Even without volumes, earlier collisions must still be gone through, so that they can end.
  if (volumes.empty() && collisions.empty()) return;

  shapes.clear();
  for (Box* box : boxes) shapes.push_back(box->Shape());
  // Each contact counts as over until its boxes are found to overlap again below.
  for (auto& [ages, collision] : collisions) collision.isOver = true;
  for (Box* volume : volumes)
    for (std::size_t i = 0; i < boxes.size(); ++i) Compare(*volume, shapes[volume->place], i);

  for (auto& [ages, collision] : collisions) {
    vec3 way = shapes[collision.box->place].centre - shapes[collision.volume->place].centre;
    collision.distance = glm::dot(way, way);
    toNotify.push_back(collision);
  }
  std::sort(toNotify.begin(), toNotify.end(), [](const Collision& a, const Collision& b) {
    return std::tuple(a.volume->age, a.distance, a.box->age) <
           std::tuple(b.volume->age, b.distance, b.box->age);
  });
}

void Contacts::Compare(Box& volume, const BoxShape& volumeShape, std::size_t other) {
  // Volumes aged 3 and 5 give only the pair {3, 5}, since 5 skips 3.
  Box& box = *boxes[other];
  // Two trigger volumes have a single contact, which belongs to the older one.
  if (&volume.Object() == &box.Object() || (box.isTrigger && box.age < volume.age)) return;
  ++compared;
  if (!volumeShape.Overlaps(shapes[other])) return;
  // An entry that exists is left as it is, so isNew stays false while a contact goes on.
  auto [place, isNew] = collisions.try_emplace({volume.age, box.age}, Collision{&volume, &box});
  place->second.isOver = false;
}

void Contacts::Notify(const Collision& collision, void (Component::*hook)(const Contact&)) {
  auto tell = [hook](Box& own, Box& other) {
    Contact contact{other.Object(), other, own};
    std::vector<Component*> listeners = own.Object().Components();
    for (Component* listener : listeners)
      if (listener->GetLife() != Life::DEAD && own.Object().IsActive())
        CatchAndLog("a contact", [&] { (listener->*hook)(contact); });
  };
  tell(*collision.volume, *collision.box);
  tell(*collision.box, *collision.volume);
}

Contacts::Hit Contacts::Pick(const Ray& ray, float length, unsigned layers) const {
  Hit nearest;
  // This limit shrinks with each nearer hit. After a miss, the result has a null box and the full
  // length as its distance.
  nearest.distance = length;
  for (Box* box : boxes) {
    if (!(layers >> (box->Object().layer & 31) & 1u)) continue;
    std::optional<float> distance = box->Shape().DistanceAlong(ray);
    if (!distance || *distance > nearest.distance || IsLeaving(*box)) continue;
    bool isTie = nearest.box && *distance == nearest.distance;
    // The older box wins a tie, so the result doesn't depend on the order of the list.
    if (isTie && nearest.box->age < box->age) continue;
    nearest = {box, *distance};
  }
  return nearest;
}

}  // namespace qv
