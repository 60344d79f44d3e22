/*
 * Exercises a global registry that finds services by any type they implement. Services are
 * searched in order of registration, and a lookup, replacement or removal by type acts on the
 * first match. The registry is shared by the whole process, so the fixture initialises it before
 * each test and clears it afterwards. Services are registered by reference and stay owned by the
 * test.
 */
#include <gtest/gtest.h>
#include <memory>

#include "foundation/base/ServiceLocator.h"

namespace {

// Inheritance is virtual so that Both has a single Service base and converts to it without
// ambiguity.
struct Greeter : virtual Service {
    virtual int Greet() = 0;
};
struct Counter : virtual Service {
    virtual int Count() = 0;
};
struct Polite : Greeter {
    int Greet() override { return 1; }
};
struct Both : Greeter, Counter {
    int Greet() override { return 2; }
    int Count() override { return 3; }
};

struct ServiceLocatorTest : testing::Test {
    ServiceLocatorTest() { ServiceLocator::Init(); }
    ~ServiceLocatorTest() override { ServiceLocator::Clear(); }
};

TEST_F(ServiceLocatorTest, FindsTheFirstRegisteredServiceOfAType) {
    Polite polite;
    Both both;
    ServiceLocator::Register(polite);
    ServiceLocator::Register(both);
    // A second Init keeps what is already registered.
    ServiceLocator::Init();
    EXPECT_EQ(&ServiceLocator::Find<Greeter>(), &polite);
    EXPECT_EQ(ServiceLocator::Find<Counter>().Count(), 3);
    EXPECT_EQ(&ServiceLocator::Find<Both>(), &both);

    Polite later;
    // Replacing takes out polite, the first Greeter, and puts later at the end, so both now comes
    // first.
    ServiceLocator::Replace<Greeter>(later);
    EXPECT_EQ(&ServiceLocator::Find<Greeter>(), &both);
    // This removes both entirely, so it is no longer found as a Greeter either.
    ServiceLocator::UnRegister<Counter>();
    EXPECT_EQ(&ServiceLocator::Find<Greeter>(), &later);
    EXPECT_FALSE(ServiceLocator::Has<Counter>());
}

TEST_F(ServiceLocatorTest, ServiceRegisteredTwiceMustBeUnregisteredTwice) {
    Polite polite;
    // With nothing to replace, this simply registers. The next line adds a second entry for the
    // same object, and each UnRegister takes away one.
    ServiceLocator::Replace<Polite>(polite);
    ServiceLocator::Register(polite);
    ServiceLocator::UnRegister<Greeter>();
    EXPECT_TRUE(ServiceLocator::Has<Greeter>());
    ServiceLocator::UnRegister<Greeter>();
    EXPECT_FALSE(ServiceLocator::Has<Greeter>());
}

TEST_F(ServiceLocatorTest, DestroyedServiceIsNotFound) {
    auto both = std::make_unique<Both>();
    ServiceLocator::Register(*both);
    EXPECT_TRUE(ServiceLocator::Has<Counter>());
    // Destroying a service is enough to take it out of the lookup, without UnRegister.
    both.reset();
    EXPECT_FALSE(ServiceLocator::Has<Counter>());
}

TEST_F(ServiceLocatorTest, ErrorNamesTheMissingService) {
    try {
        ServiceLocator::Find<Counter>();
        FAIL();
    } catch (const std::exception& failure) {
        EXPECT_TRUE(std::string(failure.what()).starts_with("Service of type '")) << failure.what();
        // Only the ends of the message are compared, since the spelling of a type name differs
        // between compilers.
        EXPECT_NE(std::string(failure.what()).find("Counter' could not be found."), std::string::npos);
    }
    EXPECT_THROW(ServiceLocator::UnRegister<Counter>(), std::exception);
    // Once cleared, the registry throws even from Has instead of answering false. The fixture
    // clears it again afterwards, so a repeated Clear must be harmless.
    ServiceLocator::Clear();
    Polite polite;
    EXPECT_FALSE(ServiceLocator::IsInited());
    EXPECT_THROW(ServiceLocator::Has<Counter>(), std::logic_error);
    EXPECT_THROW(ServiceLocator::Register(polite), std::logic_error);
}

}  // namespace
