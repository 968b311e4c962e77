/*
 * Finds goal pictures by name and fills in a popup's goal item. Counts are first turned into text
 * and a completed flag, which the second Configure then displays.
 */
#include "screens/level/goals/GoalUIItem.h"

#include "app/atlases/AtlasLoader.h"
#include "levelflow/score/ScoreSystem.h"
#include "platform/describe/Describe.h"
#include "platform/draw/Sprite.h"
#include "platform/interface/Image.h"
#include "platform/interface/Label.h"

namespace qv {

const Sprite* FindPictureOf(const std::string& name) {
  if (name.empty()) return nullptr;
  // Checked before the atlas, because this name stands for a score and not for a sprite of that
  // name.
  if (name == SCORE_GOAL_PICTURE) return Resources::All().Find<Sprite>("icons/points");
  const Sprite* known = AtlasLoader::Active().GetSpriteFromAtlas(name);
  return known ? known : Resources::All().Find<Sprite>(name);
}

void GoalUIItem::Describe(ClassDescription& is) {
  is.Named("GoalUIItem");
  is.Field("image", &GoalUIItem::image);
  is.Field("countRichText", &GoalUIItem::countRichText);
  is.Field("completedImage", &GoalUIItem::completedImage);
  is.Field("notCompletedImage", &GoalUIItem::notCompletedImage);
}

void GoalUIItem::Configure(const Sprite* sprite, int currentCount, int targetCount, bool remainCount) {
  // With 18 left of 30, this gives 12 and the text "12/30". The result isn't limited, so a count
  // above the target would give a negative number here.
  const int done = remainCount ? targetCount - currentCount : currentCount;
  Configure(sprite, ScoreSystem::FormatScore(done) + "/" + ScoreSystem::FormatScore(targetCount),
            done >= targetCount);
}

void GoalUIItem::Configure(const Sprite* sprite, const std::string& text, bool completed) {
  // A null sprite clears the picture, whereas GoalFrame::SetImage keeps the old one.
  if (image) image->sprite = sprite;
  if (countRichText) countRichText->text = text;
  if (completedImage) completedImage->SetActive(completed);
  if (notCompletedImage) notCompletedImage->SetActive(!completed);
}

}  // namespace qv
