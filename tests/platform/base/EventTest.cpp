/*
 * Tests events, whose listeners belong to an Owner, and holds, which count how many parties
 * currently keep something held. The event tests write a letter or text per call into one string,
 * so that a single comparison shows both who was called and in which order. They change the
 * listeners, raise again, throw or destroy the event while a raise is running. The hold tests
 * listen to the counter's change event, which is raised when the first hold begins and when the
 * last one ends.
 */
#include "platform/Probe.h"
#include "platform/base/Hold.h"

using namespace qv;

namespace {

class EventTest : public ProbeTest {
 protected:
  Event<> onHit;
  std::string calls;
  Owner first, second, third;
  void Listen(
      Owner& owner, char name, std::function<void()> more = [] {}) {
    // The name is noted before the extra action runs, so a listener that throws or raises again
    // still leaves its letter, and the letters show the order in which calls began.
    onHit.Subscribe(&owner, [this, name, more] {
      calls += name;
      more();
    });
  }
  // Also empties the record, so that the next check sees only the calls made since this one.
  std::string Calls() { return std::exchange(calls, {}); }
};

// A listener that is removed during a raise is skipped at once. A new one is first called by the next raise.
TEST_F(EventTest, RaiseSkipsRemovedAndNewListeners) {
  // The first raise calls a, which removes b and adds d, and then c: "ac". In the second raise the
  // third owner already has a listener, so d is not added twice: "acd".
  Listen(first, 'a', [this] {
    second.EndAllOwned();
    if (third.OwnsNothing()) Listen(third, 'd');
  });
  Listen(second, 'b');
  Listen(first, 'c');
  onHit();
  EXPECT_EQ(Calls(), "ac");
  onHit();
  EXPECT_EQ(Calls(), "acd");
  EXPECT_EQ(onHit.ListenerCount(), 3);
}

TEST_F(EventTest, SupportsNestedRaises) {
  int depth = 0;
  // The first listener raises twice more before anyone else is called, which gives "aaa". The
  // innermost raise has then removed b, so each of the three raises continues with c as it
  // unwinds.
  Listen(first, 'a', [&] {
    if (++depth < 3)
      onHit();
    else
      second.EndAllOwned();
  });
  Listen(second, 'b');
  Listen(third, 'c');
  onHit();
  EXPECT_EQ(Calls(), "aaaccc");
}

TEST_F(EventTest, CanBeDestroyedDuringRaise) {
  auto event = std::make_unique<Event<std::string>>();
  auto listen = [&](Owner& owner, auto handler) { event->Subscribe(&owner, handler); };
  // The outer raise enters the inner one before it adds its own text. The inner raise adds "inner"
  // here and once more in the second listener. Then control returns here to add "outer", and
  // neither raise goes on to the third listener.
  listen(first, [&](const std::string& text) {
    if (text == "outer") (*event)("inner");
    calls += text;
  });
  listen(second, [&](const std::string& text) {
    // This destroys the event while two of its raises are running. The handler uses its captures
    // and the text afterwards, so both must live until the raise has returned.
    event.reset();
    calls += text;
  });
  listen(third, [&](const std::string&) { calls += "?"; });
  (*event)("outer");
  EXPECT_EQ(Calls(), "innerinnerouter");
  EXPECT_TRUE(first.OwnsNothing() && second.OwnsNothing() && third.OwnsNothing());
}

TEST_F(EventTest, ErrorInOneListenerDoesNotStopOthers) {
  ExpectError("broken listener");
  Listen(first, 'a', [] { throw std::runtime_error("broken listener"); });
  Listen(second, 'b');
  onHit();
  EXPECT_EQ(Calls(), "ab");
}

TEST_F(EventTest, MethodsCanBeUnsubscribed) {
  struct Counter : Owner {
    int hits = 0;
    void HandleOnHit() { ++hits; }
  } counter;
  // The same method is subscribed twice on purpose. Removing one leaves a single hit, and the
  // third removal below finds nothing and must do no harm.
  onHit.Subscribe(&counter, &Counter::HandleOnHit);
  onHit.Subscribe(&counter, &Counter::HandleOnHit);
  onHit.Unsubscribe(&counter, &Counter::HandleOnHit);
  onHit();
  EXPECT_EQ(counter.hits, 1) << "each call must remove only one subscription";
  onHit.Unsubscribe(&counter, &Counter::HandleOnHit);
  onHit.Unsubscribe(&counter, &Counter::HandleOnHit);
  onHit();
  EXPECT_EQ(counter.hits, 1);

  Subscription named = onHit.Subscribe(&first, [this] { calls += 'a'; });
  // A copy stands for the same subscription. Ending it again, through either object, must have no
  // effect.
  Subscription same = named;
  named.End();
  named.End();
  onHit();
  same.End();
  EXPECT_EQ(Calls(), "");
}

TEST_F(EventTest, SubscriptionEndsWithListener) {
  Probe& tile = Make("Tile");
  // The listener destroys its own owner while it is being called. It is gone by the second raise,
  // so only the other listener is left to be counted.
  onHit.Subscribe(&tile, [&tile] { tile.Object().DestroyNow(); });
  Listen(first, 'a');
  onHit();
  onHit();
  EXPECT_EQ(Calls(), "aa");
  EXPECT_EQ(onHit.ListenerCount(), 1);
}

TEST(Hold, KeepsCounterHeldUntilLastRelease) {
  HoldCounter input("input");
  Owner window;
  std::vector<bool> changes;
  input.onChanged.Subscribe(&window, [&](bool held) { changes.push_back(held); });
  {
    Hold one(input, &window);
    Hold two(input, &window);
    // Moving passes a hold on without changing the count. After the next assignment, "moved" has
    // the first hold and "one" the second, so the count is 2. Assigning "moved" to "one" releases
    // the second hold, which leaves 1.
    Hold moved = std::move(one);
    EXPECT_FALSE(one.IsHolding());
    one = std::move(two);
    EXPECT_EQ(input.Count(), 2);
    EXPECT_EQ(input.Holders(), "input: somebody, somebody");
    one = std::move(moved);
    EXPECT_EQ(input.Count(), 1);
    one.Release();
    one.Release();
    EXPECT_FALSE(input.IsHeld());
    // The counter was free again, so this hold reports true, and the end of the block reports
    // false.
    one = Hold(input, &window);
  }
  EXPECT_EQ(changes, (std::vector<bool>{true, false, true, false}));
}

TEST(Hold, EndsWithHolderAndSurvivesCounter) {
  auto holder = std::make_unique<Owner>();
  auto input = std::make_unique<HoldCounter>("input");
  Owner listener;
  // A listener may end everything that the holder owns, even while the hold is still being created.
  input->onChanged.Subscribe(&listener, [&](bool held) {
    holder->EndAllOwned();
    (void)held;
  });
  Hold hold(*input, holder.get());
  EXPECT_FALSE(hold.IsHolding());
  EXPECT_FALSE(input->IsHeld());
  // Without this, the listener would end the next hold at once, and destroying the holder would
  // prove nothing.
  listener.EndAllOwned();
  hold = Hold(*input, holder.get());
  holder.reset();
  EXPECT_FALSE(input->IsHeld());
  // This hold outlives its counter, so releasing it must not touch the destroyed counter.
  Hold late(*input, &listener);
  input.reset();
  late.Release();
}

}  // namespace
