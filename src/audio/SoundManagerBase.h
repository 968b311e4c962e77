#pragma once

#include "core/ISoundManager.h"
#include "core/Singleton.h"

namespace qv {

class MasterSoundManager;

// One way of making events heard. The master's template chooses one, and the master hands it every request.
class SoundManagerBase : public PersistentSingleton<SoundManagerBase>, public ISoundManager {
 public:
  void SetOwner(MasterSoundManager& master);

  virtual void SetVOMute(bool muted) = 0;
  virtual bool IsVOMute() = 0;

  // An asset is a set of events that is loaded and freed as a whole, such as those of one planet.
  virtual void LoadAsset(const std::string& assetName, Callback onLoaded = {}) = 0;
  virtual void UnloadAsset(const std::string& assetName) = 0;
  // Whether it has ever been loaded, and whether it still is.
  virtual bool IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded) = 0;
  // All that have ever been loaded.
  virtual std::vector<std::string> GetLoadedAssetsNames() = 0;

 protected:
  Ref<MasterSoundManager> owner;
};

}  // namespace qv
