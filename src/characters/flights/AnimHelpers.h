#pragma once

#include <functional>
#include <string>

#include "characters/flights/TravelNodes.h"
#include "characters/lists/CharacterAnimator.h"

namespace qv {

// A flight that stands among the settings of a character's model. All its places are the board's.
class AnimHelper {
 public:
  using Callback = std::function<void()>;

  virtual ~AnimHelper() = default;
  virtual void Init(CharacterAnimator& charAnimator) { characterAnimator = charAnimator; }

 protected:
  Ref<CharacterAnimator> characterAnimator;
};

// Lets a flyer cross the screen over a cell.
class TravelAnimHelper : public AnimHelper {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> travellerTemplate;
  TravelNodes travelCoord;
  float moveSpeed = 10;
  Curve moveAnimCurve = EVEN_FLIGHT;
  float distanceToFinish = 0.25f;

  // Calls back when it is over the target, and flies on; at once if there is nothing to fly.
  void DoTravelAnim(vec3 targetPiecePos, Callback onFinish);
  // The latest one, while it flies.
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
  Curve shotAnimCurve = EVEN_FLIGHT;
  vec3 shotPosOffset{0, 0, 0};
  float shotDirectionScale = 1;  // it flies so many times the way to its target
  std::string shotAudioEvent;
  Ref<SceneObject> targetEffectTemplate;
  std::string targetAudioEvent;
  Ref<SceneObject> impactEffectTemplate;
  std::string impactAudioEvent;

  // Calls back at once. The mark stays until the next hit, or the next mark.
  void DoTargetAnim(vec3 piecePos, const Callback& onFinish);
  // Calls back after the hit; at once if there is nothing to fire.
  void DoShootAnim(vec3 shotStartPos, vec3 piecePos, Callback onFinish) {
    DoShootAnim(shotStartPos, piecePos, std::move(onFinish), AtSpeed(shotAnimSpeed));
  }
  // The same for a shot from the scenery, whose way follows the window's shape but whose time must not.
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
