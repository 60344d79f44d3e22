/*
 * Gives each added record a bit in one shared mask, and later walks the set bits of that mask to
 * find the records to clear.
 */
#include "board/engine/InterSystemBlackBoard.h"

#include <algorithm>
#include <bit>

namespace {

constexpr std::size_t LastBit = 63;

}  // namespace

void BlackBoardData::Clear() {
    for (RecordField* field = fields; field; field = field->next) field->Reset();
}

void InterSystemBlackBoard::AddComponent(BlackBoardData& record) {
    // Taken before the record is added: the first gets bit 1, as bit 0 is EveryFrame, and the 63rd
    // and all later ones get bit 63.
    record.bit = std::uint64_t{1} << std::min(AllComponents().size() + 1, LastBit);
    record.written = &written;
    BasicSpecializedEntity::AddComponent(record);
}

void InterSystemBlackBoard::Clear() {
    const std::vector<BlackBoardData*>& records = AllComponents();
    // Each round drops the lowest set bit. Bit n stands for records[n - 1], and bit 63 also for
    // everything after records[62].
    for (std::uint64_t left = written & ~EveryFrame; left; left &= left - 1) {
        const std::size_t bit = std::countr_zero(left);
        records[bit - 1]->Clear();
        if (bit == LastBit)
            for (std::size_t i = LastBit; i < records.size(); ++i) records[i]->Clear();
    }
    written = EveryFrame;
}
