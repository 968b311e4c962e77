#pragma once

#include <list>
#include <string>
#include <vector>

#include "levelflow/LayoutCameras.h"
#include "platform/describe/EnumNames.h"
#include "scene/layout/SceneTemplate.h"

namespace qv {

class AbstractCharacterSerializer;
class CharacterBehaviour;
class LayoutCamera;
class Renderer;
struct CharacterTemplate;
struct Level;

// The root of a level's scenery, with its cameras and the positions for the level's characters.
class BaseLayout : public LayoutCameras {
 public:
  static void Describe(ClassDescription& is);

  // Settings for one of the levels that use this layout.
  struct CustomLevelSetting {
    static void Describe(ClassDescription& is);
    enum class CustomAction { None, SetActiveObject };

    std::string chapter;
    int levelNumber = 0;
    CustomAction action = CustomAction::SetActiveObject;
    std::vector<Ref<SceneObject>> layoutObjects;
  };

  // The render layer behind the board. Actors and characters are moved there while the player selects a
  // target for a booster.
  static constexpr const char* overrideLayer = "Foreground";

  // Raised when a character that has its own template has been placed.
  inline static Event<CharacterBehaviour&> OnCharacterLoaded;

  void WhenCreated() override;
  void WhenStarted() override;

  // Loads and places the characters of all boards, one after another. `level` must stay valid until the
  // coroutine has finished.
  Routine LoadNextCharacters(const Level& level);
  // Attaches the layout to the level and raises ILevelScenery::OnLayoutLoaded.
  void Initialize();
  void OrderCameras();

  // ---- Between two boards ----

  // Can be used as a GameFlowAction, which is finished when the camera has reached its new position. If there
  // is no next position, the action never finishes.
  bool MoveCameraToNextPosition();
  void CallAfterBoardAction();

  // ---- Moving the scenery behind the board while a booster is selected ----

  // Stores the render layers of all renderers on and below this object.
  void SavePairRenderersLayers(SceneObject* object);
  void AddToPairs(Renderer& renderer, const std::string& layer);
  void OverrideAllLayers();
  void RestoreAllOriginalLayers();

  // ---- Settings for single levels ----
  void ApplyCustomLevelSettings();
  // Returns whether the setting applies to the current level.
  static bool EvaluateSetting(const CustomLevelSetting& setting);

  int boardSteps = 0;                                 // index of the last board after which the camera moves
  std::vector<Ref<SceneObject>> characterTransforms;  // indexed by the "position" of a character
  std::vector<CustomLevelSetting> customLevelSettings;

 private:
  struct RendererLayerPair {
    Ref<Renderer> renderer;
    int customLayer;
    int originalLayer;
  };

  Routine LoadCharacter(const AbstractCharacterSerializer* entry, int board);
  Routine LoadTemplateCharacter(const CharacterTemplate* record);
  SceneObject* PlaceCharacter(const SceneTemplate& source, const std::string& name, int position);

  Ref<LayoutCamera> layoutCamera;
  int currentAfterBoardAction = 0;
  std::list<SceneTemplate> charactersLoaded;
  std::vector<RendererLayerPair> pairsRenderersLayers;
};

const EnumNames& NamesOf(BaseLayout::CustomLevelSetting::CustomAction);

// Defines the render layer for an actor's or character's renderer while the player selects a target for a
// booster. Add it to the same object as the renderer.
class RendererRules : public Component {
 public:
  static void Describe(ClassDescription& is);

  bool keepInCurrentLayer = false;
  std::string customLayer;  // if empty, BaseLayout::overrideLayer is used
};

}  // namespace qv
