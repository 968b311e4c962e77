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

// Stands beside a cage and lets the lines and bombs that sweep it take a life, each when it has finished. It
// also tells the cage which tiles a colour bomb will destroy.
class CageSweeps : public Component {
 public:
  void WhenCreated() override;

 protected:
  CageSweeps() = default;

  // The line or bomb that this volume belongs to, unless it is known already.
  DestroyEffect* NewEffectOf(const Box& volume) const;
  // Whether the effect's tile, or the one that it was swapped with, has another effect on its way here.
  bool IsEffectRedundant(const DestroyEffect& effect) const;
  void HitWhenFinished(DestroyEffect& effect);

 private:
  void HandleOnCollidedEffectFinished(DestroyEffect& effect);

  std::vector<Ref<DestroyEffect>> effects;
};

// For a rectangular cage, whose own box the effects touch. A higher cage shields the cells that it covers.
class CagePanelSweeps : public CageSweeps {
 public:
  static void Describe(ClassDescription& is);

  void WhenTouched(const Contact& contact) override { EvaluateAndSubscribeToEffect(contact, false); }
  void WhileTouching(const Contact& contact) override { EvaluateAndSubscribeToEffect(contact, true); }

 private:
  void EvaluateAndSubscribeToEffect(const Contact& contact, bool isStay);
};

// For a cage of any shape, whose covers the effects touch.
class IrregularCageSweeps : public CageSweeps {
 public:
  static void Describe(ClassDescription& is);

  void HandleOnIrregularPanelTriggerEnter(const Box& volume);
};

// Beside the box of one such cover.
class IrregularPanelTriggerListener : public Component {
 public:
  static void Describe(ClassDescription& is);

  // A volume has come to a cover.
  inline static Event<IrregularPanelTriggerListener&, Box&> OnIrregularPanelTriggerEnter;

  void WhenTouched(const Contact& contact) override;
};

}  // namespace qv
