// How the player boosts the forms of a unit: the spheres that are set apart for each of them, and what comes of it.
//
//     plan.Choose(unit);
//     for (int form = 0; form < TypeBoostPlan::Forms; ++form) Show(form, plan.GetForm(form), plan.GetBoosted(form));
//     plan.Send([this] { … the production, and at its end `plan.Choose(unit)` … });
#pragma once

#include "data/Character.h"
#include "engine/Object.h"
#include "screens/common/ChosenItems.h"

namespace Orvane {

class TypeBoostPlan : public Object {
public:
    enum { Law, Neutral, Chaos, Forms };
    struct Form {
        std::shared_ptr<Data::Character> unit;  // as it would be in this form; none: its line has no such one
        int32_t level = 0;
        bool isTooMuch = false;  // a part of the last sphere is lost
    };

    ChosenItems spheres;  // a small and a large one for each form, in this order

    TypeBoostPlan();
    void Choose(const Data::Character& unit);  // with the levels that its line has now; nothing is set apart
    Form GetForm(int form) const { return MakeForm(form, 0); }
    Form GetBoosted(int form) const { return MakeForm(form, GetBoost(form)); }  // by the chosen spheres
    void Send(std::function<void()> onSuccess);  // to the server; what it refuses stays chosen

private:
    int64_t GetBoost(int form) const;
    Form MakeForm(int form, int64_t boost) const;

    Data::CharacterState state;
    std::array<uint32_t, Forms> ids{};
    std::array<int32_t, Forms> levels{};
};

}  // namespace Orvane
