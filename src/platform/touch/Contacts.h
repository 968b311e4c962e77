#pragma once

#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "platform/object/World.h"
#include "platform/touch/Box.h"

namespace qv {

// Detects contacts between trigger volumes and boxes, and finds what a ray hits.
//
// In each physics step, every trigger volume is compared with every other box. The first step of a contact
// calls WhenTouched on the components of both objects, the volume's first. Later steps call WhileTouching,
// and the end of the contact calls WhenSeparated. The contacts of the oldest volume come first, sorted by the
// distance of their boxes, then by age. If a box is disabled or destroyed, its contacts end without
// WhenSeparated. When it is enabled again, they start again with WhenTouched.
class Contacts : public WorldSubsystem {
 public:
  explicit Contacts(World&) {}

  Phase When() const override { return Phase::CONTACTS; }
  void Run() override;

  struct Hit {
    Box* box = nullptr;
    float distance = 0;
    explicit operator bool() const { return box != nullptr; }
  };

  // Returns the nearest box that the ray hits within this length, on these render layers (a bit mask).
  Hit Pick(const Ray& ray, float length = 1e6f, unsigned layers = ~0u) const;

  // The number of pairs that were compared in the last step.
  int ComparedPairs() const { return compared; }

 private:
  friend class Box;
  using Pair = std::pair<unsigned, unsigned>;  // the ages of a volume and of a box

  struct Collision {
    Box* volume;
    Box* box;
    bool isNew = true;
    bool isOver = false;
    float distance = 0;
    Pair Ages() const { return {volume->age, box->age}; }
  };

  void Add(Box& box);
  void Remove(Box& box);
  void Compare();
  void Compare(Box& volume, const BoxShape& volumeShape, std::size_t other);
  static void Notify(const Collision& collision, void (Component::*hook)(const Contact&));

  std::vector<Box*> boxes;
  std::map<Pair, Collision> collisions;
  unsigned lastAge = 0;
  int compared = 0;

  // Kept between steps, so that a scene at rest doesn't allocate memory.
  std::vector<Box*> volumes;
  std::vector<BoxShape> shapes;
  std::vector<Collision> toNotify;
};

}  // namespace qv
