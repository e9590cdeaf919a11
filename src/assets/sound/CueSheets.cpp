/*
 * Keeps the loaded sheets by id and reads their cues into waves. `Load` makes the entry, and one
 * of the two `LoadCueSheet` forms fills it: at once for load option 0, by way of `ExternalSound`
 * for option 1. References are only counted until `Update` drops the entries that have none left,
 * so a sheet that is given back and taken again before then stays loaded. Within a sheet one cue
 * at most is read ahead on another thread, and the next request waits for it first.
 */
#include "assets/sound/CueSheets.h"

#include "assets/bundles/AssetBundle.h"
#include "assets/sound/ExternalSound.h"
#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "tables/Accessor.h"
#include "tables/Sound.h"

namespace Orvane::Sound {

// Tries the repeating form first, in the sheet and then in its wave bank: "theme" is sought as
// "theme.loop.wav", then as "theme.wav". A damaged wave is logged and the search goes on in the
// next archive. This may run beside the main thread, so it must not touch `cues`.
SheetData::NamedCue SheetData::Read(const std::string& cueName) const {
    for (const auto& archive : {sheet, waveBank}) {
        if (!archive) continue;
        const std::string repeating = archive->Find(cueName + ".loop.wav"), once = archive->Find(cueName + ".wav");
        const std::string& found = repeating.empty() ? once : repeating;
        try {
            auto wave = found.empty() ? nullptr : Audio::Read(archive->Read(found));
            if (wave) return {cueName, {std::move(wave), !repeating.empty()}};
        } catch (const std::exception& damage) {
            LogWarning("The sound " + cueName + " cannot be played: " + damage.what());
        }
    }
    return {cueName, {}};
}

// A count of 1 means that only this table still holds the wave. A cue without a wave is kept as
// well, so it is not sought again. The reference handed out is good until a later call drops its
// entry.
const SheetData::Cue& SheetData::Keep(NamedCue cue) {
    // Pieces of music are large, and one is played at a time.
    std::erase_if(cues, [](const auto& known) { return known.second.repeats && known.second.wave.use_count() == 1; });
    return cues.insert(std::move(cue)).first->second;
}

// An archive serves one reader at a time.
void SheetData::FinishReading() {
    if (reading.valid()) Keep(reading.get());
}

void SheetData::ReadAhead(const std::string& cueName) {
    FinishReading();
    if (!cues.contains(cueName)) reading = std::async(std::launch::async, &SheetData::Read, this, cueName);
}

const SheetData::Cue& SheetData::GetCue(const std::string& cueName) {
    FinishReading();
    auto known = cues.find(cueName);
    return known == cues.end() ? Keep(Read(cueName)) : known->second;
}

std::shared_ptr<SheetData> SheetManager::Find(uint32_t id) const {
    auto found = loadedSheets.find(id);
    return found == loadedSheets.end() ? nullptr : found->second;
}

std::shared_ptr<SheetData> SheetManager::Load(uint32_t id, std::function<void(bool)> onFinish) {
    if (auto known = Find(id)) {
        ++known->refCount;
        if (onFinish) onFinish(true);
        return known;
    }
    const SOUNDCUESHEET* row = id ? Accessor::SoundCueSheet.Find(id) : nullptr;
    if (!row || row->loadOption < 0 || row->loadOption > 1) return nullptr;
    // The entry must stand in the table before loading starts, as `LoadCueSheet` finds it there by
    // its id.
    auto data = loadedSheets[id] = std::make_shared<SheetData>();
    data->uid = id;
    data->name = row->cueSheet.View();
    auto finish = [data, onFinish = std::move(onFinish)](bool succeeded) {
        data->isError = !succeeded;
        if (onFinish) onFinish(succeeded);
    };
    if (row->loadOption == 0) finish(LoadCueSheet(id));
    else if (!ExternalSound::Load(id, finish)) finish(false);
    return data;
}

bool SheetManager::LoadCueSheet(uint32_t id) {
    auto data = Find(id);
    if (!data || data->sheet) return data != nullptr;
    const std::string_view folder = Accessor::SoundCueSheet.GetBuildInPath(data->name);
    const std::string path = JoinPath(Resources::Root(), folder.empty() ? "Sound/Buildin/" : folder) + data->name;
    data->waveBank = AssetBundle::Open(path + ".awb");
    data->sheet = AssetBundle::Open(path + ".acb");
    return data->sheet != nullptr;
}

bool SheetManager::LoadCueSheet(uint32_t id, const std::string& waveBankFile, std::string sheetBytes) {
    auto data = Find(id);
    // The entry may have been dropped during the download, and then this gives false. A sheet that
    // is already open counts as success.
    if (!data || data->sheet) return data != nullptr;
    // The wave bank goes first: once `sheet` is set the whole counts as loaded, and a second try
    // with a new file would be skipped.
    if (!waveBankFile.empty() && !(data->waveBank = AssetBundle::Open(waveBankFile))) return false;
    data->sheet = AssetBundle::FromBytes(std::move(sheetBytes));
    return data->sheet != nullptr;
}

// By force the entry goes at once, whatever its count; whoever still holds the data keeps it
// alive.
void SheetManager::Unload(uint32_t id, bool isForce) {
    auto data = Find(id);
    if (isForce) loadedSheets.erase(id);
    else if (data) --data->refCount;
}

void SheetManager::Update() {
    std::erase_if(loadedSheets, [](const auto& one) { return one.second->refCount <= 0; });
}

}  // namespace Orvane::Sound
