#include <gtest/gtest.h>

#include "tests/board/view/PlayedLevel.h"

TEST(BoardPresenterTest, ShowsALevel) {
    PlayedLevel game(Stage::Show::Pictures);
    game.Play(DrawnLevel(game.items,
                         "......... .iii..... .ccc..... ......... ...xxx... ...ooo... ..ggg.... ....n.... ........."));
    game.SavePicture("board");
}
