#pragma once

#include "runtime/interface/Image.h"
#include "tests/support/shell/ScreenStage.h"
#include "ui/transitions/PopupTransitionEffectController.h"

// A stage with the game's popups and their transitions.
class UiStage : public ScreenStage {
  public:
    explicit UiStage(Show show = Show::Nothing) : ScreenStage(show), transitions(*manager) {
        Image& meadow = Root().AddChild("meadow").AddScript<Image>();
        meadow.SetColor(Color::FromBytes(0x7fc46bff));
        meadow.GetNode().Stretch();
    }

    // Saves pictures in both languages: build/pictures/<name>-en.png and -fa.png.
    template <class Open>
    void SavePictures(const std::string& name, Open open) {
        for (const char* language : {"en", "fa"}) {
            localization.SetCurrentLanguageCode(language);
            open();
            for (int i = 0; i < 5; ++i) GetRuntime().Step(0.1f);
            SavePicture(name + "-" + language);
            manager->ClosePopup(true);
            Step();
        }
    }

    PopupTransitionEffectController transitions;
};
