/*
 * Fills the detail window of one album character. DynamicConfigure takes the character and the
 * coin picture from the window's parameters, then sets the texts, the animated character and the
 * rewards. The animated character is created through the window logic on the same object, and the
 * rewards come from the missions data, one list per level. Rows start at level 2, so level - 1 is
 * both the number of rows already reached and the index of the next one.
 */
#include "screens/album/CharacterDetailPopup.h"

#include "data/config/DataConf.h"
#include "missions/MissionsManager.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "screens/album/AlbumDetailItem.h"
#include "screens/missions/CharacterLooks.h"

namespace qv {

void CharacterDetailPopupWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("CharacterDetailPopupWindowLogic");
  is.Field("characterReference", &CharacterDetailPopupWindowLogic::characterReference);
}

void CharacterDetailPopupWindowLogic::InstantiateCharacter(const std::string& bundle,
                                                           const std::string& prefabName) {
  characterReference->InstantiateCharacter(bundle, prefabName);
  characterReference->Trigger("Fade In");
}

// Returns an empty list if there is no missions manager. ConfigureRewards then fills no rows.
std::vector<std::vector<Reward>> CharacterDetailPopupWindowLogic::GetRewardsPerLevel(
    const std::string& characterName, const std::string& chapter) {
  const MissionsManager* missions = MissionsManager::Current();
  return missions ? missions->Data().GetRewardsForCharacterLevel(characterName, chapter)
                  : std::vector<std::vector<Reward>>();
}

void CharacterDetailWindowConfigurator::Describe(ClassDescription& is) {
  is.Named("CharacterDetailWindowConfigurator");
  is.Field("characterNameText", &CharacterDetailWindowConfigurator::characterNameText);
  is.Field("currentLevelText", &CharacterDetailWindowConfigurator::currentLevelText);
  is.Field("characterCoinsCounter", &CharacterDetailWindowConfigurator::characterCoinsCounter);
  is.Field("levelProgress", &CharacterDetailWindowConfigurator::levelProgress);
  is.Field("coin", &CharacterDetailWindowConfigurator::coin);
  is.Field("rewardProgressBarContainer", &CharacterDetailWindowConfigurator::rewardProgressBarContainer);
  is.Field("levelsText", &CharacterDetailWindowConfigurator::levelsText);
  is.Field("rewardContainers", &CharacterDetailWindowConfigurator::rewardContainers);
  is.Field("rewardsBackground", &CharacterDetailWindowConfigurator::rewardsBackground);
}

void CharacterDetailWindowConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* character = configuration.Get<AlbumCharacterData>(0);
  // Without a character the window keeps whatever it showed before.
  if (!character) return;
  // The parameter is itself a pointer, so there are two cases to cover: the parameter may be
  // absent, or it may be present and hold null. Both hide the coin.
  const auto* picture = configuration.Find<const Sprite*>(1);
  coin->sprite = picture ? *picture : nullptr;
  coin->SetEnabled(coin->sprite != nullptr);
  ConfigureUI(*character);
  ShowPuppet(*character);
  ConfigureRewards(*character);
}

void CharacterDetailWindowConfigurator::ConfigureUI(const AlbumCharacterData& character) {
  ShowCharacterName(characterNameText, character.name);
  ShowCharacterLevel(currentLevelText, character.level);
  levelProgress->value = ExperienceFraction(character.currentXP, character.totalXP);
  // Shows for example "30/100", or nothing if totalXP is zero.
  characterCoinsCounter->text =
      character.totalXP > 0 ? Format("{}/{}", character.currentXP, character.totalXP) : "";
  // Labels the rows 2, 3, 4 and so on, except that the last row gets MAX_CHARACTER_LEVEL + 1
  // wherever the count stands. With five rows, the first four show levels 2 to 5. If there are no
  // rows, the body doesn't run, so back() isn't called on an empty list.
  for (int level = 2; const Ref<Label>& row : levelsText)
    ShowCharacterLevel(row, row == levelsText.back() ? MAX_CHARACTER_LEVEL + 1 : level++);
}

// Shows the animated character. If no template is configured, uses the one named after the character's key.
void CharacterDetailWindowConfigurator::ShowPuppet(const AlbumCharacterData& character) {
  CharacterDetailPopupWindowLogic& logic = *Object().Find<CharacterDetailPopupWindowLogic>();
  const auto* known = DataConf::active.missionConf.GetPoolCharacterMissionFromCharacterKey(character.name);
  // The fallback covers both a character missing from the configuration and one with an empty
  // template name. For a key "Ana" it uses the bundle "characters/ana" and the template
  // "Ana-CharacterPopUpDetail"; only the bundle's name is put in lower case.
  if (known && !known->characterPrefabNameForDetailPopUp.empty())
    logic.InstantiateCharacter(known->characterPrefabBundleForDetailPopUp,
                               known->characterPrefabNameForDetailPopUp);
  else
    logic.InstantiateCharacter(BUNDLE_PREFIX + ToLower(character.name), character.name + PREFAB_POSTFIX);
}

void CharacterDetailWindowConfigurator::ConfigureRewards(const AlbumCharacterData& character) {
  // The rewards are looked up by nameToShow, whereas ShowPuppet looks the character up by name.
  const auto byLevel =
      CharacterDetailPopupWindowLogic::GetRewardsPerLevel(character.nameToShow, character.chapter);
  // A mismatch is only logged. The loop below stops at the shortest of the three lists, so no
  // index goes past an end.
  if (byLevel.size() != rewardContainers.size())
    LogError("Las Rewards y sus containers no coinciden en tamaño");
  // At level 3 this is 2: rows 0 and 1, for levels 2 and 3, count as reached, and row 2, for level
  // 4, comes next. The level has to be at least 1, because the result is unsigned.
  const auto next = static_cast<std::size_t>(character.level - 1);
  for (std::size_t row = 0;
       row < std::min({byLevel.size(), rewardContainers.size(), rewardsBackground.size()}); ++row) {
    rewardsBackground[row]->SetActive(row < next);
    AlbumDetailItem::ConfigureReward(byLevel[row], row < next, *rewardContainers[row]);
    // The next rewards are created a second time, beside the progress bar. Once every row has been
    // reached, no row equals `next` and that container gets nothing.
    if (row == next) AlbumDetailItem::ConfigureReward(byLevel[row], false, *rewardProgressBarContainer);
  }
}

}  // namespace qv
