// Chooses what changes in the party that is edited, in a list of what the player owns.
#pragma once

namespace Orvane {

class UISceneBase;

enum class PartyPlace { Member, Weapon, Soul, Zenbel };
void ChooseForParty(PartyPlace place, UISceneBase& screen);

}  // namespace Orvane
