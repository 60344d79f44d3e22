/*
 * Plays a named burst with a particle component from a pool, which gets it back when it has
 * finished. A pool is made from the matching child of moldes on first use and kept for later
 * calls.
 */
#include "board/view/BoardBursts.h"

#include <fmt/format.h>
#include <stdexcept>

#include "kit/Type.h"
#include "kit/ValueType.h"

const Named<BoardBursts, Base> named("Zoror3.Presentation.Gameplay.BoardBursts");

void BoardBursts::Play(std::string_view burst, Vector3 place, float size) {
    Pool& pool = PoolFor(burst);
    Particles& particles = pool.Acquire();
    // The lambda may hold a reference to the pool because entries of a std::map stay in place when
    // others are added.
    const Delegate<> comeBack(*this, [&pool, &particles] { pool.Release(particles); });
    particles.Finished.Remove(comeBack);  // it may still be there from the last use
    particles.Finished.Add(comeBack);
    particles.GetNode().SetParent(*container);
    particles.GetNode().SetWorldPosition(place);
    particles.GetNode().SetScale(size);
    particles.Play();
}

BoardBursts::Pool& BoardBursts::PoolFor(std::string_view burst) {
    if (const auto known = pools.find(burst); known != pools.end()) return known->second;
    const Ptr<Node> molde = moldes->FindNode(burst);
    // Throws before pools is touched, so an unknown name leaves no entry behind.
    if (!molde)
        throw std::invalid_argument(fmt::format("There is no burst {} in assets/Moldes/board/Bursts.json", burst));
    return pools.try_emplace(std::string(burst), *molde->Get<Particles>(), *moldes).first->second;
}

void BoardBursts::Describe(Fields& field) {
    Base::Describe(field);
    field("moldes", moldes);
    field("container", container);
}
