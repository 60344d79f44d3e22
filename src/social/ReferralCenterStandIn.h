/*
 * Its FindSegment returns null for whatever type is asked.
 */
#pragma once

#include "social/ReferralCenter.h"

// Nothing to share.
class ReferralCenterStandIn : public ReferralCenter {
  protected:
    Ptr<ShareSegment> FindSegment(const Type& type) const override { return nullptr; }
};
