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

// A widget that can follow an object of the scene across the screen, and fade in and out.
class UIObject : public Component {
 public:
  static void Describe(ClassDescription& is);

  void EachLateFrame() override { Follow(); }

  // Applies the current values of the fields.
  virtual void Init() {}
  virtual void FadeIn() { Fade(1); }
  virtual void FadeOut() { Fade(0); }

  void SetTransformToFollow(SceneObject* followed);

  Ref<SceneObject> transformToFollow;
  Ref<Camera> originCamera;  // the camera that draws the followed object
  float fadeTime = 0.5f;

 protected:
  // Returns the graphics to fade. Entries may be null.
  virtual std::vector<Graphic*> Drawings() const { return {}; }

 private:
  void Follow();
  void Fade(float alpha);
};

// The background of a widget. The images on its descendants fade together with it.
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
  // If `sprite` is null, keeps the current one. The image is hidden while it has no sprite.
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

// A progress bar. If it has two or three steps, they are marked by separators.
class UIBar : public UIObject {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void Init() override;
  // `progress` is between 0 and 1.
  virtual void SetProgress(float progress);
  virtual void SetBarImage(const Sprite* sprite);
  virtual void SetBarProgressImage(const Sprite* sprite);
  void PlaceSeparators(int size);

  const Sprite* barImage = nullptr;
  const Sprite* progressBarImage = nullptr;
  float ammount = 0;
  Ref<Image> bar;
  Ref<Image> progressBar;  // defaults to the image in the first child of `bar`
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
