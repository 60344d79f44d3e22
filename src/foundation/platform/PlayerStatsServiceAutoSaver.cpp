/*
 * Saves the current session when the game loses focus, is paused or quits; coming back saves
 * nothing. If both a loss of focus and a pause are reported, it saves twice.
 */
#include "foundation/platform/PlayerStatsServiceAutoSaver.h"

#include "foundation/base/PlayerStatsService.h"
#include "kit/Type.h"
#include "runtime/scene/Scenes.h"

const Named<PlayerStatsServiceAutoSaver, Script> named("PlayerStatsServiceAutoSaver");

namespace {

void SaveSession() { ServiceLocator::Find<PlayerStatsService>().SaveCurrentSession(); }

}  // namespace

// Keeps the node when scenes change, so that these events still reach it.
void PlayerStatsServiceAutoSaver::OnCreated() { Scenes::Keep(GetNode()); }

void PlayerStatsServiceAutoSaver::OnFocusChanged(bool focused) {
    if (!focused) SaveSession();
}

void PlayerStatsServiceAutoSaver::OnPauseChanged(bool paused) {
    if (paused) SaveSession();
}

void PlayerStatsServiceAutoSaver::OnQuit() { SaveSession(); }
