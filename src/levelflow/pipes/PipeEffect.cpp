#include "levelflow/pipes/PipeEffect.h"

#include <algorithm>

#include "board/AbstractTile.h"
#include "engine/flow/BoardSpace.h"
#include "engine/flow/Match3Manager.h"
#include "engine/swap/BoardAnimations.h"
#include "levelflow/counters/OverInterface.h"
#include "levelflow/pipes/PipeCounterController.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/SpriteRenderer.h"
#include "platform/object/World.h"
#include "platform/screen/Screen.h"

namespace qv {

namespace {
namespace piping {

// Distances in cells, times in seconds.
constexpr float SEPARATION = 0.8f, SEPARATION_TIME = 0.5f;
constexpr float ASSEMBLY_SCALE = 0.9375f, SCALE_TIME = 0.5f, ROTATE_TIME = 0.5f;
constexpr float POP_OUT = 0.4f, POP_OUT_TIME = 0.25f, WAIT_AFTER_POP_OUT = 0.15f;
constexpr float STEP_OUT = 0.75f, STEP_OUT_TIME = 0.083f;
constexpr float JOINED_LENGTH = 0.9f, STEP_IN_TIME = 0.05f;
constexpr float SQUASH = 0.15f, SQUASH_TIME = 0.1f, WAIT_AFTER_JOINED = 0.5f;
constexpr float SQUASHER_STEP = 0.095f, SQUASHED_STEP = 0.08f;
constexpr float FULL_ROTATE_TIME = 0.3f;
constexpr float STEP_BACK = 0.5f, STEP_BACK_TIME = 0.125f;
constexpr float TRAVEL_TIME = 0.375f, ARRIVAL_SCALE = 0.3f;

// Both functions return each pipe's offset towards the first end, for a given number of pipes. GapShares is
// used when the pipes separate, SquashShares when they are squashed.
std::vector<float> GapShares(std::size_t pipes) {
  if (pipes == 2) return {0.5f, -0.5f};
  if (pipes == 3) return {1, 0, -1};
  if (pipes == 4) return {1.5f, 0.5f, -0.5f, -1.5f};
  if (pipes == 5) return {1, 0.5f, 0, -0.5f, -1};
  return {};
}

std::vector<float> SquashShares(std::size_t pipes) {
  constexpr float F = SQUASHER_STEP, S = SQUASHED_STEP;
  if (pipes == 3) return {F, 0, -F};
  if (pipes == 4) return {F + S, S, -S, -F - S};
  if (pipes == 5) return {2 * F + S / 2, F + S / 2, 0, -F - S / 2, -2 * F - S / 2};
  return {};
}

// Returns the largest group of tiles in the same row or column. If there are several, returns the first.
PipeEffect::Tiles LongestLine(const PipeEffect::Tiles& match, int BoardCoord::*line) {
  PipeEffect::Tiles longest;
  for (const Ref<AbstractTile>& tile : match) {
    PipeEffect::Tiles own = match;
    std::erase_if(own, [&](const Ref<AbstractTile>& other) {
      return other->Position().*line != tile->Position().*line;
    });
    if (own.size() > longest.size()) longest = std::move(own);
  }
  return longest;
}

}  // namespace piping
}  // namespace

void PipeEffect::Describe(ClassDescription& is) {
  is.Named("PipeEffect");
  is.Field("fakePipe", &PipeEffect::fakePipe);
  is.Field("sparksParticles", &PipeEffect::sparksParticles);
}

// ---- Initialisation ----

void PipeEffect::InitializeEffect(Tiles match) {
  Object().SetParent(EffectsPool());
  PipeEffect* effectB = SplitEffectInTwoEffectsIfNeeded(match);
  OnPipesMatch(match);

  const bool isVertical = match.front()->Position().row != match.back()->Position().row;
  effectOrientation = isVertical ? PipeOrientation::Vertical : PipeOrientation::Horizontal;
  std::ranges::stable_sort(match, {}, [&](const Ref<AbstractTile>& tile) {
    return isVertical ? tile->Position().row : tile->Position().col;
  });
  Place().SetPosition(GetCentralPosition(match));
  if (effectB) MoveAwayFrom(*effectB);
  InitializeSprites(match);
  Start(LogicChain());
}

// Splits an L-shaped or T-shaped match into a row and a column. The tile at the corner stays in the column if
// the column continues on both sides of it, otherwise in the row. The other line is removed from the match
// and gets an effect of its own.
PipeEffect* PipeEffect::SplitEffectInTwoEffectsIfNeeded(Tiles& match) const {
  Tiles row = piping::LongestLine(match, &BoardCoord::row),
        column = piping::LongestLine(match, &BoardCoord::col);
  if (std::min(row.size(), column.size()) < 2 || std::max(row.size(), column.size()) < 3) return nullptr;

  Tiles* leaving = &column;
  if (const auto corner = std::ranges::find_first_of(row, column); corner != row.end()) {
    const auto rowOf = [](const Ref<AbstractTile>& tile) { return tile->Position().row; };
    const auto [top, bottom] = std::ranges::minmax(column, {}, rowOf);
    if (top != *corner && bottom != *corner) leaving = &row;
    std::erase(*leaving, Ref<AbstractTile>(*corner));
  }
  for (const Ref<AbstractTile>& tile : *leaving) std::erase(match, tile);
  // This effect has no sprites yet, so it can be copied like its template.
  PipeEffect& second = GetWorld().Instantiate(*this);
  second.InitializeEffect(*leaving);
  return &second;
}

void PipeEffect::MoveAwayFrom(PipeEffect& other) {
  const vec3 own = Place().Position(), others = other.Place().Position();
  if (own == others) return;
  const vec3 step = glm::normalize(others - own) * piping::SEPARATION;
  MoveTo(this, own - step, piping::SEPARATION_TIME).Ease(IN_OUT_QUART);
  MoveTo(other, others + step, piping::SEPARATION_TIME).Ease(IN_OUT_QUART);
}

vec3 PipeEffect::GetCentralPosition(const Tiles& tiles) {
  vec3 low = tiles.front()->Place().Position(), high = low;
  for (const Ref<AbstractTile>& tile : tiles) {
    low = glm::min(low, tile->Place().Position());
    high = glm::max(high, tile->Place().Position());
  }
  return {vec2(low + high) / 2.0f, tiles.front()->Place().Position().z};
}

void PipeEffect::InitializeSprites(const Tiles& match) {
  for (const Ref<AbstractTile>& tile : match) {
    SpriteRenderer& pipe = GetWorld().Instantiate(*fakePipe, &Object());
    pipe.order += static_cast<int>(match.size() - fakePipes.size());
    pipe.Place().SetPosition(tile->Place().Position() - vec3(0, 0, 1));
    if (const auto* drawn = tile->Object().FindInTree<SpriteRenderer>()) {
      pipe.sprite = drawn->sprite;
      pipe.Place().SetLocalScale(drawn->Place().Scale());
    }
    fakePipes.push_back(pipe);
  }
}

// ---- Animation ----

Routine PipeEffect::LogicChain() {
  co_await MakeAllPipesHaveTheirNormalScale();
  co_await AnimateAssembly();
  co_await FullPipeRotateIfNeeded();
  co_await ScaleMoveToUi();
  Object().Destroy();
}

// Scales all pipes to the same size, because the one that the player has just swapped may still be larger.
Routine PipeEffect::MakeAllPipesHaveTheirNormalScale() {
  const auto sizeOf = [](const Ref<SpriteRenderer>& pipe) { return pipe->Place().LocalScale().x; };
  const auto [smallest, largest] = std::ranges::minmax(fakePipes, {}, sizeOf);
  const bool areAlike = sizeOf(largest) - sizeOf(smallest) < 0.001f;
  const float seconds = areAlike ? 0 : Match3Manager::Instance()->boardAnimations->TileSwitchAnimDuration();
  if (!areAlike) ScaleTo(largest, sizeOf(smallest), seconds).Ease(IN_OUT_QUART);
  co_await Seconds(seconds);
}

Routine PipeEffect::AnimateAssembly() {
  using namespace piping;
  for (const Ref<SpriteRenderer>& pipe : fakePipes) {
    ScaleTo(pipe, ASSEMBLY_SCALE, SCALE_TIME).Ease(IN_OUT_QUART);
    if (effectOrientation == PipeOrientation::Vertical)
      RotateLocalTo(pipe, {0, 0, -90}, ROTATE_TIME).Ease(IN_OUT_QUART);
  }
  const std::vector<float> shares = GapShares(fakePipes.size());
  Spread(shares, POP_OUT, POP_OUT_TIME, OUT_QUART);
  co_await Seconds(SCALE_TIME + WAIT_AFTER_POP_OUT);
  co_await Spread(shares, STEP_OUT, STEP_OUT_TIME, LINEAR);
  co_await StepIn();

  SpawnParticles();
  Start(AnimateSquashPipe());
  co_await Seconds(WAIT_AFTER_JOINED);
}

vec3 PipeEffect::ToFirstEnd() const {
  return effectOrientation == PipeOrientation::Vertical ? vec3(0, 1, 0) : vec3(-1, 0, 0);
}

// Places the pipes end to end, regardless of their number and of their positions on the board.
Tween PipeEffect::StepIn() {
  float fromMiddle = static_cast<float>(fakePipes.size() - 1) / 2;
  Tween last;
  for (const Ref<SpriteRenderer>& pipe : fakePipes)
    last = MoveLocalTo(pipe, ToFirstEnd() * fromMiddle-- * piping::JOINED_LENGTH, piping::STEP_IN_TIME)
               .Ease(LINEAR);
  return last;
}

Tween PipeEffect::Spread(const std::vector<float>& shares, float distance, float seconds, Easing easing) {
  Tween last;
  for (std::size_t i = 0; i < shares.size(); ++i)
    last = MoveLocalTo(fakePipes[i],
                       fakePipes[i]->Place().LocalPosition() + ToFirstEnd() * shares[i] * distance, seconds)
               .Ease(easing);
  return last;
}

void PipeEffect::SpawnParticles() {
  for (std::size_t i = 0; sparksParticles && i + 1 < fakePipes.size(); ++i)
    GetWorld()
        .Instantiate(*sparksParticles, fakePipes[i]->Object().Child("Joint"))
        .Place()
        .SetLocalPosition({0, 0, 0});
}

Routine PipeEffect::AnimateSquashPipe() {
  using namespace piping;
  for (std::size_t i = 1; i + 1 < fakePipes.size(); ++i)
    ScaleTo(fakePipes[i], vec3(1 - SQUASH, 1 + SQUASH, 1) * ASSEMBLY_SCALE, SQUASH_TIME)
        .Ease(LINEAR)
        .PingPong(2);
  const std::vector<float> shares = SquashShares(fakePipes.size());
  co_await Spread(shares, -1, SQUASH_TIME, LINEAR);
  Spread(shares, 1, SQUASH_TIME, LINEAR);
}

// Rotates the pipe so that it is parallel to the longer side of the screen, along which it will fly.
Routine PipeEffect::FullPipeRotateIfNeeded() {
  const bool isScreenWide = Screen::Main().Aspect() > 1;
  if (isScreenWide == (effectOrientation == PipeOrientation::Vertical))
    RotateLocalTo(this, {0, 0, 90}, piping::FULL_ROTATE_TIME).Ease(IN_OUT_QUART);
  co_await Seconds(piping::FULL_ROTATE_TIME);
}

// Shrinks the pipe while it flies to the move counter. If there is no counter, it shrinks in place.
Routine PipeEffect::ScaleMoveToUi() {
  using namespace piping;
  const vec3 start = Place().Position();
  vec3 goal = start;
  if (const auto* counter = GetWorld().Find<PipeCounterController>()) {
    goal = ProjectOntoBoard(counter->Object());
    for (const Ref<SpriteRenderer>& pipe : fakePipes) OverInterface::Show(*pipe, counter->Object());
  }
  const vec2 away = vec2(start - goal);
  const vec3 back = away == vec2(0) ? start : start + vec3(glm::normalize(away) * STEP_BACK, 0);
  const Tween stepBack = MoveTo(this, back, STEP_BACK_TIME).Ease(OUT_QUAD);
  co_await stepBack;
  ScaleTo(this, ARRIVAL_SCALE, TRAVEL_TIME).Ease(IN_QUAD);
  const Tween flight = MoveTo(this, goal, TRAVEL_TIME).Ease(IN_QUAD);
  co_await flight;
}

}  // namespace qv
