#include "shell/framework/GameState.h"

#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"

void GameState::Back() { GameManager::Instance()->Back(*this); }

void GameState::Close() { GameManager::Instance()->ClosePopup(*this); }

void GameState::Describe(Fields& field) {
    Base::Describe(field);
    field("hasClickableBackgroundPanel", hasClickableBackgroundPanel, {.formerly = {"needBackgroundPanel"}});
    field("hasNonClickableBackground", hasNonClickableBackground);
}
