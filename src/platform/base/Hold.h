#pragma once

#include <string>
#include <utility>

#include "platform/base/Event.h"
#include "platform/base/Owner.h"

namespace qv {

class Hold;
class HoldToken;

// A counted lock: several parts of the game can block the same thing at the same time, such as the player's
// input or the next reshuffle. It is unlocked again when the last Hold has been released.
class HoldCounter {
 public:
  explicit HoldCounter(std::string name) : name(std::move(name)) {}
  HoldCounter(const HoldCounter&) = delete;
  HoldCounter& operator=(const HoldCounter&) = delete;
  ~HoldCounter();

  bool IsHeld() const { return count > 0; }
  int Count() const { return count; }
  const std::string& Name() const { return name; }

  // Lists the owners of all holds for the log and for tests, such as "input: Cage, Tutorial".
  std::string Holders() const;

  // Raised with true when the first hold is taken, and with false when the last one is released.
  Event<bool> onChanged;

 private:
  friend class Hold;
  friend class HoldToken;
  std::string name;
  int count = 0;
  HoldToken* first = nullptr;
};

// Keeps a counter locked until this object or its holder is destroyed, whichever comes first. Call Release to
// unlock it earlier. Moving this object transfers the lock.
class [[nodiscard]] Hold {
 public:
  Hold() = default;
  Hold(HoldCounter& counter, Owner* holder);
  Hold(Hold&& other) noexcept;
  Hold& operator=(Hold&& other) noexcept;
  ~Hold() { Release(); }

  // Releases the lock now. Does nothing if it has already been released.
  void Release();

  bool IsHolding() const { return token != nullptr; }

 private:
  friend class HoldToken;
  HoldToken* token = nullptr;
};

}  // namespace qv
