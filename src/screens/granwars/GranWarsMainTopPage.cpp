/*
 * Draws the guild war's state for the period in which the player came, and leads on to entry, to a
 * round or to the results. Everything comes from the screen's shared data: a menu update runs the
 * whole of `OnOpen` again while the page is shown, a change of entry redraws just the two entry
 * buttons. As `OnOpen` can run many times, the banner and the final results guard themselves
 * against repetition. The countdown alone follows the clock, through `Update`.
 */
#include "screens/granwars/GranWarsMainTopPage.h"

#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/Party.h"
#include "data/StringUtility.h"
#include "scenes/GranWarsCommonMenu.h"
#include "screens/common/ItemConfirmDialogSceneScript.h"
#include "screens/granwars/GranWarsApiConnect.h"
#include "screens/granwars/GranWarsChoicePages.h"
#include "screens/granwars/GranWarsMainSceneScript.h"
#include "screens/granwars/GranWarsResultSceneScript.h"
#include "screens/menus/Banner.h"
#include "tables/Scenes.h"
#include "tables/Sound.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/event/OutOfUse.h"
#include "ui/parts/OpenOver.h"
#include "ui/scenes/SceneScripts.h"
#include "ui/widgets/Converters.h"

namespace Orvane {

using namespace UIElement::GranWarsCommonMenu;
using War = Data::GlobalGranWarsData;
using Page = GranWarsPageType;

class GranWarsCommonMenuSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsCommonMenuSceneScript);

constexpr uint32_t Host = 2;  // of `UIAttendantCharacter`

GranWarsMainTopPage::GranWarsMainTopPage(GranWarsMainSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGapplication01), screen(screen) {
    // Put into the screen so that other pages can share it. It must exist before `Initialize`,
    // `OnOpen` and `OnClose`, which use it without a check.
    screen.rounds = std::make_shared<GranWarsRoundList>(scene);
    auto enterTeam = [this] {
        // Bound to the button and to its out-of-use form alike, so the condition is tested at the
        // click and a closed war is answered with a notice.
        if (this->screen.uiData.haveOpenGuildWars) this->screen.ChangePage(Page::EntryTeamList);
        else GranWars::ShowNotice(MsgId::GranwarsDialogOutPhaseTitle, 3418);
    };
    OnClick(Btn_JoinSet_GuildEntry, enterTeam);
    OnClick(OutOfUse(Btn_JoinSet_GuildEntry), enterTeam);
    OnClick(Btn_JoinSet_SelfEntry, [this] { EnterAlone(); });
    OnClick(OutOfUse(Btn_JoinSet_SelfEntry), [this] { EnterAlone(); });
    // A hidden page is skipped, since opening it draws everything anyway.
    screen.uiData.onUpdateAllCommonMenu.Add(this, [this] {
        if (IsShow()) OnOpen();
    });
    screen.uiData.onUpdateEntryType.Add(this, [this] { ShowEntry(); });
}

void GranWarsMainTopPage::Initialize() {
    UIPartsBase::Initialize();
    screen.rounds->Initialize();
    UIAttendantCharacter::RequestLoad(Host, GetElement(Node_Greeting_Host), this, {});
}

void GranWarsMainTopPage::OnOpen() {
    const GranWarsUIData& data = screen.uiData;
    const bool isEntry = screen.period == War::PeriodEntry;
    screen.OpenTitleMessage(MessageManager::GetMessage(isEntry ? 1337 : 1341));
    constexpr int ChooseRound = 1346, HasNotEntered = 2933, IsOver = 8501, CanWatch = 8502;
    // Used outside the entry and reward periods. Having entered weighs more than being able to
    // watch: with an entry the text is 1346 even if `CanWatchWar` is true; without one it is 8502
    // if that is true, else 2933.
    const int words = data.entryType != GranWarsEntry::NotEntry ? ChooseRound : GranWarsUIData::CanWatchWar() ? CanWatch : HasNotEntered;
    GetElement(Txt_Says_Text)
        .SetMessageId(isEntry                              ? MsgId::GranWarsFightHeaderTipEntry
                      : screen.period == War::PeriodReward ? IsOver
                                                           : words);
    GetElement(AnimGrp_uiGvGapplication01_JoinSet).SetActive(isEntry);
    if (isEntry) GetElement(AnimGrp_uiGvGapplication01_JoinSet).PlayAnimation("In");
    ShowPeriod();
    ShowEntry();
    ShowBanner();
    // Only these two periods have rounds to show and rewards to tell; the others end here.
    if (screen.period != War::PeriodFight && screen.period != War::PeriodReward) return;
    screen.rounds->Show(int32_t(data.roundNumberMax), data.entryType != GranWarsEntry::NotEntry, false,
                        [this](int32_t round, War::PhaseType phase) { EnterRound(round, phase); });
    TellRewards();
}

void GranWarsMainTopPage::OnClose() {
    screen.rounds->Close();
    UIPartsBase::OnClose();
}

void GranWarsMainTopPage::Update(float) {
    const auto [period, remaining] = Global::localData().dataGranWars->GetNow();
    // The text is written only when the remaining time has changed, not in each frame. The start
    // value of -1 lets the first call through for any count from 0 up.
    if (std::exchange(shownSeconds, remaining) == remaining) return;
    constexpr int BetweenRounds = 3391;
    // In the fight period a remaining time of 0 stands for the gap between rounds, so words
    // replace the count.
    if (period == War::PeriodFight && remaining == 0) return GetElement(TxtLabel_Countdown_Text).SetMessageId(BetweenRounds);
    const int words = period == War::PeriodEntry ? 3288 : period == War::PeriodFight ? 3389 : period == War::PeriodReward ? 3390 : 0;
    GetElement(TxtLabel_Countdown_Text)
        .SetText((words ? MessageManager::GetMessage(words) : "") + StringUtility::SecondoCountDownText(remaining, false));
}

// --- What there is

void GranWarsMainTopPage::ShowPeriod() {
    for (const auto& [title, period] : {std::pair{AnimGrp_Periods_Entry, War::PeriodEntry},
                                        {AnimGrp_Periods_Fight, War::PeriodFight},
                                        {AnimGrp_Periods_Reward, War::PeriodReward}})
        GetElement(title).GetAnimationController().DelayPlay(period == screen.period ? "Wait" : "Off");
}

void GranWarsMainTopPage::ShowEntry() {
    const GranWarsUIData& data = screen.uiData;
    auto show = [&](uint64_t button, uint64_t look, uint64_t mark, GranWarsEntry type, bool isOpen) {
        GetElement(button).SetButtonInteractableEx(isOpen);
        GetElement(mark).SetActive(data.entryType == type);
        // An entry of the other type turns off the look but not the button. With a `Self` entry
        // while the team way is open, the team button can still be pressed, yet it shows `Off` and
        // does not beat.
        const bool isOther = data.entryType != GranWarsEntry::NotEntry && data.entryType != type;
        auto& looks = GetElement(look).GetAnimationController();
        looks.DelayPlay(isOpen && !isOther ? "On" : "Off");
        if (isOpen && !isOther) looks.DelayPlay("Beat");
        else looks.Stop("Beat", false);
    };
    show(Btn_JoinSet_GuildEntry, AnimGrp_JoinSet_GuildEntry, Node_GuildEntry_Entered, GranWarsEntry::Team,
         data.haveOpenGuildWars && data.haveEntryingGuild);
    show(Btn_JoinSet_SelfEntry, AnimGrp_JoinSet_SelfEntry, Node_SelfEntry_Entered, GranWarsEntry::Self, data.haveOpenSelfWars);
}

void GranWarsMainTopPage::ShowBanner() {
    // Made once and kept through later openings. If there was no banner, nothing is kept and the
    // next opening looks again.
    if (banners) return;
    const NwoBanner* banner = screen.uiData.currentBanner();
    GetElement(Btn_Greeting_Banner).SetActive(banner != nullptr);
    if (!banner) return;
    banners = std::make_shared<BannerManager>(*GetParent());
    banners->RegisterBanner(Btn_Greeting_Banner, Img_Banner_Picture, UISceneBase::OriginalObject)->RequestLoad(*banner);
}

// --- Where it leads

void GranWarsMainTopPage::EnterAlone() {
    if (!screen.uiData.haveOpenSelfWars) return GranWars::ShowNotice(MsgId::GranwarsDialogOutPhaseTitle, 3417);
    GranWars::Connect<ApiGranwarsentryperiodSingleteamentryinfo>(
        ApiGranwarsentryperiodSingleteamentryinfo(), WhileOpen(), [this](ApiGranwarsentryperiodSingleteamentryinfo& done) {
            const auto& info = done.response->replace;
            auto party = std::make_shared<Data::Party>();
            // Without a lone entry, and also with a team entry, the way leads to the choice of
            // battle type; the recommendation is stored first, so that the page has it when it
            // opens. With one, the entered party is shown, ordinary or Morva, and `true` lets the
            // player take it back. If the reply holds neither, nothing opens.
            if (screen.uiData.entryType != GranWarsEntry::Self) {
                if (auto* choice = screen.GetPage<GranWarsSetSelfBattleTypePage>(Page::SetSelfBattleType))
                    choice->recommendedType = GranWarsBattleType(info.recommend);
                screen.ChangeState(Page::SetSelfBattleType);
            } else if (info.party.present) {
                party->ApplyGranWarsParty(info.party);
                screen.OpenParty(*party, true);
            } else if (info.morva_party.present) {
                party->ApplyMorvaGranWarsParty(info.morva_party);
                screen.OpenMorvaInfo(party, true);
            }
        });
}

void GranWarsMainTopPage::EnterRound(int32_t round, War::PhaseType phase) {
    // A missing entry is told before anything about the phase, so a player without one gets the
    // same notice for every round.
    if (screen.uiData.entryType == GranWarsEntry::NotEntry) return GranWars::ShowNotice(MsgId::GranwarsDialogCantShowTitle, 2933);
    if (phase == War::PhaseInterval) return GranWars::ShowNotice(MsgId::GranwarsDialogCantShowTitle, 3391);
    if (phase == War::PhaseNone) return GranWars::ShowNotice(MsgId::GranwarsDialogCantShowTitle, 3388);
    // The scene change carries no arguments, so round and phase have to be stored before it.
    Global::localData().dataGranWars->SetCurrentRoundAndPhase(round, phase);
    Global::transitionController().ChangeScene(SCENES::GranWarsFight);
}

// --- What the war has brought: of each round first, then of the whole

void GranWarsMainTopPage::TellRewards() {
    // The period is tested again because this is public and can be called without `OnOpen`. While
    // a story is ahead nothing is taken from the result, so a later call can still tell it.
    if (screen.isStoryAhead || (screen.period != War::PeriodFight && screen.period != War::PeriodReward)) return;
    auto items = screen.uiData.result.GetAttackRoundRewardAndSettNull();
    // With no round rewards the final result follows at once; otherwise it is handed to the dialog
    // as its continuation, so the two are not opened together.
    if (items.empty()) return TellResult();
    SoundManager::Instance().PlaySound(SOUNDCUE::Se_gvgreward00);
    ItemConfirmDialogSceneScript::OpenResultDialog(ItemConfirmDialogSceneScript::DialogType::GranWarsRoundAttack, std::move(items), this,
                                                   [this] { TellResult(); });
}

void GranWarsMainTopPage::TellResult() {
    GvGResultUIData& result = screen.uiData.result;
    // Marked as told even when there turns out to be nothing to show. Without the mark, each menu
    // update would open the results again.
    if (std::exchange(result.isGettedReward, true)) return;
    if (result.IsTeamRewardEmpty() && result.IsRankRewardEmpty() && result.IsEmblemEmpty()) return;
    // The lambda holds its own copy of the result, so later changes to the shared data do not
    // reach the dialog's setup.
    OpenOver<GranWarsResultSceneScript>(SCENES::GranWarsResult, screen.sceneId,
                                        [result](GranWarsResultSceneScript& dialogs) { dialogs.Open(result); });
}

}  // namespace Orvane
