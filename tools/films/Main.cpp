// Makes films from scenes, played in the game's own runtime with its drawings, movements and sounds.
//
//     make-films assets/films build/films
//
// Each JSON file directly in the first folder describes a film. Its scene is a template.

#include <cstdlib>
#include <fmt/format.h>
#include <fstream>
#include <iterator>

#include "kit/ValueType.h"
#include "runtime/drawing/Window.h"
#include "runtime/film/FilmWriter.h"
#include "runtime/interface/Canvas.h"
#include "runtime/scene/Runtime.h"
#include "runtime/scene/Scenes.h"
#include "runtime/sound/SoundOutput.h"
#include "runtime/sound/Sounds.h"
#include "runtime/templates/Template.h"

namespace fs = std::filesystem;

namespace {

struct Sound {
    void Describe(Fields& field) {
        field("at", at);
        field("clip", clip);
        field("volume", volume);
    }
    float at = 0;  // seconds
    std::string clip;
    float volume = 1;
};

struct Description {
    void Describe(Fields& field) {
        field("scene", scene);
        field("length", length);
        field("sounds", sounds);
    }
    std::string scene;
    float length = 0;  // seconds
    std::vector<Sound> sounds;
};

// The window, the runtime's screen and the writer share these values, so that pictures fit the
// film without scaling.
constexpr int Width = 960, Height = 540, FrameRate = 24;

Description Read(const fs::path& file) {
    // A file that cannot be opened arrives as an empty string. Errors from parsing are thrown with
    // the file's name, as the caller knows just the message.
    std::ifstream input(file);
    Description film;
    const JsonResult result = FromJson(std::string(std::istreambuf_iterator<char>(input), {}), film);
    if (!result) throw std::runtime_error(fmt::format("{}: {}", file.string(), result.Text()));
    return film;
}

void Make(const Description& film, const fs::path& file) {
    Window window({.width = Width, .height = Height, .samples = 0});
    // Draws with the window's renderer, so it is declared after the window and destroyed before
    // it.
    Runtime runtime(window.GetRenderer(), {.screenSize = {Width, Height}});
    SoundOutput& output = Sounds::Output();
    if (!output.Open(SoundOutput::To::Memory)) throw std::runtime_error("There is no sound in memory");
    // All sounds are scheduled before the first frame, each at its own second. A clip that is not
    // found is left out, whereas a missing scene ends the run.
    for (const Sound& sound : film.sounds)
        if (const SoundClip* clip = output.Find(sound.clip)) output.Play(*clip, {.volume = sound.volume}, sound.at);

    Node& canvas = Scenes::AddEmpty("Film").AddChild("Canvas");
    canvas.AddScript<Canvas>();
    const Ptr<const Template> scene = Template::Find(film.scene);
    if (!scene || !scene->Place(canvas)) throw std::runtime_error("The film has no scene " + film.scene);

    FilmWriter writer(
        file, {.width = Width, .height = Height, .frameRate = FrameRate, .soundRate = SoundOutput::RenderedRate});
    // A fraction of a frame counts as a whole one: 2.5 seconds give 60 frames, 0.1 seconds give 3,
    // since 2.4 is above 2.
    for (int frame = 0; frame < film.length * FrameRate; ++frame) {
        runtime.Step(1.f / FrameRate);
        writer.AddPicture(window.GetRenderer().ReadPicture());
        // Each picture gets a twenty-fourth of a second of sound, which keeps the two together; at
        // 48000 samples per second that would be 2000.
        writer.AddSound(output.Render(SoundOutput::RenderedRate / FrameRate));
    }
    writer.Finish();
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) return EXIT_FAILURE;
    const fs::path made = arguments[2];
    fs::create_directories(made);
    try {
        for (const auto& file : fs::directory_iterator(arguments[1])) {
            // Folders are skipped, but any other file here is taken for a description, whatever
            // its ending.
            if (!file.is_regular_file()) continue;
            const fs::path whole = made / file.path().stem().concat(".webm");
            // Copies the path first, because concat changes the path it is called on: "intro.json"
            // gives "intro.webm" and "intro.webm.new".
            const fs::path underWay = fs::path(whole).concat(".new");
            Make(Read(file.path()), underWay);
            // The film gets its final name after Make has finished it, so a failure halfway leaves
            // an earlier film in place.
            fs::rename(underWay, whole);
        }
        return EXIT_SUCCESS;
    } catch (const std::exception& failure) {
        fmt::print(stderr, "{}\n", failure.what());
        return EXIT_FAILURE;
    }
}
