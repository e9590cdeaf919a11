// The prizes of a button among which the player chooses one.
#include "core/Global.h"
#include "core/SceneController.h"
#include "data/Character.h"
#include "data/Symbol.h"
#include "net/records/Gacha.h"
#include "screens/gacha/GachaChoiceConfirmDialogSceneScript.h"
#include "screens/gacha/GachaChoiceListSceneScript.h"
#include "screens/gacha/GachaRoot.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/Gacha.h"
#include "tables/System.h"

namespace Orvane {

// Serves both to match prizes against the ranking and as the id reported for the choice. Anything
// but a character or symbol gives 0.
static uint32_t GetId(const IconData& prize) {
    if (const auto* unit = GetIf<Data::Character>(prize)) return unit->uid;
    const auto* symbol = GetIf<Data::Symbol>(prize);
    return symbol ? symbol->uid : 0;
}

// Builds the list in a fixed order: characters as the button lists them, the ranked ones moved
// out, the rest sorted, and symbols added last.
void GachaRoot::OpenGachaItemSelectDialog(const NwoGachaButton& button, OnSelectItem onSelectItem, const List<int32_t>& rankingIdList) {
    GachaChoice choice;
    for (const NwoCharacter& record : button.specify_discharge_character_list) {
        auto unit = std::make_shared<Data::Character>();
        unit->ApplyNwoCharacter(record);
        choice.prizes.push_back(std::move(unit));
    }
    const auto places = size_t(RowOrEmpty(Accessor::GachaConstant, GACHACONSTANT::SpecifyRankingDisplayNumber).value);
    for (int32_t id : rankingIdList) {
        if (choice.ranking.size() >= places) break;  // whoever follows stands among the others
        auto ranked = std::ranges::find(choice.prizes, uint32_t(id), GetId);
        // An id that is not on offer uses up no place: with three places and ids 7, 9, 4, 5, where
        // 9 is not offered, the ranking becomes 7, 4, 5.
        if (ranked == choice.prizes.end()) continue;
        choice.ranking.push_back(*ranked);
        // Erased only after the copy, since erasing makes `ranked` invalid. A prize thus stands in
        // one list only, and a repeated id is no longer found.
        choice.prizes.erase(ranked);
    }
    // Depends on the list being present, not on its having entries; without it the characters keep
    // the button's order.
    if (rankingIdList.present) {  // the latest first, and those who are only another form of somebody last
        std::ranges::stable_sort(choice.prizes, std::greater(), GetId);
        // The partition is stable, so the falling order of ids survives in both groups: 5, 8, 6 is
        // sorted to 8, 6, 5 and, if 8 is such a form, ends as 6, 5, 8.
        std::ranges::stable_partition(choice.prizes, [](const IconData& prize) {
            return RowOrEmpty(Accessor::CharacterBase, GetIf<Data::Character>(prize)->baseId()).relationType !=
                   ENUMERATION::CharacterBaseRelationTypeEx;
        });
    }
    // Symbols must come after the partition, which reads each prize as a character without
    // checking.
    for (const NwoSymbol& symbol : button.specify_discharge_symbol_list)
        choice.prizes.push_back(std::make_shared<Data::Symbol>(uint32_t(symbol.symbol_id), symbol.level));
    const uint32_t screen = Global::sceneController().currentSceneId;
    // Without a receiver `onChosen` stays empty, and the list is only for looking.
    if (onSelectItem)
        choice.onChosen = [screen, onSelectItem = std::move(onSelectItem)](const IconData& prize) {
            GachaChoiceConfirmDialogSceneScript::OpenDialog(screen, prize, [prize, onSelectItem] {
                // The list stays open behind the question and is closed only once the player has
                // decided. It is looked up again then, as it may be gone.
                if (auto* list = GachaChoiceListSceneScript::FindOpen()) list->Close();
                onSelectItem(GetId(prize));
            });
        };
    GachaChoiceListSceneScript::Show(screen, std::move(choice));
}

}  // namespace Orvane
