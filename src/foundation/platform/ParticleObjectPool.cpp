/*
 * Takes an effect from the pool and has its Finished event call Release on it.
 */
#include "foundation/platform/ObjectPool.h"

Particles& ParticleObjectPool::Acquire() {
    Particles& effect = VornhalObjectPool::Acquire();
    const Delegate<> comeBack(*this, [this, &effect] { Release(effect); });
    effect.Finished.Remove(comeBack);  // from its last time
    effect.Finished.Add(comeBack);
    return effect;
}
