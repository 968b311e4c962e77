#pragma once

#include <string>
#include <vector>

#include "scene/actors/ActorLoader.h"

namespace qv {

class Animator;
class ParticleSystem;

// Helper functions for the scripts of a layout. They ignore missing objects, because actors may load late or
// not at all, and templates may omit any effect.

template <class T>
T* FindInActor(Ref<ActorLoader> loader) {
  SceneObject* actor = loader ? loader->ActorInstance() : nullptr;
  return actor ? actor->FindInTree<T>() : nullptr;
}

void FireTrigger(Ref<ActorLoader> loader, const std::string& trigger);
void FireTrigger(Ref<Animator> animator, const std::string& trigger);
void SetParameter(Ref<ActorLoader> loader, const std::string& parameter, float value);
void SetParameter(Ref<Animator> animator, const std::string& parameter, float value);
void PlayParticles(Ref<ParticleSystem> particles);
void StopParticles(Ref<ParticleSystem> particles);
void ShowProp(Ref<SceneObject> prop, bool shown);
void PlayRandomSound(const std::vector<std::string>& events);

// These functions check the type of a tile that EventBoardListener has passed to a method. They return false
// for null.
bool IsLineTile(const SceneObject* tile);
bool IsBombTile(const SceneObject* tile);
bool IsBlockerTile(const SceneObject* tile);

// Returns a random number of seconds between range.x and range.y.
float RandomSeconds(vec2 range);
// Returns the game time in seconds since the level's scene was loaded.
float LevelTime();

}  // namespace qv
