#include "liveops/events/league/LeagueCount.h"

#include <optional>

#include "board/engine/GameplayController.h"
#include "board/engine/RainbowActivationSystem.h"
#include "board/engine/Records.h"
#include "board/model/CellStack.h"
#include "board/model/TileStack.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Rainbow.h"
#include "foundation/base/AssetReader.h"
#include "kit/ValueType.h"
#include "liveops/events/common/DestroyedCount.h"

namespace ObjectiveLeague {

namespace {

class ExplosivesCount : public LeagueCount {
  public:
    int Get() const override { return count; }

  private:
    static int WorthOf(const Tile& tile) {
        if (!As<ExplosiveTile>(tile)) return 0;
        return As<Bomb>(tile) ? 2 : As<Dynamite>(tile) ? 3 : As<TNTBarrel>(tile) ? 4 : 1;
    }
    void OnLevelStarted() { count = 0; }
    void OnGenerated(const TileGeneratedEvent& made) {
        const int worth = WorthOf(made.tile);
        if (worth == 0) return;
        count += worth;
        Counted.Raise(made.tile, worth);
    }

    int count = 0;
    Hears<LevelStartedEvent> levelStarted{*this, &ExplosivesCount::OnLevelStarted};
    Hears<TileGeneratedEvent> generated{*this, &ExplosivesCount::OnGenerated};
};

class RainbowHitsCount : public LeagueCount {
  public:
    int Get() const override { return count; }

  private:
    // Lives in the level's memory, just like the rainbow that it remembers.
    class System : public GameplaySystem {
      public:
        System(GameplayController& controller, RainbowHitsCount& total)
            : GameplaySystem(controller), hits(GetFrameData<RainbowActivationData>()), total(total) {
            SleepUnlessWritten(hits);
        }
        // Squares that are struck later are counted now, as something else may lie there by then.
        void Update(float) override {
            if (!hits.activeRainbowes.empty()) rainbow = *hits.activeRainbowes.begin();
            int struck = 0;
            Ptr<const Tile> first;
            const auto add = [&](const Ptr<TileStack>& tiles) {
                if (!tiles || tiles->IsDepleted()) return;
                if (!first) first = tiles->Top();
                ++struck;
            };
            for (const Ptr<TileStack>& tiles : hits.tileStackHits) add(tiles);
            for (const DelayedCellHitData& hit : hits.delayedCellStackHits)
                if (hit.cellStack) add(hit.cellStack->CurrentTileStack());
            if (struck == 0) return;
            total.count += struck;
            total.Counted.Raise(rainbow ? *rainbow : *first, struck);
        }

      private:
        const RainbowActivationData& hits;
        RainbowHitsCount& total;
        Ptr<const Tile> rainbow;  // the last one that went off
    };
    void OnLevelStarted(const LevelStartedEvent& started) {
        count = 0;
        GameplayController& level = *started.controller;
        level.AddGeneralSystem<RainbowActivationSystem>(level.Memory().New<System>(level, *this));
    }

    int count = 0;
    Hears<LevelStartedEvent> levelStarted{*this, &RainbowHitsCount::OnLevelStarted};
};

struct Crop {
    TileColor collectableColor = TileColor::None;

    void Describe(Fields& field) { field("collectableColor", collectableColor); }
};

class CropCount : public LeagueCount {
  public:
    int Get() const override { return beads.Get(); }

  private:
    int CountBead(const Tile& tile) {
        const Ptr<const ColoredBead> bead = As<ColoredBead>(tile);
        if (!bead || !bead->IsClean() || bead->componentCache.colorComponent->color != color) return 0;
        Counted.Raise(tile, 1);
        return 1;
    }

    const TileColor color = CropColor();
    DestroyedCount beads{{*this, &CropCount::CountBead}};
};

}  // namespace

std::unique_ptr<LeagueCount> CountExplosives() { return std::make_unique<ExplosivesCount>(); }
std::unique_ptr<LeagueCount> CountRainbowHits() { return std::make_unique<RainbowHitsCount>(); }
std::unique_ptr<LeagueCount> CountCrop() { return std::make_unique<CropCount>(); }

TileColor CropColor() { return Load<Crop>("liveops/bumpercrop/Crop")->collectableColor; }

}  // namespace ObjectiveLeague
