/*
 * Checks that a signal calls the right listeners while listeners are added, removed or destroyed,
 * even in the middle of a raise. Listeners record the values they hear, so the lists show who was
 * called and in which raise. A listener leaves by Remove, by its Connection ending, or by its own
 * life ending.
 */
#include <gmock/gmock.h>
#include <memory>
#include <vector>

#include "kit/As.h"
#include "kit/Signal.h"

namespace {

using testing::ElementsAre;

struct Listener : virtual Living {
    std::vector<int> heard;
    void Hear(int value) { heard.push_back(value); }
    // Ends the life but keeps the object, so heard can still be read afterwards.
    void End() { EndLife(); }
};

TEST(Signal, StopsCallingRemovedOrDestroyedListeners) {
    Signal<int> signal;
    Listener kept, removed, ended;
    auto leaving = std::make_unique<Listener>();
    signal.Add({kept, &Listener::Hear});
    signal.Add({removed, &Listener::Hear});
    signal.Add({ended, &Listener::Hear});
    signal.Add({*leaving, &Listener::Hear});
    {
        Connection connection = signal.Connect(kept, &Listener::Hear);
        signal.Raise(1);
    }
    signal.Remove({removed, &Listener::Hear});
    leaving.reset();
    ended.End();
    signal.Raise(2);
    // Raise(1) reaches kept twice, once through Add and once through the connection. That
    // connection ends with its scope, so Raise(2) reaches it once.
    EXPECT_THAT(kept.heard, ElementsAre(1, 1, 2));
    EXPECT_THAT(removed.heard, ElementsAre(1));
    EXPECT_THAT(ended.heard, ElementsAre(1));
}

TEST(Signal, ListenersCanBeAddedAndRemovedDuringARaise) {
    Signal<int> signal;
    Listener first, leaves, joins;
    Connection leaving;
    bool changed = false;
    signal.Add({first, [&](int value) {
                    first.Hear(value);
                    // Only the first call changes the listeners. The one disconnected here has not
                    // had its turn yet and must not hear 1, and the 20 added ones wait for the
                    // next raise.
                    if (std::exchange(changed, true)) return;
                    leaving.Disconnect();
                    for (int i = 0; i < 20; ++i) signal.Add({joins, &Listener::Hear});
                }});
    leaving = signal.Connect(leaves, &Listener::Hear);
    signal.Raise(1);
    EXPECT_TRUE(leaves.heard.empty());
    EXPECT_TRUE(joins.heard.empty());
    signal.Raise(2);
    EXPECT_EQ(joins.heard.size(), 20u);
    EXPECT_THAT(first.heard, ElementsAre(1, 2));
}

TEST(Signal, CapturesMayAddListenersWhileBeingDestroyed) {
    Signal<int> signal;
    Listener joins, ends;
    const auto holding = [&] {
        const auto join = [&](void*) {
            for (int i = 0; i < 20; ++i) signal.Add({joins, &Listener::Hear});
        };
        // A shared pointer runs its deleter even when it holds null, so destroying the last copy
        // of this capture adds 20 listeners.
        return [held = std::shared_ptr<void>(nullptr, join)](int) {};
    };
    Connection leaving = signal.Connect(joins, holding());
    signal.Add({ends, holding()});
    signal.Add({joins, &Listener::Hear});
    leaving.Disconnect();
    ends.End();
    signal.Raise(1);
    // The disconnect added 20 to the one already there. The capture of ends is dropped during this
    // raise, so its 20 are called only from the next one on: 21 + 20 = 41.
    EXPECT_EQ(joins.heard.size(), 21u);
    signal.Raise(2);
    EXPECT_EQ(joins.heard.size(), 21u + 41u);
}

TEST(Signal, CallsRemainingListenersWhenDestroyedInACallback) {
    auto signal = std::make_unique<Signal<int>>();
    auto listener = std::make_unique<Listener>();
    Listener other;
    signal->Add({*listener, [&](int) {
                     // Destroys the owner of the running callback and then the signal that is
                     // calling it. The raise must still reach the second listener without using
                     // the deleted signal.
                     listener.reset();
                     signal.reset();
                 }});
    signal->Add({other, &Listener::Hear});
    signal->Raise(1);
    EXPECT_FALSE(signal);
    EXPECT_THAT(other.heard, ElementsAre(1));
}

struct OtherSide {
    virtual ~OtherSide() = default;
};
struct Both : Listener, OtherSide {};

}  // namespace
