#pragma once

#include <string>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class EnumNames;
class Label;

// Shows the game's version in a label.
class CodeVersion : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  Ref<Label> versionText;
};

// A button that loads a scene. Further presses are ignored.
class BackToGalaxyButton : public Component {
 public:
  static void Describe(ClassDescription& is);
  void BackToScene();

  std::string scene;

 private:
  bool isLoading = false;
};

// Shows the player's gems in the label of the same object, formatted for the current language. The label
// bounces when the number changes.
class CoinsCounterController : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

 private:
  Tween bump;
};

enum class BasicItemsEnum { Gems, Lives, BrivoPowerUp };
const EnumNames& NamesOf(BasicItemsEnum);

// Shows how many of an item the player has, in plain digits. While the label is visible, only the number of
// gems is updated.
class ItemQuantityText : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenEnabled() override;
  void WhenDisabled() override { changes.End(); }

  Ref<Label> textUI;
  BasicItemsEnum textToLoad = BasicItemsEnum::Gems;

 private:
  void Write();

  Subscription changes;
};

}  // namespace qv
