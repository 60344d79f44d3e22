/*
 * Fills the niche with a spot for each gem of the board, and carries found gems from the board
 * into their spots. UpdateGems has to run before RetrieveGem, because a gem id is used as an index
 * into the spots it made. Both end in ShowRetrieved, which swaps the image of the missing gem for
 * that of the found one.
 */
#include "liveops/events/treasuredig/GnomeTreasureRetrievedGemsPresenter.h"

#include "kit/ValueType.h"
#include "runtime/interface/Image.h"
#include "runtime/interface/Layout.h"
#include "runtime/motion/Tween.h"

namespace TreasureDig {

const Named<GnomeTreasureRetrievedGemsPresenter, Base> named("GnomeTreasureRetrievedGemsPresenter");

void GnomeTreasureRetrievedGemsPresenter::UpdateGems(const std::vector<GnomeTreasureGridHandler::GemPlacement>& gems,
                                                     const std::vector<int>& retrieved) {
    for (const Ref<Node>& spot : spots) spot->DestroyNow();
    spots.clear();
    // The spots are added in the order of the list, so the gems must come sorted by id, starting
    // at 0.
    for (const GnomeTreasureGridHandler::GemPlacement& gem : gems) {
        Node& spot = gemSpotMolde->Copy(*gemSpots);
        spot.SetActive(true);
        for (const char* image : {"missingImage", "gemImage"})
            spot.FindNode(image)->Get<Image>()->SetSprite("events/treasure-dig-gem-" + gem.GemMolde);
        spots.push_back(spot);
    }
    Layout::Rebuild(*gemSpots);
    // Ids without a spot are skipped, because at() would throw on them.
    for (const int gemId : retrieved)
        if (gemId >= 0 && gemId < static_cast<int>(spots.size())) ShowRetrieved(gemId);
}

void GnomeTreasureRetrievedGemsPresenter::ShowRetrieved(int gemId) {
    spots.at(gemId)->FindNode("missingImage")->SetActive(false);
    spots.at(gemId)->FindNode("gemImage")->SetActive(true);
}

Routine GnomeTreasureRetrievedGemsPresenter::RetrieveGem(int gemId, Ref<Node> gem, bool isRevealAll) {
    // The routine waits several times, and UpdateGems may destroy the spots meanwhile. So the spot
    // is held by a Ref, and both ends are tested again after the waits.
    const Ref<Node> spot = spots.at(gemId);
    if (!gem || !spot) co_return;
    foundSound->Play();
    // Takes the gem off the board without a visible jump, so that it no longer depends on the
    // board's nodes during the flight.
    gem->SetParent(*GetNode().Parent(), Keep::World);
    FadeTo(*gem->FindNode("shadowGemImage")->Get<Image>(), 0, 0.3f).SetDelay(0.08f);
    const float scale = gem->Scale().x;
    const float swelling =
        isRevealAll ? revealAllPunchScaleDurationRange.GetRandomInRange(Random::Shared()) : punchScaleDuration;
    co_await ScaleTo(*gem, scale * punchScaleMultiplier, swelling).SetEase(Ease::InOutSine).Ended();
    co_await ScaleTo(*gem, scale, punchScaleDuration).Ended();
    if (!gem || !spot) co_return;
    // Makes the gem as wide as its spot. With a spot 60 wide and a gem 120 wide, both at world
    // scale 1, a gem of scale 1 shrinks to 0.5. This is worked out after the swelling has ended,
    // when the gem is back at `scale`.
    const float target = scale * spot->Size().x * spot->WorldScale().x / (gem->Size().x * gem->WorldScale().x);
    // Not awaited, so the gem shrinks while it flies; both take the same time.
    ScaleTo(*gem, target, gemRetrievalAnimationDuration).SetEase(Ease::InOutSine);
    co_await JumpTo(*gem, spot->WorldPosition(), retrievalArcJumpPower, gemRetrievalAnimationDuration, 1, Space::World)
        .SetEase(Ease::InOutSine)
        .Ended();
    if (gem) gem->Destroy();
    if (spot) ShowRetrieved(gemId);
}

void GnomeTreasureRetrievedGemsPresenter::CloseDoor() {
    door->Play("close");
    doorSound->Play();
}

void GnomeTreasureRetrievedGemsPresenter::Describe(Fields& field) {
    Base::Describe(field);
    field("gemSpots", gemSpots);
    field("gemSpotMolde", gemSpotMolde);
    field("door", door);
    field("doorSound", doorSound);
    field("foundSound", foundSound);
    field("punchScaleDuration", punchScaleDuration);
    field("revealAllPunchScaleDurationRange", revealAllPunchScaleDurationRange);
    field("punchScaleMultiplier", punchScaleMultiplier);
    field("gemRetrievalAnimationDuration", gemRetrievalAnimationDuration);
    field("retrievalArcJumpPower", retrievalArcJumpPower);
}

}  // namespace TreasureDig
