/*
 * Asks for the head and whole pictures of a fighter and counts the requests that are still open,
 * so a battle can wait until the count is back at zero. The map entry is made before the request
 * and stays null until the callback fills it, so it also marks a picture as already asked for.
 */
#include "battle_view/flow/CharacterPictures.h"

#include "assets/CharacterResource.h"
#include "data/Character.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Morva.h"

namespace Orvane::Battle {

constexpr uint32_t MorvaWithoutSign = 140001;  // whose core is shown as those of the zodiac are

bool CharacterPictures::ShowsCore(const Data::Character& character) {
    return character.morvaPart &&
           (character.morvaId() == MorvaWithoutSign || RowOrEmpty(Accessor::Morva, character.morvaId()).zodiacal == 1);
}

void CharacterPictures::Load(const Data::Character& character) {
    const CHARACTER& row = character.Row();
    if (row.wholeResourceName.View().empty()) return;
    // try_emplace succeeds only for a new uid, so two fighters with the same uid share one
    // request.
    if (!row.topResourceName.View().empty() && tops.try_emplace(character.uid).second) {
        ++loading;
        CharacterResource{character.uid}.RequestTopTexture(this, [this, uid = character.uid](std::shared_ptr<const Sprite> picture) {
            tops[uid] = std::move(picture);
            --loading;
        });
    }
    LoadWhole(character.uid);
    if (ShowsCore(character)) LoadWhole(character.morvaPart->coreCharacterId);
}

void CharacterPictures::LoadWhole(uint32_t characterUid) {
    // The count rises only past this check; a missing name must not leave it above zero.
    if (RowOrEmpty(Accessor::Character, characterUid).wholeResourceName.View().empty() || !wholes.try_emplace(characterUid).second) return;
    ++loading;
    CharacterResource{characterUid}.RequestWholeTexture(this, [this, characterUid](std::shared_ptr<const Sprite> picture) {
        wholes[characterUid] = std::move(picture);
        --loading;
    });
}

std::shared_ptr<const Sprite> CharacterPictures::Find(const Pictures& pictures, uint32_t characterUid) {
    const auto found = pictures.find(characterUid);
    return found != pictures.end() ? found->second : nullptr;
}

}  // namespace Orvane::Battle
