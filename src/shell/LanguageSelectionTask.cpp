#include "shell/LanguageSelectionTask.h"

#include "foundation/base/LocalizationService.h"
#include "runtime/interface/Canvas.h"
#include "runtime/scene/Scenes.h"
#include "runtime/templates/Template.h"
#include "shell/framework/MusicManager.h"
#include "ui/PresentationElementActivation.h"
#include "ui/language/Popup_LanguageSelection.h"

namespace {

constexpr std::string_view MoldePath = "Moldes/UI/Popup_LanguageSelection_withoutManager";

bool MayChoose() {
    return ServiceLocator::Find<PresentationElementActivationStateCenter>().IsActive(
        PresentationElement::LanguageSelection);
}

Ptr<Popup_LanguageSelection> OpenLanguageSelectionPopup() {
    const Ptr<const Template> popup = Template::Find(MoldePath);
    return popup ? popup->Place<Popup_LanguageSelection>(Scenes::Current().Find<Canvas>()->GetNode()) : nullptr;
}

}  // namespace

void LanguageSelectionTask::InternalExecute(Delegate<> onComplete, Delegate<> onAbort) {
    if (!isFirstOpen || !MayChoose()) return onComplete();
    SetGameLanguageAsSystemLanguage("en");
    if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->StartSceneMusic(MapMusic);
    if (const Ptr<Popup_LanguageSelection> popup = OpenLanguageSelectionPopup())
        popup->SetupForStart(std::move(onComplete));
    else
        onAbort();
}
