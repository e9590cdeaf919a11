/*
 * Runs the scrolling map with the own team's land on the left and the rivals' on the right. It
 * creates one GranWarsFightCorps for each force, passes new round and player data on to them, and
 * keeps the guide, the side buttons and the log. SwitchArea and ShowForce both set the side
 * through LookAt and scroll through MoveTo; Update then eases the scroll along and calls those who
 * wait for the arrival. While nothing moves by itself, the finger decides which side is looked at.
 */
#include "screens/granwars/GranWarsFightMapPage.h"

#include "core/MsgId.h"
#include "engine/ui/Controls.h"
#include "scenes/GranWarsFightMap.h"
#include "screens/granwars/GranWarsFightSceneScript.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::GranWarsFightMap;
using War = Data::GlobalGranWarsData;

class GranWarsFightMapSceneScript : public UISceneBase {};
SCENE_SCRIPT(GranWarsFightMapSceneScript);

GranWarsFightMapPage::GranWarsFightMapPage(GranWarsFightSceneScript& screen, UISceneBase& scene)
    : UIPartsBase(scene, Canvas_uiGvGArrangement02), screen(screen) {
    OnClick(Btn_uiGvGArrangement02_BtnChangeRival, [this] { SwitchArea(false, false); });
    OnClick(Btn_uiGvGArrangement02_BtnChangeAlly, [this] { SwitchArea(true, false); });
    OnClick(Btn_RealTimeDia_RealTimeDiaBtn, [this] {
        const auto panel = GetElement(ScrRect_RealTimeDia_Log);
        panel.SetActive(!panel.GetSceneObject()->IsActiveSelf());
    });
    // The own forces are the copies below Forces and the rivals' follow, as Initialize lays them
    // out. With three a side, copy 4 is force 2 of the rivals.
    OnClick(Btn_uiGvGArrangement01_Force, [this](int copy) { this->screen.OpenForce(uint32_t(copy % Forces) + 1, copy < Forces); });
    screen.uiData.onUpdateMapData.Add(this, [this] { ShowAll(); });
    screen.uiData.onUpdatePlayerData.Add(this, [this](const GranWarsPlayerData& player, bool isSeenToHappen) {
        // Players whose number is outside 1 to Forces have no place on the map, and must be
        // stopped before the number is used to find one.
        if (player.forceNumber == 0 || player.forceNumber > uint32_t(Forces)) return;
        GranWarsFightCorps& force = GetCorpsData(player.forceNumber, player.isAlly);
        force.Show();
        if (isSeenToHappen) force.Burst(player);
    });
}

void GranWarsFightMapPage::Initialize() {
    UIPartsBase::Initialize();
    // Comes before the forces are made and ShowAll draws them, since they keep a reference to
    // effects and show through it.
    effects.Load();
    constexpr uint64_t Places[] = {Node_Own_Place1,   Node_Own_Place2,   Node_Own_Place3,
                                   Node_Rival_Place4, Node_Rival_Place5, Node_Rival_Place6};
    for (int copy = 0; copy < 2 * Forces; ++copy) {
        // Places has to hold one entry per copy in this same order, own forces first, or forces
        // would stand on the wrong land.
        GetParent()->DuplicateObject(Btn_uiGvGArrangement01_Force, copy).SetParentCopy(Places[copy], UISceneBase::OriginalObject);
        corps.push_back(
            std::make_unique<GranWarsFightCorps>(*GetParent(), screen.uiData, effects, copy, copy < Forces, uint32_t(copy % Forces) + 1));
    }
    GetElement(TxtLabel_PanelDisplay_TextTryNum).SetText("");
    ShowAll();
}

// --- What it shows

void GranWarsFightMapPage::ShowAll() {
    for (const auto& force : corps) force->Show();
    const GranWarsFightUIData& data = screen.uiData;
    GetElement(AnimGrp_uiGvGArrangement02_PanelDisplay).SetActive(data.currentRoundPhase() == War::PhaseFight && !data.GetIsWatchWars());
    GetElement(TxtLabel_PanelDisplay_TextTryNum).SetNumberToText(data.attackRemain);
    GetElement(Node_uiGvGArrangement02_RealTimeDia).SetActive(data.currentRoundPhase() == War::PhaseFight && !data.GetIsWatchWars());
}

void GranWarsFightMapPage::ShowGuide() {
    const GranWarsFightUIData& data = screen.uiData;
    const War::PhaseType phase = data.currentRoundPhase();
    const int guide = data.GetIsWatchWars()          ? MsgId::GranWarsFightInWatchWarsGuideMessage
                      : phase == War::PhaseFormation ? (isOwnSide ? MsgId::GranWarsGuideFomation0 : MsgId::GranWarsGuideFomation2)
                      : phase == War::PhaseFight     ? (isOwnSide ? MsgId::GranWarsGuideFight1 : MsgId::GranWarsGuideFight0)
                                                     : MsgId::GranWasGuideResult0;
    GetElement(TxtLabel_Tip_Text).SetMessageId(guide);
}

void GranWarsFightMapPage::SetGuideActive(bool isActive) {
    GetElement(Node_uiGvGArrangement02_Tip).SetActive(isActive);
    ShowSideButtons();
}

// Beside a list they would show the land of other people than the list does.
void GranWarsFightMapPage::ShowSideButtons() {
    const bool isAlone = screen.GetCurrentPage() == GranWarsFightPageType::Map;
    auto show = [this](uint64_t button, bool& isShown, bool shows) {
        // Without a change nothing is played, so this may be called often without starting the
        // animation over.
        if (std::exchange(isShown, shows) == shows) return;
        auto& animations = GetElement(button).GetAnimationController();
        animations.Stop(shows ? "Out" : "In");  // a finger may go back and forth
        animations.DelayPlay(shows ? "In" : "Out");
    };
    show(AnimGrp_uiGvGArrangement02_BtnChangeRival, leadsToRivals, isAlone && isOwnSide);
    show(AnimGrp_uiGvGArrangement02_BtnChangeAlly, leadsToOwn, isAlone && !isOwnSide);
}

void GranWarsFightMapPage::WriteMessage(const std::string& text) {
    constexpr size_t MostLines = 50;
    log.push_back(text);
    if (log.size() > MostLines) log.erase(log.begin());
    std::string all;
    // The newest line stands on top, though log keeps the oldest first so that the front is what
    // gets dropped past 50 lines.
    for (auto line = log.rbegin(); line != log.rend(); ++line) all += *line + "\n";
    GetElement(Txt_RealTimeDiaBtn_Last).SetText(text);
    GetElement(Txt_Viewport_RealTimeDiaText).SetText(all);
}

void GranWarsFightMapPage::UseAllCorpsGranSkill() {
    for (const auto& force : corps) force->UseGranSkill();
}

void GranWarsFightMapPage::OnOpen() {
    ShowGuide();
    ShowSideButtons();
}

// --- Where it looks

static constexpr float Side = 1280;  // how wide each team's land is

static float GetWidth(const ScrollRect& scroll) { return scroll.GetSceneObject()->GetRect().width; }

// The land goes on beyond the rivals only for the list of their people to cover.
float GranWarsFightMapPage::GetPosition(const ScrollRect& scroll, float edge) const {
    // Turns a left edge in map units into the scroll's position from 0 to 1. With a view of 1280
    // and content of 3200, edge 1280 gives 1280 / 1920, about 0.67. The clamp keeps the view
    // within the land, and the lower bound of 1 avoids dividing by zero when the content is no
    // wider than the view.
    const float land = screen.GetCurrentPage() == GranWarsFightPageType::Map ? 2 * Side : scroll.content->GetRect().width;
    return std::clamp(edge, 0.0f, std::max(0.0f, land - GetWidth(scroll))) /
           std::max(1.0f, scroll.content->GetRect().width - GetWidth(scroll));
}

void GranWarsFightMapPage::LookAt(bool isOwn) {
    // The side is noted even while the page is hidden; OnOpen then shows the guide and buttons for
    // it later.
    if (std::exchange(isOwnSide, isOwn) != isOwn && IsShow()) OnOpen();
}

void GranWarsFightMapPage::SwitchArea(bool isOwn, bool isSkip, Owner owner, std::function<void()> onArrived) {
    LookAt(isOwn);
    MoveTo(isOwn ? 0 : Side, isSkip, std::move(owner), std::move(onArrived));
}

void GranWarsFightMapPage::ShowForce(uint32_t forceNumber, bool isOwn, bool isSkip, Owner owner, std::function<void()> onArrived) {
    constexpr float FirstForce = 230, Distance = 410, BesideTheList = 310, InTheMiddle = 640;
    LookAt(isOwn);
    // The index within a side is asked for, hence true for rivals too, and Side is added apart.
    // For index 1 of the rivals this is 1280 + 230 + 410 = 1920; less 640 on the plain map, the
    // left edge is 1280, the same as SwitchArea uses.
    const float place = (isOwn ? 0 : Side) + FirstForce + Distance * float(GetCopy(forceNumber, true));
    MoveTo(place - (screen.GetCurrentPage() == GranWarsFightPageType::Map ? InTheMiddle : BesideTheList), isSkip, std::move(owner),
           std::move(onArrived));
}

void GranWarsFightMapPage::MoveTo(float newLeft, bool isSkip, Owner owner, std::function<void()> onArrived) {
    auto* scroll = GetElement(ScrRect_uiGvGArrangement01_MapScroll).GetComponent<ScrollRect>();
    left = newLeft;
    from = scroll ? scroll->GetNormalizedPosition().x : 0;
    target = scroll ? GetPosition(*scroll, left) : 0;
    progress = 0;
    // Those who waited for the move before are taken out before the new one is added, and called
    // last. They are thus not left waiting, and if one of them starts a move itself, nothing here
    // overwrites it.
    const Event<> overtaken = arrived.Take();
    if (onArrived) arrived.Add(std::move(owner), std::move(onArrived));
    // With from equal to target the next Update finishes the move in one step, so even a skipped
    // move reports its arrival from there and not from within this call.
    if (isSkip) from = target;
    overtaken();
}

// Whoever draws the map to the other side looks at it.
void GranWarsFightMapPage::FollowFinger(const ScrollRect& scroll) {
    if (scroll.velocity.x == 0 || screen.GetCurrentPage() != GranWarsFightPageType::Map) return;
    const float seen = scroll.GetNormalizedPosition().x * (scroll.content->GetRect().width - GetWidth(scroll));
    // The middle of the view decides: in a view of 1280, a left edge of 700 has its middle at
    // 1340, which is past 1280 and so on the rivals' land.
    LookAt(seen + GetWidth(scroll) / 2 < Side);
    // Kept so that a later change of width returns to the side the player has drawn to, not to
    // where the last move went.
    left = isOwnSide ? 0 : Side;
}

void GranWarsFightMapPage::Update(float deltaTime) {
    constexpr float Seconds = 0.4f;
    for (const auto& force : corps) force->ShowFighting();
    auto* scroll = GetElement(ScrRect_uiGvGArrangement01_MapScroll).GetComponent<ScrollRect>();
    if (!scroll) return;
    constexpr float Hair = 0.001f;
    // A new width changes what a normalized position means, so the same left edge is aimed at
    // again, at once. Otherwise, a map at rest beyond its permitted right end is brought back, as
    // when a list has closed and the land behind it no longer counts. Hair keeps rounding from
    // setting this off each frame.
    if (const float now = GetWidth(*scroll); std::exchange(width, now) != now) MoveTo(left, true);
    else if (progress >= 1 && scroll->GetNormalizedPosition().x > GetPosition(*scroll, 2 * Side) + Hair) MoveTo(2 * Side, true);
    if (progress >= 1) return FollowFinger(*scroll);
    progress = from == target ? 1 : std::min(1.0f, progress + deltaTime / Seconds);
    // Starts and ends gently: a progress of 0.25 gives about 0.16, 0.5 gives 0.5 and 1 gives
    // exactly 1.
    const float eased = progress * progress * (3 - 2 * progress);
    // Ends any swing left over from the finger, which would otherwise pull against the position
    // set next.
    scroll->StopMovement();
    scroll->SetNormalizedPosition({from + (target - from) * eased, 0});
    // progress is 1 and the waiting calls are taken out before they run, so one of them may start
    // the next move.
    if (progress >= 1) arrived.Take()();
}

}  // namespace Orvane
