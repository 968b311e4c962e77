#pragma once

#include <cstdint>
#include <map>
#include <utility>
#include <vector>

#include "platform/object/World.h"
#include "platform/touch/Box.h"

namespace qv {

// Knows all boxes at work, lets trigger volumes meet them, and finds what a ray hits.
//
// In each physics step every volume is compared with every other box. The first step of a meeting calls
// WhenTouched on the components of both objects, the volume's first, the later ones WhileTouching, and
// parting WhenParted. The oldest volume comes first, and of its boxes the nearest, then the older. A box that
// is switched off or destroyed is forgotten without parting, and if it comes back it is met anew.
class Contacts : public WorldPart {
 public:
  explicit Contacts(World&) {}

  Phase When() const override { return Phase::CONTACTS; }
  void Run() override;

  struct Hit {
    Box* box = nullptr;
    float distance = 0;
    explicit operator bool() const { return box != nullptr; }
  };

  // The nearest box that the ray hits within this length, if its object is on one of these render layers.
  Hit Pick(const Ray& ray, float length = 1e6f, unsigned layers = ~0u) const;

  // How many pairs were compared in the last step.
  int ComparedPairs() const { return compared; }

 private:
  friend class Box;
  using Pair = std::pair<unsigned, unsigned>;  // the ages of a volume and of a box

  struct Meeting {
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
  static void Tell(const Meeting& meeting, void (Component::*hook)(const Contact&));

  std::vector<Box*> boxes;
  std::map<Pair, Meeting> meetings;
  unsigned lastAge = 0;
  int compared = 0;

  // Kept from step to step, so that a resting scene needs no memory.
  std::vector<Box*> volumes;
  std::vector<BoxShape> shapes;
  std::vector<Meeting> toTell;
};

}  // namespace qv
