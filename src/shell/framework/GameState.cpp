#include "shell/framework/GameState.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"

const Named<GameState, Base> named("Quorvix.GameState");

void GameState::Back() { GameManager::Instance()->Back(*this); }

void GameState::Close() { GameManager::Instance()->ClosePopup(*this); }

void GameState::Describe(Fields& field) {
    Base::Describe(field);
    field("hasClickableBackgroundPanel", hasClickableBackgroundPanel, {.formerly = {"needBackgroundPanel"}});
    field("hasNonClickableBackground", hasNonClickableBackground);
    field.Call("Back", &GameState::Back);
}
