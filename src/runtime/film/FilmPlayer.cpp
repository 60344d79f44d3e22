/*
 * Plays a film as a graphic in the scene: `Open` makes the film, its pixels and its texture,
 * `Update` moves `time` on and corrects it by the sound, and `Draw` shows the texture. `time` is
 * the clock that the picture, the frame number and a newly started sound follow. Nothing is drawn
 * until `ShowPicture` has set `isSeen`, through `SetFrame` or the first `Update` while playing.
 */
#include "runtime/film/FilmPlayer.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

#include "kit/Log.h"
#include "kit/Type.h"
#include "runtime/drawing/DrawingList.h"
#include "runtime/drawing/Texture.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Time.h"
#include "runtime/sound/Sounds.h"
#include "runtime/storage/AssetFile.h"

const Named<FilmPlayer, Graphic> named("Runtime.FilmPlayer");

namespace {

constexpr double NoticeableDelay = 0.1;  // seconds between picture and sound

std::filesystem::path FindFile(std::string_view path) {
    const std::string name = std::string(path) + ".webm";
    const std::filesystem::path shipped = AssetFile(Runtime::Get().Assets(), name);
    return std::filesystem::exists(shipped) ? shipped : std::filesystem::path("build") / name;
}

}  // namespace

FilmPlayer::FilmPlayer() = default;
FilmPlayer::~FilmPlayer() = default;

bool FilmPlayer::Open(std::string_view path) {
    Stop();
    try {
        film = std::make_unique<Film>(FindFile(path));
    } catch (const std::runtime_error& reason) {
        LogError(fmt::format("The film {} cannot be played: {}", path, reason.what()));
        return false;
    }
    // The texture's constructor already calls this, so `pixels` must have its size before.
    // `texture` is not set yet at that moment, hence the use of `made`.
    const auto fill = [this](Texture& made) { made.Write(0, 0, made.Width(), made.Height(), pixels.data()); };
    pixels.assign(std::size_t(film->Width()) * film->Height() * 4, 0);
    texture = std::make_unique<Texture>(Runtime::Get().GetRenderer(), Texture::Format::Film, film->Width(),
                                        film->Height(), fill);
    picture = {.texture = texture.get(),
               .part = {0, 0, 1, 1},
               .size = {float(film->Width()), float(film->Height())},
               .border = {}};
    return true;
}

void FilmPlayer::Play() {
    if (!film || isPlaying) return;
    isPlaying = true;
    StartSound();
}

void FilmPlayer::Pause() {
    isPlaying = false;
    Silence();
}

void FilmPlayer::Stop() {
    Pause();
    film.reset();
    texture.reset();
    time = 0;
    isSeen = false;
    Redraw();
}

std::int64_t FilmPlayer::FrameCount() const { return film ? film->FrameCount() : 0; }

std::int64_t FilmPlayer::Frame() const {
    if (!film || !isSeen) return -1;
    constexpr double rounding = 0.001;  // in frames, because the time of a frame may be rounded down
    // At the end `time` is the film's length: 60 frames at 24 a second end at 2.5, which would
    // give frame 60, so 59 is the limit.
    return std::min(std::int64_t(time * film->FrameRate() + rounding), film->FrameCount() - 1);
}

void FilmPlayer::SetFrame(std::int64_t frame) {
    if (!film) return;
    time = double(std::clamp<std::int64_t>(frame, 0, film->FrameCount())) / film->FrameRate();
    ShowPicture();
    if (isPlaying) StartSound();
}

void FilmPlayer::Update() {
    if (!film) return;
    // Until a picture has been seen the time stands still, so that playing begins with the picture
    // at `time` and not a step later.
    if (isPlaying && isSeen) time = std::min(time + Time::Delta(), film->Length());
    // The sound leads. With `voiceStart` at 2 and 1.5 seconds heard it is at 3.5: a time of 3.35
    // is 0.15 off and jumps there, while 3.45 stays. Without a voice, Time::Delta alone moves the
    // film.
    if (const auto heard = voice ? SoundOutput::SecondsHeard(*voice) : std::nullopt)
        if (std::abs(voiceStart + *heard - time) > NoticeableDelay) time = voiceStart + *heard;
    if (isPlaying) ShowPicture();
}

void FilmPlayer::ShowPicture() {
    isSeen = true;
    if (!film->ReadPicture(time, pixels.data())) return;
    texture->Write(0, 0, texture->Width(), texture->Height(), pixels.data());
    Redraw();
}

void FilmPlayer::StartSound() {
    Silence();
    std::unique_ptr<SoundFeed> sound = film->OpenSound(time);
    if (!sound) return;
    voiceStart = time;
    voice = Sounds::Output().Play(std::move(sound), float(film->Length() - time), {.isMusic = true});
}

void FilmPlayer::Silence() {
    if (voice) voice->Stop();
    voice = nullptr;
}

Vector2 FilmPlayer::PreferredSize() const { return film ? picture.size : Graphic::PreferredSize(); }

void FilmPlayer::Draw(DrawingList& list, const Matrix& world, const Paint& paint) {
    // After `Stop`, `picture` still points to the destroyed texture, so this check must come
    // before its use.
    if (!texture || !isSeen) return;
    const Rect rect = GetNode().LocalRect();
    // The smaller scale fits the whole picture in and keeps its shape: 1920 by 1080 in a rectangle
    // of 800 by 600 gets 800 by 450, in the middle.
    const float scale = std::min(rect.width / picture.size.x, rect.height / picture.size.y);
    list.DrawSprite(world, picture, Rect::Around(rect.Center(), picture.size * scale), paint);
}
