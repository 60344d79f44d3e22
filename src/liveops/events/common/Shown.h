#pragma once

#include "foundation/base/PersistentTypes.h"
#include "kit/Question.h"

// A value whose change is played back to the player, from what he last saw to what it is now: a bar, a place, a count.
//
//     const Shown<int> wins{key + "_Shown_Wins", {*this, &Race::Wins}};
//
//     const int now = wins.To();
//     bar.Play(wins.From(), now, {*this, [this, now] { wins.Done(now); }});
//
// Never use it for the rules of the game: there the new value counts even if nobody has seen it yet.
template <class T>
class Shown : public Living {
  public:
    Shown(std::string_view key, Question<T> now) : seen(key), now(std::move(now)) {}

    T From() const { return seen.Get(); }
    T To() const { return now(); }
    bool HasNews() const { return !(From() == To()); }
    // To be called with the value that the player has seen. The current value may be a newer one by then.
    void Done(const T& shown) const { seen.Set(shown); }

  private:
    const PersistantType<T> seen;
    const Question<T> now;
};
