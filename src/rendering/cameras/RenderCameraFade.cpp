/*
 * Reacts to the board's show and hide events with one of two transitions, chosen by the current
 * level's isHorizontalInOut. RenderCameraFade waits for the delay, then advances a fraction in
 * EachFrame and passes it on as the material's alpha. InOutHorizontalBoardGame moves the board
 * itself instead. Both subscribe to the same events and check the same flag, so their conditions
 * must stay opposite.
 */
#include "rendering/cameras/RenderCameraFade.h"

#include <algorithm>

#include "board/Board.h"
#include "data/BlackBoard.h"
#include "engine/flow/Match3Logic.h"
#include "engine/flow/Match3Manager.h"
#include "platform/animate/Tweens.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Renderer.h"
#include "rendering/cameras/RenderTextureBuilder.h"

namespace qv {

void RenderCameraFade::Describe(ClassDescription& is) { is.Named("RenderCameraFade"); }

void RenderCameraFade::WhenCreated() {
  picture = Object().Find<RenderTextureBuilder>();
  // Keeps the picture transparent until the first show event.
  Show(0);
  Match3Logic::OnShowBoard.Subscribe(this, [this](float delay, float duration) {
    // A sliding board must be opaque from the beginning, so the delay is ignored here.
    if (InOutHorizontalBoardGame::IsHorizontalInOut()) return Show(1);
    Start(BeginLater(delay, 1, duration));
  });
  Match3Logic::OnHideBoard.Subscribe(this, [this](float delay, float duration) {
    if (!InOutHorizontalBoardGame::IsHorizontalInOut()) Start(BeginLater(delay, 0, duration));
  });
}

Routine RenderCameraFade::BeginLater(float delay, float alpha, float durationTime) {
  if (delay > 0) co_await Seconds(delay);
  Begin(alpha, durationTime);
}

void RenderCameraFade::Begin(float alpha, float durationTime) {
  isFading = true;
  goal = alpha;
  timeToFade = durationTime;
  timeCounter = 0;
}

void RenderCameraFade::EachFrame() {
  if (!isFading) return;
  // A duration of 0 finishes in this frame and avoids a division by zero. With 0.5 seconds, a
  // frame of 0.1 seconds adds 0.2.
  timeCounter = timeToFade > 0 ? std::min(1.0f, timeCounter + Object().FrameTime() / timeToFade) : 1;
  isFading = timeCounter < 1;
  // The goal only selects the direction: a fade out runs from 1 to 0, whatever alpha was shown
  // before.
  Show(goal > 0 ? timeCounter : 1 - timeCounter);
}

void RenderCameraFade::Show(float alpha) {
  if (picture) picture->SetRenderingToTexture(alpha < 1);
  if (auto* renderer = Object().Find<Renderer>()) renderer->OwnMaterial().SetNumber("_Alpha", alpha);
}

void InOutHorizontalBoardGame::Describe(ClassDescription& is) {
  is.Named("InOutHorizontalBoardGame");
  is.Field("ease", &InOutHorizontalBoardGame::ease);
}

bool InOutHorizontalBoardGame::IsHorizontalInOut() {
  const Level* level = BlackBoard::ChosenLevel();
  return level && level->isHorizontalInOut;
}

void InOutHorizontalBoardGame::WhenCreated() {
  static constexpr float OUTSIDE = 15;
  // Looked up again for each event, because the active board can change.
  const auto board = [] {
    return Match3Manager::IsInstanceValid() ? Match3Manager::Instance()->ActiveBoard() : nullptr;
  };
  Match3Logic::OnShowBoard.Subscribe(this, [this, board](float, float duration) {
    if (!IsHorizontalInOut() || !board()) return;
    board()->Place().SetLocalPosition({OUTSIDE, 0, 0});
    MoveLocalTo(board(), vec3(0), duration).Ease(ease);
  });
  Match3Logic::OnHideBoard.Subscribe(this, [board](float, float duration) {
    if (IsHorizontalInOut() && board()) MoveLocalTo(board(), {-OUTSIDE, 0, 0}, duration).Ease(IN_CUBIC);
  });
}

}  // namespace qv
