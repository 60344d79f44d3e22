#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>

class Picture;

// Makes a WebM film from pictures and stereo sound, which may be added in any order.
class FilmWriter {
  public:
    struct Form {
        int width = 0;  // both even
        int height = 0;
        int frameRate = 30;
        int soundRate = 0;    // samples a second; 0 for a silent film
        int kilobits = 2500;  // a second
    };

    // Throws std::runtime_error if the film cannot be written.
    FilmWriter(const std::filesystem::path& file, const Form& form);
    ~FilmWriter();

    void AddPicture(const Picture& picture);
    void AddSound(std::span<const float> samples);  // left, right, left, right …
    void Finish();                                  // the file is only complete after this

  private:
    struct Parts;
    std::unique_ptr<Parts> parts;
};
