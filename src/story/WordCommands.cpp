// What pages do with words.
#include "core/Unicode.h"
#include "data/ErrorReport.h"
#include "data/MessageManager.h"
#include "data/StringUtility.h"
#include "net/GlobalData.h"
#include "story/ScenarioActor.h"
#include "story/ScenarioCommands.h"
#include "story/ScenarioMessage.h"
#include "story/ScenarioMessageLog.h"
#include "story/ScenarioSceneScript.h"
#include "story/ScenarioScreenParts.h"
#include "story/ScenarioSepiaEffect.h"
#include "story/ScenarioSound.h"
#include "tables/Accessor.h"

namespace Orvane::ScenarioCommands {
namespace {

// Line breaks are deleted last, so those that a replaced tag brings in go too.
std::string GetUserName() {
    const auto& profile = GlobalData::Instance().user_profile;
    return StringSurrogateUtility::DeleteCrLf(StringSurrogateUtility::ReplaceScenarioTag(profile.name));
}

std::string GetSpeaker(const ScenarioInvoker& page) {
    const uint32_t id = page.row.nameId;
    // An empty speaker is no error here: narration and pages with nameId 0 have none.
    if (page.isNarrationMode || id == 0) return "";
    // The hero is named after the player's profile, not by the name table.
    if (id == SCENARIOCHARACTERNAME::EP2_Hero) {
        if (GlobalData::Instance().server_time == 0) ErrorReport::Error("Global Data Error");
        const std::string name = GetUserName();
        // An empty name has two causes, and the report tells them apart: a profile without a name,
        // or no profile at all.
        if (name.empty())
            ErrorReport::Error(GlobalData::Instance().user_profile.present ? "User Name Error: it is empty"
                                                                           : "User Name Error: there is no profile");
        return name;
    }
    const SCENARIOCHARACTERNAME& row = RowOrEmpty(Accessor::ScenarioCharacterName, id);
    return MessageManager::GetMessage(int(row.msgId), MessageType(row.messageType));
}

// The sizes that texts name.
int GetTagSize(int tagParam, int defaultFontSize) {
    // The values run from 1 to 4. With a default of 24 they give 24, 12, 36 and 48, and any other
    // number gives 24. Multiplying by 3 before halving loses less: 25 gives 37, where halving
    // first would give 36. Odd halves are rounded down.
    enum TagSize { Default = 1, Half, OneAndHalf, Double };
    return tagParam == Half         ? defaultFontSize / 2
           : tagParam == OneAndHalf ? defaultFontSize * 3 / 2
           : tagParam == Double     ? defaultFontSize * 2
                                    : defaultFontSize;
}

// Returns the text with the player's name in it and fills tags on the way. Each tag also gets an
// offset, the distance by which the name has shifted it.
std::string GetMessage(const ScenarioInvoker& page, int defaultFontSize, std::vector<MessageTag>& tags) {
    const int id = page.row.speechId;
    if (id == 0) return "";
    const std::vector<Variable> variables{{"UserName", GetUserName()}};
    auto getSize = [=](int tagParam) { return GetTagSize(tagParam, defaultFontSize); };
    const std::string message = MessageManager::GetMessageForScenario(id, {getSize, &tags}, variables);
    if (tags.empty()) return message;
    // The player's name moves what stands behind it.
    const std::u32string plain = Unicode::Decode(MessageManager::GetMessageForScenario(id, {getSize, nullptr}));
    for (MessageTag& tag : tags) {
        // Cutting decoded characters cannot split a UTF-8 sequence. A start below 0 is read as 0;
        // one beyond the end of plain would make substr throw.
        const std::string before = Unicode::Encode(std::u32string_view(plain).substr(0, size_t(std::max(tag.startCharIndex, 0))));
        // If the part before a tag holds a placeholder of 10 characters and the name has 4, the
        // offset is 4 - 10 = -6. A tag in front of the placeholder gets 0.
        tag.offset = int(Unicode::CountCharacters(MessageManager::AssignValueToVariables(before, variables))) -
                     int(Unicode::CountCharacters(before));
    }
    return message;
}

// What stands between the letters. Numbers of actors and parameters that the page does not have do nothing.
int ExecuteInterruptProcessing(const ScenarioInvoker& page, const MessageTag& tag) {
    // The result is the pause in milliseconds, and only this code asks for one. It is answered
    // first because it needs no parameter from the page.
    if (tag.code == MsgCode::wait) return tag.milliSecond;
    // The cast turns a negative index into a huge one, so a single comparison refuses both ends:
    // with 5 entries, 4 passes, while 5 and -1 do not.
    if (size_t(tag.recordIndex) >= page.row.interruptProcess.size()) return 0;
    const uint32_t parameter = page.row.interruptProcess[size_t(tag.recordIndex)];
    ScenarioSceneScript& scene = page.controller;
    // Fetched for sounds and windows as well, which need no actor; hence the test for null stands
    // in the cases that use it.
    ScenarioActor* actor = scene.actorController->GetActor(tag.actorIndex);
    switch (tag.code) {
        case MsgCode::BGM: scene.soundPlayer->Play(ScenarioSound::Category::BGM, parameter); break;
        case MsgCode::SE: scene.soundPlayer->Play(ScenarioSound::Category::SE, parameter); break;
        case MsgCode::textwin: scene.textWindow->animationTextWindow.Play(parameter); break;
        case MsgCode::textmsg: scene.textWindow->animationTextMessage.Play(parameter); break;
        case MsgCode::face:
            if (actor) actor->SetFace(parameter);
            break;
        case MsgCode::pose:
            if (actor) actor->SetPose(parameter);
            break;
        case MsgCode::anim:
            if (actor) actor->PlayAnimation(parameter);
            break;
        case MsgCode::effect:
            if (actor) actor->PlayAdditionalEffect(parameter);
            break;
        default: break;
    }
    return 0;
}

}  // namespace

// A narration page leaves the panel as it is and goes on at once. Any other page closes it and
// waits until it is hidden.
const ScenarioCommand NarrationClose{
    .setup =
        [](ScenarioInvoker& page, int) {
            if (!page.isNarrationMode) page.controller.narration->panel.Close();
        },
    .isComplete = [](const ScenarioInvoker& page,
                     int) { return page.isNarrationMode || page.controller.narration->panel.IsHideAnimationEnd(); },
};

// It does not ask for isNarrationMode itself, so on a page of speech it would open the panel all
// the same.
const ScenarioCommand NarrationActive{
    .execute = [](ScenarioInvoker& page, int) { page.controller.narration->panel.Open(); },
    .isComplete = [](const ScenarioInvoker& page, int) { return page.controller.narration->panel.IsShowAnimationEnd(); },
};

const ScenarioCommand UIControl{
    .setup =
        [](ScenarioInvoker& page, int) {
            // Takes away the tint that an earlier page left. A page with a tint of its own is
            // passed over, or this could undo what Sepia or Monochro has just set.
            if (!page.isUsingSepiaEffect) page.controller.sepiaEffect->Set(ScenarioSepiaEffect::PostEffectType::None);
        },
    .execute =
        [](ScenarioInvoker& page, int) {
            UIPartsBase& window = page.controller.textWindow->panel;
            // The window is sent one way or the other on each page, and isComplete waits for
            // either movement to end.
            page.IsHideMessageWindow() ? window.Close() : window.Open();
        },
    .isComplete = [](const ScenarioInvoker& page, int) { return page.controller.textWindow->panel.IsAnimationEnd(); },
};

const ScenarioCommand Message{
    .setup =
        [](ScenarioInvoker& page, int) {
            ScenarioSceneScript& scene = page.controller;
            scene.textWindow->Setup();
            scene.narration->text.Initialize();
            // The player writes to the place chosen here, while execute takes the font size from
            // the place it chooses itself. Both go by isNarrationMode, which therefore must not
            // change in between.
            scene.messagePlayer->Setup(page.isNarrationMode ? &scene.narration->text : &scene.textWindow->speech);
        },
    .execute =
        [](ScenarioInvoker& page, int) {
            ScenarioSceneScript& scene = page.controller;
            const ScenarioWords& place = page.isNarrationMode ? scene.narration->text : scene.textWindow->speech;
            std::vector<MessageTag> tags;
            // GetMessage has filled tags by the time they are moved into the player; they are not
            // to be used after that.
            const std::string message = GetMessage(page, place.TextFontSize, tags), name = GetSpeaker(page);
            scene.textWindow->SetName(name);
            scene.messagePlayer->SetMessage(message, std::move(tags));
            scene.messagePlayer->Play();
            // The flag is raised on the first run even if there is nothing to log, and its old
            // value decides: false lets the entry through, true ends here. So a page that is run
            // again shows its words anew but stands in the log once.
            if (std::exchange(page.readMessage, true) || (message.empty() && name.empty())) return;
            using enum ScenarioLogData::LogType;
            scene.messageLog->AddLog({page.isNarrationMode ? Narration : Speech, message, name, page.row.voice});
        },
};

const ScenarioCommand InterruptProcessing{
    .setup =
        [](ScenarioInvoker& page, int) {
            // The callback holds the page by reference, so it must not outlive it; finish takes it
            // away again.
            page.controller.messagePlayer->interruptCallback = [&page](const MessageTag& tag) {
                return ExecuteInterruptProcessing(page, tag);
            };
        },
    .finish = [](ScenarioInvoker& page, int) { page.controller.messagePlayer->interruptCallback = {}; },
};

}  // namespace Orvane::ScenarioCommands
