#pragma once

#include <string>
#include <vector>

#include "platform/base/Math.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;
class Graphic;
class Image;
class Label;
class Sprite;

// A widget of the interface that can follow something of the scene across the screen, and fade in and out.
class UIObject : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachLateFrame() override { Follow(); }

  // Shows the values of its fields.
  virtual void Init() {}
  virtual void FadeIn() { Fade(1); }
  virtual void FadeOut() { Fade(0); }

  void SetTransformToFollow(SceneObject* followed);

  Ref<SceneObject> transformToFollow;
  Ref<Camera> originCamera;  // which draws that
  float fadeTime = 0.5f;

 protected:
  // What fades; some may be missing.
  virtual std::vector<Graphic*> Drawings() const { return {}; }

 private:
  void Follow();
  void Fade(float alpha);
};

// The ground of a widget; all images below it fade with it.
class UIPanel : public UIObject {
 public:
  static void Describe(ClassDescription& is);

  void Init() override { SetBackground(backgroundImage); }
  virtual void SetBackground(const Sprite* sprite);

  const Sprite* backgroundImage = nullptr;
  Ref<Image> uiImage;

 protected:
  std::vector<Graphic*> Drawings() const override;
};

class UIImage : public UIObject {
 public:
  static void Describe(ClassDescription& is);

  void Init() override;
  // No sprite keeps the one before; it is not seen until it has one.
  virtual void SetImage(const Sprite* sprite);
  virtual void SetSize(vec2 newSize);

  const Sprite* image = nullptr;
  vec2 size{20, 20};
  Ref<Image> uiImage;

 protected:
  std::vector<Graphic*> Drawings() const override;
};

class UIText : public UIObject {
 public:
  static void Describe(ClassDescription& is);

  void Init() override;
  void SetText(const std::string& newText);
  void SetColor(Color color);

  std::string text;
  Color textColor{1, 1, 1, 1};
  Ref<Label> uiText;

 protected:
  std::vector<Graphic*> Drawings() const override;
};

// Fills up; short bars are marked in halves or thirds.
class UIBar : public UIObject {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void Init() override;
  // From 0 to 1.
  virtual void SetProgress(float progress);
  virtual void SetBarImage(const Sprite* sprite);
  virtual void SetBarProgressImage(const Sprite* sprite);
  void PlaceSeparators(int size);

  const Sprite* barImage = nullptr;
  const Sprite* progressBarImage = nullptr;
  float ammount = 0;
  Ref<Image> bar;
  Ref<Image> progressBar;  // the first image below the bar, unless another is named
  std::vector<Ref<Image>> imageDecorators;
  std::vector<Ref<Image>> separators;

 protected:
  std::vector<Graphic*> Drawings() const override;
};

class UIArrow : public UIObject {
 public:
  static void Describe(ClassDescription& is);

  void SetArrowRotation(float degrees);

  Ref<Image> uiImage;

 protected:
  std::vector<Graphic*> Drawings() const override;
};

}  // namespace qv
