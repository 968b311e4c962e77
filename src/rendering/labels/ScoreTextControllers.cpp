/*
 * Drives two separate kinds of label. A label with points is repainted by its own clock: enabling
 * it restarts the clock, and each frame adds time, raises the label and recolours it until it
 * deactivates itself. A counter's label takes its progress from outside through `time` and only
 * paints. Disabling that label, for whatever reason, makes its manager forget it.
 */
#include "rendering/labels/ScoreTextControllers.h"

#include "platform/describe/Describe.h"
#include "platform/text/TextLook.h"
#include "rendering/labels/FloatingLabelManager.h"

namespace qv {

// ---- Labels with points ----

void FloatingScoreTextController::Describe(ClassDescription& is) {
  is.Named("FloatingScoreTextController");
  is.Field("colorGradient", &FloatingScoreTextController::colorGradient);
  is.Field("timeDisplayed", &FloatingScoreTextController::timeDisplayed);
  is.Field("timeFading", &FloatingScoreTextController::timeFading);
}

void FloatingScoreTextController::WhenEnabled() {
  // Labels are reused, so without this reset a label would come back already faded.
  shownFor = animValue = 0;
  AnimateGradient();
}

void FloatingScoreTextController::SetColorGradient(const Gradient& gradient) {
  colorGradient = gradient;
  AnimateGradient();
}

void FloatingScoreTextController::EachFrame() {
  constexpr float RISE = 0.3f;
  const float seconds = Object().FrameTime(), life = timeDisplayed + timeFading;
  shownFor += seconds;
  // Returning here also keeps the division below away from a life of 0.
  if (shownFor >= life) return Object().SetActive(false);
  // With a life of 3 seconds, a frame of 0.1 seconds gives a step of 1/30 and a rise of 0.01.
  // Dismiss moves only shownFor, so a dismissed label disappears before it has risen the full
  // distance.
  const float step = std::min(seconds / life, 1 - animValue);
  animValue += step;
  Place().SetPosition(Place().Position() + vec3(0, RISE * step, 0));
  AnimateGradient();
}

void FloatingScoreTextController::AnimateGradient() {
  Color color = colorGradient.At(animValue);
  // With the default times, a label shown for 2 seconds has 1 - (2 - 1) / 2 = 0.5 of its opacity
  // left.
  if (IsFading() && timeFading > 0) color.a *= 1 - (shownFor - timeDisplayed) / timeFading;
  if (auto* label = Object().Find<FloatingLabel>()) Paint(*label, color);
}

void FloatingScoreTextController::Paint(FloatingLabel& label, Color color) { label.SetColor(color); }

void QVFloatingScoreTextController::Describe(ClassDescription& is) {
  is.Extends<FloatingScoreTextController>();
  is.Named("QVFloatingScoreTextController");
}

void QVFloatingScoreTextController::Paint(FloatingLabel& label, Color color) {
  label.SetColor({1, 1, 1, color.a});
  // Round the colour to a few steps, because each change of lowerColor causes a new text layout.
  constexpr float SHADES = 16;
  // A channel of 0.3 becomes round(4.8) / 16 = 0.3125. Alpha stays 1 here because the label's own
  // colour carries the fade.
  if (TextLook* text = label.Text()) text->lowerColor = Color(glm::round(vec3(color) * SHADES) / SHADES, 1);
}

// ---- Labels of counters ----

void DecrementScoreTextController::Describe(ClassDescription& is) {
  is.Named("DecrementScoreTextController");
  is.Field("colorGradients", &DecrementScoreTextController::colorGradients);
  is.Field("time", &DecrementScoreTextController::time);
  is.Method("AutoDestroy", &DecrementScoreTextController::AutoDestroy);
}

void DecrementScoreTextController::SetID(SceneObject& counter, QVFloatingLabelManager& keeper) {
  id = counter;
  manager = keeper;
}

void DecrementScoreTextController::SetColorGradient(int color) {
  // With three gradients, 5 selects index 2. So does -1, because the cast turns it into a huge
  // number. An empty list would make size() - 1 wrap around, so the current gradient is kept
  // instead.
  if (!colorGradients.empty())
    colorGradient = colorGradients[std::min(static_cast<std::size_t>(color), colorGradients.size() - 1)];
}

void DecrementScoreTextController::SetText(const std::string& text) {
  Object().Find<FloatingLabel>()->SetText(text);
}

void DecrementScoreTextController::DiscardThisController() {
  if (manager) manager->RemoveDecrementLabel(*this);
}

void DecrementScoreTextController::EachLateFrame() {
  // The id is also null before SetID, so SetID must be called before the label's first late frame.
  if (!id) return AutoDestroy();  // the counter has been destroyed
  Object().Find<FloatingLabel>()->SetColor(colorGradient.At(time));
}

}  // namespace qv
