#pragma once

#include <string>
#include <vector>

#include "foundation/platform/Base.h"
#include "runtime/templates/Reaction.h"

// Groups of reactions, which a template's buttons and clips trigger by name.
class VornhalEventDelegator : public Base {
  public:
    void DelegateAll();
    void DelegateTo(std::string id);  // every group of that name, in order

    void Describe(Fields& field) override;

  private:
    struct DelegationInfo {
        std::string id;
        Reaction delegates;
        void Describe(Fields& field);
    };
    std::vector<DelegationInfo> delegations;
};
