// The league's guilds by their points, and what the player has done there.
#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/ListUtility.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/NetworkManager.h"
#include "scenes/RodTop.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/RodRankRewardDialogSceneScript.h"
#include "screens/rod/RodTopSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Rod.h"
#include "tables/Scenes.h"
#include "ui/lists/RankingRow.h"
#include "ui/lists/UIListView.h"

namespace Orvane {

using namespace UIElement::RodTop;
using State = RodTopSceneScript::State;
using Parts = RodTopSceneScript::Parts;

namespace {

constexpr RankingRowIds Row{.listItemId = AnimGrp_Content_Row,
                            .playeName = Txt_Row_GuildName,
                            .bg = SAtlas_Row_RankBg,
                            .icon = SAtlas_Row_RankIcon,
                            .rankingNum = TxtLabel_Row_RankNum,
                            .rankingSubordinateNum = TxtLabel_Row_SubordinateNum,
                            .basePanel = SAtlas_Row_Panel};

class RodTopPartsRanking : public UIPartsBase {
public:
    explicit RodTopPartsRanking(RodTopSceneScript& lobby)
        : UIPartsBase(lobby, AnimGrp_uiRODTop01_Ranking),
          lobby(lobby),
          isSeason(lobby.rodInfo.seasonBattleRankingExist && lobby.rodInfo.IsSeasonBattle()) {
        inAnimationKey = "Results_In";
        outAnimationKey = "Results_Out";
        OnClick(Tog_Tabs_TabTop, [this] { ShowTab(Tab::Top); });
        OnClick(Tog_Tabs_TabOwn, [this] { ShowTab(Tab::AroundMe); });
        OnClick(Btn_Ranking_SeasonSwitch, [this] { Ask(0, !isSeason); });
        OnClick(Btn_Ranking_RankReward, [&lobby] { RodRankRewardDialogSceneScript::Open(lobby.rodInfo.guildInfo); });
        OnClick(Btn_Row_GuildButton, [this](int row) { OpenGuild(row); });
    }

protected:
    void OnOpen() override {
        if (!list) {
            list = std::make_shared<UIListView>(lobby, UIListView::Ids{ScrRect_List_View, VLayout_Viewport_Content, Node_Content_Row},
                                                [this](int index, int row) { ShowRow(index, row); });
            list->callApiAddOffset = [this](int offset, auto arrived) { AskForMore(offset, std::move(arrived)); };
        }
        GetElement(Btn_Ranking_SeasonSwitch).SetButtonInteractable(lobby.rodInfo.seasonBattleRankingExist);
        GetElement(Txt_List_Nobody).SetActive(false);
        const bool wasSeen = std::exchange(tab, Tab::Top) == Tab::Top && !top.empty();
        if (!wasSeen) list->SetItemNum(0);
        isConnecting = false;  // what was asked at an earlier visit counts no more
        Ask(0, isSeason, [this, wasSeen, before = top](int count) {
            if (wasSeen) Merge(top, before | std::views::drop(count));  // pages that the player has read stay
            ShowTab(tab, wasSeen);
        });
    }

private:
    enum class Tab { Top, AroundMe };
    using Guilds = std::vector<NwoRodGuildInfo>;
    Guilds& shown() { return tab == Tab::Top ? top : aroundMe; }

    // Pages may have moved on: who is known keeps the place.
    static void Merge(Guilds& guilds, const auto& page) {
        for (const NwoRodGuildInfo& guild : page)
            if (std::ranges::find(guilds, guild.guild_id, &NwoRodGuildInfo::guild_id) == guilds.end()) guilds.push_back(guild);
    }

    void Ask(int offset, bool ofSeason, std::function<void(int count)> arrived = {}) {
        if (isConnecting) return;
        isConnecting = true;
        const int number = ++asked;
        ApiRodRanking api;
        api.request = {offset, ofSeason};
        Global::networkManager().Connect(
            api, this,
            [this, number, offset, ofSeason, arrived](ApiRodRanking& done) {
                if (done.Result() != ApiCore::SUCCESS) return false;
                if (number != asked) return true;
                isConnecting = false;
                const ApiRodRanking::Replace& reply = done.response->replace;
                if (offset == 0) top.clear(), aroundMe.clear();
                Merge(top, reply.ranking_list);
                Merge(aroundMe, reply.around_me_ranking_list);
                seasonBattleNumber = reply.season_battle_number;
                isSeason = ofSeason;
                if (arrived) arrived(int(top.size()));
                else ShowTab(tab);
                return true;
            },
            [this, number] {
                if (number == asked) isConnecting = false;
            });
    }

    void AskForMore(int offset, std::function<void(int count)> arrived) {
        const bool isEnd = offset >= int(RowOrEmpty(Accessor::RodConstant, RODCONSTANT::RankingDisplayMaxNumber).value);
        if (tab == Tab::Top && !isEnd) Ask(offset, isSeason, std::move(arrived));
        else arrived(offset);
    }

    void MarkTab() const { GetElement(tab == Tab::Top ? Tog_Tabs_TabTop : Tog_Tabs_TabOwn).ToggleSilently(true); }

    void ShowTab(Tab newTab, bool keepsPlace = false) {
        if (isConnecting) return MarkTab();  // the list that is seen stays until then
        if (newTab == Tab::AroundMe && aroundMe.empty()) {
            Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, MsgId::AntScoreErrorOutRangeTitle,
                                                         MsgId::AntScoreErrorOutRangeMessage);
            newTab = Tab::Top;
        }
        tab = newTab;
        MarkTab();
        GetElement(Btn_Ranking_SeasonSwitch).PlayAnimation(isSeason ? "On" : "Wait");
        GetElement(Txt_List_Nobody).SetActive(shown().empty());
        list->SetItemNum(int(shown().size()), keepsPlace);
        if (keepsPlace) return;
        const auto own = std::ranges::find(shown(), lobby.rodInfo.guildInfo.guild_id, &NwoRodGuildInfo::guild_id);
        list->SetListPosition(tab == Tab::AroundMe && own != shown().end() ? int(own - shown().begin()) : 0);
    }

    void ShowRow(int index, int row) {
        constexpr int FirstEmblem = 2000, LastWithDetails = 50;
        if (!ListUtility::IsInRange(shown(), index)) return;
        const NwoRodGuildInfo& guild = shown()[size_t(index)];
        ShowRankingRow(lobby, Row, row, {.ranking = guild.rank, .playerName = StringSurrogateUtility::ToNameLine(guild.guild_name)},
                       RankingLook::Raid);
        GetElement(Txt_Row_Score, row)
            .SetMessageId(MsgId::UIRodTopGuildInfoPoint,
                          {{"Point", StringUtility::NumberToCommaSeparateStringMax(guild.score, StringUtility::MaxDigit::Digit9)}});
        const RODLEAGUE league = RowOrEmpty(Accessor::RodLeague, uint32_t(guild.league));
        GetElement(Txt_Row_LeagueName, row).SetText(league.leagueName);
        GetElement(SAtlas_Row_LeagueIcon, row).ChangeAtlasSprite(league.leagueIcon);
        const UIElementObject place = GetElement(Node_Row_EmblemPos, row);
        FitInto(place, GuildUtility::SetEmblem(SceneId, place,
                                               {uint32_t(guild.frame_id), uint32_t(guild.picture_id), uint32_t(guild.frame_param_1),
                                                std::to_string(guild.frame_param_2)},
                                               FirstEmblem + row));
        GetElement(TxtLabel_Row_SeasonText, row).SetActive(isSeason);
        GetElement(TxtLabel_Row_SeasonText, row).SetMessageId(MsgId::UIRodRankingSeasonNumber, {{"Num", seasonBattleNumber}});
        GetElement(Btn_Row_GuildButton, row).SetActive(guild.rank <= LastWithDetails);
    }

    void OpenGuild(int row) {
        const int index = list->GetListIndex(row);
        if (!ListUtility::IsInRange(shown(), index)) return;
        lobby.selectedGuildId = shown()[size_t(index)].guild_id;
        lobby.ChangeState(State::Guild);
    }

    RodTopSceneScript& lobby;
    Guilds top, aroundMe;
    Tab tab = Tab::Top;
    bool isSeason;  // in place of the league's own points
    int seasonBattleNumber = 0;
    std::shared_ptr<UIListView> list;  // from the first opening on
    int asked = 0;
    bool isConnecting = false;
};

class RodTopPartsRecord : public UIPartsBase {
public:
    explicit RodTopPartsRecord(RodTopSceneScript& lobby) : UIPartsBase(lobby, Canvas_Record) {}

protected:
    void OnOpen() override {
        Show({});
        Global::networkManager().Connect(ApiRodRecord(), this, [this](ApiRodRecord& done) {
            if (done.Result() != ApiCore::SUCCESS) return false;
            Show(done.response->replace);
            return true;
        });
    }

private:
    void Show(const ApiRodRecord::Replace& record) const {
        const struct {
            uint64_t element;
            uint32_t number;
            int message = 0;
        } Figures[] = {{TxtLabel_Figures_Victories, record.victory_count, MsgId::UIRodRecordUnitWin},
                       {TxtLabel_Figures_GainPoint, record.gain_point},
                       {TxtLabel_Figures_AttackMvp, record.attack_mvp_count, MsgId::UIRodRecordUnitCount},
                       {TxtLabel_Figures_DefenceMvp, record.defense_mvp_count, MsgId::UIRodRecordUnitCount},
                       {TxtLabel_Figures_TotalMvp, record.total_mvp_count, MsgId::UIRodRecordUnitCount},
                       {TxtLabel_Figures_MaxAttack, record.max_attack_point},
                       {TxtLabel_Figures_MaxDefence, record.max_defense_point},
                       {TxtLabel_Figures_MaxTotal, record.max_total_point}};
        for (const auto& [element, number, message] : Figures) {
            if (message) GetElement(element).SetMessageId(message, {{"Count", StringUtility::NumberToCommaSeparateString(number)}});
            else GetElement(element).SetNumberToText(number, true);
        }
    }
};

class RodTopStateOfFigures : public UIStateBase {
public:
    explicit RodTopStateOfFigures(RodTopSceneScript& lobby) : UIStateBase(lobby), lobby(lobby) {}

    bool OnUIEvent(UIEvent& event) override {
        lobby.DeliverCommonUIEvents(event);
        return false;
    }
    void OnBackEvent() override { Global::transitionController().ChangeScene(SCENES::HomeNavi); }

private:
    RodTopSceneScript& lobby;  // owns it
};

}  // namespace

void AddRodRanking(RodTopSceneScript& lobby) {
    lobby.AddParts<RodTopPartsRanking>(Parts::Ranking);
    lobby.AddParts<RodTopPartsRecord>(Parts::Record);
    lobby.AddState<RodTopStateOfFigures>(State::Ranking,
                                         {Parts::Ranking, Parts::Header, Parts::SelfGuild, Parts::Chat, Parts::SeasonBattle});
    lobby.AddState<RodTopStateOfFigures>(State::Record, {Parts::Record, Parts::Header, Parts::Chat});
}

}  // namespace Orvane
