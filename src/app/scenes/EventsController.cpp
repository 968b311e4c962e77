/*
 * Opens the live event scene through the loading screen, logs each arrival there and derives the
 * names of event bundles.
 */
#include "app/scenes/EventsController.h"

#include "app/scenes/LoadingScreen.h"
#include "core/GameNames.h"
#include "core/log/Debug.h"
#include "platform/base/ToLower.h"
#include "platform/describe/Describe.h"

namespace qv {

void EventsController::Describe(ClassDescription& is) { is.Named("EventsController"); }

void EventsController::InitComponent() {
  // The subscription is kept in arrivals, so that WhenDisabled can end it.
  arrivals = GetWorld().onSceneLoaded.Subscribe(this, [](Scene& scene, LoadMode) {
    if (scene.name == GameNames::EVENT_SCENE) Debug::Log("WARE");
  });
}

void EventsController::GoToEventScene() { LoadingScreen::Instance()->LoadScene(GameNames::EVENT_SCENE); }

// Capital letters in the chapter do not matter: "Mars" and "mars" both give "events/mars".
std::string EventsController::BundleOf(const std::string& chapter) { return "events/" + ToLower(chapter); }

}  // namespace qv
