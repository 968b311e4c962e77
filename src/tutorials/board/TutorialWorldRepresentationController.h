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

// The kind of event that a character counts.
enum class CharacterActionType { NONE, COLLECTTILEACTION, MATCHESACTION, TURNACTION };
const EnumNames& NamesOf(CharacterActionType);

// Gives tutorials access to the level's characters: finds them by name, draws them and their counters above
// the dark overlay, and sets their counters. An empty name means no character.
class TutorialWorldRepresentationController : public Singleton<TutorialWorldRepresentationController> {
 public:
  static void Describe(ClassDescription& is);
  // Returns the instance of the current level, or null.
  static TutorialWorldRepresentationController* Current() { return IsInstanceValid() ? Instance() : nullptr; }

  static constexpr const char* LAYER_TUTORIALS = "TutorialsPerspectiveVFX";
  static constexpr float CAMERA_DEPH_TUTORIALS = 55;

  Ref<SceneObject> worldRepresentation;  // defaults to that of the current level
  Ref<Camera> tutorialCharacterCamera;   // draws LAYER_TUTORIALS above the dark overlay

  // ---- Lookup ----

  // Returns the character with this name. If there is none, returns the active object of the scenery with
  // this name, or null.
  SceneObject* GetCharacter(const std::string& name) const;
  // Like GetCharacter, but logs an error if nothing is found.
  SceneObject* GetCharacterOrLogError(const std::string& name) const;
  // Returns the render layer that the character is drawn on, or -1.
  static int GetCharacterLayer(const SceneObject& character);
  static UICounter* GetCharacterUICounter(const SceneObject& character);
  std::vector<AbstractBaseBehaviour*> GetCharacterBehaviours(const std::string& characterName) const;

  // ---- Counters ----

  void SetCharacterDestroyCurrentTiles(const std::string& characterName, int tilesNumber) const;
  void SetCharacterActionCount(const std::string& characterName, CharacterActionType actionType,
                               int count) const;
  void SetCharacterTurnNumber(const std::string& characterName, int turnNumber) const;
  // Returns -1 if the character has no counter.
  int GetCharacterCurrentTurns(const std::string& characterName) const;

  // ---- Highlighting ----

  void HighlightCharacter(const std::string& characterName);
  void DarkenCharacter(const std::string& characterName);
  void DarkenAllHighlightedCharacters();

  void ActivateTutorialCharacterCamera() const;
  void DeactivateTutorialCharacterCamera() const;

  void EachLateFrame() override { FollowMimickedCamera(); }

 private:
  // The state to restore when a character is no longer highlighted.
  struct Highlight {
    std::string characterName;
    // The character's renderers with their original layers.
    std::vector<std::pair<Ref<SceneObject>, int>> moved;
    Ref<Camera> raised;  // the character's own camera, if that was raised above the overlay instead
    float cameraDepth = 0;
    Ref<SceneObject> counter;
    Ref<SceneObject> counterParent;
    int counterLayer = 0;
  };

  static void LiftCounter(const SceneObject& character, Highlight& before);
  void BringBeforeOverlay(const SceneObject& character, Highlight& before);
  void FollowMimickedCamera() const;

  std::vector<Highlight> highlights;
  Ref<Camera> mimicked;  // the camera whose view tutorialCharacterCamera copies
};

}  // namespace qv
