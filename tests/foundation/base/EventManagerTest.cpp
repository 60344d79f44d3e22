#include <gmock/gmock.h>
#include <memory>
#include <optional>
#include <stdexcept>
#include <vector>

#include "foundation/base/BasicEventManager.h"
#include "tests/support/ExpectedErrors.h"

namespace {

using testing::ElementsAre;

struct Moved : GameEvent {
    explicit Moved(int to) : to(to) {}
    int to;
};

struct Listener : EventListener {
    std::vector<int> heard;
    std::function<void()> react;
    void OnEvent(const GameEvent& event, Ptr<Living>) override {
        heard.push_back(As<Moved>(event)->to);
        if (react) react();
    }
};

TEST(EventManager, ListenersCanBeAddedAndRemovedDuringAnEvent) {
    BasicEventManager events;
    events.Propagate(Moved(0));
    Listener leaves, last, joins;
    std::optional<Listener> dies(std::in_place);
    for (Listener* listener : {&leaves, &leaves, &*dies, &last}) events.Register(*listener);
    leaves.react = [&] {
        events.UnRegister(leaves);
        events.UnRegister(last);
        events.Register(joins);
        dies.reset();
    };
    events.Propagate(Moved(1));
    EXPECT_THAT(leaves.heard, ElementsAre(1));
    EXPECT_THAT(last.heard, ElementsAre(1)) << "listener removed during an event still gets that event";
    EXPECT_THAT(joins.heard, ElementsAre());
    events.Propagate(Moved(2));
    EXPECT_THAT(leaves.heard, ElementsAre(1));
    EXPECT_THAT(last.heard, ElementsAre(1));
    EXPECT_THAT(joins.heard, ElementsAre(2));
}

TEST(EventManager, OtherListenersGetTheEventAfterOneFails) {
    BasicEventManager events;
    Listener fails, next;
    events.Register(fails);
    events.Register(next);
    fails.react = [] { throw std::runtime_error("no such cell"); };
    ExpectError("Moved to ");
    ExpectError("no such cell");
    events.Propagate(Moved(1));
    events.Propagate(Moved(2));
    EXPECT_THAT(next.heard, ElementsAre(1, 2));
}

}  // namespace
