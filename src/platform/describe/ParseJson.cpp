#include "platform/describe/ParseJson.h"

#include <nlohmann/json.hpp>

#include "platform/describe/Reading.h"

namespace qv {

namespace {

// The maximum nesting depth and size. Copying and printing JSON are recursive, and must not overflow the
// stack.
constexpr std::size_t MAX_DEPTH = 500;
constexpr std::size_t MAX_BYTES = 16 << 20;
// The maximum number of members in an object. Each new name is compared with all names before it, so larger
// objects would take too long.
constexpr std::size_t MAX_NAMES = 5000;

// Builds the JSON while the library parses the text, and stops as soon as a limit is exceeded. The methods
// with names in lower case are called by the library.
class JsonBuilder {
 public:
  JsonBuilder(Json& top, bool isStrict) : top(top), isStrict(isStrict) {}

  const std::string& Fault() const { return fault; }

  bool null() { return Add(nullptr); }
  bool boolean(bool value) { return Add(value); }
  bool number_integer(Json::number_integer_t value) { return Add(value); }
  bool number_unsigned(Json::number_unsigned_t value) { return Add(value); }
  bool number_float(Json::number_float_t value, const std::string&) { return Add(value); }
  bool string(std::string& value) { return Add(std::move(value)); }
  bool binary(Json::binary_t&) { return Refuse("binary data is not supported"); }

  bool start_object(std::size_t) { return Open(Json::object()); }
  bool start_array(std::size_t) { return Open(Json::array()); }
  bool end_object() { return Close(); }
  bool end_array() { return Close(); }
  bool key(std::string& name) {
    const std::size_t names = open.back()->size();
    if (names == MAX_NAMES) return Refuse("too many fields in an object");
    member = &(*open.back())[name];
    return !isStrict || open.back()->size() > names || Refuse(Format("duplicate field \"{}\"", name));
  }

  bool parse_error(std::size_t, const std::string&, const Json::exception& error) {
    // Remove the library's own error number, which means nothing to the reader.
    const std::string reason = error.what();
    return Refuse(reason.substr(std::min(reason.find("] ") + 2, reason.size())));
  }

 private:
  Json& Place() {
    if (open.empty()) return top;
    return open.back()->is_array() ? open.back()->emplace_back() : *member;
  }

  template <class Value>
  bool Add(Value&& value) {
    Place() = std::forward<Value>(value);
    return true;
  }

  bool Open(Json empty) {
    if (open.size() == MAX_DEPTH) return Refuse("the brackets are nested too deeply");
    Json& place = Place();
    place = std::move(empty);
    open.push_back(&place);
    return true;
  }

  bool Close() {
    open.pop_back();
    return true;
  }

  bool Refuse(std::string why) {
    fault = std::move(why);
    return false;
  }

  Json& top;
  bool isStrict;
  std::vector<Json*> open;  // the objects and arrays that are being parsed, outermost first
  Json* member = nullptr;   // where to store the value of the last name
  std::string fault;
};

// Returns the reason why the text can't be parsed, or an empty string if it can.
std::string Parse(std::string_view text, Json& json, bool isStrict) {
  if (text.size() > MAX_BYTES) return "the text is too large";
  Json read;
  JsonBuilder builder(read, isStrict);
  constexpr bool TO_ITS_END = true, WITH_COMMENTS = true;
  if (Json::sax_parse(text, &builder, Json::input_format_t::json, TO_ITS_END, WITH_COMMENTS))
    json = std::move(read);
  return builder.Fault();
}

}  // namespace

bool ParseJson(std::string_view text, Json& json, Reading& reading) {
  const std::string fault = Parse(text, json, !reading.IsLenient());
  if (!fault.empty()) reading.Refuse("{}", fault);
  return fault.empty();
}

Json ParseJsonOrNull(std::string_view text) {
  Json json;
  Parse(text, json, false);
  return json;
}

}  // namespace qv
