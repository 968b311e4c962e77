/*
 * Lists the names of the enumerators and the fields that make up the settings of a counter panel.
 */
#include "levelflow/counters/UICounterPanelData.h"

#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"

namespace qv {

// The unnamed parameter only selects the overload, and its value is ignored. The names stand in
// the order of the enumerators, so a new moment has to be added at the same position in both
// lists.
const EnumNames& NamesOf(ActionMoments) {
  static const EnumNames names{"None",           "BeforeObjectivePanel", "AfterTheTilesAreOnTheBoard",
                               "AfterStartGame", "LoseConditionReached", "AfterEndBoard",
                               "BeforeFreeFall"};
  return names;
}

// The list is built on the first call and then kept, so the returned reference stays valid.
const EnumNames& NamesOf(UICounterPanelExitMode) {
  static const EnumNames names{"InstantDisable", "FadeOut", "StuckOnGrey", "InstantDestroy"};
  return names;
}

const EnumNames& NamesOf(UICounterPanelData::OriginCamera) {
  static const EnumNames names{"LayoutCamera", "BoardCamera", "UICamera"};
  return names;
}

void UICounterPanelData::Describe(ClassDescription& is) {
  is.Field("tilePair", &UICounterPanelData::tilePair);
  // This field is optional, so an unset value remains distinct from false, although CountsTurns
  // treats both alike.
  is.Field("isTurnPanel", &UICounterPanelData::isTurnPanel);
  is.Field("turnsToAct", &UICounterPanelData::turnsToAct);
  is.Field("isRepresentingPanel", &UICounterPanelData::isRepresentingPanel);
  is.Field("characterIcon", &UICounterPanelData::characterIcon);
  is.Field("gemIcon", &UICounterPanelData::gemIcon);
  is.Field("usesBar", &UICounterPanelData::usesBar);
  is.Field("usesText", &UICounterPanelData::usesText);
  is.Field("isDecrementing", &UICounterPanelData::isDecrementing);
  is.Field("goalUpdatedParticlesPrefab", &UICounterPanelData::goalUpdatedParticlesPrefab);
  is.Field("usesUIAnchors", &UICounterPanelData::usesUIAnchors);
  is.Field("panelUiTransform", &UICounterPanelData::panelUiTransform);
  is.Field("originCamera", &UICounterPanelData::originCamera);
  // The panel only follows an object if this is set and trasnformToFollow isn't null.
  is.Field("UICounterFollowsTransform", &UICounterPanelData::UICounterFollowsTransform);
  is.Field("trasnformToFollow", &UICounterPanelData::trasnformToFollow);
  is.Field("stageToAppear", &UICounterPanelData::stageToAppear);
  is.Field("exitMode", &UICounterPanelData::exitMode);
  is.Field("tintOrFadeTime", &UICounterPanelData::tintOrFadeTime);
}

}  // namespace qv
