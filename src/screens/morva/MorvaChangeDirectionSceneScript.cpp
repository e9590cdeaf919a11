/*
 * Plays the film in which a party turns into its giant and tells the caller when it is over. Setup
 * copies what it needs from the party and the Morva and starts a coroutine, which OnUpdate steps:
 * dark screen, models' scene, pictures and timeline, then playback. The loading callbacks write
 * into one shared material block and lower its awaited count, on which the coroutine waits frame
 * by frame. Once there is a player, its director's time decides when the title comes, what a touch
 * does and when the film ends.
 */
#include "screens/morva/MorvaChangeDirectionSceneScript.h"

#include "assets/CharacterResource.h"
#include "assets/ResourceSystem.h"
#include "battle_view/ActorManagerSceneScript.h"
#include "battle_view/graphics/ActorProxy.h"
#include "battle_view/timeline/TimelinePlayer.h"
#include "core/Global.h"
#include "core/Owned.h"
#include "core/SceneController.h"
#include "core/TransitionController.h"
#include "data/DataUtility.h"
#include "data/LocalData.h"
#include "data/MessageUtility.h"
#include "data/Party.h"
#include "data/Temporary.h"
#include "net/records/Quest.h"
#include "scenes/MorvaChangeDirection.h"
#include "screens/morva/MorvaSituationSceneScript.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Scenes.h"
#include "ui/background/UIBackGroundSceneScript.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::MorvaChangeDirection;

SCENE_SCRIPT(MorvaChangeDirectionSceneScript);

namespace {

constexpr double WaitTime = 2;                      // before its end, a touch ends it
constexpr std::string_view UITimelineGroup = "UI";  // begins where a touch leads
constexpr const char* UsualTimeline = "MorvaChange";

// Looked up anew at each use, for the models' scene may not be loaded; callers must bear a null.
ActorManagerSceneScript* GetModels() { return Global::sceneController().FindSceneBase<ActorManagerSceneScript>(SCENES::ActorManager); }

// 0 unless the selected quest is a Morva battle led by an NPC, so in other quests Setup leaves the
// free place free.
uint32_t GetNpcLeader() {
    const uint32_t quest = Data::LocalData::Instance().temporary->currentSelectedQuestId();
    return DataUtility::IsMorvaBattleQuest(quest) && DataUtility::IsMorvaBattleQuestLeaderTypeNpc(quest)
               ? DataUtility::GetMorvaBattleQuestNpcCharacterId(quest)
               : 0;
}

void HideOthers() {
    const SceneController& scenes = Global::sceneController();
    if (auto* situation = scenes.FindSceneBase<MorvaSituationSceneScript>(SCENES::MorvaSituation)) situation->SetActive(false);
    for (uint32_t menu : {SCENES::CommonHeader, SCENES::CommonGlobalMenu, SCENES::OutGameBottomMenu})  // the next screen shows them again
        if (auto* script = scenes.FindSceneBase<UICommonSceneBase>(menu)) script->SetActive(false);
    if (UIBackGroundSceneScript* ground = UISceneBase::GetBackGround()) ground->Close();
}

}  // namespace

void MorvaChangeDirectionSceneScript::OnInitialize() {
    SetActiveRegisterChilds(false);
    OnClick(Btn_uiMorvaChangeDirection_Touch, [this] { OnTouch(); });
}

void MorvaChangeDirectionSceneScript::OnRelease() {
    // The player sits on a root object of its own, not under this screen's elements, so it is
    // destroyed by hand.
    if (player) player->GetSceneObject()->Destroy();
    if (ActorManagerSceneScript* models = GetModels()) models->DestroyMorvaActor();
}

void MorvaChangeDirectionSceneScript::Setup(const Data::Party& party, const NwoMorvaDetailInfo* morva, bool isQuest, Owner owner,
                                            std::function<void()> newOnClose) {
    onClose = Owned(std::move(owner), std::move(newOnClose));
    members.clear();
    // The starting side goes first, so with both sides there and four places each, the backup's
    // second unit has index 5. An absent side adds no entries at all.
    for (const Data::Side* side : {party.startingSide(), party.GetSideById(party.backupSideId())})
        for (int i = 0; side && i < Data::Side::MemberCapacity; ++i) {
            const auto unit = side->GetCharacter(i);
            members.push_back(unit ? unit->uid : 0);
        }
    if (isQuest && !members.empty() && !members[0]) members[0] = GetNpcLeader();
    morvaId = morva ? uint32_t(morva->main_core_param.character_id) : 0;
    // Without a Morva, element and rareParts keep what an earlier call left; Run ends before Play
    // would read them.
    if (morva) {
        element = Element(morva->main_core_param.element);
        // The index is the part number that Play passes on: 0 main, 1 law, 2 chaos.
        rareParts = {morva->main_core_param.rare, morva->sub_law_core_param.rare, morva->sub_chaos_core_param.rare};
    }
    // A run still waiting is dropped first, so that two never work on the same screen.
    runner.Clear();
    runner.Add(Run(), true);
}

Steps MorvaChangeDirectionSceneScript::Run() {
    // The callbacks hold this block itself, not the member, so a late answer to an earlier run
    // changes neither the count nor the pictures of this one.
    material = std::make_shared<Material>();
    Global::transitionController().FadeOut([now = material] { now->isDark = true; });
    HideOthers();
    CloseTitleAndGuide();
    while (!material->isDark) co_yield nextFrame;
    // This end and the one for want of a timeline skip the fade in, so whoever onClose calls takes
    // over a dark screen.
    if (!morvaId) {
        Close();
        co_return;
    }
    ++material->awaited;
    Global::sceneController().EnsureLoaded(SCENES::ActorManager, material, [now = material.get()] { --now->awaited; });
    while (material->awaited) co_yield nextFrame;
    // Created before the pictures are requested, so that model and pictures load side by side; the
    // wait after Request covers both.
    if (ActorManagerSceneScript* models = GetModels()) models->CreateMorvaActor(morvaId, {});
    Request();
    while (material->awaited || (GetModels() && !GetModels()->IsActorLoadEnd())) co_yield nextFrame;
    if (!material->timeline) material->timeline = GetTimeline(UsualTimeline);  // as of every Morva that has none of its own
    if (!material->timeline) {
        Close();
        co_return;
    }
    Play();
    Global::transitionController().FadeIn({}, true);
}

// What cannot be loaded is missing in the picture, and no more.
void MorvaChangeDirectionSceneScript::Request() {
    // Filled with nulls beforehand, so each picture lands at its own unit's index in whatever
    // order the answers come.
    material->members.assign(members.size(), nullptr);
    for (size_t i = 0; i < members.size(); ++i) {
        const CharacterResource unit{members[i]};
        if (!unit.IsWholeTextureTemplateNameValid()) continue;
        ++material->awaited;
        unit.RequestWholeTexture(this, [now = material, i](std::shared_ptr<const Sprite> picture) {
            now->members[i] = std::move(picture);
            --now->awaited;
        });
    }
    // One for the giant's picture, one for the timeline. Every request counted here must lower the
    // count once, or Run goes on waiting.
    material->awaited += 2;
    const std::string giant(RowOrEmpty(Accessor::Character, morvaId).morvaChangeWholeResourceName);
    Global::resourceSystem().RequestAsset(this, giant, [now = material, giant](std::shared_ptr<Asset> asset, const std::string&) {
        now->giant = CharacterResource::GetPictureOf(asset, giant);
        --now->awaited;
    });
    const std::string name(RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(morvaId, false)).morvaChangeResourceName);
    Global::resourceSystem().RequestAsset(this, name, [now = material](std::shared_ptr<Asset> asset, const std::string&) {
        now->timeline = ReadTimelineAsset(asset);
        --now->awaited;
    });
}

void MorvaChangeDirectionSceneScript::Play() {
    if (player) player->GetSceneObject()->Destroy();
    TimelinePlay play;
    play.projectionMode = GraphicUtility::ProjectionMode::MorvaChange;
    play.element = element;
    play.holdsAtEnd = true;
    play.cutIn.members = material->members;
    play.cutIn.picture = material->giant;
    if (ActorManagerSceneScript* models = GetModels(); models && models->actorProxy) {
        ActorProxy& giant = *models->actorProxy;
        for (int part = 0; part < int(rareParts.size()); ++part) giant.SetMorvaPartRarity(part, rareParts[size_t(part)]);
        giant.SetVisible(true);
        giant.ChangeSide(false);  // it looks where they looked
        giant.SetGrayScaleMode(false);
        play.bindList.emplace_back(GetBindName(TimelineTarget::Attacker01), giant);
    }
    skipTime = 0;
    // The last clip of that group in the list decides. With none, skipTime stays 0: the title
    // comes as soon as the director runs, and no touch jumps ahead.
    for (const Timeline::Clip& clip : material->timeline->clips)
        if (material->timeline->groups[clip.group].name == UITimelineGroup) skipTime = clip.start;

    SetActiveRegisterChilds(true);
    isGiantThere = false;
    GetElement(AnimGrp_uiMorvaChangeDirection_Title).SetActive(false);
    GetElement(Txt_Title_Name).SetText(MessageUtility::GetCharacterName(morvaId));
    GetElement(Txt_Title_Epithet).SetText(MessageUtility::GetCharacterAnotherName(morvaId));
    player = &GetSceneObject()->GetScene().AddRoot("morva change").Add<TimelinePlayer>();
    player->Play(material->timeline, std::move(play), {});
    // Done last, as the camera belongs to the player just made.
    if (ActorManagerSceneScript* models = GetModels()) models->SetActorCamera(&player->GetCamera());
}

void MorvaChangeDirectionSceneScript::OnUpdate() {
    runner.Update();
    const TimelineDirector* director = player ? player->GetDirector() : nullptr;
    if (!director) return;
    // The exchange is reached only when the time has come, so the title starts once, whether
    // playback got there by itself or a touch set the time.
    if (director->GetTime() >= skipTime && !std::exchange(isGiantThere, true)) {
        GetElement(AnimGrp_uiMorvaChangeDirection_Title).SetActive(true);
        GetElement(AnimGrp_uiMorvaChangeDirection_Title).PlayAnimation("In");
    }
    // Holds in each frame after the end too, as the film stops there; Close tells only the first
    // time.
    if (director->GetTime() >= director->GetDuration()) Close();
}

void MorvaChangeDirectionSceneScript::OnTouch() {
    TimelineDirector* director = player ? player->GetDirector() : nullptr;
    if (!director) return;
    // With skipTime 6 and a duration of 10, a touch at 3 jumps to 6, one at 7 does nothing, and
    // one from 8 on closes.
    if (director->GetTime() < skipTime) director->SetTime(skipTime);
    else if (director->GetTime() >= director->GetDuration() - WaitTime) Close();
}

// The sight stays until the next screen takes its place.
void MorvaChangeDirectionSceneScript::Close() {
    // Emptied before the call, so a Setup made from within the callback keeps the onClose it sets.
    if (const auto told = std::exchange(onClose, nullptr)) told();
}

}  // namespace Orvane
