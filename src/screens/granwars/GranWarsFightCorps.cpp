/*
 * Draws one force of the map from the current round: its Morva, up to four camps, the title and
 * the effects upon them. Show redraws the whole force and ends with ShowFighting, which also runs
 * by itself each frame. Burst adds the one-time effects of a blow, and UseGranSkill the lasting
 * one of a defence skill. The methods share GetParties, whose order decides which party stands in
 * which camp, so a camp's index means the same party in the elements, the smoke and the fights.
 */
#include "screens/granwars/GranWarsFightCorps.h"

#include "core/MsgId.h"
#include "data/Character.h"
#include "data/GranSkill.h"
#include "data/MessageManager.h"
#include "scenes/GranWarsFightMap.h"
#include "screens/granwars/GranWarsView.h"
#include "tables/Accessor.h"
#include "tables/Morva.h"
#include "ui/animation/UIAnimationController.h"
#include "ui/widgets/Utility.h"

namespace Orvane {

using namespace UIElement::GranWarsFightMap;

namespace {

// The row is the camp's index, the same one that a party has in GetParties, so rows must not be
// reordered on their own.
constexpr struct {
    uint64_t root, camp, law, chaos, fight, mine;
} CampElements[GranWarsFightCorps::Camps] = {
    {Node_Force_Camp1, SAtlas_Camp1_Camp_1, Img_Camp1_Law_1, Img_Camp1_Chaos_1, Node_Camp1_Fight_1, Node_Camp1_Mine_1},
    {Node_Force_Camp2, SAtlas_Camp2_Camp_2, Img_Camp2_Law_2, Img_Camp2_Chaos_2, Node_Camp2_Fight_2, Node_Camp2_Mine_2},
    {Node_Force_Camp3, SAtlas_Camp3_Camp_3, Img_Camp3_Law_3, Img_Camp3_Chaos_3, Node_Camp3_Fight_3, Node_Camp3_Mine_3},
    {Node_Force_Camp4, SAtlas_Camp4_Camp_4, Img_Camp4_Law_4, Img_Camp4_Chaos_4, Node_Camp4_Fight_4, Node_Camp4_Mine_4},
};

}  // namespace

// A Morva is judged by its core and anybody else by their party. The other status is not looked
// at, so isMorwa has to be right before this is asked.
bool HasFallen(const GranWarsPlayerData& player) {
    return player.isMorwa ? player.morvaStatus == MorwaStatus::MainCoreDestroyed : player.partyStatus == PartyStatus::AllDestroyed;
}

uint32_t GetGranSkill(uint32_t mainCoreCharacterId) {
    return RowOrEmpty(Accessor::Morva, Data::Character::GetMorvaType(mainCoreCharacterId, false)).granSkill;
}

// Removing the Morva keeps the order of the rest, so the first party left takes camp 0. Parties
// past the fourth are cut off, because the element table and the effect arrays have no place for
// them.
GranWarsPlayers GranWarsFightCorps::GetParties() const {
    GranWarsPlayers players = data.currentRoundData.GetPlayerListInSameForceId(forceNumber, isAlly);
    std::erase_if(players, [](const auto& player) { return player->isMorwa; });
    if (players.size() > Camps) players.resize(Camps);
    return players;
}

// Without a Morva the force is hidden as a whole and nothing below it is touched; the next Show
// that finds one draws everything anew.
void GranWarsFightCorps::Show() {
    const auto morva = data.currentRoundData.GetMorvaPlayerDataByForceId(int32_t(forceNumber), isAlly);
    GetElement(Btn_uiGvGArrangement01_Force).SetActive(morva != nullptr);
    if (!morva) return;
    const GranWarsPlayers parties = GetParties();
    // Camps without a party get null, which hides them: with two parties, camps 2 and 3 are
    // hidden.
    for (int camp = 0; camp < Camps; ++camp) ShowCamp(camp, camp < int(parties.size()) ? parties[size_t(camp)].get() : nullptr);
    ShowTitle(*morva, parties);

    const auto picture = GetElement(SAtlas_Force_Morva);
    picture.ChangeAtlasSprite(UI::Utility::GetGvGMorvaUpperBodySpriteName(morva->mainMorwaCharacterID));
    // A negative x scale mirrors the picture, so that the Morvas of the two teams face opposite
    // ways.
    picture.SetLocalScale({isAlly ? -1.0f : 1.0f, 1, 1});
    GetElement(Node_Force_Mine).SetActive(morva->isSelf);
    // The two can be true together, so below hasFallen is asked first, and isHurt matters just for
    // a Morva that still stands.
    const bool hasFallen = HasFallen(*morva), isHurt = morva->morvaStatus >= MorwaStatus::SubCoreDestroyed;
    GetElement(AnimGrp_Force_Morva).GetAnimationController().DelayPlay(hasFallen ? "Fallen" : isHurt ? "Hurt" : "Whole");
    morvaSmoke.Show(effects, hasFallen ? "morvaRuin" : isHurt ? "morvaSmoke" : "", picture.GetSceneObject());
    // all_of is true for an empty list, so a force with a Morva and no parties is suppressed as
    // soon as the Morva falls.
    const bool isSuppressed = hasFallen && std::ranges::all_of(parties, [](const auto& party) { return HasFallen(*party); });
    forceSmoke.Show(effects, isSuppressed ? "forceRuin" : "", GetElement(Btn_uiGvGArrangement01_Force).GetSceneObject());
    if (isSuppressed) granSkill.Stop();
    ShowFighting();
}

void GranWarsFightCorps::ShowCamp(int camp, const GranWarsPlayerData* party) {
    const auto& elements = CampElements[camp];
    GetElement(elements.root).SetActive(party != nullptr);
    // Stands before the return for null, so that a camp whose party has gone updates its effect
    // too.
    smoke[size_t(camp)].Show(effects,
                             !party || party->partyStatus <= PartyStatus::AllSideAlive ? ""
                             : HasFallen(*party)                                       ? "campRuin"
                                                                                       : "campSmoke",
                             GetElement(elements.root).GetSceneObject());
    if (!party) return;
    GetElement(elements.camp)
        .ChangeAtlasSprite(isAlly ? GranWarsFightUIData::GetAllyCampIconByPartyRank(party->partyRank)
                                  : GranWarsFightUIData::GetEnemyCampIconByPartyRank(party->partyRank));
    // Both signs show while both sides live. With LawSideAlive the chaos sign goes, with
    // ChaosSideAlive the law sign, and a fallen party shows neither.
    GetElement(elements.law).SetActive(!HasFallen(*party) && party->partyStatus != PartyStatus::ChaosSideAlive);
    GetElement(elements.chaos).SetActive(!HasFallen(*party) && party->partyStatus != PartyStatus::LawSideAlive);
    GetElement(elements.mine).SetActive(party->isSelf);
}

void GranWarsFightCorps::ShowTitle(const GranWarsPlayerData& morva, const GranWarsPlayers& parties) const {
    using War = Data::GlobalGranWarsData;
    const std::string echelon = GranWarsView::GetEchelonSpriteName(morva.forShowForceNumber());
    GetElement(SAtlas_Title_Echelon).SetActive(!echelon.empty());
    if (!echelon.empty()) GetElement(SAtlas_Title_Echelon).ChangeAtlasSprite(echelon);
    GetElement(TxtLabel_Title_Name).SetMessageId(MsgId::GranWarsFightTeamTitle, {{"ForceNumber", morva.forShowForceNumber()}});

    const bool isForming = data.currentRoundPhase() == War::PhaseFormation;
    // The Morva counts as a member beside the parties, here and in Max. With the Morva and two of
    // three parties standing, the title reads 3 of 4.
    const auto standing = int64_t(!HasFallen(morva)) + std::ranges::count_if(parties, [](const auto& party) { return !HasFallen(*party); });
    // While teams are forming, the rivals' number is replaced by a question mark, and Max tells
    // the most a force can hold instead of how many it has.
    const std::string members = isForming && !isAlly ? MessageManager::GetMessage(MsgId::UICommonQuestion) : std::to_string(standing);
    GetElement(TxtLabel_Title_Count)
        .SetMessageId(MsgId::UIGuildMemberPerMax,
                      {{"Member", members}, {"Max", isForming ? size_t(data.corpsMaxParty) + 1 : parties.size() + 1}});
}

// Asks the round again each time and touches just the fight marks, which keeps it light enough for
// every frame. The Morva may have gone since the last Show, hence the check for null.
void GranWarsFightCorps::ShowFighting() {
    const auto morva = data.currentRoundData.GetMorvaPlayerDataByForceId(int32_t(forceNumber), isAlly);
    if (!morva) return;
    GetElement(Node_Force_Fight).SetActive(morva->isBattleing());
    const GranWarsPlayers parties = GetParties();
    for (size_t camp = 0; camp < parties.size(); ++camp) {
        const bool isFighting = parties[camp]->isBattleing();
        GetElement(CampElements[camp].fight).SetActive(isFighting);
        fights[camp].Show(effects, isFighting ? "fight" : "", GetElement(CampElements[camp].root).GetSceneObject());
    }
}

// Works from the state that struck has after the blow, so a blow that broke nothing gives no burst
// of its own.
void GranWarsFightCorps::Burst(const GranWarsPlayerData& struck) const {
    const auto force = GetElement(Btn_uiGvGArrangement01_Force).GetSceneObject();
    if (struck.isMorwa) {
        if (struck.morvaStatus >= MorwaStatus::SubCoreDestroyed)
            effects.Burst("morvaBurst", GetElement(SAtlas_Force_Morva).GetSceneObject());
    } else {
        const GranWarsPlayers parties = GetParties();
        // The place in GetParties gives the camp. A party cut off there is not found, and then no
        // camp bursts.
        const auto party = std::ranges::find(parties, struck.teamMemberId, &GranWarsPlayerData::teamMemberId);
        if (party != parties.end() && struck.partyStatus > PartyStatus::AllSideAlive) {
            const UIElementObject camp = GetElement(CampElements[party - parties.begin()].root);
            effects.Burst("campBurst", camp.GetSceneObject());
            camp.PlayAnimation("Burst");
        }
    }
    // Comes on top of the burst above when the blow leaves nobody of the force alive. It is the
    // round that is asked here, not struck, so the round must already hold the blow.
    if (!data.currentRoundData.GetForceAlive(forceNumber, isAlly)) effects.Burst("forceBurst", force);
}

// The order of the tests matters: the Morva must be known to exist before its character is read
// for the skill.
bool GranWarsFightCorps::HasDefenceSkill() const {
    const auto morva = data.currentRoundData.GetMorvaPlayerDataByForceId(int32_t(forceNumber), isAlly);
    return morva && data.currentRoundData.GetForceAlive(forceNumber, isAlly) &&
           Data::GranSkill(GetGranSkill(morva->mainMorwaCharacterID)).HasFactorOnDefence();
}

void GranWarsFightCorps::UseGranSkill() {
    if (HasDefenceSkill()) granSkill.Show(effects, "granSkill", GetElement(Btn_uiGvGArrangement01_Force).GetSceneObject());
}

}  // namespace Orvane
