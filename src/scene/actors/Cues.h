#pragma once

#include <string>
#include <vector>

#include "scene/actors/ActorLoader.h"

namespace qv {

class Animator;
class ParticleSystem;

// Actors come late or not at all, and a template may leave out any effect: all of these pass over what is
// missing.

template <class T>
T* FindInActor(Ref<ActorLoader> loader) {
  SceneObject* actor = loader ? loader->ActorInstance() : nullptr;
  return actor ? actor->FindInTree<T>() : nullptr;
}

void Cue(Ref<ActorLoader> loader, const std::string& trigger);
void Cue(Ref<Animator> animator, const std::string& trigger);
void SetParameter(Ref<ActorLoader> loader, const std::string& parameter, float value);
void SetParameter(Ref<Animator> animator, const std::string& parameter, float value);
void PlayParticles(Ref<ParticleSystem> particles);
void StopParticles(Ref<ParticleSystem> particles);
void ShowProp(Ref<SceneObject> prop, bool shown);
void PlayAnySoundOf(const std::vector<std::string>& events);

// For what a layout's EventBoardListener hands on.
bool IsLineTile(const SceneObject* tile);
bool IsBombTile(const SceneObject* tile);
bool IsBlockerTile(const SceneObject* tile);

// Any time from x to y seconds.
float AnySecondsOf(vec2 range);
// Seconds of play since the level's scene was loaded.
float LevelTime();

}  // namespace qv
