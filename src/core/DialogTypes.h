// The layouts of the common dialogs and of the error dialog, and the buttons that answer them.
#pragma once

#include "engine/Std.h"

namespace Orvane {

namespace StringUtility {
enum class MaxDigit : uint32_t;
}

enum class DialogButton { Positive, Negative, Link1, Link2 };
using DialogCallback = std::function<void(DialogButton)>;

enum class CommonDialogType {
    Invalid = -1,
    ButtonClose = 0,
    ButtonDecide = 1,
    ButtonDecidePrev = 2,
    ButtonNextPrev = 3,
    ButtonGoneReturn = 3,
    ButtonPurchasePrev = 4,
    ButtonYesNo = 5,
    ButtonChangeClose = 6,
    ButtonOk = 7,
    ButtonOverBoxCapacity = 8,
    ButtonAgeAuthRegister = 9,
    ButtonAgeAuthRegistrate = 10,
    ButtonOfficialWebsiteOrClose = 11,
    ButtonShopPrev = 12,
    ButtonOpenFateBranch = 13,
};

enum class ErrorDialogType {
    Invalid = -1,  // asks for the layout of the reply's control code
    ButtonDecide = 0,
    ButtonNext = 1,
    ButtonReturn = 2,
    ButtonYesNo = 4,
    NetworkError = 5,
    ReturnToTitle = 6,
    ReturnToHome = 7,
    Maintenance = 8,
    ResourceError = 9,
    OfflineError = 10,
    Timeout = 11,
    ButtonClose = 12,
    ReturnToHomeNavi = 13,
    OfflineErrorOnlyRetry = 14,
    ResponseError = 15,
    ButtonOk = 16,
    GoToStore = 17,
};

struct DialogOptions {
    bool useScroll = false;
    bool ignoreRichText = false;  // the body is shown as it stands
    bool needsPress = false;      // "no" takes something, too: the back key answers nothing
};

// What an error dialog adds to its text; nothing for result 0 without a code.
struct DialogErrorCode {
    int result = 0;
    std::string apiCode;
    int64_t httpStatusCode = 0;
};

// What an action consumes: a row of the dialogs that ask for the player's consent.
struct ConfirmationParam {
    enum class Change { None, Ant, AdventQuest, FixedAdventQuest };

    std::string name;
    int64_t possessionNum = 0;
    int64_t consumedNum = 0;
    StringUtility::MaxDigit digitType{};
    std::string consumedText;                // in place of the numbers
    Change changeDialogType = Change::None;  // else it is consumed several times, as the player chooses

    static ConfirmationParam CreateItemConfirmationParam(uint32_t itemId, int64_t consumedNum);
};

}  // namespace Orvane
