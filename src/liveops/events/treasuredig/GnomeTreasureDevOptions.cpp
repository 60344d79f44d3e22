/*
 * Adds development options that change the running treasure dig: its progress, pickaxes, variant
 * and step. They all go through Change, which passes the dig of the running event to a function
 * and then updates the lobby. The functions take the dig as const, so the Debug methods called
 * here have to be const too.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/treasuredig/GnomeTreasureEventController.h"
#include "liveops/events/treasuredig/State_GnomeTreasureLobby.h"

namespace TreasureDig {

namespace {

void Change(const std::function<void(const GnomeTreasureMainHandler&)>& change) {
    WithRunning<GnomeTreasureEventController>([&](const GnomeTreasureEventController& event) {
        change(event.dig);
        // This comes after the change, so that the lobby draws the new state. Without an open
        // lobby the change is still made.
        if (const Ptr<State_GnomeTreasureLobby> lobby = event.Lobby()) lobby->UpdateView();
    });
}

void Reset() { Change(&GnomeTreasureMainHandler::Debug_Reset); }
void SetPickaxe(int count) {
    Change([count](const GnomeTreasureMainHandler& dig) { dig.Debug_SetPickaxeCount(count); });
}
void SelectVariant(int index) {
    Change([index](const GnomeTreasureMainHandler& dig) { dig.Debug_SelectVariant(index); });
}
void SetStep(int index) {
    Change([index](const GnomeTreasureMainHandler& dig) { dig.Debug_SetCurrentStep(index); });
}

class GnomeTreasureDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Gnome Treasure", 40);
        option("Reset", Reset);
        option("Set Pickaxe", SetPickaxe, "count");
        option("Select Variant", SelectVariant, "index");
        option("Set Step", SetStep, "index");
    }
};

const Named<GnomeTreasureDevOptions, DevelopmentOptionsDefinition> named("GnomeTreasureDevOptions");

}  // namespace

}  // namespace TreasureDig
