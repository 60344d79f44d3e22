#include "foundation/platform/ObjectPool.h"

#include "kit/Type.h"

const Named<ParticleObjectPool, Base> named("Zoror3.Foundation.Vornhal.ObjectPooling.ParticleObjectPool");
