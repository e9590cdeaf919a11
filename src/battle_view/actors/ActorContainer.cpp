/*
 * Builds the actors that show the characters and keeps track of who stands in which slot of each
 * side. A CharacterGraphic makes its actor hidden, finishes it once it is ready and destroys its
 * scene object in the end. UpdateMembersOnField then enters the actors into the field and backup
 * slots, and the lookups, the readiness check and the calls to a whole side read those slots. They
 * therefore know only what its last run, or a ClearTeam since, has left there.
 */
#include "battle_view/actors/ActorContainer.h"

#include "assets/BattleResources.h"
#include "battle/actors/Character.h"
#include "battle/actors/Morva.h"
#include "battle/actors/Team.h"
#include "battle_view/actors/Placement.h"
#include "battle_view/actors/SpecialActors.h"
#include "battle_view/direction/BattleDirection.h"
#include "data/CharacterResourceCache.h"
#include "tables/Character.h"

namespace Orvane::Battle {

// --- Making them

namespace {
// Gives every actor class the same signature, so that the table below can hold plain function
// pointers.
template <class Kind>
BattleActor& Add(SceneObject& object) {
    return object.Add<Kind>();
}

struct SpecialActor {
    int characterId;
    BattleActor& (*add)(SceneObject& object);
};
// Characters whose actor needs a class of its own; an id that is not listed gets a plain
// BattleActor.
constexpr SpecialActor specialActors[]{
    {100018, Add<BattleActorClone>},   {100053, Add<BattleActorClone>},   {100115, Add<BattleActorClone>},
    {100118, Add<BattleActorClone>},   {100136, Add<BattleActorClone>},   {104053, Add<BattleActorClone>},
    {121018, Add<BattleActorClone>},   {191018, Add<BattleActorClone>},   {191053, Add<BattleActorClone>},
    {300013, Add<BattleActorClone>},   {300032, Add<BattleActorClone>},   {100079, Add<BattleActorPlumble>},
    {191079, Add<BattleActorPlumble>}, {300016, Add<BattleActorPlumble>}, {300019, Add<BattleActorStar>},
    {500005, Add<BattleActorGemini>},  {510005, Add<BattleActorGemini>},
};
}  // namespace

// The model's name tells which unit it was made for, as in "ch_100018_01"; else the unit itself does.
BattleActor& CreateBattleActor(uint32_t characterUid, const std::string& resourceName, SceneObject& slot) {
    // The resource id is the character's id times 100 plus the variant, so "ch_100018_01" reads as
    // 10001801, and dividing by 100 gives 100018, which the table maps to BattleActorClone. A name
    // that does not fit reads as 0, and the unit's base id is used.
    const int modelId = ActorFsm::TemplateNameToResourceId(resourceName);
    const int characterId = modelId > 0 ? modelId / 100 : int(Data::GetCharacterBaseIdFromUid(characterUid));
    const auto special = std::ranges::find(specialActors, characterId, &SpecialActor::characterId);
    SceneObject& object = slot.AddChild(resourceName);
    BattleActor& actor = special == std::end(specialActors) ? object.Add<BattleActor>() : special->add(object);
    // Asked for separately from modelId, because the unit's row may name another state graph than
    // its model does.
    actor.fsmResourceId = ActorFsm::GetResourceId(characterUid, resourceName);
    actor.actorResourceName = resourceName;
    return actor;
}

// --- From its creation until it stands

CharacterGraphic::CharacterGraphic(BattleDirection& direction, Character& character) : character(character) {
    const uint32_t uid = character.memberData->character->uid;  // whoever it has become since
    const auto resource = direction.view.characterResources ? direction.view.characterResources->GetResource(uid) : nullptr;
    // Without a resource the actor stays null, which is why the other methods and
    // UpdateMembersOnField test for it.
    if (!resource) return;
    const CHARACTER& row = RowOrEmpty(Accessor::Character, uid);
    const bool isRight = !character.team.isPlayerTeam();
    actor = &CreateBattleActor(uid, std::string(row.modelResourceName),
                               *direction.view.objectReference->GetSlots(isRight)[size_t(character.memberIndex)]);
    actor->actorFlipResourceName = row.flipModelResourceName;
    actor->isFlipped = isRight;
    actor->size = character.data->size();
    actor->teamSize = character.team.maxMemberSize;
    actor->character = &character;
    actor->shownUid = uid;
    actor->isIgnoredDownOnOverGLine = resource->ignoreDownOnOverGLine;
    // Stays hidden until UpdateMembersOnField gives it a place and shows it.
    actor->SetVisible(false);
}

CharacterGraphic::~CharacterGraphic() {
    if (actor) actor->GetSceneObject()->Destroy();
}

// Does its work once, in the first call that finds the actor ready. For a Morva it passes on which
// parts are rare and which sub parts were already dead, and only then starts the graph anew.
void CharacterGraphic::Update() {
    if (isReady || !actor || !actor->isReady) return;
    isReady = true;
    if (!character.morvaPart) return;
    for (const MorvaPart* part : character.team.morva->parts)
        if (BattleActorMorvaPart* shown = actor->GetMorvaPart(part->partIndex())) {
            shown->isRare = part->isRare();
            if (part->isSub() && part->character.isDead) shown->ApplyAlreadyBroken();
        }
    actor->fsm.ToTransitionInitialize();
}

void CharacterGraphic::UpdateParentTransform(SceneObject& slot) {
    if (!actor) return;
    // Hands over a difference, not a place: an initial position at x 2 and a slot at x 5 give a
    // move of 3.
    actor->MoveInitialPosition(slot.GetPosition() - actor->GetInitialPos());
    actor->GetSceneObject()->SetParent(&slot, false);
}

// --- Who stands where

void BattleDirectionActorContainer::UpdateMembersOnField(const Team& team, const CharacterGraphics& graphics, bool isVisible) {
    Side& side = GetSide(team.id);
    // Empties the field and the backup slots in one step and hides those who stood on the field.
    // Whoever is not placed again below stays hidden and can no longer be found through the slots.
    const Slots before = std::exchange(side, {}).membersOnField;
    for (const auto& actor : before)
        if (actor) actor->SetVisible(false);
    auto place = [&](const Character* member, Slots& slots) -> BattleActor* {
        const auto& graphic = member ? graphics[size_t(member->memberId)] : nullptr;
        // A negative memberIndex becomes a huge number in the cast, so this one comparison keeps
        // out both ends of the range.
        if (!graphic || !graphic->actor || size_t(member->memberIndex) >= slots.size()) return nullptr;
        slots[size_t(member->memberIndex)] = graphic->actor;
        // The part index goes along because a dead member may be just one part of a Morva.
        if (member->isDead) graphic->actor->OnDeadWithMorvaPartIndex(GetPartIndex(*member));
        return graphic->actor.Get();
    };
    for (const Character* member : team.membersOnField) {
        BattleActor* actor = place(member, side.membersOnField);
        // Parts of a Morva share an actor, but only the character that the actor points to decides
        // whether it is seen. Without that test a dead part would hide the whole figure.
        if (actor && actor->character == member) actor->SetVisible(isVisible && !member->isDead);  // a Morva as its main part
    }
    // Backup members get their slots, so that they can be found, but are not made visible.
    for (const Character* member : team.backupMembers) place(member, side.membersOnBackup);
}

// Empty slots are passed over, yet a field without any actor counts as not ready. Backup members
// are not waited for.
bool BattleDirectionActorContainer::IsAllActorReady() const {
    bool isAnyone = false;
    for (const Side& side : sides)
        for (const auto& actor : side.membersOnField) {
            if (actor && !actor->isReady) return false;
            isAnyone |= bool(actor);
        }
    return isAnyone;
}

// Null for no character, for an index outside the slots and for a slot that is empty, so callers
// have to test the result.
BattleActor* BattleDirectionActorContainer::GetActorFromCharacter(const Character* character) const {
    if (!character) return nullptr;
    const Side& side = GetSide(character->team.id);
    const Slots& slots = character->isOnField ? side.membersOnField : side.membersOnBackup;
    return character->memberIndex >= 0 && size_t(character->memberIndex) < slots.size() ? slots[size_t(character->memberIndex)].Get()
                                                                                        : nullptr;
}

void BattleDirectionActorContainer::OnWaveChange() {
    for (const auto& actor : GetActorsOnField(TeamId::Player))
        if (actor) actor->OnWaveChange();
}

void BattleDirectionActorContainer::MoveMembersOutOfScreen(TeamId teamId) {
    for (const auto& actor : GetActorsOnField(teamId))
        if (actor) actor->GetSceneObject()->SetLocalPosition({10, 0, 0});
}

// Lays Normal over each actor's condition until ResetCondition takes it back. Actors that are
// down, already Normal or set to ignore one-time conditions stay as they are.
void BattleDirectionActorContainer::ForceSetNormalCondition(TeamId teamId) {
    for (const auto& actor : GetActorsOnField(teamId))
        if (actor) actor->condition.SetOneTimeCondition(ActorCondition::Condition::Normal);
}

void BattleDirectionActorContainer::ResetCondition(TeamId teamId) {
    for (const auto& actor : GetActorsOnField(teamId))
        if (actor) actor->condition.ResetOneTimeCondition();
}

// Counts filled slots on field and backup together, so an actor entered in several slots counts
// once for each.
int BattleDirectionActorContainer::GetNumberOfSurvivors(TeamId teamId) const {
    int survivors = 0;
    for (const Slots& slots : {GetSide(teamId).membersOnField, GetSide(teamId).membersOnBackup})
        for (const auto& actor : slots) survivors += actor && !actor->isDead;
    return survivors;
}

}  // namespace Orvane::Battle
