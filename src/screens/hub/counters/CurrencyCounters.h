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
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void WhenEnabled() override { Show(Balance()); }

  void SetActive(bool active) { Object().SetActive(active); }
  void SetButtonInteractable(bool interactable);
  // When it need wait no longer, it catches up.
  void AwaitFlights(bool await);
  // It keeps its number, whatever comes in, until it is let go.
  void Freeze(bool frozen);

  Ref<Label> counter;
  Ref<Button> button;
  Ref<ParticleSystem> particles;  // may be left out

 protected:
  virtual int Balance() const = 0;
  virtual Event<>& OnBalanceChanged() const = 0;
  virtual Event<>& OnFlownIn() const = 0;
  void Refresh();

 private:
  void Show(int amount);

  int shown = 0;
  bool awaitsFlights = false;
  bool isFrozen = false;
};

class GemsUIController : public CurrencyCounter {
 public:
  static void Describe(ClassDescription& is);
  void UpdateGemsCounter() { Refresh(); }

  Ref<SceneObject> icon;  // where bought gems fly to

 private:
  int Balance() const override;
  Event<>& OnBalanceChanged() const override;
  Event<>& OnFlownIn() const override;
};

class MemoryShardUIController : public CurrencyCounter {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;
  void UpdateMemoryShardCounter() { Refresh(); }

 private:
  int Balance() const override;
  Event<>& OnBalanceChanged() const override;
  Event<>& OnFlownIn() const override;
};

}  // namespace qv
