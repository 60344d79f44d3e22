#include "foundation/platform/PlayerStatsServiceAutoSaver.h"

#include "foundation/base/PlayerStatsService.h"
#include "runtime/scene/Scenes.h"

namespace {

void SaveSession() { ServiceLocator::Find<PlayerStatsService>().SaveCurrentSession(); }

}  // namespace

void PlayerStatsServiceAutoSaver::OnCreated() { Scenes::Keep(GetNode()); }

void PlayerStatsServiceAutoSaver::OnFocusChanged(bool focused) {
    if (!focused) SaveSession();
}

void PlayerStatsServiceAutoSaver::OnPauseChanged(bool paused) {
    if (paused) SaveSession();
}

void PlayerStatsServiceAutoSaver::OnQuit() { SaveSession(); }
