#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Camera;
class Sprite;
class SpriteRenderer;
struct TextLook;

// A text that is put over something for a moment: the first text at or below its object, which stands on a
// canvas or in the world. It is free for its next use while its object is inactive.
class FloatingLabel : public Component {
 public:
  static void Describe(ClassDescription& is);

  vec3 targetOffset{0, 1, 0};

  // Shows it over something that the board's camera sees.
  void EnableLabel(const std::string& text, const SceneObject& target);
  void EnableLabel(const std::string& text, Color color, const SceneObject& target);
  // Shows it at this place of its own space.
  void EnableLabel(const std::string& text, vec3 uiPosition);
  // The second is the camera of its canvas; none for a label in the world.
  void SetCameras(Camera* board, Camera* hud);

  // The rectangle of the world that it takes, with so much space on its left and right. That, like the margin
  // below, is measured on the board.
  Rect Area(float space) const;
  // Near the edge of the screen it moves inwards.
  void KeepOnScreen(float margin);

  virtual void SetText(const std::string& text);
  virtual void SetColor(Color color);
  // Null for a label of digits alone.
  TextLook* Text() const;

 protected:
  virtual vec3 OffsetFor(const std::string&) const { return targetOffset; }
  // In its own units.
  virtual vec2 TextSize() const;

 private:
  Color* TextColor() const;
  const Camera* SeenBy() const { return hudCamera ? hudCamera.Get() : camera3D.Get(); }
  float UnitOfBoard() const;

  Ref<Camera> camera3D;
  Ref<Camera> hudCamera;
};

// A label that can also put a number of up to four digits together from sprites.
class QVFloatingLabel : public FloatingLabel {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> levelNumbers;    // 0 to 9
  std::vector<Ref<SpriteRenderer>> myDigits;  // from the left

  void SetText(const std::string& text) override;
  void SetColor(Color color) override;

 protected:
  vec3 OffsetFor(const std::string& text) const override;
  vec2 TextSize() const override;
};

}  // namespace qv
