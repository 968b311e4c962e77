/*
 * Tells Resources how to load fonts and adds the interface's components to the class registry, so
 * it must run before either is asked for them.
 */
#include "platform/interface/RegisterInterface.h"

#include "platform/content/Resources.h"
#include "platform/describe/ClassRegistry.h"
#include "platform/interface/Bar.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/CanvasGroup.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Mask.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/SizeFitter.h"
#include "platform/interface/Toggle.h"
#include "platform/text/Font.h"
#include "platform/text/TextRenderer.h"

namespace qv {

void RegisterInterface() {
  Resources::All().SetLoader<Font>(Font::Load);
  // LayoutGroup and LineLayout are missing because they only serve as bases and can't be created
  // themselves. The layouts listed here take over their fields through Extends in Describe.
  ClassRegistry<Component>::All()
      .Add<Canvas>()
      .Add<CanvasGroup>()
      .Add<Mask>()
      .Add<Image>()
      .Add<Label>()
      .Add<TextRenderer>()
      .Add<Button>()
      .Add<Toggle>()
      .Add<Bar>()
      .Add<ScrollView>()
      .Add<HorizontalLayout>()
      .Add<VerticalLayout>()
      .Add<RowOrColumnLayout>()
      .Add<GridLayout>()
      .Add<SizeFitter>();

  // Only used by the developers' scene "pieces".
  ClassRegistry<Component>::All().Add<Slider>();
}

}  // namespace qv
