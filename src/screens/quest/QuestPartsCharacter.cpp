#include "screens/quest/QuestPartsCharacter.h"

#include "engine/Log.h"

namespace Orvane {

QuestPartsCharacter::QuestPartsCharacter(UISceneBase& scene, int) : UIPartsBase(scene) {}
void QuestPartsCharacter::RegisterAttachElementId(uint64_t, uint64_t, bool, bool) { Pending("lets somebody of the party stand beside the quests"); }
void QuestPartsCharacter::Load(uint32_t) { Pending("lets a character stand beside their biography"); }
int QuestPartsCharacter::LoadTowerCharacter() {
    Pending("lets the keeper of the towers stand beside their floors");
    return 0;
}
uint32_t QuestPartsCharacter::GetCurrentCharacterUId() const { return 0; }
bool QuestPartsCharacter::IsLoadedCurrentCharacter() const { return false; }
void QuestPartsCharacter::ChangePlayerCharacter(uint32_t) { Pending("changes the hero beside the quests"); }

}  // namespace Orvane
