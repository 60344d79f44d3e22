/*
 * Lends out pooled particle effects and hooks each one's Finished event to Release, so that
 * callers need not give them back themselves.
 */
#include "foundation/platform/ObjectPool.h"

#include "kit/Type.h"

const Named<ParticleObjectPool, Base> named("Zoror3.Foundation.Vornhal.ObjectPooling.ParticleObjectPool");

Particles& ParticleObjectPool::Acquire() {
    Particles& effect = VornhalObjectPool::Acquire();
    const Delegate<> comeBack(*this, [this, &effect] { Release(effect); });
    effect.Finished.Remove(comeBack);  // left over from its last use
    effect.Finished.Add(comeBack);
    return effect;
}
