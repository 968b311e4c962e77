#include "platform/base/Hold.h"

namespace qv {

// The entry for one hold in the lists of its counter and its holder. Separate from Hold, because a Hold can
// be moved.
class HoldToken final : public Owned {
 public:
  HoldToken(HoldCounter& counter, Owner& holder, Hold& hold) : counter(&counter), hold(&hold) {
    JoinOwner(holder);
    HoldToken** end = &counter.first;
    while (*end) end = &(*end)->next;
    *end = this;
    ++counter.count;
  }

  ~HoldToken() override {
    hold->token = nullptr;
    LeaveOwner();
    if (!counter) return;
    HoldToken** place = &counter->first;
    while (*place != this) place = &(*place)->next;
    *place = next;
    if (--counter->count == 0) counter->onChanged(false);
  }

  void EndWithOwner() override { delete this; }

  HoldCounter* counter;
  Hold* hold;
  HoldToken* next = nullptr;
};

HoldCounter::~HoldCounter() {
  for (HoldToken* token = first; token; token = token->next) token->counter = nullptr;
}

std::string HoldCounter::Holders() const {
  std::string text = name + ":";
  for (HoldToken* token = first; token; token = token->next)
    text.append(token == first ? " " : ", ").append(token->GetOwner()->OwnerName());
  return text;
}

Hold::Hold(HoldCounter& counter, Owner* holder) {
  if (holder->HasEnded()) return;
  token = new HoldToken(counter, *holder, *this);
  // Must come last, because a listener may end the holder, which also ends this hold.
  if (counter.count == 1) counter.onChanged(true);
}

Hold::Hold(Hold&& other) noexcept : token(std::exchange(other.token, nullptr)) {
  if (token) token->hold = this;
}

Hold& Hold::operator=(Hold&& other) noexcept {
  if (this == &other) return *this;
  Release();
  token = std::exchange(other.token, nullptr);
  if (token) token->hold = this;
  return *this;
}

void Hold::Release() { delete token; }

}  // namespace qv
