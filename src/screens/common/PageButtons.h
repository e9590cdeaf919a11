// Leads through a list that comes page by page. It stands in a scene as the fragment `PageButtons`:
//
//     Pageset  PageButtons  bottom left +24+96
//
//     PageButtons pages{scene, PAGE_BUTTONS_ELEMENTS(HLayout_uiFriend_Pageset, Pageset), this, [this](int page) { Ask(page); }};
//     pages.Show(page, pageCount);     // when that page has come; until then the one before stays current
#pragma once

#include "ui/element/UISceneBase.h"

namespace Orvane {

class PageButtons {
public:
    struct Elements {
        uint64_t root, first, previous, number, next, last;
        int message = 359;  // "$(Num)/$(MaxNum)" or "$(PageNum)/$(PageMax)"
    };
    PageButtons(UISceneBase& scene, const Elements& elements, Owner owner, std::function<void(int page)> onPage);

    void Show(int page, int pageCount);  // from 0 on; hidden while there is but one
    int GetPage() const { return page; }
    static int Count(int entries, int entriesOfAPage) { return entries > 0 ? (entries - 1) / entriesOfAPage + 1 : 0; }

private:
    void Go(const std::function<void(int page)>& onPage, int wanted) const;

    Ref<UISceneBase> scene;
    Elements elements;
    int page = 0, pageCount = 0;
};

// By the names that the fragment gives them below its own.
#define PAGE_BUTTONS_ELEMENTS(ROOT, NAME) {ROOT, Btn_##NAME##_BtnTop, Btn_##NAME##_BtnBack, TxtLabel_##NAME##_Number, Btn_##NAME##_BtnNext, Btn_##NAME##_BtnEnd}

}  // namespace Orvane
