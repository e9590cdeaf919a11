// From the chosen party and its helper into the battle: may they fight, does the player want it, and what does the server say?
// The battle is the selected quest's, or that against the selected Morva of a raid.
#pragma once

#include "core/DialogTypes.h"
#include "engine/Object.h"

namespace Orvane {

namespace Data {
class Party;
class SupportCharacter;
}  // namespace Data

class BattleStart : public Object {
public:
    explicit BattleStart(std::function<void()> onCancel) : onCancel(std::move(onCancel)) {}

    void Check(std::shared_ptr<Data::SupportCharacter> support);  // none: the party goes alone. What forbids it is told
    bool IsUnderWay() const { return battleStart; }               // until the player or the server says no

private:
    void Ask();
    void OpenMorvaBattleConfirmationDialog(DialogCallback onClick);
    void CallApiQuestStart(const Data::Party& party);
    void CallApiRaidBattleStart(const Data::Party& party);
    template <class Api>
    void Send(Api api, const Data::Party& party);
    void Cancel();

    std::function<void()> onCancel;
    bool battleStart = false;
};

}  // namespace Orvane
