/*
 * Makes a counter from a template, lets it follow a character's model and fades it in and out.
 * Create has to succeed first: without a counter, Block and Remove do nothing. After Remove,
 * Create can make a new one.
 */
#include "characters/lists/ActionCounter.h"

#include "characters/lists/Character.h"
#include "characters/lists/CharacterAnimator.h"
#include "levelflow/counters/CounterPanelHost.h"
#include "platform/base/Log.h"
#include "platform/interface/Graphic.h"
#include "ui/widgets/UICounter.h"

namespace qv {

void ActionCounter::Create(const std::string& templateName, CharacterAnimator& model) {
  CounterPanelHost* host = CounterPanelHost::Current();
  if (!host || counter) return;
  const SceneObject* look = Character::TemplateNamed(templateName.empty() ? defaultUI : templateName);
  if (!look) return;
  if (!look->Find<UICounter>()) return LogError("\"{}\" has no UICounter component", templateName);
  counter = host->CreateNewUICounter(*look->Find<UICounter>());
  counter->SetTransformToFollow(model.UITransform ? model.UITransform.Get() : &model.Object());
  // With zero alpha on each graphic in its tree, the counter is invisible until something fades it
  // in.
  for (Graphic* drawing : counter->Object().FindAllInTree<Graphic>()) drawing->color.a = 0;
}

void ActionCounter::Block(bool isBlocked) {
  if (!counter) return;
  if (isBlocked)
    counter->FadeOut();
  else
    counter->FadeIn();
  counter->Block(isBlocked);
}

void ActionCounter::Remove() {
  if (!counter) return;
  counter->FadeOut();
  // The object lives on until the fade is over, while this class forgets it at once.
  counter->Object().DestroyAfter(counter->fadeTime);
  counter = nullptr;
}

}  // namespace qv
