#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "platform/base/Log.h"
#include "platform/base/Owner.h"
#include "platform/routine/WaitList.h"

namespace qv {

// One subscription in an event's list of listeners.
class SubscriptionEntry : public Owned {
 public:
  void EndWithOwner() override { End(); }
  void End() {
    if (ended) return;
    ended = true;
    LeaveOwner();
    if (list) --list->living, list->untidy = true;
  }
  bool HasEnded() const { return ended; }

  // The part of an event's listener list that doesn't depend on the types of the event's arguments.
  struct List {
    int living = 0;
    int raising = 0;
    bool untidy = false;
  };

 protected:
  friend class Subscription;

  List* list = nullptr;
  bool ended = false;

  // Subscriptions hold weak pointers to this, which expire when the entry is deleted.
  std::shared_ptr<SubscriptionEntry*> self;
};

// A handle to one subscription, for unsubscribing before the listener is destroyed. End does nothing if the
// subscription has already ended.
class Subscription {
 public:
  Subscription() = default;
  explicit Subscription(SubscriptionEntry& entry) {
    if (!entry.self) entry.self = std::make_shared<SubscriptionEntry*>(&entry);
    named = entry.self;
  }
  void End() {
    if (auto entry = named.lock()) (*entry)->End();
    named.reset();
  }

 private:
  std::weak_ptr<SubscriptionEntry*> named;
};

// An event that calls its listeners in the order in which they subscribed. Raising it calls the listeners
// that are subscribed at the start, except those that unsubscribe before their turn. An exception in one
// listener doesn't stop the others from being called. Routines can await an event: they resume after the
// listeners have been called. If the component that contains the event is destroyed first, co_await returns
// false.
//
//   onHit.Subscribe(this, &Cage::HandleOnHit);     // ends with the cage
//   onHit(damage);                                 // raises it
template <class... Args>
class Event {
 public:
  using Handler = std::function<void(Args...)>;

  Event() = default;
  Event(const Event&) {}  // a copied object starts without listeners
  Event& operator=(const Event&) { return *this; }
  ~Event() {
    if (!entries) return;
    for (Entry* entry : entries->all) entry->Detach();
    if (entries->raising)
      entries->orphaned = true;
    else
      delete entries;
  }

  // Calls the handler each time the event is raised, until the listener is destroyed.
  Subscription Subscribe(Owner* listener, Handler handler) { return Add(*listener, std::move(handler), {}); }

  // Subscribes a method of the listener. To unsubscribe, pass the same arguments to Unsubscribe.
  template <class Listener, class Class, class Result>
  Subscription Subscribe(Listener* listener, Result (Class::*method)(Args...)) {
    Class* target = listener;
    return Add(
        *listener, [target, method](Args... args) { (target->*method)(args...); }, Identity(target, method));
  }

  // Removes the oldest subscription of this method. Does nothing if there is none.
  template <class Listener, class Class, class Result>
  void Unsubscribe(Listener* listener, Result (Class::*method)(Args...)) {
    if (!entries) return;
    Class* target = listener;
    std::vector<char> identity = Identity(target, method);
    for (Entry* entry : entries->all) {
      if (entry->HasEnded() || entry->identity != identity) continue;
      entry->End();
      return;
    }
  }

  void operator()(Args... args) { Raise(args...); }

  void Raise(Args... args) {
    // Take out the waiting routines first: a routine that starts waiting while the listeners are called must
    // not resume until the event is raised again.
    WaitList reached;
    if (waiting) reached.Append(*waiting);
    if (entries && entries->living > 0) {
      Entries* list = entries;  // stays valid even if a handler destroys this event
      ++list->raising;
      for (std::size_t i = 0, count = list->all.size(); i < count; ++i) {
        Entry* entry = list->all[i];
        if (entry->HasEnded()) continue;
        try {
          entry->call(args...);
        } catch (...) {
          LogCaught("a listener");
        }
      }
      --list->raising;
      if (list->orphaned) {
        if (list->raising == 0) delete list;
        return;
      }
      list->Tidy();
    }
    if (!reached.IsEmpty()) reached.Finish();
  }

  bool HasListeners() const { return entries && entries->living > 0; }
  int ListenerCount() const { return entries ? entries->living : 0; }

  // Called by co_await. Resumes the routine the next time the event is raised.
  bool BeginWait(RunningRoutine& routine) {
    if (!waiting) waiting = std::make_unique<MemberWaitList>(this);
    waiting->Add(routine);
    return true;
  }

 private:
  struct Entries;

  struct Entry final : SubscriptionEntry {
    Handler call;
    std::vector<char> identity;
    Entry(Entries& entries, Handler call, std::vector<char> identity)
        : call(std::move(call)), identity(std::move(identity)) {
      list = &entries;
    }
    void Detach() {
      End();
      list = nullptr;
    }
  };

  struct Entries : SubscriptionEntry::List {
    std::vector<Entry*> all;
    bool orphaned = false;
    ~Entries() {
      for (Entry* entry : all) delete entry;
    }
    void Tidy() {
      if (!untidy || raising) return;
      untidy = false;
      std::vector<Entry*> ended;
      std::erase_if(all, [&](Entry* entry) {
        if (entry->HasEnded()) ended.push_back(entry);
        return entry->HasEnded();
      });
      for (Entry* entry : ended) delete entry;
    }
  };

  Subscription Add(Owner& listener, Handler handler, std::vector<char> identity) {
    if (listener.HasEnded()) return {};
    if (!entries) entries = new Entries;
    entries->Tidy();
    auto* entry = new Entry(*entries, std::move(handler), std::move(identity));
    entries->all.push_back(entry);
    ++entries->living;
    entry->JoinOwner(listener);
    return Subscription(*entry);
  }

  // Returns the target and the method as bytes, so that subscriptions can be compared.
  template <class Class, class Method>
  static std::vector<char> Identity(Class* target, Method method) {
    std::vector<char> bytes(sizeof(target) + sizeof(method));
    std::copy_n(reinterpret_cast<const char*>(&target), sizeof(target), bytes.begin());
    std::copy_n(reinterpret_cast<const char*>(&method), sizeof(method), bytes.begin() + sizeof(target));
    return bytes;
  }

  Entries* entries = nullptr;
  std::unique_ptr<MemberWaitList> waiting;
};

}  // namespace qv
