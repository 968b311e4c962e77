/*
 * Follows the names in the configuration, levels and promotions to the rewards, pictures, texts,
 * templates and bundles they stand for, and reports those that lead nowhere. The free functions
 * check one kind of content each; the public methods walk the data and call them. Nested
 * Reading::Step objects record the current position, so their scopes decide what a message says
 * about its place. The constructor loads the bundle list, the texts and the products sold for
 * money, which the const methods then share. LoadEverything does not depend on CheckReferences,
 * and levels need their own call.
 */
#include "debug/content/ContentCheck.h"

#include <sstream>

#include "app/atlases/AtlasLoader.h"
#include "audio/EventTable.h"
#include "core/GameNames.h"
#include "data/levels/Level.h"
#include "economy/payments/StoreOffers.h"
#include "economy/promotions/PromotionsController.h"
#include "economy/rewards/RewardController.h"
#include "missions/MissionProgress.h"
#include "platform/base/ToLower.h"
#include "platform/content/Bundle.h"
#include "platform/content/ContentFolder.h"
#include "platform/content/PackBundles.h"
#include "platform/describe/EnumNames.h"
#include "platform/describe/Reading.h"
#include "platform/draw/Sprite.h"
#include "platform/storage/Files.h"
#include "screens/level/goals/GoalUIItem.h"
#include "screens/rewards/popup/RewardsPopup.h"
#include "tutorials/items/CharacterItems.h"
#include "tutorials/manager/TutorialsItemsGenerator.h"
#include "tutorials/scripted/AbstractTutorial.h"
#include "ui/windows/WindowData.h"

namespace qv {

namespace {

const std::string BUNDLES = "bundles/";

// Looks for the bundle's own file instead of asking the manifest, so it also works if the manifest
// could not be read.
bool IsBundle(const std::string& name) { return ReadContent(BUNDLES + name + "/bundle.json").has_value(); }

// Returns whether the bundle contains this template. Like the game, ignores the case of file names.
bool HasTemplate(const std::string& bundle, const std::string& name) {
  // The stem has neither folder nor extension, so "templates/Guide.json" matches "guide". This
  // only lists files, so the bundle need not be open.
  return std::ranges::any_of(ListContent(BUNDLES + bundle + "/templates"), [&](const std::string& file) {
    return ToLower(std::filesystem::path(file).stem().string()) == ToLower(name);
  });
}

// Calls the function for each entry of a list, and adds the entry's position to any error messages.
template <class Entry, class Look>
void Each(Reading& reading, std::string_view name, const std::vector<Entry>& list, Look look) {
  const Reading::Step inList(reading, name);
  for (std::size_t i = 0; i < list.size(); ++i) {
    // Must be a named variable: a temporary would end before the function runs, and the messages
    // would lack the position. Positions count from 0.
    const Reading::Step atEntry(reading, i);
    look(list[i]);
  }
}

template <class Number>
void CheckPrice(Reading& reading, std::string_view name, Number price) {
  const Reading::Step step(reading, name);
  // Zero is accepted.
  if (price < 0) reading.ReportProblem("must not be negative");
}

void CheckText(Reading& reading, std::string_view name, const std::string& key,
               const TranslationTable& texts) {
  const Reading::Step step(reading, name);
  // An empty key means that there is no text to show. An empty table turns the check off, because
  // otherwise each key would be reported after one damaged text file.
  if (!key.empty() && !texts.IsEmpty() && !texts.Contains(key))
    reading.ReportProblem("missing translation \"{}\"", key);
}

bool IsReward(const std::string& name, const std::string& family, const DataConf& configuration,
              Reading& reading) {
  // Callers use the result to skip further checks, so an unknown reward gives one message instead
  // of also complaining about its picture and name.
  const bool isKnown = RewardController::IsKnown({name, 1, family}, configuration);
  if (!isKnown) reading.ReportProblem("unknown reward \"{}\" in the family \"{}\"", name, family);
  return isKnown;
}

// Follows the chain from the reward's name to a picture name in the settings, and from there to a
// sprite in the atlas. It reports just the first broken link, since the later ones depend on it.
// Power-ups whose picture exists also need a template for the map.
void CheckPicture(const std::string& name, const std::string& family, const DataConf& configuration,
                  Reading& reading) {
  const std::string picture = configuration.settings.GetSpriteNameFromKey(name);
  const std::string show = Format("templates/{}{}{}", GameNames::ITEMS_PATH, name, GameNames::REWARDS_TYPE);
  if (picture.empty())
    reading.ReportProblem("\"{}\" has no picture under \"atlasImageSettings\"", name);
  else if (!AtlasLoader::Active().GetSpriteFromAtlas(picture))
    reading.ReportProblem("\"{}\" uses the missing picture \"{}\"", name, picture);
  else if (family == GameNames::POWER_UP_FAMILY && !FindTemplate(show))
    reading.ReportProblem("missing {}, which maps need to show this reward", show);
}

// Checks a reward that is shown in a popup with its name. The popup has special visuals for chests and
// characters, so they need no picture.
void CheckShownReward(const std::string& name, const std::string& family, const DataConf& configuration,
                      const TranslationTable& texts, Reading& reading) {
  if (!IsReward(name, family, configuration, reading)) return;
  if (family != GameNames::CHEST_FAMILY && family != GameNames::CHARACTER_FAMILY)
    CheckPicture(name, family, configuration, reading);
  // Takes the key from the popup's own function, so that this check and the popup agree on it.
  const std::string key = RewardsPopupWindowView::NameKey(name);
  if (!texts.IsEmpty() && !texts.Contains(key)) reading.ReportProblem("missing translation \"{}\"", key);
}

void CheckItems(const DataConf& configuration, const TranslationTable& texts, Reading& reading) {
  const Reading::Step step(reading, "itemsData");
  Each(reading, "itemRewards", configuration.items.itemRewards,
       [&](const ItemReward& item) { CheckPrice(reading, "valueInHardCoins", item.valueInHardCoins); });
  Each(reading, "boxes", configuration.items.boxes, [&](const BoxesJson& chest) {
    Each(reading, "boxVariant", chest.boxVariant, [&](const BoxVariant& variant) {
      Each(reading, "BoxPossibleRewards", variant.possibleRewards, [&](const BoxReward& reward) {
        // Despite its plural name, itemRewards is the name of a single reward here.
        CheckShownReward(reward.itemRewards, NameOf(reward.family), configuration, texts, reading);
      });
    });
  });
}

void CheckSettings(const Settings& settings, Reading& reading) {
  const Reading::Step step(reading, "settings");
  CheckPrice(reading, "costPerBlock", settings.costPerBlock);
  Each(reading, "costHardCoinsPerTime", settings.costHardCoinsPerTime,
       [&](const TimeCostGateJson& wait) { CheckPrice(reading, "cost", wait.cost); });
}

// Checks that planets refer to existing neighbours. If a name were wrong, the planet would never open.
void CheckPlanets(const Progression& journey, Reading& reading) {
  const Reading::Step step(reading, "progression");
  Each(reading, "chapterSettings", journey.chapterSettings, [&](const ChapterSettings& chapter) {
    // An empty name is valid and means that there is no neighbour on that side. A planet without
    // previousChapterCompleted is treated the same way.
    const auto check = [&](std::string_view place, const std::string& name) {
      const Reading::Step atName(reading, place);
      if (!name.empty() && !journey.GetChapterInfo(name))
        reading.ReportProblem("unknown chapter \"{}\"", name);
    };
    check("previousChapterCompleted", chapter.previousChapterCompleted.value_or(""));
    check("nextChapter", chapter.nextChapter);
  });
}

// Checks that all tutorials exist. In the hub, new players only have the buttons that its tutorial shows, so
// a missing tutorial would block them.
void CheckTutorials(const DataConf& configuration, Reading& reading) {
  const Reading::Step step(reading, "tutorialsData");
  Each(reading, "scenesTutorials", configuration.tutorials.scenesTutorials, [&](const SceneTutorials& scene) {
    const std::string bundle = TutorialsItemsGenerator::GetBundle(scene.scene);
    // The tutorials of an excluded bundle are among the game's own templates, in a folder named
    // after the bundle. Others are looked up by file name in the bundle's folder.
    const bool isBuiltIn = configuration.assetBundles.IsTutorialExcluded(bundle);
    Each(reading, "tutorialItems", scene.tutorialItems, [&](const std::string& name) {
      // The built-in case also requires the template to be an AbstractTutorialItem, while
      // HasTemplate compares nothing but the file name.
      const bool isThere =
          isBuiltIn ? FindTemplate<AbstractTutorialItem>(Format("templates/{}/{}", bundle, name)) != nullptr
                    : HasTemplate(bundle, name);
      if (!isThere) reading.ReportProblem("tutorial \"{}\" not found in \"{}\"", name, bundle);
    });
  });
}

// Checks that the texts of all tutorials exist. If one is missing, the guide displays its key instead.
void CheckTutorialTexts(const std::string& bundle, const TranslationTable& texts) {
  // The parameter is a folder prefix, either empty for the game's own templates or ending in a
  // slash. A bundle must be open during this call, because FindTemplate searches the loaded
  // resources.
  for (const std::string& file : ListContent(bundle + "templates")) {
    // Removes the prefix, because resources are named relative to their bundle: with
    // "bundles/hub/", the 12 leading characters of "bundles/hub/templates/a.json" are dropped,
    // which leaves "templates/a.json".
    const SceneObject* tutorial = FindTemplate(Resources::All().PathOf(file.substr(bundle.size())));
    if (!tutorial) continue;
    // A new Reading for each file makes the messages name the file that contains the text.
    Reading reading(file);
    for (const auto* step : tutorial->FindAllInTree<UITutorialItem>(Search::ALL))
      CheckText(reading, "text", step->text, texts);
    for (const auto* speaker : tutorial->FindAllInTree<UICharacterTutorialItem>(Search::ALL))
      for (const std::string& line : speaker->characterDialog)
        CheckText(reading, "characterDialog", line, texts);
    for (const auto* scripted : tutorial->FindAllInTree<AbstractTutorial>(Search::ALL)) {
      CheckText(reading, "informativePopUpText", scripted->informativePopUpText, texts);
      CheckText(reading, "secInformativePopUpText", scripted->secInformativePopUpText, texts);
      CheckText(reading, "endTutorialPopUpText", scripted->endTutorialPopUpText, texts);
    }
  }
}

// Checks that the models of a character exist. Without them, its popups show an empty space.
void CheckPuppets(const PoolCharacterMission& character, const DataConf& configuration, Reading& reading) {
  // The three popups name their puppets separately, and each may use a different bundle. An empty
  // name is accepted as no puppet.
  const auto check = [&](std::string_view place, const std::string& bundle, const std::string& name) {
    const Reading::Step atName(reading, place);
    const bool isBuiltIn = configuration.assetBundles.IsCharacterExcluded(bundle);
    // Built-in puppets share one folder, so their bundle's name plays no part in the path.
    const bool isThere =
        isBuiltIn ? FindTemplate("templates/crew/" + name) != nullptr : HasTemplate(bundle, name);
    if (!name.empty() && !isThere) reading.ReportProblem("puppet \"{}\" not found in \"{}\"", name, bundle);
  };
  check("characterPrefabNameForDialogPopUp", character.characterPrefabBundleForDialogPopUp,
        character.characterPrefabNameForDialogPopUp);
  check("characterPrefabNameForDetailPopUp", character.characterPrefabBundleForDetailPopUp,
        character.characterPrefabNameForDetailPopUp);
  check("characterPrefabNameForProgressPopUp", character.characterPrefabBundleForProgressPopUp,
        character.characterPrefabNameForProgressPopUp);
}

void CheckMissions(const DataConf& configuration, const TranslationTable& texts, Reading& reading) {
  const Reading::Step step(reading, "missions");
  const auto& characters = configuration.missionConf.poolCharacterMission;
  Each(reading, "poolCharacterMission", characters, [&](const PoolCharacterMission& character) {
    CheckPuppets(character, configuration, reading);
    Each(reading, "chapters", character.chapters, [&](const ChapterMissions& chapter) {
      // Activation numbers may go up to the number of nodes: in a chapter with 20, level 20 is
      // accepted and 21 is reported.
      const int levels = configuration.progression.GetNodeCount(chapter.chapterName);
      const auto checkActivation = [&](int number) {
        if (number > levels) reading.ReportProblem("{} has no level {}", chapter.chapterName, number);
      };
      checkActivation(chapter.levelNumberToActivate);
      CheckText(reading, "textForActivate", chapter.textForActivate, texts);
      // Declared outside the loop over the levels, because both are totals for the whole chapter.
      // Targets of 100 and 150 need 250, so missions that earn 120 at each of the two levels give
      // 240 and are reported. The comparison does not look at single levels.
      int wanted = 0, earned = 0;
      Each(reading, "levelMissions", chapter.levelMissions, [&](const LevelMissions& level) {
        wanted += level.targetXP;
        for (const Mission* mission : level.All()) {
          earned += mission->rewardXp;
          // Identifies the mission by its id instead of its position. This applies to the messages
          // up to the end of the loop body.
          const Reading::Step inMission(reading, mission->id);
          checkActivation(mission->activationLevelNumber);
          CheckText(reading, "description", mission->description, texts);
          CheckText(reading, "m7vzActivationText", mission->m7vzActivationText, texts);
          // This text may hold several keys separated by semicolons: "a;b" checks "a" and "b".
          // Empty parts, as in "a;;b", pass because CheckText accepts an empty key.
          std::istringstream lines(mission->activationText);
          for (std::string key; std::getline(lines, key, ';');)
            CheckText(reading, "activationText", key, texts);
          // Returns an empty text if the mission has no fault. The fault is passed as an argument
          // below, so that braces in it are not taken for placeholders.
          const std::string fault =
              ErrorOf({mission, &level, &chapter, &character}, configuration.progression);
          if (!fault.empty()) reading.ReportProblem("{}", fault);
        }
        Each(reading, "rewards", level.rewards, [&](const MissionReward& reward) {
          CheckShownReward(reward.name, NameOf(reward.family), configuration, texts, reading);
        });
      });
      // Runs after the steps of the levels have ended, so the message points to the chapter.
      if (earned < wanted)
        reading.ReportProblem("the missions only earn {} experience, but the last level requires {}", earned,
                              wanted);
    });
  });
}

// Checks that the pictures of all goals exist. Without a picture, a goal's counter is a white rectangle, and
// the popup before the level does not show the goal.
void CheckGoals(const levels::BoardData& board, Reading& reading) {
  const Reading::Step step(reading, "objectives");
  for (const auto& [name, goal] : board.objectives) {
    const Reading::Step atGoal(reading, name);
    // Goals of this class name their picture in spriteName, while the others list theirs in the
    // thumbnails of their data. The cast gives null for those others.
    const auto* symbols = dynamic_cast<const QVFindSymbolsSerializer*>(goal.get());
    // The conditional creates a vector of its own in both cases, so the loop does not depend on
    // how long the result of GetData() lives. The score picture is exempt from the lookup.
    for (const std::string& picture : symbols ? std::vector{symbols->spriteName} : goal->GetData().thumbnails)
      if (picture != SCORE_GOAL_PICTURE && !Resources::All().Find<Sprite>(picture))
        reading.ReportProblem("picture \"{}\" not found", picture);
  }
}

}  // namespace

// If the list of bundles cannot be read, it stays empty, and LoadEverything then visits no
// bundles.
ContentCheck::ContentCheck() : bundles(ListBundles(Files(ContentFile(BUNDLES))).value_or(BundleManifest())) {
  Reading reading("Localization");
  // Hides the messages but still records failures, which the end of the constructor needs.
  reading.isSilent = true;
  for (const std::string& file : ListContent("Localization")) {
    TranslationTable own;
    // Reads each file into a table of its own, so a file that fails contributes nothing to the
    // shared one.
    if (file.ends_with(".csv") && own.Read(ReadContent(file).value_or(""), reading)) texts.AddMissing(own);
  }
  // Without this, the keys of a damaged file would all be reported as missing wherever they are
  // used. An empty table turns the text checks off instead.
  if (!reading.Succeeded()) texts = TranslationTable();
}

void ContentCheck::Visit(const std::string& bundle, const std::function<void(const Bundle&)>& look) const {
  std::vector<std::string> names = bundles.AllDependencies(bundle);
  // Added last, because the function below receives the last bundle opened.
  names.push_back(bundle);
  // Owns the bundles until this method returns. The function must therefore not keep the Bundle,
  // or anything that belongs to it, after its call.
  std::vector<std::unique_ptr<Bundle>> open;
  for (const std::string& name : names) open.push_back(Bundle::OpenFolder(name, ContentFile(BUNDLES + name)));
  Resources::All().LoadTemporarily([&] { look(*open.back()); });
}

int ContentCheck::LoadEverything() const {
  // Call ReadEventTables and Records only for their error messages: they report entries that are defined in
  // two files.
  ReadEventTables("audio");
  // The database is optional here: without it, only this check is skipped.
  if (auto* windows = Resources::All().Find<WindowManagerDatabase>("data/WindowManagerDatabase"))
    windows->Records();
  // Runs before any bundle is opened here, so a file of the game that needs something from a
  // bundle shows up as a problem.
  int files = Resources::All().LoadEverything();
  CheckTutorialTexts("", texts);
  for (const BundleManifest::Entry& entry : bundles.bundles) {
    // Visits the bundles one at a time, so that a bundle cannot rely on one that it doesn't list
    // as a dependency.
    Visit(entry.name, [&](const Bundle& bundle) {
      const std::string folder = BUNDLES + bundle.Name() + "/";
      ReadEventTables(folder + "audio");
      // Reads just this bundle's folder. Its dependencies are open but are counted on their own
      // visits.
      files += Resources::All().LoadEverything(folder);
      CheckTutorialTexts(folder, texts);
    });
  }
  return files;
}

void ContentCheck::CheckOfferPictures(const StoreDeviceConfig& device, const CustomAtlasShopLoader* brought,
                                      Reading& reading) const {
  // Combine and look up the pictures in the same way as the shop.
  SceneObject shop;
  // Collects the pictures in a loader on a temporary object, so that adding those of a sale does
  // not change the shop's template, which the next check uses again.
  auto& pictures = shop.Add<ShopAtlasLoader>();
  if (const auto* own = FindTemplate<ShopAtlasLoader>(ShopAtlasLoader::PATH)) pictures.sprites = own->sprites;
  if (brought) pictures.AddBundleSprites(brought->sprite);
  // Callers do the lookup themselves, because cards and popups search in different places. An
  // empty name needs no picture.
  const auto checkPicture = [&](std::string_view place, const std::string& name, const Sprite* found) {
    const Reading::Step step(reading, place);
    if (!name.empty() && !found) reading.ReportProblem("picture \"{}\" not found", name);
  };
  // Generic, because it serves both the products and the items inside them, which are of different
  // types but share this field.
  const auto checkCard = [&](const auto& sold) {
    checkPicture("imageAtlasKey", sold.imageAtlasKey, GetShopPicture(pictures, sold.imageAtlasKey));
  };
  const auto checkPopup = [&](const PaymentPopUpConfig& popup) {
    CheckText(reading, "title", popup.title, texts);
    CheckText(reading, "description", popup.description, texts);
    // Don't accept the shop's own pictures here, because they are only available for its cards.
    checkPicture("imageAtlasName", popup.imageAtlasName, GetItemPicture(popup.imageAtlasName));
  };
  Each(reading, "appStorePaymentsConfig", device.appStorePaymentsConfig,
       [&](const AppStorePaymentConfig& product) {
         checkCard(product);
         CheckText(reading, "description", product.description, texts);
         CheckText(reading, "promotionOfferText", product.promotionOfferText, texts);
         CheckText(reading, "promotionOfferSubText", product.promotionOfferSubText, texts);
         CheckText(reading, "offerText", product.offerText, texts);
         Each(reading, "virtualPayments", product.virtualPayments, checkCard);
       });
  // Unlike the products above, these have no card check of their own; just the items inside them
  // do.
  Each(reading, "virtualPaymentsConfig", device.virtualPaymentsConfig,
       [&](const VirtualPaymentConfig& product) {
         CheckText(reading, "description", product.description, texts);
         CheckText(reading, "offerText", product.offerText, texts);
         for (const std::string& key : product.extraText) CheckText(reading, "extraText", key, texts);
         Each(reading, "virtualPayments", product.virtualPayments, checkCard);
       });
  Each(reading, "appStorePopUpsConfig", device.appStorePopUpsConfig, checkPopup);
  Each(reading, "virtualPopUpsConfig", device.virtualPopUpsConfig, checkPopup);
}

void ContentCheck::CheckOffers(const StoreDeviceConfig& device, const Store& store,
                               const CustomAtlasShopLoader* brought, Reading& reading) const {
  // This is the device's configuration combined with the store's. The popups are checked in this
  // combined form, while prices, pictures and texts are checked in `device` alone.
  const StoreDeviceConfig sold = store.ApplyConfig(device);
  // Free products need no price. Others need an entry with the same id among the products sold for
  // money.
  const auto isPriced = [&](const AppStorePaymentConfig& product) {
    return product.isFree ||
           std::ranges::count(soldForMoney, product.appStorePaymentId, &Billing::Product::id) > 0;
  };
  // Also check the popups that are inherited from the store, because a separate product list may lack their
  // products.
  constexpr const char* MISSING = "unknown product \"{}\" in the popup \"{}\"";
  Each(reading, "appStorePopUpsConfig", sold.appStorePopUpsConfig, [&](const PaymentPopUpConfig& popup) {
    Each(reading, "paymentIds", popup.paymentIds, [&](const std::string& id) {
      // Searches the combined products, since a popup may come from the store and its product from
      // the device, or the reverse. The cases below run from missing to unpriced to wrongly
      // composed, so an id gets one message at most.
      const AppStorePaymentConfig* product = sold.GetPaymentConfig(id);
      if (!product)
        reading.ReportProblem(MISSING, id, popup.popUpId);
      else if (!isPriced(*product))
        reading.ReportProblem("billing.json has no price for \"{}\"", id);
      else if (product->isFree && product->virtualPayments.size() == 1)
        reading.ReportProblem("\"{}\" contains a single item, but only bundles can be free", id);
    });
  });
  // These products are not sold for money, so they only have to exist and need no entry in
  // billing.json.
  Each(reading, "virtualPopUpsConfig", sold.virtualPopUpsConfig, [&](const PaymentPopUpConfig& popup) {
    Each(reading, "paymentIds", popup.paymentIds, [&](const std::string& id) {
      if (!sold.GetVirtualPaymentConfig(id)) reading.ReportProblem(MISSING, id, popup.popUpId);
    });
  });
  // Check that the device's popups include all popups that the store can open.
  const StoreDeviceConfig usual = store.ApplyConfig({});
  // Goes through both lists by member pointer. If the store has popups "a" and "b" but the
  // combined list has just "a", then "b" is reported.
  for (const auto popups :
       {&StoreDeviceConfig::appStorePopUpsConfig, &StoreDeviceConfig::virtualPopUpsConfig})
    for (const PaymentPopUpConfig& popup : usual.*popups)
      if (std::ranges::count(sold.*popups, popup.popUpId, &PaymentPopUpConfig::popUpId) == 0)
        reading.ReportProblem("missing popup \"{}\"", popup.popUpId);
  Each(reading, "virtualPaymentsConfig", device.virtualPaymentsConfig,
       [&](const VirtualPaymentConfig& product) { CheckPrice(reading, "packageCost", product.packageCost); });
  Each(reading, "virtualItemUnitaryCostConfig", device.virtualItemUnitaryCostConfig,
       [&](const VirtualItemUnitaryCost& item) { CheckPrice(reading, "unitaryCost", item.unitaryCost); });
  CheckOfferPictures(device, brought, reading);
}

void ContentCheck::CheckReferences(const DataConf& configuration, Reading& reading) const {
  CheckSettings(configuration.settings, reading);
  CheckItems(configuration, texts, reading);
  CheckMissions(configuration, texts, reading);
  CheckPlanets(configuration.progression, reading);
  CheckTutorials(configuration, reading);
  {
    // The enclosing block ends the "storeData" step before the promotions are checked. Otherwise
    // their messages would give a position inside the store.
    const Store& store = configuration.store;
    const Reading::Step step(reading, "storeData");
    // Passes null because the store's regular offers bring no additional pictures.
    Each(reading, "devicesConfig", store.devicesConfig,
         [&](const StoreDeviceConfig& device) { CheckOffers(device, store, nullptr, reading); });
    // Begins after the devices are done, so "commonConfig" appears in the messages for the common
    // configuration alone.
    const Reading::Step inCommon(reading, "commonConfig");
    if (store.commonConfig) CheckOffers(*store.commonConfig, store, nullptr, reading);
  }
  // Runs the overload for a single promotion on each entry, which may open that promotion's
  // bundle.
  Each(reading, "pelmarPromotions", configuration.pelmarPromotions,
       [&](const PelmarPromotion& sale) { CheckReferences(sale, configuration, reading); });
  const Reading::Step step(reading, "assetBundles");
  const auto& planets = configuration.assetBundles.bundlesPerPlanets;
  Each(reading, "bundlesPerPlanets", planets, [&](const BundlesPerPlanet& planet) {
    Each(reading, "bundlesNeeded", planet.bundlesNeeded, [&](const std::string& name) {
      if (!IsBundle(name)) reading.ReportProblem("unknown bundle \"{}\"", name);
    });
  });
}

void ContentCheck::CheckReferences(const LevelsJson& levels, const DataConf& configuration,
                                   Reading& reading) const {
  const Reading::Step step(reading, "chapter");
  for (const auto& [name, chapter] : levels.chapter) {
    const Reading::Step inChapter(reading, name);
    Each(reading, "coreMemories", chapter.coreMemories, [&](const Level& level) {
      CheckPrice(reading, "quantityKey", level.quantityKey);
      CheckPrice(reading, "costByKey", level.costByKey);
      const auto check = [&](const LevelReward& reward) {
        // Does not use CheckShownReward, so a reward here needs no translated name, but chests and
        // characters need a picture like any other reward.
        if (IsReward(reward.name, reward.family, configuration, reading))
          CheckPicture(reward.name, reward.family, configuration, reading);
      };
      Each(reading, "tier1", level.tier1, check);
      Each(reading, "tier2", level.tier2, check);
      Each(reading, "puzzle", level.puzzle,
           [&](const levels::BoardData& board) { CheckGoals(board, reading); });
    });
  }
}

void ContentCheck::CheckReferences(const PelmarPromotion& sale, const DataConf& configuration,
                                   Reading& reading) const {
  // Does not stop here, because the remaining checks don't need the uid.
  if (sale.uid.empty()) reading.ReportProblem("missing uid");
  const bool isBuiltIn = configuration.assetBundles.IsPrefabsExcluded(sale.bundle);
  // A promotion may have no bundle at all, which is not an error.
  if (!isBuiltIn && !sale.bundle.empty() && !IsBundle(sale.bundle)) {
    const Reading::Step step(reading, "bundle");
    // Returns early, because each template would otherwise be reported as missing too. The step
    // makes the message point to the "bundle" field.
    return reading.ReportProblem("unknown bundle \"{}\"", sale.bundle);
  }
  // The folder matters only for built-in templates, as in "templates/store/" followed by the name.
  // In a bundle, HasTemplate ignores folders.
  const auto checkTemplate = [&](std::string_view place, const std::string& folder, const std::string& name) {
    const Reading::Step step(reading, place);
    const bool isThere =
        isBuiltIn ? FindTemplate("templates/" + folder + name) != nullptr : HasTemplate(sale.bundle, name);
    if (!isThere) reading.ReportProblem("template \"{}\" not found in the bundle", name);
  };
  if (!sale.headerStore.empty()) checkTemplate("headerStore", "store/", sale.headerStore);
  const auto checkElement = [&](const PromotionElement& element) {
    checkTemplate("prefab", "", element.prefab);
  };
  Each(reading, "brivoBayElements", sale.brivoBayElements, checkElement);
  Each(reading, "mapElements", sale.mapElements, checkElement);
  // Accepts null, for a promotion without an atlas of its own. Its offers are then checked against
  // the shop's own pictures.
  const auto checkOffers = [&](const Template* atlas) {
    const auto* brought = atlas ? atlas->Root().Find<CustomAtlasShopLoader>() : nullptr;
    Each(reading, "devicesConfig", sale.devicesConfig, [&](const StoreDeviceConfig& device) {
      CheckOffers(device, configuration.store, brought, reading);
    });
  };
  const std::string atlas = PromotionsController::CUSTOM_SHOP_ATLAS;
  // Without a separate bundle, the atlas comes from the game's own resources. Otherwise the offers
  // must be checked inside Visit, because the atlas and its pictures belong to the bundle and are
  // gone once it closes.
  if (isBuiltIn || sale.bundle.empty())
    checkOffers(Resources::All().Find<Template>("templates/" + atlas));
  else
    Visit(sale.bundle, [&](const Bundle& bundle) { checkOffers(bundle.Find<Template>(atlas)); });
}

}  // namespace qv
