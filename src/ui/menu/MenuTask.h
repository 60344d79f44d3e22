#pragma once

#include <memory>
#include <string_view>

#include "kit/Question.h"
#include "ui/menu/MainMenuTask.h"

// A task's turn among those that run when the main menu opens. Whoever opens something answers: End, so that nothing
// opens above it, or GoOn once it has closed. A turn that is dropped has shown nothing, and the others go on.
class MenuTurn {
  public:
    enum class Answer { End, GoOn, Dropped };

    MenuTurn() = default;  // for what the player opens himself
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

// Something that a feature shows by itself when the main menu opens and it is due. One with an id takes the place of an
// earlier one, and others may ask the chain for it.
class MenuTask {
  public:
    MenuTask(int priority, Question<bool> isDue, Delegate<MenuTurn> show, std::string_view id = {});
    ~MenuTask();
    MenuTask(const MenuTask&) = delete;

  private:
    std::shared_ptr<Task> task;
    Ref<MainMenuTaskChainService> chain;
};
