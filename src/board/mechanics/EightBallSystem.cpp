/*
 * Replaces an eight ball that was hit but still needs hits with a new ball of another colour. The
 * hits already taken are subtracted from the new ball's counter, so progress is kept across
 * replacements.
 */
#include "board/mechanics/EightBallSystem.h"

#include <vector>

#include "board/engine/CreationController.h"
#include "board/model/components/MatchingProperties.h"
#include "board/model/factories/TileFactory.h"

EightBallSystem::EightBallSystem(GameplayController& gameplayController) : MechanicSystem(gameplayController) {
    SleepUnlessWritten(appliedHitsData);
}

void EightBallSystem::Update(float dt) {
    ForEachHitTile<EightBall>(appliedHitsData, [this](EightBall& ball) {
        // A ball with counter 3 and hitCount 1 is replaced by one with counter 2. Once hitCount
        // reaches the counter, the ball is left alone here.
        if (ball.hitCount < ball.counter) Recolor(ball);
    });
}

void EightBallSystem::Recolor(EightBall& ball) {
    const TileColor currentColor = ball.componentCache.colorComponent->color;
    Tile& recolored = ServiceLocator::Find<TileFactory>().CreateEightBall(ChooseColorBut(currentColor),
                                                                          ball.counter - ball.hitCount, currentColor);
    tileSourceSystem->CountInPlaceOf(ball, recolored);
    gameplayController.Shared<CreationController>().ReplaceTileInBoard(recolored, *ball.Parent()->Parent());
}

// The ball keeps its colour if the level has no other.
TileColor EightBallSystem::ChooseColorBut(TileColor currentColor) const {
    std::vector<TileColor> candidates;
    for (const auto& [color, chance] : colorChances)
        if (chance > 0 && color != currentColor) candidates.push_back(color);
    // The size of a chance plays no part, only that it is above 0. With red at 0.7, blue at 0.1
    // and green at 0, a red ball always turns blue.
    return candidates.empty() ? currentColor : candidates[gameplayController.GetRandom().Index(candidates.size())];
}
