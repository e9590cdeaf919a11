/*
 * Checks what the dialog about running campaigns tells the player. The one test puts a list of
 * campaigns into the global player status and opens the dialog three times: without a category,
 * for one category, and for a category with a parameter that no campaign has. The dialog reads the
 * list when it opens, so the status has to be filled first.
 */
#include "screens/party/BoostInfoDialog.h"

#include "Play.h"
#include "core/Singleton.h"
#include "data/PlayerStatus.h"
#include "net/Utility.h"
#include "tables/Quest.h"
#include "tables/System.h"

using namespace Orvane;

namespace {

using Number = ENUMERATION;

// The end is counted from the server's present time, so a campaign with 0 seconds left is over by
// the time the dialog opens.
NwoBoostInfo MakeCampaign(int32_t category, int32_t parameter, int64_t secondsLeft, List<NwoBoostEffect> effects,
                          List<NwoBoostConditions> conditions = {}) {
    return {.boost_category = category,
            .boost_category_param = parameter,
            .end_date = WebNetwork::Utility::NowServerDateTime().seconds + secondsLeft,
            .boost_effect_list = std::move(effects),
            .boost_conditions_list = std::move(conditions)};
}

}  // namespace

TEST(BoostInfoDialogTest, TellsWhatRunsWhereThePlayerAsks) {
    Play play({"ExampleGround"}, {{"ExampleGround", "scene 9007 ExampleGround\nPage  Canvas\n  Ground  @background/camp fill\n"}});
    play.SignIn();
    // Magnifications of this kind count in tenths of a percent: 500 is shown as +50%, and the
    // stamina value 125 below as -12.5%. Item drops are a plain number, so 3 is shown as +3.
    const NwoBoostEffect experience{.boost_effect_category = Number::BoostEffectCategoryExperience, .magnification = 500};
    const NwoBoostEffect drops{.boost_effect_category = Number::BoostEffectCategoryItemDrop, .magnification = 3};
    const NwoBoostEffect stamina{.boost_effect_category = Number::BoostEffectCategoryStamina, .magnification = 125};
    // A category that the dialog has no text for, to show that it still lists the others. The
    // target of `nobody` below does the same for conditions.
    const NwoBoostEffect unknown{.boost_effect_category = 99, .magnification = 10};
    const NwoBoostEffect zenbelFood{.boost_effect_category = Number::BoostEffectCategoryZenbelMealAnt, .magnification = 200};
    auto target = [](int32_t category, uint32_t parameter) {
        return NwoBoostTarget{.target_category = category, .target_category_param = parameter};
    };
    const NwoBoostConditions sides{
        .boost_target_list = {target(Number::BoostTargetSelectArmy, 1), target(Number::BoostTargetSelectArmy, 2)}};
    const NwoBoostConditions elements{.boost_target_list = {target(Number::BoostTargetSelectElement, 1)}};
    const NwoBoostConditions nobody{.boost_target_list = {target(77, 1)}};
    // Twelve targets that name two characters in turn, which tests both a long list and repeated
    // entries.
    NwoBoostConditions crowd;
    for (int i = 0; i < 12; ++i) crowd.boost_target_list.push_back(target(Number::BoostTargetSelectCharacter, 100100 + uint32_t(i % 2)));
    Singleton<Data::PlayerStatus>::Instance().boostInfoList = {
        MakeCampaign(Number::BoostCategoryQuest, 1, 2 * 86'400, {experience, drops, stamina, unknown, experience},
                     {sides, elements, nobody, crowd}),
        MakeCampaign(Number::BoostCategoryAnt, 0, 3600, {zenbelFood}),
        MakeCampaign(Number::BoostCategoryMorva, Number::BoostCategoryMorvaTypeCreator, 90, {drops}),
        MakeCampaign(Number::BoostCategoryRod, 0, 0, {drops}),  // over
        MakeCampaign(Number::BoostCategoryZenbel, 0, 60, {}),
    };

    BoostInfoDialog::OpenBoostInfoDialog();
    play.Sees("Raid: Your Morva");
    for (const char* text : {"EXP +50%", "Item drops +3", "Stamina cost -12.5%", "Zenbel food from the Courses +20%", "Ends in"})
        play.Sees(text);
    play.SeesNot("Rod");
    play.Wait(0.3f);
    play.Picture("campaigns");
    play.Back();
    play.SeesNot("Raid: Your Morva");

    BoostInfoDialog::OpenBoostInfoDialog(Number::BoostCategoryAnt);
    play.Sees("Zenbel food from the Courses +20%");
    play.SeesNot("EXP +50%");
    play.Wait(0.3f);
    play.Back();
    // The quest campaign above runs for parameter 1, so asking for 3 finds nothing, although the
    // category matches.
    BoostInfoDialog::OpenBoostInfoDialog(Number::BoostCategoryQuest, 3);
    play.Sees("Nothing runs here now.");
}
