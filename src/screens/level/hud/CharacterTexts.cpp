/*
 * Shows the life and the turns of a character that acts every few moves. UiCharacter waits until
 * its counter panel reports that it has been created, then binds to the character above it in the
 * tree. From then on, life events go to CharacterScoreTextController, which moves the shown number
 * over several frames, while turn events make UiCharacter redraw its marks. The events are shared
 * by all panels and characters, so the handlers pick out their own or read their own panel again.
 */
#include "screens/level/hud/CharacterTexts.h"

#include <cmath>

#include "characters/behaviours/CharacterBehaviour.h"
#include "characters/behaviours/CharacterDestroyTilesCondition.h"
#include "levelflow/QVGame.h"
#include "levelflow/counters/UICounterPanel.h"
#include "levelflow/counters/UICounterPanelConfigurator.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

void CharacterScoreTextController::Describe(ClassDescription& is) {
  using Text = CharacterScoreTextController;
  is.Named("CharacterScoreTextController");
  is.Field("colorGradients", &Text::colorGradients);
  is.Field("colorSprites", &Text::colorSprites);
  is.Field("time", &Text::time);
  is.Field("text", &Text::text, ClassDescription::FROM_TREE);
  is.Field("image", &Text::image, ClassDescription::FROM_TREE);
  is.Field("lerpSpeed", &Text::lerpSpeed);
  is.Field("positionReference", &Text::positionReference);
}

void CharacterScoreTextController::UpdateCounter(int count, bool inmediate) {
  // Only the target changes here. For an animated update, EachFrame moves currentValue towards it
  // and disables the component on arrival.
  targetValue = std::max(count, 0);
  if (inmediate)
    WriteOnGUI(currentValue = targetValue);
  else
    SetEnabled(true);
}

void CharacterScoreTextController::SetColorGradient(int color) {
  // The colour must be a valid index into both lists: `at` throws for any other, including
  // negative ones, which become huge when cast.
  colorGradient = colorGradients.at(static_cast<std::size_t>(color));
  image->sprite = colorSprites.at(static_cast<std::size_t>(color));
  text->color = colorGradient.At(time);
}

void CharacterScoreTextController::SetText(const std::string& t) { text->text = t; }

// Rounds each step away from zero, so that the number always reaches its target.
void CharacterScoreTextController::EachFrame() {
  text->color = colorGradient.At(time);
  // The factor is capped at 1, so a long frame can't overshoot. From 10 to 7 with lerpSpeed 2 and
  // frames of 0.1 s, the factor is 0.2 and the first step is -0.6, rounded to -1. The number then
  // runs 9, 8, 7.
  const float step =
      static_cast<float>(targetValue - currentValue) * std::min(1.0f, Object().FrameTime() * lerpSpeed);
  WriteOnGUI(currentValue += static_cast<int>(step < 0 ? std::floor(step) : std::ceil(step)));
  if (currentValue == targetValue) SetEnabled(false);
}

Routine CharacterScoreTextController::Follow() {
  // Checked again each frame, because the followed object or the level may go away in the
  // meantime. The routine then ends.
  while (positionReference && QVGame::IsInstanceValid()) {
    const auto* canvas = Object().FindInParents<Canvas>();
    // Without a canvas or a camera, this frame is skipped and the next one tries again.
    if (const Camera* scenery = canvas ? QVGame::Instance()->worldMiddleGroundCamera.Get() : nullptr) {
      // Two cameras are involved. The point goes from the scene to the viewport of the scene's
      // camera, and from there into the world of the canvas's camera. The text keeps its own z, so
      // its depth doesn't change.
      const vec3 seen = scenery->WorldToViewport(positionReference->Place().Position());
      const vec3 place(vec2(canvas->ViewedBy().ViewportToWorld(seen)), text->Place().Position().z);
      // Only set the position if it has changed, because any movement rebuilds the whole canvas.
      if (glm::distance(place, text->Place().Position()) > 0.001f) text->Place().SetPosition(place);
    }
    co_await NextFrame();
  }
}

void CharacterTurnCounterTextController::Describe(ClassDescription& is) {
  is.Named("CharacterTurnCounterTextController");
  is.Field("counts", &CharacterTurnCounterTextController::counts);
}

// ---- UiCharacter ----

void UiCharacter::Describe(ClassDescription& is) {
  is.Named("UiCharacter");
  is.Field("turnUi", &UiCharacter::turnUi, ClassDescription::FROM_TREE);
  is.Field("counterUi", &UiCharacter::counterUi, ClassDescription::FROM_TREE);
}

void UiCharacter::WhenCreated() {
  // The panel must be on this same object. The handlers below keep the reference.
  const UICounterPanel& panel = *Object().Find<UICounterPanel>();
  UICounterPanelConfigurator::OnUICounterPanelCreated.Subscribe(
      this, [this, &panel](SceneObject& owner, UICounterPanel& made) {
        // Compares addresses, because the event is raised for other panels too.
        if (&made != &panel) return;
        BindTo(*owner.FindInParents<CharacterBehaviour>());
        ShowTurns(panel);
      });
  // The event doesn't say which panel it concerns, so the marks are redrawn from this object's own
  // panel.
  UICounterPanel::OnUpdatedCurrentTurn.Subscribe(this, [this, &panel](int) { ShowTurns(panel); });
}

void UiCharacter::BindTo(CharacterBehaviour& owner) {
  character = owner;
  const CharacterDestroyTilesCondition& life = *owner.destroyTilesCondition;
  counterUi->SetColorGradient(life.tilePair.tileColor);
  // Set at once, so that the number doesn't count up from 0 when the character appears.
  counterUi->UpdateCounter(life.CurrentLife(), true);
  CharacterBehaviour::OnUpdateTileCounter.Subscribe(
      this, [this](CharacterBehaviour& hurt, int count, bool inmediate, int) {
        if (character != &hurt) return;
        counterUi->UpdateCounter(count, inmediate);
        // The character reacts to a hit only if the change is animated and some life is left.
        if (inmediate || count <= 0) return;
        hurt.Hit();
        hurt.PlayHitVoice();
      });
}

// Lights one mark for each turn. Each mark is a socket, and its first child is the light.
void UiCharacter::ShowTurns(const UICounterPanel& panel) {
  int turn = 0;
  for (const Ref<SceneObject>& mark : turnUi->counts) {
    // `turn` is raised here and used again below. With turnsToAct 3, 1 current turn and 4 marks,
    // sockets 1 to 3 are shown, only the first is lit, and the fourth is hidden.
    mark->SetActive(++turn <= panel.Data().turnsToAct);
    mark->ChildAt(0)->SetActive(turn <= panel.GetCurrentTurns());
  }
}

}  // namespace qv
