#pragma once

#include <optional>

#include "data/levels/DestroyTilesPair.h"
#include "levelflow/flow/ActionMoment.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

class Sprite;

const EnumNames& NamesOf(ActionMoments);

// How a counter panel leaves when its owner is done.
enum class UICounterPanelExitMode { InstantDisable, FadeOut, StuckOnGrey, InstantDestroy };
const EnumNames& NamesOf(UICounterPanelExitMode);

// What the owner of a counter panel wants of it.
struct UICounterPanelData {
  static void Describe(ClassDescription& is);

  enum class OriginCamera { LayoutCamera, BoardCamera, UICamera };

  // ---- What it counts: tiles, unless it is one of the other two ----
  DestroyTilesPair tilePair;
  // The player's moves until the owner acts. If nothing is said, it counts them for a TurnActionController.
  std::optional<bool> isTurnPanel;
  int turnsToAct = 0;
  bool isRepresentingPanel = false;  // nothing: it shows one big number

  // ---- How it looks ----
  const Sprite* characterIcon = nullptr;
  const Sprite* gemIcon = nullptr;
  bool usesBar = false;
  bool usesText = true;
  bool isDecrementing = false;  // each tile raises a "-1" in place of a "+1"
  Ref<SceneObject> goalUpdatedParticlesPrefab;

  // ---- Where it stands: at a free anchor of the interface, or where a camera sees an object ----
  bool usesUIAnchors = false;
  Ref<SceneObject> panelUiTransform;
  OriginCamera originCamera = OriginCamera::LayoutCamera;
  bool UICounterFollowsTransform = false;
  Ref<SceneObject> trasnformToFollow;

  // ---- When it comes and how it goes ----
  ActionMoments stageToAppear = ActionMoments::None;
  UICounterPanelExitMode exitMode = UICounterPanelExitMode::InstantDisable;
  float tintOrFadeTime = 0.5f;

  bool CountsTurns() const { return isTurnPanel.value_or(false); }
};
const EnumNames& NamesOf(UICounterPanelData::OriginCamera);

}  // namespace qv
