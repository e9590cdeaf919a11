// What a battle in the courses has brought (scene 261), over the battlefield.
#pragma once

#include "assets/sound/SoundManager.h"
#include "screens/ant/EvaluationDetailDialogSceneScript.h"
#include "screens/ant/Staging.h"
#include "screens/icons/IconSetSceneScript.h"

namespace Orvane {

// What the screen shows, held by value so that it does not depend on the battle's own result while
// icons and scene load. It is filled by position in AntBattleResultSceneScript::Open, so the order
// of the fields matters.
struct AntOutcome {
    NwoAntParty own, enemy;
    NwoAntBattleResultInfo info;
    EvaluationDetail evaluation;
    List<NwoAntBattleReward> rewards;
    int32_t boostCount = 0;
};

class AntBattleResult : public StagedParts {
public:
    explicit AntBattleResult(UISceneBase& scene);
    void Open(AntOutcome newResult, std::function<void()> onEnd);

protected:
    void OnOpen() override;
    Steps Stage() override;

private:
    // The values index the table of elements in the source file.
    enum Player { Own, Enemy };
    void ShowParty(Player player);
    void ShowElements() const;
    void ShowGauges(float part) const;
    void ShowReward() const;
    void OpenParty(const NwoAntParty& party);
    void Play(uint32_t sound);
    void Skip();

    AntOutcome result;
    // Marks that ShowParty has found to apply, still hidden until Stage turns them on.
    std::vector<UIElementObject> fallen, boosted;
    std::vector<SoundHandle> sounds;
};

class AntBattleResultSceneScript : public UISceneBase, public IUsingDetail, public IUsingDetailAttachedItemDetail {
public:
    // `onEnd` comes also when it cannot be shown.
    static void Open(const Battle::Result& result, uint32_t ownerSceneId, Owner owner, std::function<void()> onEnd);
    static void Open(AntOutcome result, uint32_t ownerSceneId, Owner owner, std::function<void()> onEnd);
    bool usingItemDetail() const override { return true; }
    // False before OnInitialize has made the parts, and again once their hide animation has ended.
    bool IsRunning() const { return parts && !parts->IsHideAnimationEnd(); }

protected:
    void OnInitialize() override;
    void OnUpdate() override;
    void OnRelease() override { parts->Release(); }

private:
    std::shared_ptr<AntBattleResult> parts;
};

}  // namespace Orvane
