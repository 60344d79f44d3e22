/*
 * Puts candies on the colored beads of a level and counts those that are hit. OnLevelShown resets
 * the count and, if the level counts, builds a factory, a generation handler and a hit handler in
 * the level's memory and joins them in one gameplay system. Both handlers refer back to the
 * CandiesOnBoard, which therefore has to outlive them, and both stop their work once its isWon is
 * set.
 */
#include "liveops/events/collection/CandiesOnBoard.h"

#include <fmt/format.h>

#include "board/engine/TileSourceSystem.h"
#include "board/mechanics/CollectableTileAttachmentsGameplaySystem.h"
#include "board/model/kinds/ColoredBead.h"
#include "board/view/CollectableTileAttachmentPresentation.h"
#include "foundation/base/Authored.h"
#include "kit/ValueType.h"

namespace Collection {

namespace {

using Settings = CandyCollectableTileAttachmentsGenerationData;
const Named<SettingsConfigurer<Settings>, AuthoredConfiguration> namedSettings(
    "CandyCollectableTileAttachmentsGenerationHandlerConfigurer");

class CandyCollectableTileAttachmentPresentation : public CollectableTileAttachmentPresentation {
  public:
    // Only 1 and 3 have a picture. Any other number hides both and leaves just the text: 2 would
    // show "+2" alone.
    void SetupVisual(int candies) {
        singleCandyVisual->SetActive(candies == 1);
        tripleCandyVisual->SetActive(candies == 3);
        candyCountText->SetText(fmt::format("+{}", candies));
    }
    void Describe(Fields& field) override {
        CollectableTileAttachmentPresentation::Describe(field);
        field("singleCandyVisual", singleCandyVisual);
        field("tripleCandyVisual", tripleCandyVisual);
        field("candyCountText", candyCountText);
    }

  private:
    Ref<Node> singleCandyVisual;
    Ref<Node> tripleCandyVisual;
    Ref<TextAdapter> candyCountText;
};
const Named<CandyCollectableTileAttachmentPresentation, Base> namedView("CandyCollectableTileAttachmentPresentation");

class CandyCollectableTileAttachment : public CollectableTileAttachment {
  public:
    // The view is passed to the base and also kept here under its own type, as SetCandyCount needs
    // its SetupVisual.
    explicit CandyCollectableTileAttachment(CandyCollectableTileAttachmentPresentation& view)
        : CollectableTileAttachment(view), view(view) {}

    int CandyCount() const { return candyCount; }
    // Keeps number and picture in step. The initial candyCount of 1 does not touch the view, so a
    // new candy needs this call before its picture is right.
    void SetCandyCount(int value) {
        candyCount = value;
        view.SetupVisual(value);
    }

  private:
    // Nothing happens here, because CandyAttachmentHitHandler adds the candies to the count.
    void InternalHit() override {}

    CandyCollectableTileAttachmentPresentation& view;
    int candyCount = 1;
};

using Candy = CandyCollectableTileAttachment;
using CandyView = CandyCollectableTileAttachmentPresentation;

}  // namespace

class CandiesOnBoard::CandyAttachmentFactory : public AttachmentPresentationFactory<Candy, CandyView> {
  public:
    CandyAttachmentFactory(LevelMemory& memory, std::string_view look) : memory(memory) {
        SetupAttachmentPresentationMolde(look);
    }

  private:
    // Made in the level's memory, so the returned reference stays valid after this call and nobody
    // here deletes the candy.
    Candy& CreateNewAttachment(CandyView& view) override { return memory.New<Candy>(view); }

    LevelMemory& memory;
};

class CandiesOnBoard::CandyAttachmentGenerationHandler : public AttachmentGenerationHandler<Candy> {
  public:
    CandyAttachmentGenerationHandler(CandyAttachmentFactory& factory, Random& random, const CandiesOnBoard& candies)
        : AttachmentGenerationHandler(factory, random), random(random), candies(candies) {
        // Hands the settings to the base class. The chance for a triple candy is read separately,
        // in SetupGeneratedAttachment.
        Setup(candies.settings);
    }

  private:
    // As gives nothing for a tile of another kind, so those get no candy.
    bool IsTileTypeAppropriate(const Tile& tile) const override { return !candies.isWon && As<ColoredBead>(tile); }
    void SetupGeneratedAttachment(Candy& candy) override {
        // Drawn anew for each candy: with a chance of 0.25, a draw of 0.1 gives 3 candies, while
        // 0.25 and above give 1. A chance of 0 gives no triples, since no draw is below it.
        candy.SetCandyCount(random.Range(0.f, 1.f) < candies.settings.ChanceToGenerateTripleScoreAttachment ? 3 : 1);
    }

    Random& random;
    const CandiesOnBoard& candies;
};

class CandiesOnBoard::CandyAttachmentHitHandler : public AttachmentHitHandler<Candy> {
  public:
    explicit CandyAttachmentHitHandler(CandiesOnBoard& candies) : candies(candies) {}

  private:
    bool CanAttachmentBeHit(const Candy&) const override { return !candies.isWon; }
    // Adds 1 or 3, the number set when the candy was generated.
    void HitAttachmentInternal(Candy& candy) override { candies.count += candy.CandyCount(); }

    CandiesOnBoard& candies;
};

CandiesOnBoard::CandiesOnBoard(std::string look, Question<bool> doesLevelCount)
    : look(std::move(look)), doesLevelCount(std::move(doesLevelCount)), settings(Authored<Settings>()) {}

// The reset stands before the early return, so that a level that does not count shows 0 and not
// the number of the level before. The question is asked again for each level.
void CandiesOnBoard::OnLevelShown(const LevelPresentationInitializedEvent& shown) {
    count = 0;
    isWon = false;
    if (!doesLevelCount()) return;
    GameplayController& level = shown.gpc;
    LevelMemory& memory = level.Memory();
    // The order follows the references: the generation handler takes the factory, and the system
    // takes both handlers. All come from the level's memory, as they are still needed after this
    // method returns.
    auto& factory = memory.New<CandyAttachmentFactory>(memory, look);
    auto& generation = memory.New<CandyAttachmentGenerationHandler>(factory, level.GetRandom(), *this);
    auto& hits = memory.New<CandyAttachmentHitHandler>(*this);
    level.AddGeneralSystem<TileSourceSystem>(
        memory.New<CollectableTileAttachmentsGameplaySystem<Candy>>(generation, hits, level));
}

// These names tie the values to the authored data. They start with a small letter, unlike the
// members.
void CandyCollectableTileAttachmentsGenerationData::Describe(Fields& field) {
    field("inBoardAttachmentsCountLimit", InBoardAttachmentsCountLimit);
    field("inLevelAttachmentsCountLimit", InLevelAttachmentsCountLimit);
    field("requiredPassedGenerationTurnsCountMin", RequiredPassedGenerationTurnsCountMin);
    field("requiredPassedGenerationTurnsCountMax", RequiredPassedGenerationTurnsCountMax);
    field("chanceToGenerateTripleScoreAttachment", ChanceToGenerateTripleScoreAttachment);
}

}  // namespace Collection
