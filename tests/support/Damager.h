/*
 * Produces broken variants of JSON texts, to test how code that reads them copes.
 * RepeatWithDamager makes one Damager and passes it to each round together with the round's
 * number; the round calls Damage on a text of its choice and feeds the result to the code under
 * test. All rounds draw from the same random sequence, so a round's damage depends on the rounds
 * before it.
 */
#pragma once

#include <chrono>
#include <cstdlib>
#include <nlohmann/json.hpp>

#include "platform/base/Log.h"
#include "platform/base/Random.h"
#include "platform/describe/Json.h"

namespace qv {

// JSON values that often break programs.
inline const std::vector<std::string> EXTREME_VALUES = {"null",
                                                        "true",
                                                        "0",
                                                        "-1",
                                                        "1e308",
                                                        "-1e-400",
                                                        "2147483647",
                                                        "-2147483648",
                                                        "9223372036854775807",
                                                        "18446744073709551615",
                                                        "0.5",
                                                        "\"\"",
                                                        "\"x\"",
                                                        "\"../..\"",
                                                        "\";;;\"",
                                                        "\"{}\"",
                                                        "\"[[[]]]\"",
                                                        "[]",
                                                        "{}",
                                                        "[null]",
                                                        "[[]]",
                                                        "{\"is\": \"Component\"}"};

// JSON that is nested so deeply that it overflows the stack of a recursive parser. The brackets in the first
// string are there to mislead a depth check that doesn't skip strings.
inline const std::string DEEPLY_NESTED =
    "{\"closed\": \"" + std::string(200'000, ']') + "\", \"open\": " + std::string(100'000, '[');

// Damages JSON texts: mostly their values, sometimes their characters.
class Damager {
 public:
  // The same seed and the same calls give the same damage, so a failure can be repeated.
  explicit Damager(std::uint64_t seed) : random(seed) {}

  // One call in four damages characters, which may leave invalid JSON. The others change one to
  // four values and return valid JSON. A text that can't be parsed becomes a discarded value,
  // which the first DamageValue replaces as a whole.
  std::string Damage(std::string text) {
    if (random.Range(0, 4) == 0) return DamageCharacters(std::move(text));
    Json json = Json::parse(text, nullptr, false, true);
    for (int times = random.Range(1, 5); times > 0; --times) DamageValue(json);
    // Invalid UTF-8 in a string is replaced here; the default handler would throw.
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
  }

  // Makes up to eight changes and stops once the text is empty, since Below needs an end above
  // zero.
  std::string DamageCharacters(std::string text) {
    for (int times = random.Range(1, 9); times > 0 && !text.empty(); --times) {
      const std::size_t place = Below(text.size());
      switch (random.Range(0, 4)) {
        case 0:
          text[place] = static_cast<char>(random.Range(0, 256));
          break;
        case 1:
          text.erase(place, Below(40));
          break;
        case 2:
          // Repeats a single character up to 2999 times, which gives deep nesting, long numbers or
          // long gaps. Below(5) leaves out the literal's closing zero.
          text.insert(place, std::string(Below(3000), "[{\"9 "[Below(5)]));
          break;
        default:
          text.insert(place, text.substr(Below(text.size()), Below(60)));
      }
    }
    return text;
  }

 private:
  // The end itself is never drawn, so the result is a valid index. The end must be above zero and
  // fit into an int.
  std::size_t Below(std::size_t end) {
    return static_cast<std::size_t>(random.Range(0, static_cast<int>(end)));
  }

  void DamageValue(Json& json) {
    Json* value = &json;
    // Goes one level deeper with a chance of 7 in 8, so deep values are hit often, but the root
    // can be chosen too.
    while (value->is_structured() && !value->empty() && random.Range(0, 8) > 0)
      value = &*std::next(value->begin(), static_cast<std::ptrdiff_t>(Below(value->size())));
    // Only a container with entries can lose or copy one; anything else is replaced by an extreme
    // value.
    switch (value->is_structured() && !value->empty() ? random.Range(0, 3) : 0) {
      case 0:
        *value = Json::parse(EXTREME_VALUES[Below(EXTREME_VALUES.size())]);
        break;
      case 1:
        value->erase(std::next(value->begin(), static_cast<std::ptrdiff_t>(Below(value->size()))));
        break;
      default: {
        // Source and target are drawn separately. If they are the same entry, nothing changes.
        Json copy = *std::next(value->begin(), static_cast<std::ptrdiff_t>(Below(value->size())));
        *std::next(value->begin(), static_cast<std::ptrdiff_t>(Below(value->size()))) = std::move(copy);
      }
    }
  }

  Random random;
};

// Calls the given function a hundred times with a Damager, while the log is silenced. QUORVANE_DAMAGE_SECONDS
// sets a longer duration, and a different random seed for each run.
template <class Round>
void RepeatWithDamager(Round round) {
  const LogKind printedBefore = Log::printFrom;
  Log::printFrom = static_cast<LogKind>(static_cast<int>(LogKind::ERROR) + 1);  // prints nothing at all
  using Clock = std::chrono::steady_clock;
  const char* wish = std::getenv("QUORVANE_DAMAGE_SECONDS");
  // Without the variable the end is already reached, so the count of 100 alone decides and the
  // seed is 1. With it, at least 100 rounds still run, however short the time.
  const auto end = Clock::now() + std::chrono::seconds(wish ? std::atoi(wish) : 0);
  Damager damager(wish ? static_cast<std::uint64_t>(Clock::now().time_since_epoch().count()) : 1);
  for (std::size_t number = 0; number < 100 || Clock::now() < end; ++number) round(damager, number);
  Log::printFrom = printedBefore;
}

}  // namespace qv
