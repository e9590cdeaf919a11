// Stagings over the war's map, one at a time. Each tells its end, also when there is nothing to show.
//
//     Word shown;
//     cutIns.PlayOpenningCardIn(round, phase, shown);
//     co_yield shown;
#pragma once

#include "core/DelayAction.h"
#include "data/GlobalGranWarsData.h"
#include "data/GranWarsRoundData.h"
#include "screens/common/PictureSlot.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

struct GranWarsSystemMessageData;

class GranWarsCutIns : public UIPartsBase {
public:
    explicit GranWarsCutIns(UISceneBase& scene);
    void Initialize() override;
    void Update(float deltaTime) override { delays.Update(deltaTime); }

    using OnEnd = std::function<void()>;
    void PlayOpenningCardIn(int32_t round, Data::GlobalGranWarsData::PhaseType phase, OnEnd onEnd);
    void PlayDestroy(const GranWarsPlayerData& struck, const GranWarsSystemMessageData& strike, OnEnd onEnd);
    void PlaySupperssion(OnEnd onEnd);

private:
    void Play(uint64_t group, float hold, OnEnd onEnd);

    DelayActionContainer delays;
    PictureSlot picture;
    bool isPlaying = false;
};

}  // namespace Orvane
