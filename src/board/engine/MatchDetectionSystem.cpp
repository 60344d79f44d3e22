/*
 * Searches the colours of the MatchingBoard for runs, joins those that cross and publishes each
 * group as a match. The search is repeated only when a colour has changed, but grouping and
 * publishing happen in every frame. So a match that is held up by a tile that is not free is tried
 * again from the stored runs.
 */
#include "board/engine/MatchDetectionSystem.h"

#include <algorithm>

#include "board/engine/GameplayController.h"
#include "board/engine/MatchingBoard.h"
#include "board/engine/QueryUtilities.h"
#include "board/engine/Records.h"

// searchedRevision starts one off the current revision, so that the first Update searches.
MatchDetectionSystem::MatchDetectionSystem(GameplayController& gameplayController)
    : GameplaySystem(gameplayController),
      matchingBoard(gameplayController.Shared<MatchingBoard>()),
      createdMatchesData(GetFrameData<CreatedMatchesData>()),
      searchedRevision(matchingBoard.ColorRevision() - 1) {}

void MatchDetectionSystem::Update(float dt) {
    // Must come first, because it brings the colours and ColorRevision up to date.
    matchingBoard.Refresh();
    if (searchedRevision != matchingBoard.ColorRevision()) {
        searchedRevision = matchingBoard.ColorRevision();
        runs.clear();
        FindRuns(1);
        FindRuns(matchingBoard.Stride());
    }
    // Moves all runs that cross the first one, directly or by way of others, next to it. Together they form one match.
    for (auto first = runs.begin(); first != runs.end();) {
        // The group is [first, end) and grows while it is walked, so newcomers are compared, too.
        // If A crosses D and D crosses B, then A B C D becomes A D B C with the first three as one
        // match.
        auto end = first + 1;
        for (auto run = first; run != end; ++run)
            for (auto other = end; other != runs.end(); ++other)
                if (run->Crosses(*other)) std::rotate(end++, other, other + 1);
        Publish({first, end});
        first = end;
    }
}

// The loop has no branch, so that many squares can be compared at once.
bool MatchDetectionSystem::HasRun(int step) const {
    const MatchingBoard::Colors* first = matchingBoard.AllColors() + matchingBoard.FirstPlace();
    const int count = matchingBoard.EndPlace() - matchingBoard.FirstPlace();
    std::uint8_t found = 0;
    for (int i = 0; i < count; ++i) {
        const std::uint8_t isPair = (first[i] & first[i + step]) != 0;
        // At the last places this reads up to two rows past EndPlace, which the empty rows below
        // the board allow for.
        const std::uint8_t isNextPair = (first[i + step] & first[i + 2 * step]) != 0;
        found |= isPair & isNextPair;
    }
    return found;
}

void MatchDetectionSystem::FindRuns(int step) {
    if (!HasRun(step)) return;
    for (int place = matchingBoard.FirstPlace(); place < matchingBoard.EndPlace(); ++place) {
        // Accepts only the start of a run, so that each is found once. With four equal tiles at 20
        // to 23, place 21 is rejected because 20 matches it.
        if (!matchingBoard.DoesMatch(place, place + step) || matchingBoard.DoesMatch(place - step, place) ||
            !matchingBoard.DoesMatch(place + step, place + 2 * step))
            continue;
        int length = 3;
        while (matchingBoard.DoesMatch(place + (length - 1) * step, place + length * step)) ++length;
        runs.push_back({place, step, length});
    }
}

bool MatchDetectionSystem::Run::Crosses(const Run& other) const {
    for (int i = 0; i < length; ++i) {
        // With a stride of 9, the row 30, 31, 32 crosses the column 22, 31, 40: for 31 the
        // distance is 9, a multiple of the step, and 9 / 9 = 1 is within the length.
        const int distance = first + i * step - other.first;
        if (distance >= 0 && distance % other.step == 0 && distance / other.step < other.length) return true;
    }
    return false;
}

void MatchDetectionSystem::Publish(std::span<const Run> crossingRuns) {
    Match match;
    for (const Run& run : crossingRuns)
        for (int i = 0; i < run.length; ++i) {
            const CellStack& cellStack = *matchingBoard.CellStackAt(run.first + i * run.step);
            // One tile that is not free holds back the whole group, never just its own run.
            if (!QueryUtilities::IsFullyFree(cellStack)) return;
            match.tileStacks.insert(cellStack.CurrentTileStack());
        }
    createdMatchesData.data.push_back(std::move(match));
}
