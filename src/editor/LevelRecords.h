#pragma once

#include <algorithm>
#include <span>
#include <tuple>
#include <vector>

#include "board/model/config/BoardConfig.h"

class GameBoard;

// The lists in which a level keeps the values of single squares, one for each kind of piece.
class LevelRecords {
  public:
    explicit LevelRecords(BoardConfig& boardConfig) : boardConfig(boardConfig) {}

    template <class Record>
    std::vector<Record>& All() const;
    template <class Record>
    Record& GetOrCreate(int cellIndex) const;

    // Drops the records of pieces that are gone, and adds missing ones for the pieces on the given squares.
    void Synchronise(const GameBoard& board, std::span<const IntVector2> positions) const;

  private:
    template <class Record, class Piece>
    void SynchroniseRecords(const GameBoard& board, std::span<const IntVector2> positions) const;
    template <class Record, class Piece>
    void Disconnect(const GameBoard& board, std::span<const IntVector2> positions) const;

    BoardConfig& boardConfig;
};

template <class Record>
std::vector<Record>& LevelRecords::All() const {
    BoardConfig& level = boardConfig;
    return std::get<std::vector<Record>&>(std::tie(
        level.vacuumCleanerBoardSpecificConfigs, level.tableClothBoardSpecificConfigs,
        level.grassSackBoardSpecificConfigs, level.catPathBoardSpecificConfigs, level.hosePathBoardSpecificConfigs,
        level.stitchBoxBoardSpecificConfigs, level.tileSourceCreatorSpecificConfigs, level.balloonBoardSpecificConfigs,
        level.eightBallBoardSpecificConfigs, level.lemonadeTrayBoardSpecificConfigs, level.blanketBoardSpecificConfigs,
        level.vaseBoardSpecificConfigs));
}

template <class Record>
Record& LevelRecords::GetOrCreate(int cellIndex) const {
    std::vector<Record>& records = All<Record>();
    const auto found = std::ranges::find(records, cellIndex, &Record::cellIndex);
    return found == records.end() ? records.emplace_back(cellIndex) : *found;
}
