/*
 * Defines the missions that make progress through play in levels: power-ups, boosters, wins,
 * double rainbows and destroyed tiles. Each class listens to game events through its `Hears` or
 * `DestroyedCount` members and passes what counts to Add or SetProgress of
 * ProgressMissionViewable. Describe reads the parameters of a mission, such as its type or color,
 * and the `Kind` constant after a class ties it to its name in the data. Double rainbows and tiles
 * are counted during a level but added only when it is won, whereas power-ups and boosters count
 * at once.
 */
#include "board/engine/Events.h"
#include "board/model/TileColor.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/kinds/ColoredBead.h"
#include "foundation/base/AssetReader.h"
#include "foundation/base/Hears.h"
#include "foundation/base/KeyValueStore.h"
#include "kit/ValueType.h"
#include "liveops/events/common/DestroyedCount.h"
#include "liveops/events/pursuit/MissionViewable.h"
#include "shell/framework/Localization.h"

// Missions for what the player does in levels.
namespace MissionPursuit {

// The data of missions numbers the power-ups differently from `PowerUp`.
enum class PowerupType { Hammer = 0, Hand = 1, Broom = 2 };

namespace {

// All three events are heard whatever the mission asks for. The comparison passed to Add is 1 for
// the wanted power-up and 0 for the others.
class UsePowerUpMissionViewable : public ProgressMissionViewable {
    std::string Icon() const override {
        return type == PowerupType::Hammer ? "ui/hammer" : type == PowerupType::Hand ? "ui/hand" : "ui/broom";
    }
    std::string Task() const override {
        // The name of the type is part of the text's key, so a new PowerupType needs a text of its
        // own, and renaming one changes the key.
        return Localized("MissionPursuit/Mission/use_power_up/" + std::string(NameOf(type)), Target());
    }
    void OnHammer() { Add(type == PowerupType::Hammer); }
    void OnHand() { Add(type == PowerupType::Hand); }
    void OnBroom() { Add(type == PowerupType::Broom); }
    void Describe(Fields& field) override {
        ProgressMissionViewable::Describe(field);
        field("type", type);
    }

    PowerupType type = PowerupType::Hammer;
    Hears<HammerPowerUpActivatedEvent> hammer{*this, &UsePowerUpMissionViewable::OnHammer};
    Hears<HandPowerUpActivatedEvent> hand{*this, &UsePowerUpMissionViewable::OnHand};
    Hears<BroomPowerUpActivatedEvent> broom{*this, &UsePowerUpMissionViewable::OnBroom};
};
const Kind<UsePowerUpMissionViewable> usePowerUp("use_power_up");

class UseBoosterMissionViewable : public ProgressMissionViewable {
    std::string Icon() const override {
        const bool isRainbow = type == Booster::Rainbow;
        return isRainbow ? "board/rainbow" : type == Booster::DoubleBomb ? "board/bomb" : "board/dynamite";
    }
    std::string Task() const override {
        return Localized("MissionPursuit/Mission/use_booster/" + std::string(NameOf(type)), Target());
    }
    // `type` equals one booster at most, so a level started with all three still adds 1, not 3.
    void OnStarted(const LevelStartedWithBoosters& level) {
        Add((type == Booster::DoubleBomb && level.HasDoubleBomb) || (type == Booster::Rainbow && level.HasRainbow) ||
            (type == Booster::TntRainbow && level.HasTntRainbow));
    }
    void Describe(Fields& field) override {
        ProgressMissionViewable::Describe(field);
        field("type", type);
    }

    Booster type = Booster::DoubleBomb;
    Hears<LevelStartedWithBoosters> levelStarted{*this, &UseBoosterMissionViewable::OnStarted};
};
const Kind<UseBoosterMissionViewable> useBooster("use_booster");

// Counts won levels, or levels won in a row. The run is set to 0 at a level's first move, and restored when the level
// is won. A daily mission may begin in the middle of a level; winning that level is then its first win.
class LevelWinMissionViewable : public ProgressMissionViewable {
    std::string Icon() const override { return streak ? "economy/medal-3" : "economy/trophy-gold"; }
    std::string Task() const override {
        return Localized(streak ? "MissionPursuit/Mission/level_win/Streak" : "MissionPursuit/Mission/level_win",
                         Target());
    }
    // A lost level leaves its old run in `streakBefore`. It is dropped here, so that a win in
    // another level cannot bring it back.
    void OnStarted() { streakBefore.reset(); }
    // The run is stored as broken before the outcome is known, so quitting the game in the middle
    // of a level cannot save it. With a run of 3, the first move stores 0 and keeps 3 in memory; a
    // win then stores 4.
    void OnBegun() {
        if (IsCompleted()) return;
        MissionRecord now = Stored();
        streakBefore = std::exchange(now.winStreak, 0);
        Count(now);
    }
    void OnEnded(const LevelEndedEvent& ended) {
        // A loss changes nothing: the stored run is 0 already, and `streakBefore` stays, so a
        // level that is continued and then won still restores it.
        if (IsCompleted() || ended.result != LevelResult::Win) return;
        MissionRecord now = Stored();
        // If no first move was seen, `streakBefore` is empty and the stored run is used: 0 becomes
        // 1.
        now.winStreak = std::exchange(streakBefore, {}).value_or(now.winStreak) + 1;
        ++now.totalWin;
        Count(now);
    }
    // The record and the progress drawn from it are written together, so that they cannot
    // disagree. For a streak the progress may also fall, such as from 3 to 0 at a first move.
    void Count(const MissionRecord& now) {
        KeyValues().Together([&] {
            Store(now);
            SetProgress(streak ? now.winStreak : now.totalWin);
        });
    }
    void Describe(Fields& field) override {
        ProgressMissionViewable::Describe(field);
        field("streak", streak);
    }

    bool streak = false;
    std::optional<int> streakBefore;  // before the current level; set from its first move on
    Hears<LevelStartedEvent> levelStarted{*this, &LevelWinMissionViewable::OnStarted};
    Hears<LevelStartResourceConsumingEvent> firstMove{*this, &LevelWinMissionViewable::OnBegun};
    Hears<LevelEndedEvent> levelEnded{*this, &LevelWinMissionViewable::OnEnded};
};
const Kind<LevelWinMissionViewable> levelWin("level_win");

class MatchDoubleRainbowMissionViewable : public ProgressMissionViewable {
    std::string Icon() const override { return "board/double-rainbow"; }
    // Rainbows from a level that was lost or left are forgotten when the next one starts.
    void OnStarted() { inLevel = 0; }
    void OnRainbow() { ++inLevel; }
    // A lost level may still be continued, so the count is kept until the level is won.
    void OnEnded(const LevelEndedEvent& ended) {
        if (ended.result == LevelResult::Win) Add(std::exchange(inLevel, 0));
    }

    int inLevel = 0;
    Hears<LevelStartedEvent> levelStarted{*this, &MatchDoubleRainbowMissionViewable::OnStarted};
    Hears<DoubleRainbowActivatedEvent> rainbow{*this, &MatchDoubleRainbowMissionViewable::OnRainbow};
    Hears<LevelEndedEvent> levelEnded{*this, &MatchDoubleRainbowMissionViewable::OnEnded};
};
const Kind<MatchDoubleRainbowMissionViewable> matchDoubleRainbow("match_double_rainbow");

// How missions show what has to be destroyed. The first item that fits is used.
struct DestroyedTileItem {
    // An empty tile or a color of None in the item fits everything, but not the other way round:
    // an item for one color does not fit a mission without a color. As the first fit wins, special
    // items must stand before general ones in the asset.
    bool Fits(std::string_view name, TileColor wanted) const {
        return (tile.empty() || tile == name) && (color == TileColor::None || color == wanted);
    }
    void Describe(Fields& field) {
        field("tile", tile);
        field("color", color);
        field("icon", icon);
        field("term", term);
        field("task", task);
    }

    std::string tile;  // its short name; empty: any
    TileColor color = TileColor::None;
    std::string icon;
    std::string term;
    std::string task = "MissionPursuit/Mission/destroyed_tile";
};
struct DestroyedTileItems {
    void Describe(Fields& field) { field("tiles", tiles); }

    std::vector<DestroyedTileItem> tiles;
};

class DestroyedTileMissionViewable : public ProgressMissionViewable {
    // The data may name a class that this game does not have. Look and Worth use the type without
    // checking it, so they rely on this being true.
    bool CanBeDone() const override { return TileType() != nullptr; }
    const Type* TileType() const { return Types::All().Find(tile); }

    DestroyedTileItem Look() const {
        const auto items = Load<DestroyedTileItems>("liveops/pursuit/DestroyedTiles");
        for (const DestroyedTileItem& item : items->tiles)
            if (item.Fits(TileType()->ShortName(), color)) return item;
        // Without a fitting item the icon and term are empty, but the task keeps its default text.
        return {};
    }
    std::string Icon() const override { return Look().icon; }
    std::string Title() const override { return Task(); }  // always the game's own words for the pieces
    std::string Task() const override {
        const DestroyedTileItem look = Look();
        // The term is translated first and then put into the task's text as its second value,
        // after the target.
        return Localized(look.task, Target(), Localized(look.term));
    }

    // Gives 1 for a tile that counts and 0 for others. Derived classes of the wanted type count
    // too. If a color is wanted, a tile of another color or without a color component gives 0.
    int Worth(const Tile& one) const {
        const Ptr<const ColoredBead> bead = As<ColoredBead>(one);
        // A ColoredBead that is not clean does not count, even if its type and color fit.
        if (!TypeOf(one).IsA(*TileType()) || (bead && !bead->IsClean())) return 0;
        const Ptr<TileColorComponent> colored = one.componentCache.colorComponent;
        return color == TileColor::None || (colored && colored->color == color);
    }
    void OnEnded(const LevelEndedEvent& ended) {
        if (ended.result == LevelResult::Win) Add(destroyed.Get());
    }
    void Describe(Fields& field) override {
        ProgressMissionViewable::Describe(field);
        field("tile", tile);
        field("color", color);
    }

    std::string tile;  // the full name of its class
    TileColor color = TileColor::None;
    DestroyedCount destroyed{{*this, &DestroyedTileMissionViewable::Worth}};
    Hears<LevelEndedEvent> levelEnded{*this, &DestroyedTileMissionViewable::OnEnded};
};
const Kind<DestroyedTileMissionViewable> destroyedTile("destroyed_tile");

}  // namespace

}  // namespace MissionPursuit
