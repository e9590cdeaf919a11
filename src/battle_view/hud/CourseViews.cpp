/*
 * Shows how far a battle has come: wave and turn texts, the banners between stages, and the marks
 * and rush steps of the sides. Wave and turn numbers are handed in, while survivors and rush
 * levels are read afresh when an update is asked for. Both status panels are built from
 * SurvivorMarks and RushLevels, which remember what they drew last and animate the difference.
 * Initialize or ChangeWave decides whether a panel is of use in this battle; until one has enabled
 * it, its updates do nothing. Banners share one slot, so a new one ends the one before it.
 */
#include "battle_view/hud/CourseViews.h"
#include "battle/actors/Character.h"

#include "assets/sound/SoundManager.h"
#include "battle/Mirror.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/ActorContainer.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/hud/SystemMenu.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "data/Temporary.h"
#include "net/GlobalData.h"
#include "scenes/BattleUI.h"
#include "ui/animation/UIAnimationController.h"

namespace Orvane::Battle::UI {

using namespace UIElement::BattleUI;

namespace {

constexpr uint32_t VictoryMusic = 10005000, DefeatMusic = 90001000, WaveBegins = 1000009;

// A sound or music of 0 starts nothing, so the music that is playing goes on. A menuAbove of 0
// leaves the menu's buttons on their usual canvas.
struct Banner {
    uint64_t element;
    uint32_t sound, music;
    uint64_t menuAbove = 0;  // the canvas on which the menu's buttons stay in reach meanwhile
};
// Play uses the type's value as the index, so the rows must keep the order of
// ProgressDirectionType, and a new type needs its row at the same place. Two rows may share an
// element, as those of TimeUp do.
constexpr Banner Banners[] = {  // by type
    {CanvasGroup_uiBattleBanners_Fallen, 1001010, DefeatMusic},
    {CanvasGroup_uiBattleBanners_TimeUp, 1001011, VictoryMusic},
    {Node_uiBattleBanners_Won, 1001009, VictoryMusic},
    {AnimGrp_uiBattleBanners_Wave, WaveBegins, 0, Canvas_uiBattleMenuAbove},
    {AnimGrp_uiBattleBanners_LastWave, WaveBegins, 0, Canvas_uiBattleMenuAbove},
    {Node_uiBattleBanners_WarBegins, WaveBegins, 0, Canvas_uiBattleMenuAbove},
    {Node_uiBattleBanners_WarWon, 1001009, VictoryMusic},
    {CanvasGroup_uiBattleBanners_TimeUp, 1001011, VictoryMusic},
    {Node_uiBattleBanners_Ended, 1006026, 0},
    {CanvasGroup_uiBattleBanners_Core, 0, 0},
    {AnimGrp_uiBattleBanners_AntBegins, WaveBegins, 0, Canvas_uiBattleMenuAboveAnt},
    {AnimGrp_uiBattleBanners_AntWon, 1006000, VictoryMusic},
    {AnimGrp_uiBattleBanners_AntLost, 1006002, DefeatMusic},
    {AnimGrp_uiBattleBanners_AntDrawn, 1006001, 0},
    {AnimGrp_uiBattleBanners_Barrier, 0, 0},
    {AnimGrp_uiBattleBanners_RodBegins, 1008001, 0, Canvas_uiBattleMenuAboveRod},
    {AnimGrp_uiBattleBanners_RodWon, 1008003, VictoryMusic},
    {AnimGrp_uiBattleBanners_RodLost, 1008005, DefeatMusic},
    {AnimGrp_uiBattleBanners_RodDrawn, 1008004, 0}};

}  // namespace

// --- Waves and turns

Progress::Progress(BattleUISceneScript& screen) : screen(screen) {
    screen.GetElement(Node_uiBattle02_Progress).SetActive(false);
    screen.GetElement(AnimGrp_Progress_Warning).SetActive(false);
}

void Progress::Initialize() {
    const BattleType type = screen.viewModel().battleType();
    screen.GetElement(CanvasGroup_uiBattle02_DropCounter).SetActive(type != BattleType::Ant && type != BattleType::Rod);
}

void Progress::SetWaveCount(int wave, int waveCountTotal) const {
    screen.GetElement(TxtLabel_Progress_Wave)
        .SetMessageId(1325, {{"Count", std::to_string(wave)}, {"MaxCount", std::to_string(waveCountTotal)}});
}

void Progress::SetTurnCount(int turn, int deadline) {
    constexpr int Turn = 29, TurnsLeft = 30;
    if (std::exchange(hasDeadline, deadline >= 1) != hasDeadline)
        screen.GetElement(TxtLabel_Progress_TurnName).SetMessageId(hasDeadline ? TurnsLeft : Turn);
    // The running turn counts as one that is left: with a deadline of 10, turn 8 gives 3 and turn
    // 10 gives 1. Show reads the same count for its warning.
    count = hasDeadline ? deadline - turn + 1 : turn;
    screen.GetElement(TxtLabel_Progress_Turn).SetNumberToText(count);
}

void Progress::Show() {
    // Later calls end here, so the entry animation and the check for the warning are started once.
    if (std::exchange(isVisible, true)) return;
    const UIElementObject root = screen.GetElement(Node_uiBattle02_Progress);
    root.SetActive(true);
    root.PlayAnimation("All_in", this, [this] {
        constexpr int WarnsFrom = 5;
        // This is judged when the entry animation has ended, with the count as it stands by then.
        // With a deadline, 6 turns left show no warning, 5 down to 2 play "In", and the last one
        // plays "Active".
        if (!hasDeadline || count > WarnsFrom) return;
        const UIElementObject warning = screen.GetElement(AnimGrp_Progress_Warning);
        warning.SetActive(true);
        warning.PlayAnimation(count <= 1 ? "Active" : "In");
    });
}

// --- Banners

ProgressDirection::ProgressDirection(BattleUISceneScript& screen) : screen(screen) {
    for (const Banner& banner : Banners) screen.GetElement(banner.element).SetActive(false);
}

// The count must be stored before Play, which builds the name of the wave's animation from it.
// Wave 2 of 3 is a NormalWave and plays "In2"; wave 3 of 3 is the FinalWave, whose banner needs no
// number.
void ProgressDirection::PlayWave(int newWaveCount, int waveCountTotal, std::function<void()> onFinished) {
    waveCount = newWaveCount;
    Play(waveCount == waveCountTotal ? ProgressDirectionType::FinalWave : ProgressDirectionType::NormalWave, std::move(onFinished));
}

void ProgressDirection::Play(ProgressDirectionType type, std::function<void()> onFinished) {
    const Banner& banner = Banners[size_t(type)];
    const UIElementObject element = screen.GetElement(banner.element);
    // The number goes up before the former banner is stopped. If its end callback runs within
    // StopAll or Update, it finds that its number is out of date, leaves the slot and the menu
    // alone, and still calls its onFinished.
    ++run;  // whoever waits for a banner goes on also when another one takes its place
    if (const UIElementObject former = std::exchange(current, {})) {
        former.GetAnimationController().StopAll();
        former.GetAnimationController().Update();
        former.SetActive(false);
        // The former banner's callback no longer does this once its number is out of date. It has
        // to come before the new banner moves the buttons to a canvas of its own.
        screen.systemMenu->ResetButtonParent();
    }
    current = element;
    // This follows the hiding of the former banner because both may be the same element, which
    // would otherwise end up hidden.
    element.SetActive(true);
    if (banner.sound) SoundManager::Instance().PlaySound(banner.sound);
    // In a tutorial the banner's sound is still played, but the music is left as it is.
    if (banner.music && !DataUtility::IsTutorial()) SoundManager::Instance().PlayBGM(banner.music);
    if (type == ProgressDirectionType::NormalWave) element.PlayAnimation("In" + std::to_string(waveCount));
    if (banner.menuAbove) screen.systemMenu->ChangeButtonParent(banner.menuAbove);
    // The second increase gives this banner its own number: the first one takes run to 1 and then
    // 2, and keeps 2. The next call makes it 3, so a late end of the first cannot hide the second.
    // The animation has no owner, hence self is tested before any member is touched; onFinished is
    // called in either case.
    element.PlayAnimation("In", Owner::Nobody(), [this, self = Ref(this), element, now = ++run, onFinished = std::move(onFinished)] {
        if (self && now == run) {
            element.SetActive(false);
            current = {};
            screen.systemMenu->ResetButtonParent();
        }
        if (onFinished) onFinished();
    });
}

// --- The rush

bool RushLevels::CanReverseRush() const { return screen.viewModel().team(teamId).CanReverseRush(); }
bool RushLevels::IsLocked() const { return screen.viewModel().team(teamId).status.isReverseRushLocked; }

// Redraws the three steps from the team's present level. Rising from 1 to 2 plays "Lv1_On2",
// "Lv2_On2" and "Full_Off", then "Lv2_On" for the step just gained. Falling from 3 to 1 dims the
// upper two, and the last loop has nothing to do.
void RushLevels::Update() {
    static constexpr std::string_view On[] = {"Lv1_On", "Lv2_On", "Full_On"}, Stays[] = {"Lv1_On2", "Lv2_On2", "Full_On2"},
                                      Off[] = {"Lv1_Off", "Lv2_Off", "Full_Off"};
    for (uint64_t glow : glows) screen.GetElement(glow).SetActive(CanReverseRush());
    const int before = std::exchange(level, screen.viewModel().team(teamId).reverseRushes.level);
    constexpr int Full = ReverseRushContainer::LevelMax;
    // Comparing with the level before makes this fire on reaching the full level, not again at
    // updates that find it still full.
    if (before != Full && level == Full && onFull) onFull();
    if (level != Full) root.GetAnimationController().Stop("Full_On");  // which lights what is dimmed now
    for (int i = 0; i < Full; ++i) {
        if (level <= i) root.GetAnimationController().Stop(Stays[i]);
        root.PlayAnimation(level <= i ? Off[i] : Stays[i]);
    }
    for (int i = before; i < level; ++i) root.PlayAnimation(On[i]);
}

// --- Who is left

// Those who are seen to stand: the mirror hears of the dead when their command has ended.
int SurvivorMarks::CountSurvivors() const {
    const BattleDirection* direction = BattleDirection::Instance();
    return direction ? direction->actorContainer->GetNumberOfSurvivors(teamId) : screen.viewModel().team(teamId).GetNumberOfSurvivors();
}

// Sets the starting point that Update compares with. With 5 survivors and 8 marks, the first five
// wait and the other three are dimmed, or hidden as well if hidesOthers is set.
void SurvivorMarks::Initialize(bool hidesOthers) {
    shown = CountSurvivors();
    for (int i = 0; i < int(marks.size()); ++i) {
        const UIElementObject mark = screen.GetElement(marks[size_t(i)]);
        if (hidesOthers) mark.SetActive(i < shown);
        mark.PlayAnimation(i < shown ? "Wait" : "Dead");
    }
    screen.GetElement(number).SetNumberToText(shown);
}

void SurvivorMarks::Update() {
    const int now = CountSurvivors();
    // Only the marks between the old and the new count change: from 5 to 3, those at index 3 and 4
    // play "Dead"; from 3 to 5 the same two play "Alive". Marks stand for a number, not for
    // certain members. The bounds keep the index valid when a side has more members than marks;
    // then just the number changes.
    for (int i = std::max(std::min(now, shown), 0); i < std::min(std::max(now, shown), int(marks.size())); ++i) {
        const UIElementObject mark = screen.GetElement(marks[size_t(i)]);
        mark.SetActive(true);  // it is hidden for whoever had fallen before
        mark.PlayAnimation(now > shown ? "Alive" : "Dead");
    }
    shown = now;
    screen.GetElement(number).SetNumberToText(shown);
}

// Marks go out from the end of their list. The player's list runs backwards, so with eight
// standing Mark1 is the first to dim there, and Mark8 on the other side. The rush is the enemy's.
AntStatus::AntStatus(BattleUISceneScript& screen)
    : screen(screen),
      own(screen, TeamId::Player,
          {AnimGrp_OwnMarks_Mark8, AnimGrp_OwnMarks_Mark7, AnimGrp_OwnMarks_Mark6, AnimGrp_OwnMarks_Mark5, AnimGrp_OwnMarks_Mark4,
           AnimGrp_OwnMarks_Mark3, AnimGrp_OwnMarks_Mark2, AnimGrp_OwnMarks_Mark1},
          TxtLabel_Versus_OwnNumber),
      theirs(screen, TeamId::Enemy,
             {AnimGrp_TheirMarks_Mark1, AnimGrp_TheirMarks_Mark2, AnimGrp_TheirMarks_Mark3, AnimGrp_TheirMarks_Mark4,
              AnimGrp_TheirMarks_Mark5, AnimGrp_TheirMarks_Mark6, AnimGrp_TheirMarks_Mark7, AnimGrp_TheirMarks_Mark8},
             TxtLabel_Versus_TheirNumber),
      rush(screen, AnimGrp_Versus_Rush, {Node_Rush_Glow1_1, Node_Rush_Glow2_1, Node_Rush_Glow3_1}, TeamId::Enemy) {}

void AntStatus::Initialize() {
    const BattleType type = screen.viewModel().battleType();
    isEnabled = type == BattleType::Ant || type == BattleType::Rod;
    if (!isEnabled) return;
    own.Initialize(true);
    theirs.Initialize(true);
    // Names that players gave themselves are no tags: these are plain texts.
    screen.GetElement(Txt_Versus_OwnName).SetText(GlobalData::Instance().GetUserName());
    screen.GetElement(Txt_Versus_TheirName)
        .SetText(StringSurrogateUtility::ToNameLine(Data::LocalData::Instance().temporary->antEnemeyPlayerName));
    const UIElementObject root = screen.GetElement(AnimGrp_uiBattleAnt_Versus);
    root.SetActive(true);
    root.PlayAnimation("All_in");
    // This has to come after isEnabled is set, or it would return at once.
    UpdateReverseRushLevel();
}

void AntStatus::UpdateCounter() {
    if (isEnabled) own.Update(), theirs.Update();
}
// The steps and the final "Wait" or "Disabled" are played on the same element, the steps first.
void AntStatus::UpdateReverseRushLevel() {
    if (!isEnabled) return;
    rush.Update();
    screen.GetElement(Img_Versus_Lock).SetActive(rush.IsLocked());
    screen.GetElement(AnimGrp_Versus_Rush).PlayAnimation(rush.CanReverseRush() ? "Wait" : "Disabled");
}

QuestPartyStatus::QuestPartyStatus(BattleUISceneScript& screen)
    : screen(screen),
      marks(screen, TeamId::Enemy,
            {AnimGrp_Marks_Mark1, AnimGrp_Marks_Mark2, AnimGrp_Marks_Mark3, AnimGrp_Marks_Mark4, AnimGrp_Marks_Mark5, AnimGrp_Marks_Mark6,
             AnimGrp_Marks_Mark7, AnimGrp_Marks_Mark8}),
      rush(screen, AnimGrp_Party_Rush, {Node_Rush_Glow1, Node_Rush_Glow2, Node_Rush_Glow3}, TeamId::Enemy) {}

// Asked anew for each wave, since one wave's enemies may have backup members and the next one's
// none; the panel is therefore hidden here as well as shown.
void QuestPartyStatus::ChangeWave() {
    isEnabled = screen.viewModel().battleType() == BattleType::Quest && !screen.viewModel().team(TeamId::Enemy).backupMembers.empty();
    const UIElementObject root = screen.GetElement(AnimGrp_uiBattle02_Party);
    root.SetActive(isEnabled);
    if (!isEnabled) return;
    root.PlayAnimation("All_in");
    // Starting afresh keeps the next update from comparing the new wave with the survivors of the
    // last. Places without a survivor stay in view, dimmed.
    marks.Initialize(false);
    UpdateReverseRushLevel();
}

void QuestPartyStatus::UpdateCounter() {
    if (isEnabled) marks.Update();
}
void QuestPartyStatus::UpdateReverseRushLevel() {
    if (!isEnabled) return;
    rush.Update();
    screen.GetElement(Img_Party_Lock).SetActive(rush.IsLocked());
    screen.GetElement(AnimGrp_Party_Rush).PlayAnimation(rush.CanReverseRush() ? "Wait" : "Disabled");
}

}  // namespace Orvane::Battle::UI
