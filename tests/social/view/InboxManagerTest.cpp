#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "foundation/base/Provided.h"
#include "social/view/InboxManager.h"
#include "tests/ui/UiStage.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct InboxManagerTest : testing::Test, Living {
    void Put(const std::string& id, int order) {
        inbox.RegisterInboxElement(id, order, "Moldes/parts/NewsBadge",
                                   {*this, [id](Node& element) { element.SetName(id); }});
    }
    std::vector<std::string> Shown() {
        inbox.TryForceUpdateInboxTabPresenter();
        std::vector<std::string> names;
        for (const Node& element : Scenes::FindNode("elementsContainer")->Children()) names.push_back(element.Name());
        EXPECT_EQ(Scenes::FindNode("emptyModeVisual")->IsActive(), names.empty());
        return names;
    }

    UiStage stage;
    Provided<TasksPopupPages> pages;
    InboxManager inbox;
};

TEST_F(InboxManagerTest, ShowsElementsInTheirOrder) {
    inbox.TryForceUpdateInboxTabPresenter();  // the inbox has no tab yet
    Put("Gift_1", 1);
    Put("Life", 0);
    Put("Gift_2", 1);
    EXPECT_ANY_THROW(Put("Life", 5));
    stage.Open<InboxTab>("Moldes/inbox/InboxPage")->OnPageOpened();
    EXPECT_THAT(Shown(), ElementsAre("Life", "Gift_1", "Gift_2"));

    inbox.UnRegisterInboxElementByMatchingWildcardPattern("gift_*");
    inbox.UnRegisterInboxElementByMatchingWildcardPattern("Gift_?2");
    inbox.UnRegisterInboxElement("Unknown");
    EXPECT_THAT(Shown(), ElementsAre("Life", "Gift_1", "Gift_2"));
    inbox.UnRegisterInboxElementByMatchingWildcardPattern("Gift_*");
    EXPECT_THAT(Shown(), ElementsAre("Life"));
    inbox.UnRegisterInboxElement("Life");
    EXPECT_THAT(Shown(), IsEmpty());
}

}  // namespace
