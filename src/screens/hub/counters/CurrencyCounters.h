#pragma once

#include "platform/object/Component.h"

namespace qv {

class Button;
class Label;
class ParticleSystem;

// The counter for gems or discs at the top of the hub's window. It follows the player's balance. While
// rewards are being handed out, it only updates when one of them reaches the counter.
class CurrencyCounter : public Component {
 public:
  void WhenCreated() override;
  void WhenEnabled() override { Refresh(); }

  void SetActive(bool active) { root->SetActive(active); }
  void SetButtonInteractable(bool interactable);
  // If true, the counter ignores balance changes and is only updated when a reward reaches it. Passing false
  // updates it immediately.
  void SetAwaitsFlights(bool await);
  // While frozen, the counter keeps showing the same number.
  void Freeze(bool frozen);

  Ref<SceneObject> root;
  Ref<Label> counter;
  Ref<Button> button;

 protected:
  virtual int Balance() const = 0;
  void Refresh();
  void UpdateFromBalance();

 private:
  bool awaitsFlights = false;
  bool isFrozen = false;
};

class GemsUIController : public CurrencyCounter {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void UpdateGemsCounter() { Refresh(); }

  Ref<SceneObject> icon;  // bought gems fly to this icon

 private:
  int Balance() const override;
};

class MemoryShardUIController : public CurrencyCounter {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void UpdateMemoryShardCounter();

  Ref<ParticleSystem> shardsParticles;  // played when a disc arrives; may be null

 private:
  int Balance() const override;
};

}  // namespace qv
