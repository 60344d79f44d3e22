#pragma once

#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"

// What moves before the player's eyes, from what he last saw to what is so now: a bar, a place, a count.
//
//     const Shown<int> wins{key + "_Shown_Wins", {*this, &Race::Wins}};
//
//     const int now = wins.To();
//     bar.Play(wins.From(), now, {*this, [this, now] { wins.Done(now); }});
//
// The rules never ask it: what is so, is so before anybody has seen it.
template <class T>
class Shown : public Living {
  public:
    Shown(std::string_view key, Question<T> now) : seen(key), now(std::move(now)) {}

    T From() const { return seen.Get(); }
    T To() const { return now(); }
    bool HasNews() const { return !(From() == To()); }
    // Once it has been seen. More may have come meanwhile, so it is told what was.
    void Done(const T& shown) const { seen.Set(shown); }

  private:
    const PersistantType<T> seen;
    const Question<T> now;
};
