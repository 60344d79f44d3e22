#pragma once

#include "board/model/TileColor.h"

// A direct hit lands on what was matched, aimed at or reached by an explosion. A side hit lands on its neighbours.
enum class HitType { Direct = 0, Side = 1 };

// Why something is hit. A match has the colour of its tiles, and a rainbow the colour that it strikes. Other causes
// have no colour.
struct HitCause {
    enum class Kind {
        None,
        Match,
        Rainbow,
        Explosion,
        PowerUp,
        BeachBall,
        General,
        Artifact,
        Padlock,
        RocketBox,
        VacuumCleaner,
    };

    Kind kind = Kind::None;
    TileColor color = TileColor::None;

    friend constexpr bool operator==(HitCause, HitCause) = default;
};

constexpr HitCause MatchHitCause(TileColor matchColor) { return {HitCause::Kind::Match, matchColor}; }
constexpr HitCause RainbowHitCause(TileColor targetColor) { return {HitCause::Kind::Rainbow, targetColor}; }
inline constexpr HitCause ExplosionHitCause{HitCause::Kind::Explosion};
inline constexpr HitCause PowerUpHitCause{HitCause::Kind::PowerUp};
inline constexpr HitCause BeachBallHitCause{HitCause::Kind::BeachBall};
inline constexpr HitCause GeneralHitCause{HitCause::Kind::General};
inline constexpr HitCause ArtifactHitCause{HitCause::Kind::Artifact};
inline constexpr HitCause PadlockHitCause{HitCause::Kind::Padlock};
inline constexpr HitCause RocketBoxHitCause{HitCause::Kind::RocketBox};
inline constexpr HitCause VacuumCleanerHitCause{HitCause::Kind::VacuumCleaner};
