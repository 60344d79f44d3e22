/*
 * Adds debugging options for two booklet events to the development menu. Each option calls a free
 * function, which passes the work to the event's controller through WithRunning(). No state is
 * kept here: the step to count from is read from the controller at each call.
 */
#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "foundation/base/DebugPro.h"
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/booklet/FaleDoravelEventController.h"
#include "liveops/events/booklet/NewspaperEventController.h"
#include "liveops/events/booklet/Popup_NewspaperMain.h"
#include "shell/framework/GameManager.h"

namespace Booklet {

namespace {

using Poems = FaleDoravelEventController;

struct NewspaperLiveOpsLogTag : LogTag {};
const Named<NewspaperLiveOpsLogTag, LogTag> namedTag("Zoror3.LiveOps.Booklet.Newspaper.NewspaperLiveOpsLogTag");

// Works only while the newspaper's main popup is open. Otherwise nothing is bought, and an error
// is logged under the newspaper's own tag.
void BuyNewspaper() {
    WithRunning<NewspaperEventController>([](NewspaperEventController& newspaper) {
        if (GameManager::Instance()->GetPopup<Popup_NewspaperMain>())
            newspaper.Debug_BuyNewsPaper();
        else
            DebugPro::LogError<NewspaperLiveOpsLogTag>("Can not buy Newspaper. The Popup needs to be opened first!");
    });
}

// Counts from the step visited last: if that is 4, the option for the next one asks for 5 and the
// one for the previous asks for 3.
void TurnPages(int steps) {
    WithRunning<Poems>([steps](Poems& poems) { poems.Debug_ChangeStepTo(poems.LastVisitedStep() + steps); });
}

void ShowStep(int step) {
    WithRunning<Poems>([step](Poems& poems) { poems.Debug_ChangeStepTo(step); });
}

void ShowRandomStep() {
    WithRunning<Poems>([](Poems& poems) { poems.Debug_ChangeStepToRandomOne(); });
}

class NewspaperDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Newspaper", 34);
        option("Buy Newspaper", BuyNewspaper);
    }
};

class FaleDoravelDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Fale Doravel", 34);
        option("Random Fale Doravel", ShowRandomStep).Closes();
        option("Next Fale Doravel", [] { TurnPages(+1); }).Closes();
        option("Previous Fale Doravel", [] { TurnPages(-1); }).Closes();
        // The only option here with a parameter: the number given as stepIndex becomes the
        // argument of ShowStep().
        option("Custom Step Fale Doravel", ShowStep, "stepIndex").Closes();
    }
};

const Named<NewspaperDevOptions, DevelopmentOptionsDefinition> newspaperNamed("NewspaperDevOptions");
const Named<FaleDoravelDevOptions, DevelopmentOptionsDefinition> poemsNamed("FaleDoravelDevOptions");

}  // namespace

}  // namespace Booklet
