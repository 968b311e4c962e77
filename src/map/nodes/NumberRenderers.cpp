/*
 * Draws short numbers by giving each digit its own sprite renderer. SetValue stores the text and
 * calls the Draw of the subclass, which splits the text into groups of digits and passes each
 * group to Show with its places. An empty group hides its places, and this is how the subclasses
 * clear what they don't need.
 */
#include "map/nodes/NumberRenderers.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/draw/SpriteRenderer.h"

namespace qv {

void DigitsRenderer::Describe(ClassDescription& is) {
  is.Field("levelNumbers", &DigitsRenderer::levelNumbers);
  is.Field("m_value", &DigitsRenderer::m_value);
}

void DigitsRenderer::SetValue(std::string value) {
  m_value = std::move(value);
  Draw();
}

void DigitsRenderer::Show(std::string_view digits, std::initializer_list<Ref<SpriteRenderer>> places) const {
  std::size_t index = 0;
  for (const Ref<SpriteRenderer>& place : places) {
    const bool isUsed = index < digits.size();
    // The text "42" gives the indices 4 and 2. A character below '0' wraps to a huge index, so it
    // fails the range check below and gets no sprite.
    const auto digit = isUsed ? static_cast<std::size_t>(digits[index] - '0') : 0;
    ++index;
    // The index has already moved on, so a place that isn't assigned still uses up its digit.
    if (!place) continue;
    place->Object().SetActive(isUsed);
    if (isUsed) place->sprite = digit < levelNumbers.size() ? levelNumbers[digit] : nullptr;
  }
}

void NumberRenderer::Describe(ClassDescription& is) {
  is.Extends<DigitsRenderer>();
  is.Named("NumberRenderer");
  is.Field("levelSingleDecimal", &NumberRenderer::levelSingleDecimal);
  is.Field("levelDoubleFirstDecimal", &NumberRenderer::levelDoubleFirstDecimal);
  is.Field("levelDoubleSecondDecimal", &NumberRenderer::levelDoubleSecondDecimal);
  is.Field("levelTripleFirstDecimal", &NumberRenderer::levelTripleFirstDecimal);
  is.Field("levelTripleSecondDecimal", &NumberRenderer::levelTripleSecondDecimal);
  is.Field("levelTripleThirdDecimal", &NumberRenderer::levelTripleThirdDecimal);
}

void NumberRenderer::Draw() {
  if (m_value.size() > 3) return;
  // Each length has its own set of places. For "42" only the middle call gets the text; the other
  // two get an empty one and hide their digits. An empty value hides all three sets.
  const auto ofLength = [this](std::size_t length) { return m_value.size() == length ? m_value : ""; };
  Show(ofLength(1), {levelSingleDecimal});
  Show(ofLength(2), {levelDoubleFirstDecimal, levelDoubleSecondDecimal});
  Show(ofLength(3), {levelTripleFirstDecimal, levelTripleSecondDecimal, levelTripleThirdDecimal});
}

void NumberProgressRenderer::Describe(ClassDescription& is) {
  is.Extends<DigitsRenderer>();
  is.Named("NumberProgressRenderer");
  is.Field("levelProgressFirstDecimal", &NumberProgressRenderer::levelProgressFirstDecimal);
  is.Field("levelProgressSecondDecimal", &NumberProgressRenderer::levelProgressSecondDecimal);
  is.Field("levelSeparator", &NumberProgressRenderer::levelSeparator);
  is.Field("levelTargetFirstDecimal", &NumberProgressRenderer::levelTargetFirstDecimal);
  is.Field("levelTargetSecondDecimal", &NumberProgressRenderer::levelTargetSecondDecimal);
}

void NumberProgressRenderer::Draw() {
  const std::string_view value = m_value;
  // "3/20" is split into "3" and "20"; a backslash also works as the separator. Each part has two
  // places, so further digits are not shown.
  std::size_t line = value.find('/');
  if (line == value.npos) line = value.find('\\');
  Show(value.substr(0, line), {levelProgressFirstDecimal, levelProgressSecondDecimal});
  // An empty value clears the target as well. A value without a separator changes only the
  // progress digits.
  if (line != value.npos || value.empty())
    Show(value.empty() ? value : value.substr(line + 1), {levelTargetFirstDecimal, levelTargetSecondDecimal});
}

}  // namespace qv
