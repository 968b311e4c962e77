/*
 * Swaps the loaded sounds for those that a chapter's map or levels need, and preloads a map's
 * event lists, both as routines that wait without blocking a frame.
 */
#include "map/hub/ChapterSounds.h"

#include "audio/MasterSoundManager.h"
#include "map/hub/BrivoMemory.h"

namespace qv {

Routine ReloadSoundAssets(const BrivoMemoryData* chapter, SoundLocationType location,
                          std::function<void()> OnReloaded) {
  if (chapter->Locked()) co_return;
  const std::vector<std::string>& needed =
      location == SoundLocationType::MAP ? chapter->soundsNeededInMap : chapter->soundsNeededInGame;
  // An empty list skips the unloading too, so the loaded assets stay as they are.
  if (!needed.empty()) {
    MasterSoundManager& master = *MasterSoundManager::Instance();
    for (const std::string& asset : master.GetLoadedAssetsNames())
      if (std::ranges::count(needed, asset) == 0) master.UnloadAsset(asset);
    // The callbacks may arrive after the hub has been destroyed, so they share ownership of the counter.
    const auto pending = std::make_shared<std::size_t>(needed.size());
    // The counter holds the full number before the first request, so a callback that arrives at
    // once cannot end the wait early.
    for (const std::string& asset : needed) master.LoadAsset(asset, [pending] { --*pending; });
    while (*pending > 0) co_await NextFrame();
  }
  co_await NextFrame();
  if (OnReloaded) OnReloaded();
}

Routine PreLoadSoundsForMap(std::string map) {
  const std::vector<std::string> lists{map + "Map"};
  co_await MasterSoundManager::Instance()->PreLoadSoundEventLists(lists);
}

}  // namespace qv
