/*
 * Combines the states of a bundle and its dependencies into one answer for the handle: it is done
 * once every part is over, and failed if one of them has an error. A handle without a load counts
 * as done and failed, so awaiting it yields false.
 */
#include "core/bundles/BundleHandle.h"

#include <algorithm>

#include "platform/routine/Routine.h"

namespace qv {

bool BundleHandle::Load::IsOver() const {
  return std::ranges::all_of(parts, [](const auto& part) { return part->IsOver(); });
}

std::string BundleHandle::Load::Error() const {
  for (const auto& part : parts)
    if (!part->error.empty()) return part->error;
  return "";
}

bool BundleHandle::IsDone() const { return !load || load->IsOver(); }

std::string BundleHandle::Error() const { return load ? load->Error() : "AssetBundleName is null or empty"; }

float BundleHandle::Progress() const {
  if (!load) return 1;
  float sum = 0;
  // A part without a running download counts as 1, even if it failed. Three parts at 1, 0.5 and 0
  // give 1.5 / 3 = 0.5.
  for (const auto& part : load->parts) sum += part->download ? part->download->Progress() : 1;
  return sum / static_cast<float>(load->parts.size());
}

bool BundleHandle::BeginWait(RunningRoutine& routine) const {
  if (load) return load->done.BeginWait(routine);
  routine.ResumeLater(false);
  return true;
}

}  // namespace qv
