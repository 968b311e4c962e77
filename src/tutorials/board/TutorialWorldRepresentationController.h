#pragma once

#include <string>
#include <utility>
#include <vector>

#include "core/Singleton.h"

namespace qv {

class AbstractBaseBehaviour;
class Camera;
class EnumNames;
class UICounter;

// What a character counts.
enum class CharacterActionType { NONE, COLLECTTILEACTION, MATCHESACTION, TURNACTION };
const EnumNames& NamesOf(CharacterActionType);

// The level's characters as lessons see them: finds one by its name, brings it and its counter in front of
// the shade, and sets what it has counted. An empty name means nobody.
class TutorialWorldRepresentationController : public Singleton<TutorialWorldRepresentationController> {
 public:
  static void Describe(ClassDescription& is);
  // That of the level that is played, or null.
  static TutorialWorldRepresentationController* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  static constexpr const char* LAYER_TUTORIALS = "TutorialsPerspectiveVFX";
  static constexpr float CAMERA_DEPH_TUTORIALS = 55;

  Ref<SceneObject> worldRepresentation;  // the level's, unless content names another
  Ref<Camera> tutorialCharacterCamera;   // draws LAYER_TUTORIALS above the shade

  // ---- Finding ----

  // If no character bears the name, an actor or a prop of the scenery may.
  SceneObject* GetCharacter(const std::string& name) const;
  // The same, with a line in the log if there is none.
  SceneObject* GetCharacterOrComplain(const std::string& name) const;
  // The render layer on which it is seen, or -1.
  static int GetCharacterLayer(const SceneObject& character);
  static UICounter* GetCharacterUICounter(const SceneObject& character);
  std::vector<AbstractBaseBehaviour*> GetCharacterBehaviours(const std::string& characterName) const;

  // ---- Counting ----

  void SetCharacterDestroyCurrentTiles(const std::string& characterName, int tilesNumber) const;
  void SetCharacterActionCount(const std::string& characterName, CharacterActionType actionType,
                               int count) const;
  void SetCharacterTurnNumber(const std::string& characterName, int turnNumber) const;
  // -1 without a counter.
  int GetCharacterCurrentTurns(const std::string& characterName) const;

  // ---- Light ----

  void HighlightCharacter(const std::string& characterName);
  void DarkenCharacter(const std::string& characterName);
  void DarkenAllHighlightedCharacters();

  void ActivateTutorialCharacterCamera() const;
  void DeactivateTutorialCharacterCamera() const;

  void EachLateFrame() override { FollowMimickedCamera(); }

 private:
  // How things were before a character was lit.
  struct Highlight {
    std::string characterName;
    std::vector<std::pair<Ref<SceneObject>, int>> moved;  // its drawings, and the layers they have left
    Ref<Camera> raised;                                   // or else its own camera
    float cameraDepth = 0;
    Ref<SceneObject> counter;
    Ref<SceneObject> counterParent;
    int counterLayer = 0;
  };

  static void LiftCounter(const SceneObject& character, Highlight& before);
  void BringBeforeShade(const SceneObject& character, Highlight& before);
  void FollowMimickedCamera() const;

  std::vector<Highlight> highlights;
  Ref<Camera> mimicked;  // the character camera sees as this one does
};

}  // namespace qv
