#include "ui/film/Popup_VideoPlayerController.h"

#include "kit/Type.h"
#include "kit/ValueType.h"
#include "shell/framework/GameManager.h"

const Named<Popup_VideoPlayerController, GameState> named("Popup_VideoPlayerController");

void Popup_VideoPlayerController::Setup(FilmPlayer& newFilm, VideoPlayerControlOptions controlOptions) {
    film = newFilm;
    playButton->SetActive(false);
    if (controlOptions == VideoPlayerControlOptions::OnlySkip) {
        for (const Ref<Node>& one : {pauseButton, stepForwardButton, stepBackwardButton}) one->SetActive(false);
        progressPresentation->SetVisible(false);
    } else {
        skipButton->SetActive(false);
    }
    seeking = progressPresentation->OnUpdateIndicatorPosition.Connect(*this, &Popup_VideoPlayerController::Seek);
    holding = progressPresentation->OnPointerDown.Connect(*this, &Popup_VideoPlayerController::Hold);
    lettingGo = progressPresentation->OnPointerUp.Connect(*this, &Popup_VideoPlayerController::LetGo);
}

void Popup_VideoPlayerController::Update() {
    if (film && film->FrameCount() > 0)
        progressPresentation->UpdateProgress(float(std::max<std::int64_t>(film->Frame(), 0)) /
                                             float(film->FrameCount()));
}

void Popup_VideoPlayerController::HandlePausePlay() {
    const bool wasPlaying = pauseButton->IsActive();
    pauseButton->SetActive(!wasPlaying);
    playButton->SetActive(wasPlaying);
    if (film && wasPlaying) film->Pause();
    if (film && !wasPlaying) film->Play();
    autoHider->StartWaitAndHideTimer();
}

void Popup_VideoPlayerController::Step(int frames) {
    if (film) film->SetFrame(film->Frame() + frames);
    autoHider->StartWaitAndHideTimer();
}

void Popup_VideoPlayerController::Seek(float progress) {
    if (film) film->SetFrame(std::int64_t(float(film->FrameCount()) * progress));
}

// The film stands still under the finger.
void Popup_VideoPlayerController::Hold() {
    if (film) film->Pause();
    autoHider->StopWaitAndHideTimer();
}

void Popup_VideoPlayerController::LetGo() {
    if (film) film->Play();
    pauseButton->SetActive(true);
    playButton->SetActive(false);
    autoHider->StartWaitAndHideTimer();
}

void Popup_VideoPlayerController::MoveToEnd() {
    if (film) film->SetFrame(film->FrameCount());
}

// Knows the settings by their name only, as they are in a layer above.
void Popup_VideoPlayerController::Back() {
    for (const Ref<GameState>& popup : GameManager::Instance()->GetAllPopup<GameState>())
        if (TypeOf(*popup).ShortName() == "Popup_Settings") return MoveToEnd();
}

void Popup_VideoPlayerController::Describe(Fields& field) {
    GameState::Describe(field);
    field("pauseButton", pauseButton);
    field("playButton", playButton);
    field("stepForwardButton", stepForwardButton);
    field("stepBackwardButton", stepBackwardButton);
    field("skipButton", skipButton);
    field("progressPresentation", progressPresentation);
    field("autoHider", autoHider);
    field.Call("HandlePausePlay", &Popup_VideoPlayerController::HandlePausePlay);
    field.Call("StepForward", &Popup_VideoPlayerController::StepForward);
    field.Call("StepBackward", &Popup_VideoPlayerController::StepBackward);
    field.Call("MoveToEnd", &Popup_VideoPlayerController::MoveToEnd);
}
