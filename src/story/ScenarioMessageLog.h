// What has been said so far, to be read again.
#pragma once

#include "story/ScenarioParts.h"

namespace Orvane {

struct ScenarioLogData {
    enum class LogType { Speech, Narration, Branch } type;
    std::string message;
    std::string subText;  // who has said it
    uint32_t voiceId = 0;

    // Without the tags and the blanks that only laid the text out.
    ScenarioLogData(LogType type, std::string_view message, std::string subText = "", uint32_t voiceId = 0);
};

class ScenarioMessageLog : public ScenarioUIParts {
public:
    explicit ScenarioMessageLog(ScenarioSceneScript& parent);
    void Initialize() override { Hide(dialog); }
    void Release() override { Initialize(), logData.clear(); }
    void AddLog(ScenarioLogData log) { logData.push_back(std::move(log)); }
    void Open();
    void Close(Owner owner, std::function<void()> onClosed) { dialog.Close(std::move(owner), std::move(onClosed)); }
    bool IsPlaying() const { return !dialog.IsAnimationEnd(); }
    void Update();

    std::vector<ScenarioLogData> logData;

private:
    class Dialog : public UIPartsBase {
    public:
        explicit Dialog(UISceneBase& scene);
    } dialog;
};

}  // namespace Orvane
