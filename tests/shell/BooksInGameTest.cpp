/*
 * Opens the three kinds of books that come with the game, a newspaper, a diary and poems, and
 * checks that each shows its story first and leads back to the menu. OpensAfterItsStory does the
 * work for all of them: it loads the book, hands it to the live ops manager as a running event,
 * passes through a level and clicks on until the book's own popup is open.
 */
#include "liveops/core/BrisquelLiveOpsManager.h"
#include "liveops/events/booklet/BookletEventController.h"
#include "liveops/events/booklet/Popup_BookletIntro.h"
#include "liveops/events/booklet/Popup_DiaryMain.h"
#include "liveops/events/booklet/Popup_FaleDoravel.h"
#include "liveops/events/booklet/Popup_NewspaperMain.h"
#include "map/story/Popup_DialogueBox.h"
#include "tests/support/shell/PlayedGame.h"

namespace {

using namespace Booklet;

// Matches the shape of a book's file, with the event's data under one key. The pointer lets the
// data be moved out and given to the manager.
template <class Data>
struct LocalBook {
    void Describe(Fields& field) { field("metaData", *data); }

    std::unique_ptr<Data> data = std::make_unique<Data>();
};

struct BooksInGameTest : PlayedGame {
    // Plays the book that players without a server get, from its story until the menu is back.
    template <class Data, class Popup>
    void OpensAfterItsStory(const char* book) {
        std::unique_ptr<Data> data = std::move(Load<LocalBook<Data>>(book)->data);
        data->stage = EventLifeTimeStage::Activated;
        // Stage and end are set before the manager gets the book, so it arrives as an event with
        // about 28 hours left.
        data->endTime = NowTimeUnix() + 100000;
        ServiceLocator::Find<BrisquelLiveOpsManager>().Follow(std::move(data), {});
        StartLevel();
        game->Tap("leaveButton");
        game->Run(0.5f);
        game->Tap("cancelButton");
        int lines = 0;
        const auto listen = [this, &lines] {
            LeavesTasks();
            if (IsOpen<Popup_BookletIntro>()) {
                game->Run(0.5f);
                game->Tap("startButton");
            }
            if (IsOpen<Popup_DialogueBox>()) {
                game->Tap("tapArea");
                ++lines;
            }
            game->Run(0.3f);
            return IsOpen<Popup>();
        };
        EXPECT_TRUE(game->RunUntil(listen, 20)) << book;
        // More than two lines must have been tapped away, so a book that opens without its story
        // fails.
        EXPECT_GT(lines, 2) << book;
        game->Run(1);
        game->Tap("closeButton");
        EXPECT_TRUE(game->RunUntil([this] { return IsInMenu(); }, 10)) << book;
    }
};

TEST_F(BooksInGameTest, ANewspaperOpensAfterItsStory) {
    OpensAfterItsStory<NewspaperEventMetaData, Popup_NewspaperMain>("liveops/local/Newspaper");
}
TEST_F(BooksInGameTest, ADiaryOpensAfterItsStory) {
    OpensAfterItsStory<DiaryEventMetaData, Popup_DiaryMain>("liveops/local/Diary");
}
TEST_F(BooksInGameTest, PoemsOpenAfterTheirStory) {
    OpensAfterItsStory<FaleDoravelEventMetaData, Popup_FaleDoravel>("liveops/local/Poems");
}

}  // namespace
