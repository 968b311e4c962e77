#pragma once

namespace qv {

// Registers the step "follow", with which a scripted player does what a tutorial shows.
void RegisterTutorialSteps();

}  // namespace qv
