// A long text with a headline, to be confirmed or to be agreed to. The screen that owns it hears the answer.
#pragma once

#include "ui/parts/DialogScene.h"

namespace Orvane {

class IDialogAttention {
public:
    virtual ~IDialogAttention() = default;
    virtual void OnPressDialogAttentionButtonPositive() = 0;
    virtual void OnPressDialogAttentionButtonNegative() = 0;
};

class DialogAttention : public DialogPartsBase {
public:
    enum class ButtonType { ButtonOk, ButtonYesNo };

    explicit DialogAttention(UISceneBase& scene);
    void OpenDialog(ButtonType buttonType, std::string_view title, std::string_view text);

private:
    void Answer(bool isPositive);
};

class AttentionDialogSceneScript : public DialogSceneScript<DialogAttention> {};

}  // namespace Orvane
