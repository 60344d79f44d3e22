/*
 * Follows a map item look that has to be downloaded, from choosing it to seeing it. SlowAssets
 * keeps the callback of a fetch until the test calls it, so the time before, during and after the
 * download can be examined separately. The fixture registers the look, restarts the stage and
 * opens the map, after which item 40 offers it at index 2.
 */
#include "foundation/base/SequentialSortedTaskChain.h"
#include "foundation/platform/BrisquelFetchableService.h"
#include "foundation/platform/FetchableAssets.h"
#include "map/items/MapItem_Element_FetchableLoader.h"
#include "map/preview/MapItemsPreviewController.h"
#include "tests/map/MapStage.h"
#include "tests/support/ExpectedErrors.h"

namespace {

// A server that answers when the test says so.
struct SlowAssets : FetchableAssets {
    void UpdateCatalogue(Delegate<bool>) override {}
    // Only the latest callback is kept; a second fetch replaces the one before.
    void Fetch(std::string_view, Delegate<bool> onDone) override { answer = std::move(onDone); }
    Delegate<bool> answer;
};

struct FetchableMapItemTest : testing::Test {
    FetchableMapItemTest() {
        const FetchableMapItemElementData look{"test", 40, "ui/gift", "../tests/map/assets/Element"};
        stage.maps->items->FetchableElements().RegisterUserSelectFetchableElement(look);
        // The repeated registration is deliberate: the item must still count 3 looks, not 4.
        stage.maps->items->FetchableElements().RegisterUserSelectFetchableElement(look);
        stage.Restart();  // the map reads its items again
        stage.Open("test");
    }
    bool IsBoxSeen() { return Scenes::FindNode("loaderPresentationObject")->IsActiveInTree(); }

    MapStage stage;
    SlowAssets assets;
    // Built after assets, which it is given, and destroyed before it. The constructor's body runs
    // with the service already provided.
    Provided<BrisquelFetchableService> service{assets};
    Waiting waiting;
};

}  // namespace

TEST_F(FetchableMapItemTest, ShowsABoxWhileALookIsDownloading) {
    MapItem_UserSelect& item = stage.Select(40);
    EXPECT_EQ(item.TotalItems(), 3) << "look that is already known is not added again";
    item.ShowElement(2, Changing::Animated, waiting.Call());
    EXPECT_EQ(waiting.calls, 1) << "callback does not wait for the download";
    // The box comes with a delay: absent right after the choice, visible 0.3 seconds later.
    EXPECT_FALSE(IsBoxSeen());
    stage.Run(0.3f);
    EXPECT_TRUE(IsBoxSeen());
    assets.answer(true);
    EXPECT_EQ(stage.Shown("dynamic"), "FetchableLoader");
    stage.Run(2);
    EXPECT_EQ(stage.Shown("dynamic"), "FetchableLoader Element");
    EXPECT_FALSE(IsBoxSeen());
    item.ShowElement(2, Changing::Animated, waiting.Call());
    // The answer comes before any step is run, so the box gets no time to appear.
    assets.answer(true);
    stage.Run(0.2f);
    EXPECT_FALSE(IsBoxSeen()) << "downloaded look appears at once";
    EXPECT_EQ(waiting.calls, 2);
}

TEST_F(FetchableMapItemTest, BoxDisappearsWhenTheDownloadFails) {
    ExpectError("Failed to load fetchable element");
    stage.Select(40).ShowElement(2, Changing::Animated, waiting.Call());
    stage.Run(0.5f);
    assets.answer(false);
    stage.Run(1);
    EXPECT_FALSE(IsBoxSeen());
    // The callback was already made when the look was chosen; the failure must not call it again.
    EXPECT_EQ(waiting.calls, 1);
}
