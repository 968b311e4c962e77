/*
 * Passes cues from layout scripts on to animators, particle systems, props and the audio
 * broadcaster, and classifies board tiles. Each cue function checks its target first, so callers
 * can pass references that are still empty. The overloads for an ActorLoader rely on the loader to
 * find the animator.
 */
#include "scene/actors/Cues.h"

#include "core/AudioEventsBroadcaster.h"
#include "engine/blockers/BlockerTile.h"
#include "platform/animate/Animator.h"
#include "platform/object/World.h"
#include "platform/particles/ParticleSystem.h"

namespace qv {

namespace {

constexpr int BOMB_TYPE = 1, ROW_TYPE = 3, COLUMN_TYPE = 4;

// Returns -1 if the object is null or has no AbstractTile, so it matches none of the constants
// above.
int TileTypeOf(const SceneObject* object) {
  const auto* tile = object ? object->Find<AbstractTile>() : nullptr;
  return tile ? tile->tileType : -1;
}

}  // namespace

void FireTrigger(Ref<ActorLoader> loader, const std::string& trigger) {
  if (loader) loader->Trigger(trigger);
}

void FireTrigger(Ref<Animator> animator, const std::string& trigger) {
  if (animator) animator->Trigger(trigger);
}

void SetParameter(Ref<ActorLoader> loader, const std::string& parameter, float value) {
  if (loader) SetParameter(loader->ActorAnimator(), parameter, value);
}

// An empty parameter name is skipped here, which also covers the loader version, since that one
// ends in this call.
void SetParameter(Ref<Animator> animator, const std::string& parameter, float value) {
  if (animator && !parameter.empty()) animator->Set(parameter, value);
}

void PlayParticles(Ref<ParticleSystem> particles) {
  if (particles) particles->Play();
}

void StopParticles(Ref<ParticleSystem> particles) {
  if (particles) particles->Stop();
}

void ShowProp(Ref<SceneObject> prop, bool shown) {
  if (prop) prop->SetActive(shown);
}

void PlayRandomSound(const std::vector<std::string>& events) {
  if (!events.empty()) AudioEventsBroadcaster::SendAudioEvent(World::Current().looks.Pick(events));
}

bool IsLineTile(const SceneObject* tile) {
  return TileTypeOf(tile) == ROW_TYPE || TileTypeOf(tile) == COLUMN_TYPE;
}

bool IsBombTile(const SceneObject* tile) { return TileTypeOf(tile) == BOMB_TYPE; }

// Looks for a component instead of a tileType, unlike the two checks above.
bool IsBlockerTile(const SceneObject* tile) { return tile && tile->Find<BlockerTile>(); }

float RandomSeconds(vec2 range) { return World::Current().looks.Range(range.x, range.y); }

float LevelTime() { return World::Current().clock.TimeSinceSceneLoad(); }

}  // namespace qv
