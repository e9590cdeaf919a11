// The rounds of the war: which of them goes on, how the others have ended. Stands on the lobby's top page, and beside the
// teams whose war may be watched.
#pragma once

#include "data/GlobalGranWarsData.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class GranWarsRoundList : public UIPartsBase {
public:
    using PhaseType = Data::GlobalGranWarsData::PhaseType;
    using OnRound = std::function<void(int32_t round, PhaseType phase)>;

    explicit GranWarsRoundList(UISceneBase& scene);

    void Show(int32_t rounds, bool isJoining, bool isWatching, OnRound onRound);  // just one of the two can choose
    void Update(float deltaTime) override;

private:
    void ShowRound(int32_t round);

    OnRound onRound;
    std::vector<PhaseType> shown;
    bool isJoining = false, isWatching = false;
};

}  // namespace Orvane
