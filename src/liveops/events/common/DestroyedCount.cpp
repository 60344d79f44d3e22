#include "liveops/events/common/DestroyedCount.h"

#include "board/engine/DestructionSystem.h"
#include "board/engine/GameplayController.h"
#include "board/engine/Records.h"
#include "board/model/Tile.h"

// Lives in the level's memory. `counted` may be gone earlier: daily missions end with their day, even during a level.
class DestroyedCount::System : public GameplaySystem {
  public:
    System(GameplayController& controller, DestroyedCount& counted)
        : GameplaySystem(controller), destroyed(GetFrameData<DestroyedObjectsData>()), counted(counted) {
        SleepUnlessWritten(destroyed);
    }
    void Update(float) override {
        if (!counted) return;
        for (const Ptr<Tile> tile : destroyed.tiles) counted->count += counted->worth(*tile);
    }

  private:
    const DestroyedObjectsData& destroyed;
    const Ref<DestroyedCount> counted;
};

void DestroyedCount::OnLevelStarted(const LevelStartedEvent& started) {
    count = 0;
    GameplayController& level = *started.controller;
    level.AddGeneralSystem<DestructionSystem>(level.Memory().New<System>(level, *this));
}
