#include "devtools/gameplay/GameplayDevOptions.h"
#include "economy/GameProfiler.h"
#include "editor/view/LevelEditorState.h"

namespace {

// The level that the commands for levels play next.
void OpenLevelEditor() {
    GameProfiler& profile = ServiceLocator::Find<GameProfiler>();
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
