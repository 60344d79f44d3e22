#pragma once

#include <string>
#include <vector>

#include "foundation/base/PersistentTypes.h"
#include "shell/framework/GameState.h"
#include "ui/TextAdapter.h"
#include "ui/menu/MenuTask.h"

struct ChangeLog {
    int appBundleVersion = 0;
    std::string changeLog;  // a term

    void Describe(Fields& field);
};
struct UpdateWelcomeSettings {
    int updateCoinRewardCount = 0;
    std::vector<ChangeLog> changeLogs;  // the last one is shown

    void Describe(Fields& field);
};

// Says what is new in a version that the player has just installed, and gives some coins for it. It must be created
// while the game still knows that it is opened for the first time, as new players get no such message.
class UpdateWelcomeController : public virtual Service {
  public:
    UpdateWelcomeController();
    void OpenUpdateWelcomePopup(MenuTurn turn);

  private:
    bool ShouldOpenUpdateWelcome() const;
    void ClaimUpdateReward(MenuTurn turn);

    const UpdateWelcomeSettings settings;
    const int currentVersion;
    const bool isFirstOpen;
    const PersistentInt lastCheckedVersion{"UpdateWelcomeLastVersionKey"};
    MenuTask task;
};

class Popup_UpdateWelcome : public GameState {
  public:
    void Setup(std::string_view changeLog, int coinCount, Delegate<> newOnClaim);

    void ClaimUpdateReward();
    void Back() override {}

    ScreenPlace ReportedAs() const override { return {.port = {"Misc", "UpdateWelcome"}}; }
    void Describe(Fields& field) override;

  private:
    Ref<TextAdapter> changeLogText;
    Ref<TextAdapter> coinCountText;
    Delegate<> onClaim;
};
