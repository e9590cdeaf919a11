// Waits, banners, what falls out of the dead, and how a body changes.
#include "assets/BattleResources.h"
#include "assets/sound/SoundManager.h"
#include "battle/Mirror.h"
#include "battle/actors/Character.h"
#include "battle_view/actions/OrvaneAction.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/direction/CommandExecutor.h"
#include "battle_view/direction/CutIns.h"
#include "battle_view/effects/EffectPlayer.h"
#include "battle_view/hud/Hud.h"
#include "core/Owned.h"
#include "data/Battle.h"

namespace Orvane::Battle {
namespace {

// Holds its state: for a time, or while somebody still does something.
class OrvaneWait : public OrvaneAction {
public:
    // For EB the fixed 1.5 seconds replace the "waitTime" word, which is then not read.
    explicit OrvaneWait(const ActionWords& words)
        : waitEvent(words.Choice<WaitEvent>("waitEvent")),
          waitTime(waitEvent == WaitEvent::EB ? WaitTimeOfElementBlastEnd : words.Number("waitTime")) {}

protected:
    void Enter() override {
        if (waitEvent == WaitEvent::None && waitTime < 0) Finish();
    }
    // The test for a direction must stay before IsWait, which uses the direction unchecked for
    // Dead. Without one, every wait but the plain timed one ends on its first update.
    void OnUpdate(float deltaTime) override {
        timeElapsed += deltaTime;
        if ((!direction && waitEvent != WaitEvent::None) || !IsWait()) Finish();
    }

private:
    static constexpr float WaitTimeOfElementBlastEnd = 1.5f;
    enum class WaitEvent { None, Playing, Dead, EB, Move, Damage };
    // A timed wait ends on the update that reaches its time: 0.5 with steps of 0.25 ends on the
    // second. Playing and Damage watch the main target and end when there is none; Move watches
    // the actor itself.
    bool IsWait() const {
        const BattleActor* target = actor->targetInfo.mainTarget.Get();
        switch (waitEvent) {
            case WaitEvent::None:
            case WaitEvent::EB: return timeElapsed < waitTime;
            case WaitEvent::Playing: return target && target->isPlaying();
            case WaitEvent::Dead: return direction->IsDeadDirection();
            case WaitEvent::Move: return actor->move.isMoving;
            case WaitEvent::Damage: return target && target->fsm.isDamaging;
        }
        return false;
    }

    // Must stay declared before waitTime, whose initialiser reads it; members are initialised in
    // the order of declaration.
    const WaitEvent waitEvent;
    const float waitTime;
    float timeElapsed = 0;
};

class UIDirectionShow : public OrvaneActionWithDelay {
public:
    explicit UIDirectionShow(const ActionWords& words)
        : OrvaneActionWithDelay(words), type(words.Choice<Type>("")), waitDirection(words.Has("waitDirection")) {}

protected:
    // Act uses the direction without a check, so the action has to end here when there is none.
    void Enter() override {
        if (!direction) Finish();
    }
    void Act(float) override {
        // With "waitDirection" the action stays unfinished and Act runs again each frame; this
        // keeps the banner from being started more than once. The end then comes from onEnd, which
        // the HUD is given.
        if (std::exchange(isShown, true)) return;
        const std::function<void()> onEnd = Owned(this, std::function<void()>([this] { Finish(); }));
        Hud& hud = direction->hud();
        const int32_t totalDamage = direction->GetActiveCommandExecutor().extractor.totalDamage;
        if (type == Type::TotalDamage && totalDamage == 0) return Finish();  // it healed
        if (type == Type::TotalDamage) hud.PlayTotalDamage(totalDamage, onEnd);
        else
            hud.PlayProgressDirection(
                type == Type::CoreAppear ? ProgressDirectionType::MorvaCoreExpose : ProgressDirectionType::BarrierBroken, onEnd);
        // Without "waitDirection" the banner plays on while the state goes ahead.
        if (!waitDirection) Finish();
    }

private:
    enum class Type { TotalDamage, CoreAppear, BarrierBroken };
    const Type type;
    const bool waitDirection;
    bool isShown = false;
};

class ItemDrop : public OrvaneAction {
public:
    explicit ItemDrop(const ActionWords&) {}

protected:
    // Collects the items before the delay starts to run. Outside Ant battles an actor without a
    // drop list ends here; in an Ant battle it goes on, as the element ball is played even with no
    // items. A drop whose item is not found in the inventory is left out.
    void Enter() override {
        if (!direction) return Finish();
        isAnt = direction->viewModel().battleData->type == BattleType::Ant;
        const auto* drops = direction->GetActiveCommandExecutor().extractor.GetDropItemList(actor->character);
        if (!drops && !isAnt) return Finish();
        if (drops)
            for (const EffectDropItem* drop : *drops)
                if (const DropItem* item = actor->character->dropItemInventory.GetDropItem(drop->isExtraDrop, drop->indexOfDropList))
                    itemIds.push_back(item->itemId);
        // The effect parameters, if there are any, replace the default times of 2 and 0.7 seconds.
        if (const auto* parameters = direction->effect->GetFsmParameters()) {
            totalTime = parameters->dropTotalTime;
            delayTime = parameters->dropDelayTime;
        }
    }
    void OnUpdate(float deltaTime) override {
        Hud& hud = direction->hud();
        // Both times run from entry, not one after the other: with the defaults and steps of 0.25,
        // the items appear on the third update and the action ends on the eighth. The delay is
        // tested first, so isPlayed is not set before it is over, and the items are played once.
        if ((delayTime -= deltaTime) <= 0 && !std::exchange(isPlayed, true)) {
            const Vector3 position = actor->GetTargetCursorDisplayPosition(BattleActor::MainPartIndex);
            for (uint32_t itemId : itemIds) hud.PlayItemDrop(itemId, position, actor->isFlipped);
            if (isAnt) hud.PlayAbsorbElementBall(position, actor->isFlipped);
        }
        // An Ant battle also holds the state until the HUD has finished its drops, even past the
        // total time.
        if ((totalTime -= deltaTime) <= 0 && !(isAnt && hud.IsItemDropPlaying())) Finish();
    }

private:
    std::vector<uint32_t> itemIds;
    float totalTime = 2, delayTime = 0.7f;
    bool isPlayed = false, isAnt = false;
};

// The charge that a commander calls, or the one in which the actor already takes part.
class UniqueDirectionPlay : public OrvaneActionWithDelay {
public:
    using OrvaneActionWithDelay::OrvaneActionWithDelay;

protected:
    // An actor that already takes part counts as played, so Act will wait for the direction but
    // not begin it. The callback is taken out of the actor in either case, and before it is
    // called, so it cannot run a second time on a later entry; it is called only for an actor that
    // takes part.
    void Enter() override {
        isPlayed = actor->fsm.isUniqueDirection;
        const auto onEntered = std::exchange(actor->fsm.onEnteredUniqueDirectionPlayAction, {});
        if (isPlayed && onEntered) onEntered();
    }
    void Act(float) override {
        FieldDirection* commander = direction ? direction->commanderDirection.get() : nullptr;
        // isPlayed is set on the first Act even when there is no commander or the direction
        // already plays, so Begin gets a single chance per entry.
        if (!std::exchange(isPlayed, true) && commander && !commander->isPlaying()) commander->Begin();
        // Also reached right after Begin: the action lasts as long as the commander's direction
        // plays and ends at once without one.
        if (!commander || !commander->isPlaying()) Finish();
    }

private:
    bool isPlayed = false;
};

// "UniqueEffect" is what the unit's skills lay on others: the first one named is number 0 of them.
class ActorSetting : public OrvaneActionWithDelay {
public:
    // Reads the words of all types, though Act uses those of one. A setting begins unless "end" is
    // given, and a giant gets the common effect name if it has none of its own.
    explicit ActorSetting(const ActionWords& words)
        : OrvaneActionWithDelay(words),
          type(words.Choice<Type>("")),
          isBegin(!words.Has("end")),
          pauses(ReadEffectPauses(words.Text("pauses"))) {
        uniqueEffect.normal = words.Text("effectName");
        uniqueEffect.morva = words.Text("effectNameOnMorva", words.Text("effectName"));
        uniqueEffect.cueName = words.Text("cueName");
        uniqueEffect.offset = words.Vector("offset");
        uniqueEffect.position = words.Choice("position", {"Hit", "Head", "Foot", "Model", "HipsAndSpineCenter"});
    }

protected:
    // Finishes at once, but the setting stays on the actor. IgnoreOneTimeCondition and
    // EffectPauseType therefore need a second action with "end" to take them back; the other two
    // types do not look at isBegin. Ending a pause takes no list, so "pauses" matters only at its
    // beginning.
    void Act(float) override {
        Finish();
        if (type == Type::MultiDeadDirection && direction) direction->directionBranchOverwriter->OverwriteDeadDirection(*actor);
        if (type == Type::IgnoreOneTimeCondition) actor->condition.isIgnoreOneTimeCondition = isBegin;
        if (type == Type::UniqueEffect) actor->effectPlayer->SetUniqueDirectionEffect(uniqueEffect);
        if (type == Type::EffectPauseType)
            isBegin ? actor->effectPlayer->AddAdditionalPause(pauses) : actor->effectPlayer->RemoveAdditionalPause();
    }

private:
    enum class Type { EffectPauseType, MultiDeadDirection, IgnoreOneTimeCondition, UniqueEffect };
    const Type type;
    const bool isBegin;
    const std::vector<EffectPause> pauses;
    Resource::Effect uniqueEffect;
};

// --- Bodies

class MaterialChange : public OrvaneActionWithDelay {
public:
    explicit MaterialChange(const ActionWords& words)
        : OrvaneActionWithDelay(words), time(words.Number("time", 1)), type(words.Choice<Type>("")) {}

protected:
    // Lets Enter run during a change of looks, which is needed for the core to appear or disappear
    // there. The other types finish in Enter without touching the material.
    bool isChangingStaticVisualEnabled() const override { return true; }
    // Prepares the material at once; a delay holds back only the values that Act sets. The core
    // types are complete here and take no time.
    void Enter() override {
        if (type == Type::MorwaCoreAppear || type == Type::MorwaCoreDisappear) {
            actor->SetCoreAppear(type == Type::MorwaCoreAppear);
            return Finish();
        }
        if (isInTheStateOfChangingStaticVisual) return Finish();
        using Effect = BattleActor::MaterialEffectType;
        switch (type) {
            case Type::Dead: actor->ChangeMaterial(actor->isFlipped ? MaterialType::EnemyDead : MaterialType::PlayerDead); break;
            case Type::MorvaHarden: actor->PlayMaterialEffect(Effect::MorvaHarden, time); break;
            case Type::ChamaeleonAppear:
            // Disappearing uses the same material as appearing; Act tells them apart by the
            // direction in which the alpha runs.
            case Type::ChamaeleonDisappear: actor->ChangeMaterial(MaterialType::ChamaeleonAppear); break;
            case Type::PlumbleDead: actor->ChangeMaterial(MaterialType::PlumbleDead); break;
            case Type::Phantom: actor->ChangeMaterial(MaterialType::Phantom); break;
            // Reached by the four attribute types, which share one effect and get their colours in
            // Act.
            default: actor->PlayMaterialEffect(Effect::ChamaeleonAttribute, time);
        }
    }
    void Act(float deltaTime) override {
        currentTime += deltaTime;
        // Without a positive time the weight is 1.01, just past the limit, so the first Act
        // finishes and nothing is divided by 0. With time 1 and steps of 0.25, the weights are
        // 0.25, 0.5, 0.75 and 1, and the fifth update finishes.
        const float weight = time > 0 ? currentTime / time : 1.01f;
        Actor* model = actor->GetActor();  // which it may have changed meanwhile
        if (!model || weight > 1) return Finish();
        MaterialControl& control = model->materialControl;
        switch (type) {
            case Type::Dead: control.deadWeight = weight; break;
            case Type::MorvaHarden: control.weight = weight; break;
            case Type::ChamaeleonAppear: control.applyColor.a = weight; break;
            // Runs against the weight: at 0.25 the alpha is 0.75, and at 1 it is 0.
            case Type::ChamaeleonDisappear: control.applyColor.a = 1 - weight; break;
            // The attribute colours do not depend on the weight; they are set again on each update
            // until the time is over.
            case Type::ChamaeleonAttributeFire: control.applyColor = {200 / 255.f, 0, 0, 1}; break;
            case Type::ChamaeleonAttributeWater: control.applyColor = {0, 100 / 255.f, 200 / 255.f, 1}; break;
            case Type::ChamaeleonAttributeWind: control.applyColor = {0, 180 / 255.f, 0, 1}; break;
            case Type::ChamaeleonAttributeEarth: control.applyColor = {180 / 255.f, 120 / 255.f, 0, 1}; break;
            // PlumbleDead and Phantom have no value that changes with time, so they end on their
            // first Act.
            default: Finish();
        }
    }

private:
    enum class Type {
        Dead,
        MorvaHarden,
        ChamaeleonAppear,
        ChamaeleonDisappear,
        ChamaeleonAttributeFire,
        ChamaeleonAttributeWater,
        ChamaeleonAttributeWind,
        ChamaeleonAttributeEarth,
        MorwaCoreAppear,
        MorwaCoreDisappear,
        PlumbleDead,
        Phantom,
    };
    const float time;
    const Type type;
    float currentTime = 0;
};

// The parts of a giant that the last blow has broken, as their flags say.
class PartBrokenDirection : public OrvaneActionWithDelay {
public:
    explicit PartBrokenDirection(const ActionWords& words) : OrvaneActionWithDelay(words), isMainPart(words.Has("MainPart")) {}

protected:
    void Act(float) override {
        Finish();
        if (!actor->isMorva()) return;
        // Part 0 is the main one and is passed over unless "MainPart" is given, which adds it to
        // the others rather than choosing it alone. The loop ends at the first index without a
        // part, so the parts have to be numbered without gaps.
        for (int i = isMainPart ? 0 : 1; BattleActorMorvaPart* part = actor->GetMorvaPart(i); ++i) BreakPart(*part, i);
        // Sets the visibility the actor already has, after the loop, so that the call meets the
        // parts with their new broken marks.
        actor->SetVisible(actor->isVisible);
    }

private:
    // A part whose flag is not set is left as it is. The flag of a lesser part is cleared, or the
    // next run would play its breaking again; that of the main part stays set for the graph.
    void BreakPart(BattleActorMorvaPart& part, int partIndex) const {
        const std::string_view flag = NameOf(part.GetBoolTypeOnBroken());
        if (!actor->fsm.GetBool(flag)) return;
        PlayDirection(partIndex);
        part.isBrokenPartEnabled = true;
        if (partIndex != BattleActor::MainPartIndex) actor->SetFsmBoolByName(flag, false);
    }
    // Without a direction or its common effects there is neither effect nor sound, but BreakPart
    // still marks the part as broken.
    void PlayDirection(int partIndex) const {
        const auto* resource = direction ? direction->effect->GetCommonEffectResource() : nullptr;
        if (!resource) return;
        const Resource::Effect& effect = resource->GetEffectResource(CommonEffectType::PartBroken);
        // The radius becomes the effect's scale on all three axes: a part of radius 2 doubles it,
        // and one of 0 or less gets scale 1 so that the effect does not vanish.
        const float radius = actor->GetRadius(partIndex) > 0 ? actor->GetRadius(partIndex) : 1;
        EffectPlayInfo info(actor, partIndex, effect.GetName(true));
        info.SetParameter(effect.offset, {}, {radius, radius, radius}, actor);
        direction->effect->PlayEffect(info);
        SoundManager::PlaySound(effect.cueName);
    }
    const bool isMainPart;
};

// Registers these actions when the program's static objects are built. An action missing here is
// not among those that ActorActions::GetAll returns.
const ActorActions actions{
    {"OrvaneWait", MakeStateAction<OrvaneWait>},
    {"UIDirectionShow", MakeStateAction<UIDirectionShow>},
    {"ItemDrop", MakeStateAction<ItemDrop>},
    {"UniqueDirectionPlay", MakeStateAction<UniqueDirectionPlay>},
    {"ActorSetting", MakeStateAction<ActorSetting>},
    {"MaterialChange", MakeStateAction<MaterialChange>},
    {"PartBrokenDirection", MakeStateAction<PartBrokenDirection>},
};

}  // namespace
}  // namespace Orvane::Battle
