// Texts of a screen that stand for messages by a label. The label is made of the objects' names, so that whoever writes
// the messages finds it without the screen: "btn_ok" in "Panel" of "Dialog" is DialogBtnOk, or DialogPanelBtnOk.
#pragma once

#include "engine/SceneObject.h"

namespace Orvane {

struct LocalizeSubstituteData {
    Ref<SceneObject> obj;
    std::string msgIdLabel;

    static std::string DefineName(std::string_view name);
    static std::string GetMsgIdLabel(const SceneObject& object, int section);  // with so many of those above it
};

class LocalizeSubstituteText : public Component {
public:
    std::vector<LocalizeSubstituteData> substituteList;
    std::map<std::string, int, std::less<>> messageIds;  // by label; one that is missing leaves its text empty

    void SubstituteTexts() const;
    int GetMessageId(std::string_view msgIdLabel) const;  // -1: none

protected:
    void OnCreate() override { SubstituteTexts(); }
};

}  // namespace Orvane
