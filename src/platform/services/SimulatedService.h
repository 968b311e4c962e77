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

// Simulates an external service on this machine, such as the store or the cloud. Like a real service, it
// replies in a later frame and in the order of the requests. Tests can make it fail.
//
// Its files may be on a network share that never responds, so all work with them runs on another thread. This
// work must copy everything that it needs, and must never capture "this". Only the callback (Answer or
// Reply), which runs on the game thread, may access the game.
//
//   void Cloud::Store(Owner* caller, std::string text, Answer answer) {
//     const auto store = [folder = Folder(), text] { return folder.Write("save", text); };
//     Ask(caller, store, std::move(answer));
//   }
//
//   world.Get<Cloud>().conduct = SimulatedService::LOSES_REPLY;
class SimulatedService : public WorldSubsystem {
 public:
  enum Conduct {
    ANSWERS,
    FAILS,        // does nothing, and reports that it failed
    LOSES_REPLY,  // does the work, but reports that it failed
    NEVER_ANSWERS
  };
  using Work = std::function<bool()>;
  using Answer = std::function<void(bool succeeded)>;
  // A missing result means that the request has failed.
  template <class Result>
  using Reply = std::function<void(std::optional<Result>)>;

  // Waits briefly, so that quick work that has already started can finish.
  ~SimulatedService() override;

  // Conduct and delay apply to requests that are made after they have been set.
  Conduct conduct = ANSWERS;
  float delay = 0;  // in seconds of real time

  Phase When() const override { return Phase::INPUT; }
  void Run() override;

 protected:
  explicit SimulatedService(World& world) : world(world) {}

  // Runs `work` later on another thread, and then calls `answer` with its result. If the caller no longer
  // exists by then, the work still runs, but the callback is skipped. A service that has all its data in
  // memory passes an empty `work`, and does everything in the callback.
  void Ask(Owner* caller, Work work, Answer answer);

  // Like Ask, for work that returns a result.
  template <class Result>
  void AskFor(Owner* caller, std::function<std::optional<Result>()> work, Reply<Result> reply) {
    const auto result = std::make_shared<std::optional<Result>>();
    const auto bring = [=] { return (*result = work()).has_value(); };
    Ask(caller, bring, [=](bool succeeded) { reply(succeeded ? *result : std::nullopt); });
  }

  World& world;

 private:
  struct Request {
    Work work;
    Event<bool> onAnswered;
    Conduct conduct = ANSWERS;
    double due = 0;
    std::uint64_t frame = 0;
    bool hasBegun = false;
    std::shared_ptr<bool> succeeded;  // shared with the work, which may outlive this object
  };

  void Begin(Request& request);

  std::list<Request> requests;
  Worker worker;
};

}  // namespace qv
