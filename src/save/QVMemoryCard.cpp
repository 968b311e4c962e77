/*
 * Holds the save in one optional slot, which loading fills, the areas edit and SaveGame writes
 * out. The areas get their records through callbacks that look into the slot on each access, so
 * they keep working when a load replaces it. A save requested during a hold is only marked as due,
 * and releasing the last hold writes it.
 */
#include "save/QVMemoryCard.h"

#include "core/log/Debug.h"
#include "data/levels/GameLevels.h"
#include "platform/describe/Describe.h"
#include "platform/system/Device.h"
#include "save/file/RecordWriter.h"
#include "save/file/SaveText.h"

namespace qv {

namespace {

const std::string CLOUD_COPY = "The cloud copy";

}  // namespace

void QVMemoryCard::Describe(ClassDescription& is) { is.Named("QVMemoryCard"); }

template <class Record>
std::function<Record&()> QVMemoryCard::Reach(Record QVSlot::*record) {
  // Captures the member pointer instead of the record's address, because the slot may be empty now
  // and replaced later. References obtained from it must not be kept across a load or reset.
  return [this, record]() -> Record& {
    RequireLoaded();
    return *slot.*record;
  };
}

QVMemoryCard::QVMemoryCard()
    : levelIndex(GameLevels::Active),
      progression(Reach(&QVSlot::progression), [this]() -> const Json& { return levelIndex(); }),
      items(Reach(&QVSlot::items)),
      currency(Reach(&QVSlot::currencies)),
      user(Reach(&QVSlot::user)),
      health(Reach(&QVSlot::health)),
      inbox(Reach(&QVSlot::inbox)),
      analytics(Reach(&QVSlot::analytics)),
      tutorials(Reach(&QVSlot::tutorials)),
      store(Reach(&QVSlot::store)),
      missions(Reach(&QVSlot::missions)) {}

void QVMemoryCard::RequireLoaded() const {
  if (!slot) throw std::logic_error("[QVMemoryCard] The save is used before it is loaded");
}

std::optional<QVSlot> QVMemoryCard::Read(const std::string& text, const std::string& source) const {
  return SaveGame::ReadSave(text, source, [this]() -> const Json& { return levelIndex(); });
}

void QVMemoryCard::InitComponent(const std::string& cloudText) {
  // Unsubscribing first leaves a single subscription when the component is initialized again.
  writing.onChanged.Unsubscribe(this, &QVMemoryCard::HandleOnWritingChanged);
  writing.onChanged.Subscribe(this, &QVMemoryCard::HandleOnWritingChanged);

  // Read the local files even if the cloud copy is going to be used. This renames damaged files, so that the
  // next save does not overwrite them.
  Debug::Log("[QVMemoryCard] QVMemoryCard.LoadPersistentJson. fileName = SaveGame");
  // Cleared before reading, so that an exception leaves the card unloaded instead of keeping the
  // previous save.
  slot.reset();
  isFirst = false;
  // The check also stores its result: a rejected text leaves the slot empty, and the accepted one
  // stays in it.
  file.ReadLastGood([this](auto& text, auto& name) { return (slot = Read(text, name)).has_value(); });
  if (!cloudText.empty())
    if (auto fromCloud = Read(cloudText, CLOUD_COPY)) slot = std::move(fromCloud);

  // Has to be evaluated before the empty save is created, since the slot is filled from then on.
  isFirst = !slot;
  if (isFirst) slot.emplace();
}

bool QVMemoryCard::ResetComponent(const std::string& cloudText) {
  // Parsed into a local variable first, so an invalid text leaves the current save untouched.
  std::optional<QVSlot> fromCloud = Read(cloudText, CLOUD_COPY);
  if (!fromCloud) return false;
  slot = std::move(fromCloud);
  OnInitialDataWanted(false);
  return true;
}

void QVMemoryCard::LoadInitialData() {
  if (isFirst) OnInitialDataWanted(true);
}

bool QVMemoryCard::DeleteSave() {
  // With the slot empty, a write that is still due is skipped when a hold ends, so it can't
  // recreate the deleted file.
  ResetData();
  return file.Delete();
}

bool QVMemoryCard::SaveGame(std::optional<std::string> cloudId) {
  RequireLoaded();
  // Never write an empty version. Otherwise, the save would be mistaken for one from the earlier release.
  slot->version = applicationVersion.empty() ? std::nullopt : std::optional(applicationVersion);
  // Calling SaveGame without an id clears the one stored before.
  slot->saveGameCloudId = std::move(cloudId);
  slot->deviceId = GetWorld().Get<Device>().Id();
  slot->SetDate(SaveGame::Now());
  isWriteDue = true;
  if (!writing.IsHeld()) WriteFile();
  return IsSaved();
}

void QVMemoryCard::HandleOnWritingChanged(bool isHeld) {
  // Does nothing if no save was requested during the hold. Otherwise it writes the slot as it is
  // now, including changes made after the request.
  if (!isHeld && isWriteDue && slot) WriteFile();
}

void QVMemoryCard::WriteFile() {
  writeError = file.Write(SaveGame::IndentedText(*slot));
  // Updated before the events are raised, so their handlers see the current result in IsSaved and
  // WriteError.
  isWriteDue = writeError != std::error_code();
  if (isWriteDue)
    OnSaveFailed();
  else
    OnSaved();
}

std::string QVMemoryCard::GetSerializedString() const {
  RequireLoaded();
  return SaveGame::CompactText(*slot);
}

std::optional<std::string> QVMemoryCard::GetLocalFileContent() {
  return file.ReadLastGood([this](auto& text, auto& name) { return Read(text, name).has_value(); });
}

std::optional<QVSlot> QVMemoryCard::GetDeserializedSlotFromFileContent(const std::string& text) {
  return SaveGame::ReadSaveSummary(text, "The save to compare");
}

}  // namespace qv
