// A long text with a headline, to be confirmed or to be agreed to. The screen that owns it hears the answer.
#pragma once

#include "ui/parts/UIPartsBase.h"

namespace Orvane {

class IDialogAttention {
public:
    virtual ~IDialogAttention() = default;
    virtual void OnPressDialogAttentionButtonPositive() = 0;
    virtual void OnPressDialogAttentionButtonNegative() = 0;
};

class DialogAttention : public UIPartsBase {
public:
    enum class ButtonType { ButtonOk, ButtonYesNo };

    explicit DialogAttention(UISceneBase& scene);
    void Initialize() override;
    void OpenDialog(ButtonType buttonType, std::string_view title, std::string_view text);

private:
    void Answer(bool isPositive);

    bool isOpen = false;  // one answer for each opening
};

class AttentionDialogSceneScript : public UISceneBase {
public:
    std::shared_ptr<DialogAttention> attentionDialog;

protected:
    void OnInitialize() override;
};

}  // namespace Orvane
