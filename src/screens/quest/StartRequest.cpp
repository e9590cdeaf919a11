/*
 * Decides what is kept of a request that starts a battle, and how its failures are told.
 * SendStartRequest saves what ToKeptRequest leaves, and IsAnswered then decides whether a failure
 * may delete that save.
 */
#include "screens/quest/StartRequest.h"

#include "core/DialogManager.h"
#include "core/Json.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "net/api/Quest.h"
#include "tables/Accessor.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {

std::string ToKeptRequest(const std::string& request) {
    auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(request);
    // Text that cannot be read as an object is kept unchanged.
    if (!fields) return request;
    std::erase_if(*fields, [](const auto& field) { return field.first == "law_party_character_uid_list" || field.first == "chaos_party_character_uid_list"; });
    return JsonMapper::ToJson(*fields);
}

bool IsAnswered(const ApiCore& api) {
    const int32_t result = api.Result();
    // Everything from ERROR_OFFLINE to ERROR_TIMEOUT, both included, counts as unanswered, as does
    // ERROR_UNKNOWN. The save then stays for another try.
    return result != ApiCore::ERROR_UNKNOWN && (result < ApiCore::ERROR_OFFLINE || result > ApiCore::ERROR_TIMEOUT);
}

void LeaveToCommonErrorDialog(ApiCore& api) {
    constexpr struct {
        int32_t result;
        uint32_t controlCode;
    } ControlCodes[] = {
        {ApiCore::ERROR_HTTP_STATUS, WEBAPICONTROLCODE::ControlCodeNetworkError},
        {ApiCore::ERROR_TIMEOUT, WEBAPICONTROLCODE::ControlCodeTimeoutError},
        {ApiQuestRestart::ERROR_DATE_HAS_BEEN_CHANGED, WEBAPICONTROLCODE::ControlCodeReturnToHomeNavi},
    };
    // Stands for each result that the table does not list.
    uint32_t controlCode = WEBAPICONTROLCODE::ControlCodeReturnToTitle;
    for (const auto& known : ControlCodes)
        if (known.result == api.Result()) controlCode = known.controlCode;
    // Written into the reply itself, because the dialog is given only the api and a scene.
    api.Reply().control_code = controlCode;
    const uint32_t sceneId = RowOrEmpty(Accessor::WebApiControlCode, controlCode).sceneId;
    // A row without a scene has 0 here and leads to the title.
    Global::networkManager().StartupCommonErrorDialog(api, sceneId ? sceneId : SCENES::Title);
}

void OpenFatalErrorDialog(const ApiCore& api) {
    Global::dialogManger().OpenErrorDialogAtReturnToTitle(MessageManager::GetMessage(MsgId::UINetworkErrorTitleCommonFatal),
                                                          MessageManager::GetMessage(MsgId::UINetworkErrorMessageCommonFatal),
                                                          {api.Result(), std::string(api.ApiCode()), api.responseCode}, SCENES::Title);
}

void TellOfNoRoom() {
    // Ids of the dialog's header and its text.
    constexpr int NoRoomHeader = 1204, NoRoom = 1205;
    Global::dialogManger().OpenDialogByMessageId(CommonDialogType::ButtonClose, NoRoomHeader, NoRoom);
}

}  // namespace Orvane
