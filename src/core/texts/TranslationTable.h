#pragma once

#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace qv {

class Reading;

// The game's texts in all languages, read from CSV. Each line has a key, the source text and one column for
// each language in the header.
class TranslationTable {
 public:
  // Reads the table. Returns false and leaves the table empty if the text is not a valid table.
  bool Read(std::string_view text);
  // Like Read, but also reports duplicate keys and the first malformed line.
  bool Read(std::string_view text, Reading& reading);

  // Adds all texts and languages of another table that are missing in this one. Returns the number of added
  // texts.
  std::size_t AddMissing(const TranslationTable& other);

  bool IsEmpty() const { return rows.empty(); }
  bool Contains(const std::string& key) const { return rows.contains(key); }
  // Returns the keys of all texts. Lines without a key are separators and not included.
  std::set<std::string> Keys() const;

  // Returns the column of a language, or -1 if there is none.
  int Column(std::string_view language) const;
  // Returns the text of a key in a column, or null if the key does not exist. A text that has not been
  // translated consists of "NT: " and the source text.
  const std::string* Find(const std::string& key, int column) const;

  const std::vector<std::string>& Languages() const { return languages; }

 private:
  std::vector<std::string> languages;
  std::unordered_map<std::string, std::vector<std::string>> rows;
};

}  // namespace qv
