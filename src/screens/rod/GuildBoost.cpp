/*
 * Fills the dialog about the guild's reward boost anew at each opening: the total with the
 * campaign's share, then the members, then the favoured characters. Everything comes from the
 * screen's guild and info, so these have to be loaded before it opens. Boosts are kept in tenths
 * of a percent and become whole percents just before they are shown.
 */
#include "screens/rod/GuildBoost.h"

#include "data/Character.h"
#include "data/GeneralUtility.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "scenes/RodGuildParty.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/System.h"

namespace Orvane {

using namespace UIElement::RodGuildParty;

GuildPartySpecialEffectsDialog::GuildPartySpecialEffectsDialog(RodGuildPartySceneScript& screen)
    : DialogPartsBase(screen, Canvas_uiDialogPaidUp01, AnimGrp_uiDialogPaidUp01_Dialog, Btn_Dialog_BtnCLOSE), screen(screen) {}

// Static because the main list of parties adds the same figure for its button without opening the
// dialog.
int32_t GuildPartySpecialEffectsDialog::GetCampaign() {
    using Effect = ENUMERATION;
    return GetRodCampaign({Effect::BoostEffectCategoryRodRewardAll, Effect::BoostEffectCategoryRodRewardAttack,
                           Effect::BoostEffectCategoryRodRewardGuild, Effect::BoostEffectCategoryRodRewardIndividual});
}

// The division drops the last digit: 125 tenths are shown as 12.
static void ShowPercent(const UIElementObject& text, int32_t tenths) { text.SetMessageId(7989, {{"value", tenths / 10}}); }

void GuildPartySpecialEffectsDialog::OnOpen() {
    constexpr int Until = 7990;
    const int32_t campaign = GetCampaign();
    // The sum is made in tenths and divided afterwards: 125 and 55 give 180, shown as 18, while
    // the two rounded parts would give 17.
    ShowPercent(GetElement(TxtLabel_Total_TextPercentage), screen.guild->rewardBoostValue + campaign);
    ShowPercent(GetElement(TxtLabel_Campaign_TextPercentage), campaign);
    GetElement(Img_Campaign_Icon).SetActive(campaign > 0);
    GetElement(TxtLabel_Total_TextTerm)
        .SetMessageId(
            Until, {{"EndDate", StringUtility::UnixTimeToDateString(screen.info.eventInfo.end_date, TimeToStringFormat::yyyyMMddHHmmss)}});
    ShowMembers();
    ShowFavoured();
}

// Those whose boost counts come first, each group by how much it is.
void GuildPartySpecialEffectsDialog::ShowMembers() const {
    struct Booster {
        bool counts;
        int32_t value;
        std::string name;
    };
    std::vector<Booster> boosters;
    for (const auto& member : screen.guild->members) {
        // A valid boost of at least 1 counts; otherwise the invalid one is listed in its stead.
        // Whoever has neither is left out.
        const bool counts = member->valid_reward_boost_value >= 1;
        const int32_t value = counts ? member->valid_reward_boost_value : member->invalid_reward_boost_value;
        if (value > 0) boosters.push_back({counts, value, member->user_name});
    }
    // Pairs compare the flag first, so a counting boost of 10 stands before a disabled one of 50.
    // Equal pairs keep the order of the guild's list.
    std::ranges::stable_sort(boosters, std::greater(), [](const Booster& booster) { return std::pair(booster.counts, booster.value); });
    GetElement(Txt_RSet_Nobody).SetActive(boosters.empty());
    screen.FillList(Node_Content_Member, boosters.size(), [&](int row) {
        const Booster& booster = boosters[size_t(row)];
        GetElement(Txt_Member_TextPlayerName, row).SetText(booster.name);
        ShowPercent(GetElement(Txt_Member_TextPercentage, row), booster.value);
        GetElement(AnimGrp_Content_Member, row).PlayAnimation(booster.counts ? "Enabled" : "Disabled");
    });
}

void GuildPartySpecialEffectsDialog::ShowFavoured() const {
    // The face at place i takes number 5000 + i, above the 4000 and 4001 of the zenbel icons in
    // the party detail.
    constexpr int FirstIcon = 5000;
    std::vector<uint32_t> roots;
    const bool isTold = GeneralUtility::HasPassed(screen.info.exposeDate);
    // Until the date has passed roots stays empty, so the list gets no faces and the text for the
    // unknown stands there. Characters without a root in their base row are skipped.
    if (isTold)
        for (uint32_t base : screen.info.specialCharacterIds)
            if (const uint32_t root = RowOrEmpty(Accessor::CharacterBase, base).evoRootCharacterID) roots.push_back(root);
    GetElement(Txt_Special_Unknown).SetActive(!isTold);
    screen.FillList(Node_Faces_Face, roots.size(), [&](int i) {
        // Built just to learn the lowest rarity, with which the shown character is then made.
        const Data::Character root(roots[size_t(i)], 1, 0, 0);
        IconSetSceneScript::Show(GetElement(Node_Faces_Face, i), FirstIcon + i,
                                 std::make_shared<Data::Character>(roots[size_t(i)], 1, root.minRarity(), 0));
    });
}

}  // namespace Orvane
