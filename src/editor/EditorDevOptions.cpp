#include "devtools/gameplay/GameplayDevOptions.h"
#include "economy/GameProfiler.h"
#include "editor/view/LevelEditorState.h"

namespace {

// Opens the player's current level. The other commands for levels use the same one.
void OpenLevelEditor() {
    GameProfiler& profile = Profile();
    GameplayDevOptions::SetLevel(profile.LastUnlockedLevel());
    LevelEditorState::OpenLevel(profile.LastUnlockedLevel());
}

class EditorDevOptions : public DevelopmentOptionsDefinition {
    void Describe(DevOptions& option) override {
        option.Group("Editor", 6);
        option("Level Editor", OpenLevelEditor).Closes().In(DevOptionColor::Cyan);
    }
};

const Named<EditorDevOptions, DevelopmentOptionsDefinition> named("EditorDevOptions");

}  // namespace
