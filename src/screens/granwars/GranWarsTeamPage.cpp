#include "core/Global.h"
#include "data/GlobalGranWarsData.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "scenes/GranWarsSetBattleType.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsChoicePages.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "screens/granwars/GranWarsView.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsSetBattleType;
using Page = GranWarsPageType;

class GranWarsSetBattleTypeSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsSetBattleTypeSceneScript);

static constexpr GranWarsView::MemberElements Member = WAR_MEMBER_ELEMENTS(Members, Member, 1);
static constexpr uint32_t WithParty = uint32_t(GranWarsBattleType::Party), AsMorva = uint32_t(GranWarsBattleType::Morva);

GranWarsSetBattleTypePage::GranWarsSetBattleTypePage(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGTeamInfo01), screen(screen), chat(screen, scene, Btn_TeamInfoSet_BtnChat, Img_BtnChat_IconUnread) {
    OnClick(Btn_EnterWarSet_BtnCharacter, [this] { OpenSelectParty(true); });
    OnClick(Btn_BtnCharacter_BtnCharacterConfig, [this] { OpenSelectParty(false); });
    OnClick(Btn_EnterWarSet_BtnMrv, [this] { OpenSelectMorva(true); });
    OnClick(Btn_BtnMrv_BtnMrvConfig, [this] { OpenSelectMorva(false); });
    OnClick(Btn_TeamInfoSet_BtnGranSkillInfo, [this] { OpenGranSkills(); });
    OnClick(Member.info, [this](int row) { OpenInfo(row); });
    screen.uiData.onUpdateGuildTeamInfo.Add(this, [this] {
        if (IsShow()) OnOpen();
    });
}

void GranWarsSetBattleTypePage::OnOpen() {
    constexpr size_t MostMembers = 15;
    GranWarsUIData& data = screen.uiData;
    const auto& war = *Global::localData().dataGranWars;
    screen.OpenTitleMessage(MessageManager::GetMessage(MsgId::GranWarsFightHeaderEntryInfo));
    GetElement(Txt_TeamInfoSet_TeamName)
        .SetText(StringSurrogateUtility::ToNameLine(data.ownGuildTeam.guild_name) +
                 MessageManager::GetMessage(GranWarsView::GetTeamText(data.ownGuildTeam.team_number)));
    chat.Show("T" + std::to_string(data.ownGuildTeam.team_id));
    GetParent()->FillList(Member.row, std::min(data.ownTeamMemberList.size(), MostMembers), [this](int row) { ShowMember(row); });

    uint32_t wish = 0, parties = 0, morvas = 0;
    for (const NwoGranWarsOrganizeTeamMember& member : data.ownTeamMemberList) {
        parties += member.battle_style_wish == WithParty;
        morvas += member.battle_style_wish == AsMorva;
        if (member.team_member.team_member_id == war.selfTeamMemberId) wish = member.battle_style_wish;
    }
    data.currentEntryBattleType = GranWarsBattleType(std::min(wish, AsMorva));
    GetElement(CanvasGroup_BtnCharacter_IconCharacterDecide).SetActive(wish == WithParty);
    GetElement(CanvasGroup_BtnMrv_IconMrvDecide).SetActive(wish == AsMorva);
    GetElement(AnimGrp_EnterWarSet_BtnCharacter).GetAnimationController().DelayPlay(wish == AsMorva ? "Off" : "Wait");
    GetElement(AnimGrp_EnterWarSet_BtnMrv).GetAnimationController().DelayPlay(wish == WithParty ? "Off" : "Wait");

    const uint32_t mostParties = war.guildPartyMaximumNumberofpeople, mostMorvas = war.guildMorwaMaximumNumberofpeople;
    GetElement(TxtLabel_BtnCharacter_CharacterNum)
        .SetMessageId(parties > mostParties ? MsgId::GranWarsGuildPeopleInfoRed : MsgId::GranWarsGuildPeopleInfo,
                      {{"count", parties}, {"maxCount", mostParties}});
    GetElement(TxtLabel_BtnMrv_MrvNum)
        .SetMessageId(morvas > mostMorvas ? MsgId::GranWarsGuildPeopleInfoRed : MsgId::GranWarsGuildPeopleInfo,
                      {{"count", morvas}, {"maxCount", mostMorvas}});
    const int warning = parties > mostParties ? MsgId::GranwarsGuildOverOfWishToParty
                        : morvas > mostMorvas ? MsgId::GranwarsGuildOverOfWishToMorwa
                                              : 0;
    GetElement(TxtLabel_EnterWarSet_TextWarning).SetText(warning ? MessageManager::GetMessage(warning) : "");
}

void GranWarsSetBattleTypePage::ShowMember(int row) {
    const NwoGranWarsOrganizeTeamMember& member = screen.uiData.ownTeamMemberList[size_t(row)];
    GranWarsPlayerData player(member);
    player.isAlly = true;
    player.isSelf = player.teamMemberId == Global::localData().dataGranWars->selfTeamMemberId;
    GranWarsView::ShowMember(*GetParent(), Member, row, player, GranWarsView::MemberPlace::Number, false);
    const int wish = member.battle_style_wish == AsMorva     ? MsgId::GranWarsWishUseMorwa
                     : member.battle_style_wish == WithParty ? MsgId::GranWarsWishUseParty
                                                             : 0;
    const int candidate = member.candidate == 1   ? MsgId::GranwarsBattleCandidateParty
                          : member.candidate == 2 ? MsgId::GranwarsBattleCandidateMorva
                                                  : 0;
    GetElement(TxtLabel_Member_ParticipationText, row).SetText(wish ? MessageManager::GetMessage(wish) : "");
    GetElement(TxtLabel_Member_CandidateLabelText, row).SetText(candidate ? MessageManager::GetMessage(candidate) : "");
}

void GranWarsSetBattleTypePage::OpenSelectParty(bool isEntry) {
    auto* page = screen.GetPage<GranWarsSelectParty>(Page::SelectParty);
    if (!page) return;
    page->entryType = GranWarsEntry::Team;
    page->isEntry = isEntry;
    page->parties.assign(AffectPartyChangeUI::LampNum, nullptr);
    for (const NwoGranWarsParty& party : screen.uiData.partyList) {
        if (party.party_number - 1 >= page->parties.size()) continue;
        auto& slot = page->parties[party.party_number - 1] = std::make_shared<Data::Party>();
        slot->ApplyGranWarsParty(party);
    }
    page->currentPartyNumber = int(screen.uiData.currentSelectingPartyindex);
    screen.ChangeState(Page::SelectParty);
}

void GranWarsSetBattleTypePage::OpenSelectMorva(bool isEntry) {
    auto* page = screen.GetPage<GranWarsMorwaPresetPage>(Page::MorvaPreSetSelect);
    if (!page) return;
    page->entryType = GranWarsEntry::Team;
    page->isEntry = isEntry;
    screen.ChangeState(Page::MorvaPreSetSelect);
}

void GranWarsSetBattleTypePage::OpenInfo(int row) {
    const NwoGranWarsOrganizeTeamMember& member = screen.uiData.ownTeamMemberList.at(size_t(row));
    const uint32_t id = member.team_member.team_member_id;
    const std::string heroName =
        id == Global::localData().dataGranWars->selfTeamMemberId ? "" : std::string(member.team_member.user_profile.name);
    if (member.battle_style_wish == AsMorva) {
        ApiGranwarsentryperiodEstimatemorva api;
        api.request.team_member_id = id;
        GranWars::Connect<ApiGranwarsentryperiodEstimatemorva>(
            api, WhileOpen(), [this, heroName](ApiGranwarsentryperiodEstimatemorva& done) {
                if (!done.response->replace.estimate_morva_info.present) return;
                auto party = std::make_shared<Data::Party>();
                party->ApplyMorvaGranWarsParty(done.response->replace.estimate_morva_info, heroName);
                screen.OpenMorvaInfo(party, false);
            });
    } else {
        ApiGranwarsentryperiodPartyinfo api;
        api.request.team_member_id = id;
        GranWars::Connect<ApiGranwarsentryperiodPartyinfo>(api, WhileOpen(), [this, heroName](ApiGranwarsentryperiodPartyinfo& done) {
            if (!done.response->replace.party_info.present) return;
            Data::Party party;
            party.ApplyGranWarsParty(done.response->replace.party_info, heroName);
            screen.OpenParty(party);
        });
    }
}

void GranWarsSetBattleTypePage::OpenGranSkills() {
    std::vector<uint32_t> skills;
    for (const NwoGranWarsOrganizeTeamMember& member : screen.uiData.ownTeamMemberList)
        if (member.battle_style_wish == AsMorva) skills.push_back(RowOrEmpty(Accessor::Morva, member.team_member.morva_type).granSkill);
    screen.OpenGranSkills(std::move(skills));
}

}  // namespace Orvane
