#include "save/file/RecordWriter.h"

#include <charconv>
#include <cmath>
#include <ctime>
#include <nlohmann/json.hpp>

#include "platform/describe/ParseJson.h"
#include "save/file/SaveLayout.h"

namespace qv::SaveGame {

namespace {

// Writes records as JSON text, according to their layout. The layout's options for reading have no effect
// here.
class RecordWriter {
 public:
  explicit RecordWriter(bool isIndented) : isIndented(isIndented) {}

  void Required(const char* key, auto& value, Tolerate = {}) { WrittenOnly(key, value); }
  void Optional(const char* key, auto& value, Tolerate = {}) { WrittenOnly(key, value); }
  void Defaulted(const char* key, auto& value, const auto&) { WrittenOnly(key, value); }
  bool SkipIf(bool) const { return false; }

  void WrittenOnly(const char* key, auto& value) {
    // Members of a record are also separated by a line that contains only indentation. Entries of a map are
    // not.
    if (NextEntry()) NewLine();
    text.append("\"").append(key).append("\":");
    Write(value);
  }

  std::string TextOf(const QVSlot& slot) {
    // Writing doesn't change the slot. SaveLayout only takes mutable records because it is also used for
    // reading.
    Write(const_cast<QVSlot&>(slot));
    if (slot.unknownFields) Add(*slot.unknownFields);
    return isIndented ? "\xEF\xBB\xBF" + text : std::move(text);
  }

 private:
  void Add(const Json& members) {
    Json whole = ParseJsonOrNull(text);
    whole.update(members, true);
    text = whole.dump(isIndented ? 1 : -1, '\t', false, Json::error_handler_t::replace);
  }

  void Write(bool& value) { text += value ? "true" : "false"; }
  void Write(int& value) { WriteNumber(value); }
  void Write(float& value) { WriteNumber(std::isfinite(value) ? value : 0); }
  void Write(std::string& value) { text += Json(value).dump(-1, ' ', false, Json::error_handler_t::replace); }
  void Write(UtcTime& value) { text += FormatTime(value, "\"%Y-%m-%dT%H:%M:%SZ\""); }

  template <class T>
  void Write(T& value) {
    if constexpr (Nullable<T>) {
      value ? Write(*value) : void(text += "null");
    } else if constexpr (Map<T>) {
      Open('{');
      for (auto& [key, entry] : value) {
        NextEntry();
        Write(key);
        text += ':';
        Write(entry);
      }
      Close('}');
    } else if constexpr (List<T>) {
      Open('[');
      for (auto& element : value) {
        NextEntry();
        Write(element);
      }
      Close(']');
    } else {
      Open('{');
      SaveLayout::Fields(*this, value);
      Close('}');
    }
  }

  void WriteNumber(auto number) {
    char digits[32];
    text.append(digits, std::to_chars(std::begin(digits), std::end(digits), number).ptr);
  }

  void Open(char bracket) {
    text += bracket;
    ++depth;
    hasEntries = false;
  }

  // Starts a new entry. Returns false if it is the first one in its bracket.
  bool NextEntry() {
    if (hasEntries) text += ',';
    NewLine();
    return std::exchange(hasEntries, true);
  }

  void Close(char bracket) {
    --depth;
    if (std::exchange(hasEntries, true)) NewLine();
    text += bracket;
  }

  void NewLine() {
    if (isIndented) text.append("\n").append(depth, '\t');
  }

  const bool isIndented;
  std::string text;
  std::size_t depth = 0;
  bool hasEntries = false;  // whether the innermost open bracket already contains an entry
};

}  // namespace

std::string IndentedText(const QVSlot& slot) { return RecordWriter(true).TextOf(slot); }
std::string CompactText(const QVSlot& slot) { return RecordWriter(false).TextOf(slot); }

std::string FormatTime(UtcTime moment, const char* pattern) {
  const std::time_t seconds = std::chrono::system_clock::to_time_t(moment);
  std::tm parts{};
  char text[40];
  return {text, std::strftime(text, sizeof text, pattern, gmtime_r(&seconds, &parts))};
}

}  // namespace qv::SaveGame
