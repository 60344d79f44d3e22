#pragma once

#include <tuple>
#include <utility>
#include <vector>

#include "board/engine/PresentationHandler.h"
#include "kit/Delegate.h"

// Answers for the rules as a view gives them: between two updates, and none before one more full update has passed.
// Whoever runs the controller says when an update starts and has ended.
class AnswerQueue : public virtual Living {
  public:
    // The view has done what it was asked for, after as many seconds.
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
        std::swap(answers, waitingAnswers);  // an answer may well lead to the next question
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
        int update;  // after which it may come
        Delegate<> waiting;
    };

    std::vector<Answer> answers;
    std::vector<Answer> waitingAnswers;
    double time = 0;
    int startedUpdates = 0;
};

// A port that shows nothing and answers. A line for each of its operations is enough. Those of an area stand together
// in a file beside this one (MovePorts.h, FallPorts.h), where whole games find them too.
//
//     struct SwappingAnswers : Answering<SwappingPresentationHandler> {
//         void PlaySwap(CellStack&, CellStack&, Delegate<> onCompleted) override { Answer(onCompleted); }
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
