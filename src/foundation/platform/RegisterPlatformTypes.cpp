/*
 * Enters the platform's script types in `types`, each with its parent type and a name in text. It
 * also gives Reactions the names of methods that they can call. A name need not match the C++
 * name, so renaming a class or method does not require a change to its text.
 */
#include "foundation/platform/RegisterPlatformTypes.h"

#include "foundation/platform/AutoDestroy.h"
#include "foundation/platform/DelayHandler.h"
#include "foundation/platform/ObjectPool.h"
#include "foundation/platform/PlayerStatsServiceAutoSaver.h"
#include "foundation/platform/TouchDetector.h"
#include "foundation/platform/UIMover.h"
#include "foundation/platform/VornhalEventDelegator.h"
#include "kit/Type.h"
#include "kit/ValueType.h"

void RegisterPlatformTypes(Types& types) {
    types.Add<Base, Script>("Base");
    Reactions::Add("SetVisible", &Base::SetVisible);
    types.Add<PlayerStatsServiceAutoSaver, Script>("PlayerStatsServiceAutoSaver");
    types.Add<UIMover, Base>("UIMover");
    types.Add<AutoDestroy, Base>("AutoDestroy");
    types.Add<Deleter, Base>("Deleter");
    types.Add<TouchDetector, Base>("Zoror3.Utility.TouchDetector");
    types.Add<ParticleObjectPool, Base>("Zoror3.Foundation.Vornhal.ObjectPooling.ParticleObjectPool");

    types.Add<DelayHandler, Base>("Tumblecrest.Runeweave.Utility.DelayHandler");
    Reactions::Add("StartTimer", &DelayHandler::StartTimer);
    Reactions::Add("StopTimer", &DelayHandler::StopTimer);
    types.Add<VornhalEventDelegator, Base>("Tumblecrest.Runeweave.Utility.VornhalEventDelegator");
    Reactions::Add("DelegateAll", &VornhalEventDelegator::DelegateAll);
    // The registered name is shorter than the method's: "Delegate" leads to DelegateTo.
    Reactions::Add("Delegate", &VornhalEventDelegator::DelegateTo);
}
