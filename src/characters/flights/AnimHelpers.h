#pragma once

#include <functional>
#include <string>

#include "characters/flights/TravelNodes.h"
#include "characters/lists/CharacterAnimator.h"

namespace qv {

// Base class of the helpers that animate flights and shots for a character's model. All positions are on the
// board.
class AnimHelper {
 public:
  using Callback = std::function<void()>;

  virtual ~AnimHelper() = default;
  virtual void Init(CharacterAnimator& charAnimator) { characterAnimator = charAnimator; }

 protected:
  Ref<CharacterAnimator> characterAnimator;
};

// Sends an object across the screen, over a given cell.
class TravelAnimHelper : public AnimHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> travellerTemplate;
  TravelNodes travelCoord;
  float moveSpeed = 10;
  Curve moveAnimCurve = LINEAR_FLIGHT;
  float distanceToFinish = 0.25f;

  // Calls onFinish when the object is over the target; the object then flies on. If there is no template,
  // calls it immediately.
  void DoTravelAnim(vec3 targetPiecePos, Callback onFinish);
  // Returns the latest object while it is flying, otherwise null.
  SceneObject* TravellerGO() const { return obj.Get(); }

 private:
  Ref<SceneObject> obj;
};

// Marks a target, fires at it and shows the hit.
class ShootAnimHelper : public AnimHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> shotTemplate;
  float shotAnimSpeed = 10;
  Curve shotAnimCurve = LINEAR_FLIGHT;
  vec3 shotPosOffset{0, 0, 0};
  float shotDirectionScale = 1;  // length of the flight as a multiple of the distance to the target
  std::string shotAudioEvent;
  Ref<SceneObject> targetEffectTemplate;
  std::string targetAudioEvent;
  Ref<SceneObject> impactEffectTemplate;
  std::string impactAudioEvent;

  // Marks the target and calls onFinish at once. The marker stays until the next hit or the next marker.
  void DoTargetAnim(vec3 piecePos, const Callback& onFinish);
  // Fires a shot and calls onFinish after the hit. If there is no template, calls it immediately.
  void DoShootAnim(vec3 shotStartPos, vec3 piecePos, Callback onFinish) {
    DoShootAnim(shotStartPos, piecePos, std::move(onFinish), AtSpeed(shotAnimSpeed));
  }
  // Fires a shot with its own timing. Needed for shots from the scenery: their distance depends on the
  // window's aspect ratio, but their duration must not.
  void DoShootAnim(vec3 shotStartPos, vec3 piecePos, Callback onFinish, TweenTime time);

 private:
  void SpawnImpactEffect(vec3 impactPosition) const;
  void RemoveMark();

  Ref<SceneObject> targetEffect;
};

// The model of a character that flies over the board and shoots at it.
class ShooterAnimator : public CharacterAnimator {
 public:
  static void Describe(ClassDescription& is);

  TravelAnimHelper travelAnim;
  ShootAnimHelper shootAnim;

  void InitController(Character* owner) override;
};

}  // namespace qv
