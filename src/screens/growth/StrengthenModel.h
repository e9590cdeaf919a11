// What the pages of the strengthening screen share: who is raised, with what, and what it costs. They show it anew whenever it tells them to, and
// leave the rules to it.
//
//     model.onChangePlan.Add(this, [this] { ShowCost(); });
//     model.Send(Strengthening::Rarity, [this] { … the production, and at its end `model.Renew()` … });
#pragma once

#include "data/DataItem.h"
#include "engine/Event.h"
#include "screens/common/ChosenItems.h"

namespace Orvane {

enum class Strengthening { Level, Ability, Potential, Rarity };

class StrengthenModel : public Object {
public:
    using Unit = std::shared_ptr<Data::Character>;

    StrengthenModel();

    Event<> onChangeCharacter;  // another one, or what has become of it; nothing is planned any more
    Event<> onChangePlan;  // with what it is to be raised, and so what comes of it and what it costs
    Event<> onSwitchCanPlay;  // see `isCanPlay`

    // --- Who is raised. It is a copy: it keeps the old values until the production has played, while the reply renews the player's record at once.
    Unit unit;  // none: nobody has been chosen
    void ChangeCharacter(const Data::Character* newUnit);
    void Renew();  // as the player has it now
    void RenewUnit();  // and what is planned stays

    // --- With what
    ChosenItems books;  // for levels; tell `onChangePlan` of changes
    Data::DataItemAndCharacter material;  // for the potential: another unit or a doll
    void SetPotentialMaterial(Data::DataItemAndCharacter newMaterial);

    // --- What comes of it
    Unit GetPreview(Strengthening kind) const;  // the unit itself when nothing is planned
    int32_t GetExp() const;  // of the chosen books
    struct Bar {
        float now = 0, after = 0;
    };
    Bar GetExpBar(float more = 0) const;  // 0 … 1 of a level; `more` is on its way, and not yet the unit's

    // --- What it costs, in Sulmet
    int64_t GetCost(Strengthening kind) const;
    bool HasSulmet(Strengthening kind) const;

    // --- The order to the server. What is missing is said; `onSuccess` begins the production, and until `Renew` there is no further order.
    void Send(Strengthening kind, std::function<void()> onSuccess);
    bool isCanPlay = true;
    int32_t successType = 0;  // of the last lesson: 1 great, 2 super
    int32_t gainedExp = 0;  // what the unit has learnt in it

private:
    int FindObstacle(Strengthening kind) const;  // the message that tells of it, or 0
    template <class Api>
    void Connect(const Api& api, std::function<void(Api&)> onSuccess);
    void SwitchIsCanPlay(bool isOn);
    int64_t GetLevelCost() const;
};

}  // namespace Orvane
