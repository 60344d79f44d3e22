#include <fmt/format.h>
#include <gmock/gmock.h>

#include "devtools/options/DevelopmentOptionsDefinition.h"
#include "liveops/events/minimission/MiniMissionEventController.h"
#include "liveops/events/minimission/Popup_MiniMissionBase.h"
#include "tests/support/liveops/EventPictures.h"
#include "tests/support/liveops/LiveOpsStage.h"
#include "ui/tutorial/TutorialManager.h"

namespace {

using namespace MiniMissions;
using enum EventLifeTimeStage;

// A player who has seen the story and the tutorials.
template <class Controller>
struct PopupStage : LiveOpsStage {
    explicit PopupStage(KeyValueStore& owned, Show show = Show::Nothing, const std::string& event = AsServed(Controller::GeneralName))
        : LiveOpsStage(owned, show) {
        TutorialManager& tutorials = manager->GetNode().AddChild("tutorials").AddScript<TutorialManager>();
        for (const int known : {141, 142}) tutorials.SetTutorialShowed(known);
        PersistentBool(fmt::format("{0}_{0}_r1_Is_Intro_Shown", Controller::GeneralName)).Set(true);
        Answer(Activated, event);
        OpenMainMenu();
    }
    Controller& Event() { return *liveOps.template Find<Controller>(); }
    void Fill(std::initializer_list<int> missions) {
        for (const int mission : missions)
            DevOptions::Run(Controller::GeneralName, "Fill Mission", {std::to_string(mission)});
    }
};

template <class Controller>
void SavePictures(const std::string& name) {
    MemoryStore store;
    PopupStage<Controller> stage(store, Stage::Show::Pictures);
    EventPictures pictures(stage);
    for (const char* language : {"en", "fa"}) {
        stage.localization.SetCurrentLanguageCode(language);
        stage.Event().OpenPopup({});
        stage.Run(2);
        pictures.Save(fmt::format("{}-{}", name, language));
        stage.manager->ClosePopup(true);
        stage.Step();
    }
}

TEST(MiniMissionPopupTest, Pictures) {
    SavePictures<InspectorEventController>("inspector");
    SavePictures<CapsuleEventController>("capsule");
}

}  // namespace
