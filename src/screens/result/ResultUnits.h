// The party after a battle: a card for everybody, on which experience and bonds count up.
#pragma once

#include "assets/sound/SoundManager.h"
#include "screens/growth/UpProduction.h"
#include "ui/element/UISceneBase.h"

namespace Orvane {

class LivingFigure;
struct ResultCharacterData;
struct ResultData;

class ResultUnits : public Object {
public:
    explicit ResultUnits(UISceneBase& scene) : scene(scene) {}

    void Setup(std::shared_ptr<ResultData> newData);
    void ShowGains() const;
    void Advance(float seconds);
    bool IsEnd() const;
    bool IsCelebrating() const { return SoundManager::Instance().IsValid(levelUpSound); }  // a level has risen, and is heard
    void StopCelebrating() { SoundManager::Instance().Stop(levelUpSound); }

    // What has risen and is to be played: skills while the levels rise, bonds at the end.
    std::optional<UpProduction> TakeSkillUp();
    std::optional<UpProduction> TakeBondUp();

private:
    struct LevelUp {
        int unit;
        int32_t before, after;
    };
    void SetupSides() const;
    void ShowUnit(int unit);
    void ShowPortrait(int unit);
    void ShowGauges(int unit) const;
    void ShowBond(int unit) const;
    void OnLevelUp(const LevelUp& up);
    void PlayLevelupVoice(const LevelUp& up);
    bool IsSupportSameCharaInParty() const;
    ResultCharacterData& Unit(int unit) const;
    UIElementObject GetElement(uint64_t elementId, int unit) const { return scene.GetElement(elementId, unit); }

    UISceneBase& scene;
    std::shared_ptr<ResultData> data;
    std::map<int, Ref<LivingFigure>> figures;
    std::vector<LevelUp> skillUps;
    SoundHandle levelUpSound, voice;
};

}  // namespace Orvane
