#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "runtime/drawing/Sprite.h"
#include "runtime/film/Film.h"
#include "runtime/interface/Graphic.h"
#include "runtime/sound/SoundOutput.h"

class Texture;

// Shows a film with its sound, as large as fits into its node. It runs by the game's clock, but follows its sound if
// that can be heard. Films lie among the assets, or in the folder where the build puts them.
class FilmPlayer : public Graphic {
  public:
    FilmPlayer();
    ~FilmPlayer() override;

    // "films/opening" is the file films/opening.webm. If it cannot be played, this is logged and the result is false.
    bool Open(std::string_view path);
    void Play();
    void Pause();
    void Stop();  // also closes the film
    bool IsPlaying() const { return isPlaying; }

    std::int64_t Frame() const;       // -1 until the first picture is seen
    std::int64_t FrameCount() const;  // 0 without a film
    void SetFrame(std::int64_t frame);

    Vector2 PreferredSize() const override;

  protected:
    void Update() override;
    void OnDisabled() override { Silence(); }
    void Draw(DrawingList& list, const Matrix& world, const Paint& paint) override;

  private:
    void ShowPicture();
    void StartSound();
    void Silence();

    std::unique_ptr<Film> film;
    double time = 0;  // seconds into it
    bool isPlaying = false;
    bool isSeen = false;

    std::vector<std::uint8_t> pixels;
    std::unique_ptr<Texture> texture;
    Sprite picture;

    std::shared_ptr<SoundVoice> voice;
    double voiceStart = 0;  // where in the film it began
};
