/*
 * Fills the standing parts of the league's lobby: the header with its phase and countdown, the two
 * guilds, the event with its medals, and the season's points. AddRodPanels registers them, and
 * each then reads the lobby's shared rodInfo when it opens. Guild panels and the event's icon and
 * banner are filled only on the first opening, while medals, points and the header's buttons are
 * read again each time. Only the header also works on every update, since its time runs and it has
 * to tell the lobby when a phase has ended.
 */
#include "screens/rod/RodTopPanels.h"

#include "assets/CharacterResource.h"
#include "core/Format.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/SceneController.h"
#include "data/DataItem.h"
#include "data/GeneralUtility.h"
#include "data/ItemUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/PlayerStatus.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "scenes/RodTop.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/menus/Banner.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/RodBattlePhaseSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Item.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "tables/System.h"
#include "ui/widgets/LivingFigure.h"

namespace Orvane {

using namespace UIElement::RodTop;
using State = RodTopSceneScript::State;
using Parts = RodTopSceneScript::Parts;

namespace {

// --- The header

template <int Message>
std::string TimeLeft(int64_t seconds) {
    // 359999 seconds, which is 99:59:59, the most that two digits for the hours can show. A time
    // already past counts as 0.
    constexpr int64_t Most = 100 * 3600 - 1;
    const int64_t left = std::clamp<int64_t>(seconds, 0, Most);
    auto number = [](int64_t value) { return Format("{0:00}", {value}); };
    // 3725 seconds give hour 01, minute 02 (62 % 60) and second 05.
    return MessageManager::GetMessageWithVariables(
        Message, {{"Hour", number(left / 3600)}, {"Minute", number(left / 60 % 60)}, {"Second", number(left % 60)}});
}

// The message is a template argument, so each wording is a function of the seconds alone and can
// be handed to the countdown as it is. Phases other than matching and battle get the words for
// waiting.
PeriodCountdown::Words WordsOf(RodPhase phase) {
    if (phase == RodPhase::Matching) return TimeLeft<MsgId::UIRodTopHeaderStateMatching>;
    return phase == RodPhase::Battle ? TimeLeft<MsgId::UIRodTopHeaderStateBattle> : TimeLeft<MsgId::UIRodTopHeaderStateWait>;
}

// In the order of the phases: entry 0 belongs to the phase with the value 1, and OnOpen relies on
// that.
constexpr struct {
    uint64_t step, lit;
} PhaseSteps[] = {{AnimGrp_Steps_Step1, Img_Step1_Lit},
                  {AnimGrp_Steps_Step2, Img_Step2_Lit},
                  {AnimGrp_Steps_Step3, Img_Step3_Lit},
                  {AnimGrp_Steps_Step4, Img_Step4_Lit}};

// --- The guilds

struct GuildElements {
    uint64_t root, panel, avatar, emblem, name, leagueIcon, league, rank, points;
    // Goes to SetEmblem. Both guilds' emblems stand in the same scene, so their numbers, 0 and
    // 1000, have to differ.
    int emblemNumber;
};
constexpr GuildElements Own{AnimGrp_uiRODTop01_OwnGuild, AnimGrp_OwnGuild_Panel, Node_Panel_Avatar, Node_Panel_Emblem, Txt_Panel_Name,
                            SAtlas_Panel_LeagueIcon,     Txt_Panel_LeagueName,   Txt_Panel_Rank,    Txt_Panel_Points,  0};
constexpr GuildElements Enemy{
    AnimGrp_uiRODTop01_EnemyGuild, AnimGrp_EnemyGuild_Panel2, Node_Panel2_Avatar2, Node_Panel2_Emblem2, Txt_Panel2_Name2,
    SAtlas_Panel2_LeagueIcon2,     Txt_Panel2_LeagueName2,    Txt_Panel2_Rank2,    Txt_Panel2_Points2,  1000};

class GuildPanel : public UIPartsBase {
public:
    // Keeps references: the elements are constants of this file, and the guild is a field of the
    // lobby's rodInfo, which must outlive the panel.
    GuildPanel(RodTopSceneScript& lobby, const GuildElements& elements, const Maybe<NwoRodGuildInfo>& guild)
        : UIPartsBase(lobby, elements.root), elements(elements), guild(guild) {
        // The inner panel is animated, while the root is what opens and closes.
        animatedElementId = elements.panel;
    }

protected:
    void OnOpen() override {
        // Only the first opening fills the panel. A guild that arrives in rodInfo later does not
        // appear in a panel that has already been opened.
        if (std::exchange(isFilled, true)) return;
        GetElement(elements.emblem).SetActive(guild.present);
        GetElement(elements.leagueIcon).SetActive(guild.present);
        if (guild.present) return ShowGuild();
        GetElement(elements.name).SetMessageId(MsgId::UICommonHyphen);
        GetElement(elements.rank).SetMessageId(MsgId::UICommonHyphen);
        for (uint64_t text : {elements.league, elements.points}) GetElement(text).SetText("");
        // Without a guild the own side still shows the player's own avatar, if that character is
        // found; the enemy's side stays without one.
        const auto avatar = Global::localData().GetOwnCharacter(int32_t(GlobalData::Instance().user_profile.avator_character_id));
        if (elements.root == Own.root && avatar) ShowAvatar(avatar->uid);
    }

private:
    void ShowGuild() {
        GetElement(elements.name).SetText(StringSurrogateUtility::ToNameLine(guild.guild_name));
        // Rank 0 means that there is none yet and is shown as a hyphen within the same message.
        GetElement(elements.rank)
            .SetMessageId(MsgId::UIRodTopGuildInfoRanking,
                          {{"Ranking", guild.rank ? std::to_string(guild.rank) : MessageManager::GetMessage(MsgId::UICommonHyphen)}});
        GetElement(elements.points)
            .SetMessageId(MsgId::UIRodTopGuildInfoPoint, {{"Point", StringUtility::RodNumberToCommaSeparateStringMax(guild.score)}});
        const RODLEAGUE league = RowOrEmpty(Accessor::RodLeague, uint32_t(guild.league));
        GetElement(elements.league).SetText(league.leagueName);
        GetElement(elements.leagueIcon).ChangeAtlasSprite(league.leagueIcon);
        const UIElementObject emblem = GetElement(elements.emblem);
        FitInto(emblem, GuildUtility::SetEmblem(GetParent()->sceneId, emblem,
                                                {uint32_t(guild.frame_id), uint32_t(guild.picture_id), uint32_t(guild.frame_param_1),
                                                 std::to_string(guild.frame_param_2)},
                                                elements.emblemNumber));
        ShowAvatar(uint32_t(guild.avator_character_id));
    }
    void ShowAvatar(uint32_t characterId) {
        // The enemy's figure is the one that looks left.
        RodTopPanels::ShowAvatar(GetElement(elements.avatar), characterId, elements.root == Enemy.root);
    }

    const GuildElements& elements;
    const Maybe<NwoRodGuildInfo>& guild;
    bool isFilled = false;
};

struct OwnGuild : GuildPanel {
    explicit OwnGuild(RodTopSceneScript& lobby) : GuildPanel(lobby, Own, lobby.rodInfo.guildInfo) {}
};
struct EnemyGuild : GuildPanel {
    explicit EnemyGuild(RodTopSceneScript& lobby) : GuildPanel(lobby, Enemy, lobby.rodInfo.opponentGuildInfo) {}
    // Runs on every opening, past the guard in GuildPanel::OnOpen, so the sign of the search
    // follows whether there is an opponent now. The cast holds because the constructor passes the
    // lobby as the parent.
    void OnOpen() override {
        GuildPanel::OnOpen();
        GetElement(Node_Panel2_Search).SetActive(!static_cast<RodTopSceneScript*>(GetParent())->rodInfo.opponentGuildInfo.present);
    }
};

// --- The event: medals, what they buy, and its banner

class EventPanel : public UIPartsBase {
public:
    explicit EventPanel(RodTopSceneScript& lobby) : UIPartsBase(lobby, Node_uiRODTop01_EventSet), lobby(lobby), banners(lobby) {}

protected:
    void OnOpen() override {
        GetElement(TxtLabel_BtnExchange_TextExchange).SetMessageId(MsgId::UIRodTopEventInfoExchangeButton);
        // Read on every opening, because medals can be won or spent in between. A player who has
        // never had any has no entry, which counts as 0.
        const auto* medals = Global::localData().items.Find(ITEMSTACKEXCHANGE::GuildMedal);
        GetElement(Txt_Medals_Count).SetNumberToText(medals ? (*medals)->num : 0, true);
        // The icon and the banner do not change while the lobby stands, so they are set up just
        // once.
        if (std::exchange(isFilled, true)) return;
        // The item is made with a count of 0 merely to get its picture; the real count is the text
        // next to it.
        IconSetSceneScript::Show(GetElement(Node_Medals_Icon), 0, std::make_shared<Data::DataItem>(ITEMSTACKEXCHANGE::GuildMedal, 0));
        if (auto* icons = IconSetSceneScript::Find())
            if (IconSet* medal = icons->FindIcon(SceneId, 0)) medal->GetItemIcon().SetHasNumActive(false, -1);  // it stands beside it
        const auto& list = lobby.rodInfo.bannerList;
        // Only the first banner of the list is shown; with an empty list the button goes as well.
        GetElement(Btn_EventSet_Banner).SetActive(!list.empty());
        if (!list.empty())
            banners.RegisterBanner(Btn_EventSet_Banner, Img_EventSet_Banner, UISceneBase::OriginalObject)->RequestLoad(list.front());
    }
    void OnRelease() override { banners.Release(); }

private:
    RodTopSceneScript& lobby;
    BannerManager banners;
    bool isFilled = false;
};

// --- The season's points

class SeasonPanel : public UIPartsBase {
public:
    explicit SeasonPanel(RodTopSceneScript& lobby) : UIPartsBase(lobby, AnimGrp_uiRODTop01_SeasonBattleSet), lobby(lobby) {
        inAnimationKey = "SeasonBattle_In", outAnimationKey = "SeasonBattle_Out";
        // `this->lobby` is the field. A bare `lobby` would name the constructor's parameter, which
        // the lambda does not capture. True asks for the guild's rewards, false for the player's
        // own.
        OnClick(Btn_SeasonBattleSet_BtnGuild, [this] { this->lobby.OpenSeasonBattleRewardList(true); });
        OnClick(Btn_SeasonBattleSet_BtnOwn, [this] { this->lobby.OpenSeasonBattleRewardList(false); });
    }

protected:
    void OnOpen() override {
        // The part belongs to the lobby at all times, so outside a season it hides itself as soon
        // as it is opened.
        if (!lobby.rodInfo.IsSeasonBattle()) return SetActive(false);
        // The highest number of points to be written out, the same for the guild and for the
        // player.
        const uint32_t most = RowOrEmpty(Accessor::RodConstant, RODCONSTANT::SeasonBattlePointMaxNumber).value;
        auto show = [&](uint64_t text, int32_t points) {
            GetElement(text).SetMessageId(MsgId::UIRodTopGuildInfoPoint,
                                          {{"Point", StringUtility::NumberToCommaSeparateStringMax(points, most)}});
        };
        show(TxtLabel_BtnGuild_Points, lobby.rodInfo.seasonBattleGuildPoint);
        show(TxtLabel_BtnOwn_Points, lobby.rodInfo.seasonBattleIndividualPoint);
    }

private:
    RodTopSceneScript& lobby;
};

}  // namespace

// Tries a living figure first and falls back on the character's still picture when Show returns
// false. `looksLeft` reaches only the figure; the picture is shown as it is.
void RodTopPanels::ShowAvatar(const UIElementObject& element, uint32_t characterId, bool looksLeft) {
    SceneObject* place = element.GetSceneObject();
    if (!place || LivingFigure::Show(*place, CharacterResource::GetModelName(RowOrEmpty(Accessor::Character, characterId).topResourceName),
                                     looksLeft))
        return;
    // The picture may arrive after the place has been destroyed, so the callback holds a Ref and
    // tests it before use.
    CharacterResource{characterId}.RequestTopTexture(place, [place = Ref(place)](std::shared_ptr<const Sprite> picture) {
        if (place) CharacterResource::CreateWholeTextureObject(std::move(picture), place.Get());
    });
}

// The countdown's words are chosen here from the phase of that moment. A header that outlives its
// phase would go on with the old words.
RodTopPartsHeader::RodTopPartsHeader(RodTopSceneScript& lobby)
    : UIPartsBase(lobby, AnimGrp_uiRODHeader_uiRODHeader01), lobby(lobby), countdown(lobby, WordsOf(lobby.rodInfo.GetPhase())) {
    inAnimationKey = outAnimationKey = "";
    GetElement(TxtLabel_BtnBonusFlag_BonusFlagText).SetMessageId(MsgId::UIRodTopHeaderButtonBonusFlag);
    GetElement(TxtLabel_BtnSituation_SituationText).SetMessageId(MsgId::UIRodTopHeaderButtonDefense);
    GetElement(TxtLabel_BtnResult_ResultText).SetMessageId(MsgId::UIRodTopHeaderButtonSituation);
    GetElement(TxtLabel_BtnCampaign_CampaignText).SetMessageId(MsgId::UIRodTopHeaderButtonCampaign);
}

void RodTopPartsHeader::OnOpen() {
    // Phases count from 1 and the array from 0: in phase 2 only entry 1 is lit. A phase outside 1
    // to 4 lights none.
    for (size_t i = 0; i < std::size(PhaseSteps); ++i) GetElement(PhaseSteps[i].lit).SetActive(int(i) + 1 == int(lobby.rodInfo.GetPhase()));
    ShowButtons();
    ShowPeriod();
}

// One of the two buttons is seen at a time. In the match phases it is the situation, which needs
// an opponent and is off during aggregation. Afterwards it is the result, which needs a previous
// schedule, unless a match is already being looked at; then the situation comes back, for those
// who took part.
void RodTopPartsHeader::ShowButtons() {
    const RodPhase phase = lobby.rodInfo.GetPhase();
    // The next state, not the current one: the header opens while the lobby is still changing
    // over.
    const State state = lobby.GetNextState();
    const bool isMatchSeen = state == State::Battle || state == State::BattlePhase || state == State::PreviousResult;
    const bool isOver = phase != RodPhase::Matching && phase != RodPhase::Battle && phase != RodPhase::Aggregate;
    const bool offersResult = isOver && !isMatchSeen;
    GetElement(Btn_BtnSet01_BtnResult).SetActive(offersResult);
    GetElement(Btn_BtnSet01_BtnResult).SetButtonInteractable(lobby.rodInfo.previousScheduleId != 0);
    GetElement(Btn_BtnSet01_BtnSituation).SetActive(!offersResult);
    GetElement(Btn_BtnSet01_BtnSituation)
        .SetButtonInteractable(isOver ? !lobby.isNonParticipation
                                      : phase != RodPhase::Aggregate && lobby.rodInfo.opponentGuildInfo.present);
}

void RodTopPartsHeader::ShowPeriod() {
    const RodPhase phase = lobby.rodInfo.GetPhase();
    const auto* match = Global::sceneController().FindSceneBase<RodBattlePhaseSceneScript>(SCENES::RodBattlePhase);
    // A past match may be looked at while a new one is running; the header then says that it is
    // finished instead of counting down for the other.
    const bool isResultSeen = lobby.GetCurrentState() == State::PreviousResult && match && match->isPreviousResultMode;
    if (phase == RodPhase::Aggregate || phase == RodPhase::Finished || phase == RodPhase::None || isResultSeen)
        return GetElement(Txt_uiRODHeader01_Period).SetMessageId(MsgId::UIRodTopHeaderStateFinish);
    const int64_t end = lobby.rodInfo.eventInfo.state_finished_at;
    countdown.Show(Txt_uiRODHeader01_Period, end);
    // An end of 0 means that no time is known and never counts as passed. After a real end this is
    // reached on every update until rodInfo holds the next phase, so the lobby is told more than
    // once.
    if (end && GeneralUtility::HasPassed(end)) lobby.TellLeagueMoved();  // perhaps while the lobby was on its way
}

void RodTopPartsHeader::Update(float deltaTime) {
    UIPartsBase::Update(deltaTime);
    ShowPeriod();
    const State state = lobby.GetCurrentState();
    const bool isLobby = state == State::Wait || state == State::Matching || state == State::Battle || state == State::Aggregate;
    // Decided on every update, since the current state changes while the header stays open and a
    // boost may begin or end meanwhile.
    GetElement(Btn_BtnSet01_BtnCampaign).SetActive(isLobby && HasCampaign());
}

bool RodTopPartsHeader::HasCampaign() const {
    const Data::PlayerStatus* status = Global::playerStatus();
    // Without a player status there is no campaign. One boost of the league's category is enough.
    return status && std::ranges::any_of(status->boostInfoList,
                                         [](const NwoBoostInfo& boost) { return boost.boost_category == ENUMERATION::BoostCategoryRod; });
}

// The header is registered twice, so the practice has an instance of its own, with its own
// countdown, and its states can list it apart from the lobby's.
void AddRodPanels(RodTopSceneScript& lobby) {
    lobby.AddParts<RodTopPartsHeader>(Parts::Header);
    lobby.AddParts<RodTopPartsHeader>(Parts::MockBattleHeader);
    lobby.AddParts<EventPanel>(Parts::EventInfo);
    lobby.AddParts<OwnGuild>(Parts::SelfGuild);
    lobby.AddParts<EnemyGuild>(Parts::EnemyGuild);
    lobby.AddParts<SeasonPanel>(Parts::SeasonBattle);
}

}  // namespace Orvane
