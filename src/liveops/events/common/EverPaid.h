#pragma once

#include "foundation/base/PersistentTypes.h"

// Whether the player had bought anything before an event began for him.
class EverPaid {
  public:
    EverPaid(std::string_view answerKey, std::string_view isFixedKey);

    explicit operator bool() const { return answer.Get(); }

  private:
    const PersistentBool answer;
};
