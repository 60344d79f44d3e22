#pragma once

#include "board/engine/HitHandler.h"
#include "board/engine/Records.h"

class ExplosionActivationGatheringSystem;

// Direct hits on matched tiles and on whatever an explosion, a rainbow, a power-up or a rocket strikes. The hits of a
// single mechanic are defined with that mechanic.

class MatchDirectHitHandler : public HitHandler<CreatedMatchesData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override;
};

class ExplosionDirectHitHandler : public HitHandler<ExplosionActivationData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override;
};

class RainbowDirectHitHandler : public HitHandler<RainbowActivationData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override;
};

class PowerUpDirectHitHandler : public HitHandler<PowerUpActivationData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override;
};

// An explosive on which a rocket lands goes off.
class RocketBoxDirectHitHandler : public HitHandler<RocketHitData> {
  public:
    explicit RocketBoxDirectHitHandler(GameplayController& gameplayController);
    void GenerateHits(HitGenerationSystem& hits) override;

  private:
    Ptr<ExplosionActivationGatheringSystem> explosionActivationGatheringSystem;
};

class BeachBallDirectHitHandler : public HitHandler<BeachBallActivationData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override;
};

// Hits the squares that any system has asked to be hit.
class GeneralDirectHitHandler : public HitHandler<GeneralHitData> {
  public:
    using HitHandler::HitHandler;
    void GenerateHits(HitGenerationSystem& hits) override;
};
