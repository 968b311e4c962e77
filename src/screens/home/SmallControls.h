#pragma once

#include <string>

#include "platform/animate/Tween.h"
#include "platform/object/Component.h"

namespace qv {

class EnumNames;
class Label;

// Writes the game's version into its label.
class CodeVersion : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenCreated() override;

  Ref<Label> versionText;
};

// Leads to a scene, once.
class BackToGalaxyButton : public Component {
 public:
  static void Describe(ClassDescription& is);
  void BackToScene();

  std::string scene;

 private:
  bool isLoading = false;
};

// Keeps the player's gems in the label of its object, written as the language writes numbers. A new number
// leaps.
class CoinsCounterController : public Component {
 public:
  static void Describe(ClassDescription& is);
  void WhenStarted() override;

 private:
  Tween bump;
};

enum class BasicItemsEnum { Gems, Lives, BrivoPowerUp };
const EnumNames& NamesOf(BasicItemsEnum);

// Says in plain digits how much of something the player has. Only gems are followed while it shows.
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
