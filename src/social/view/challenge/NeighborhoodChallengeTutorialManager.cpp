/*
 * Starts the lobby's tutorials from authored settings, at most once by itself in each run.
 */
#include "social/view/challenge/NeighborhoodChallengeTutorialManager.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

namespace {

struct NeighborhoodChallengeTutorials : ExternalTutorialSettings {};

const Named<SettingsConfigurer<NeighborhoodChallengeTutorials>, AuthoredConfiguration> named(
    "NeighborhoodChallengeTutorialManagerConfigurer");

}  // namespace

NeighborhoodChallengeTutorialManager::NeighborhoodChallengeTutorialManager()
    : tutorials(Authored<NeighborhoodChallengeTutorials>()) {}

void NeighborhoodChallengeTutorialManager::OnBoardShown() {
    // The flag is set by the first call whatever TryStartTutorials does, so a later board doesn't
    // try again; Replay ignores the flag.
    if (!std::exchange(isBoardKnown, true)) tutorials.TryStartTutorials();
}
