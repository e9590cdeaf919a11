// Shows a film in its object's rectangle, and plays its sound.
#pragma once

#include "engine/Audio.h"
#include "engine/MovieFile.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

class Movie : public ComponentOf<Movie, RawImage> {
public:
    enum class Status { Stop = 0, Ready = 4, Playing = 5, PlayEnd = 6, Error = 7 };

    Movie() = default;
    Movie(const Movie& other) : ComponentOf(other), path(other.path), volume(other.volume) {}

    std::string path;  // of its file; empty until there is one
    void Prepare();    // reads the file and shows its first frame
    void Play();
    void Pause(bool pause);
    void Stop();
    void SetVolume(float newVolume);

    Status GetStatus() const { return status; }
    int GetFrame() const { return frame; }  // -1: it has shown none
    int CountFrames() const { return file ? file->CountFrames() : 0; }

protected:
    void Update() override;
    void OnDestroy() override { Stop(); }
    void OnPause(bool paused) override;  // frames rest then, and the sound must not run ahead
    Schedule WhenToRun() const override { return {.update = Order::Timelines}; }

private:
    void Show(int number);

    std::shared_ptr<const MovieFile> file;
    Status status = Status::Stop;
    float volume = 1, elapsed = 0;
    int frame = -1;
    int sound = 0;
    bool isPaused = false;
};

}  // namespace Orvane
