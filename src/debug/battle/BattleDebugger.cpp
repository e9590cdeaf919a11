// What happens in the battle, as text, each frame anew: how its model and what is seen of it stand, everyone on the field,
// what plays, and where the values of one character come from. It changes nothing.
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/direction/BattleDirection.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/Format.h"
#include "data/Character.h"
#include "debug/BattleText.h"
#include "debug/battle/BattleTools.h"
#include "scenes/DebugBattleCheat.h"

namespace Orvane {
namespace {

using namespace UIElement::DebugBattleCheat;

// Reads `character->data`, not the status that changes in battle, and lists the parts of a value
// side by side without adding them up.
std::string OfCharacter(const Battle::Character* character) {
    if (!character) return "\n";
    const Data::Character& data = *character->data;
    const Data::CharacterFateBranchTypeBoost& boost = data.fateBranchTypeBoost;
    // One line for one value. The pointers to members pick the same value out of the four parts
    // that come on top of its own, so a line may read `hp: 1000 + 200 + 50 + 0 + 30`. The label
    // becomes part of the format itself and must hold no braces.
    auto sum = [&](const char* label, int32_t own, int32_t Data::CharacterPotential::* potential,
                   int32_t Data::CharacterDestinyBonus::* destiny, int32_t Data::CharacterFateBranchTypeBoost::* fate,
                   int32_t Data::CharacterBuff::* buff) {
        return Format(std::string(label) + ": {0} + {1} + {2} + {3} + {4}\r\n",
                      {own, data.potentialData.*potential, data.destinyBonus.*destiny, boost.*fate, data.buff.Sum(buff)});
    };
    using Potential = Data::CharacterPotential;
    using Destiny = Data::CharacterDestinyBonus;
    using Fate = Data::CharacterFateBranchTypeBoost;
    using Worn = Data::CharacterBuff;
    return character->name() + "\n[Data.Character(data+potential+destiny+fatebranch+other)]\r\n" +
           sum("hp", data.hpMax, &Potential::hp, &Destiny::hp, &Fate::hp, &Worn::hp) +
           sum("attack", data.attack, &Potential::attack, &Destiny::attack, &Fate::attack, &Worn::attack) +
           sum("defense", data.defense, &Potential::defense, &Destiny::defense, &Fate::defense, &Worn::defense) +
           sum("agility", data.agility, &Potential::agility, &Destiny::agility, &Fate::agility, &Worn::agility) +
           Format(
               "[Data.Character.FateBranchTypeBoost] boostlevel:{0}\r\ncriticalrate: {1}\r\ncriticallpowerboost: {2}\r\nelementeffectrategoodboost: {3}\r\n"
               "elementeffectrategoodreduction: {4}\r\nelementeffectratebadreduction: {5}\r\nbadconditionsuccessrate: {6}\r\nbadconditionresistancerate: {7}\r\n",
               {data.fateBranchTypeBoostLevel, boost.criticallRate, boost.criticallPowerBoostRate, boost.elementEffectRateGoodBoost,
                boost.elementEffectRateGoodReduction, boost.elementEffectRateBadReduction, boost.badConditionSuccessRate,
                boost.badConditionResistanceRate});
}

// The buttons change what is chosen and no more; the texts follow in the next `Update`, so no
// press has to redraw.
class BattleDebugger final : public BattlePage {
public:
    explicit BattleDebugger(BattleTools& screen) : BattlePage(screen, Node_uiDebugBattleCheat_debugger, Btn_debugger_HideDebugger) {
        // In the order of `View`, because the button's number is cast to it: button 2 is
        // `Command`.
        static constexpr const char* names[] = {"model", "actor", "command", "character\r\n(data)"};
        screen.FillList(Btn_views_originalButton, std::size(names), [&](int i) { Get(Txt_originalButton_viewName, i).SetText(names[i]); });
        screen.OnPressOfCopy(Btn_views_originalButton, [this](int i) { view = View(i); });
        // The number is an index into `persons`, not a place on the field, since empty places get
        // no button. With the player's places 1 to 3 empty, button 1 is the first enemy.
        screen.OnPressOfCopy(Btn_persons_button, [this](int i) { character = persons.at(size_t(i)); });
    }

    void Update() override {
        const auto [left, right] = GetTexts();
        Get(TxtLabel_leftText_modelText).SetText(left);
        Get(TxtLabel_rightText_viewModelText).SetText(right);
        ShowPersons();
    }

private:
    enum class View { Model, Actor, Command, Character } view = View::Model;

    std::pair<std::string, std::string> GetTexts() {
        const Battle::ShownViewModel& seen = screen.view();
        // Null when there is no direction to tell of; the switch is then left by `break` and both
        // texts are emptied.
        const Battle::BattleDirection* direction = seen.direction;
        switch (view) {
            // The model stands left and what is seen of it right, so a lag between them can be
            // read across.
            case View::Model: return {BattleText::OfModel(screen.model()), BattleText::OfViewModel(seen)};
            case View::Actor:
                if (direction) return {BattleText::OfActors(*direction, TeamId::Player), BattleText::OfActors(*direction, TeamId::Enemy)};
                break;
            case View::Command:
                if (direction) return {BattleText::OfPlayingCommand(*direction), BattleText::OfPlayingEffects(*direction)};
                break;
            case View::Character:
                // The first of the player's places stands in until a button is pressed. If it is
                // empty this stays null, `OfCharacter` gives a bare line, and the next frame tries
                // again.
                if (!character) character = BattleMembers::GetMember(seen, 0);
                return {"", OfCharacter(character)};
        }
        return {};
    }

    // Outside the character view the loop doesn't start and the list is filled with no copies, so
    // the buttons belong to that view alone.
    void ShowPersons() {
        persons.clear();
        for (int place = 0; view == View::Character && place < BattleMembers::All; ++place)
            if (const Battle::Character* member = BattleMembers::GetMember(screen.view(), place)) persons.push_back(member);
        screen.FillList(Btn_persons_button, persons.size(),
                        [this](int i) { Get(Txt_button_personName, i).SetText(persons[size_t(i)]->name()); });
    }

    // Refilled each frame and read by the buttons' listener, so a button's number fits the list as
    // last shown.
    std::vector<const Battle::Character*> persons;
    const Battle::Character* character = nullptr;  // the arena keeps whoever leaves the field
};

}  // namespace

std::unique_ptr<BattlePage> MakeBattleDebugger(BattleTools& screen) { return std::make_unique<BattleDebugger>(screen); }

}  // namespace Orvane
