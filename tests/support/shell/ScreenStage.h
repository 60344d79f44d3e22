#pragma once

#include "foundation/platform/DeviceService.h"
#include "kit/Type.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/Localization.h"
#include "tests/support/TestServices.h"
#include "tests/support/runtime/FakeDevice.h"
#include "tests/support/runtime/Stage.h"

// A stage on which screens and popups can open, with the game's texts in English or Persian.
//
//     ScreenStage stage(ScreenStage::Show::Pictures);
//     stage.manager->OpenPopup<Popup_ConfirmBox>()->Setup(texts, onResult);
//     stage.SavePicture("confirm-box");
class ScreenStage : public TestServices, public Stage {
  public:
    explicit ScreenStage(Show show = Show::Nothing) : Stage(show) {
        ServiceLocator::Replace<LocalizationService>(localization);
        ServiceLocator::Register(device);
        manager = Template::Find("Moldes/GameManager")->Place<GameManager>(Scenes::Current()).Get();
    }

    DeviceService<FakeDevice> device;
    Localization localization;
    Ref<GameManager> manager;
};
