#include "foundation/platform/RegisterPlatformTypes.h"

#include "foundation/platform/AutoDestroy.h"
#include "foundation/platform/UIMover.h"
#include "kit/Type.h"

void RegisterPlatformTypes(Types& types) {
    types.Add<Base, Script>("Base");
    types.Add<UIMover, Base>("UIMover");
    types.Add<AutoDestroy, Base>("AutoDestroy");
    types.Add<Deleter, Base>("Deleter");
}
