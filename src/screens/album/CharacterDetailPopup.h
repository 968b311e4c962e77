#pragma once

#include "data/levels/Reward.h"
#include "screens/album/AlbumCharacterItem.h"
#include "ui/windows/QuorvaneWindowLogic.h"
#include "ui/windows/WindowViewConfigurator.h"

namespace qv {

class CharacterStand;

class CharacterDetailPopupWindowLogic : public QuorvaneWindowLogic {
 public:
  static void Describe(ClassDescription& is);

  void InstantiateCharacter(const std::string& bundle, const std::string& prefabName);
  static std::vector<std::vector<Reward>> GetRewardsPerLevel(const std::string& characterName,
                                                             const std::string& chapter);

  Ref<CharacterStand> characterReference;
};

// Shows one character with their level and the rewards for each level. Its parameters are an
// AlbumCharacterData and the const Sprite* of the character's coin.
class CharacterDetailWindowConfigurator : public WindowViewConfigurator {
 public:
  static constexpr const char* BUNDLE_PREFIX = "characters/";
  static constexpr const char* PREFAB_POSTFIX = "-CharacterPopUpDetail";
  static void Describe(ClassDescription& is);

  void DynamicConfigure(const WindowViewConfiguration& configuration) override;

  Ref<Label> characterNameText;
  Ref<Label> currentLevelText;
  Ref<Label> characterCoinsCounter;
  Ref<Bar> levelProgress;
  Ref<Image> coin;
  Ref<SceneObject> rewardProgressBarContainer;  // shows the next rewards
  // One entry per level that can be reached, starting with level 2.
  std::vector<Ref<Label>> levelsText;
  std::vector<Ref<SceneObject>> rewardContainers;
  std::vector<Ref<SceneObject>> rewardsBackground;  // active once the level has been reached

 private:
  void ConfigureUI(const AlbumCharacterData& character);
  void ShowPuppet(const AlbumCharacterData& character);
  void ConfigureRewards(const AlbumCharacterData& character);
};

}  // namespace qv
