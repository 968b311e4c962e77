/*
 * Checks the services around the game: settings, billing, simulated requests, notifications and
 * the connection. Tests of files write them to the data folder first and then fetch the service
 * from the world, which reads them. Tests of requests send sales through a simulated store, whose
 * work runs beside the frames, and step the world until the answer arrives or is dropped.
 */
#include <atomic>
#include <cstdlib>
#include <latch>

#include "platform/base/Worker.h"
#include "platform/content/ContentFolder.h"
#include "platform/services/Billing.h"
#include "platform/services/Connection.h"
#include "platform/services/Notifications.h"
#include "platform/services/ServiceSettings.h"
#include "support/TestWorld.h"

namespace qv {
namespace {

using ServicesTest = TestWorld;

// A service whose work counts sales and can be made to hang. Ask receives the work and the
// caller's answer; the conduct and delay set on the store decide whether and when the two run.
class TestStore : public SimulatedService {
 public:
  explicit TestStore(World& world) : SimulatedService(world) {}
  void Sell(Owner* caller, Answer answer) {
    // The lambda holds its own reference to the state, so running work survives the store and is
    // not affected when a test assigns a new state.
    const auto sell = [state = state] {
      // A latch made with 0 is open from the start and does not wait. One made with 1 holds the
      // work until a test counts it down.
      state->isUnlocked.wait();
      return ++state->sold > 0;
    };
    Ask(caller, sell, std::move(answer));
  }

  struct State {
    explicit State(int locks) : isUnlocked(locks) {}
    std::latch isUnlocked;
    std::atomic<int> sold = 0;
  };
  std::shared_ptr<State> state = std::make_shared<State>(0);
};

TEST_F(ServicesTest, EnvironmentOverridesFileAndFileOverridesDefaults) {
  Files::Data().Write("services.json", R"({"probeHost": "file", "probeAddress": "file", "nonsense": "x"})");
  setenv("QUORVANE_PROBE_ADDRESS", "environment", 1);
  // The variable is removed right after this call, yet its value is still found below, so the
  // environment must be read when the settings are created.
  const ServiceSettings& settings = world.Get<ServiceSettings>();
  unsetenv("QUORVANE_PROBE_ADDRESS");
  EXPECT_TRUE(settings.Get("storePage").starts_with("https://"));
  EXPECT_EQ(settings.Get("probeHost"), "file");
  EXPECT_EQ(settings.Get("probeAddress"), "environment");
  EXPECT_THROW(settings.Get("nonsense"), std::logic_error);
}

TEST_F(ServicesTest, DamagedFileKeepsDefaultsAndLogsNoSecrets) {
  // The text lacks its closing quote and brace, so no value may be taken from it, and the error
  // must not quote it.
  Files::Data().Write("services.json", R"({"probeHost": "hunter2)");
  ExpectError("services.json is damaged");
  EXPECT_EQ(world.Get<ServiceSettings>().Get("probeHost"), "");
  for (const std::string& line : log) EXPECT_EQ(line.find("hunter2"), line.npos);
}

TEST_F(ServicesTest, SecretsRequireHttpsOrLocalAddress) {
  for (const char* address :
       {"https://a.example/", "http://127.0.0.1:80/x", "http://localhost", "http://[::1]/"})
    EXPECT_TRUE(MayCarrySecrets(address)) << address;
  // The second address merely begins like the local one. In the third, "localhost:1" is the user
  // and password before the @, and the host is a.example.
  for (const char* address :
       {"http://a.example/", "http://127.0.0.1.a.example/", "http://localhost:1@a.example", ""})
    EXPECT_FALSE(MayCarrySecrets(address)) << address;
}

TEST_F(ServicesTest, SkipsProductsWithInvalidPrice) {
  // Only "sound" has a price that counts: a quoted, positive decimal with a point. The other
  // products are dropped one by one without losing the rest of the list.
  Files::Data().Write("billing.json", R"([
    {"id": "sound", "price": "1.49"}, {"id": "bare", "price": 1.49}, {"id": "comma", "price": "1,49"},
    {"id": "none"}, {"id": "nothing", "price": "0.00"}, {"id": "word", "price": "nan"},
    {"id": "misspelled", "prise": "1.49"}])");
  SetContentFolder(Files::Data().Folder());
  ExpectError("billing.json: [");
  const std::vector<Billing::Product> shelves = world.Get<Billing>().products;
  SetContentFolder("");
  ASSERT_EQ(shelves.size(), 1u);
  EXPECT_EQ(shelves[0].formattedPrice, "P$ 1.49");
}

TEST_F(ServicesTest, SimulatedServiceCanDelayAndFail) {
  struct Case {
    SimulatedService::Conduct conduct;
    int sold;
    std::optional<bool> answer;
  };
  TestStore& store = world.Get<TestStore>();
  Owner caller;
  // LOSES_REPLY is the case in which work and answer differ: the sale is counted, but the caller
  // is told that it failed.
  for (const Case& each :
       {Case{SimulatedService::ANSWERS, 1, true}, Case{SimulatedService::FAILS, 0, false},
        Case{SimulatedService::LOSES_REPLY, 1, false}, Case{SimulatedService::NEVER_ANSWERS, 0, {}}}) {
    std::optional<bool> answer;
    // With a delay of 1 second, nothing may arrive after 0.9 seconds, and the answer must be there
    // after 1.1.
    store.state->sold = 0, store.conduct = each.conduct, store.delay = 1;
    store.Sell(&caller, [&](bool succeeded) { answer = succeeded; });
    StepSeconds(0.9f);
    EXPECT_EQ(answer, std::nullopt);
    StepSeconds(0.2f);
    EXPECT_EQ(answer, each.answer) << each.conduct;
    EXPECT_EQ(store.state->sold, each.sold) << each.conduct;
  }
}

TEST_F(ServicesTest, FinishesWorkAfterCallerIsDestroyed) {
  TestStore& store = world.Get<TestStore>();
  {
    Owner caller;
    // The caller is gone before the next step, so the answer must be dropped while the sale itself
    // still takes place.
    store.Sell(&caller, [](bool) { ADD_FAILURE(); });
  }
  Step();
  EXPECT_EQ(store.state->sold, 1);
}

TEST_F(ServicesTest, HangingWorkBlocksNeitherFramesNorShutdown) {
  Owner caller;
  std::string answers;
  const auto sellWhileLocked = [&] {
    TestStore& store = world.Get<TestStore>();
    world.clock.followsWallClock = true;
    // Must come before the sales, since each one takes its reference to the state when it is sent.
    // Both then wait for the same latch.
    store.state = std::make_shared<TestStore::State>(1);
    store.Sell(&caller, [&](bool succeeded) { answers += succeeded ? "first " : "failed "; });
    store.Sell(&caller, [&](bool) { answers += "second"; });
    Step(20);
    EXPECT_EQ(answers, "");
    return store.state;
  };
  // One count opens the latch for good, so both sales go on, and their answers must keep the order
  // of the calls.
  sellWhileLocked()->isUnlocked.count_down();
  while (!answers.ends_with("second")) Step();
  EXPECT_EQ(answers, "first second");

  answers.clear();
  // Keeps the latch reachable after Restart, so that the abandoned work can be released and end.
  // Its answers must not arrive any more.
  const auto state = sellWhileLocked();
  Restart();
  EXPECT_TRUE(Worker::HasAbandonedTasks());
  state->isUnlocked.count_down();
  while (Worker::HasAbandonedTasks()) Step();
  EXPECT_EQ(answers, "");
}

TEST_F(ServicesTest, KeepsUnreadableNotificationSchedule) {
  auto& notifications = world.Get<Notifications>();
  EXPECT_TRUE(notifications.Send({.id = 1, .title = "", .message = "Lives"}, std::chrono::hours(1)));
  Files::Data().Move("notifications.json", "kept");
  // A symbolic link to itself exists, but cannot be read.
  const auto file = Files::Data().Folder() / "notifications.json";
  std::filesystem::create_symlink(file, file);
  ExpectError("it will not be overwritten");
  EXPECT_FALSE(notifications.Send({.id = 2, .title = "", .message = "Gate"}, std::chrono::hours(1)));
  notifications.Cancel(1);
  Files::Data().Move("kept", "notifications.json");
  // Notification 1 is still scheduled, so neither the refused Send nor the Cancel changed the
  // schedule while it was unreadable.
  EXPECT_EQ(notifications.Scheduled().size(), 1u);
}

TEST_F(ServicesTest, LocalAddressesNeedNoNetwork) {
  Connection& connection = world.Get<Connection>();
  EXPECT_TRUE(connection.CanReach() && connection.CanReach("http://127.0.0.1:8000/"));
  EXPECT_FALSE(connection.CanReach("https://a.example/"));
  connection.simulatedReach = Reach::NONE;
  EXPECT_FALSE(connection.CanReach());
}

}  // namespace
}  // namespace qv
