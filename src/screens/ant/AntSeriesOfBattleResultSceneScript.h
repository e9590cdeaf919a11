// How a series of battles went (scene 256), before the player chooses the next course.
#pragma once

#include "screens/ant/AntSubScene.h"
#include "screens/ant/Staging.h"

namespace Orvane {

class AntPartsSeriesOfBattleResult : public StagedParts {
public:
    AntPartsSeriesOfBattleResult(UISceneBase& scene, AntTopSceneScript& top);

protected:
    void OnOpen() override;
    Steps Stage() override;

private:
    void ShowBattle(const NwoAntResultEnemyInfo& battle, int row) const;
    void OnTouchScreen();

    AntTopSceneScript& top;
};

class AntSeriesOfBattleResultSceneScript : public AntSubScene {
public:
    UIPartsBase* GetParts(AntTopSceneScript::Parts) const override { return seriesOfBattleResult.get(); }

protected:
    void OnInitialize() override;

private:
    std::shared_ptr<AntPartsSeriesOfBattleResult> seriesOfBattleResult;
};

}  // namespace Orvane
