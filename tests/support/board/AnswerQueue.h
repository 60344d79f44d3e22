#pragma once

#include <tuple>
#include <utility>
#include <vector>

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

// Answers the rules as a view would: between two updates, and only after one more full update has passed. The code that
// runs the controller reports when an update starts and ends.
class AnswerQueue : public virtual Living {
  public:
    // Reports after this many seconds that the view has done what it was asked for.
    template <class... Args>
    void Add(float seconds, const Delegate<Args...>& waiting, std::type_identity_t<Args>... args) {
        if constexpr (sizeof...(Args) == 0)
            answers.push_back({time + seconds, startedUpdates + 1, waiting});
        else
            Add(seconds,
                Delegate<>(*this, [waiting, told = std::tuple<Args...>(args...)] { std::apply(waiting, told); }));
    }

    void StartUpdate(float dt) {
        ++startedUpdates;
        time += dt;
    }
    void EndUpdate() {
        if (answers.empty()) return;
        std::swap(answers, waitingAnswers);  // an answer may lead to the next question
        for (Answer& answer : waitingAnswers) {
            if (answer.due <= time && answer.update <= startedUpdates)
                answer.waiting();
            else
                answers.push_back(std::move(answer));
        }
        waitingAnswers.clear();
    }

    bool IsEmpty() const { return answers.empty(); }

  private:
    struct Answer {
        double due;
        int update;  // the answer may come after this update
        Delegate<> waiting;
    };

    std::vector<Answer> answers;
    std::vector<Answer> waitingAnswers;
    double time = 0;
    int startedUpdates = 0;
};

// A port that shows nothing and only answers. Each of its operations needs just one line. The ports of an area share a
// file beside this one (MovePorts.h, HitPorts.h), where whole games find them too.
//
//     struct SwappingAnswers : Answering<SwappingPresentationHandler> {
//         void HandleSwap(CellStack&, CellStack&, Delegate<> onComplete) override { Answer(onComplete); }
//     };
template <class Port>
class Answering : public Port {
  public:
    void AnswerThrough(AnswerQueue& newQueue) { queue = newQueue; }

  protected:
    template <class... Args>
    void Answer(const Delegate<Args...>& waiting, std::type_identity_t<Args>... args) {
        queue->Add(0, waiting, args...);
    }
    template <class... Args>
    void AnswerAfter(float seconds, const Delegate<Args...>& waiting, std::type_identity_t<Args>... args) {
        queue->Add(seconds, waiting, args...);
    }

  private:
    Ptr<AnswerQueue> queue;
};
