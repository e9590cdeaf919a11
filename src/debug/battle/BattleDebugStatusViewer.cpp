// What everyone on the field is worth now, and how well they resist, each frame anew.
#include "battle/Progress.h"
#include "battle/actors/Character.h"
#include "battle_view/flow/ShownViewModel.h"
#include "core/MathUtility.h"
#include "data/Character.h"
#include "debug/battle/BattleTools.h"
#include "scenes/DebugBattleCheat.h"
#include "tables/Battle.h"

namespace Orvane {
namespace {

using namespace UIElement::DebugBattleCheat;

// Three texts shown side by side. A row is the same line in each of them, so it has to go into all
// three or the later rows no longer match.
struct Columns {
    std::string names, values, differences;
    void Add(std::string_view name, std::string value, int32_t difference) {
        names += std::string(name) + "\n";
        values += value + "\n";
        differences += std::to_string(difference) + "\n";
    }
};

Columns GetValues(const Battle::Character& character) {
    static constexpr std::pair<std::string_view, StatusType> rows[] = {{"Hp", StatusType::HP},
                                                                       {"Atk", StatusType::Attack},
                                                                       {"Def", StatusType::Defense},
                                                                       {"Agi", StatusType::Agility},
                                                                       {"Ele", StatusType::ElementPower}};
    Columns text;
    text.Add("Lv", std::to_string(character.data->level) + " +", 0);
    for (const auto& [name, type] : rows) {
        const Battle::StatusValue* value = character.status->values.GetStatusValueIntByType(type);
        const int32_t difference = value ? value->fixedValue - value->fixedDefaultValue : 0;
        // The sign ends the value's column and the size of the difference follows in the next:
        // with 1200 by default and 900 now, the row reads `1200 -` and `300`. A type without a
        // value gets no row in any column.
        if (value) text.Add(name, std::to_string(value->fixedDefaultValue) + (difference < 0 ? " -" : " +"), std::abs(difference));
    }
    return text;
}

// What it resists, and how much less often the same strikes it again.
Columns GetResistances(const Battle::Character& character) {
    // The place of a name gives both enums: `Paralysis` at 2 reads the rate two after
    // `FlameResistanceRate` and the count of `BadConditionType` 3. A name put in or moved shifts
    // what is read.
    static constexpr std::string_view names[] = {"Flame",      "Frostbite", "Paralysis", "Dizziness", "Poison",
                                                 "Sleepiness", "ElemBlock", "ActCancel", "RagFlame",  "DeadPoison",
                                                 "Confusion",  "DarkFlame", "Fear",      "Pain",      "AbsZero"};
    const Battle::StatusValueContainer& values = character.status->values;
    const auto& counts = character.status->effects().badConditionCountByType;
    Columns text;
    for (size_t i = 0; i < std::size(names); ++i) {
        // The type's own rate plus the boost that is shared by all the names above.
        const float rate = values.GetRate(StatusType(int(StatusType::FlameResistanceRate) + int(i))) +
                           values.GetRate(StatusType::BadConditionResistanceRateBoost);
        const auto count = counts.find(BadConditionType(i + 1));
        // Grows in step with the count: if the constant were 0.1, three hits would give 0.3. A
        // type without an entry in the counts has no penalty.
        const float penalty = count == counts.end()
                                  ? 0
                                  : float(count->second) * Battle::Constant::Rate(BATTLECONSTANT::SuccessRatePenaltyByBadConditionHitCount);
        text.Add(names[i], std::to_string(MathUtility::GetPercentageFromFloat(rate)) + " +", MathUtility::GetPercentageFromFloat(penalty));
    }
    return text;
}

// Keeps nothing of the characters between frames, just which of the two tables is shown.
class BattleDebugStatusViewer final : public BattlePage {
public:
    explicit BattleDebugStatusViewer(BattleTools& screen)
        : BattlePage(screen, Node_uiDebugBattleCheat_statusViewer, Btn_statusViewer_HideStatusViewer) {
        // Flips the flag alone; the next `Update` fills the panels from the other table.
        screen.OnPress(Btn_statusViewer_resistances, [this] { showsResistances = !showsResistances; });
    }

    void Update() override {
        // Goes through places, not members: 0 to 3 are the player's, 4 to 7 the enemy's. They are
        // read from the view, so the numbers belong to what is seen and not to a model that is
        // ahead.
        screen.FillList(Img_panels_statusPanel, BattleMembers::All, [this](int place) {
            const Battle::Character* member = BattleMembers::GetMember(screen.view(), place);
            // An empty place gets empty texts and its panel is hidden, so nothing stays from
            // whoever stood there.
            const Columns text = !member ? Columns() : showsResistances ? GetResistances(*member) : GetValues(*member);
            Get(Img_panels_statusPanel, place).SetVisible(member);
            Get(Txt_statusPanel_panelName, place).SetText(member ? member->name() : "");
            Get(Txt_statusPanel_keys, place).SetText(text.names);
            Get(Txt_statusPanel_default_values, place).SetText(text.values);
            Get(Txt_statusPanel_append_values, place).SetText(text.differences);
        });
    }

private:
    bool showsResistances = false;
};

}  // namespace

std::unique_ptr<BattlePage> MakeBattleDebugStatusViewer(BattleTools& screen) { return std::make_unique<BattleDebugStatusViewer>(screen); }

}  // namespace Orvane
