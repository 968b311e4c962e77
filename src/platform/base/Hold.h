#pragma once

#include <string>
#include <utility>

#include "platform/base/Event.h"
#include "platform/base/Owner.h"

namespace qv {

class Hold;
class HoldToken;

// Something that several parts can keep back at once, such as the player's input or the next reshuffle. It is
// free again when the last of them has given back its Hold.
class HoldCounter {
 public:
  explicit HoldCounter(std::string name) : name(std::move(name)) {}
  HoldCounter(const HoldCounter&) = delete;
  HoldCounter& operator=(const HoldCounter&) = delete;
  ~HoldCounter();

  bool IsHeld() const { return count > 0; }
  int Count() const { return count; }
  const std::string& Name() const { return name; }

  // Who holds it, for the log and for tests: "input: Cage, Tutorial".
  std::string Holders() const;

  // True when the first hold is taken, false when the last is given back.
  Event<bool> onChanged;

 private:
  friend class Hold;
  friend class HoldToken;
  std::string name;
  int count = 0;
  HoldToken* first = nullptr;
};

// Keeps a counter held for as long as it lives, at most until its holder ends. Move it to hand the hold on,
// or give it back early.
class [[nodiscard]] Hold {
 public:
  Hold() = default;
  Hold(HoldCounter& counter, Owner* holder);
  Hold(Hold&& other) noexcept;
  Hold& operator=(Hold&& other) noexcept;
  ~Hold() { GiveBack(); }

  // Ends this hold now. Harmless if it is not holding.
  void GiveBack();

  bool IsHolding() const { return token != nullptr; }

 private:
  friend class HoldToken;
  HoldToken* token = nullptr;
};

}  // namespace qv
