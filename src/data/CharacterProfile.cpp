/*
 * Collects the texts of a unit's details in a single constructor. The unit's row supplies the
 * message numbers and the base id, and the base id leads to the row of its line, which decides
 * availability and branching. Lookups that find nothing to say leave an empty string.
 */
#include "data/CharacterProfile.h"

#include "data/Character.h"
#include "data/DataUtility.h"
#include "data/MessageManager.h"
#include "data/MessageUtility.h"
#include "tables/Character.h"

namespace Orvane::Data {
namespace {

std::string GetSpecies(uint8_t species) {
    // Indexed by species, with 0 for those without a text: 8 and 9 give an empty string, 10 gives
    // message 7474, and 11 or more is stopped by the size check.
    constexpr int messages[] = {77, 78, 79, 80, 81, 7054, 7055, 7472, 0, 0, 7474};
    const int message = species < std::size(messages) ? messages[species] : 0;
    return message ? MessageManager::GetMessage(message) : std::string();
}

std::string GetRelation(uint32_t baseId) {
    constexpr int FormOf = 7459;
    if (!DataUtility::IsCharacterBaseRelationTypeEx(baseId)) return "";
    // The name shown is that of the evolution root of the related line, not of the related line
    // itself.
    const uint32_t root = RowOrEmpty(Accessor::CharacterBase, Character::GetCharacterRelatedBaseIdFromBaseId(baseId)).evoRootCharacterID;
    return MessageManager::GetMessageWithVariables(FormOf, {{"name", MessageUtility::GetCharacterName(root)}});
}

}  // namespace

CharacterProfile::CharacterProfile(uint32_t uid) {
    constexpr int Limited = 7797, Standard = 7798, NeverBranches = 7850, BranchesInTheStory = 7851;
    const CHARACTER& row = RowOrEmpty(Accessor::Character, uid);
    const CHARACTERBASE& line = RowOrEmpty(Accessor::CharacterBase, row.baseId);
    auto downloaded = [](uint32_t message) {
        return message ? MessageManager::GetMessage(int(message), MessageType::Download) : std::string();
    };
    explanation = downloaded(row.cardExplainId);
    voiceActor = downloaded(row.characterVoicemId);
    illustrator = downloaded(row.characterIllustrator);
    species = GetSpecies(row.species);
    availability = MessageManager::GetMessage(line.isLimitedCharacter == 1 ? Limited : Standard);
    relation = GetRelation(row.baseId);
    // The table's flag goes first, so a line that matches both tests gets the first text. One that
    // matches neither leaves it empty.
    if (line.disallowFateBranch) noFateBranch = MessageManager::GetMessage(NeverBranches);
    else if (DataUtility::IsHeroOfEpisode2(row.baseId)) noFateBranch = MessageManager::GetMessage(BranchesInTheStory);
}

}  // namespace Orvane::Data
