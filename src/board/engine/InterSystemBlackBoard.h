#pragma once

#include <cstdint>

#include "board/engine/BlackBoardData.h"
#include "foundation/base/ComponentSystem.h"

// The records of one frame or of one session. There is one record of each type, and it is looked up by that type.
class InterSystemBlackBoard : public BasicSpecializedEntity<BlackBoardData> {
  public:
    void AddComponent(BlackBoardData& record);

    // Clears the records that were written, in the order in which they were added.
    void Clear();

    // Has one bit set for each record that was written since the last Clear; the bit EveryFrame is always set. Records
    // beyond the sixty-third share the last bit.
    static constexpr std::uint64_t EveryFrame = 1;
    std::uint64_t Written() const { return written; }
    static std::uint64_t BitOf(const BlackBoardData& record) { return record.bit; }

  private:
    std::uint64_t written = EveryFrame;
};
