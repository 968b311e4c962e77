#pragma once

#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qv {

class Reading;

// The game's texts in all their languages, read from comma-separated lines: a key, the text to translate, and
// a column for each language of the first line.
class TranslationTable {
 public:
  // Reads the table; false, with nothing in it, if this is none.
  bool Read(std::string_view text);
  // The same, and tells of the first line that is not understood as it was meant.
  bool Read(std::string_view text, Reading& reading);

  // Takes the texts and languages that this one lacks from another. Gives the number of texts that it lacked.
  std::size_t TakeMissing(const TranslationTable& other);

  bool IsEmpty() const { return rows.empty(); }
  bool Contains(const std::string& key) const { return rows.contains(key); }
  // Those of all its texts; a line without a key only sets others apart.
  std::set<std::string> Keys() const;

  // The column of a language, or -1.
  int Column(std::string_view language) const;
  // The text of a key in a column, or null if there is no such key. What was never translated shows the text
  // to translate behind "NT: ".
  const std::string* Find(const std::string& key, int column) const;

  const std::vector<std::string>& Languages() const { return languages; }

 private:
  std::vector<std::string> languages;
  std::unordered_map<std::string, std::vector<std::string>> rows;
};

}  // namespace qv
