/*
 * Fills the hub's planet panel from the memory currently selected in BrivoBayFSM. UpdateSelection
 * writes the texts and the progress, then leaves the lock to ShowLock and the buttons to
 * ShowDownload. ShowDownload also runs by itself when the hub's download reports a change, so the
 * bar moves without the texts being rebuilt. A change of language repeats the whole selection.
 * PaginationController doesn't depend on the selector: it follows the index through the hub's own
 * event.
 */
#include "screens/hub/window/ChapterSelector.h"

#include "app/scenes/EventsController.h"
#include "core/GameNames.h"
#include "core/bundles/AssetBundleDownloadManager.h"
#include "core/texts/LetterCase.h"
#include "core/texts/Localization.h"
#include "data/config/DataConf.h"
#include "map/hub/BrivoBayFSM.h"
#include "map/hub/ChapterDownload.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Label.h"

namespace qv {

void ChapterSelector::Describe(ClassDescription& is) {
  is.Named("ChapterSelector");
  is.Field("brivoName", &ChapterSelector::brivoName);
  is.Field("brivoDescription", &ChapterSelector::brivoDescription);
  is.Field("selectorArrows", &ChapterSelector::selectorArrows);
  is.Field("goButton", &ChapterSelector::goButton);
  is.Field("fairButton", &ChapterSelector::fairButton);
  is.Field("lockedGraphic", &ChapterSelector::lockedGraphic);
  is.Field("commingSoon", &ChapterSelector::commingSoon);
  is.Field("lockedChapterMessage", &ChapterSelector::lockedChapterMessage);
  is.Field("lockedChapterInfoText", &ChapterSelector::lockedChapterInfoText);
  is.Field("mapPercentageText", &ChapterSelector::mapPercentageText);
  is.Field("mapPercentageBar", &ChapterSelector::mapPercentageBar);
  is.Field("progressBarGo", &ChapterSelector::progressBarGo);
  is.Field("progressBar", &ChapterSelector::progressBar);
  is.Field("progressBarText", &ChapterSelector::progressBarText);
  is.Field("retryButton", &ChapterSelector::retryButton);
}

void ChapterSelector::WhenCreated() {
  // The hub must exist by now for download changes to reach this panel. Without one, only the
  // language subscription is made.
  if (const BrivoBayFSM* hub = BrivoBayFSM::Current())
    hub->download->OnChanged.Subscribe(this, &ChapterSelector::ShowDownload);
  Localization::OnLanguageSetted.Subscribe(this, [this](const std::string&) { UpdateSelection(); });
}

void ChapterSelector::UpdateSelection() {
  const BrivoBayFSM* hub = BrivoBayFSM::Current();
  if (!hub) return;
  const BrivoMemoryData& memory = hub->CurrentMemoryData();
  brivoName->text = ToUpper(Localization::Get(memory.memoryLocalizationKey));
  brivoDescription->text = Localization::GetOptional(memory.memoryDescription);
  // A ratio, not a percentage: the bar takes it as it is, and the text multiplies it by 100.
  const float done = hub->GetPercentageOfStarsArchievedForCurrentMemory();
  mapPercentageText->text = GetPercentageCompletedFormated(done);
  mapPercentageBar->value = done;
  ShowLock(memory);
  ShowDownload();
}

void ChapterSelector::ShowLock(const BrivoMemoryData& memory) {
  const bool isLocked = memory.Locked();
  lockedGraphic->SetActive(isLocked);
  commingSoon->SetActive(isLocked);
  mapPercentageText->Object().SetActive(!isLocked);
  mapPercentageBar->Object().SetActive(!isLocked);
  // Coming soon is tested before the plain lock, so such a planet doesn't name a previous planet
  // to complete. In neither case the old message stays in the label, but its container has been
  // hidden above.
  if (memory.IsComingSoon()) {
    lockedChapterMessage->text = Localization::Get(GameNames::COMING_SOON_KEY);
  } else if (isLocked) {
    // The parameter is a localisation key built from the previous chapter's name in lower case:
    // "Desert" would give "memory_desert".
    const std::string before = DataConf::active.progression.GetPreviousChapter(memory.memoryName);
    lockedChapterMessage->text =
        Localization::GetFormattedWithParamsLocalization(lockedChapterInfoText, "memory_" + ToLower(before));
  }
}

void ChapterSelector::ShowDownload() {
  using enum ChapterDownload::State;
  // Needs a current hub. UpdateSelection returns early without one, and the other call comes from
  // the hub's own download.
  const BrivoBayFSM& hub = *BrivoBayFSM::Current();
  const BrivoMemoryData& memory = hub.CurrentMemoryData();
  const auto state = hub.download->GetState();
  const bool isOpen = !memory.Locked();
  // The state has one value at a time, so the go button, the progress bar and the retry button
  // exclude each other. A locked planet gets neither button, but its bar still shows a running
  // download.
  goButton->SetActive(isOpen && state == READY);
  fairButton->SetActive(
      isOpen && state == READY &&
      AssetBundleDownloadManager::IsDownloaded(EventsController::BundleOf(memory.memoryName)));
  progressBarGo->SetActive(state == DOWNLOADING);
  retryButton->SetActive(isOpen && state == FAILED);
  progressBar->value = hub.download->Progress();
  // The cast cuts off the fraction, so 0.999 shows 99% and the text doesn't announce 100% too
  // early.
  progressBarText->text = Format("{0}%", static_cast<int>(progressBar->value * 100));
}

void ChapterSelector::SetArrows(bool shown) {
  for (const Ref<SceneObject>& arrow : selectorArrows) arrow->SetActive(shown);
}

std::string ChapterSelector::GetPercentageCompletedFormated(float ratio) {
  // Rounds to the nearest whole number, unlike the download text: 0.996 gives 100 and 0.354 gives
  // 35. In the default rounding mode an exact half goes to the even number, so 0.125 gives 12.
  return Localization::GetFormatted("percentage_completed", static_cast<int>(std::nearbyint(ratio * 100)));
}

void PaginationController::Describe(ClassDescription& is) {
  is.Named("PaginationController");
  is.Field("onDots", &PaginationController::onDots);
  is.Field("offDots", &PaginationController::offDots);
}

void PaginationController::WhenCreated() {
  // The first dot is set directly, because the event only helps with changes that come after the
  // subscription.
  if (const BrivoBayFSM* hub = BrivoBayFSM::Current()) SelectIndex(hub->CurrentMemoryIndex());
  BrivoBayFSM::OnChangedCurrentMemoryIndex.Subscribe(this, &PaginationController::SelectIndex);
}

void PaginationController::SelectIndex(int index) {
  // Each place lights either its on dot or its off dot. With index 2, onDots[2] is active and
  // offDots[2] is not, and all other places are the other way round. An index outside the list,
  // such as -1, leaves every place off.
  for (int place = 0; place < std::ssize(onDots); ++place) onDots[place]->SetActive(place == index);
  for (int place = 0; place < std::ssize(offDots); ++place) offDots[place]->SetActive(place != index);
}

}  // namespace qv
