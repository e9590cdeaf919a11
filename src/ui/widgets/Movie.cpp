/*
 * Plays a film by showing the frame that is due for the time elapsed, with its sound beside it.
 * Prepare must succeed before Play does anything, and again after the film has ended or been
 * stopped.
 */
#include "ui/widgets/Movie.h"

#include "core/Singleton.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/World.h"

namespace Orvane {

static Audio& Output() { return Singleton<Audio>::Instance(); }

void Movie::Prepare() {
    Stop();
    file = MovieFile::Read(ReadFile(path).value_or(""));
    status = file ? Status::Ready : Status::Error;
    // Stop has set the frame to -1, so the first one is not taken for shown.
    if (file) Show(0);
    else LogWarning("The film " + path + " cannot be played");
}

void Movie::Play() {
    if (status != Status::Ready) return;
    status = Status::Playing;
    sound = Output().Play(Audio::Read(file->GetSound()), false, volume);
}

void Movie::Pause(bool pause) {
    isPaused = pause;
    Output().Pause(sound, pause);
}

// When the outer pause ends, a film that was paused by itself stays silent.
void Movie::OnPause(bool paused) { Output().Pause(sound, paused || isPaused); }

void Movie::Stop() {
    Output().Stop(std::exchange(sound, 0));
    status = Status::Stop;
    elapsed = 0;
    frame = -1;
    isPaused = false;
}

void Movie::SetVolume(float newVolume) {
    volume = newVolume;
    Output().SetVolume(sound, volume);
}

void Movie::Show(int number) {
    if (number == frame) return;
    frame = number;
    if (auto picture = file->GetFrame(number)) texture = std::move(picture);  // a damaged one leaves the last
}

void Movie::Update() {
    if (status != Status::Playing || isPaused) return;
    elapsed += GetWorld().unscaledDeltaTime;
    // Half a second at 30 frames a second makes frame 15 due; slow updates skip frames. The last
    // frame stays when the time runs past it.
    const int due = int(elapsed * file->GetFrameRate());
    Show(std::min(due, file->CountFrames() - 1));
    if (due >= file->CountFrames()) status = Status::PlayEnd;
}

}  // namespace Orvane
