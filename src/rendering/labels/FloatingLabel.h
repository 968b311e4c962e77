#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Camera;
class Sprite;
class SpriteRenderer;
struct TextLook;

// A text that appears briefly over an object. Uses the first text component on or below its own object,
// either on a canvas or in the world. The label can be reused while its object is inactive.
class FloatingLabel : public Component {
 public:
  static void Describe(ClassDescription& is);

  vec3 targetOffset{0, 1, 0};

  // Shows the text over an object on the board.
  void EnableLabel(const std::string& text, const SceneObject& target);
  void EnableLabel(const std::string& text, Color color, const SceneObject& target);
  // Shows the text at this position in world space.
  void EnableLabel(const std::string& text, vec3 uiPosition);
  // `hud` is the camera of the label's canvas, or null for a label in the world.
  void SetCameras(Camera* board, Camera* hud);

  // Returns the rectangle that the label covers, in world space, with extra space on its left and right.
  // `space`, like `margin` below, is given in board units.
  Rect Area(float space) const;
  // Moves the label inwards if it is too close to the left or right edge of the screen.
  void KeepOnScreen(float margin);

  virtual void SetText(const std::string& text);
  virtual void SetColor(Color color);
  // Returns null if the label consists of digit sprites only.
  TextLook* Text() const;

 protected:
  virtual vec3 OffsetFor(const std::string&) const { return targetOffset; }
  // Returns the size of the text in local units.
  virtual vec2 TextSize() const;

 private:
  Color* TextColor() const;
  const Camera* SeenBy() const { return hudCamera ? hudCamera.Get() : camera3D.Get(); }
  float UnitOfBoard() const;

  Ref<Camera> camera3D;
  Ref<Camera> hudCamera;
};

// A floating label that can also show numbers as digit sprites.
class QVFloatingLabel : public FloatingLabel {
 public:
  static void Describe(ClassDescription& is);

  std::vector<const Sprite*> levelNumbers;    // sprites for the digits 0 to 9
  std::vector<Ref<SpriteRenderer>> myDigits;  // from left to right; limits the number of digits

  void SetText(const std::string& text) override;
  void SetColor(Color color) override;

 protected:
  vec3 OffsetFor(const std::string& text) const override;
  vec2 TextSize() const override;
};

}  // namespace qv
