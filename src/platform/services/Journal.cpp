/*
 * Appends JSON objects to a text file and reads them back. Add opens the file anew for each line
 * and moves it to the older name once it reaches the limit, and Lines joins both files.
 */
#include "platform/services/Journal.h"

#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "platform/describe/ParseJson.h"
#include "platform/object/World.h"
#include "platform/storage/Files.h"
#include "platform/system/Calendar.h"

namespace qv {

void Journal::Add(Json line) const {
  const Files& files = Files::Data();
  const auto path = files.PathOf(fileName);
  if (!path) return;
  // Starting at the end makes tellp return the file's size before anything is written.
  constexpr auto ITS_END = std::ios::app | std::ios::ate;
  std::ofstream file(*path, ITS_END);
  const bool isFull = file && file.tellp() >= std::streamoff(MAX_BYTES);
  if (isFull) files.Move(fileName, OlderName());
  // Opening also fails while the folder doesn't exist yet. After a move, the open stream still
  // belongs to the renamed file, so a new one is needed.
  if (isFull || !file) {
    if (!files.MakeFolder(std::filesystem::path(fileName).parent_path().native())) return;
    file = std::ofstream(*path, ITS_END);
  }

  const auto now = World::Current().Get<Calendar>().Now().time_since_epoch();
  line["time"] = std::chrono::duration_cast<std::chrono::seconds>(now).count();
  file << ToJsonLine(line) << '\n' << std::flush;
  if (!file) LogWarning("Cannot append a line to {}", fileName);
}

std::vector<Json> Journal::Lines() const {
  std::vector<Json> lines;
  for (const std::string& name : {OlderName(), fileName}) {
    // A file that can't be read counts as empty, and lines that aren't JSON objects, such as one
    // that was cut off, are skipped.
    std::istringstream text(Files::Data().Read(name).value_or(""));
    for (std::string line; std::getline(text, line);)
      if (Json read = ParseJsonOrNull(line); read.is_object()) lines.push_back(std::move(read));
  }
  return lines;
}

std::string ToJsonLine(const Json& value) {
  return value.dump(-1, ' ', false, Json::error_handler_t::replace);
}

}  // namespace qv
