#include "ui/film/IntroVideoPlayer.h"

#include "foundation/base/Authored.h"
#include "kit/ValueType.h"
#include "shell/framework/Localization.h"

namespace {

struct IntroVideoSettings {
    void Describe(Fields& field) {
        field("videoPlayer", videoPlayer);
        field("introVideoLocalizedPath", introVideoLocalizedPath);
        field("timeOut", timeOut);
        field("needFallbackPlayer", needFallbackPlayer);
        field("fallbackVideoPlayer", fallbackVideoPlayer);
        field("introFallbackVideoLocalizedPath", introFallbackVideoLocalizedPath);
    }
    std::string videoPlayer;              // a kind of IVideoPlayer
    std::string introVideoLocalizedPath;  // a term, whose text is the path of the film
    float timeOut = 5;
    bool needFallbackPlayer = false;
    std::string fallbackVideoPlayer;
    std::string introFallbackVideoLocalizedPath;
};

const Named<SettingsConfigurer<IntroVideoSettings>, AuthoredConfiguration> namedSettings("IntroVideoPlayerConfigurer");

std::unique_ptr<IVideoPlayer> MakePlayer(std::string_view kind) {
    const Type* type = Types::All().Find(kind);
    return type ? type->Make<IVideoPlayer>() : nullptr;
}

}  // namespace

void IntroVideoPlayer::Play(Delegate<bool> onFinished) {
    if (videoPlayer) return onFinished(false);
    finished = std::move(onFinished);
    isFallback = false;
    const auto settings = Authored<IntroVideoSettings>();
    videoPlayer = MakePlayer(settings.videoPlayer);
    if (!videoPlayer) return OnFilmEnded(false);
    videoPlayer->Play(Localized(settings.introVideoLocalizedPath), settings.timeOut, {},
                      {*this, &IntroVideoPlayer::OnFilmEnded});
}

void IntroVideoPlayer::OnFilmEnded(bool hasPlayed) {
    const auto settings = Authored<IntroVideoSettings>();
    const bool triesAgain = !hasPlayed && settings.needFallbackPlayer && !std::exchange(isFallback, true);
    videoPlayer = triesAgain ? MakePlayer(settings.fallbackVideoPlayer) : nullptr;
    if (videoPlayer)
        return videoPlayer->Play(Localized(settings.introFallbackVideoLocalizedPath), settings.timeOut, {},
                                 {*this, &IntroVideoPlayer::OnFilmEnded});
    std::exchange(finished, {})(hasPlayed);
}
