// What the player has drawn (scene 154), the newest first: from summonings, or from chests.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class PageButtons;
class UIListView;
struct GachaHistoryData;

class GachaHistoryView : public DialogPartsBase {
public:
    enum HistoryType : uint32_t { NormalGacha = 1, BoxGacha };

    explicit GachaHistoryView(UISceneBase& scene);
    void Show(HistoryType type);

private:
    void RequestGachaHistory(int page);
    void ShowLines(std::vector<GachaHistoryData> newLines);
    void FillLine(const GachaHistoryData& line, int copy) const;

    HistoryType historyType = NormalGacha;
    std::vector<GachaHistoryData> lines;  // of the page
    std::shared_ptr<PageButtons> pages;
    std::shared_ptr<UIListView> rows;
    int request = 0;  // answers to an older one count no more
};

class GachaHistorySceneScript : public DialogSceneScript<GachaHistoryView> {
public:
    static void ShowDialog(uint32_t ownerSceneId, bool showBoxHistory);

protected:
    void OnPreAwake() override;
};

}  // namespace Orvane
