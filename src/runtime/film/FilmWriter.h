#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>

class Picture;

// Makes a WebM film of pictures and, in stereo, sound; both come in any order.
class FilmWriter {
  public:
    struct Form {
        int width = 0;  // both even
        int height = 0;
        int frameRate = 30;
        int soundRate = 0;    // samples a second; 0 for a silent film
        int kilobits = 2500;  // a second
    };

    // Throws std::runtime_error when that cannot be written.
    FilmWriter(const std::filesystem::path& file, const Form& form);
    ~FilmWriter();

    void AddPicture(const Picture& picture);
    void AddSound(std::span<const float> samples);  // left, right, left, right …
    void Finish();                                  // only then the file is whole

  private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};
