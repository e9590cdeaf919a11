// Sheets of sounds that are downloaded, and the music that belongs to each screen.
#pragma once

#include "core/Steps.h"

namespace Orvane::ExternalSound {

// For the sheets' manager: hands the sheet over when it is there. False: it is no downloaded sheet.
bool Load(uint32_t cueSheetId, std::function<void(bool)> onFinished);

struct AssetNames {
    std::string sheet;     // "voice_story_acb"
    std::string waveBank;  // "voice_story_awb"; empty: the sheet has none
};
std::optional<AssetNames> TryGetAssetName(uint32_t cueSheetId);
bool IsWaveBank(std::string_view assetName);  // of a downloaded sheet, whose waves are played from a file

Steps ChangeBGMAtTransition(uint32_t sceneId);
bool IsNeedChangeBGMAtTransition(uint32_t sceneId);
uint32_t GetBGMId(uint32_t sceneId);  // 0: what plays goes on
bool PlayBGMBySceneId(uint32_t sceneId);

}  // namespace Orvane::ExternalSound
