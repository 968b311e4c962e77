#pragma once

#include <optional>

#include "data/levels/DestroyTilesPair.h"
#include "levelflow/flow/ActionMoment.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

class Sprite;

const EnumNames& NamesOf(ActionMoments);

// How a counter panel disappears when its owner has finished.
enum class UICounterPanelExitMode { InstantDisable, FadeOut, StuckOnGrey, InstantDestroy };
const EnumNames& NamesOf(UICounterPanelExitMode);

// The settings of a counter panel.
struct UICounterPanelData {
  static void Describe(ClassDescription& is);

  enum class OriginCamera { LayoutCamera, BoardCamera, UICamera };

  // ---- What the panel counts: tiles, unless isTurnPanel or isRepresentingPanel is set ----
  DestroyTilesPair tilePair;
  // Whether the panel counts the player's moves until its owner acts. If unset, this is true for a
  // TurnActionController and false for all other owners.
  std::optional<bool> isTurnPanel;
  int turnsToAct = 0;
  bool isRepresentingPanel = false;  // counts nothing and shows one large number

  // ---- Appearance ----
  const Sprite* characterIcon = nullptr;
  const Sprite* gemIcon = nullptr;
  bool usesBar = false;
  bool usesText = true;
  bool isDecrementing = false;  // each tile shows "-1" instead of "+1"
  Ref<SceneObject> goalUpdatedParticlesPrefab;

  // ---- Position: at a free anchor of the interface, or where a camera shows an object ----
  bool usesUIAnchors = false;
  Ref<SceneObject> panelUiTransform;
  OriginCamera originCamera = OriginCamera::LayoutCamera;
  bool UICounterFollowsTransform = false;
  Ref<SceneObject> trasnformToFollow;

  // ---- When the panel appears, and how it disappears ----
  ActionMoments stageToAppear = ActionMoments::None;
  UICounterPanelExitMode exitMode = UICounterPanelExitMode::InstantDisable;
  float tintOrFadeTime = 0.5f;

  bool CountsTurns() const { return isTurnPanel.value_or(false); }
};
const EnumNames& NamesOf(UICounterPanelData::OriginCamera);

}  // namespace qv
