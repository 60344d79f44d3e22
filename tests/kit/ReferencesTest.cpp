/*
 * Checks references that notice the end of their object, casts between unrelated bases, and
 * delegates bound to an owner. The small types form a diamond: Popup inherits Living through both
 * Script and Service. Ending the life of a Popup through one side must therefore empty references
 * held through the other.
 */
#include <gtest/gtest.h>
#include <memory>

#include "kit/As.h"
#include "kit/Delegate.h"

namespace {

struct Named {
    virtual ~Named() = default;
    int name = 7;
};
// Living is a virtual base, so a Popup has only one and it is constructed before the members of
// Script. That is why self can already refer to it.
struct Script : virtual Living {
    Ref<Script> self = *this;  // made while the object is still being constructed
    void Close() { EndLife(); }
    void Look() const {}
};
struct Service : virtual Living {};
struct Popup : Script, Service, Named {};
struct Other : Script {};

TEST(References, AreEmptyOnceTheirObjectEnds) {
    auto popup = std::make_unique<Popup>();
    const Ref<Popup> closed = *popup;
    const Ref<Service> service = closed;
    EXPECT_EQ(popup->self.Get(), popup.get());
    // Ends the life while the memory still exists, which separates an ended object from the
    // deleted one further down.
    popup->Close();
    EXPECT_FALSE(closed);
    EXPECT_FALSE(service);
    EXPECT_FALSE(Ref<Script>(*popup)) << "reference made after its object ended is empty";
    EXPECT_THROW(closed->Close(), NullReference);
    popup.reset();
    EXPECT_FALSE(Ref<Service>(closed)) << "converting a reference does not touch its deleted object";
    EXPECT_THROW(Ptr<Popup>()->Close(), NullReference);
}

TEST(References, AsFindsInterfacesAcrossBases) {
    Popup popup;
    Other other;
    for (int again = 0; again < 2; ++again) {  // the second time from the cache
        Script& script = popup;
        Ptr<Named> named = As<Named>(script);
        ASSERT_TRUE(named);
        EXPECT_EQ(named->name, 7);
        EXPECT_EQ(As<Popup>(named).Get(), &popup);
        // Crosses from Script to Service, which are related only through the Popup that contains
        // both.
        EXPECT_EQ(As<Service>(Ref<Script>(popup)).Get(), &popup);
        EXPECT_FALSE(As<Named>(static_cast<Script&>(other)));
        EXPECT_FALSE(As<Named>(Ptr<Script>()));
    }
}

TEST(Delegates, CompareOwnerAndMethodAndDoNothingWithoutOwner) {
    auto owner = std::make_unique<Other>();
    Other second;
    EXPECT_EQ(Delegate<>(*owner, &Script::Close), Delegate<>(*owner, &Script::Close));
    // The same owner seen through its base class still counts as the same owner.
    EXPECT_EQ(Delegate<>(*owner, &Script::Close), Delegate<>(static_cast<Script&>(*owner), &Script::Close));
    EXPECT_TRUE(Delegate<>(std::as_const(*owner), &Script::Look));
    EXPECT_NE(Delegate<>(*owner, &Script::Close), Delegate<>(second, &Script::Close));
    int calls = 0;
    const std::shared_ptr<int> large = std::make_shared<int>(2);
    // told(3) adds 3 * 2 = 6. The call after the owner is gone adds nothing.
    const Delegate<int> told(*owner, [&calls, large](int value) { calls += value * *large; });
    EXPECT_EQ(told, Delegate<int>(told));
    told(3);
    owner.reset();
    told(4);
    EXPECT_EQ(calls, 6);
}

}  // namespace
