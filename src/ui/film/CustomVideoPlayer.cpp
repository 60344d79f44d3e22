#include "ui/film/CustomVideoPlayer.h"

#include "foundation/base/TimeScheduler.h"
#include "kit/ValueType.h"
#include "runtime/scene/Scenes.h"
#include "server/ServerConfigManager.h"
#include "shell/framework/GameManager.h"
#include "shell/framework/MusicManager.h"
#include "ui/film/Popup_VideoPlayerController.h"

const Named<CustomVideoPlayer, IVideoPlayer> named("Zoror3.Main.VideoPlayer.CustomVideoPlayer");
const Named<Popup_VideoBlackUnderlay, GameState> namedVideoBlackUnderlay("Popup_VideoBlackUnderlay");

namespace {

struct IntroVideoPlayerServerConfig {
    void Describe(Fields& field) { field("controlOptions", controlOptions); }
    VideoPlayerControlOptions controlOptions = VideoPlayerControlOptions::OnlyControls;
};

TimeScheduler& Later() { return ServiceLocator::Find<TimeScheduler>(); }

void MuteMusic(float seconds) {
    if (const Ptr<MusicManager> music = Scenes::Find<MusicManager>()) music->MuteMusicForDuration(seconds, 0.3f, 1);
}

}  // namespace

void Popup_VideoBlackUnderlay::Describe(Fields& field) {
    GameState::Describe(field);
    field("film", film);
}

void CustomVideoPlayer::Play(const std::string& videoPath, float timeOut, Delegate<> onStarted,
                             Delegate<bool> onFinished) {
    started = std::move(onStarted);
    finished = std::move(onFinished);
    Later().Schedule(0, {*this, &CustomVideoPlayer::Watch});
    Later().Schedule(timeOut, {*this, &CustomVideoPlayer::CheckTimeOut});

    GameManager& screens = *GameManager::Instance();
    const Ptr<Popup_VideoBlackUnderlay> underlay = screens.OpenPopup<Popup_VideoBlackUnderlay>();
    if (!underlay) return;
    blackUnderlay = *underlay;
    if (!underlay->Film().Open(videoPath)) return;
    film = underlay->Film();
    const auto config = ServerConfig::Block<IntroVideoPlayerServerConfig>("introVideoPlayerServerConfig");
    controller = screens.OpenPopup<Popup_VideoPlayerController>(*film, config.controlOptions).Get();
    film->Play();
    // As many seconds as the film has frames are surely long enough. The music comes back when the film ends.
    MuteMusic(float(film->FrameCount()));
}

void CustomVideoPlayer::Stop() {
    if (film) film->Stop();
}

// Runs once a frame. A film also ends if it cannot be opened, or if something else has closed its screen.
void CustomVideoPlayer::Watch() {
    if (!film || film->FrameCount() == 0) return Finish(false);
    if (film->Frame() >= 0) std::exchange(started, {})();
    if (film->Frame() >= film->FrameCount() - 1) return Finish(true);
    Later().Schedule(0, {*this, &CustomVideoPlayer::Watch});
}

void CustomVideoPlayer::CheckTimeOut() {
    if (!film || film->Frame() < 0) Finish(false);
}

void CustomVideoPlayer::Finish(bool hasPlayed) {
    Later().UnSchedule(*this);
    if (film) MuteMusic(0);
    for (const Ref<GameState>& own : {controller, blackUnderlay})
        if (own && GameManager::Instance()->HasPopup(*own)) own->Close();
    // This comes last, since the listener may destroy this player.
    const Delegate<bool> tell = std::exchange(finished, {});
    tell(hasPlayed);
}
