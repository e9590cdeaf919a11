// A screen of pages over one model. One page is current; some stay below the others, and some are laid over them.
//
//     class CharacterStrengthenSceneScript : public PagedScreen<Page> {
//     public:
//         StrengthenModel model;  // pages read it
//
//     protected:
//         void OnPreAwake() override { Needs({SCENES::IconSet, SCENES::UpProductionTimeLine}); }
//         void OnInitialize() override {
//             AddPage<TopPage>(Page::Top, {.staysBelow = true});
//             AddPage<LevelPage>(Page::Level, {.scene = SCENES::CharacterStrengthenLevelUp});
//             ChangeState(Page::Top);  // and `Back` knows where the player came from
//         }
//     };
//
// A page is a `UIPartsBase`. Its constructor takes the screen, and after it the scene of its own, if it has one, which is
// loaded for it. All pages are made when everything that the screen needs is there; only then is it entered, with its first
// page open. A page whose scene is still to be built answers as a screen would, and holds nothing up.
#pragma once

#include "core/Ordered.h"
#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class PagedScreenBase : public UISceneBase, public IBackButton, public IUsingDetail {
public:
    struct PageOptions {
        uint32_t scene = 0;            // holds its elements; 0: the screen's own
        bool staysBelow = false;       // stays open while others are current
        bool coversAll = false;        // those that stay below go while it is current
        bool isOver = false;           // laid over the current page, until the player goes back
        bool isSkippedByBack = false;  // nobody returns to it
        bool isRoot = false;           // from here the way back leaves the screen
    };

    // To where the player came from: closes what is laid over, else changes to the page before, else leaves. A page that is
    // an `IBackButton` hears the back key itself.
    void Back();
    void OnBackEvent() override;
    bool RequestOpenDetail(std::function<void()> openDetail) override;
    void ClosedDetail() override;

protected:
    // Overrides call the base.
    void OnUpdate() override;
    void OnRelease() override;
    bool IsInEventStart() override { return !wanted; }

    virtual void OnPageChanged() {}
    virtual void LeaveScreen() {}

    using Make = std::function<std::shared_ptr<UIPartsBase>(UISceneBase& scene)>;
    void AddPage(int page, PageOptions options, Make make);
    void ChangeState(int page);
    UIPartsBase* FindPage(int page) const;

    int current = 0;  // meaningless before the first page

private:
    struct Entry {
        PageOptions options;
        Make make;
        std::shared_ptr<UIPartsBase> parts;
    };
    void MakePages();
    void Go(int page);
    void Leave(int next);
    void SetContentActive(bool isActive);
    template <class Action>
    void ForScenes(Action&& action) const;

    OrderedMap<int, Entry> pages;
    std::vector<int> history, over;
    std::optional<int> wanted;  // until the pages can be made
    bool isOpen = false;        // one of them is current
};

template <class Enum>
class PagedScreen : public PagedScreenBase {
public:
    void ChangeState(Enum page) { PagedScreenBase::ChangeState(int(page)); }
    Enum GetCurrentPage() const { return Enum(current); }
    template <class T = UIPartsBase>
    T* GetPage(Enum page) const {  // none before they are made
        return dynamic_cast<T*>(FindPage(int(page)));
    }

protected:
    template <class T>
    void AddPage(Enum page, PageOptions options = {}) {
        PagedScreenBase::AddPage(int(page), options, [this]([[maybe_unused]] UISceneBase& scene) {
            if constexpr (std::constructible_from<T, AnyScreen, UISceneBase&>) return std::make_shared<T>(AnyScreen{*this}, scene);
            else return std::make_shared<T>(AnyScreen{*this});
        });
    }
};

}  // namespace Orvane
