/*
 * Turns a text with tags into spans that carry the formatting at their place. TagReader goes
 * through the text once: plain text is appended to the current span, an opening tag saves the
 * current look on a stack and changes it, and the matching closing tag brings the saved look back.
 * A new text span only begins when text follows a change, so an empty pair of tags leaves nothing
 * behind.
 */
#include "platform/text/RichText.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "platform/base/ParseNumber.h"

namespace qv {

namespace {

constexpr std::pair<std::string_view, unsigned> NAMED_COLORS[] = {
    {"white", 0xffffff},  {"black", 0x000000},  {"grey", 0x808080},   {"red", 0xff5a6a},
    {"green", 0x4be98c},  {"blue", 0x4fa8ff},   {"cyan", 0x8fe9ff},   {"magenta", 0xff6ee0},
    {"yellow", 0xffe066}, {"orange", 0xffa63d}, {"purple", 0xb06bff},
};

// Parses "#rrggbb", "#rrggbbaa" or a name.
std::optional<Color> ReadColor(std::string_view text) {
  std::uint32_t bits = 0;
  if (text.starts_with('#')) {
    text.remove_prefix(1);
    const char* end = text.data() + text.size();
    if ((text.size() != 6 && text.size() != 8) || std::from_chars(text.data(), end, bits, 16).ptr != end)
      return {};
    // Without an alpha value the colour is opaque: ff5a6a becomes ff5a6aff.
    if (text.size() == 6) bits = bits << 8 | 0xff;
  } else {
    auto named = std::find_if(std::begin(NAMED_COLORS), std::end(NAMED_COLORS),
                              [text](const auto& entry) { return entry.first == text; });
    if (named == std::end(NAMED_COLORS)) return {};
    bits = named->second << 8 | 0xff;
  }
  return Color(bits >> 24, bits >> 16 & 0xff, bits >> 8 & 0xff, bits & 0xff) / 255.0f;
}

// Parses the tags from the beginning of the text to its end.
class TagReader {
 public:
  std::vector<TextSpan> Read(std::string_view text) {
    while (!text.empty()) {
      std::size_t begin = text.find('<');
      AddText(text.substr(0, begin));
      if (begin == text.npos) break;
      std::size_t end = text.find('>', begin);
      if (end == text.npos) {
        AddText(text.substr(begin));
        break;
      }
      bool isTag = Apply(text.substr(begin + 1, end - begin - 1));
      // Only the "<" is shown and skipped, so that a tag after it is still found: in "1 < 2
      // <b>x</b>" the search goes on at " 2 <b>".
      if (!isTag) AddText("<"), end = begin;
      text.remove_prefix(end + 1);
    }
    return std::move(spans);
  }

 private:
  // The formatting before a tag, which the closing tag restores.
  struct Open {
    std::string_view tag;
    TextSpan before;
  };

  void AddText(std::string_view text) {
    if (text.empty()) return;
    // The flag is true at first, so a span exists by the time text is appended to the last one.
    if (beginsAnew) spans.push_back(look);
    beginsAnew = false;
    spans.back().text += text;
  }

  bool Apply(std::string_view tag) {
    if (tag.starts_with('/')) return Close(tag.substr(1));
    std::size_t equals = std::min(tag.find('='), tag.size());
    std::string_view name = tag.substr(0, equals);
    std::string_view value = tag.substr(std::min(equals + 1, tag.size()));

    // Changes go to a copy, so that a tag with a bad value leaves the look as it was.
    TextSpan changed = look;
    if (tag == "b") {
      changed.isBold = true;
    } else if (tag == "i") {
      changed.isSlanted = true;
    } else if (name == "color") {
      changed.color = ReadColor(value);
      if (!changed.color) return false;
    } else if (name == "size") {
      if (!ParseNumber(value, changed.size) || !(changed.size > 0 && changed.size <= 1000)) return false;
    } else if (name == "sprite" && !value.empty()) {
      // A sprite is a span of its own without a closing tag, so nothing is saved on the stack.
      spans.push_back(look);
      spans.back().sprite = value;
      beginsAnew = true;
      return true;
    } else {
      return false;
    }
    // The name is saved without the value, so that "</color>" closes "<color=red>".
    open.push_back({name, look});
    look = changed;
    beginsAnew = true;
    return true;
  }

  bool Close(std::string_view name) {
    // Tags must be closed in reverse order: in "<b><i>x</b>" the last tag is shown as text.
    if (open.empty() || open.back().tag != name) return false;
    look = open.back().before;
    open.pop_back();
    beginsAnew = true;
    return true;
  }

  std::vector<TextSpan> spans;
  std::vector<Open> open;
  TextSpan look;
  bool beginsAnew = true;
};

}  // namespace

std::vector<TextSpan> ReadRichText(std::string_view text) { return TagReader().Read(text); }

}  // namespace qv
