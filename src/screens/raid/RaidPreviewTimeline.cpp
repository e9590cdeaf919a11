/*
 * Stages a fight between the giant and eight knights with two sequences, one for the giant and one
 * for the army. The constructor places field and actors and counts in awaited what still loads;
 * Update polls IsLoaded and then calls SetUp, which makes the two players. After Play, Update must
 * be called regularly: comparing the sequences' times, it takes the phase from Entry through
 * Attack and Settle to Idle, and Finish calls back. Without a giant or its sequences no player is
 * made and a fight finishes at the next Update, so the caller's chain of replays goes on.
 */
#include "screens/raid/RaidPreviewTimeline.h"

#include "assets/ResourceSystem.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/effects/BattleEffect.h"
#include "battle_view/graphics/ActorProxy.h"
#include "battle_view/graphics/FieldProxy.h"
#include "battle_view/timeline/TimelinePlayer.h"
#include "core/Global.h"
#include "data/Character.h"
#include "engine/World.h"
#include "net/GlobalData.h"
#include "tables/Accessor.h"
#include "tables/Battle.h"
#include "tables/Character.h"
#include "tables/Morva.h"

namespace Orvane {

using Battle::BattleDirection;

namespace {

constexpr int SideSize = 4;
constexpr std::string_view AttackName = "atk01", SpecialAttackName = "sk01";  // groups of the giant's sequence
constexpr const char* EnemyResourceName = "MorvaPreview2_Knight";
constexpr const char* UsualMorvaSequence = "MorvaPreview";
constexpr const char* EnemyModelResourceNames[] = {"ch_999999_00", "ch_999999_01"};
// The first one ends with the knights' arrival, and they go on where the second one ends.
constexpr std::string_view EnemyEntryMotionName = "ch_999999_00_knight_101_step_front",
                           EnemyWaitMotionName = "ch_999999_00_knight_000_waiting";
constexpr double DelayTime = 1;  // before the end of the giant's sequence its blow has landed
constexpr int PartLawIndex = 1, PartChaosIndex = 2;

// Index 0 of the group "Knight" gives "Knight01". The zero is fixed, so the numbers have two
// digits for up to nine knights.
std::string Numbered(std::string_view group, size_t knight) { return std::string(group) + "0" + std::to_string(knight + 1); }

double GetEndOfMotion(const Timeline& sequence, std::string_view motion) {
    const auto clip = std::ranges::find(sequence.clips, motion, [](const Timeline::Clip& one) { return one.words.Text(); });
    // A motion that isn't found ends at 0, so waiting for its end takes no time.
    return clip == sequence.clips.end() ? 0 : clip->end;
}

double GetEndOfGroup(const Timeline& sequence, std::string_view name) {
    double end = 0;
    // A clip counts for its own group and for those above it, so clips in nested groups are
    // included. Ends of 3 and 4.5 give 4.5; an unknown name gives 0.
    for (const Timeline::Clip& clip : sequence.clips)
        for (int group = int(clip.group); group >= 0; group = sequence.groups[size_t(group)].parent)
            if (sequence.groups[size_t(group)].name == name) end = std::max(end, clip.end);
    return end;
}

}  // namespace

// --- Who is on stage

RaidPreviewTimeline::RaidPreviewTimeline(Scene& scene) : stage(&scene.AddRoot("stage")) {
    // A battle direction that exists already is left as it is, and the destructor takes down just
    // the one made here.
    if (!BattleDirection::Instance()) {
        direction = &BattleDirection::CreateInstance();
        direction->view.root = stage.Get();
        direction->effect->Initialize();
    }
    const auto& plate = GlobalData::Instance().transform_morva_data;
    if (!plate.present) return;
    CreateField();
    CreateMorvaModel(uint32_t(plate.detail_info.main_core_param.character_id));
    CreateEnemyModels();
}

RaidPreviewTimeline::~RaidPreviewTimeline() {
    if (stage) stage->Destroy();
    if (direction && direction == BattleDirection::Instance()) BattleDirection::DestroyInstance();
}

FieldProxy& AddMorvaField(SceneObject& stage) {
    const auto getName = [](uint32_t field) { return std::string(RowOrEmpty(Accessor::BattleField, field).fileName.View()); };
    FieldProxy& field = stage.AddChild("BattleField").Add<FieldProxy>();
    field.assetName = getName(uint32_t(GlobalData::Instance().transform_morva_data.detail_info.battle_field_id));
    // A field without a file name is replaced by the default one.
    if (field.assetName.empty()) field.assetName = getName(BATTLEFIELD::Default);
    field.SetMorvaBattle(true);
    return field;
}

void RaidPreviewTimeline::CreateField() {
    FieldProxy& field = AddMorvaField(*stage);
    // Counted before the callback is set, so that IsLoaded can't find 0 while the field is still
    // to come.
    ++awaited;
    field.onCreatedCallback = [this] { --awaited; };
    if (direction) direction->field = &field;
}

void RaidPreviewTimeline::CreateMorvaModel(uint32_t characterId) {
    const CHARACTER& unit = RowOrEmpty(Accessor::Character, characterId);
    morva = &stage->AddChild("MorvaActor").Add<ActorProxy>();
    morva->actorResourceName = unit.modelResourceName;
    morva->actorFlipResourceName = unit.flipModelResourceName;
    Request(std::string(unit.morvaPreviewResourceName), UsualMorvaSequence, &RaidPreviewTimeline::morvaSequence);
}

void RaidPreviewTimeline::CreateEnemyModels() {
    // The order matters: knights 0 to 3 have the first model and 4 to 7 the second, and
    // SetKilledMember tells the sides apart by these positions.
    for (const char* model : EnemyModelResourceNames)
        for (int i = 0; i < SideSize; ++i) {
            ActorProxy& knight = stage->AddChild("Knight").Add<ActorProxy>();
            knight.actorResourceName = model;
            knight.isFlipped = true;
            knights.push_back(&knight);
        }
    Request(EnemyResourceName, EnemyResourceName, &RaidPreviewTimeline::enemySequence);
}

void RaidPreviewTimeline::Request(std::string name, std::string_view usual, Sequence RaidPreviewTimeline::* sequence) {
    ++awaited;
    Global::resourceSystem().RequestAsset(this, name,
                                          [this, usual = std::string(usual), sequence](std::shared_ptr<Asset> asset, const std::string&) {
                                              --awaited;
                                              this->*sequence = ReadTimelineAsset(asset);
                                              // An asset that can't be read gives way to the usual
                                              // sequence. That may be missing as well, which SetUp
                                              // tests for.
                                              if (!(this->*sequence)) this->*sequence = GetTimeline(usual);
                                          });
}

bool RaidPreviewTimeline::IsLoaded() const {
    // While something is awaited the test ends early, and the effects' LoadProcess isn't called
    // yet.
    return awaited == 0 && (!direction || direction->effect->LoadProcess()) && (!morva || morva->isLoadEnd) &&
           std::ranges::all_of(knights, [](const Ref<ActorProxy>& knight) { return !knight || knight->isLoadEnd; });
}

// --- Where they stand

void RaidPreviewTimeline::SetUp() {
    // Set even when something is missing, or Update would call SetUp again and again and no fight
    // would finish.
    isReady = true;
    if (!morva || !morvaSequence || !enemySequence) return;
    const NwoMorvaDetailInfo& detail = GlobalData::Instance().transform_morva_data.detail_info;
    const bool rareParts[] = {detail.main_core_param.rare != 0, detail.sub_law_core_param.rare != 0, detail.sub_chaos_core_param.rare != 0};
    for (int part = 0; part < int(std::size(rareParts)); ++part) morva->SetMorvaPartRarity(part, rareParts[part]);
    morva->SetVisible(true);

    TimelinePlay giant, army;
    giant.bindList.emplace_back(GetBindName(TimelineTarget::Attacker01), *morva);
    for (size_t i = 0; i < knights.size(); ++i) army.bindList.emplace_back(Numbered("Knight", i), *knights[i]);
    giant.element = army.element = Element(detail.main_core_param.element);
    enemyPlayer = AddPlayer(enemySequence, std::move(army));
    morvaPlayer = AddPlayer(morvaSequence, std::move(giant));
    // The knights too are given the camera of the giant's sequence, so morvaPlayer has to exist by
    // now.
    for (const auto& actor : knights) actor->SetActorCamera(&morvaPlayer->GetCamera());
    morva->SetActorCamera(&morvaPlayer->GetCamera());
    StandStill();
    enemyEntryEndTime = GetEndOfMotion(*enemySequence, EnemyEntryMotionName);
    enemyWaitEndTime = GetEndOfMotion(*enemySequence, EnemyWaitMotionName);
}

// Everybody takes their first place and waits there.
Ref<TimelinePlayer> RaidPreviewTimeline::AddPlayer(const Sequence& sequence, TimelinePlay play) {
    play.projectionMode = GraphicUtility::ProjectionMode::Battle;
    play.holdsAtEnd = true;
    SceneObject& object = stage->AddChild("sequence");
    object.SetLocalPosition(FieldProxy::Middle);
    auto& player = object.Add<TimelinePlayer>();
    player.Play(sequence, std::move(play), {});
    // Play hands over the bindings; the stop keeps the sequence from running on before a fight
    // begins.
    player.GetDirector()->Stop();
    return &player;
}

void RaidPreviewTimeline::StandStill() {
    const MORVA& kind = RowOrEmpty(
        Accessor::Morva, Data::Character::GetMorvaType(
                             uint32_t(GlobalData::Instance().transform_morva_data.detail_info.main_core_param.character_id), false));
    morva->AnimatorCrossFade(false, kind.optional_morva && kind.morvaPreviewModeChange == 1 ? "Stay_Type2" : "Stay", 0.2f, 0, 0);
}

// --- The fight

void RaidPreviewTimeline::Play(const Fight& newFight, std::function<void()> onFinished) {
    fight = newFight;
    finishCallback = std::move(onFinished);
    phase = Phase::Entry;
    if (!morvaPlayer || !enemyPlayer) return;
    if (fight.isDestroyLawCore) morva->ApplyAlreadyMorvaPartBroken(PartLawIndex);
    if (fight.isDestroyChaosCore) morva->ApplyAlreadyMorvaPartBroken(PartChaosIndex);
    morva->SetVisible(true);
    for (const auto& knight : knights) knight->ChangeMaterial(MaterialType::CharacterDrawOp);  // who fell stands again

    TimelineDirector &giant = *morvaPlayer->GetDirector(), &army = *enemyPlayer->GetDirector();
    giant.Stop();
    giant.SetTime(0);
    // One of the two attack groups is muted and the other plays, and morvaEndTime must be taken
    // from the one that plays.
    giant.mutes[std::string(AttackName)] = fight.isSpecialAttack;
    giant.mutes[std::string(SpecialAttackName)] = !fight.isSpecialAttack;
    morvaEndTime = GetEndOfGroup(*morvaSequence, fight.isSpecialAttack ? SpecialAttackName : AttackName);
    army.Stop();
    army.SetTime(0);
    army.Play();
}

// How each one's part ends. Nobody falls of whom the history does not say so.
void RaidPreviewTimeline::SetKilledMember() {
    auto& mutes = enemyPlayer->GetDirector()->mutes;
    for (size_t i = 0; i < knights.size(); ++i) {
        // With 2 of law and 1 of chaos, knights 0, 1 and 4 fall, as 4 - 4 is less than 1. A number
        // of 4 or more fells the whole side.
        const bool falls = i < SideSize ? int(i) < fight.lawMemberNum : int(i) - SideSize < fight.chaosMemberNum;
        mutes[Numbered("Falls", i)] = !falls;
        mutes[Numbered("Stands", i)] = falls;
    }
}

void RaidPreviewTimeline::Update() {
    if (!isReady && IsLoaded()) SetUp();
    if (!isReady || phase == Phase::Idle) return;
    if (!morvaPlayer || !enemyPlayer) return Finish();
    TimelineDirector &giant = *morvaPlayer->GetDirector(), &army = *enemyPlayer->GetDirector();
    if (phase == Phase::Entry) {
        // The attack waits until the knights have arrived. Their sequence is halted there, and the
        // mutes for how it ends are set before it goes on.
        if (army.GetTime() < enemyEntryEndTime) return;
        army.Stop();
        SetKilledMember();
        giant.Play();
        phase = Phase::Attack;
    } else if (phase == Phase::Attack) {
        // If the giant's sequence lasts 6, the knights go on from 5. Their time jumps to the end
        // of the waiting motion, so they react at once however long the blow took.
        if (giant.GetTime() < giant.GetDuration() - DelayTime) return;
        army.SetTime(enemyWaitEndTime);
        army.Play();
        phase = Phase::Settle;
    } else {
        // The giant returns to its standing motion when its attack group has ended; stopping it
        // makes this happen once. The fight itself lasts as long as the knights' sequence.
        if (giant.IsPlaying() && giant.GetTime() >= morvaEndTime) {
            giant.Stop();
            StandStill();
        }
        if (army.GetTime() < army.GetDuration()) return;
        giant.Stop();
        army.Stop();
        Finish();
    }
}

void RaidPreviewTimeline::Finish() {
    // Phase and callback are cleared before the call, because the callback may start the next
    // fight through Play, which sets both again.
    phase = Phase::Idle;
    if (const auto finished = std::exchange(finishCallback, nullptr)) finished();
}

}  // namespace Orvane
