#include "save/file/SaveText.h"

#include "platform/describe/ParseJson.h"
#include "save/areas/Player.h"
#include "save/file/RecordReader.h"
#include "save/file/RecordWriter.h"
#include "save/older_layout/Version_None.h"

namespace qv::SaveGame {

namespace {

struct SummaryLayout : SaveLayout {
  using SaveLayout::Fields;

  static void Fields(auto& is, QVSlot& slot) {
    is.Defaulted("deviceId", slot.deviceId, "");
    is.Defaulted("saveGameCloudId", slot.saveGameCloudId, "");
    is.Defaulted("date", slot.date, "");
    is.Required("progression", slot.progression);
    is.Required("currencies", slot.currencies, ANYTHING);
  }
};

// Only saves from the earlier release have no version.
bool HasOlderLayout(const Json& save) {
  const auto version = save.find("version");
  if (version == save.end()) return true;
  return version->is_string() ? detail::TextOf(*version).empty() : !version->is_null();
}

// Returns the save as JSON, in the form in which it will be read at the next start.
Json AsWritten(const QVSlot& slot) {
  Json written = ParseJsonOrNull(IndentedText(slot));
  if (written.is_null()) throw UnreadableSave("the save is too large");
  return written;
}

// Returns the members that exist in the save but not in the known object, including those of nested objects.
// Lists are not compared, since their entries change.
Json Unknown(const Json& save, const Json& known) {
  Json unknown = Json::object();
  for (const auto& [key, value] : save.items()) {
    const auto own = known.find(key);
    if (own == known.end())
      unknown[key] = value;
    else if (value.is_object() && own->is_object())
      if (Json inner = Unknown(value, *own); !inner.empty()) unknown[key] = std::move(inner);
  }
  return unknown;
}

template <class Layout>
QVSlot ReadBy(const Json& save) {
  QVSlot slot;
  RecordReader<Layout>::ReadWhole(save, slot);
  return slot;
}

std::optional<QVSlot> ParseAndRead(const std::string& text, const std::string& source,
                                   const std::function<QVSlot(const Json&)>& read) {
  Json save;
  Reading reading(source, Strictness::LENIENT);
  reading.isSilent = true;
  try {
    if (!ParseJson(text, save, reading)) throw UnreadableSave(reading.Problems().front());
    return read(save);
  } catch (const UnreadableSave& fault) {
    LogWarning("[QVMemoryCard] {} cannot be read: {}", source, fault.what());
    return std::nullopt;
  }
}

}  // namespace

std::optional<QVSlot> ReadSave(const std::string& text, const std::string& source,
                               const LevelIndexSource& levels) {
  return ParseAndRead(text, source, [&](const Json& save) {
    if (HasOlderLayout(save)) return Version_None(levels).Upgrade(save);
    QVSlot slot = ReadBy<SaveLayout>(save);
    Json unknownFields = Unknown(save, AsWritten(slot));
    unknownFields.erase("checksum");
    if (!unknownFields.empty()) {
      slot.unknownFields = std::make_shared<const Json>(std::move(unknownFields));
      AsWritten(slot);  // throws if the save has become too large
    }
    Areas::Health(slot.health).SetTimeToRefill(slot.health.timeToRefill);
    return slot;
  });
}

std::optional<QVSlot> ReadSaveSummary(const std::string& text, const std::string& source) {
  return ParseAndRead(text, source, ReadBy<SummaryLayout>);
}

}  // namespace qv::SaveGame
