// An element blast: the battle makes room for its timeline, which shows the hits.
#include "assets/sound/SoundManager.h"
#include "battle/actors/Character.h"
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/hud/Hud.h"
#include "battle_view/timeline/ElementalBlastProxy.h"
#include "core/Owned.h"
#include "tables/Character.h"

namespace Orvane::Battle {
namespace {

// Plays an actor's element blast as a timeline and keeps the HUD in cutscene mode meanwhile.
// OnUpdate waits until the HUD has nothing more to tell, then Begin creates the
// ElementalBlastProxy and hooks its callbacks. OnElementBlastEnd closes cutscene and skip, settles
// the targets and finishes; it is reached through the proxy's callback or when the proxy has
// vanished.
class SimpleCutScenePlay : public OrvaneAction {
public:
    explicit SimpleCutScenePlay(const ActionWords& words) : hitCountOutsideOfElementBlast(words.Whole("hitCountOutsideOfElementBlast")) {}

protected:
    void Enter() override {
        if (!direction) return Finish();
        OnUpdate(0);
    }

    void OnUpdate(float) override {
        if (isBegun && !eb) OnElementBlastEnd();  // it was removed without an end
        if (!isBegun && !direction->hud().IsTelling()) Begin();
    }

    void OnExit() override {
        // The exchange empties the handle before Stop, so the sound cannot be stopped twice.
        if (bgmTriggerHandle.isValid()) SoundManager::Instance().Stop(std::exchange(bgmTriggerHandle, {}));
    }

private:
    void Begin() {
        isBegun = true;
        actor->SetStayAnimationNameOnElementBlastTimeline("");
        Hud& hud = direction->hud();
        eb = &direction->view.root->AddChild("eb").Add<ElementalBlastProxy>();
        eb->resourceName = GetResourceName();
        eb->actor = actor;
        eb->hideEffect = true;
        // A Morva is never common. An illusion that is no Morva always is; others are so only in
        // skip mode and while not behaving as a Morva.
        eb->isCommon = isCommon = !actor->isMorva() && (actor->IsIllusion() || (!actor->isBehavingMorva() && hud.isElementBlastSkipMode()));
        const Actors& hitTargets = actor->targetInfo.hitTargets;
        const auto isVorgath = [](const auto& target) {
            return target && target->character && target->character->data->type() == Data::CharacterType::VG;
        };
        // A single VG among the hit targets leaves the whole list unassigned.
        if (std::ranges::none_of(hitTargets, isVorgath)) eb->targets.assign(hitTargets.begin(), hitTargets.end());
        eb->onBeginPlay.Add(this, [this] {
            bgmTriggerHandle = SoundManager::PlaySound("SE_CutIn");
            direction->hud().BeginSkip(Hud::Skip::ElementBlast, Owned(this, std::function<void()>([this] { Skip(); })));
        });
        eb->playEndCallback.Add(this, [this] { OnElementBlastEnd(); });
        actor->fsm.currentState = ActorFsm::State::ElementBlast;
        hud.BeginCutscene();
        direction->GetActiveCommandExecutor().OnElementBlastBegin(hitCountOutsideOfElementBlast);
    }

    std::string GetResourceName() const {
        const CHARACTER& row = actor->character->data->Row();
        const auto byLevel = std::span(row.elementBlastResourceNamesByLevel);  // the first that is empty ends them
        const auto level = size_t(actor->skillDirectionPattern);
        // With the names a, b and an empty third, level 2 gives b, while level 3 falls back to
        // elementBlastResourceName, as do level 0 and levels past the array. The size test must
        // precede first(level), which may not exceed the span.
        const bool hasOwn = level > 0 && level <= byLevel.size() &&
                            std::ranges::none_of(byLevel.first(level), [](const auto& name) { return name.View().empty(); });
        return std::string(hasOwn ? byLevel[level - 1] : row.elementBlastResourceName);
    }

    void Skip() {
        // The callback holds a Ref to direction instead of this, so it does not depend on the
        // action still existing.
        if (eb)
            eb->Skip([direction = Ref(direction)] {
                if (direction) direction->OnSkipElementBlast();
            });
    }

    void OnElementBlastEnd() {
        // The callback and OnUpdate can both lead here; a second pass must not close the cutscene
        // again.
        if (isFinished) return;
        direction->hud().EndCutscene();
        direction->hud().EndSkip(Hud::Skip::ElementBlast);
        // A common blast with a count of 0 sends its targets ForceDamage; with a count of 2, or
        // when not common, they only repeat their transition.
        const bool hasShownTargets = !isCommon || hitCountOutsideOfElementBlast != 0;
        // Walks a copy, so the loop holds even if an event changes hitTargets.
        for (const auto& target : Actors(actor->targetInfo.hitTargets)) {
            if (!target) continue;
            if (!hasShownTargets) target->SendFsmEventByOrvaneEvent(OrvaneEvent::ForceDamage);
            else if (target->GetActor() && !target->GetActor()->animationNameOnElementBlastTimeline.empty())
                target->fsm.ToTransitionAgain();
        }
        Finish();
    }

    const int hitCountOutsideOfElementBlast;
    Ref<ElementalBlastProxy> eb;
    bool isBegun = false, isCommon = false;
    SoundHandle bgmTriggerHandle;
};

const ActorActions actions{{"SimpleCutScenePlay", MakeStateAction<SimpleCutScenePlay>}};

}  // namespace
}  // namespace Orvane::Battle
