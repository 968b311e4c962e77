// How numbers, strings and vectors are read and written. Lists, records and references are in Value.cpp.

#include "platform/describe/JsonShape.h"
#include "platform/describe/Value.h"

namespace qv {

using namespace detail;

namespace {

// ---- Numbers ----

template <class Whole>
void ReadWhole(void* value, const Json& json, Reading& reading) {
  // The result is built in a local variable, so the field keeps its old value if anything below
  // fails.
  Whole whole{};
  if (IsLooseText(json, reading)) {
    long long parsed = 0;
    unsigned long long big = 0;
    double fraction = 0;
    // Each parsed number goes through this function again as JSON, so text gets the same range
    // check as a real number. The second attempt is for values above the range of long long.
    // Fractions come last, because a double can't hold every integer above 2^53.
    if (ParseNumber(TextOf(json), parsed)) return ReadWhole<Whole>(value, Json(parsed), reading);
    if (ParseNumber(TextOf(json), big)) return ReadWhole<Whole>(value, Json(big), reading);
    if (ParseNumber(TextOf(json), fraction)) return ReadWhole<Whole>(value, Json(fraction), reading);
  }
  if (!json.is_number()) return ReportWrongType("an integer", json, reading);
  // FitWhole also changes `whole` when it fails: 300 read as unsigned char leaves 44 there, which
  // must not reach the field.
  if (!FitWhole(json, whole)) return ReportWrongType("an integer within range", json, reading);
  *static_cast<Whole*>(value) = whole;
}

template <class Whole>
void WriteWhole(const void* value, Json& json) {
  const Whole whole = *static_cast<const Whole*>(value);
  // Widening by signedness keeps large unsigned values intact; as long long, the upper half of
  // unsigned long long would become negative.
  if constexpr (std::is_signed_v<Whole>)
    json = static_cast<long long>(whole);
  else
    json = static_cast<unsigned long long>(whole);
}

bool FitFraction(const Json& json, double& number, double limit, Reading& reading) {
  // In a lenient reading, a string has to parse as a number, which also fills `number`. Everything
  // else has to be a JSON number and is fetched below.
  if (IsLooseText(json, reading) ? !ParseNumber(TextOf(json), number) : !json.is_number()) {
    ReportWrongType("a number", json, reading);
    return false;
  }
  if (!json.is_string()) number = json.get<double>();
  // Written so that NaN fails too, since each comparison with NaN is false. For a float field,
  // 1e39 is rejected here, before the conversion to float could overflow.
  if (std::abs(number) <= limit) return true;
  ReportWrongType("a number within range", json, reading);
  return false;
}

template <class Fraction>
void ReadFraction(void* value, const Json& json, Reading& reading) {
  double number = 0;
  if (FitFraction(json, number, std::numeric_limits<Fraction>::max(), reading))
    *static_cast<Fraction*>(value) = static_cast<Fraction>(number);
}

template <class Fraction>
void WriteFraction(const void* value, Json& json) {
  const Fraction number = *static_cast<const Fraction*>(value);
  if (!std::isfinite(number))
    json = 0.0;  // JSON has no infinity and no NaN
  else if constexpr (std::is_same_v<Fraction, float>) {
    // Use the shortest text that reads back as the same float: 0.1 instead of 0.10000000149.
    char shortest[32];
    auto end = std::to_chars(shortest, shortest + sizeof shortest, number).ptr;
    // The short text is parsed as a double because that is what JSON stores. Assigning the float
    // directly would bring back its extra digits.
    double precise = 0;
    std::from_chars(shortest, end, precise);
    json = precise + 0.0;  // turns -0 into 0
  } else {
    json = number;
  }
}

// Reads a list of exactly this many numbers. Reports a problem and returns false if it is anything else.
bool ReadNumbers(const Json& json, float* numbers, std::size_t count, Reading& reading) {
  if (IsLooseText(json, reading)) {
    Json list = Unpacked(json);
    // This recurses only once, because Unpacked returns a list, an object or null, but never
    // another string. If it returns null, the report below quotes the original string.
    if (!list.is_null()) return ReadNumbers(list, numbers, count, reading);
  }
  if (!json.is_array() || json.size() != count) {
    ReportWrongType(Format("an array of {} numbers", count).c_str(), json, reading);
    return false;
  }
  for (std::size_t i = 0; i < count; ++i) {
    Reading::Step step(reading, i);
    double number = 0;
    // The numbers before the invalid one are already stored at this point, so callers pass a
    // temporary array and use it only on success.
    if (!FitFraction(json[i], number, std::numeric_limits<float>::max(), reading)) return false;
    numbers[i] = static_cast<float>(number);
  }
  return true;
}

void WriteNumbers(const float* numbers, std::size_t count, Json& json) {
  json = Json::array();
  for (std::size_t i = 0; i < count; ++i) {
    Json number;
    // Going through WriteFraction gives each element the short form of a single float, and 0 in
    // place of infinity or NaN.
    WriteFraction<float>(&numbers[i], number);
    json.push_back(std::move(number));
  }
}

template <class Vector, std::size_t COUNT>
void ReadVector(void* value, const Json& json, Reading& reading) {
  float numbers[COUNT];
  if (!ReadNumbers(json, numbers, COUNT, reading)) return;
  auto& vector = *static_cast<Vector*>(value);
  for (std::size_t i = 0; i < COUNT; ++i) vector[static_cast<int>(i)] = numbers[i];
}

template <class Vector, std::size_t COUNT>
void WriteVector(const void* value, Json& json) {
  // Reads COUNT floats starting at the first component, so Vector must store its components side
  // by side.
  WriteNumbers(&(*static_cast<const Vector*>(value))[0], COUNT, json);
}

// ---- Other plain values ----

void ReadSwitch(void* value, const Json& json, Reading& reading) {
  auto& on = *static_cast<bool*>(value);
  if (json.is_boolean()) {
    on = json.get<bool>();
    return;
  }
  if (reading.IsLenient()) {
    if (json.is_number()) {
      // Any number except 0 counts as true, including 0.5 and -1. As text, however, only "1" and
      // "0" are accepted, so "2" is reported.
      on = json.get<double>() != 0;
      return;
    }
    if (json.is_string()) {
      std::string text(Trimmed(TextOf(json)));
      // The cast to unsigned char is needed because tolower is undefined for negative values,
      // which bytes above 127 have where char is signed.
      for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
      if (text == "true" || text == "1") {
        on = true;
        return;
      }
      if (text == "false" || text == "0") {
        on = false;
        return;
      }
    }
  }
  ReportWrongType("true or false", json, reading);
}

void ReadText(void* value, const Json& json, Reading& reading) {
  auto& text = *static_cast<std::string*>(value);
  // A lenient reading turns 12 into "12" and true into "true". Null, lists and objects are still
  // reported and leave the text as it was.
  if (json.is_string())
    text = TextOf(json);
  else if (reading.IsLenient() && json.is_primitive() && !json.is_null())
    text = json.dump();
  else
    ReportWrongType("a string", json, reading);
}

void ReadVec4(void* value, const Json& json, Reading& reading) {
  // Whatever doesn't start with "#" is read as four numbers, including a list packed in a string
  // if the reading is lenient.
  if (!json.is_string() || !TextOf(json).starts_with('#')) return ReadVector<vec4, 4>(value, json, reading);
  std::string_view digits = std::string_view(TextOf(json)).substr(1);
  unsigned bits = 0;
  auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), bits, 16);
  // from_chars stops at the first character that isn't a hex digit and still succeeds, so "ff88zz"
  // is only caught by comparing the end.
  bool isWhole = error == std::errc() && end == digits.data() + digits.size();
  if (!isWhole || (digits.size() != 6 && digits.size() != 8))
    return ReportWrongType("a colour such as \"#ff8800\"", json, reading);
  // Six digits get a full fourth component: "#ff8800" becomes 0xff8800ff and then about (1, 0.53,
  // 0, 1).
  if (digits.size() == 6) bits = bits << 8 | 0xff;
  *static_cast<vec4*>(value) = vec4(bits >> 24, bits >> 16 & 0xff, bits >> 8 & 0xff, bits & 0xff) / 255.0f;
}

void ReadTurn(void* value, const Json& json, Reading& reading) {
  float degrees[3];
  // JSON holds three Euler angles, but the field is a quaternion. Different angles can describe
  // the same rotation, so WriteTurn may return other numbers than those read.
  if (ReadNumbers(json, degrees, 3, reading))
    *static_cast<quat*>(value) = FromEuler({degrees[0], degrees[1], degrees[2]});
}

void WriteTurn(const void* value, Json& json) {
  vec3 degrees = ToEuler(*static_cast<const quat*>(value));
  WriteNumbers(&degrees.x, 3, json);
}

void ReadCell(void* value, const Json& json, Reading& reading) {
  std::array<int, 2> cell{};
  // Reading into an array of int first leaves both coordinates unchanged if ReadValue fails.
  if (ReadValue(json, cell, reading)) *static_cast<ivec2*>(value) = {cell[0], cell[1]};
}

void WriteCell(const void* value, Json& json) {
  const auto& cell = *static_cast<const ivec2*>(value);
  json = Json::array({cell.x, cell.y});
}

void ReadRect(void* value, const Json& json, Reading& reading) {
  float numbers[4];
  if (ReadNumbers(json, numbers, 4, reading))
    *static_cast<Rect*>(value) = {{numbers[0], numbers[1]}, {numbers[2], numbers[3]}};
}

void WriteRect(const void* value, Json& json) {
  const auto& rect = *static_cast<const Rect*>(value);
  // The order must match ReadRect: [1, 2, 30, 40] has its corner at (1, 2) and the size 30 by 40.
  float numbers[]{rect.corner.x, rect.corner.y, rect.size.x, rect.size.y};
  WriteNumbers(numbers, 4, json);
}

void ReadSwitches(void* value, const Json& json, Reading& reading) {
  if (!json.is_array()) return ReportWrongType("an array", json, reading);
  std::vector<bool> read;
  for (std::size_t i = 0; i < json.size(); ++i) {
    Reading::Step step(reading, i);
    // std::vector<bool> packs its elements into bits, so ReadSwitch can't get a pointer to one and
    // needs this variable. An invalid element is reported and stays false, which keeps the later
    // ones at their index.
    bool on = false;
    ReadSwitch(&on, json[i], reading);
    read.push_back(on);
  }
  *static_cast<std::vector<bool>*>(value) = std::move(read);
}

template <class T>
void WritePlain(const void* value, Json& json) {
  json = *static_cast<const T*>(value);
}

}  // namespace

// The functions get untyped pointers and cast them, so all three must be instantiated for the very
// type whose KIND they fill. The macro ensures that by using one argument throughout.
#define QV_WHOLE(type)                                                       \
  const ValueKind Value<type>::KIND {                                        \
    "an integer", ReadWhole<type>, WriteWhole<type>, detail::CopyPlain<type> \
  }

QV_WHOLE(signed char);
QV_WHOLE(unsigned char);
QV_WHOLE(short);
QV_WHOLE(unsigned short);
QV_WHOLE(int);
QV_WHOLE(unsigned);
// long is a type of its own even where it is as large as int or long long, so it needs its own
// KIND.
QV_WHOLE(long);
QV_WHOLE(unsigned long);
QV_WHOLE(long long);
QV_WHOLE(unsigned long long);

#undef QV_WHOLE

const ValueKind Value<bool>::KIND{"true or false", ReadSwitch, WritePlain<bool>, CopyPlain<bool>};
const ValueKind Value<float>::KIND{"a number", ReadFraction<float>, WriteFraction<float>, CopyPlain<float>};
const ValueKind Value<double>::KIND{"a number", ReadFraction<double>, WriteFraction<double>,
                                    CopyPlain<double>};
const ValueKind Value<std::string>::KIND{"a string", ReadText, WritePlain<std::string>,
                                         CopyPlain<std::string>};
const ValueKind Value<vec2>::KIND{"two numbers", ReadVector<vec2, 2>, WriteVector<vec2, 2>, CopyPlain<vec2>};
const ValueKind Value<vec3>::KIND{"three numbers", ReadVector<vec3, 3>, WriteVector<vec3, 3>,
                                  CopyPlain<vec3>};
const ValueKind Value<vec4>::KIND{"a colour or four numbers", ReadVec4, WriteVector<vec4, 4>,
                                  CopyPlain<vec4>};
const ValueKind Value<ivec2>::KIND{"two integers", ReadCell, WriteCell, CopyPlain<ivec2>};
const ValueKind Value<quat>::KIND{"three angles", ReadTurn, WriteTurn, CopyPlain<quat>};
const ValueKind Value<Rect>::KIND{"a rectangle", ReadRect, WriteRect, CopyPlain<Rect>};
const ValueKind Value<std::vector<bool>>::KIND{"an array", ReadSwitches, WritePlain<std::vector<bool>>,
                                               CopyPlain<std::vector<bool>>};
// Takes over any JSON unchanged, including null, and reports nothing.
const ValueKind Value<Json>::KIND{
    "anything", [](void* value, const Json& json, Reading&) { *static_cast<Json*>(value) = json; },
    WritePlain<Json>, CopyPlain<Json>, true};

}  // namespace qv
