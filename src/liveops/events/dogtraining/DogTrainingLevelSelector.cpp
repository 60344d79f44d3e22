/*
 * Builds a list of boards for each difficulty from the authored ones and shuffles it with a seed
 * made from the event's id. GetBoardAsset then only looks boards up, so the same level index gives
 * the same board for as long as the selector lives.
 */
#include "liveops/events/dogtraining/DogTrainingLevelSelector.h"

#include <fmt/format.h>
#include <ranges>

#include "foundation/base/AssetReader.h"
#include "foundation/base/MathExtra.h"
#include "kit/Random.h"
#include "kit/ValueType.h"

namespace DogTraining {

namespace {

struct BoardConfigAssetWithDifficulty {
    DifficultyLevel difficulty{};
    ResourceBoardConfigAsset boardConfigAsset;

    void Describe(Fields& field) {
        field("difficulty", difficulty);
        field("boardConfigAsset", boardConfigAsset);
    }
};

struct DogTrainingBoards {
    std::vector<BoardConfigAssetWithDifficulty> boardConfigAssetWithDifficulties;

    void Describe(Fields& field) { field("boardConfigAssetWithDifficulties", boardConfigAssetWithDifficulties); }
};

// The same on every device and in every run (FNV-1a).
std::uint64_t SeedOf(std::string_view text) {
    std::uint64_t hash = 0xcbf29ce484222325;
    // The cast makes the result independent of whether char is signed. The product is meant to
    // overflow, which is well defined for unsigned numbers.
    for (const char character : text) hash = (hash ^ static_cast<unsigned char>(character)) * 0x100000001b3;
    return hash;
}

}  // namespace

DogTrainingLevelSelector::DogTrainingLevelSelector(int passedLevelsCount, std::string_view eventId) {
    const std::unique_ptr<DogTrainingBoards> authored = Load<DogTrainingBoards>("liveops/dogtraining/Boards");
    if (authored)
        for (const auto& board : authored->boardConfigAssetWithDifficulties | std::views::take(passedLevelsCount))
            boards[board.difficulty].push_back(board.boardConfigAsset);
    // If the asset could not be loaded, the lists are empty and this throws too. Past this check
    // the normal list has at least one board, which the at() and the modulo in GetBoardAsset rely
    // on.
    if (boards[DifficultyLevel::Normal].empty())
        throw std::runtime_error(fmt::format(
            "none of the first {} boards in liveops/dogtraining/Boards is of normal difficulty", passedLevelsCount));
    Random random(SeedOf(eventId));
    // One generator serves all lists in the order of the map's keys, so a list that has grown can
    // also change the order of those after it.
    for (auto& [difficulty, list] : boards) MathExtra::Shuffle(list, random);
}

const ResourceBoardConfigAsset& DogTrainingLevelSelector::GetBoardAsset(DifficultyLevel difficulty,
                                                                        int levelIndex) const {
    const auto own = boards.find(difficulty);
    if (own != boards.end() && levelIndex < std::ssize(own->second)) return own->second[levelIndex];
    const std::vector<ResourceBoardConfigAsset>& normal = boards.at(DifficultyLevel::Normal);
    // The index is not reduced by the boards already used. If a difficulty has 3 boards and there
    // are 5 normal ones, level 3 gets normal[3] and level 7 gets normal[2]. The index must not be
    // negative.
    return normal[levelIndex % normal.size()];
}

}  // namespace DogTraining
