#pragma once

#include "board/engine/Events.h"
#include "board/mechanics/CollectableTileAttachment.h"
#include "board/view/screen/GameplayState.h"
#include "foundation/base/Hears.h"
#include "kit/Describe.h"
#include "kit/Question.h"

namespace Collection {

struct CandyCollectableTileAttachmentsGenerationData : CollectableTileAttachmentsGenerationData {
    void Describe(Fields& field);

    float ChanceToGenerateTripleScoreAttachment = 0;  // from 0 to 1
};

// Puts candies on the beads of each level for which `doesLevelCount` is true, and counts those that the player collects
// until he has won. Each candy counts as one or as three.
class CandiesOnBoard : public Living {
  public:
    CandiesOnBoard(std::string look, Question<bool> doesLevelCount);

    int Get() const { return count; }  // in the running level, or in the last one

  private:
    class CandyAttachmentFactory;
    class CandyAttachmentGenerationHandler;
    class CandyAttachmentHitHandler;
    void OnLevelShown(const LevelPresentationInitializedEvent& shown);
    void OnLevelEnded(const LevelEndedEvent& ended) { isWon = ended.result == LevelResult::Win; }

    const std::string look;
    const Question<bool> doesLevelCount;
    const CandyCollectableTileAttachmentsGenerationData settings;
    int count = 0;
    bool isWon = false;  // after that, candies vanish with their beads, and do not count
    Hears<LevelPresentationInitializedEvent> levelShown{*this, &CandiesOnBoard::OnLevelShown};
    Hears<LevelEndedEvent> levelEnded{*this, &CandiesOnBoard::OnLevelEnded};
};

}  // namespace Collection
