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

// The place in which a level plays: the root of its scenery, with its cameras and the spots where the level's
// characters stand.
class BaseLayout : public LayoutCameras {
 public:
  static void Describe(ClassDescription& is);

  // What one level has that the others of this layout lack.
  struct CustomLevelSetting {
    static void Describe(ClassDescription& is);
    enum class CustomAction { None, SetActiveObject };

    std::string chapter;
    int levelNumber = 0;
    CustomAction action = CustomAction::SetActiveObject;
    std::vector<Ref<SceneObject>> layoutObjects;
  };

  // Where actors and characters are drawn while the player aims a booster: behind the board.
  static constexpr const char* overrideLayer = "Foreground";

  // A character with a template of its own stands in its place.
  inline static Event<CharacterBehaviour&> OnCharacterLoaded;

  void WhenCreated() override;
  void WhenStarted() override;

  // Places the characters of all boards, one after the other. The record must outlast it.
  Routine LoadNextCharacters(const Level& level);
  // Takes its place in the level and raises ILevelScenery::OnLayoutLoaded.
  void Initialize();
  void OrderCameras();

  // ---- Between two boards ----
  // Fit to be an action of the level's flow: it is finished when the camera has arrived.
  bool MoveCameraToNextPosition();
  void CallAfterBoardAction();

  // ---- Out of a booster's way ----
  // Takes note of what is drawn below this object.
  void SavePairRenderersLayers(SceneObject* object);
  void AddToPairs(Renderer& renderer, const std::string& layer);
  void OverrideAllLayers();
  void RestoreAllOriginalLayers();

  // ---- Single levels ----
  void ApplyCustomLevelSettings();
  // Whether it is meant for the level that is played.
  static bool EvaluateSetting(const CustomLevelSetting& setting);

  int boardSteps = 0;                                 // the last board after which the camera moves on
  std::vector<Ref<SceneObject>> characterTransforms;  // by the "position" of a character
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

// Beside a renderer of an actor or a character: where it is drawn while the player aims a booster.
class RendererRules : public Component {
 public:
  static void Describe(ClassDescription& is);

  bool keepInCurrentLayer = false;
  std::string customLayer;  // empty for the layout's usual one
};

}  // namespace qv
