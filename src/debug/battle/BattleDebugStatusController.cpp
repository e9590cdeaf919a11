// Gives a character other values, in the model and in what is seen of it, while the battle waits for commands. What was
// added can be taken back.
#include "battle/actors/Character.h"
#include "battle/actors/Team.h"
#include "battle_view/flow/ShownViewModel.h"
#include "battle_view/hud/Controller.h"
#include "core/MathUtility.h"
#include "debug/DebugWidgets.h"
#include "debug/battle/BattleTools.h"
#include "engine/EnumNames.h"
#include "scenes/DebugBattleCheat.h"

namespace Orvane {
namespace {

using namespace UIElement::DebugBattleCheat;

constexpr int Values = 5;  // HP, attack, defence, agility, element power
constexpr int32_t Most = 10'000'000;  // with more, sums of damage would not fit their numbers
// Row 0 is the type with value 1 and row 4 the one with value 5. `Add` counts on row 0 being the
// hit points, so the rows can't be reordered alone.
constexpr StatusType GetType(int i) { return StatusType(i + 1); }

class BattleDebugStatusController final : public BattlePage {
public:
    explicit BattleDebugStatusController(BattleTools& screen)
        : BattlePage(screen, Node_uiDebugBattleCheat_statusController, Btn_statusController_HideStatusController),
          members(screen, Tog_statusTargets_statusMember, Txt_statusMember_statusName) {
        members.onChange = [this](int place) { Choose(place); };
        screen.FillList(Node_values_value, Values, [&](int i) {
            Get(Txt_value_type, i).SetText(NameOf(GetType(i)));
            auto* slider = Get(Sl_value_valueSlider, i).GetComponent<Slider>();
            if (!slider) return;
            // The slider is a rate of change on the present value: -1 gives 0, 0 leaves it, and
            // 0.5 turns 800 into 1200. It fills the field and no more; the model changes with
            // `Apply`.
            slider->minValue = -1;
            slider->onValueChanged.Add(this, [this, i](float rate) {
                if (this->screen.HasBattle() && chosen) SetField(i, Truncate((rate + 1) * float(GetValue(*chosen, i))));
            });
        });
        screen.OnPress(Btn_statusController_Apply, [this] { Apply(); });
        screen.OnPress(Btn_statusController_Revert, [this] {
            if (!this->screen.IsWaitingForCommands() || !chosen) return;
            Revert(*chosen);
            Finish();
        });
        // `Revert` erases the entry it was given, so the next round finds another one in front and
        // the loop ends with an empty map.
        screen.OnPress(Btn_statusController_RevertAll, [this] {
            if (!this->screen.IsWaitingForCommands()) return;
            while (!added.empty()) Revert(*added.begin()->first);
            Finish();
        });
    }

    void OnShow() override {
        // Whoever was chosen may have left the field: the search then ends at 8, which `ChooseOne`
        // refuses, taking the first usable place instead. With nobody chosen it may stop at an
        // empty place, hence the -1 below.
        int place = 0;
        while (place < BattleMembers::All && BattleMembers::GetMember(screen.model(), place) != chosen) ++place;
        Choose(chosen ? place : -1);
    }

private:
    static int32_t GetValue(const Battle::Character& character, int i) {
        return character.status->values.GetStatusValueIntByType(GetType(i))->fixedDefaultValue;
    }
    InputField* GetField(int i) const { return Get(Img_value_valueField, i).GetComponent<InputField>(); }
    void SetField(int i, int32_t value) const {
        if (InputField* field = GetField(i)) field->SetTextSilently(std::to_string(value));
    }
    // A typed 25000000 becomes 10000000, and a number below zero becomes 0.
    int32_t ReadField(int i) const {  // 0: it is no number
        return GetField(i) ? std::clamp(ParseNumber<int32_t>(GetField(i)->GetText()).value_or(0), 0, Most) : 0;
    }

    // Takes the wanted place or the one `ChooseOne` falls back to; -1 leaves nobody chosen. The
    // toggles are set silently there, so this isn't called again through `onChange`.
    void Choose(int place) {
        members.Update(screen.model(), [](const Battle::Character& member) { return member.IsTargetable(); });
        place = members.ChooseOne(place);
        chosen = place < 0 ? nullptr : BattleMembers::GetMember(screen.model(), place);
        Show();
    }
    void Show() const {
        Get(Txt_statusController_statusTargetNameText).SetText(chosen ? "Name: " + chosen->name() : "");
        for (int i = 0; i < Values; ++i) {
            if (auto* slider = Get(Sl_value_valueSlider, i).GetComponent<Slider>()) slider->SetValueSilently(0);
            if (chosen) SetField(i, GetValue(*chosen, i));
        }
    }

    void Apply() {
        if (!screen.IsWaitingForCommands()) return;
        if (!chosen || !chosen->IsTargetable()) return Choose(-1);
        Amounts differences;
        // What is typed is the wanted value, and what is added is its distance from the present
        // one: 1500 typed over 1200 adds 300, while 1000 takes 200 away.
        for (int i = 0; i < Values; ++i) differences[size_t(i)] = WrappingSubtract(ReadField(i), GetValue(*chosen, i));
        Add(*chosen, differences);
        Finish();
    }

    using Amounts = std::array<int32_t, Values>;
    void Revert(const Battle::Character& character) {
        const auto found = added.find(const_cast<Battle::Character*>(&character));
        if (found == added.end()) return;
        Amounts back;
        for (size_t i = 0; i < back.size(); ++i) back[i] = -found->second[i];
        // `Add` also books these amounts, which brings the entry to zeros: after +300 and +200 it
        // holds 500, -500 is added, and the entry can go.
        Add(*found->first, back);
        added.erase(found);
    }

    // Below what buffs do. Whoever has another maximum of hit points has all of them.
    void Add(Battle::Character& character, const Amounts& amounts) {
        // The model's character and the one seen are separate objects, so both get the amounts, or
        // the display would differ from the model.
        for (Battle::Character* one : {&character, screen.GetTwin(character)}) {
            if (!one) continue;
            for (int i = 0; i < Values; ++i)
                if (amounts[size_t(i)])
                    one->status->values.AppendStatusValue(GetType(i), amounts[size_t(i)], 0, true, Battle::StatusValueType::Default);
            // Stands after the loop because the maximum has to include what was just appended.
            if (amounts[0]) one->status->ModifyHp(one->status->hpMax());
        }
        // Booked once, under the model's character and not for the twin as well, or `Revert` would
        // take back double. A new entry starts with zeros.
        for (size_t i = 0; i < amounts.size(); ++i) added[&character][i] += amounts[i];
    }

    void Finish() {
        for (TeamId team : {TeamId::Player, TeamId::Enemy}) screen.hud().UpdateHpByTeamId(team);
        screen.OnCheat();
        Show();
    }

    BattleMembers members;
    Battle::Character* chosen = nullptr;
    std::map<Battle::Character*, Amounts> added;  // by this page, to the model's
};

}  // namespace

std::unique_ptr<BattlePage> MakeBattleDebugStatusController(BattleTools& screen) {
    return std::make_unique<BattleDebugStatusController>(screen);
}

}  // namespace Orvane
