/*
 * Adds the blockers and growth controllers to the component registry, and connects layout tokens
 * to the controllers. A layout entry consists of a token, a function that copies the layout's
 * groups into a controller, and a test for whether the layout has such groups.
 */
#include "engine/blockers/RegisterBlockers.h"

#include "board/layout/LayoutControllers.h"
#include "engine/blockers/MetalGemBlockerTile.h"
#include "engine/blockers/QuickSandBlockerTile.h"
#include "engine/blockers/SurpriseBlockerTile.h"
#include "engine/blockers/growth/BlockersRegeneratorController.h"
#include "engine/blockers/growth/RegeneratorController.h"
#include "engine/blockers/growth/ReplicatorController.h"
#include "platform/describe/ClassRegistry.h"

namespace qv {

namespace {

void FillRegenerator(RegeneratorController& controller, const layout::ControllerInfo& info,
                     const layout::LayoutBoard&) {
  // The empty braces initialise the GrowthGroup base, so each group starts with no counted moves
  // and no hit.
  for (const layout::RegeneratorGroupInfo& group : info.RegenerationGroups)
    controller.regenerationGroups.push_back(
        {{}, group.TypeToRegenerate, group.LayersToRegenerate, group.TurnsBeforeRegenerating});
}

// Reads only the first group, because this controller has a single type and a single delay. The
// number of layers is not passed on. front() needs a non-empty list, which is what the
// `regenerates` test registered with this function checks.
void FillIslandRegenerator(BlockersRegeneratorController& controller, const layout::ControllerInfo& info,
                           const layout::LayoutBoard&) {
  controller.tileTypeToRegen = info.RegenerationGroups.front().TypeToRegenerate;
  controller.regenAfterTurns = info.RegenerationGroups.front().TurnsBeforeRegenerating;
}

// The two replicators differ only in the list of groups and the flag they read from the layout, so
// both come in as member pointers. The lambdas capture copies and do not depend on this call's
// parameters.
template <class Controller>
void AddReplicator(const char* id, std::vector<layout::ReplicatorGroupInfo> layout::ControllerInfo::*groups,
                   bool layout::ControllerInfo::*canGrowOnBlankPieces) {
  layout::LayoutControllers::All().Add<Controller>(
      id,
      [=](Controller& controller, const layout::ControllerInfo& info, const layout::LayoutBoard&) {
        controller.canGrowOnBlankPieces = info.*canGrowOnBlankPieces;
        for (const layout::ReplicatorGroupInfo& group : info.*groups)
          controller.replicationGroups.push_back(
              {{}, group.TypeToReplicate, group.LayersToReplicateWith, group.TurnsBeforeReplicating});
      },
      [=](const layout::ControllerInfo& info) { return !(info.*groups).empty(); });
}

}  // namespace

void RegisterBlockers() {
  ClassRegistry<Component>::All()
      .Add<MetalBlockerTile>()
      .Add<QuickSandBlockerTile>()
      .Add<SurpriseBlockerTile>()
      .Add<MetalGemBlockerTile>()
      .Add<BlockersRegeneratorController>()
      .Add<RegeneratorController>()
      .Add<ReplicatorController>()
      .Add<QVReplicatorLayeredController>();

  using Info = layout::ControllerInfo;
  // Both regenerators read RegenerationGroups, so they share this test.
  const auto regenerates = [](const Info& info) { return !info.RegenerationGroups.empty(); };
  layout::LayoutControllers& controllers = layout::LayoutControllers::All();
  controllers.Add<RegeneratorController>(Info::REGENERATOR_TOKEN, FillRegenerator, regenerates);
  controllers.Add<BlockersRegeneratorController>("QVIslandRegeneratorController", FillIslandRegenerator,
                                                 regenerates);
  AddReplicator<ReplicatorController>(Info::REPLICATOR_TOKEN, &Info::ReplicationGroups,
                                      &Info::CanGrowOnBlankPieces);
  AddReplicator<QVReplicatorLayeredController>(
      Info::REPLICATOR_LAYERED_TOKEN, &Info::ReplicationLayeredGroups, &Info::CanGrowOnBlankPieces_Layered);
}

}  // namespace qv
