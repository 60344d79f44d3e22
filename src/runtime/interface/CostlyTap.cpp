#include "runtime/interface/CostlyTap.h"

#include "kit/Type.h"
#include "runtime/scene/Time.h"

const Named<CostlyTap, Script> named("Runtime.CostlyTap");

void CostlyTap::OnEnabled() { shownAt = Time::RealNow(); }
