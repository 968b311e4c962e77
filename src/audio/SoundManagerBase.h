#pragma once

#include "core/ISoundManager.h"
#include "core/Singleton.h"

namespace qv {

class MasterSoundManager;

// Base class for implementations that play sound events. MasterSoundManager instantiates the one in its
// soundManagerTemplate and forwards all requests to it.
class SoundManagerBase : public PersistentSingleton<SoundManagerBase>, public ISoundManager {
 public:
  void SetOwner(MasterSoundManager& master);

  virtual void SetVOMute(bool muted) = 0;
  virtual bool IsVOMute() = 0;

  // An asset is a set of events that is loaded and unloaded as a whole, such as the sounds of one planet.
  virtual void LoadAsset(const std::string& assetName, Callback onLoaded = {}) = 0;
  virtual void UnloadAsset(const std::string& assetName) = 0;
  // Returns whether the asset has ever been loaded, and sets currentlyLoaded to whether it still is.
  virtual bool IsAssetLoaded(const std::string& assetName, bool& currentlyLoaded) = 0;
  // Returns all assets that have ever been loaded.
  virtual std::vector<std::string> GetLoadedAssetsNames() = 0;

 protected:
  Ref<MasterSoundManager> owner;
};

}  // namespace qv
