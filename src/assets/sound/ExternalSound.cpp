/*
 * Brings downloaded sheets to the sheets' manager and picks the music for a scene. `Load` gets the
 * asset names from the table, requests the sheet's bytes, and then uses the wave bank on the
 * device or fetches it anew; the outcome goes to the callback. The music functions look the scene
 * up in its table and leave the change itself to `SoundManager`.
 */
#include "assets/sound/ExternalSound.h"

#include "assets/AssetBundleManager.h"
#include "assets/AssetMap.h"
#include "assets/LocalFileManager.h"
#include "assets/ResourceSystem.h"
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"

namespace Orvane::ExternalSound {
namespace {

constexpr std::string_view SheetEnd = "_acb", WaveBankEnd = "_awb";

// A new version of a bundle must not play the old one's waves.
void DeleteOutdatedWaveBank(const std::string& waveBank) {
    const std::string bundle = AssetMapManager::Instance().GetAssetBundleNameByResourceName(waveBank);
    if (!bundle.empty() && !AssetBundleManager::Instance().IsLatestDownloaded(bundle))
        Global::localFileManager().Delete(waveBank, Resource::LocalFileManager::FileType::StreamingSound);
}

// Hands over null when no text asset came. The pointer is good only during the call, so whoever
// needs the bytes later must copy them.
void RequestBytes(const std::string& name, std::function<void(const std::string* bytes)> onFinished) {
    Global::resourceSystem().RequestAsset(Owner::Nobody(), name, [onFinished](std::shared_ptr<Asset> asset, const std::string&) {
        const auto file = std::dynamic_pointer_cast<TextAsset>(asset);
        onFinished(file ? &file->bytes : nullptr);
    });
}

}  // namespace

// A row may name its sheet with or without the wave bank's ending: "voice_story" and
// "voice_story_awb" both give "voice_story_acb". The wave bank is named only if the asset map
// knows it.
std::optional<AssetNames> TryGetAssetName(uint32_t cueSheetId) {
    const SOUNDCUESHEET* row = cueSheetId ? Accessor::SoundCueSheet.Find(cueSheetId) : nullptr;
    if (!row || row->loadOption == 0) return {};
    std::string name(row->cueSheet.View());
    if (name.ends_with(WaveBankEnd)) name.resize(name.size() - WaveBankEnd.size());
    const std::string waveBank = name + std::string(WaveBankEnd);
    return AssetNames{name + std::string(SheetEnd), AssetMapManager::Instance().ExistsByAssetName(waveBank) ? waveBank : ""};
}

bool IsWaveBank(std::string_view assetName) {
    if (!assetName.ends_with(WaveBankEnd)) return false;
    assetName.remove_suffix(WaveBankEnd.size());
    const SOUNDCUESHEET* sheet = Accessor::SoundCueSheet.Find(Accessor::SoundCueSheet.GetUid(assetName));
    return sheet && sheet->loadOption != 0;
}

bool Load(uint32_t cueSheetId, std::function<void(bool)> onFinished) {
    const auto names = TryGetAssetName(cueSheetId);
    if (!names) return false;
    // This must come before the path is asked for below, or the outdated file would be taken for
    // the present one.
    if (!names->waveBank.empty()) DeleteOutdatedWaveBank(names->waveBank);
    RequestBytes(names->sheet, [cueSheetId, waveBank = names->waveBank, onFinished](const std::string* sheet) {
        if (!sheet) return onFinished(false);
        auto load = [=](const std::string& sheet) {
            return SoundManager::Instance().sheetManager.LoadCueSheet(
                cueSheetId, waveBank.empty() ? "" : LocalFileUtility::GetSoundPath(waveBank), sheet);
        };
        if (waveBank.empty()) return onFinished(load(*sheet));
        // An empty path or a failed load leads to one fresh download, whose outcome is final.
        if (!LocalFileUtility::GetSoundPath(waveBank).empty() && load(*sheet)) return onFinished(true);
        Global::localFileManager().Delete(waveBank, Resource::LocalFileManager::FileType::StreamingSound);  // a damaged one
        // The bytes are copied into the callback, because the asset behind the pointer may be gone
        // when the waves arrive.
        RequestBytes(waveBank, [=, sheet = *sheet](const std::string* waves) {
            if (!waves) return onFinished(false);
            LocalFileUtility::WriteSound(*waves, waveBank);
            onFinished(load(sheet));
        });
    });
    return true;
}

// The first row for the scene counts. Without tables, or without a row, the answer is 0.
uint32_t GetBGMId(uint32_t sceneId) {
    if (!Accessor::IsValidateInstance()) return 0;
    for (const PLAYBGMSCENETRANSITION& row : Accessor::PlayBGMSceneTransition)
        if (row.sceneId == sceneId) return row.bgmId;
    return 0;
}

bool IsNeedChangeBGMAtTransition(uint32_t sceneId) {
    const uint32_t next = GetBGMId(sceneId);
    const auto current = SoundManager::Instance().GetCurrentBGM();
    return next != 0 && (!current || current->cueId != next || current->state == Sound::PlayInfo::State::Paused);  // as by a film
}

Steps ChangeBGMAtTransition(uint32_t sceneId) {
    if (!IsNeedChangeBGMAtTransition(sceneId)) co_return;
    SoundManager& sound = SoundManager::Instance();
    const SoundHandle current{sound.GetCurrentBGM()};
    // `PlayBGM` lets the old piece fade before the new one starts. The wait ends when the old
    // piece has ended, or the new one has because another was asked for. With no music before, it
    // ends at once.
    const SoundHandle next = sound.PlayBGM(GetBGMId(sceneId), SoundManager::changeBGMFadeoutSec);
    while (sound.IsValid(current) && sound.IsValid(next)) co_yield nextFrame;  // unless somebody plays another one meanwhile
}

// Also false when the piece plays already, since `PlayBGM` then makes no new play.
bool PlayBGMBySceneId(uint32_t sceneId) { return SoundManager::Instance().PlayBGM(GetBGMId(sceneId)).isValid(); }

}  // namespace Orvane::ExternalSound
