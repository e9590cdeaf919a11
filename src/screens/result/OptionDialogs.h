// How quests are repeated: by themselves, or several times at once. Closing such a dialog keeps what it shows.
#pragma once

#include "data/LocalSaveKey.h"
#include "ui/parts/DialogScene.h"

namespace Orvane {

class OptionDialogSceneScript : public UISceneBase {
protected:
    struct Choice {
        Data::LocalSaveKey key;
        std::vector<uint64_t> toggles;  // the first one stands for 0
        int initial = 0;
    };
    OptionDialogSceneScript(uint64_t canvas, uint64_t animated, uint64_t close, std::vector<Choice> choices)
        : canvas(canvas), animated(animated), close(close), choices(std::move(choices)) {}

    // Each tells when it has closed whether its option is on.
    template <class Dialog>
    static void Open(uint32_t sceneId, Owner owner, std::function<void(bool isOn)> onClosed);

    void OnInitialize() override;
    virtual void Read();
    virtual void Store();

private:
    const uint64_t canvas, animated, close;
    const std::vector<Choice> choices;

protected:
    std::shared_ptr<DialogPartsBase> dialog;
};

class ReBattleOptionDialogSceneScript : public OptionDialogSceneScript {
public:
    ReBattleOptionDialogSceneScript();
    static void OpenDialog(Owner owner, std::function<void(bool isOn)> onClosed);
    static void ForceHideDialog();  // also one that is still on its way; nothing is kept
    static bool IsOn();
};

class TogetherOptionDialogSceneScript : public OptionDialogSceneScript {
public:
    TogetherOptionDialogSceneScript();
    static void OpenDialog(Owner owner, std::function<void(bool isOn)> onClosed);
    static bool IsOn();

protected:
    void OnInitialize() override;
    void Read() override;
    void Store() override;

private:
    void SetBoostNum(int32_t num);
    int32_t boostNum = 0;
};

}  // namespace Orvane
