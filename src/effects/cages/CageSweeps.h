#pragma once

#include <vector>

#include "platform/object/Component.h"

namespace qv {

class AbstractBoardPiece;
class AbstractTile;
class Box;
class Cage;
class CagePanel;
class DestroyEffect;

// Lets lines and bombs hit the cage on the same object: each effect that sweeps over the cage removes one
// life when it has finished. Also tells the cage which tiles a colour bomb will destroy.
class CageSweeps : public Component {
 public:
  void WhenCreated() override;

 protected:
  CageSweeps() = default;

  // Returns the line or bomb effect that this volume belongs to. Returns null for other effects and for those
  // already in `effects`.
  DestroyEffect* NewEffectOf(const Box& volume) const;
  // Whether `effects` already contains an effect of the same tile or of the tile that it was swapped with.
  bool IsEffectRedundant(const DestroyEffect& effect) const;
  void HitWhenFinished(DestroyEffect& effect);

 private:
  void HandleOnCollidedEffectFinished(DestroyEffect& effect);

  std::vector<Ref<DestroyEffect>> effects;
};

// For rectangular cages: effects touch the cage's own collider. A cage on a higher layer shields the cells
// that it covers.
class CagePanelSweeps : public CageSweeps {
 public:
  static void Describe(ClassDescription& is);

  void WhenTouched(const Contact& contact) override { EvaluateAndSubscribeToEffect(contact, false); }
  void WhileTouching(const Contact& contact) override { EvaluateAndSubscribeToEffect(contact, true); }

 private:
  void EvaluateAndSubscribeToEffect(const Contact& contact, bool isStay);
};

// For irregular cages: effects touch the colliders of the cage's covers.
class IrregularCageSweeps : public CageSweeps {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnIrregularPanelTriggerEnter(const Box& volume);
};

// Detects effects that touch one cover. Must be on the same object as the cover's collider.
class IrregularPanelTriggerListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // Raised when an effect's volume touches a cover.
  inline static Event<IrregularPanelTriggerListener&, Box&> OnIrregularPanelTriggerEnter;

  void WhenTouched(const Contact& contact) override;
};

}  // namespace qv
