#pragma once

namespace qv {

// Names shared by the game's code, its content and the content server.
struct GameNames {
  using Name = const char*;

  // ---- Scenes ----
  static constexpr Name PERMISSIONS_SCENE = "Permissions";
  static constexpr Name SPLASH_SCENE = "0_Splash";
  static constexpr Name AGEGATE_SCENE = "1_AgeGate";
  static constexpr Name MAIN_SCENE = "1_Main";
  static constexpr Name BRIVOBAY_SCENE = "2_BrivoBay";
  static constexpr Name BRIVOBAY_SCENE_FTUE = "2_BrivoBay_FTUE";
  static constexpr Name GAME_SCENE = "3_Game";
  static constexpr Name EVENT_SCENE = "4_Event";
  static constexpr Name GAME_EMPTY = "9_Empty";

  // ---- Chapters (planets and the opening level) ----
  static constexpr Name DRENNOSLEVEL0_MAP = "Drennos Level 0";  // the opening level
  static constexpr Name DRENNOS_MAP = "Drennos";
  static constexpr Name VELLUMOR_MAP = "Vellumor";
  static constexpr Name VASKORIUM_I_MAP = "VaskoriumI";
  static constexpr Name CORE_MEMORY_KEY = "coreMemories";  // the key of a chapter's main track of levels

  // ---- Items and item families ----
  static constexpr Name HARD_COIN_KEY = "Gems";
  static constexpr Name SOFT_COIN_KEY = "MemoryDiscs";
  static constexpr Name LIVE_KEY = "Lives";
  static constexpr Name EXTRAMOVES_KEY = "ExtraMoves";
  static constexpr Name UNLIMITED_LIVES_KEY = "Unlimitedlives";
  static constexpr Name CURRENCY_FAMILY = "Currency";
  static constexpr Name POWER_UP_FAMILY = "PowerUp";
  static constexpr Name CHEST_FAMILY = "Chest";
  static constexpr Name CHARACTER_FAMILY = "Character";
  static constexpr Name CONSUMIBLE_FAMILY = "Consumible";
  static constexpr Name MISSION_FAMILY = "Mission";

  // ---- Folders in the player's data folder, for Files::Data() ----
  static constexpr Name JSON_PERSISTENT_FULL_PATH = "Json/";
  static constexpr Name LEVELS_PERSISTENT_FULL_PATH = "Levels/";
  static constexpr Name TRANSLATION_PERSISTENT_FULL_PATH = "Translation/";
  // Temporary folder for downloaded levels. It is deleted once all of them have been installed.
  static constexpr Name TEMP_PERSISTENT_FULL_PATH = "TempHalvix/";

  // ---- Built-in templates, below "templates/" ----
  static constexpr Name ITEMS_PATH = "Game/Items/";
  static constexpr Name REWARDS_TYPE = "_Reward";
  static constexpr Name REWARD_POSTFIX_KEY = "_SimpleReward";
  static constexpr Name PUZZLE_PATH = "Game/Puzzles/";
  static constexpr Name BACKGROUND_PATH = "Game/Puzzles/Backgrounds/";
  static constexpr Name CHARACTERS_FULL_PATH = "Game/Puzzles/Characters/";
  static constexpr Name LEVELS_FULL_PATH = "Game/Puzzles/Levels/";
  static constexpr Name TIPS_PATH = "Game/Tips/";
  static constexpr Name THUMBNAILS_PATH = "Game/Thumbnails/";
  static constexpr Name CUSTOM_ATLAS_NAME = "Custom_Game_Atlas";
  static constexpr Name PORTRAIT_ATLAS = "PortraitAtlas";

  // ---- Other content, prefixes and suffixes ----
  static constexpr Name JSON_PATH = "Json/";
  static constexpr Name LOCALIZATION_PATH = "Localization/";
  static constexpr Name CONFIGURATION_FILENAME = "Configuration.json";
  static constexpr Name LEVELS_FILENAME = "Levels.json";
  static constexpr Name BLACK_AND_WHITE_ICONS = "_BN";  // suffix of an icon's greyscale version
  static constexpr Name CHARACTER_PREFIX = "QV_Album_Character_";
  static constexpr Name ATLAS_IMAGE_EXTENSION = ".png";
  static constexpr Name JSON_EXTENSION = ".json";
  static constexpr Name ZIP_EXTENSION = ".zip";
  static constexpr Name TAG_TUTORIAL_BUTTON = "TutorialButton";

  // ---- Folders on the content server ----
  static constexpr Name JSON_FOLDER_ONLINE = "Json/";
  static constexpr Name PELMAR_FOLDER_ONLINE = "Pelmar/";
  static constexpr Name PROMOTION_FOLDER_ONLINE = "Promotion/";
  static constexpr Name BUNDLES_FOLDER_ONLINE = "Bundles/";
  static constexpr Name LEVELS_FOLDER_ONLINE = "Levels/";
  static constexpr Name TRANSLATION_FOLDER_ONLINE = "Translation/";

  // ---- Asset bundles; a name that ends in "/" is followed by the chapter's name in lower case ----
  static constexpr Name CUSTOM_ATLAS_BUNDLE_KEY = "textures/atlas/game/";
  static constexpr Name BUNDLE_ATLAS_PORTRAIT = "textures/atlas/portrait/";
  static constexpr Name BUNDLE_PREFIX = "textures/album/";
  static constexpr Name BUNDLE_HEROIC_IMAGES = "maps/heroicinfo/";
  static constexpr Name LOADING_IMAGE_BUNDLE_KEY = "loadingscreen/";
  static constexpr Name LOADING_IMAGE_MAP_POSTFIX = "_Loading";
  static constexpr Name LOADING_DEFAULT_IMAGE = "Generic_Loading";
  static constexpr Name LOADING_DEFAULT_BUNDLE = "loadingscreen/generic";

  // ---- Localisation keys ----
  static constexpr Name COMPLETE_LEVELS_KEY = "complete_range_levels";
  static constexpr Name EARN_N_KEY = "earn_n";
  static constexpr Name NEW_MISSION_KEY = "new_mission";
  static constexpr Name COMING_SOON_KEY = "coming_soon";
  static constexpr Name LEVEL_KEY = "level";
  static constexpr Name MAX_LEVEL_KEY = "character_maxlevel";
  static constexpr Name HALVIX_WEBSITE = "halvix_website";
  static constexpr Name HALVIX_TERMS_USE = "halvix_terms_use";
  static constexpr Name HALVIX_PRIVACY_POLICY = "halvix_privacy_policy";
  static constexpr Name HALVIX_COSTUMER_SUPPORT = "halvix_costumer_support";
  // The version of the translation table. This key only exists in tables from the content server.
  static constexpr Name TRANSLATION_VERSION_KEY = "translation_version";

  // ---- Preference keys ----
  static constexpr Name APP_VERSION_KEY = "APP_VERSION";  // the game's version at the last completed start-up
  // A value of 1 selects the content server's development folder.
  static constexpr Name FORCE_DEV_ENVIRONMENT = "FORCE_DEV";
  // Suffix of the preference keys that store the installed version of each chapter's levels.
  static constexpr Name LEVELS_POSTFIX = "_levelsJson";
};

}  // namespace qv
