#pragma once

#include "kit/Delegate.h"

// For a request that may have been carried out although it failed: its answer was lost, or it was refused because an
// earlier attempt had worked. After any failure, `refresh` fetches what the server shows now. If `isDone` finds the
// effect there, `onSuccess` is called, otherwise `onFail`. Nothing is fetched or called once the owner is gone.
//
//     requests.Send(leave, onSuccess, UnlessDone<ClanFailureResponse>(*this, &TeamController::RefreshMyTeam, hasLeft,
//                                                                     onSuccess, onFail));
//
// If `refresh` brings an Answer, `isDone` gets it: UnlessDone<Failure, Answer>(…).
template <class Failure, class... Answer>
Delegate<const Failure&> UnlessDone(auto& owner, auto refresh, auto isDone, Delegate<> onSuccess,
                                    Delegate<const Failure&> onFail) {
    const Delegate<Delegate<const Answer&...>, Delegate<const Failure&>> fetch(owner, refresh);
    const auto look = [&owner, fetch, isDone, onSuccess, onFail](const Failure& failure) {
        const auto compare = [isDone, onSuccess, onFail, failure](const Answer&... answer) {
            isDone(answer...) ? onSuccess() : onFail(failure);
        };
        fetch({owner, compare}, {owner, [onFail, failure](const Failure&) { onFail(failure); }});
    };
    return {owner, look};
}
