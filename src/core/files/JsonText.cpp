#include "core/files/JsonText.h"

#include <algorithm>
#include <charconv>
#include <nlohmann/json.hpp>

#include "platform/base/Text.h"
#include "platform/describe/ParseJson.h"

namespace qv {

// ---- Writing ----

namespace {

using Helper = JsonGeneratorHelper;

void AddField(const Helper::Name& name, const std::string& part, std::string& text, bool addComma) {
  if (addComma) text += ", ";
  if (name) text += '"' + Helper::FormatString(*name) + "\":";
  text += part;
}

void AddValue(const Helper::Name& name, const Json& value, std::string& text, bool addComma) {
  if (value.is_null()) return Helper::AddNullField(name, text, addComma);
  if (value.is_string()) return Helper::AddStringField(name, value.get<std::string>(), text, addComma);
  if (value.is_boolean()) return Helper::AddBoolField(name, value.get<bool>(), text, addComma);
  if (value.is_number()) return Helper::AddNumberField(name, value, text, addComma);
  (value.is_object() ? Helper::BeginStructure : Helper::BeginArray)(name, text, addComma);
  for (auto element = value.begin(); element != value.end(); ++element)
    AddValue(value.is_object() ? Helper::Name(element.key()) : std::nullopt, *element, text,
             element != value.begin());
  (value.is_object() ? Helper::EndStructure : Helper::EndArray)(text);
}

}  // namespace

std::string JsonGenerator::Generate(const Json& value) {
  std::string text;
  AddValue(std::nullopt, value, text, false);
  return text;
}

void JsonGeneratorHelper::BeginStructure(const Name& name, std::string& text, bool addComma) {
  AddField(name, "{", text, addComma);
}

void JsonGeneratorHelper::BeginArray(const Name& name, std::string& text, bool addComma) {
  AddField(name, "[", text, addComma);
}

void JsonGeneratorHelper::AddNullField(const Name& name, std::string& text, bool addComma) {
  AddField(name, "null", text, addComma);
}

void JsonGeneratorHelper::AddStringField(const Name& name, const std::string& value, std::string& text,
                                         bool addComma) {
  AddField(name, '"' + FormatString(value) + '"', text, addComma);
}

void JsonGeneratorHelper::AddBoolField(const Name& name, bool value, std::string& text, bool addComma) {
  AddField(name, value ? "true" : "false", text, addComma);
}

void JsonGeneratorHelper::AddNumberField(const Name& name, const Json& value, std::string& text,
                                         bool addComma) {
  AddField(name, FormatNumber(value.dump()), text, addComma);
}

void JsonGeneratorHelper::AddDateTimeField(const Name& name, Date value, std::string& text, bool addComma) {
  AddField(name, FormatDate(value), text, addComma);
}

std::string JsonGeneratorHelper::FormatNumber(std::string number) {
  std::ranges::replace(number, ',', '.');
  return number;
}

std::string JsonGeneratorHelper::FormatString(const std::string& value) {
  std::string quoted = Json(value).dump(-1, ' ', false, Json::error_handler_t::replace);
  for (std::size_t at = 0; (at = quoted.find('/', at)) != quoted.npos; at += 2) quoted.insert(at, "\\");
  return quoted.substr(1, quoted.size() - 2);
}

std::string JsonGeneratorHelper::FormatDate(Date date) { return ToText(TimeUtils::GetTimeInSeconds(date)); }

// ---- Reading ----

namespace {

class LenientReader {
 public:
  LenientReader(std::string_view text, std::size_t index) : text(text), index(index) {}

  Json ReadAny(int depth = 0) {
    if (depth > MAX_DEPTH) Fail("The json data is nested too deeply.");
    const char first = NextSign();
    if (first == '{') return ReadMembers(depth);
    if (first == '[') return ReadElements(depth);
    if (first == '"') return ReadText();
    if (std::string_view("0123456789-+.").find(first) != text.npos) return ReadNumber();
    if (first != 't' && first != 'f' && first != 'n') Fail("Unrecognized token at index: " + ToText(index));
    SkipAll("abcdefghijklmnopqrstuvwxyz");
    return first == 'n' ? Json() : Json(first == 't');
  }

 private:
  static constexpr int MAX_DEPTH = 200;

  [[noreturn]] static void Fail(const std::string& why) { throw JsonDeserializationException(why); }

  char Take() {
    if (index >= text.size()) Fail("Reached end of the json data unexpectedly.");
    return text[index++];
  }

  char NextSign() {
    auto sign = static_cast<unsigned char>(Take());
    while (sign <= ' ') sign = static_cast<unsigned char>(Take());
    if (sign >= 0x80) Fail("Found character in json data that is outside expected range.");
    return static_cast<char>(sign);
  }

  void SkipAll(std::string_view signs) {
    index = std::min(text.find_first_not_of(signs, index), text.size());
  }

  // Skips commas. Returns false if the next character is the closing bracket, which is then skipped as well.
  bool GoesOnUntil(char bracket) {
    char sign = NextSign();
    while (sign == ',') sign = NextSign();
    if (sign != bracket) --index;
    return sign != bracket;
  }

  Json ReadMembers(int depth) {
    Json object = Json::object();
    while (GoesOnUntil('}')) {
      Take();
      const std::string key = ReadText();
      if (NextSign() != ':') Fail("Expected colon at index: " + ToText(index));
      if (object.contains(key)) Fail("The key " + key + " already exists");
      object[key] = ReadAny(depth + 1);
    }
    return object;
  }

  Json ReadElements(int depth) {
    Json list = Json::array();
    while (GoesOnUntil(']')) list.push_back(ReadAny(depth + 1));
    return list;
  }

  std::string ReadText() {
    static constexpr std::string_view ESCAPES = "rtnbf\"/\\", MEANINGS = "\r\t\n\b\f\"/\\";
    if (text.find('"', index) == text.npos) Fail("Expected quote character to end the string value.");
    std::string read;
    for (char sign = Take(); sign != '"'; sign = Take()) {
      if (sign != '\\')
        read += sign;
      else if (const std::size_t known = ESCAPES.find(sign = Take()); known != ESCAPES.npos)
        read += MEANINGS[known];
      else if (sign == 'u' && index + 4 <= text.size())
        read += ReadCode();
    }
    return read;
  }

  // Decodes the four hexadecimal digits of a Unicode escape. If they are the first half of a surrogate pair,
  // decodes the second escape too.
  std::string ReadCode() {
    auto digits = [this] {
      std::string code;
      while (code.size() < 4) {
        const char digit = Take();
        code += std::isxdigit(static_cast<unsigned char>(digit)) ? digit : '0';
      }
      return code;
    };
    std::string codes = digits();
    if (std::stoi(codes, nullptr, 16) >> 10 == 0xd800 >> 10 && text.substr(index).starts_with("\\u")) {
      index += 2;
      codes += "\\u" + digits();
    }
    const Json letter = ParseJsonOrNull("\"\\u" + codes + '"');
    return letter.is_string() ? letter.get<std::string>() : "\ufffd";
  }

  Json ReadNumber() {
    const std::size_t start = index - 1;
    SkipAll("0123456789+-.eE");
    const std::string_view number = text.substr(start, index - start);
    auto as = [number]<class Number>(Number value) {
      const auto [end, error] =
          std::from_chars(number.begin() + number.starts_with('+'), number.end(), value);
      if (error != std::errc() || end != number.end()) Fail(Format("value '{}' is not a number.", number));
      return Json(value);
    };
    return number.find_first_of(".eE", 1) == number.npos ? as(0LL) : as(0.0);
  }

  std::string_view text;
  std::size_t index;
};

}  // namespace

Json JsonParser::Parse(const std::string& text, std::size_t startFrom) {
  return text.empty() ? Json() : LenientReader(text, startFrom).ReadAny();
}

}  // namespace qv
