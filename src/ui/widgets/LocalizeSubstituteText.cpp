/*
 * Fills the texts of a screen with messages found by label, and builds such labels from the names
 * of objects.
 */
#include "ui/widgets/LocalizeSubstituteText.h"

#include "data/MessageManager.h"
#include "engine/ui/Graphics.h"

namespace Orvane {

std::string LocalizeSubstituteData::DefineName(std::string_view name) {
    std::string joined;
    bool begins = true;
    for (char letter : name) {
        const bool separates = letter == '_' || letter == ' ';
        // Separators are dropped and the letter after them is raised: "btn_ok" becomes "BtnOk".
        if (!separates) joined += begins ? char(std::toupper(uint8_t(letter))) : letter;
        begins = separates;
    }
    return joined;
}

std::string LocalizeSubstituteData::GetMsgIdLabel(const SceneObject& object, int section) {
    const std::string own = DefineName(object.name);
    const SceneObject* parent = object.GetParent();
    if (!parent) return own;
    // The section falls by one with each step up, and below 0 names are left out, except that of
    // the topmost object. "SafeAreaPanel" adds nothing but still uses up a step.
    return GetMsgIdLabel(*parent, section - 1) + (section < 0 || own == "SafeAreaPanel" ? "" : own);
}

void LocalizeSubstituteText::SubstituteTexts() const {
    for (const LocalizeSubstituteData& substitute : substituteList) {
        auto* text = substitute.obj ? substitute.obj->Get<TextGraphic>() : nullptr;
        const int id = GetMessageId(substitute.msgIdLabel);
        // An unknown label has the id -1 and so empties its text.
        if (text) text->SetText(id < 1 ? "" : MessageManager::GetMessage(id, MessageType::Extract));
    }
}

int LocalizeSubstituteText::GetMessageId(std::string_view msgIdLabel) const {
    auto found = messageIds.find(msgIdLabel);
    return found != messageIds.end() ? found->second : -1;
}

}  // namespace Orvane
