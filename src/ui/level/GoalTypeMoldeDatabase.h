#pragma once

#include <vector>

#include "board/model/config/LevelConfig.h"
#include "foundation/platform/Base.h"

// The picture of each goal that a level can have, for whoever lists goals.
class GoalTypeMoldeDatabase : public Base {
  public:
    // Inactive, to be copied. A goal without a picture of its own has that of its piece.
    Ptr<Node> MoldeFor(const GoalTargetType& goalType) const;
    Ptr<Node> MoldeFor(const GoalTypeInfo& goalType) const;  // the same for a level that is not open
    void ActivateObjectFor(const GoalTargetType& goalType);  // for those who show it where it stands

    void Describe(Fields& field) override;

  private:
    struct GoalTypeMoldeInfo {
        GoalTypeInfo goalTypeInfo;
        Ref<Node> molde;
        void Describe(Fields& field);
    };
    std::vector<GoalTypeMoldeInfo> goalTypeMoldes;
};
