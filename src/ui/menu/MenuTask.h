#pragma once

#include <memory>
#include <string_view>

#include "kit/Question.h"
#include "ui/menu/MainMenuTask.h"

// The turn of one task among those that run when the main menu opens. A task that opens something must answer: with
// End, so that nothing opens above it, or with GoOn once it has closed. A turn that is dropped without an answer has
// shown nothing, and the others go on.
class MenuTurn {
  public:
    enum class Answer { End, GoOn, Dropped };

    MenuTurn() = default;  // for popups that the player opens himself
    explicit MenuTurn(Delegate<Answer> tell) : answer(std::make_shared<Pending>(std::move(tell))) {}

    void End() const { Give(Answer::End); }
    void GoOn() const { Give(Answer::GoOn); }

  private:
    friend class Intro;
    struct Pending {
        explicit Pending(Delegate<Answer> tell) : tell(std::move(tell)) {}
        ~Pending();

        Delegate<Answer> tell;
        bool isGiven = false;
    };
    void Give(Answer given) const;

    std::shared_ptr<Pending> answer;
};

// Something that a feature shows by itself when the main menu opens, if it is due. A task with an id replaces an
// earlier one with the same id, and other code may ask the chain for it.
class MenuTask {
  public:
    MenuTask(int priority, Question<bool> isDue, Delegate<MenuTurn> show, std::string_view id = {});
    ~MenuTask();
    MenuTask(const MenuTask&) = delete;

  private:
    std::shared_ptr<Task> task;
    Ref<MainMenuTaskChainService> chain;
};
