#include "screens/achievement/AchievementProgressSceneScript.h"

#include "assets/sound/SoundManager.h"
#include "data/MessageManager.h"
#include "engine/World.h"
#include "scenes/AchievementProgress.h"
#include "screens/achievement/AchievementUtility.h"
#include "tables/Sound.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::AchievementProgress;

SCENE_SCRIPT(AchievementProgressSceneScript);

constexpr float StartWaitTime = 1, SlideAnimationTime = 0.3f, ShowAnimationTime = 1.7f;

void AchievementProgressSceneScript::Show(const std::vector<NwoAchievement>& achievements) {
    std::ranges::copy(achievements, std::back_inserter(stackAchievementList));
    if (runner.Count() == 0) runner.Add(CoPlayingAnimation(), false);
}

Steps AchievementProgressSceneScript::CoPlayingAnimation() {
    auto start = Wait(StartWaitTime);
    co_yield start;
    while (!stackAchievementList.empty()) {  // more may come while it goes
        while (!stackAchievementList.empty()) {
            AchievementInformations shown;
            AchievementUtility::ConvertToAchievementInformations(std::exchange(stackAchievementList, {}), shown);
            for (const auto& [term, information] : shown)
                for (const AchievementData& achievement : information.achievementData) {
                    auto one = ShowOne(achievement);
                    co_yield one;
                }
        }
        GetElement(AnimGrp_uiAchievementProgress01).PlayAnimation("Out");
        auto out = Wait(SlideAnimationTime);
        co_yield out;
        GetElement(AnimGrp_uiAchievementProgress01).SetActive(false);
    }
}

Steps AchievementProgressSceneScript::ShowOne(AchievementData achievement) {
    const UIElementObject popup = GetElement(AnimGrp_uiAchievementProgress01);
    Setup(achievement);
    popup.SetActive(true);
    popup.PlayAnimation("In");
    auto in = Wait(SlideAnimationTime);
    co_yield in;
    if (achievement.IsReached()) {
        popup.PlayAnimation("Clear");
        SoundManager::Instance().PlaySound(SOUNDCUE::SE_Achievement);
    }
    auto read = Wait(ShowAnimationTime);
    co_yield read;
}

Steps AchievementProgressSceneScript::Wait(float seconds) {
    while ((seconds -= GetWorld().unscaledDeltaTime) > 0) co_yield nextFrame;
}

void AchievementProgressSceneScript::Setup(const AchievementData& one) {
    GetElement(TxtLabel_TextSet_Textget).SetActive(one.IsReached());
    GetElement(TxtLabel_TextSet_TextNum).SetActive(!one.IsReached());
    GetElement(Img_GageYellow_Gagemask).SetGauge(one.GetGauge());
    GetElement(Txt_ProgressSet_TextConditions).SetText(one.description);
    GetElement(TxtLabel_ProgressSet_PerformanceGenre).SetMessageId(AchievementUtility::GetTermTypeMessageId(one.termType));
    GetElement(TxtLabel_TextSet_TextNum).SetMessageId(MsgId::UICommonNumSlashMaxNum, {{"Num", one.progress}, {"MaxNum", one.threshold}});
    GetElement(TxtLabel_ProgressSet_TextNEW).SetActive(one.isNew);
    const UIElementObject icon = GetElement(SAtlas_ProgressSet_PerformanceIcon);
    icon.SetActive(one.termType == TermType::Accumulation);
    icon.ChangeAtlasSprite(UI::Utility::GetTrophySpriteName(int(one.trophy)));
}

}  // namespace Orvane
