/*
 * Deals with failures that requests have in common. LeaveToCommonErrorDialog translates a result
 * into a control code and writes it into the reply, while OpenFatalErrorDialog opens a dialog
 * itself, with the result, API code and response code as details.
 */
#include "screens/common/CommonErrors.h"

#include "core/DialogManager.h"
#include "core/Global.h"
#include "core/MsgId.h"
#include "data/MessageManager.h"
#include "net/api/Quest.h"
#include "tables/Scenes.h"
#include "tables/System.h"

namespace Orvane {

void LeaveToCommonErrorDialog(ApiCore& api) {
    constexpr struct {
        int32_t result;
        uint32_t controlCode;
    } ControlCodes[] = {
        {ApiCore::ERROR_HTTP_STATUS, WEBAPICONTROLCODE::ControlCodeNetworkError},
        {ApiCore::ERROR_TIMEOUT, WEBAPICONTROLCODE::ControlCodeTimeoutError},
        {ApiQuestRestart::ERROR_DATE_HAS_BEEN_CHANGED, WEBAPICONTROLCODE::ControlCodeReturnToHomeNavi},
    };
    // Stands for each result that the table lacks, so an unknown failure leads to the title.
    uint32_t controlCode = WEBAPICONTROLCODE::ControlCodeReturnToTitle;
    for (const auto& known : ControlCodes)
        if (known.result == api.Result()) controlCode = known.controlCode;
    // Overwrites whatever control code the reply held before.
    api.Reply().control_code = controlCode;
}

void OpenFatalErrorDialog(const ApiCore& api) {
    Global::dialogManger().OpenErrorDialogAtReturnToTitle(MessageManager::GetMessage(MsgId::UINetworkErrorTitleCommonFatal),
                                                          MessageManager::GetMessage(MsgId::UINetworkErrorMessageCommonFatal),
                                                          {api.Result(), std::string(api.ApiCode()), api.responseCode}, SCENES::Title);
}

}  // namespace Orvane
