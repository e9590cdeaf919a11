// Sheets of cues. A sheet is an archive with a wave for each of its cues; long waves may stand in a second
// archive, its wave bank. A cue that repeats has a wave named "<cue>.loop.wav".
#pragma once

#include <future>

#include "engine/Audio.h"

namespace Orvane {

class AssetBundle;

namespace Sound {

struct SheetData {
    uint32_t uid = 0;
    std::string name;
    int refCount = 1;
    bool isError = false;
    std::shared_ptr<AssetBundle> sheet, waveBank;

    bool IsCompleted() const { return sheet && refCount > 0; }

    struct Cue {
        std::shared_ptr<const Audio::Wave> wave;  // none: the sheet lacks it
        bool repeats = false;
    };
    const Cue& GetCue(const std::string& cueName);
    void ReadAhead(const std::string& cueName);  // beside the frames; `GetCue` waits for the rest

private:
    using NamedCue = std::pair<const std::string, Cue>;
    NamedCue Read(const std::string& cueName) const;
    const Cue& Keep(NamedCue cue);
    void FinishReading();

    std::unordered_map<std::string, Cue> cues;
    std::future<NamedCue> reading;  // the last member: it uses the archives
};

class SheetManager {
public:
    // Each gives one reference, which `Unload` takes back. None: the tables have no such sheet.
    std::shared_ptr<SheetData> Load(uint32_t id, std::function<void(bool)> onFinish);
    void Unload(uint32_t id, bool isForce);
    std::shared_ptr<SheetData> Find(uint32_t id) const;

    // For a sheet that somebody waits for. A downloaded one comes as bytes, its wave bank as a file.
    bool LoadCueSheet(uint32_t id);
    bool LoadCueSheet(uint32_t id, const std::string& waveBankFile, std::string sheetBytes);

    void Update();  // drops what nobody needs any more

private:
    std::map<uint32_t, std::shared_ptr<SheetData>> loadedSheets;
};

}  // namespace Sound
}  // namespace Orvane
