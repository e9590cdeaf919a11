// Composes the sounds of the sample game:   sound_builder CONTENT TARGET
//
// Every cue of the sound tables gets a wave of its own, in the archive of its sheet. The long waves of a sheet
// that is downloaded stand in its wave bank. A name always sounds the same: Effects.cpp and Music.cpp say how.
#include "Synth.h"
#include "assets/bundles/AssetBundle.h"
#include "core/Json.h"
#include "engine/Files.h"

#include <atomic>
#include <thread>

namespace Orvane {

struct CueRow {
    std::string cue, cueSheet, category;
};
RECORD(CueRow, cue, cueSheet, category);

struct SheetRow {
    std::string cueSheet;
    // Only 1 is tested for, and it marks a sheet as downloaded; any other value, like this
    // default, counts as built in.
    int32_t loadOption = 0;
};
RECORD(SheetRow, cueSheet, loadOption);

namespace {

template <class T>
std::vector<T> ReadRows(const std::string& file) {
    std::string error;
    auto rows = JsonMapper::ToObject<std::vector<T>>(ReadFile(file).value_or(""), &error);
    if (!rows) throw std::runtime_error(file + ": " + error);
    return *std::move(rows);
}

bool IsAmbience(const CueRow& row) { return row.cue.starts_with("Ambience"); }

std::string Compose(const CueRow& row) {
    const bool isLow = row.cueSheet.ends_with("low");
    // Asked before the category, so an ambience cue becomes ambience even if its row says BGM or
    // VOICE. A sheet name ending in "low" makes a difference to speech alone.
    if (IsAmbience(row)) return Synth::MakeAmbience(row.cue).ToWav();
    return (row.category == "BGM"     ? Synth::MakeMusic(row.cue)
            : row.category == "VOICE" ? Synth::Speak(row.cue, isLow)
                                      : Synth::MakeEffect(row.cue))
        .ToWav();
}

}  // namespace
}  // namespace Orvane

int main(int count, char** words) {
    using namespace Orvane;
    if (count != 3) return std::fprintf(stderr, "usage: sound_builder CONTENT TARGET\n"), 2;
    try {
        const std::string tables = JoinPath(words[1], "tables/");
        std::set<std::string> downloaded;
        for (const SheetRow& row : ReadRows<SheetRow>(tables + "SoundCueSheet.json"))
            if (row.loadOption == 1) downloaded.insert(row.cueSheet);
        std::map<std::string, std::map<std::string, std::string>> archives;
        const auto cues = ReadRows<CueRow>(tables + "SoundCue.json");
        // Full size before a worker starts: each writes just the slot whose number it drew, so the
        // vector needs no lock and must not grow meanwhile.
        std::vector<std::string> waves(cues.size());
        std::atomic<size_t> next = 0;
        {
            // The block around the workers matters: a jthread joins when it is destroyed, so after
            // the closing brace every wave is ready for the loop below.
            std::vector<std::jthread> workers;
            // hardware_concurrency may answer 0 when it does not know, hence at least one worker.
            for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
                workers.emplace_back([&] {
                    for (size_t number; (number = next++) < cues.size();) waves[number] = Compose(cues[number]);
                });
        }
        for (size_t i = 0; i < cues.size(); ++i) {
            const CueRow& row = cues[i];
            const bool repeats =
                IsAmbience(row) || row.cue == "SE_count" || (row.category == "BGM" && row.cue.find("jingle") == row.cue.npos);
            const bool isDownloaded = downloaded.contains(row.cueSheet);
            const std::string archive = (isDownloaded ? "Download/" : "Buildin/") + row.cueSheet;
            // In a downloaded sheet a looping cue goes into the .awb as CUE.loop.wav, and one that
            // plays once into the .acb as CUE.wav. A built-in sheet keeps both kinds in its .acb.
            archives[archive + (isDownloaded && repeats ? ".awb" : ".acb")][row.cue + (repeats ? ".loop.wav" : ".wav")] = waves[i];
            // Lists looping cues too, though their waves are in the other archive.
            if (isDownloaded) archives[archive + ".acb"]["cues.txt"] += row.cue + "\n";
        }
        for (const auto& [name, files] : archives)
            if (!WriteFile(JoinPath(words[2], name), AssetBundle::Pack(files), false)) throw std::runtime_error("cannot write " + name);
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "sound_builder: %s\n", failure.what());
        return 1;
    }
}
