/*
 * Gathers the ropes of all tied balloons under one shared node. Setup takes the board from the
 * game state and hands it to Arrange, which can also be called with a board directly. The tied
 * tiles need their presenters by then, as each rope is moved through its presenter.
 */
#include "board/view/ports/BalloonRopePresentationHandler.h"

#include "board/engine/QueryUtilities.h"
#include "board/model/kinds/Balloon.h"
#include "board/view/pieces/BalloonTiedTilePresenter.h"
#include "board/view/screen/GameplayState.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BalloonRopePresentationHandler, Base> named(
    "Zoror3.Presentation.Gameplay.LogicPresentationHandlers.BalloonRopePresentationHandler");

void BalloonRopePresentationHandler::Setup(GameplayState& gameState) { Arrange(gameState.Controller().GetGameBoard()); }

void BalloonRopePresentationHandler::Arrange(const GameBoard& board) {
    for (const Ptr<BalloonTiedTile> tied :
         QueryUtilities::ExtractTiles<BalloonTiedTile>(board.leftToRightTopDownCellStackArray))
        As<BalloonTiedTilePresenter>(PresenterOf(*tied))->SetRopeParent(*balloonRopesParent);
}

void BalloonRopePresentationHandler::Describe(Fields& field) {
    Base::Describe(field);
    field("balloonRopesParent", balloonRopesParent);
}
