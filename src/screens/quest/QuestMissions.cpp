/*
 * Turns a quest id and a mission index into the mission's text, its reward and whether the player
 * has cleared it. The id leads through the Quest row to a QUESTMISSIONSET row, whose entries name
 * a mission row and a reward; a cleared mission is looked up in the player's quest list instead.
 * Indices count from 0. AllQuestMissions is accepted for the cleared check and the reward, but has
 * no text.
 */
#include "screens/quest/QuestMissions.h"

#include "core/Global.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "data/QuestList.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"
#include "tables/Quest.h"

namespace Orvane::QuestUtility {
namespace {

const QUESTMISSIONSET& Missions(uint32_t questId) {
    return RowOrEmpty(Accessor::QuestMissionSet, RowOrEmpty(Accessor::Quest, questId).missionSet);
}

std::string NameOfLine(uint32_t baseId) {
    return MessageUtility::GetCharacterName(RowOrEmpty(Accessor::CharacterBase, baseId).evoRootCharacterID);
}
std::string NameOfMorva(uint32_t uid) { return MessageUtility::GetCharacterName(RowOrEmpty(Accessor::Morva, uid).baseCharacterUid); }

// What the text of a mission has in place of its parameters.
std::vector<Variable> ListVariables(const QUESTMISSION& mission) {
    // The same slot holds different things depending on the title: value[0] may be a count, a
    // damage figure, an element, a character or a Morva. A new title needs its own case here, or
    // its text gets no variables.
    const auto& value = mission.parameters;
    switch (mission.titleMsgId) {
        case MsgId::QuestMissionTurnCount:
        case MsgId::QuestMissionLessDead:
        case MsgId::QuestMissionUseElementalBlast:
        case MsgId::QuestMissionReverseRush: return {{"Count", value[0]}};
        case MsgId::QuestMissionTotalDamage:
        case MsgId::QuestMissionMaxDamage: return {{"Damage", value[0]}};
        case MsgId::QuestMissionMemberElement:
            return {{"Element", MessageUtility::GetElementString(Element(value[0]))}, {"Count", value[1]}};
        case MsgId::QuestMissionUseCharacter:
        case MsgId::QuestMissionSurviveCharacter: return {{"CharacterName", NameOfLine(value[0])}};
        case MsgId::QuestMissionUseMorva: return {{"MorvaName", NameOfMorva(value[0])}};
        default: return {};
    }
}

}  // namespace

// The first entry stands for the whole set, so a set must be filled from index 0 on.
bool IsQuestMissionExist(uint32_t questId) { return !GetQuestMissionMessage(questId, 0).empty(); }

std::string GetQuestMissionMessage(uint32_t questId, int index) {
    const QUESTMISSION& mission = RowOrEmpty(Accessor::QuestMission, Missions(questId).missionSet.at(size_t(index)).mission);
    return mission.titleMsgId ? MessageManager::GetMessageWithVariables(int(mission.titleMsgId), ListVariables(mission)) : "";
}

bool IsQuestMissionCleared(uint32_t questId, int index) {
    const Data::QuestList* quests = Global::questList();
    if (questId == 0 || !quests) return false;
    auto found = std::ranges::find(quests->questList, int32_t(questId), [](const auto& quest) { return quest->quest_id; });
    if (found == quests->questList.end()) return false;
    // The quest list numbers missions from 1, so index 0 looks for 1 and index 2 looks for 3.
    auto isCleared = [&](int number) { return std::ranges::count((*found)->clear_mission_list, number) > 0; };
    return index == AllQuestMissions ? isCleared(1) && isCleared(2) && isCleared(3) : isCleared(index + 1);
}

QuestMissionReward GetQuestMissionReward(uint32_t questId, int index) {
    const QUESTMISSIONSET& missions = Missions(questId);
    if (index == AllQuestMissions) return {missions.item, missions.num};
    const QUESTMISSIONSET_MISSIONSET& mission = missions.missionSet.at(size_t(index));
    return {mission.item, mission.num};
}

}  // namespace Orvane::QuestUtility
