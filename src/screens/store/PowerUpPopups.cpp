/*
 * Fills the popups that announce power-ups, one for a newly unlocked kind and one for an earned
 * amount, and handles the buttons of the first. Each configurator takes its info from the window's
 * first parameter, resolves the power-up to its item, then fills in the picture and the texts. The
 * buttons lead to the next level in two ways: PlayLevel raises an event at once, whereas
 * OpenPrelevel only sets a flag and closes the popup, and WindowHidden then opens the level's node
 * on the map.
 */
#include "screens/store/PowerUpPopups.h"

#include "app/PlayerSave.h"
#include "core/texts/Localization.h"
#include "economy/payments/PaymentsManager.h"
#include "economy/store/VirtualItemsDatabase.h"
#include "map/nodes/AbstractLevelButton.h"
#include "map/nodes/PathDrawer.h"
#include "map/planet/MapController.h"
#include "platform/describe/Describe.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "ui/localisation/Localize.h"

namespace qv {

namespace {

// Returns null and logs an error if the identifier is unknown, and also if there is no payments
// manager. The configurators then leave their popup unchanged.
const VirtualItemConfig* AnnouncedItem(const std::string& powerUp) {
  const PaymentsManager* payments = PaymentsManager::Current();
  const VirtualItemConfig* item = payments ? payments->GetVirtualItemConfigFromString(powerUp) : nullptr;
  if (!item) LogError("Unknown power-up \"{}\"", powerUp);
  return item;
}

const PathDrawer* PathOfOpenMap() {
  return MapController::Current() ? MapController::Current()->pathDrawer.Get() : nullptr;
}

// Counts levels from zero: if the farthest level finished on the main track is 4, the next is 5.
int IndexOfNextLevel() {
  const QVMemoryCard& card = PlayerSave::Card();
  return card.progression.FarthestLevelFinished(card.user.GetCurrentMap(), SaveGame::MAIN_TRACK) + 1;
}

// Returns the number that the map shows for the next level.
int NumberOfNextLevel() {
  // nodeNumberToStart shifts the numbers of the open map, and the last 1 turns an index into a
  // number. With a start of 20 and an index of 5, the result is 26; without an open map it is 6.
  return (PathOfOpenMap() ? PathOfOpenMap()->nodeNumberToStart : 0) + IndexOfNextLevel() + 1;
}

}  // namespace

// ---- Unlocked ----

void PowerUpUnlockedInfo::Describe(ClassDescription& is) {
  is.Field("powerUp", &PowerUpUnlockedInfo::powerUp);
  is.Field("customUnlockedText", &PowerUpUnlockedInfo::customUnlockedText);
  is.Field("customDescriptionText", &PowerUpUnlockedInfo::customDescriptionText);
}

void PowerUpUnlockedPopupViewConfigurator::Describe(ClassDescription& is) {
  is.Named("PowerUpUnlockedPopupViewConfigurator");
  is.Field("unlockedText", &PowerUpUnlockedPopupViewConfigurator::unlockedText);
  is.Field("descriptionText", &PowerUpUnlockedPopupViewConfigurator::descriptionText);
  is.Field("image", &PowerUpUnlockedPopupViewConfigurator::image);
}

void PowerUpUnlockedPopupViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* info = configuration.Find<PowerUpUnlockedInfo>(0);
  const VirtualItemConfig* item = info ? AnnouncedItem(info->powerUp) : nullptr;
  if (!item) return;
  PutPicture(image, GetItemPicture(item));

  // The name may be empty. Without a custom text either, the label then keeps the text it already
  // had.
  const std::string name = Localization::GetOptional(item->itemNameLocalizationKey);
  if (!info->customUnlockedText.empty())
    Localize::Show(unlockedText, info->customUnlockedText);
  else if (!name.empty())
    Localize::Show(unlockedText, LOC_KEY_POWERUP_UNLOCKED_GENERIC, name);

  if (!info->customDescriptionText.empty())
    Localize::Show(descriptionText, info->customDescriptionText);
  else
    Localize::Show(descriptionText, LOC_KEY_POWERUP_UNLOCKED_TIP_GENERIC, NumberOfNextLevel());
}

void PowerUpUnlockedWindowLogic::Describe(ClassDescription& is) {
  is.Extends<QuorvaneWindowLogic>();
  is.Named("PowerUpUnlockedWindowLogic");
  is.Method("PlayLevel", &PowerUpUnlockedWindowLogic::PlayLevel);
  is.Method("OpenPrelevel", &PowerUpUnlockedWindowLogic::OpenPrelevel);
}

void PowerUpUnlockedWindowLogic::PlayLevel() {
  const PathDrawer* path = PathOfOpenMap();
  // Nothing is raised unless a map is open and the player's save has main-track progress for its
  // chapter.
  if (path && PlayerSave::Card().progression.ExistProgression(path->Chapter(), SaveGame::MAIN_TRACK))
    OnNextLevelWanted(path->Chapter());
}

void PowerUpUnlockedWindowLogic::OpenPrelevel() {
  // Must be set before ExitButton, because WindowHidden reads it to tell this way of closing from
  // others.
  leadsToNextLevel = true;
  ExitButton();
}

void PowerUpUnlockedWindowLogic::WindowHidden(Window&) {
  if (!leadsToNextLevel || !PathOfOpenMap()) return;
  // Don't rely on the level that was just played, because the game may have been restarted since.
  if (AbstractLevelButton* node = PathOfOpenMap()->GetBaseFromLevelIndex(IndexOfNextLevel()))
    node->OpenButtonLevelInfo();
}

// ---- Earned ----

void PowerUpAchieveInfo::Describe(ClassDescription& is) {
  is.Field("powerUp", &PowerUpAchieveInfo::powerUp);
  is.Field("earnedAmount", &PowerUpAchieveInfo::earnedAmount);
  is.Field("customDescriptionText", &PowerUpAchieveInfo::customDescriptionText);
}

void PowerUpAchievePopupViewConfigurator::Describe(ClassDescription& is) {
  is.Named("PowerUpAchievePopupViewConfigurator");
  is.Field("descriptionText", &PowerUpAchievePopupViewConfigurator::descriptionText);
  is.Field("image", &PowerUpAchievePopupViewConfigurator::image);
}

void PowerUpAchievePopupViewConfigurator::DynamicConfigure(const WindowViewConfiguration& configuration) {
  const auto* info = configuration.Find<PowerUpAchieveInfo>(0);
  const VirtualItemConfig* item = info ? AnnouncedItem(info->powerUp) : nullptr;
  if (!item) return;
  PutPicture(image, GetItemPicture(item));

  if (!info->customDescriptionText.empty())
    return Localize::Show(descriptionText, info->customDescriptionText);
  // Only an amount of exactly 1 takes the singular name; 0 and 3 both take the plural.
  const std::string& name =
      info->earnedAmount == 1 ? item->itemNameLocalizationKey : item->itemNamePluralLocalizationKey;
  Localize::Show(descriptionText, LOC_KEY_POWERUP_ACHIEVE_GENERIC, info->earnedAmount,
                 Localization::Get(name));
}

}  // namespace qv
