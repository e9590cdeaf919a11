/*
 * Keeps a draw in an encrypted file and can ask the server for it again at a later start. `Keep`
 * writes the press, the state of box and step, and the request. `Recall` reads them, checks in the
 * history that the draw took place, sends the request again and puts the state back before the
 * reply is shown. Showing it does not delete the file: that takes `Forget`, which `Recall` calls
 * only when it gives up.
 */
#include "screens/gacha/InterruptedDraw.h"

#include "assets/FileUtility.h"
#include "core/Global.h"
#include "core/Json.h"
#include "engine/Settings.h"
#include "net/Endpoint.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "tables/Gacha.h"

namespace Orvane {

// The same request, whose answer the login has brought already.
struct ApiGachaRecall : ApiCore {
    using Request = ApiGachaExecute::Request;
    using Response = ApiGachaExecute::Response;
    ApiGachaRecall();
    Request request;
    Response* response = nullptr;
};
ENDPOINT(ApiGachaRecall, .path = "/api/gacha/execute", .code = "1103", .keepsAchievements = true, .changesPlayer = false);

namespace InterruptedDraw {
struct Draw {
    GachaPress press;
    int64_t medals = 0;
    int32_t chest = 0, step = 0, lastStep = 0, prizesLeft = 0;  // what it was drawn from, as it stood before
    Text request;
    uint32_t player = 0;
    int64_t sentAt = 0;
    int32_t starts = 0;  // since then
};
}  // namespace InterruptedDraw

RECORD(GachaPress, scheduleId, gachaId, gachaButton, gachaButtons, isBoxGacha, isStepupGacha, boxGachaSetNo);
RECORD(InterruptedDraw::Draw, press, medals, chest, step, lastStep, prizesLeft, request, player, sentAt, starts);

namespace InterruptedDraw {

static std::string GetPath() {
    return FileUtility::EncryptPath("summoning@" + Setting("application_identifier"), FileUtility::persistentDataPath());
}
static void Save(const Draw& draw) { FileUtility::SaveEncryptedFile(JsonMapper::ToJson(draw), GetPath()); }
void Forget() { FileUtility::Delete(GetPath()); }

void Keep(const GachaPress& press, int64_t medals, const std::string& request) {
    const GlobalData& session = GlobalData::Instance();
    Draw draw{.press = press,
              .medals = medals,
              .chest = session.currentBoxNo,
              .step = session.currentBoxStep,
              .lastStep = session.currentBoxStepMax,
              .prizesLeft = session.currentRemainPrize,
              .request = {},
              .player = session.user_data.profile_id,
              .sentAt = WebNetwork::Utility::NowServerDateTime().seconds};
    auto fields = JsonMapper::ToObject<Map<std::string, JsonValue>>(request);
    if (!fields) return;
    // It will be another one, and is nobody's business.
    std::erase_if(*fields, [](const auto& field) { return field.first == "auth_key"; });
    draw.request = JsonMapper::ToJson(*fields);
    // Nobody asks for the chances afterwards.
    auto strip = [](NwoGachaButton& button) { button.ratio_list = button.onechance_ratio_list = {}; };
    strip(draw.press.gachaButton);
    std::ranges::for_each(draw.press.gachaButtons, strip);
    Save(draw);
}

void Recall(Owner owner, Show show, std::function<void()> otherwise) {
    constexpr int32_t MostStarts = 3;  // whatever keeps it from being seen must not keep the player from playing
    const auto file = FileUtility::LoadEncryptedFile(GetPath());
    if (!file) return otherwise();
    auto draw = JsonMapper::ToObject<Draw>(*file);
    auto giveUp = [otherwise] {
        Forget();
        otherwise();
    };
    // An unreadable draw or one of another player is dropped before the start is counted. With the
    // limit of 3, starts 1 to 3 go on and the fourth gives up.
    if (!draw || draw->player != GlobalData::Instance().user_data.profile_id || ++draw->starts > MostStarts) return giveUp();
    // Written back before anything is asked, so that a start which breaks off further on still
    // counts.
    Save(*draw);
    // A request that never arrived must not be paid for now.
    ApiGachaHistory history;
    // The history has to be of the draw's own kind, because its first entry decides below.
    history.request.history_type = draw->press.isBoxGacha ? GACHAENUMERATION::HistoryTypeBox : GACHAENUMERATION::HistoryTypeNormal;
    Global::networkManager().Connect(
        history, owner,
        [=, draw = *draw](ApiGachaHistory& done) {
            const auto& drawn = done.response->replace.history_list;
            ApiGachaRecall recall;
            // Only the first entry is compared, so it has to be the latest. With `sentAt` at 1000,
            // an entry of 990 is from before the draw, and sending the request now would buy a new
            // one. An entry of 1000 or later lets it go out.
            if (drawn.empty() || drawn[0].get_date < draw.sentAt || !recall.SetupRetransmission(draw.request)) return giveUp();
            // When the connection fails, `otherwise` runs without `giveUp`, so the file stays for
            // the next start.
            Global::networkManager().Connect(
                recall, owner,
                [=](ApiGachaRecall& done) {
                    GlobalData& session = GlobalData::Instance();
                    // Put back before `show` runs, so that it finds box and step as they were
                    // before the draw.
                    session.currentBoxNo = draw.chest;
                    session.currentBoxStep = draw.step;
                    session.currentBoxStepMax = draw.lastStep;
                    session.currentRemainPrize = draw.prizesLeft;
                    if (done.Result() != ApiCore::SUCCESS || !show(draw.press, draw.medals, *done.response)) giveUp();
                },
                otherwise);
        },
        otherwise);
}

}  // namespace InterruptedDraw
}  // namespace Orvane
