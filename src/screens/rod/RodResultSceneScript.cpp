/*
 * Shows the result of a finished match on one page and the guild's move through the leagues on a
 * second. Open stores the result and starts a countdown, which OnUpdate runs down through Await
 * until Show brings up the match page. GoOn leads from there to the league page, by way of a
 * season panel if there are season points, and Climb then moves the gauge. Close hides the canvas
 * and calls the stored callback. Two optionals, untilShown and climbed, say which timed step is
 * running; when empty, their step does nothing.
 */
#include "screens/rod/RodResultSceneScript.h"

#include "core/DialogManager.h"
#include "core/MsgId.h"
#include "core/Promised.h"
#include "core/TransitionController.h"
#include "data/DataItem.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "engine/World.h"
#include "scenes/RodResult.h"
#include "screens/icons/EmblemSetSceneScript.h"
#include "screens/icons/IconSetSceneScript.h"
#include "screens/party/BoostInfoDialog.h"
#include "screens/party_set/UnitPanel.h"
#include "screens/rod/RodInfo.h"
#include "screens/rod/RodTopPanels.h"
#include "tables/Accessor.h"
#include "tables/Item.h"
#include "tables/Rod.h"
#include "tables/System.h"
#include "ui/event/EventSystemController.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::RodResult;
using StringUtility::NumberToCommaSeparateString;

SCENE_SCRIPT(RodResultSceneScript);

namespace {

// Compared directly with the status in the result, so the numbers matter: Draw is 2 and Lose is 3.
enum Status { Win = 1, Draw, Lose };
// The numbers run on from the first, up to 1008016 for OfStaying. A name put in between would
// shift the sounds of those after it.
enum Sound : uint32_t { OfVictory = 1008010, OfDraw, OfDefeat, OfClimb, OfPromotion, OfRelegation, OfStaying };
constexpr int64_t MaxScore = 50000;  // beyond the last league's beginning

// A negative threshold marks a league without an upper end. It gets MaxScore instead, so that its
// gauge has a finite length.
int64_t GetMost(const RODLEAGUE& league) { return league.rankUpThreshold < 0 ? MaxScore : league.rankUpThreshold; }

// Gives how far a score lies between the league's two ends. From 1000 to 2000, a score of 1500
// gives 0.5. In an open league that begins at 40000, a score of 45000 gives 0.5 too, as its end is
// taken as 50000. Scores outside the league are held to 0 or 1.
float GetGauge(uint32_t score, uint32_t uid) {
    const RODLEAGUE league = RowOrEmpty(Accessor::RodLeague, uid);
    const int64_t least = league.rankDownThreshold, span = GetMost(league) - least;
    // A league whose ends coincide has no length, and gives 0 instead of a division by zero.
    return span > 0 ? std::clamp(float(std::min<int64_t>(score, MaxScore) - least) / float(span), 0.0f, 1.0f) : 0;
}

// The number is formatted without its sign, which is put in front by hand so that gains get a
// plus. Zero gets neither sign.
std::string WithSign(int64_t change) { return (change > 0 ? "+" : change < 0 ? "-" : "") + NumberToCommaSeparateString(std::abs(change)); }

}  // namespace

// --- From league to league

RodLeagueClimb::RodLeagueClimb(const NwoRodRewardResult& result)
    : from(result.prev_league), to(result.post_league), start(GetGauge(result.prev_score, from)), end(GetGauge(result.post_score, to)) {}

// Treats the leagues as gauges laid end to end, each of length 1, with the old league beginning at
// 0. From league 2 at 0.8 to league 3 at 0.3 the way is 0.5 long: part 0.2 is position 0.9, still
// league 2 at 0.9, and part 0.6 is position 1.1, league 3 at 0.1.
RodLeagueClimb::Place RodLeagueClimb::GetPlace(float part) const {
    // The arrival is given exactly, because a full gauge and the next empty one share a position.
    // A fall from league 3 to a full league 2 ends at position 0, which the calculation below
    // would read as league 3 at 0.
    if (part >= 1) return {to, end};
    const float position = start + part * (end + float(int64_t(to) - int64_t(from)) - start);
    // The steps stay between the two leagues. A guild that remains at a full gauge has position 1,
    // whose floor would name the league above; the limit makes it 0 steps and gauge 1. In a fall
    // from 3 to 2, position -0.04 has floor -1 and gives league 2 at 0.96.
    const float steps =
        std::clamp(std::floor(position), float(std::min<int64_t>(0, int64_t(to) - from)), float(std::max<int64_t>(0, int64_t(to) - from)));
    return {uint32_t(int64_t(from) + int64_t(steps)), std::clamp(position - steps, 0.0f, 1.0f)};
}

// --- Its life

class RodResultSceneScript::Page : public UIPartsBase {
public:
    Page(UISceneBase& screen, uint64_t root, uint64_t next) : UIPartsBase(screen, root) { backKeyElementId = next; }
};

void RodResultSceneScript::Open(const NwoRodRewardResult& result, Owner owner, std::function<void()> onClosed) {
    auto end = Promised(std::move(owner), std::move(onClosed));
    // The emblems are loaded first, since both pages place some. The result is copied along, as
    // the loading may outlast the caller's reference.
    EmblemSetSceneScript::Load(Owner::Nobody(), [result, end] {
        Borrow<RodResultSceneScript>(SceneId, Owner::Nobody(), [result, end](RodResultSceneScript& screen) {
            // A stored callback means that a result is still open or waiting. A second one does
            // not replace it.
            if (screen.tellClosed) return;
            screen.result = result;
            screen.tellClosed = end;
            // Two seconds, counted down by Await. Setting this is what starts the screen.
            screen.untilShown = 2;
            screen.lock = EventSystemController::Instance().Lock("RodResult");
        });
    });
}

void RodResultSceneScript::OnInitialize() {
    match = std::make_shared<Page>(*this, AnimGrp_uiRODResult_uiRODResult02, Btn_uiRODResult02_BtnNext);
    league = std::make_shared<Page>(*this, AnimGrp_uiRODResult_uiRODResult03, Btn_uiRODResult03_BtnClose);
    for (const auto& page : {match, league}) page->Initialize();
    OnClick(Btn_uiRODResult02_BtnNext, [this] { GoOn(); });
    OnClick(Btn_uiRODResult02_BtnCampaign, [] { BoostInfoDialog::OpenBoostInfoDialog(ENUMERATION::BoostCategoryRod); });
    OnClick(Btn_uiRODResult03_BtnClose, [this] { Close(); });
}

void RodResultSceneScript::OnUpdate() {
    // Both can be called at every update, since each returns at once while its own optional is
    // empty.
    Await(GetWorld().deltaTime);
    Climb(GetWorld().deltaTime);
}

void RodResultSceneScript::OnRelease() {
    // The scene may go away in the middle of the climb, with its sound still playing.
    SoundManager::Instance().Stop(climbSound);
    for (const auto& page : {match, league}) page->Release();
}

// First the lobby comes out of the dark, and the player answers whatever dialog has come meanwhile.
void RodResultSceneScript::Await(float deltaTime) {
    if (!untilShown) return;
    *untilShown -= deltaTime;
    const bool hasDialog = Global::dialogManger().IsOpenDialog();
    // The lock would keep the player from answering the dialog, so it is given up while one is
    // open and taken again afterwards.
    if (hasDialog) lock = nullptr;
    else if (!lock) lock = EventSystemController::Instance().Lock("RodResult");
    // Time goes on under a dialog. If one stays open for five seconds, the two are long over, and
    // the page comes at the first update without a dialog or a transition.
    if (*untilShown > 0 || hasDialog || Global::transitionController().isTransitioning) return;
    // Emptied before Show, so that the next update does not show the page again.
    untilShown.reset();
    lock = nullptr;
    Show();
}

void RodResultSceneScript::Show() {
    GetElement(Canvas_uiRODResult).SetActive(true);
    // GoOn reads from this panel's active state whether the season has been shown, so it has to
    // begin hidden.
    GetElement(AnimGrp_uiRODResult02_Season).SetActive(false);
    ShowMatch();
    match->Open();
    const int32_t status = result.result.status;
    SoundManager::Instance().PlaySound(status == Win ? OfVictory : status == Draw ? OfDraw : OfDefeat);
}

// In a season, what the player has done for it comes between.
void RodResultSceneScript::GoOn() {
    // Presses are ignored until the page's animation has ended.
    if (!match->IsShowAnimationEnd()) return;
    const UIElementObject season = GetElement(AnimGrp_uiRODResult02_Season);
    // With season points, the first press goes past this line and brings up the panel. The second
    // finds the panel active and closes the page. Without points the first press already closes
    // it.
    if (!result.season_battle_point || season.GetSceneObject()->IsActive()) return match->Close(this, [this] { OpenLeague(); });
    const uint32_t most = RowOrEmpty(Accessor::RodConstant, RODCONSTANT::SeasonBattlePointMaxNumberTotalGuildResultPoint).value;
    constexpr int Points = 8184;
    GetElement(TxtLabel_Season_TextPoint)
        .SetMessageId(Points, {{"Point", StringUtility::NumberToCommaSeparateStringMax(result.season_battle_point, most)}});
    GetElement(Btn_uiRODResult02_BtnCampaign).SetActive(false);
    season.SetActive(true);
    season.PlayAnimation("In2");
}

void RodResultSceneScript::OpenLeague() {
    ShowLeague();
    // Puts the gauge and its cursor at the start of the way before the page opens. Otherwise they
    // would stand where they were last left until the climb begins.
    ShowClimb(0);
    // Zero seconds, as opposed to empty: from the next update on, Climb counts.
    climbed = 0;
    league->Open();
}

void RodResultSceneScript::Close() {
    if (!league->IsShowAnimationEnd()) return;
    // The player may close the page before the guild has arrived. Without this, Climb would go on
    // and still play its closing sound.
    climbed.reset();
    SoundManager::Instance().Stop(climbSound);
    league->Close(this, [this] {
        GetElement(Canvas_uiRODResult).SetActive(false);
        // The callback is taken out before it is called. It may open this screen again, and Open
        // turns back while tellClosed is set.
        if (auto end = std::exchange(tellClosed, nullptr)) end();
    });
}

// --- The match

void RodResultSceneScript::ShowMatch() const {
    const int32_t status = result.result.status;
    for (const auto& [element, shown] :
         {std::pair{Node_uiRODResult02_Win, Win}, {Node_uiRODResult02_Draw, Draw}, {Node_uiRODResult02_Lose, Lose}})
        GetElement(element).SetActive(status == shown);
    ShowGuild(true);
    ShowGuild(false);
    // The three rows have the same form: a count for the guild, and the name and points of its
    // best player. The references point into the stored result.
    const struct {
        uint64_t num, player, most;
        uint32_t count;
        const NwoRodMVPInfo& best;
    } Feats[] = {{TxtLabel_Attack_Num, Txt_Attack_Player, TxtLabel_Attack_Most, result.defeat_count, result.attack_mvp},
                 {TxtLabel_Defence_Num, Txt_Defence_Player, TxtLabel_Defence_Most, result.defense_point, result.defense_mvp},
                 {TxtLabel_Total_Num, Txt_Total_Player, TxtLabel_Total_Most, result.total_point, result.total_mvp}};
    for (const auto& feat : Feats) {
        const std::string name = StringSurrogateUtility::ToNameLine(feat.best.name);
        GetElement(feat.num).SetNumberToText(feat.count, true);
        // Without a best player the name is empty, and a hyphen takes its place.
        GetElement(feat.player).SetText(name.empty() ? MessageManager::GetMessage(MsgId::UICommonHyphen) : name);
        // The second figure follows in brackets when it is not zero: 12 and 300 become "12 (300)".
        const std::string more = feat.best.point_sub ? " (" + NumberToCommaSeparateString(feat.best.point_sub) + ")" : "";
        GetElement(feat.most).SetText(NumberToCommaSeparateString(feat.best.point) + more);
    }
    // The bonus stands beside the reward and is not added to it: 10 and 5 become "10 +5".
    const std::string bonus = result.boost_reward_num ? " +" + std::to_string(result.boost_reward_num) : "";
    GetElement(TxtLabel_Gain_Num).SetText(std::to_string(result.reward_num) + bonus);
    using Effect = ENUMERATION;
    GetElement(Btn_uiRODResult02_BtnCampaign)
        .SetActive(GetRodCampaign({Effect::BoostEffectCategoryRodRewardAll, Effect::BoostEffectCategoryRodRewardGuild,
                                   Effect::BoostEffectCategoryRodRewardIndividual}) > 0);
    IconSetSceneScript::Load(Owner::Nobody(), [place = GetElement(Node_Gain_Icon)](IconSetSceneScript& icons) {
        IconSetSceneScript::Show(place, 0, std::make_shared<Data::DataItem>(ITEMSTACKEXCHANGE::GuildMedal, 0));
        if (IconSet* medal = icons.FindIcon(SceneId, 0)) medal->GetItemIcon().SetHasNumActive(false, -1);  // it stands beside it
    });
}

// Ranks count from 1, so zero or less means that there is none, and a text of its own is shown.
static void SetRank(const UIElementObject& text, int64_t rank) {
    if (rank < 1) text.SetMessageId(MsgId::UIRodBattlePhaseRankingNone);
    else text.SetMessageId(MsgId::UIRodTopGuildInfoRanking, {{"Ranking", rank}});
}

// The number tells the emblems of this scene apart: 0 is the player's guild, 1 the opponent, and 2
// the cursor on the gauge.
static void ShowEmblem(const UIElementObject& place, const NwoRodGuildInfo& guild, int number) {
    FitInto(place, GuildUtility::SetEmblem(SceneId, place,
                                           {uint32_t(guild.frame_id), uint32_t(guild.picture_id), uint32_t(guild.frame_param_1),
                                            std::to_string(guild.frame_param_2)},
                                           number));
}

void RodResultSceneScript::ShowGuild(bool isOwn) const {
    const Maybe<NwoRodGuildInfo>& guild = isOwn ? result.result.guild.guild_info : result.result.opponent_guild.guild_info;
    // Picks the element of the side being shown, so that both guilds go through the same lines.
    auto get = [&](uint64_t own, uint64_t rival) { return GetElement(isOwn ? own : rival); };
    for (const auto& [own, rival] :
         {std::pair{Node_uiRODResult02_Own, Node_uiRODResult02_Rival}, {Node_uiRODResult02_OwnFigure, Node_uiRODResult02_RivalFigure}})
        get(own, rival).SetActive(guild.present);
    // The nodes of a missing guild have just been hidden, so its texts can stay as they are.
    if (!guild.present) return;
    const RODLEAGUE row = RowOrEmpty(Accessor::RodLeague, uint32_t(guild.league));
    get(Txt_Own_Name, Txt_Rival_Name).SetText(StringSurrogateUtility::ToNameLine(guild.guild_name));
    get(SAtlas_Own_LeagueIcon, SAtlas_Rival_LeagueIcon).ChangeAtlasSprite(row.leagueIcon);
    get(Txt_Own_League, Txt_Rival_League).SetText(row.leagueName);
    SetRank(get(Txt_Own_Rank, Txt_Rival_Rank), guild.rank);
    get(TxtLabel_Own_Score, TxtLabel_Rival_Score)
        .SetMessageId(MsgId::UIRodTopGuildInfoPoint, {{"Point", NumberToCommaSeparateString(guild.score)}});
    RodTopPanels::ShowAvatar(get(Node_uiRODResult02_OwnFigure, Node_uiRODResult02_RivalFigure), uint32_t(guild.avator_character_id),
                             !isOwn);
    get(TxtLabel_Own_Gained, TxtLabel_Rival_Gained)
        .SetNumberToText(isOwn ? result.result.guild_gain_point : result.result.opponent_guild_gain_point);
    ShowEmblem(get(Node_Own_Emblem, Node_Rival_Emblem), guild, isOwn ? 0 : 1);
}

// --- The leagues

void RodResultSceneScript::ShowLeague() const {
    constexpr int Points = 7928, Boost = 8078;
    const uint32_t before = result.prev_league, after = result.post_league;
    // A larger uid is a higher league, and just one of these three is shown. If the guild stays,
    // the arrow and the old league go too, and the new league stands alone.
    GetElement(Node_uiRODResult03_Promotion).SetActive(after > before);
    GetElement(Node_uiRODResult03_Relegation).SetActive(after < before);
    GetElement(Node_uiRODResult03_Stay).SetActive(after == before);
    GetElement(Node_uiRODResult03_Arrow).SetActive(after != before);
    GetElement(Node_uiRODResult03_Before).SetActive(after != before);
    for (const auto& [icon, name, uid] :
         {std::tuple{SAtlas_Before_Icon, Txt_Before_Name, before}, {SAtlas_After_Icon, Txt_After_Name, after}}) {
        const RODLEAGUE row = RowOrEmpty(Accessor::RodLeague, uid);
        GetElement(icon).ChangeAtlasSprite(row.leagueIcon);
        GetElement(name).SetText(row.leagueName);
    }
    GetElement(TxtLabel_Points_Num).SetMessageId(Points, {{"Point", NumberToCommaSeparateString(result.post_score)}});
    // Subtracted in 64 bits, so that a loss comes out negative: 900 after 1000 gives -100 and not
    // a huge unsigned number.
    GetElement(TxtLabel_Points_Change)
        .SetMessageId(MsgId::UIRodTopGuildInfoPoint, {{"Point", WithSign(int64_t(result.post_score) - result.prev_score)}});
    GetElement(TxtLabel_Points_Boost).SetActive(result.boost_point != 0);
    GetElement(TxtLabel_Points_Boost).SetMessageId(Boost, {{"Point", "+" + NumberToCommaSeparateString(result.boost_point)}});
    SetRank(GetElement(TxtLabel_Ranking_Num), result.post_rank);
    // A smaller number is the better place. Whoever has lost theirs, or had none, has not moved by any.
    const int64_t rise = result.post_rank && result.prev_rank ? int64_t(result.prev_rank) - result.post_rank : 0;
    // From place 12 to place 9 the text is "(+3)", and from 9 to 12 it is "(-3)". Without a change
    // it is empty.
    GetElement(TxtLabel_Ranking_Change).SetText(rise ? "(" + WithSign(rise) + ")" : "");
    ShowEmblem(GetElement(Node_Gauge_Cursor), result.result.guild.guild_info, 2);
}

void RodResultSceneScript::ShowClimb(float part) const {
    const auto [uid, gauge] = RodLeagueClimb(result).GetPlace(part);
    const RODLEAGUE row = RowOrEmpty(Accessor::RodLeague, uid);
    GetElement(Img_Gauge_Mask).SetGauge(gauge);
    if (const SceneObject* bar = GetElement(Img_Gauge_Mask).GetSceneObject()) {
        const UIElementObject cursor = GetElement(Node_Gauge_Cursor);
        // Counted from the middle of the bar: with a width of 400, a gauge of 0 puts the cursor at
        // -200, 0.75 at 100 and 1 at 200.
        cursor.SetLocalPos({(gauge - 0.5f) * bar->GetRect().width, cursor.GetLocalPos().y, 0});
    }
    // The ends are those of the league being passed, so they change during the climb. A lower end
    // of 0 and a missing upper end are left blank.
    GetElement(TxtLabel_Gauge_Least).SetText(row.rankDownThreshold > 0 ? NumberToCommaSeparateString(row.rankDownThreshold) : "");
    GetElement(TxtLabel_Gauge_Most).SetText(row.rankUpThreshold > 0 ? NumberToCommaSeparateString(row.rankUpThreshold) : "");
}

// It waits a second, and climbs for another.
void RodResultSceneScript::Climb(float deltaTime) {
    constexpr float Wait = 1, Length = 1;
    if (!climbed) return;
    // The time before this update is kept to notice the moment when the wait ends. From 0.98 to
    // 1.01 the sound starts; at the next update the earlier time is already past 1, and it does
    // not start again.
    const float before = std::exchange(*climbed, *climbed + deltaTime);
    if (*climbed < Wait) return;
    if (before < Wait) climbSound = SoundManager::Instance().PlaySound(OfClimb);
    // After 1.5 seconds half the way is done. A long update may overshoot, so the part is held to
    // 1, where GetPlace gives the exact end.
    const float part = std::min((*climbed - Wait) / Length, 1.0f);
    ShowClimb(part);
    if (part < 1) return;
    // Ends the climb, so the sound of the outcome is played once.
    climbed.reset();
    SoundManager::Instance().Stop(climbSound);
    SoundManager::Instance().PlaySound(result.post_league > result.prev_league   ? OfPromotion
                                       : result.post_league < result.prev_league ? OfRelegation
                                                                                 : OfStaying);
}

}  // namespace Orvane
