#include "core/texts/TranslationTable.h"

#include <algorithm>

#include "platform/describe/Reading.h"

namespace qv {

namespace {

// Rows are padded to the number of columns in the header, so without this limit, a small file could use up
// all memory.
constexpr std::size_t MAX_COLUMNS = 100;

// Splits CSV into records and fields. Quoted fields may span several lines.
class Records {
 public:
  Records(std::string_view text, Reading& reading) : text(text), reading(reading) {}

  // Returns the fields of the next record, or an empty list at the end.
  std::vector<std::string> Next() {
    while (place < text.size() && static_cast<unsigned char>(text[place]) < ' ') ++place;
    if (place >= text.size()) return {};
    constexpr std::string_view MARK = "\uFEFF";  // byte order mark, which Excel writes at the start of a file
    if (text.substr(place).starts_with(MARK)) place += MARK.size();
    const std::size_t start = place;
    isWhole = true;
    commas = 0;
    std::vector<std::string> fields = TakeFields();
    if (commasOfHeader == 0) commasOfHeader = commas;
    isWhole = isWhole && fields.size() >= 3 && commas == commasOfHeader;
    // Report only the first malformed line, since an unclosed quotation mark also affects the lines after it.
    if (!isWhole && reading.Succeeded()) ReportRow(start);
    return fields;
  }

 private:
  std::vector<std::string> TakeFields() {
    std::vector<std::string> fields;
    std::string line = NextLine();
    std::string field;
    bool isQuoted = false;
    for (std::size_t i = 0;; ++i) {
      if (i == line.size()) {
        if (isQuoted && place >= text.size()) return {};  // the closing quotation mark is missing
        if (!isQuoted) {
          if (!field.empty() || (i > 0 && line[i - 1] == '"')) fields.push_back(field);
          return fields;
        }
        line = "\n" + NextLine();
        i = 0;
      }
      char letter = line[i];
      if (letter == '"' && isQuoted && i + 1 < line.size() && line[i + 1] == '"') {
        field += line[++i];
      } else if (letter == '"') {
        // Any text outside the quotation marks would be lost or end up in another field, so the record counts
        // as malformed.
        const std::size_t outside = isQuoted ? i + 1 : i - 1;
        isWhole = isWhole && (outside >= line.size() || line[outside] == ',');
        isQuoted = !isQuoted;
        if (isQuoted) field.clear();
      } else if (!isQuoted && letter == ',') {
        ++commas;
        fields.push_back(std::move(field));
        field.clear();
      } else {
        field += letter;
      }
    }
  }

  void ReportRow(std::size_t start) {
    const std::string line = Format("line {}", std::ranges::count(text.substr(0, start), '\n') + 1);
    Reading::Step step(reading, line);
    reading.ReportProblem(commas == 0 ? "expected cells separated by commas"
                                      : "missing or extra comma or quotation mark");
  }

  // Returns the next line without its line ending. Escaped line breaks ("\n") are replaced with real ones.
  std::string NextLine() {
    std::size_t end = std::min(text.find_first_of("\r\n", place), text.size());
    std::string line(text.substr(place, end - place));
    place = end + 1;
    for (std::size_t at = 0; (at = line.find("\\n", at)) != line.npos; ++at) line.replace(at, 2, "\n");
    return line;
  }

  std::string_view text;
  Reading& reading;
  std::size_t place = 0;
  std::size_t commas = 0;  // in the current record
  std::size_t commasOfHeader = 0;
  bool isWhole = true;
};

}  // namespace

bool TranslationTable::Read(std::string_view text) {
  Reading reading("translations", Strictness::LENIENT);
  reading.isSilent = true;
  return Read(text, reading);
}

bool TranslationTable::Read(std::string_view text, Reading& reading) {
  languages.clear();
  rows.clear();
  Records records(text, reading);
  std::vector<std::string> header = records.Next();
  if (header.size() < 2 || header.size() > MAX_COLUMNS) return false;
  languages.assign(header.begin() + 2, header.end());
  rows["KEY"] = languages;
  for (auto fields = records.Next(); !fields.empty(); fields = records.Next()) {
    if (!fields[0].empty() && rows.contains(fields[0]))
      reading.ReportProblem("duplicate key \"{}\"", fields[0]);
    if (fields.size() < 3 || rows.contains(fields[0])) continue;
    std::vector<std::string>& row = rows[fields[0]];
    for (std::size_t i = 2; i < languages.size() + 2; ++i)
      row.push_back(i < fields.size() && !fields[i].empty() ? fields[i] : "NT: " + fields[1]);
  }
  return true;
}

std::size_t TranslationTable::AddMissing(const TranslationTable& other) {
  if (other.languages.empty()) return 0;
  for (const std::string& language : other.languages) {
    if (Column(language) >= 0) continue;
    languages.push_back(language);
    for (auto& [key, row] : rows) {
      const std::string* text = other.Find(key, other.Column(language));
      row.push_back(text ? *text : row.empty() ? key : row.front());
    }
  }
  std::size_t count = 0;
  for (const auto& [key, row] : other.rows) {
    if (rows.contains(key)) continue;
    std::vector<std::string>& taken = rows[key];
    // If the other table lacks a language, use the text in that table's first language.
    for (const std::string& language : languages)
      taken.push_back(row.at(static_cast<std::size_t>(std::max(other.Column(language), 0))));
    ++count;
  }
  return count;
}

std::set<std::string> TranslationTable::Keys() const {
  std::set<std::string> keys;
  for (const auto& [key, row] : rows)
    if (key != "KEY" && !key.empty()) keys.insert(key);
  return keys;
}

int TranslationTable::Column(std::string_view language) const {
  auto column = std::ranges::find(languages, language);
  return column == languages.end() ? -1 : static_cast<int>(column - languages.begin());
}

const std::string* TranslationTable::Find(const std::string& key, int column) const {
  auto row = rows.find(key);
  return row == rows.end() || column < 0 ? nullptr : &row->second.at(static_cast<std::size_t>(column));
}

}  // namespace qv
