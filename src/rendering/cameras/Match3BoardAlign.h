#pragma once

#include "platform/base/Math.h"
#include "platform/describe/EnumNames.h"
#include "platform/object/Component.h"

namespace qv {

class Camera;

enum class AlignType { None, Center, Top, Bottom, Left, Right, TopLeft, TopRight, BottomLeft, BottomRight };
const EnumNames& NamesOf(AlignType);

// Keeps an object at the same distance from a side or corner of the screen as on a screen with the reference
// aspect ratio. The board must be centred on the screen.
class Match3BoardAlign : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<Camera> renderCamera;
  // Aspect ratios (width / height) and alignments for landscape (H) and portrait (V) windows.
  float referenceAspectH = 4 / 3.0f;
  float referenceAspectV = 3 / 4.0f;
  AlignType alignH = AlignType::None;
  AlignType alignV = AlignType::None;

  void WhenCreated() override;
  void WhenStarted() override { Realign(); }

  void Realign();

 private:
  void Realign(float referenceAspectRatio, AlignType alignment);

  vec3 initialPos{0, 0, 0};
};

enum class Corner { TopLeft, TopRight, BottomRight, BottomLeft };
const EnumNames& NamesOf(Corner);

// Moves its object once, so that cornerReference ends up in a corner of the game camera's view.
class AnchorToAScreenCorner : public Component {
 public:
  static void Describe(ClassDescription& is);

  Ref<SceneObject> cornerReference;
  Corner cornerToAnchorTo = Corner::TopLeft;

  void WhenStarted() override { AnchorToCorner(); }
  void AnchorToCorner();

  // Returns the world position of cornerToAnchorTo.
  vec3 GetCornerPos() const;
};

}  // namespace qv
