#pragma once

#include <cstdint>
#include <functional>
#include <list>

#include "platform/object/World.h"

namespace qv {

// What does the job of a service of the world outside on this machine: the store, the cloud. Like the real
// one it answers in a later frame, in the order of the questions, and a test can make it misbehave.
//
//   void Cloud::Store(Owner* asker, std::string text, Answer answer) {
//     Ask(asker, [=, this] { return folder.Write("save", text); }, std::move(answer));
//   }
//
//   world.Get<Cloud>().conduct = Counterpart::BREAKS_OFF;
class Counterpart : public WorldPart {
 public:
  enum Conduct {
    ANSWERS,
    REFUSES,     // does nothing, and says so
    BREAKS_OFF,  // does the work, but the asker hears that it failed
    NEVER_ANSWERS
  };
  using Answer = std::function<void(bool succeeded)>;

  // Both hold for what is asked from now on.
  Conduct conduct = ANSWERS;
  float delay = 0;  // seconds of real time

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 protected:
  explicit Counterpart(World& world) : world(world) {}

  // Does the work later, and tells the asker how it went. It is done even if the asker has ended by then.
  void Ask(Owner* asker, std::function<bool()> work, Answer answer);

  World& world;

 private:
  struct Question {
    std::function<bool()> work;
    Event<bool> onAnswered;
    Conduct conduct = ANSWERS;
    double due = 0;
    std::uint64_t frame = 0;
  };

  std::list<Question> questions;
};

}  // namespace qv
