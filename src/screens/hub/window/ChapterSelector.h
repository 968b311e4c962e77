#pragma once

#include <string>
#include <vector>

#include "platform/object/Component.h"

namespace qv {

class Bar;
class Label;
struct BrivoMemoryData;

// Shows the planet selected at the hub's table: its name, its progress or why it is locked, and its download.
// The button that enters the planet appears once everything has been downloaded.
class ChapterSelector : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;

  void UpdateSelection();
  void SetArrows(bool shown);

  // Returns "35% complete" for 0.35.
  static std::string GetPercentageCompletedFormated(float ratio);

  Ref<Label> brivoName;
  Ref<Label> brivoDescription;
  std::vector<Ref<SceneObject>> selectorArrows;
  Ref<SceneObject> goButton;
  Ref<SceneObject> fairButton;  // only active if the planet has an event and its bundle is downloaded

  Ref<SceneObject> lockedGraphic;
  Ref<SceneObject> commingSoon;  // contains lockedChapterMessage
  Ref<Label> lockedChapterMessage;
  std::string lockedChapterInfoText;  // localisation key of a text that names the previous planet

  Ref<Label> mapPercentageText;
  Ref<Bar> mapPercentageBar;

  Ref<SceneObject> progressBarGo;
  Ref<Bar> progressBar;
  Ref<Label> progressBarText;
  Ref<SceneObject> retryButton;  // replaces the progress bar if a download has failed

 private:
  void ShowLock(const BrivoMemoryData& memory);
  void ShowDownload();
};

// One dot for each planet in the hub. The dot of the selected planet is lit.
class PaginationController : public Component {
 public:
  static void Describe(ClassDescription& is);

  void WhenCreated() override;
  void SelectIndex(int index);

  std::vector<Ref<SceneObject>> onDots;
  std::vector<Ref<SceneObject>> offDots;
};

}  // namespace qv
