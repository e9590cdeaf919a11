// The figure of one who fights; all parts of a Morva share one. Its state graph decides how it moves and strikes;
// two flags tell everyone else how far it has got.
#pragma once

#include "battle_view/actors/ActorCondition.h"
#include "battle_view/actors/ActorFsm.h"
#include "battle_view/actors/ActorMove.h"
#include "battle_view/actors/ActorPositions.h"
#include "battle_view/graphics/ActorProxy.h"
#include "core/DelayAction.h"
#include "data/Character.h"

namespace Orvane::Battle {

class Character;
class EffectPlayer;
class EffectPlayInfo;

class BattleActor : public ActorProxy {
public:
    static constexpr int MainPartIndex = 0;
    BattleActor();
    ~BattleActor() override;

    // --- Whom it shows.
    Character* character = nullptr;  // of the mirror; of a Morva: its main part
    uint32_t shownUid = 0;           // whose looks it has
    int fsmResourceId = 0;
    Data::CharacterSize size = Data::CharacterSize::None, teamSize = Data::CharacterSize::None;
    bool isIgnoredDownOnOverGLine = false;
    Character* GetCharacter(int partIndex) const;  // of a giant's part; none: it has no such part
    bool isBehavingMorva() const;                                  // like a Morva, without its parts
    bool isFixedMorva() const { return isMorva() || isBehavingMorva(); }

    // --- How far it has got.
    virtual bool isPlaying() const { return playing; }    // its state graph shows something
    virtual bool isInAction() const { return inAction; }  // its own action
    bool isReady = false;
    bool isDead = false;
    bool isFinalHit = false;  // the last blow of the command has landed
    void StartPlay();
    void FinishPlay();
    void StartAction() { inAction = true; }
    void FinishAction() { inAction = false; }

    // --- What it is told. False: its state graph does not take that now.
    bool SendFsmEvent(std::string_view eventName) { return SendFsmEventWithCallback(eventName, {}); }
    bool SendFsmEventByOrvaneEvent(OrvaneEvent event) { return SendFsmEvent(OrvaneEventUtility::ToEventName(event)); }
    bool SendFsmEventWithPartIndex(std::string_view eventName, int partIndex);  // its own action begins
    bool SendFsmEventInTheStateOfChangingStaticVisual(std::string_view eventName);
    virtual bool SendFsmEventWithCallback(std::string_view eventName, const std::function<void()>& onSentEvent);
    virtual void SetFsmBoolByName(std::string_view name, bool value);
    void SetFsmBool(BoolDefinition type, bool value) { SetFsmBoolByName(NameOf(type), value); }

    // --- Life and death.
    void OnDead() { isDead = true; }
    void OnDeadWithMorvaPartIndex(int morvaPartIndex);
    virtual void OnFinalHit();
    void Resurrect(bool isOnField);
    virtual void ResetActor();  // when the command is over
    void OnWaveChange();

    // --- Its parts and objects.
    ActorFsm fsm;
    ActorCondition condition;
    StatusEffectsOnActor statusEffectsOnActor;
    ActorMove move;
    ActorTarget targetInfo;
    ActorPositions positions;
    std::unique_ptr<EffectPlayer> effectPlayer;
    DelayActionContainer delayActions;
    bool isDownMarked = false;  // of one that behaves like a Morva: the command brings it down
    int skillDirectionPattern = 0;
    int modeIndex = 0;
    bool isInTheStateOfChangingStaticVisual = false;  // what plays changes its looks alone
    BattleActorMorvaPart* GetMorvaPart(int partIndex) const;  // none: it has no such part
    float GetRadius(int partIndex) const;

    // --- Lasting effects.
    virtual void SetBadCondition(BadConditionType type) { condition.SetBadCondition(type); }
    virtual void SetStatusEffect(ActorStatusEffect::Type type, bool isEnabled, bool isStatic, int partIndex = -1);
    virtual void SetIdleCondition(bool isBegin, std::string_view eventName);

    // --- Its targets, and who takes a blow for whom.
    Ref<BattleActor> singleScapegoat, guardTarget, teamScapegoat, singleScapegoatByTarget;
    enum class GuardTargetType { SingleScapegoat, TeamScapegoat, SingleScapegoatByTarget };
    virtual void SetMainTarget(BattleActor* target) { targetInfo.mainTarget = target; }
    virtual void UpdateMainTarget() { targetInfo.UpdateMainTarget(); }
    virtual void AddTargetInformation(const TargetInformation& information) { targetInfo.infoList.push_back(information); }
    virtual void ClearTargetInformationList() { targetInfo.infoList.clear(); }
    virtual void SetGuardTarget(BattleActor* target, GuardTargetType type);
    void SetSingleScapegoat(BattleActor* scapegoat);
    void SetTeamScapegoat(BattleActor* scapegoat);
    void SetSingleScapegoatByTarget(BattleActor* scapegoat);

    // --- Where it is, and where things are shown on it.
    virtual void Move(Vector3 position);
    int ReverseBySide() const { return isRightSide() ? -1 : 1; }
    Vector3 ReverseXAxisBySide(Vector3 vector) const { return {vector.x * float(ReverseBySide()), vector.y, vector.z}; }
    virtual Vector3 GetHitEffectPosition(int partIndex, const BattleActor* causer) const {
        return positions.GetHitEffectPosition(partIndex, causer);
    }
    virtual Vector3 GetDamageDisplayPosition(int partIndex, const BattleActor* causer) const {
        return positions.GetDamageDisplayPosition(partIndex, causer);
    }
    virtual Vector3 GetTargetCursorDisplayPosition(int partIndex) const { return positions.GetTargetCursorDisplayPosition(partIndex); }

    // --- Effects and looks.
    void SetVisible(bool isEnable) override;
    bool isVisible = false;
    virtual void SetActive(bool isEnable);
    void PlayEffect(const EffectPlayInfo& info);       // not on a double
    void PlayEffectClone(const EffectPlayInfo& info);  // only on doubles
    void PlayFieldEffect();

    enum class MaterialEffectType { BuffUp, BuffDown, MorvaHarden, ChamaeleonAttribute };
    MaterialControl* ChangeMaterial(MaterialType type) override;
    virtual bool IsIllusion() const;
    void ResetMaterial();
    void HitFlash();
    MaterialControl* PlayMaterialEffect(MaterialEffectType type, float playTime);
    void SetCoreAppear(bool isEnable);
    virtual void GradationColor(std::vector<Color> gradient, float gradientTime);
    virtual void GradationAlpha(bool toInvisible, float gradientTime);
    virtual float GetAlpha() const { return 1; }
    void SwitchAfterImage(bool isEnabled, Color color, float updateFrequency, float fadeParameter);

    bool isOverwrittenAppearance() const;  // it has become somebody else, and looks and fights like them until it dies

    // --- Doubles.
    virtual bool isCloneChild() const { return false; }
    virtual Vector3 moveOffset() const { return {}; }

protected:
    void Initialize() override;
    void Show() override;
    virtual void Ready();
    void LateUpdate() override;
    void OnDisable() override;
    void OnDestroy() override;

private:
    struct Gradation {
        std::vector<Color> colors;
        float duration = 0, timeElapsed = 0;
        std::optional<Color> Update(float deltaTime);  // none: it is over
    };
    void UpdateGradations(float deltaTime);

    // What a model needs to fight. Those of all whom it may imitate are loaded with its own.
    struct Appearance {
        std::shared_ptr<Resource> model, fsm;  // until they are here
        std::shared_ptr<const Figure> figure;
        std::shared_ptr<const StateGraph> graph;
    };
    std::shared_ptr<Resource> RequestGraph(int resourceId) {
        return CreateResource("fsm_pack.ab", ActorFsm::ResourceIdToTemplateName(resourceId));
    }
    static std::shared_ptr<const StateGraph> ReadGraph(const Resource& resource);
    void UpdateAppearance();
    void OverwriteAppearance(const std::shared_ptr<const Figure>& figure, const std::shared_ptr<const StateGraph>& graph);
    void InitializeAppearance();
    void InitializeParts();
    std::map<uint32_t, Appearance> disguises;  // by unit
    std::shared_ptr<const StateGraph> ownGraph;

    bool playing = false, inAction = false;
    Gradation colorGradation, alphaGradation;
    std::shared_ptr<Resource> fsmResource;
};

}  // namespace Orvane::Battle
