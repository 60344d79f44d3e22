/*
 * Times the tools with which objects refer to each other: casts to an interface, guarded
 * references, delegates, signals and ordered sets of pointers. The casts, references and sets work
 * on two hundred components of twenty types and report their speed per item. The delegates and
 * signals change one owner, whose value is read after the loop so that the compiler cannot drop
 * the calls.
 */
#include <array>
#include <benchmark/benchmark.h>
#include <memory>
#include <vector>

#include "kit/As.h"
#include "kit/Ordered.h"
#include "kit/Signal.h"

namespace {

struct Component : virtual Living {
    int value = 1;
    void Add(int amount) { value += amount; }
};
// Unrelated to Component, so getting here from a component needs a cast at run time.
struct Hit {
    virtual ~Hit() = default;
    int hits = 1;
};
// The number makes each kind a type of its own, so that the casts meet many types.
template <int Kind>
struct Tile : Component {};
template <int Kind>
struct HitTile : Tile<Kind>, Hit {};

// Twenty kinds of components, as on a board. Every other kind can be hit.
std::vector<std::unique_ptr<Component>> Components() {
    std::vector<std::unique_ptr<Component>> made;
    // Adds a plain tile and then one that can be hit for each number, so odd positions hold the
    // ones that can be hit. With ten numbers a call adds 20 objects, and ten calls make 200;
    // position 20 has the same type as position 0.
    const auto add = [&]<int... Kinds>(std::integer_sequence<int, Kinds...>) {
        (..., (made.push_back(std::make_unique<Tile<Kinds>>()), made.push_back(std::make_unique<HitTile<Kinds>>())));
    };
    for (int i = 0; i < 10; ++i) add(std::make_integer_sequence<int, 10>());
    return made;
}

void AsAnInterface(benchmark::State& state) {
    const auto components = Components();
    for (auto _ : state)
        for (const auto& component : components) benchmark::DoNotOptimize(As<Hit>(*component));
    state.SetItemsProcessed(state.iterations() * static_cast<std::int64_t>(components.size()));
}
BENCHMARK(AsAnInterface);

void DynamicCast(benchmark::State& state) {
    const auto components = Components();
    // Half of these casts fail and give null, as not every component can be hit.
    for (auto _ : state)
        for (const auto& component : components) benchmark::DoNotOptimize(dynamic_cast<Hit*>(component.get()));
    state.SetItemsProcessed(state.iterations() * static_cast<std::int64_t>(components.size()));
}
BENCHMARK(DynamicCast);

void UseOfARef(benchmark::State& state) {
    const auto components = Components();
    // Declared after the components, so the references are gone before the objects they refer to.
    std::vector<Ref<Component>> refs;
    for (const auto& component : components) refs.push_back(*component);
    for (auto _ : state)
        for (const Ref<Component>& ref : refs) benchmark::DoNotOptimize(ref->value);
    state.SetItemsProcessed(state.iterations() * static_cast<std::int64_t>(refs.size()));
}
BENCHMARK(UseOfARef);

void CallOfADelegate(benchmark::State& state) {
    Component owner;
    const Delegate<int> told(owner, &Component::Add);
    for (auto _ : state) told(1);
    benchmark::DoNotOptimize(owner.value);
}
BENCHMARK(CallOfADelegate);

void CallOfALargeDelegate(benchmark::State& state) {
    Component owner;
    // Eight numbers of 8 bytes make the captured state 64 bytes, besides the reference to the
    // owner. The first is 1, so told(1) adds 2.
    const std::array<std::int64_t, 8> captured = {1};
    const Delegate<int> told(owner, [&owner, captured](int amount) { owner.Add(amount + int(captured[0])); });
    for (auto _ : state) told(1);
    benchmark::DoNotOptimize(owner.value);
}
BENCHMARK(CallOfALargeDelegate);

void MakingADelegate(benchmark::State& state) {
    Component owner;
    // Both making and destroying the delegate are timed.
    for (auto _ : state) benchmark::DoNotOptimize(Delegate<int>(owner, &Component::Add));
}
BENCHMARK(MakingADelegate);

void RaiseToTenListeners(benchmark::State& state) {
    Component owner;
    Signal<int> signal;
    // All ten listeners are the same method of the same owner.
    for (int i = 0; i < 10; ++i) signal.Add({owner, &Component::Add});
    for (auto _ : state) signal.Raise(1);
    benchmark::DoNotOptimize(owner.value);
}
BENCHMARK(RaiseToTenListeners);

void OrderedSetOfPointers(benchmark::State& state) {
    const auto components = Components();
    const auto count = static_cast<std::size_t>(state.range(0));
    for (auto _ : state) {
        OrderedSet<Component*> set;
        // Halving the index offers each pointer twice, so every second insertion meets a
        // duplicate. A count of 200 uses positions 0 to 99, which means that the last component,
        // searched for below, is never in the set.
        for (std::size_t i = 0; i < count; ++i) set.insert(components[i / 2].get());
        benchmark::DoNotOptimize(set.contains(components.back().get()));
    }
    state.SetItemsProcessed(state.iterations() * state.range(0));
}
BENCHMARK(OrderedSetOfPointers)->Arg(8)->Arg(200);

}  // namespace
