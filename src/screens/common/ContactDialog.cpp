#include "screens/common/ContactDialog.h"

#include "core/Global.h"
#include "data/GeneralUtility.h"
#include "engine/UrlText.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/api/App.h"

namespace Orvane {

// The support knows an account by a session of its own. It stands in the address: nothing may read that one.
void ContactDialog::OpenContactDialog() {
    const std::string page = GlobalData::Instance().weburl_inquiry + "?ref=inquiry";
    if (GlobalData::Instance().uuid.empty()) return GeneralUtility::OpenBrowser(page);
    ApiAppGetsessionid api;
    api.request.uuid = GlobalData::Instance().uuid;
    Global::networkManager().Connect(api, Owner::Nobody(), [page](ApiAppGetsessionid& done) {
        if (done.Result() == ApiCore::SUCCESS && done.response->replace.present) {
            GeneralUtility::OpenBrowser(page, "&session=" + EscapeUrl(done.response->replace.session_id));
        } else if (done.Result() == ApiCore::ERROR_MAINTENANCE) {
            const std::string notice(done.GetOptionMessages(3));
            GeneralUtility::OpenBrowser(notice.empty() ? page : notice);
        }
    });
}

}  // namespace Orvane
