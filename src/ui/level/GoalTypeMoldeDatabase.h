#pragma once

#include <vector>

#include "board/model/config/LevelConfig.h"
#include "foundation/platform/Base.h"

// The pictures of all goals that a level can have, for screens that list goals.
class GoalTypeMoldeDatabase : public Base {
  public:
    // Returns an inactive node to copy. A goal without its own picture has that of its piece.
    Ptr<Node> MoldeFor(const GoalTargetType& goalType) const;
    Ptr<Node> MoldeFor(const GoalTypeInfo& goalType) const;  // the same for a level that is not open
    void ActivateObjectFor(const GoalTargetType& goalType);  // shows the picture itself instead of a copy

    void Describe(Fields& field) override;

  private:
    struct GoalTypeMoldeInfo {
        GoalTypeInfo goalTypeInfo;
        Ref<Node> molde;
        void Describe(Fields& field);
    };
    std::vector<GoalTypeMoldeInfo> goalTypeMoldes;
};
