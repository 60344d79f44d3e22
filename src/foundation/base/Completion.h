#pragma once

#include <memory>
#include <utility>

#include "kit/Delegate.h"

// Reports exactly once that something is done: when it is called, or in the next frame if nobody is left who could call
// it, because what moved or loaded is gone. If there are copies, the first call of any of them counts.
class Completion {
  public:
    Completion() = default;
    Completion(Delegate<> tell) : pending(std::make_shared<Pending>(std::move(tell))) {}

    void operator()() const {
        if (pending) std::exchange(pending->tell, {})();
    }

  private:
    struct Pending {
        explicit Pending(Delegate<> tell) : tell(std::move(tell)) {}
        ~Pending();
        Delegate<> tell;
    };
    std::shared_ptr<Pending> pending;
};
