#pragma once

#include <cstdint>
#include <functional>
#include <list>
#include <memory>
#include <optional>
#include <utility>

#include "platform/base/Worker.h"
#include "platform/object/World.h"

namespace qv {

// What does the job of a service of the world outside on this machine: the store, the cloud. Like the real
// one it answers in a later frame, in the order of the questions, and a test can make it misbehave.
//
// Its files may lie on a share that never answers, so the work with them is done beside the game: with copies
// of all that it needs, and never with "this". What comes out of it is taken into the game by the answer.
//
//   void Cloud::Store(Owner* asker, std::string text, Answer answer) {
//     const auto store = [folder = Folder(), text] { return folder.Write("save", text); };
//     Ask(asker, store, std::move(answer));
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
  using Work = std::function<bool()>;
  using Answer = std::function<void(bool succeeded)>;
  // An answer that is missing is a failure.
  template <class Result>
  using Reply = std::function<void(std::optional<Result>)>;

  // What is under way and quick is still done.
  ~Counterpart() override;

  // Both hold for what is asked from now on.
  Conduct conduct = ANSWERS;
  float delay = 0;  // seconds of real time

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 protected:
  explicit Counterpart(World& world) : world(world) {}

  // Does the work later, and then tells the asker how it went. It is done even if the asker has ended by
  // then. A service that finds all in the game's own memory needs no work, and does the rest in the answer.
  void Ask(Owner* asker, Work work, Answer answer);

  // The same for work that brings something back.
  template <class Result>
  void AskFor(Owner* asker, std::function<std::optional<Result>()> work, Reply<Result> reply) {
    const auto result = std::make_shared<std::optional<Result>>();
    const auto bring = [=] { return (*result = work()).has_value(); };
    Ask(asker, bring, [=](bool succeeded) { reply(succeeded ? *result : std::nullopt); });
  }

  World& world;

 private:
  struct Question {
    Work work;
    Event<bool> onAnswered;
    Conduct conduct = ANSWERS;
    double due = 0;
    std::uint64_t frame = 0;
    bool hasBegun = false;
    std::shared_ptr<bool> wentWell;  // shared with the work, which may outlive the question
  };

  void Begin(Question& question);

  std::list<Question> questions;
  Worker worker;
};

}  // namespace qv
