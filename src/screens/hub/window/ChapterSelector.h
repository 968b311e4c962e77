#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Bar;
class Label;
struct BrivoMemoryData;

// What the hub's window says of the planet on the table: its name, how much of it is done or why it is shut,
// and the button that leads there once all of it has been downloaded.
class ChapterSelector : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void UpdateSelection();
  void SetArrows(bool shown);

  // "35% complete" for 0.35.
  static std::string GetPercentageCompletedFormated(float ratio);

  Ref<Label> brivoName;
  Ref<Label> brivoDescription;
  std::vector<Ref<SceneObject>> selectorArrows;
  Ref<SceneObject> goButton;
  Ref<SceneObject> fairButton;  // there is one only while the planet has a fair

  Ref<SceneObject> lockedGraphic;
  Ref<SceneObject> commingSoon;  // the plate that bears the message
  Ref<Label> lockedChapterMessage;
  std::string lockedChapterInfoText;  // its key; the text names the planet before

  Ref<Label> mapPercentageText;
  Ref<Bar> mapPercentageBar;

  Ref<SceneObject> progressBarGo;
  Ref<Bar> progressBar;
  Ref<Label> progressBarText;
  Ref<SceneObject> retryButton;  // in place of the bar when a download has failed

 private:
  void ShowLock(const BrivoMemoryData& memory);
  void ShowDownload();
};

// One dot for each planet of the hub; that of the one on the table is lit.
class PaginationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void SelectIndex(int index);

  std::vector<Ref<SceneObject>> onDots;
  std::vector<Ref<SceneObject>> offDots;
};

}  // namespace qv
