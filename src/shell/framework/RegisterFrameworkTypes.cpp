#include "shell/framework/RegisterFrameworkTypes.h"

#include "kit/Type.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/LocalText.h"
#include "shell/framework/MusicManager.h"
#include "shell/framework/PopupBackgroundPanel.h"
#include "shell/framework/PopupQueue.h"

void RegisterFrameworkTypes(Types& types) {
    types.Add<GameManager, Base>("Quorvix.GameManager");
    types.Add<GameState, Base>("Quorvix.GameState");
    types.Add<PopupBackgroundPanel, Script>("Quorvix.PopupBackgroundPanel");
    types.Add<PopupQueue, Base>("Quorvix.PopupQueue");
    types.Add<LocalText, Text>("Quorvix.LocalText");
    types.Add<MusicManager, Base>("MusicManager");
    types.Add<MusicManagerConfigurer, AuthoredConfiguration>("MusicManagerConfigurer");
}
