/*
 * Builds tiles from a trait mask and constructor arguments. The inline Create methods choose a
 * tile class and a mask and pass them to Make or MakeColored, which create the tile in the newest
 * LevelMemory, turn the mask into components and attach these. The mask says how the rules treat
 * the tile, while levels, counts and directions go to the tile's own constructor. A flag that is
 * left out is as much a decision as one that is set. Three methods are only declared here, since
 * they need more than a mask.
 */
#pragma once

#include <utility>

#include "board/model/LevelMemory.h"
#include "board/model/factories/TileFactory.h"
#include "board/model/factories/TileTraits.h"
#include "board/model/kinds/Animals.h"
#include "board/model/kinds/Balloon.h"
#include "board/model/kinds/Blanket.h"
#include "board/model/kinds/Buoyant.h"
#include "board/model/kinds/Collectables.h"
#include "board/model/kinds/ColorCollectors.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/model/kinds/Countdowns.h"
#include "board/model/kinds/Duck.h"
#include "board/model/kinds/Explosives.h"
#include "board/model/kinds/Garden.h"
#include "board/model/kinds/GrassSack.h"
#include "board/model/kinds/Honey.h"
#include "board/model/kinds/Hose.h"
#include "board/model/kinds/IceMaker.h"
#include "board/model/kinds/JamJar.h"
#include "board/model/kinds/LemonadeTray.h"
#include "board/model/kinds/Mailbox.h"
#include "board/model/kinds/Obstacles.h"
#include "board/model/kinds/Padlock.h"
#include "board/model/kinds/Rainbow.h"
#include "board/model/kinds/RockWithGem.h"
#include "board/model/kinds/Roots.h"
#include "board/model/kinds/StitchBox.h"
#include "board/model/kinds/TableCloth.h"
#include "board/model/kinds/VacuumCleaner.h"
#include "board/model/kinds/Vase.h"
#include "kit/Question.h"

// The table of all tiles: what each is made of, and what the rules may do with it.
class MainTileFactory : public TileFactory {
  public:
    // The question is asked again for each rainbow.
    explicit MainTileFactory(Question<bool> isDoubleRainbowActive = {})
        : isDoubleRainbowActive(std::move(isDoubleRainbowActive)) {}

    TileStack& CreateTileStack() override;

    Tile& CreateBoxTile(int level) override { return Make<Box>(Obstacle, level); }
    // The colour goes to the constructor only. As this is Make and not MakeColored, TileProperties
    // adds no TileColorComponent.
    Tile& CreateColoredBoxTile(int level, TileColor color) override { return Make<ColoredBox>(Obstacle, level, color); }
    // Fixes the dirtiness to Clean, so that both bead methods share one mask.
    Tile& CreateCleanColoredBeadTile(TileColor color) override {
        return CreateColoredBeadTile(color, DirtinessState::Clean);
    }
    // Here the colour goes into the TileColorComponent, and only the dirtiness reaches the
    // constructor. The mask leaves out StopsSideHits, so a hit on a bead can go on to its
    // neighbours, unlike one on an Obstacle.
    Tile& CreateColoredBeadTile(TileColor color, DirtinessState dirtinessState) override {
        return MakeColored<ColoredBead>(color,
                                        Falls | Swaps | RainbowByColor | TakesHammer | TakesDirectHits |
                                            LetsHitsThrough | TakenByHoney | TakenByIvy | TakenByRoots |
                                            GivesWayToButterflies,
                                        dirtinessState);
    }
    // A chain has neither Falls nor Swaps, so it holds its place, yet the tile below it can still
    // match. Hits on its neighbours do not count, as TakesSideHits is left out.
    Tile& CreateChainTile(int level) override {
        return Make<Chain>(LetsMatchesThrough | TakesHammer | TakesDirectHits | StopsSideHits | LetsHitsThrough, level);
    }
    // TakesHammer and TakesSideHits are left out, so direct hits are the one way in that the mask
    // allows.
    Tile& CreateLemonadeTile() override {
        return Make<Lemonade>(Falls | Swaps | TakesDirectHits | StopsSideHits | LetsHitsThrough | TakenByIvy |
                              TakenByRoots | VacuumedAtOnce);
    }
    // RainbowByKind fits here because the chick gets no colour component to be matched by.
    // Obstacle already holds the hammer flag, both kinds of hits and StopsSideHits.
    Tile& CreateChickTile() override {
        return Make<Chick>(Obstacle | Falls | Swaps | RainbowByKind | TakenByIvy | TakenByRoots |
                           GivesWayToButterflies);
    }
    Tile& CreateNutTile(int initialLevel) override {
        return Make<Nut>(Obstacle | Falls | Swaps | RainbowByKind | TakenByIvy | TakenByRoots | GivesWayToButterflies,
                         initialLevel);
    }
    // Ice falls but cannot be swapped, and the tile below it still matches.
    Tile& CreateIceTile(int level) override {
        return Make<Ice>(Falls | LetsMatchesThrough | TakesHammer | TakesDirectHits | StopsSideHits | TakenByRoots,
                         level);
    }
    Tile& CreateRockTile(int level) override;
    Tile& CreateHoneyTile() override { return Make<Honey>(Obstacle); }
    Tile& CreateHardenedHoneyTile() override { return Make<HardenedHoney>(Obstacle); }
    // No level is passed, since the nest starts with its fixed count of 3 hits.
    Tile& CreateChickenNestTile() override {
        return Make<ChickenNest>(Obstacle | Falls | Swaps | TakenByRoots | VacuumedAtOnce);
    }
    // The weight keeps only the given vector. The link to its balloon is made apart from this, by
    // BalloonMainTile::AddTiedTiles.
    Tile& CreateBalloonTiedTile(IntVector2 relationDirectionFromItsMainBalloonTile) override {
        return Make<BalloonTiedTile>(
            LetsMatchesThrough | TakesHammer | TakesDirectHits | StopsSideHits | LetsHitsThrough,
            relationDirectionFromItsMainBalloonTile);
    }
    // The mask takes neither hammer nor hits, in line with the class, whose InternalHit does
    // nothing: the balloon leaves by flying off.
    Tile& CreateBalloonMainTile() override { return Make<BalloonMainTile>(StopsSideHits | VacuumedAtOnce); }
    Tile& CreateGardenTile() override { return Make<Garden>(Obstacle | VacuumedAtOnce); }
    // Sand falls but cannot be swapped. The kind with a gem has the same mask, so the rules move
    // both alike.
    Tile& CreateSandTile(int level) override { return Make<EmptySand>(Obstacle | Falls, level); }
    Tile& CreateSandWithGemTile(int level) override { return Make<SandWithGem>(Obstacle | Falls, level); }
    // LetsHitsThrough has to be added by hand, as Obstacle does not include it.
    Tile& CreateExtraMoveTile(int moveAmount) override {
        return Make<ExtraMove>(Obstacle | Falls | Swaps | LetsHitsThrough | TakenByIvy | TakenByRoots, moveAmount);
    }
    Tile& CreateRainbowTile() override {
        // Both rainbow classes share this mask, so the choice below changes the class and not the
        // treatment by these rules. TakesDirectHits is left out on purpose of the mask: the hammer
        // is accepted, a direct hit is not.
        constexpr TileTraits traits = Falls | Swaps | RainbowAlone | TakesHammer | StopsSideHits | LetsHitsThrough |
                                      TakenByHoney | TakenByIvy | TakenByRoots;
        // The answer counts at the moment of creation. Rainbows that are already on the board keep
        // their class when it changes.
        if (isDoubleRainbowActive()) return Make<DoubleRainbowTile>(traits);
        return Make<Rainbow>(traits);
    }
    // The four explosives differ by class only, so a change to the shared mask reaches them all.
    Tile& CreateRocketTile() override { return Make<Rocket>(Explosive); }
    Tile& CreateBombTile() override { return Make<Bomb>(Explosive); }
    Tile& CreateDynamiteTile() override { return Make<Dynamite>(Explosive); }
    Tile& CreateTNTBarrelTile() override { return Make<TNTBarrel>(Explosive); }
    Tile& CreateFireflyJar(int level) override { return Make<FireflyJar>(Obstacle | VacuumedAtOnce, level); }
    // Unlike a bead, a butterfly is taken by neither honey nor ivy, and it does not give way to
    // other butterflies.
    Tile& CreateButterflyTile(TileColor color) override {
        return MakeColored<Butterfly>(
            color, Falls | Swaps | RainbowByColor | TakesHammer | TakesDirectHits | LetsHitsThrough | TakenByRoots);
    }
    // Treated like a bead, except that honey does not take it and it does not give way to
    // butterflies.
    Tile& CreateRocketBoxTile(TileColor color) override {
        return MakeColored<RocketBox>(color, Falls | Swaps | RainbowByColor | TakesHammer | TakesDirectHits |
                                                 LetsHitsThrough | TakenByIvy | TakenByRoots);
    }
    // targetColor is plain data for the constructor and not the tile's own colour, hence Make and
    // not MakeColored.
    Tile& CreateVacuumCleaner(TileColor targetColor, int targetAmount, Direction direction, int priority) override {
        return Make<VacuumCleaner>(StopsSideHits | VacuumedAtOnce, targetColor, targetAmount, direction, priority);
    }
    Tile& CreateHoneyJarTile() override { return Make<HoneyJar>(Obstacle | Falls | Swaps | TakenByIvy | TakenByRoots); }
    Tile& CreateHoneycomb() override { return Make<Honeycomb>(StopsSideHits); }
    Tile& CreatePadlock(PadlockStatus status) override { return Make<Padlock>(Obstacle | VacuumedAtOnce, status); }
    Tile& CreateIvyBushTile() override {
        return Make<IvyBush>(LetsMatchesThrough | TakesHammer | TakesDirectHits | StopsSideHits | VacuumedAtOnce);
    }
    // The colour goes into the component and the countdown into the constructor, so the arguments
    // part ways here.
    Tile& CreateGasCylinder(TileColor color, int startCountdown) override {
        return MakeColored<GasCylinder>(color,
                                        Falls | Swaps | RainbowByColor | TakesHammer | TakesDirectHits |
                                            LetsHitsThrough | TakenByRoots | VacuumedAtOnce,
                                        startCountdown);
    }
    // This mask has TakesSideHits but neither TakesDirectHits nor TakesHammer, so only hits from
    // the side get past it.
    Tile& CreateBeachBallTile(const OrderedSet<TileColor>& colors) override {
        return Make<BeachBallMainTile>(TakesSideHits | StopsSideHits | VacuumedAtOnce, colors);
    }
    Tile& CreateSlaveTile(CompositeTile& master) override;
    Tile& CreateTableClothMainTile(Size size, TableClothTargetHandler& firstTarget,
                                   TableClothTargetHandler& secondTarget) override {
        return Make<TableClothMainTile>(StopsSideHits | VacuumedAtOnce, size, firstTarget, secondTarget);
    }
    // Obstacle without TakesSideHits: a hit on a neighbour leaves the statue as it is.
    Tile& CreateFishStatueTile(int level) override {
        return Make<FishStatue>(TakesHammer | TakesDirectHits | StopsSideHits, level);
    }
    // As with ColoredBox, the colour is known to the constructor only and no colour component is
    // added.
    Tile& CreateBuoyantTile(TileColor color) override { return Make<Buoyant>(Obstacle, color); }
    Tile& CreateGrassSack() override { return Make<GrassSackMainTile>(Obstacle); }
    Tile& CreateJamJarTile() override { return Make<JamJar>(Obstacle | Falls | Swaps | TakenByRoots); }
    // Cat also refuses direct and side hits in its own class, and its InternalHit is empty, so
    // more hit flags here would not wear it down.
    Tile& CreateCat() override { return Make<Cat>(StopsSideHits); }
    // Nothing does not mean that there are no components: the usual 11 are attached, with each
    // flag off.
    Tile& CreateCatFood() override { return Make<CatFood>(Nothing); }
    // Head, body and tail have the same mask, so that the rules treat the whole hose alike. Change
    // the three together.
    Tile& CreateHoseHeadTile(const std::vector<Direction>& initialDirection) override {
        return Make<HoseHead>(Obstacle | LetsHitsThrough, initialDirection);
    }
    Tile& CreateHoseBodyTile(const std::vector<Direction>& initialDirection) override {
        return Make<HoseBody>(Obstacle | LetsHitsThrough, initialDirection);
    }
    Tile& CreateHoseTailTile(const std::vector<Direction>& initialDirection) override {
        return Make<HoseTail>(Obstacle | LetsHitsThrough, initialDirection);
    }
    // The same mask as ColoredBead, so these rules treat it as an ordinary bead.
    Tile& CreateCatColoredBead(TileColor color) override {
        return MakeColored<CatColoredBead>(color, Falls | Swaps | RainbowByColor | TakesHammer | TakesDirectHits |
                                                      LetsHitsThrough | TakenByHoney | TakenByIvy | TakenByRoots |
                                                      GivesWayToButterflies);
    }
    Tile& CreateIceMakerTile() override { return Make<IceMakerMainTile>(Obstacle | VacuumedAtOnce); }
    Tile& CreateCompass() override {
        // Falls without Swaps: the compass moves down with the board, but the player cannot move
        // it.
        return Make<CompassTile>(Falls | TakesHammer | TakesDirectHits | StopsSideHits | TakenByRoots | VacuumedAtOnce);
    }
    // Ivy can take the sack but roots cannot, as TakenByRoots is left out.
    Tile& CreateIvySackTile(int level) override {
        return Make<IvySackTile>(Obstacle | Falls | Swaps | TakenByIvy, level);
    }
    Tile& CreateDuckTile(const std::vector<const Type*>& childTilesTypes) override {
        return Make<Duck>(Obstacle, childTilesTypes);
    }
    Tile& CreateLouieTile(int level) override { return Make<Louie>(Obstacle, level); }
    // Obstacle without TakesSideHits, so its flags are written out one by one.
    Tile& CreateCoconutTile(int level) override {
        return Make<Coconut>(Falls | Swaps | TakesHammer | TakesDirectHits | StopsSideHits | TakenByRoots, level);
    }
    Tile& CreateCakeTile(const OrderedSet<TileColor>& colors) override {
        return Make<Cake>(Obstacle | LetsHitsThrough, colors);
    }
    Tile& CreateStitchBoxTile(StitchBoxColor color, int level) override {
        return Make<StitchBox>(Obstacle | LetsHitsThrough, color, level);
    }
    // Other tiles fall past the rabbit, which does not fall itself. The mask admits the hammer,
    // while the class refuses direct and side hits.
    Tile& CreateRabbitTile() override {
        return Make<Rabbit>(LetsTilesFallThrough | TakesHammer | StopsSideHits | LetsHitsThrough);
    }
    // Roots and RootsBody differ in two flags: only the body has LetsMatchesThrough and
    // TakesDirectHits.
    Tile& CreateRootsTile(Direction direction) override {
        return Make<Roots>(TakesHammer | StopsSideHits | LetsHitsThrough, direction);
    }
    Tile& CreateRootsBodyTile(Direction direction) override {
        return Make<RootsBody>(LetsMatchesThrough | TakesHammer | TakesDirectHits | StopsSideHits | LetsHitsThrough,
                               direction);
    }
    // The default for previousColor repeats the one in TileFactory. C++ takes a default from the
    // static type at the call, so the two must stay equal.
    Tile& CreateEightBall(TileColor color, int startCounter, TileColor previousColor = TileColor::None) override {
        return MakeColored<EightBall>(
            color, Falls | Swaps | RainbowByColor | TakesHammer | TakesDirectHits | LetsHitsThrough | TakenByRoots,
            startCounter, previousColor);
    }
    Tile& CreateLemonadeTrayTile(int lemonadeCount, const OrderedSet<IntVector2>& targets) override {
        return Make<LemonadeTray>(Obstacle | VacuumedAtOnce, lemonadeCount, targets);
    }
    // The same mask as Lemonade: neither hammer nor side hits are accepted.
    Tile& CreateLadyBugTile() override {
        return Make<LadyBug>(Falls | Swaps | TakesDirectHits | StopsSideHits | LetsHitsThrough | TakenByIvy |
                             TakenByRoots | VacuumedAtOnce);
    }
    // The hits left on each rope are kept in the Blanket itself, which also decides when it is
    // worn out.
    Tile& CreateBlanketTile(const OrderedMap<BlanketRopeDirection, int>& ropeHitsByDirection) override {
        return Make<Blanket>(Obstacle, ropeHitsByDirection);
    }
    // The constructor takes the size first and the flowers second, the reverse of this method.
    Tile& CreateVaseTile(const std::vector<TileColor>& flowers, Size size) override {
        return Make<Vase>(Obstacle | VacuumedAtOnce, size, flowers);
    }
    // Unlike the plain rock, this kind uses the default hit properties, so its hit flags have to
    // be set here.
    Tile& CreateRockWithGemTile(int level) override {
        return Make<RockWithGem>(TakesHammer | TakesDirectHits | StopsSideHits | VacuumedAtOnce, level);
    }
    Tile& CreateMailboxTile(int lockLevel, int lettersCount, bool openAtSpawnWhenUnlocked) override {
        return Make<Mailbox>(Obstacle, lockLevel, lettersCount, openAtSpawnWhenUnlocked);
    }
    // Like the rabbit, the mole lets tiles fall past it, but it has no TakesHammer.
    Tile& CreateMoleTile() override { return Make<Mole>(LetsTilesFallThrough | StopsSideHits); }

  private:
    // Obstacle without TakesSideHits, plus movement, LetsHitsThrough and the three Taken flags. A
    // hit on a neighbour therefore does not count as a hit on the explosive. The methods above can
    // use this constant because a class is complete inside its member bodies.
    static constexpr TileTraits Explosive = Falls | Swaps | TakesHammer | TakesDirectHits | StopsSideHits |
                                            LetsHitsThrough | TakenByHoney | TakenByIvy | TakenByRoots;

    // Makes a tile without a colour component. The arguments go to T's constructor unchanged,
    // while the traits never reach it. The TileProperties constructor with one argument clears
    // isColored, so AddTo attaches 11 components.
    template <class T, class... Args>
    static T& Make(TileTraits traits, Args&&... args) {
        // Fetched once, so that the tile and the properties whose members become its components
        // lie in the same memory.
        LevelMemory& memory = LevelMemory::Newest();
        T& tile = memory.New<T>(std::forward<Args>(args)...);
        memory.New<TileProperties>(traits).AddTo(tile);
        return tile;
    }
    // Works as Make does, with the colour as a twelfth component. It is attached even for
    // TileColor::None, since isColored stays true. T's constructor does not get the colour; a
    // class that needs it there must have it among the arguments too.
    template <class T, class... Args>
    static T& MakeColored(TileColor color, TileTraits traits, Args&&... args) {
        LevelMemory& memory = LevelMemory::Newest();
        T& tile = memory.New<T>(std::forward<Args>(args)...);
        memory.New<TileProperties>(traits, color).AddTo(tile);
        return tile;
    }

    // Moved in by the constructor and asked by CreateRainbowTile alone.
    Question<bool> isDoubleRainbowActive;
};
