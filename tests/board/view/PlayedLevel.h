#pragma once

#include <algorithm>
#include <map>

#include "kit/Random.h"
#include "runtime/motion/Tween.h"
#include "tests/board/view/ShownLevel.h"
#include "tests/support/board/BoardDrawing.h"
#include "tests/ui/UiStage.h"

// A level that is played with a finger.
//
//     PlayedLevel game;
//     game.Play("RRG RYR");
//     game.Drag({2, 0}, Direction::Down);
class PlayedLevel : public UiStage {
  public:
    using UiStage::UiStage;

    // Plays a drawn level, with the letters of DrawnLevel.
    void Play(std::string_view drawing) { PlayForever(DrawnLevel(level.items, drawing)); }
    // Adds a goal that nobody can reach, so that the level goes on.
    void PlayForever(DrawnLevel config) {
        config.levelConfig.goals.push_back({{"Zoror3.Game.Gameplay.Tiles.ColoredBead", TileColor::Red}, 1000});
        Play(static_cast<const BoardConfig&>(config));
    }
    // Plays a board of exactly these pieces: beads R G B Y and rockets r.
    void PlayExactly(std::string_view drawing);
    void Play(const BoardConfig& config) {
        level.Play(config, Root());
        Step(2);
    }

    void Press(IntVector2 square) {
        Input::Press(0, ScreenPlaceOf(square));
        Step();
    }
    void MoveFinger(Vector2 units) {
        const Camera& camera = Root().Get<Canvas>()->SeenBy();
        Input::Move(0, Input::Position() + camera.WorldToScreen(Vector3(units)) - camera.WorldToScreen({}));
        Step();
    }
    void Tap(IntVector2 square) {
        Press(square);
        Input::Release(0, Input::Position());
        Step();
    }
    void Drag(IntVector2 square, Direction direction) {
        const Vector2 from = ScreenPlaceOf(square);
        Stage::Drag(from, (ScreenPlaceOf(square + OffsetOf(direction)) - from) * 0.8f, 4);
    }
    // Makes a possible move with the finger.
    void PlayAnyMove() {
        const auto moves = level.controller->Shared<PossibleMoves>().Find();
        ASSERT_FALSE(moves.empty());
        const PossibleMove move = moves[random.Index(moves.size())];
        const IntVector2 square = move.origin->Position();
        if (move.direction != Direction::None) return Drag(square, move.direction);
        Tap(square);
        Tap(square);
    }
    // Runs until nothing has moved for half a second. Gives up and returns false after a minute.
    bool WaitForTurn() {
        int quiet = 0;
        for (int frame = 0; frame < 60 * 60 && quiet < 30; ++frame) {
            Step();
            quiet = level.IsWaitingForMove() ? quiet + 1 : 0;
        }
        return quiet == 30;
    }

    // Expects that everything on the board has exactly one view, in the place of its model, and that no other views are
    // left.
    void ExpectAllIsShown();

    CellStack& At(IntVector2 square) const { return *level.controller->GetGameBoard().GetCellStackBoard()[square]; }
    std::string Drawing() const { return BoardDrawing::Write(level.controller->GetGameBoard()); }
    Vector2 ScreenPlaceOf(IntVector2 square) const {
        const Node& view = level.board->CellPresentersGrid()[square]->GetNode();
        return view.FindAbove<Canvas>()->SeenBy().WorldToScreen(view.WorldPosition());
    }

    // Whether the pieces of this square are moving, as in a swap.
    bool IsSliding(IntVector2 square) const { return IsMoving(ViewOf(square)); }
    Node& ViewOf(IntVector2 square) const {
        return At(square).CurrentTileStack()->GetComponent<TileStackPresenter>()->GetNode();
    }

    ShownLevel level;
    Random random{1};
};

inline void PlayedLevel::PlayExactly(std::string_view drawing) {
    static const std::map<char, std::string_view> names = {
        {'R', "BeadRed"}, {'G', "BeadGreen"}, {'B', "BeadBlue"}, {'Y', "BeadYellow"}, {'r', "Rocket"}};
    std::string squares(drawing);
    std::ranges::replace_if(squares, [](char letter) { return letter != ' '; }, '.');
    DrawnLevel config(level.items, squares);
    std::erase(squares = drawing, ' ');
    for (std::size_t i = 0; i < squares.size(); ++i)
        config.cells[i].itemsArr = {*level.items.Find(names.at(squares[i]))};
    PlayForever(std::move(config));
}

inline void PlayedLevel::ExpectAllIsShown() {
    const BoardPresenterNew& board = *level.board;
    std::size_t tiles = 0;
    std::size_t stacks = 0;
    for (CellStack& square : level.controller->GetGameBoard().leftToRightTopDownCellStackArray) {
        if (!square.HasTileStack()) continue;
        SCOPED_TRACE(testing::Message() << square.Position().x << ", " << square.Position().y);
        const TileStack& tileStack = *square.CurrentTileStack();
        const TileStackPresenter& stack = *tileStack.GetComponent<TileStackPresenter>();
        ++stacks;
        ASSERT_TRUE(stack.Shows(tileStack));
        EXPECT_EQ(stack.GetNode().Position().Flat(),
                  board.BoardDimensions().LogicalPosToPresentaionalPos(square.Position()));
        EXPECT_EQ(stack.GetNode().Scale(), Vector3(1, 1, 1));
        for (const Tile& tile : tileStack.Stack()) {
            ++tiles;
            const Ptr<TilePresenter> view = PresenterOf(tile);
            ASSERT_TRUE(view) << typeid(tile).name();
            EXPECT_TRUE(view->GetNode().IsWithin(stack.GetNode())) << typeid(tile).name();
            EXPECT_GT(view->GetNode().Scale().x, 0.6f) << typeid(tile).name();  // idle movements may shrink it a little
        }
    }
    EXPECT_EQ(board.GetNode().FindAll<TileStackPresenter>().size(), stacks);
    EXPECT_EQ(board.GetNode().FindAll<TilePresenter>().size(), tiles);
}
