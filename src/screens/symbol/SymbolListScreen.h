// A screen whose content is the list of the player's symbols, weapons on one tab and souls on the other:
//
//     class SymbolBuildSceneScript : public SymbolListScreen {
//     public:
//         SymbolBuildSceneScript() : SymbolListScreen({.kind = IconListKind::BuildSymbol, .weapons = ICONLISTSETTING::SymbolBuildWeapon, …}) {}
//         void OnClickIcon(int index, const IconData& data) override;
//     };
#pragma once

#include "screens/icons/IconListSceneScript.h"

namespace Orvane {

class SymbolListScreen : public UISceneBase, public IIconListModule, public IUsingDetail {
public:
    IconStatus GetStatus(const IconData& data) override;

protected:
    struct Lists {
        IconListKind kind;
        uint32_t weapons, souls;  // their settings
        uint32_t titleId;
        uint32_t option = 0;
        std::vector<uint32_t> needs{};  // scenes besides the list
    };
    explicit SymbolListScreen(Lists lists) : lists(std::move(lists)) {}

    // Overrides call the base.
    void OnPreAwake() override;
    void OnInEventPreStart() override;
    void OnInEventPost() override;
    void OnUnloadEventPre() override;

    virtual void MakeModules();
    void OpenList(bool openBottomMenu = true);
    void CloseList(std::function<void()> onClosed, bool closeBottomMenu);
    virtual IconListSceneScript::Options GetListOptions() { return {}; }
    static IconListSceneScript* FindList();

    Lists lists;
    IconListModules modules;  // one for each tab
    std::set<int32_t> inUse;  // server ids, as they were when the player came
};

}  // namespace Orvane
