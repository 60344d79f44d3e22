#pragma once

#include "foundation/base/EventManager.h"
#include "foundation/platform/Base.h"
#include "runtime/interface/Text.h"

struct TaskConfig;

// Plays the town's tasks one after another without a player, and answers what the stories ask.
class ScenarioPlayer : public Living {
  public:
    void Start(Delegate<const TaskConfig&> newOnTaskStart);  // up to the last task that is written
    void Stop();

    void SetPlayingSpeed(float speed);  // also where a story goes back to its own
    static float GetPlayingSpeed();
    void SetInteractionDelay(float delayInSeconds) { interactionDelay = delayInSeconds; }
    float GetInteractionDelay() const { return interactionDelay; }
    void SetItemIndexToChoose(int index) { itemIndexToChoose = index; }
    int ItemIndexToChoose() const { return itemIndexToChoose; }
    bool IsPlaying() const { return isPlaying; }

  private:
    void StartDoingATask();
    void ScheduleInteraction();
    void ProcessOneInteraction() const;

    Delegate<const TaskConfig&> onTaskStart;
    float playingSpeed = 1;
    float interactionDelay = 1.5f;  // of real time
    int itemIndexToChoose = 0;
    bool isPlaying = false;
};

class ScenarioPlayerPanel : public Base {
  public:
    void StartPlaying();
    void StopPlaying() { scenarioPlayer.Stop(); }
    void Exit();
    void SetPlayingSpeed(float speed);
    void SetInteractionDelay(float seconds);
    void SetItemIndexToChoose(int index) { scenarioPlayer.SetItemIndexToChoose(index); }
    void ToggleVisibility();

    void Describe(Fields& field) override;

  protected:
    void OnCreated() override;

  private:
    void UpdateInfo(const TaskConfig& task);

    Ref<Node> controls;
    Ref<Text> infoText;
    Ref<Text> speedText;
    Ref<Text> delayText;
    ScenarioPlayer scenarioPlayer;
};
