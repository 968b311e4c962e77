/*
 * Adds the creature components to the class registry, and one of them also to the layout
 * controllers. It only fills these two registries and creates no creature itself.
 */
#include "characters/creatures/RegisterCreatures.h"

#include "board/layout/LayoutControllers.h"
#include "characters/creatures/FerrulakBehaviour.h"
#include "characters/creatures/J6W3LightController.h"
#include "characters/creatures/MovesSign.h"
#include "characters/creatures/StealerBehaviour.h"
#include "characters/creatures/TileValueIncrementerBehaviour.h"
#include "characters/creatures/WholeBoardBehaviours.h"
#include "characters/creatures/heroine/CageDestroyer.h"
#include "characters/creatures/heroine/DropperDestroyer.h"
#include "characters/creatures/heroine/YsmeraiAnimControllers.h"
#include "characters/creatures/pit/OktravexBehavior.h"
#include "characters/creatures/pit/OktravexTentacleBehaviour.h"
#include "characters/creatures/pit/OktravexTile.h"
#include "characters/creatures/worm/TunnelThroughBoardBehaviour.h"
#include "characters/creatures/worm/TunnelThroughConfiguratorController.h"
#include "characters/creatures/worm/WormStages.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

void RegisterCreatures() {
  // `All` has to be bound by reference, because the classes must be added to the shared registry
  // and not to a copy. CreatureBehaviour isn't in the list: its LogicChain is pure virtual, so no
  // object of that class can be created. A new concrete creature needs its own entry here.
  auto& components = ClassRegistry<Component>::All();
  components.Add<FerrulakBehaviour>().Add<StealerBehaviour>().Add<TileValueIncrementerBehaviour>();
  components.Add<WaterSplashBehaviour>().Add<EarthquakeBehaviour>().Add<SpawnAndThrowTileBehaviour>();
  components.Add<MovesSign>().Add<J6W3LightController>();

  components.Add<CageDestroyer>().Add<YsmeraiWreckageAnimController>();
  components.Add<DropperDestroyer>().Add<YsmeraiDropperAnimController>();

  components.Add<OktravexBehavior>().Add<OktravexAlternativeBehavior>().Add<OktravexTentacleBehaviour>();
  components.Add<OktravexTile>().Add<OktravexAnimationController>();

  components.Add<TunnelThroughBoardBehaviour>().Add<TunnelThroughConfiguratorController>();
  components.Add<MurKothAloneAnimationBehaviour>().Add<KR6ScaresMurKothWormAnimationBehaviour>();
  using Info = layout::ControllerInfo;
  // This class is registered a second time because a level's layout can also ask for it, under the
  // given token. The first function passes the layout's settings to the controller and has no use
  // for the board.
  layout::LayoutControllers::All().Add<TunnelThroughConfiguratorController>(
      Info::PANEL_TUNNELTHROUGH_TOKEN,
      [](TunnelThroughConfiguratorController& made, const Info& info, const layout::LayoutBoard&) {
        made.TakeFromLayout(info);
      },
      [](const Info& info) { return !info.Entries.empty() && !info.Exits.empty(); });
}

}  // namespace qv
