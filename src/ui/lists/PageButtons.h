// Turns the pages of a long list: to the first and the last one, back and on. The row of buttons is seen where there are several.
//
//     PageButtons pages{*this, {HLayout_Dialog_Pageset, Btn_Pageset_BtnTop, …}, PageNumber, [this](int page) { Show(page); }};
//     pages.SetCount(4);
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class PageButtons : public Object {
public:
    struct Ids {
        uint64_t row, top, back, next, end, number;
    };
    // `message` shows "Num" and "MaxNum". `onTurned` is told when the player has turned to another page.
    PageButtons(UISceneBase& screen, const Ids& ids, int message, std::function<void(int page)> onTurned);

    void GoToFirst() { Show(0); }  // tells nobody
    void SetCount(int pages);      // the page stays, if there still is one
    int GetPage() const { return page; }

private:
    void Turn(int to);
    void Show(int newPage);

    Ref<UISceneBase> screen;
    Ids ids;
    int message;
    std::function<void(int page)> onTurned;
    int page = 0, last = 0;
};

}  // namespace Orvane
