/*
 * Compares basic engine operations with cheaper baselines: frame calls, events, waiting coroutines
 * and the copying of object trees. Each pair does the same work with and without the engine
 * feature in question, and CostsAtMost states the highest accepted ratio between the two. It
 * refers to the benchmarks by name, so a renamed function needs its string changed as well. A
 * separate benchmark checks that an idle scene allocates no memory.
 */
#include <benchmark/benchmark.h>

#include <array>
#include <memory>

#include "platform/describe/Describe.h"
#include "platform/object/World.h"
#include "platform/touch/Box.h"
#include "platform/touch/Touch.h"
#include "support/Allocations.h"
#include "support/Limits.h"

using namespace qv;

namespace {

constexpr int MANY = 10000;

// The work per call is kept tiny, so that the measured time is mostly the cost of reaching the
// component.
struct Counter : Component {
  int count = 0;
  void EachFrame() override { ++count; }
};

// ---- Frame calls ----

std::vector<Component*> MakeCounters(World& world) {
  std::vector<Component*> counters;
  for (int i = 0; i < MANY; ++i) counters.push_back(&world.NewObject("Counter").Add<Counter>());
  // One frame runs before any timing, so that work done only in a first frame stays out of the
  // results.
  world.Step();
  return counters;
}

void FrameOfComponents(benchmark::State& state) {
  World world;
  MakeCounters(world);
  for (auto _ : state) world.Step();
}
BENCHMARK(FrameOfComponents);

// Baseline for FrameOfComponents: it calls EachFrame on the same number of counters directly,
// without going through World::Step.
void LoopOfVirtualCalls(benchmark::State& state) {
  World world;
  std::vector<Component*> counters = MakeCounters(world);
  for (auto _ : state)
    for (Component* counter : counters) counter->EachFrame();
}
BENCHMARK(LoopOfVirtualCalls);

CostsAtMost frame(3, "FrameOfComponents", "LoopOfVirtualCalls");

// ---- Events ----

void EventWithTenListeners(benchmark::State& state) {
  Owner listener;
  Event<int> onHit;
  int hits = 0;
  for (int i = 0; i < 10; ++i) onHit.Subscribe(&listener, [&hits](int damage) { hits += damage; });
  for (auto _ : state) {
    onHit(1);
    // Keeps the compiler from dropping the additions, whose sum is not used otherwise.
    benchmark::DoNotOptimize(hits);
  }
}
BENCHMARK(EventWithTenListeners);

void TenFunctionCalls(benchmark::State& state) {
  int hits = 0;
  // The baseline also uses std::function, so both sides pay for an indirect call and the ratio
  // shows what Event adds to it.
  std::array<std::function<void(int)>, 10> listeners;
  for (auto& listener : listeners) listener = [&hits](int damage) { hits += damage; };
  for (auto _ : state) {
    for (auto& listener : listeners) listener(1);
    benchmark::DoNotOptimize(hits);
  }
}
BENCHMARK(TenFunctionCalls);

CostsAtMost raise(4, "EventWithTenListeners", "TenFunctionCalls");

// ---- Coroutines ----

Routine Sleep() { co_await Seconds(1e9f); }

// Each routine sleeps for 1e9 seconds of game time, so none is due during the run. The host has
// one Counter, as in EmptyFrame, which leaves the 10000 waiting routines as the difference.
void FrameWithWaitingRoutines(benchmark::State& state) {
  World world;
  Component& host = world.NewObject("Host").Add<Counter>();
  for (int i = 0; i < MANY; ++i) host.Start(Sleep());
  for (auto _ : state) world.Step();
}
BENCHMARK(FrameWithWaitingRoutines);

void EmptyFrame(benchmark::State& state) {
  World world;
  world.NewObject("Host").Add<Counter>();
  for (auto _ : state) world.Step();
}
BENCHMARK(EmptyFrame);

// All waiting routines together may add at most half of the cost of an empty frame.
CostsAtMost waiting(1.5, "FrameWithWaitingRoutines", "EmptyFrame");

// ---- Idle board ----

void RestingBoard(benchmark::State& state) {
  World world;
  world.Get<Touch>();
  for (int i = 0; i < 81; ++i) {
    SceneObject& cell = world.NewObject("Cell");
    cell.Add<Box>();
    SceneObject& tile = world.NewObject("Tile", &cell);
    tile.Add<Box>();
    tile.Add<Counter>().Start(Sleep());
  }
  // These frames let allocations from the set-up happen before the count is taken.
  for (int i = 0; i < 3; ++i) world.Step();
  long before = CountAllocations();
  for (auto _ : state) world.Step();
  // The count spans all iterations, so a single allocation in any one frame is enough to fail.
  if (CountAllocations() > before) Fail(state, "an idle scene allocates memory");
}
BENCHMARK(RestingBoard);

// ---- Templates ----

struct Details : Component {
  // PlainDetails repeats these four fields. A field added to only one of the two structs would
  // make the comparison uneven.
  static void Describe(ClassDescription& is) {
    is.Named("Details");
    is.Field("kind", &Details::kind);
    is.Field("strength", &Details::strength);
    is.Field("color", &Details::color);
    is.Field("sound", &Details::sound);
  }
  int kind = 1;
  float strength = 2;
  Color color{1, 0, 0, 1};
  // At 24 characters, the text is too long for the inline buffer of the common standard libraries,
  // so each copy of the string has to allocate, here and in PlainDetails.
  std::string sound = "a_longer_name_of_a_sound";
};

// PlainDetails and PlainObject store the data of Details and SceneObject in plain C++ structs, as a baseline
// without the engine.
struct PlainDetails {
  virtual ~PlainDetails() = default;
  // Copies through the base pointer, so that each detail costs a virtual call and an allocation of
  // its own.
  virtual std::unique_ptr<PlainDetails> Copy() const { return std::make_unique<PlainDetails>(*this); }
  bool enabled = true;
  int kind = 1;
  float strength = 2;
  Color color{1, 0, 0, 1};
  std::string sound = "a_longer_name_of_a_sound";
};

struct PlainObject {
  std::string name = "Object", tag;
  int layer = 0;
  bool active = true;
  vec3 position{0}, scale{1};
  quat rotation{1, 0, 0, 0};
  mat4 matrix{1};
  PlainObject* parent = nullptr;
  std::vector<std::unique_ptr<PlainDetails>> details;
  std::vector<std::unique_ptr<PlainObject>> children;

  PlainObject() = default;
  // Written by hand because vectors of unique_ptr cannot be copied. It copies the whole tree
  // recursively. The parent is not copied: it stays null in the topmost copy, and the loop over
  // the children points each of them to its new parent instead of the old one.
  PlainObject(const PlainObject& other)
      : name(other.name),
        tag(other.tag),
        layer(other.layer),
        active(other.active),
        position(other.position),
        scale(other.scale),
        rotation(other.rotation),
        matrix(other.matrix) {
    details.reserve(other.details.size());
    for (auto& detail : other.details) details.push_back(detail->Copy());
    children.reserve(other.children.size());
    for (auto& child : other.children) {
      children.push_back(std::make_unique<PlainObject>(*child));
      children.back()->parent = this;
    }
  }
};

// With these numbers, a tree has 1 + 4 = 5 objects and 5 * 3 = 15 components, on both sides of the
// comparison.
constexpr int CHILDREN = 4;
constexpr int COMPONENTS = 3;
constexpr int COPIES = 500;  // per batch; destroying them is not timed

void InstantiateTemplate(benchmark::State& state) {
  SceneObject model("Object");
  for (int i = 0; i < COMPONENTS; ++i) model.Add<Details>();
  auto world = std::make_unique<World>();
  for (int c = 0; c < CHILDREN; ++c) {
    SceneObject& child = world->NewObject("Object", &model);
    for (int i = 0; i < COMPONENTS; ++i) child.Add<Details>();
  }
  // Each pass counts as 500 iterations, so the reported time is that of one copy. The inner loop
  // must therefore make exactly COPIES copies.
  while (state.KeepRunningBatch(COPIES)) {
    for (int i = 0; i < COPIES; ++i) world->Instantiate(model);
    state.PauseTiming();
    world.reset();
    // A new world for each batch keeps the copies from piling up, which could make later batches
    // slower than earlier ones.
    world = std::make_unique<World>();
    state.ResumeTiming();
  }
}
BENCHMARK(InstantiateTemplate);

void CopyPlainTree(benchmark::State& state) {
  PlainObject model;
  for (int c = 0; c < CHILDREN; ++c) model.children.push_back(std::make_unique<PlainObject>());
  // The children must exist by now, because this loop gives details to them as well as to the
  // root.
  for (int i = 0; i < COMPONENTS; ++i) {
    model.details.push_back(std::make_unique<PlainDetails>());
    for (auto& child : model.children) child->details.push_back(std::make_unique<PlainDetails>());
  }
  std::vector<std::unique_ptr<PlainObject>> copies;
  while (state.KeepRunningBatch(COPIES)) {
    for (int i = 0; i < COPIES; ++i) copies.push_back(std::make_unique<PlainObject>(model));
    state.PauseTiming();
    // Clearing keeps the capacity of the vector, so only the first batch pays for its growth.
    copies.clear();
    state.ResumeTiming();
  }
}
BENCHMARK(CopyPlainTree);

CostsAtMost instantiate(5, "InstantiateTemplate", "CopyPlainTree");

}  // namespace
