// What a summoning may bring (scene 164): the chances of each rarity and prize, step by step where there are steps, or what a
// chest still holds, set by set.
//
//     GachaRatioSceneScript::ShowDialog(SceneId, GachaRatios::Of(buttons, false));
#pragma once

#include "net/records/Gacha.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class UIListView;

struct GachaRatios {
    static constexpr size_t Columns = 3;
    struct Row {
        std::string label{}, name{}, element{};
        std::array<std::string, Columns> cells{};
        std::array<bool, Columns> isSpecial{};
        bool isCategory = false, isGone = false;
    };
    struct Page {
        std::array<std::string, Columns> headings{};  // a column without one is not there
        std::vector<Row> rows{};
        std::string number{}, sum{};  // which page it is, and what it is about as a whole
    };
    std::string headline, note;
    std::vector<Page> pages;

    static GachaRatios Of(std::span<const NwoGachaButton> buttons, bool isOneChance);
    static GachaRatios OfSteps(const Map<std::string, List<NwoGachaButton>>& steps,
                               int round);  // by their numbers, from "1"; no pages where one is missing
    static GachaRatios OfBoxes(const List<NwoGachaBoxPrize>& boxes);
};

class GachaRatioDialog : public DialogPartsBase {
public:
    explicit GachaRatioDialog(UISceneBase& scene);
    void Show(GachaRatios shown, size_t page);

private:
    void ShowPage(size_t next);
    void FillRow(const GachaRatios::Row& row, int copy) const;

    GachaRatios ratios;
    size_t page = 0;
    std::shared_ptr<UIListView> rows;
};

class GachaRatioSceneScript : public DialogSceneScript<GachaRatioDialog> {
public:
    static void ShowDialog(uint32_t ownerSceneId, GachaRatios ratios, int page = 1);  // nothing where there is no such page
};

}  // namespace Orvane
