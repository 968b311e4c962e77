#pragma once

#include "platform/object/Component.h"

namespace qv {

class Button;
class Label;
class ParticleSystem;

// The number of gems or memory discs at the top of the hub's window. It follows the purse, but while rewards
// are handed out it waits to be told that one has flown in.
class CurrencyCounter : public Component {
 public:
  void WhenCreated() override;
  void WhenEnabled() override { Refresh(); }

  void SetActive(bool active) { root->SetActive(active); }
  void SetButtonInteractable(bool interactable);
  // When it need wait no longer, it catches up.
  void AwaitFlights(bool await);
  // It keeps its number, whatever comes in, until it is let go.
  void Freeze(bool frozen);

  Ref<SceneObject> root;
  Ref<Label> counter;
  Ref<Button> button;

 protected:
  virtual int Balance() const = 0;
  void Refresh();
  void FollowPurse();

 private:
  bool awaitsFlights = false;
  bool isFrozen = false;
};

class GemsUIController : public CurrencyCounter {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void UpdateGemsCounter() { Refresh(); }

  Ref<SceneObject> icon;  // where bought gems fly to

 private:
  int Balance() const override;
};

class MemoryShardUIController : public CurrencyCounter {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void UpdateMemoryShardCounter();

  Ref<ParticleSystem> shardsParticles;  // as a disc flies in; may be left out

 private:
  int Balance() const override;
};

}  // namespace qv
