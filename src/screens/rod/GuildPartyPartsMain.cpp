/*
 * Lists the guild's parties twice, once for attack and once for defence, and leads on to a party's
 * detail, the boost dialog and the defence order. The two lists are made at the first opening and
 * kept; each opening fills them again from screen.guild. shownGuild remembers whose parties were
 * shown last and decides whether the lists keep their scroll position.
 */
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "scenes/RodGuildParty.h"
#include "screens/rod/GuildBoost.h"
#include "screens/rod/GuildPartyParts.h"
#include "screens/rod/RodGuildPartySceneScript.h"
#include "story/tutorial/TutorialDialogManagerEpisodeSecond.h"
#include "tables/Tutorial.h"

namespace Orvane {

using namespace UIElement::RodGuildParty;

static constexpr RodPartyElements Party = ROD_PARTY_ELEMENTS;

GuildPartyPartsMain::GuildPartyPartsMain(RodGuildPartySceneScript& screen)
    : UIPartsBase(screen, AnimGrp_uiRODParties_uiRODBrigadeParty01),
      screen(screen),
      boost(std::make_shared<GuildPartySpecialEffectsDialog>(screen)) {
    inAnimationKey = "In_Party";
    outAnimationKey = "Out_Party";
    OnClick(Btn_PartySetL_BtnPaid, [this] { boost->Open(); });
    OnClick(Btn_PartySetR_BtnPriority, [this] { OpenOrder(); });
}

void GuildPartyPartsMain::OnOpen() {
    if (!attackList) {
        auto make = [this](uint64_t view, uint64_t content, RodPartyList::Side side) {
            auto list = std::make_shared<RodPartyList>(screen, Party, RodPartyList::Place{view, content}, side);
            list->onDetail = [this](const RodPartyRow& row) {
                // A press that arrives while this part is not shown is dropped.
                if (IsShow()) screen.ShowDetail({row.member, row.isAttack});
            };
            return list;
        };
        attackList = make(ScrRect_Panelbg_Scrollpanel, VLayout_Viewport_Content, RodPartyList::Own);
        defenceList = make(ScrRect_Panelbg_Scrollpanel_1, VLayout_Viewport_Content_1, RodPartyList::OwnToo);
    }
    Show(true);
    Show(false);
    // Set after both lists: any earlier, and a list would not go back to its top for a new guild.
    shownGuild = screen.guild;
    const int32_t tenths = screen.guild->rewardBoostValue + GuildPartySpecialEffectsDialog::GetCampaign();
    // The button looks enabled from a single tenth on, while its text gives whole percents: 125
    // reads 12.
    GetElement(AnimGrp_PartySetL_BtnPaid).PlayAnimation(tenths < 1 ? "Disabled" : "Wait");
    GetElement(TxtLabel_BtnPaid_TextBoost).SetMessageId(MsgId::UIRodSpecialEffectsValue, {{"value", tenths / 10}});
    // This is just the look; OpenOrder checks the leader again and answers a press by anybody else
    // with a notice.
    GetElement(AnimGrp_PartySetR_BtnPriority).PlayAnimation(screen.IsLeader() ? "Wait" : "Disabled");
    TutorialDialogManagerEpisodeSecond::OpenFirstScreenPhase(TUTORIALPHASEID::Ep2_FirstScreenRodBattleDefenseSettingPhaseId);
}

void GuildPartyPartsMain::Show(bool isAttack) {
    std::vector<RodPartyRow> rows;
    for (const auto& member : screen.guild->members) rows.emplace_back(member, isAttack, screen.guild->info.leader_id);
    std::ranges::stable_sort(rows, {}, [](const RodPartyRow& row) {
        // Negated for a descending order, in 64 bits so that an unsigned strength does not wrap:
        // 900 becomes -900 and precedes -500. Equal strength puts the latest login first, then
        // whoever joined earliest.
        return std::tuple(-int64_t(row.GetParty().strength_value), -int64_t(row.member->last_login_at), row.member->join_guild_at);
    });
    int number = 0, parties = 0, complete = 0;
    // Numbered after sorting, so the number is the rank.
    for (RodPartyRow& row : rows) {
        row.number = ++number;
        row.isMissing = !row.IsComplete();
        row.canBeSeen = row.GetParty().present;
        parties += row.canBeSeen;
        complete += !row.isMissing;
    }
    // With five parties present and three complete it reads 3/5.
    GetElement(isAttack ? TxtLabel_Title_TextSurvival : TxtLabel_Title_TextSurvival_1)
        .SetText(std::to_string(complete) + "/" + std::to_string(parties));
    RodPartyList& list = isAttack ? *attackList : *defenceList;
    // The rows are moved away here, so the counting has to be finished before.
    list.Show(std::move(rows));
    if (shownGuild != screen.guild) list.ScrollTo(0);  // else where the player has left it
}

void GuildPartyPartsMain::OpenOrder() {
    if (screen.IsLeader()) return screen.ChangeState(RodGuildPartySceneScript::State::Priority);
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::UIRodDefenseNoticeHeader,
                                                 MsgId::UIRodDefenseNoticeContent);
}

}  // namespace Orvane
