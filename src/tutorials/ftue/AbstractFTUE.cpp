/*
 * Decides whether a level falls within a tweak's conditions and turns the tweak's text parameters
 * into checked values. Integer and Number both read through Text, so a missing place and a
 * malformed number end in the same kind of exception.
 */
#include "tutorials/ftue/AbstractFTUE.h"

#include <stdexcept>

#include "platform/base/ParseNumber.h"
#include "platform/base/ToLower.h"

namespace qv {

namespace {

template <class T>
T ParsedParameter(const std::string& text) {
  T value{};
  if (!ParseNumber(text, value))
    throw std::invalid_argument(Format("Invalid parameter of a tweak: expected a number, got \"{}\"", text));
  return value;
}

}  // namespace

// With no flag set, every level qualifies. A range includes both ends: 3 to 5 accepts 5 and
// rejects 6. If isOnlyOne or isUntil is set but doesn't match, a range can still accept the level.
bool AbstractFTUE::AppliesToLevel(const ValidationData& data, int level) {
  if (data.isOnlyOne && level == data.levelNumber) return true;
  if (data.isUntil && level <= data.levelNumber) return true;
  if (data.isRanged) return data.fromLevel <= level && level <= data.levelNumber;
  return !data.isUntil && !data.isOnlyOne;
}

const std::string& TweakParameters::Text(std::size_t place) const {
  if (place >= texts.size())
    throw std::invalid_argument(Format("A tweak is missing its parameter {}", place));
  return texts[place];
}

int TweakParameters::Integer(std::size_t place) const { return ParsedParameter<int>(Text(place)); }
float TweakParameters::Number(std::size_t place) const { return ParsedParameter<float>(Text(place)); }
bool TweakParameters::IsYes(std::size_t place) const {
  return place < texts.size() && ToLower(texts[place]) == "yes";
}

}  // namespace qv
