// Asks the game's server by hand: each button sends one request, made of fixed values and of what earlier replies brought.
// In their order they are a player's whole life. Every visit creates a player of its own, so that nobody else's things are
// sold or taken apart; the way out leads through the title, which brings the developer's player back.
#include "assets/sound/SoundManager.h"
#include "core/Global.h"
#include "core/Json.h"
#include "core/TransitionController.h"
#include "data/LocalData.h"
#include "debug/Masked.h"
#include "debug/SummoningLines.h"
#include "engine/EnumNames.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/ui/Controls.h"
#include "net/GlobalData.h"
#include "net/NetworkManager.h"
#include "net/Utility.h"
#include "net/api/App.h"
#include "net/api/Character.h"
#include "net/api/Gacha.h"
#include "net/api/Home.h"
#include "net/api/Party.h"
#include "net/api/Quest.h"
#include "net/api/Raid.h"
#include "net/api/Symbol.h"
#include "net/api/User.h"
#include "scenes/NetworkTest.h"
#include "screens/quest/QuestCost.h"
#include "screens/title/WebApiServerInitializer.h"
#include "tables/Quest.h"
#include "tables/Scenes.h"
#include "ui/element/UISceneBase.h"
#include "ui/scenes/SceneScripts.h"

namespace Orvane {

using namespace UIElement::NetworkTest;

namespace {

GlobalData& Session() { return GlobalData::Instance(); }

// Gets a record or stops the request before it is sent: past the end of the list it throws, and
// Press turns that into a line on the screen. The reference points into the list, so don't keep it
// once a reply may replace that list. The message counts from one: index 1 in a list of one symbol
// gives "There is no symbol 2 yet".
template <class T>
const T& Nth(const List<T>& list, size_t index, std::string_view what) {
    if (index < list.size()) return list[index];
    throw std::runtime_error("There is no " + std::string(what) + " " + std::to_string(index + 1) + " yet");
}

// Writes the records as JSON with commas between them and no brackets around them, for reading on
// the screen rather than for parsing as one value. An empty list gives an empty text.
template <class T>
std::string Join(const List<T>& records) {
    std::string text;
    for (const T& record : records) text += (text.empty() ? "" : ",") + JsonMapper::ToJson(record);
    return text;
}
template <class T>
std::string ToText(const Maybe<T>& record) {
    return record.present ? JsonMapper::ToJson(record) : "";
}

// --- The names of results: those of all endpoints, and an endpoint's own, which any of its numbers leads to.

std::string NameOfCommonResult(int32_t result) {
    static constexpr std::pair<int32_t, std::string_view> names[] = {
        {ApiCore::SUCCESS, "SUCCESS"},
        {ApiCore::ERROR_OFFLINE, "ERROR_OFFLINE"},
        {ApiCore::ERROR_HTTP_STATUS, "ERROR_HTTP_STATUS"},
        {ApiCore::ERROR_TIMEOUT, "ERROR_TIMEOUT"},
        {ApiCore::ERROR_VALIDATION, "ERROR_VALIDATION"},
        {ApiCore::ERROR_APPLI_VERSION, "ERROR_APPLI_VERSION"},
        {ApiCore::ERROR_RES_VERSION, "ERROR_RES_VERSION"},
        {ApiCore::ERROR_AUTH, "ERROR_AUTH"},
        {ApiCore::ERROR_BAN, "ERROR_BAN"},
        {ApiCore::ERROR_MAINTENANCE, "ERROR_MAINTENANCE"},
        {ApiCore::ERROR_UNKNOWN, "ERROR_UNKNOWN"},
    };
    // A number that is not in the table is shown as its digits, so an unknown result can still be
    // read in the log.
    const auto found = std::ranges::find(names, result, &std::pair<int32_t, std::string_view>::first);
    return found == std::end(names) ? std::to_string(result) : std::string(found->second);
}

// Looks for the result among the endpoint's own names first and falls back on the common ones. A
// small positive number that both know therefore takes the endpoint's name; zero and negative
// numbers skip that step.
template <class Enum>
std::string NameOfResult(int32_t result) {
    // Reads the names of the values 0 to 15 while compiling, so the enums need no tables of their
    // own. A value without a name leaves an empty entry, which the test below passes over. An own
    // result above 15 needs a longer sequence here, or a line of its own like 3001 and 4001.
    static constexpr auto own = []<int... i>(std::integer_sequence<int, i...>) {
        return std::array{ReadName<Enum(i)>()...};
    }(std::make_integer_sequence<int, 16>());
    if (result > 0 && size_t(result) < own.size() && !own[size_t(result)].empty()) return std::string(own[size_t(result)]);
    if (result == 3001) return "ERROR_DATE_HAS_BEEN_CHANGED";
    if (result == 4001) return "ERROR_RETRANS_KEY";
    return NameOfCommonResult(result);
}

// They don't wait for the game's own. A failure's dialog may be answered when the screen has gone.
struct TestRequests : NetworkManager {};

// For which results the reply's control code is told, too. Some requests add results of their own.
using Results = std::vector<int32_t>;
constexpr auto Timeout = ApiCore::ERROR_TIMEOUT, Validation = ApiCore::ERROR_VALIDATION, Application = ApiCore::ERROR_APPLI_VERSION,
               Resources = ApiCore::ERROR_RES_VERSION, Key = ApiCore::ERROR_AUTH, Unknown = ApiCore::ERROR_UNKNOWN;
// Plain adds Resources to AtStart, SignedIn adds Key to Plain, and Fighting is SignedIn without
// Application and Resources. A result left out of a set still gets its result_code line, but no
// control code.
const Results AtStart{Timeout, Validation, Application, Unknown}, Plain{Timeout, Validation, Application, Resources, Unknown},
    SignedIn{Timeout, Validation, Application, Resources, Key, Unknown}, Fighting{Timeout, Validation, Key, Unknown};

Results With(Results results, std::initializer_list<int32_t> own) {
    results.insert(results.end(), own);
    return results;
}

}  // namespace

// A press runs one of the Connect methods, which fills a request from the session and gives it to
// Send. Send hands it to networkManager, which OnUpdate keeps going; when the reply is there, its
// result is logged, and on success a short function may show what it brought. So the requests
// depend on each other through the session, apart from the summoning offers and the chat account,
// which are kept in this class.
class NetworkTestSceneScript : public UISceneBase {
protected:
    void OnInitialize() override;
    void OnUpdate() override { networkManager.Update(); }
    // Wherever it leads, it leads by the title: the game's memory holds another player's things.
    void OnOutEventPre() override {
        // The exchange gives the old value, so the first call goes to the title and later ones do
        // nothing; without it, leaving could start the change of scene a second time.
        if (!std::exchange(isLeaving, true)) ReturnToHome();
    }
    void OnRelease() override { networkManager.Dispose(); }

private:
    using Screen = NetworkTestSceneScript;

    void AddServerLogText(const std::string& line);
    void ShowServerLog();
    void AddAll(const std::vector<std::string>& lines) {
        std::ranges::for_each(lines, [this](const std::string& line) { AddServerLogText(line); });
    }

    // `AnyOwn`: one of the endpoint's own results, if it has some.
    template <auto AnyOwn = ApiCore::SUCCESS, class Api>
    void Send(const Api& api, Results toldWithControlCode, std::type_identity_t<std::function<void(Api& done)>> tell = {}) {
        // The set and the function are captured by value, because the caller's temporaries may be
        // gone when the reply comes. The type of `tell` takes no part in the deduction, so a plain
        // lambda can be passed and Api comes from the first argument alone.
        networkManager.Connect(api, this, [=, this](Api& done) {
            const int32_t result = done.Result();
            // AnyOwn serves for its type only: whichever of the endpoint's values is given,
            // NameOfResult reads the names of the whole enum.
            AddServerLogText("result_code : " + NameOfResult<decltype(AnyOwn)>(result));
            // A result in the set gets its control code and nothing else. SUCCESS must therefore
            // stay out of the sets, or `tell` would not be called. A failure that is not in the
            // set ends with the line above.
            if (std::ranges::count(toldWithControlCode, result))
                AddServerLogText("control_code" + std::to_string(done.Reply().control_code));
            else if (result == ApiCore::SUCCESS && tell) tell(done);
        });
    }
    void Press(void (Screen::*send)());

    void ConnectAppInit();
    void ConnectUserCreate();
    void ConnectUserPrelogin();
    void ConnectUserLogin();
    void ConnectUserLending();
    void ConnectUserSetskyledge();
    void ConnectQuestStart();
    void ConnectQuestBattledata();
    void ConnectQuestRetire();
    void ConnectQuestFinish();
    void ConnectQuestRead();
    void ConnectPartySet();
    void ConnectCharacterLevelup();
    void ConnectCharacterPotentialup();
    void ConnectCharacterAbilityup();
    void ConnectCharacterRarelityup();
    void ConnectCharacterGoodbye();
    void ConnectCharacterChangelock();
    void ConnectCharacterAlreadyRead();
    void ConnectRaidGetEventInfo();
    void ConnectRaidCreateMorva();
    void ConnectRaidBattleStart();
    void ConnectRaidBattleFinish();
    void ConnectRaidMorvaRescue();
    void ConnectHomeNotice();
    void ConnectGachaTutorial();
    void ConnectGachaCatalog();
    void ConnectGachaExecute();
    void ConnectSymbolCreate();
    void ConnectSymbolBuild();
    void ConnectSymbolDisassembly();
    void ConnectSymbolLock();
    void ConnectSymbolSale();
    void ConnectAll();
    void ReturnToHome();

    static constexpr size_t SERVER_LOG_DISPLAY_NUM = 30;
    std::deque<std::string> serverLogTextList;
    // A singleton apart from the game's own manager, so this script has to update it. It outlasts
    // the script while its callbacks point to the script, which is why OnRelease disposes of it.
    NetworkManager& networkManager = Singleton<TestRequests>::Instance();
    // What the last catalogue offered. ConnectGachaExecute draws from it, so that request is not
    // sent until ConnectGachaCatalog has brought something.
    List<NwoGachaParam> temp_gacha_list;
    std::string chatUser, chatPassword;  // the developer's
    bool isLeaving = false;
};
SCENE_SCRIPT(NetworkTestSceneScript);

// Makes the session forget the developer's player before the first button can be pressed. With no
// uuid, the creation makes a new one; with the lists gone, requests that need a character, party,
// quest or symbol are not sent, instead of naming things of the former player.
void NetworkTestSceneScript::OnInitialize() {
    SoundManager::Instance().StopBGM();
    GlobalData& session = Session();
    chatUser = session.skyledge_user;
    chatPassword = session.skyledge_passward;
    session.uuid.clear();
    session.token_key.clear();
    session.session_key.clear();
    session.auth_key = nullptr;
    session.battle_id = 0;
    session.char_list = nullptr;
    session.symbol_list = nullptr;
    session.party_list = nullptr;
    session.quest_list = nullptr;
    session.quest_wave = nullptr;
    session.normal_morva_list = nullptr;

    // A new request needs a line here as well as its method. ConnectQuestRead has no button and is
    // reached through ConnectAll.
    static constexpr std::pair<uint64_t, void (Screen::*)()> buttons[] = {
        {Btn_RequestsContent_connectAppInitBtn, &Screen::ConnectAppInit},
        {Btn_RequestsContent_connectUserCreateBtn, &Screen::ConnectUserCreate},
        {Btn_RequestsContent_connectUserPreloginBtn, &Screen::ConnectUserPrelogin},
        {Btn_RequestsContent_connectUserLoginBtn, &Screen::ConnectUserLogin},
        {Btn_RequestsContent_connectUserLendingBtn, &Screen::ConnectUserLending},
        {Btn_RequestsContent_connectUserSetskyledgeBtn, &Screen::ConnectUserSetskyledge},
        {Btn_RequestsContent_connectQuestStart, &Screen::ConnectQuestStart},
        {Btn_RequestsContent_connectQuestBattledata, &Screen::ConnectQuestBattledata},
        {Btn_RequestsContent_connectQuestRetire, &Screen::ConnectQuestRetire},
        {Btn_RequestsContent_connectQuestFinish, &Screen::ConnectQuestFinish},
        {Btn_RequestsContent_connectPaartySet, &Screen::ConnectPartySet},
        {Btn_RequestsContent_connectCharacterLevelupBtn, &Screen::ConnectCharacterLevelup},
        {Btn_RequestsContent_connectCharacterPotentialupBtn, &Screen::ConnectCharacterPotentialup},
        {Btn_RequestsContent_connectCharacterAbilityupBtn, &Screen::ConnectCharacterAbilityup},
        {Btn_RequestsContent_connectCharacterRarelityupBtn, &Screen::ConnectCharacterRarelityup},
        {Btn_RequestsContent_connectCharacterGoodbyeBtn, &Screen::ConnectCharacterGoodbye},
        {Btn_RequestsContent_connectCharacterChangelockBtn, &Screen::ConnectCharacterChangelock},
        {Btn_RequestsContent_connectCharacterAlreadyreadBtn, &Screen::ConnectCharacterAlreadyRead},
        {Btn_RequestsContent_connectRaidGetEventInfoBtn, &Screen::ConnectRaidGetEventInfo},
        {Btn_RequestsContent_connectRaidCreateMorvaBtn, &Screen::ConnectRaidCreateMorva},
        {Btn_RequestsContent_connectRaidBattleStartBtn, &Screen::ConnectRaidBattleStart},
        {Btn_RequestsContent_connectRaidBattleFinishBtn, &Screen::ConnectRaidBattleFinish},
        {Btn_RequestsContent_connectRaidMorvaRescueBtn, &Screen::ConnectRaidMorvaRescue},
        {Btn_RequestsContent_connectHomeNoticeBtn, &Screen::ConnectHomeNotice},
        {Btn_RequestsContent_connectGachaTutorialBtn, &Screen::ConnectGachaTutorial},
        {Btn_RequestsContent_connectGachaCatalogBtn, &Screen::ConnectGachaCatalog},
        {Btn_RequestsContent_connectGachaExecuteBtn, &Screen::ConnectGachaExecute},
        {Btn_RequestsContent_connectSymbolCreateBtn, &Screen::ConnectSymbolCreate},
        {Btn_RequestsContent_connectSymbolBuildBtn, &Screen::ConnectSymbolBuild},
        {Btn_RequestsContent_connectSymbolDisassemblyBtn, &Screen::ConnectSymbolDisassembly},
        {Btn_RequestsContent_connectSymbolLockBtn, &Screen::ConnectSymbolLock},
        {Btn_RequestsContent_connectSymbolSaleBtn, &Screen::ConnectSymbolSale},
        {Btn_Menu_connectAllBtn, &Screen::ConnectAll},
    };
    for (const auto& [button, send] : buttons) OnClick(button, [this, send] { Press(send); });
    OnClick(Btn_Menu_ReturnToHome, [this] { ReturnToHome(); });
}

// What it needs may not have come yet: then nothing is sent.
void NetworkTestSceneScript::Press(void (Screen::*send)()) {
    // Covers the making and the handing over of the request. What runs for a reply after this
    // method has returned is not caught here.
    try {
        (this->*send)();
    } catch (const std::exception& error) {
        LogError(error.what());
        AddServerLogText(std::string("Not sent: ") + error.what());
    }
}

void NetworkTestSceneScript::AddServerLogText(const std::string& line) {
    LogInfo(line);
    serverLogTextList.push_back(line);
    ShowServerLog();
}

void NetworkTestSceneScript::ShowServerLog() {
    constexpr size_t Longest = 400;  // of a line on the screen, in bytes; the log has all of it
    while (serverLogTextList.size() > SERVER_LOG_DISPLAY_NUM) serverLogTextList.pop_front();
    std::string text;
    for (const std::string& line : serverLogTextList) {
        // Cuts at a byte count, then steps back while the first byte left out is the middle of a
        // UTF-8 letter. With a three-byte letter at bytes 399 to 401, `end` goes from 400 to 399,
        // and the letter is left out whole instead of leaving a broken piece. The limit is applied
        // before tabs become four spaces, so the shown line can be longer than 400.
        size_t end = std::min(line.size(), Longest);
        while (end < line.size() && (uint8_t(line[end]) & 0xC0) == 0x80) --end;  // between two letters
        for (char letter : std::string_view(line).substr(0, end)) letter == '\t' ? text += "    " : text += letter;
        text += end < line.size() ? "…\n" : "\n";
    }
    GetElement(Txt_Viewport_serverLogText).SetText(text);
    // Set anew with each added line, whatever place the reader had scrolled to. Without a
    // ScrollRect the text is still shown.
    if (auto* scroll = GetElement(ScrRect_Log_LogScroll).GetComponent<ScrollRect>()) scroll->SetNormalizedPosition({0, 0});
}

// --- The account

void NetworkTestSceneScript::ConnectAppInit() {
    Send(ApiAppInit(), AtStart, [this](ApiAppInit& done) {
        // Has to come first: the lines below are read from the session and show what it holds once
        // the reply has been applied.
        WebApiServerInitializer::Apply(done);
        AddAll({"url:" + Session().url, "res_url:" + Session().res_url, "res_version:" + Session().res_version()});
    });
}

void NetworkTestSceneScript::ConnectUserCreate() {
    // A uuid that is there is used again, be it from an earlier press or from
    // ConnectGachaTutorial, so both requests speak of the same player. It stays even if the
    // creation fails.
    if (Session().uuid.empty()) Session().uuid = MakeGuid();
    ApiUserCreate api;
    api.request.uuid = Session().uuid;
    api.request.name = "NetTest";
    api.request.month = api.request.day = 1;
    Send<ApiUserCreate::ERROR_NGWORD>(api, Plain, [this](ApiUserCreate&) {
        // The new player gets the chat account that OnInitialize kept aside, in place of whatever
        // the session has after the creation.
        Session().skyledge_user = chatUser;
        Session().skyledge_passward = chatPassword;
        AddServerLogText("token_key:" + Masked(Session().token_key));
    });
}

void NetworkTestSceneScript::ConnectUserPrelogin() {
    ApiUserPrelogin api;
    api.request.uuid = Session().uuid;
    Send<ApiUserPrelogin::ERROR_ALREADY_TAKEN_OVER>(api, SignedIn, [this](ApiUserPrelogin&) {
        GlobalData& session = Session();
        AddServerLogText("session_key:" + Masked(session.session_key));
        // Made from the session_key of this reply and the token_key, so a user has to be created
        // first. The session already holds the reply when this runs, which is why the argument is
        // not used.
        session.auth_key = WebNetwork::Utility::GetAuthKey(session.session_key, session.token_key);
        AddServerLogText("auth_key:" + Masked(session.auth_key));
    });
}

// Nothing is filled in here, but the reply brings the lists of characters, parties and quests on
// which later requests draw.
void NetworkTestSceneScript::ConnectUserLogin() {
    Send(ApiUserLogin(), SignedIn, [this](ApiUserLogin&) {
        const GlobalData& session = Session();
        AddAll({"user_data:" + ToText(session.user_data), "char_list:" + Join(session.char_list), "party_list:" + Join(session.party_list),
                "quest_list:" + Join(session.quest_list), "lend_char:" + ToText(session.lend_character_set)});
    });
}

void NetworkTestSceneScript::ConnectUserLending() {
    ApiUserLending api;
    NwoLendCharacterSet lent;
    // The five places named here get an empty record first; `all` alone then gets a character.
    lent.fire = lent.water = lent.air = lent.earth = lent.all = NwoLendCharacter();
    // The inner call finds the party and the outer one its first member on the chaos side;
    // whichever is lacking is named in the message.
    lent.all.user_character_id = uint32_t(Nth(Nth(Session().party_list, 0, "party").chaos, 0, "member of Chaos").user_character_id);
    api.request.update_lend_character_set = lent;
    Send<ApiUserLending::ERROR_DATE_HAS_BEEN_CHANGED>(
        api, SignedIn, [this](ApiUserLending&) { AddServerLogText("lend_char:" + ToText(Session().lend_character_set)); });
}

void NetworkTestSceneScript::ConnectUserSetskyledge() {
    ApiUserSetskyledge api;
    api.request.skyledge_uuid = Session().skyledge_uuid;
    Send(api, Plain);
}

void NetworkTestSceneScript::ConnectHomeNotice() {
    Send<ApiHomeNotice::ERROR_DATE_HAS_BEEN_CHANGED>(ApiHomeNotice(), SignedIn, [this](ApiHomeNotice& done) {
        const NwoRaidNotice& raid = done.response->replace.raid;
        AddAll({"raid.rescue_count : " + std::to_string(raid.rescue_count),
                "raid.flg_creator_result : " + std::to_string(raid.flg_creator_result),
                "raid.entrant_result_count : " + std::to_string(raid.entrant_result_count)});
    });
}

// Moves the first three of each side round.
void NetworkTestSceneScript::ConnectPartySet() {
    // Called for its test alone. Its result is constant, and the next line needs a party that can
    // be changed.
    std::ignore = Nth(Session().party_list, 0, "party");
    NwoParty& party = Session().party_list[0];
    // Both sides must have four members before anything is changed: `moved` writes into the
    // session, so a throw between the two sides would leave only one of them renumbered.
    for (const auto* side : {&party.law, &party.chaos}) std::ignore = Nth(*side, 3, "member");
    // Numbers the members by their new places, then lists them in that order: A, B, C, D become B
    // with 1, C with 2, A with 3, and D with the number it had. The numbers are written into the
    // session's own members, while the new order is in the returned list alone.
    auto moved = [](List<NwoPartyMember>& side) {
        int32_t number = 0;
        for (size_t place : {1, 2, 0}) side[place].number = ++number;
        return List<NwoPartyMember>{side[1], side[2], side[0], side[3]};
    };
    ApiPartySet api;
    api.request.party_no = party.party_number;
    api.request.side_priority = party.side_priority;
    api.request.update_party_info.present = true;
    api.request.update_party_info.law = moved(party.law);
    api.request.update_party_info.chaos = moved(party.chaos);
    Send<ApiPartySet::ERROR_NGWORD>(api, SignedIn, [this](ApiPartySet&) { AddServerLogText("party_list:" + Join(Session().party_list)); });
}

// --- Quests

void NetworkTestSceneScript::ConnectQuestStart() {
    ApiQuestStart api;
    const List<NwoQuestInfo>& quests = Session().quest_list;
    const auto isOpen = [](const NwoQuestInfo& quest) {
        return quest.state == QUESTENUMERATION::StatusNew || quest.state == QUESTENUMERATION::StatusNotClear;
    };
    const auto open = std::ranges::find_if(quests, isOpen);  // those that are done may not come again
    // For a quest that is done followed by a new one, the new one is taken. With no open quest the
    // first of the list is tried, and with an empty list Nth stops the request.
    api.request.quest_id = open != quests.end() ? open->quest_id : Nth(quests, 0, "quest").quest_id;
    api.request.use_stamina = int32_t(QuestUtility::GetQuestCostStamina(uint32_t(api.request.quest_id)));
    const NwoParty& party = Nth(Session().party_list, 0, "party");
    api.request.party_no = party.party_number;
    api.request.start_side_priority = party.side_priority;
    // The battle_id shown here is what ConnectQuestBattledata, ConnectQuestRetire and
    // ConnectQuestFinish send.
    Send<ApiQuestStart::ERROR_QUEST_START>(
        api, Fighting, [this](ApiQuestStart&) { AddServerLogText("battle_id:" + std::to_string(Session().battle_id)); });
}

void NetworkTestSceneScript::ConnectQuestBattledata() {
    ApiQuestBattledata api;
    // OnInitialize sets it to 0, and without a started quest the request goes out with that.
    api.request.battle_id = int32_t(Session().battle_id);
    Send<ApiQuestBattledata::ERROR_BATTLE_ID>(api, SignedIn, [this](ApiQuestBattledata&) {
        const GlobalData& session = Session();
        AddAll({"battle_id:" + std::to_string(session.battle_id), "quest_wave:" + Join(session.quest_wave),
                "battle_member:" + ToText(session.battle_member)});
    });
}

void NetworkTestSceneScript::ConnectQuestRetire() {
    ApiQuestRetire api;
    api.request.battle_id = Session().battle_id;
    Send(api, Fighting, [this](ApiQuestRetire&) { AddServerLogText("quest_list:" + Join(Session().quest_list)); });
}

void NetworkTestSceneScript::ConnectQuestFinish() {
    // The battle_id alone would not do: the enemies to report come from the waves, which
    // ConnectQuestBattledata brings. `present` tells waves that never came from a list of none.
    if (!Session().quest_wave.present) throw std::runtime_error("There is no quest's battle yet");
    ApiQuestFinish api;
    api.request.battle_id = Session().battle_id;
    // Marked by hand, so that waves without enemies give an empty list and not an absent one.
    api.request.enemy_destroy_list.present = true;
    // No battle is fought: every enemy in the waves is reported as destroyed.
    for (const NwoQuestWave& wave : Session().quest_wave)
        for (const NwoQuestEnemy& enemy : wave.enemy_list)
            api.request.enemy_destroy_list.push_back({.enemy_uid = int32_t(enemy.enemy_uid)});
    Send<ApiQuestFinish::ERROR_ALREADY_FINISHED>(api, Fighting,
                                                 [this](ApiQuestFinish&) { AddServerLogText("quest_list:" + Join(Session().quest_list)); });
}

void NetworkTestSceneScript::ConnectQuestRead() {
    using Api = ApiQuestRead;
    // The template argument gives the names of the results, while With adds the control code for
    // these two; the one does not bring the other.
    Send<Api::ERROR_QUEST_STORY>(Api(), With(Fighting, {Api::ERROR_QUEST_STORY, Api::ERROR_QUEST_RELEASE}),
                                 [this](Api&) { AddServerLogText("quest_list:" + Join(Session().quest_list)); });
}

// --- Raids

void NetworkTestSceneScript::ConnectRaidGetEventInfo() {
    Send<ApiRaidGeteventinfo::ERROR_OUT_OF_TERM_EVENT>(ApiRaidGeteventinfo(), SignedIn, [this](ApiRaidGeteventinfo&) {
        const GlobalData& session = Session();
        const NwoRaidEventInfo& event = session.raid_event_info;
        const NwoRaidRankingInfo& ranking = session.raid_ranking_info;
        AddAll({"raid_event_info.event_id : " + std::to_string(event.event_id), "raid_event_info.state : " + std::to_string(event.state),
                "raid_event_info.end_date : " + std::to_string(event.end_date), "normal_morva_list : " + Join(session.normal_morva_list),
                "rescue_morva_list : " + Join(session.rescue_morva_list), "ranking_info.raid_rank : " + std::to_string(ranking.raid_rank),
                "ranking_info.score_point : " + std::to_string(ranking.score_point)});
    });
}

void NetworkTestSceneScript::ConnectRaidCreateMorva() {
    const List<NwoCharacter>& characters = Session().char_list;
    // Asks for the eighth character, which stands for all eight, because the list is read without
    // a test below.
    std::ignore = Nth(characters, 7, "character");
    ApiRaidCreatemorva api;
    api.request.main_core_user_character_id = characters[0].id;
    // Characters 0 to 3 go to the law side and 4 to 7 to the chaos side. Character 0 is in the law
    // list as well as being the main core.
    for (size_t i = 0; i < 8; ++i)
        (i < 4 ? api.request.law_core_user_character_id_list : api.request.chaos_core_user_character_id_list).push_back(characters[i].id);
    Send<ApiRaidCreatemorva::ERROR_OUT_OF_TERM_EVENT>(api, SignedIn, [this](ApiRaidCreatemorva&) {
        AddServerLogText("transform_morva_data : " + ToText(Session().transform_morva_data));
    });
}

void NetworkTestSceneScript::ConnectRaidBattleStart() {
    ApiRaidBattlestart api;
    // Taken from the list that ConnectRaidGetEventInfo shows; with no Morva in it the request
    // stops here.
    api.request.morva_id = Nth(Session().normal_morva_list, 0, "Morva").morva_id;
    api.request.attack_type = 1;
    const NwoParty& party = Nth(Session().party_list, 0, "party");
    api.request.party_no = party.party_number;
    api.request.start_side_priority = party.side_priority;
    Send<ApiRaidBattlestart::ERROR_OUT_OF_TERM_EVENT>(api, Fighting, [this](ApiRaidBattlestart&) {
        const NwoUser& user = Session().user_data;
        AddAll({"battle_morva_data : " + ToText(Session().battle_morva_data), "raid_stamina : " + std::to_string(user.raid_stamina),
                "raid_stamina_last_heal_time : " + std::to_string(user.raid_stamina_last_change_time)});
    });
}

void NetworkTestSceneScript::ConnectRaidBattleFinish() {
    ApiRaidBattlefinish api;
    api.request.result_type = 2;
    // The total below is the sum of these three, 3 times 10000, so change them together.
    api.request.main_core_damage = api.request.sub_law_core_damage = api.request.sub_chaos_core_damage = 10000;
    api.request.damage_total = 30000;
    api.request.elapsed_turn_count = 10;
    api.request.law_party_defeated_num = api.request.chaos_party_defeated_num = 4;
    Send<ApiRaidBattlefinish::ERROR_OUT_OF_TERM_EVENT>(
        api, Fighting, [this](ApiRaidBattlefinish&) { AddServerLogText("reward_list : " + Join(Session().reward_list)); });
}

void NetworkTestSceneScript::ConnectRaidMorvaRescue() {
    using Api = ApiRaidMorvarescue;
    Api api;
    // The inner braces matter: plain empty braces would call the default constructor, while an
    // initializer list of nothing makes a list that was given zero ids.
    api.request.target_data_list.push_back({.rescue_type = 2, .target_id_list = List<uint32_t>{std::initializer_list<uint32_t>{}}});
    Send<Api::ERROR_OUT_OF_TERM_EVENT>(
        api, With(SignedIn, {Api::ERROR_OUT_OF_TERM_EVENT, Api::ERROR_ALREADY_MORVA_DEFEATED, Api::ERROR_RESCUE_COUNT_UPPER_LIMIT}));
}

// --- Summonings

void NetworkTestSceneScript::ConnectGachaTutorial() {
    // Takes or makes the same uuid as ConnectUserCreate, so it can be pressed before the creation
    // as well as after it.
    if (Session().uuid.empty()) Session().uuid = MakeGuid();
    ApiGachaTutorial api;
    api.request.uuid = Session().uuid;
    Send(api, Plain, [this](ApiGachaTutorial& done) {
        const auto& reply = done.response->replace;
        // Here the drawn characters and symbols are in `replace`; ConnectGachaExecute finds them
        // in `insert`.
        AddAll(SummoningLines::ListDraws(reply.gacha_result_list, reply.character_list, reply.symbol_list));
    });
}

void NetworkTestSceneScript::ConnectGachaCatalog() {
    Send<ApiGachaCatalog::ERROR_DATE_HAS_BEEN_CHANGED>(ApiGachaCatalog(), Plain, [this](ApiGachaCatalog& done) {
        temp_gacha_list = done.response->replace.gacha_list;
        AddAll(SummoningLines::ListOffers(temp_gacha_list));
    });
}

void NetworkTestSceneScript::ConnectGachaExecute() {
    // An empty list goes to Nth with index 0, which throws; otherwise the upper limit would be -1.
    // For a list of three the limits are 0 and 2.
    auto any = []<class T>(const List<T>& list, std::string_view what) -> const T& {
        return Nth(list, list.empty() ? 0 : size_t(RandomBetween(0, int64_t(list.size()) - 1)), what);
    };
    const NwoGachaParam& offer = any(temp_gacha_list, "summoning");
    const NwoGachaButton& button = any(offer.button_list, "button");
    // Written before sending, so the chosen offer and button can be read even when the request
    // fails.
    AddServerLogText("[ガチャ実行]:[" + offer.name + "][" + button.name + "]");
    ApiGachaExecute api;
    api.request.schedule_id = offer.schedule_id;
    api.request.gacha_id = offer.gacha_id;
    api.request.gacha_button_id = button.gacha_button_id;
    Send<ApiGachaExecute::ERROR_OUT_OF_TRIM>(api, Plain, [this](ApiGachaExecute& done) {
        const auto& insert = done.response->insert;
        AddAll(SummoningLines::ListDraws(done.response->replace.gacha_result_list, insert.character_list, insert.symbol_list));
    });
}

// --- Symbols

void NetworkTestSceneScript::ConnectSymbolCreate() {
    using Api = ApiSymbolCreate;
    Api api;
    api.request.symbol_id = 200000001;
    Send<Api::ERROR_OUTSIDE_CREATION_PERIOD>(
        api, With(Plain, {Api::ERROR_OUTSIDE_CREATION_PERIOD, Api::ERROR_SHORTAGE_OF_SULMET, Api::ERROR_SHORTAGE_OF_FRAGMENT}));
}

void NetworkTestSceneScript::ConnectSymbolBuild() {
    using Api = ApiSymbolBuild;
    Api api;
    // ConnectSymbolDisassembly and ConnectSymbolLock also take the first symbol, so the order of
    // pressing decides what they meet.
    api.request.user_symbol_id = Nth(Session().symbol_list, 0, "symbol").user_symbol_id;
    api.request.is_overwrite_bonus = true;
    Send<Api::ERROR_SHORTAGE_OF_SULMET>(api, With(Plain, {Api::ERROR_SHORTAGE_OF_SULMET, Api::ERROR_SHORTAGE_OF_FRAGMENT}));
}

void NetworkTestSceneScript::ConnectSymbolDisassembly() {
    using Api = ApiSymbolDisassembly;
    Api api;
    api.request.user_symbol_id_list = {Nth(Session().symbol_list, 0, "symbol").user_symbol_id};
    Send<Api::ERROR_FORBID_DISASSEMBLY>(api, With(Plain, {Api::ERROR_FORBID_DISASSEMBLY, Api::ERROR_EQUIPMENT_PARTY}));
}

void NetworkTestSceneScript::ConnectSymbolLock() {
    ApiSymbolLock api;
    api.request.user_symbol_id = Nth(Session().symbol_list, 0, "symbol").user_symbol_id;
    api.request.is_lock = true;
    Send(api, Plain);
}

void NetworkTestSceneScript::ConnectSymbolSale() {
    using Api = ApiSymbolSale;
    Api api;
    // The second symbol, because the first is the one that ConnectSymbolDisassembly names; in
    // ConnectAll both requests can be made from the same list. With a single symbol nothing is
    // sent.
    api.request.user_symbol_id_list = {Nth(Session().symbol_list, 1, "symbol").user_symbol_id};
    Send<Api::ERROR_FORBID_SALE>(api, With(Plain, {Api::ERROR_FORBID_SALE}));
}

// --- Characters

void NetworkTestSceneScript::ConnectCharacterLevelup() {
    ApiCharacterLevelup api;
    api.request.target_user_character_id = Nth(Session().char_list, 0, "character").id;
    // Ten of the first item and one of the second. Both pairs must have the same type, or the list
    // in braces could not be formed.
    for (const auto& [item, num] : {std::pair(700000200, 10), std::pair(700000201, 1)}) {
        NwoItem& used = api.request.use_item_list.emplace_back();
        used.item_id = uint32_t(item);
        used.num = num;
    }
    Send(api, Plain);
}

// With the first two who are of one kind.
void NetworkTestSceneScript::ConnectCharacterPotentialup() {
    ApiCharacterPotentialup api;
    // From a kind of character to the id of the first one seen of it.
    std::map<int64_t, int32_t> first;
    for (const NwoCharacter& character : Session().char_list) {
        // An existing entry is left alone, so a second character of the same kind finds the first.
        // For char_id 5, 7, 5 with id 1, 2, 3 the third step sends 1 as the target and 3 as the
        // material.
        const auto [same, isNew] = first.try_emplace(character.char_id, character.id);
        if (isNew) continue;
        api.request.target_user_character_id = same->second;
        api.request.material_user_character_id = character.id;
        return Send(api, Plain);
    }
    throw std::runtime_error("There are no two characters of one kind");
}

void NetworkTestSceneScript::ConnectCharacterAbilityup() {
    ApiCharacterAbilityup api;
    api.request.target_user_character_id = Nth(Session().char_list, 0, "character").id;
    Send(api, Plain);
}

void NetworkTestSceneScript::ConnectCharacterRarelityup() {
    if (!Session().char_list.present) throw std::runtime_error("There are no characters yet");
    ApiCharacterRarelityup api;
    // The loop goes on after a match, so of several characters at level 60 the last in the list is
    // sent.
    for (const NwoCharacter& character : Session().char_list)
        if (character.level == 60) api.request.target_user_character_id = character.id;
    Send(api, Plain);
}

void NetworkTestSceneScript::ConnectCharacterGoodbye() {
    ApiCharacterGoodbye api;
    api.request.target_user_character_id_list = {Nth(Session().char_list, 0, "character").id};
    Send<ApiCharacterGoodbye::ERROR_FAVORITE>(api, Plain);
}

void NetworkTestSceneScript::ConnectCharacterChangelock() {
    ApiCharacterChangelock api;
    // Only the character is named, and no wanted state; ConnectSymbolLock sends is_lock as well.
    api.request.target_user_character_id = Nth(Session().char_list, 0, "character").id;
    Send(api, Plain);
}

void NetworkTestSceneScript::ConnectCharacterAlreadyRead() {
    if (!Session().char_list.present) throw std::runtime_error("There are no characters yet");
    ApiCharacterAlreadyread api;
    // Marked before the loop, so that a player without new characters sends an empty list and not
    // an absent one.
    api.request.target_user_character_ids.present = true;
    for (const NwoCharacter& character : Session().char_list)
        if (character.is_new) api.request.target_user_character_ids.push_back(character.id);
    Send(api, Plain);
}

// --- All of it

// Each is made of what is known now, so a new player's life takes a few presses.
void NetworkTestSceneScript::ConnectAll() {
    // The order follows what the requests need: the login before the party, the battle data before
    // the end of the battle, and a second start so that there is a battle to retire from. No reply
    // is waited for. On a first press the requests up to ConnectHomeNotice are sent; while the
    // login is unanswered, ConnectUserLending finds no party and throws. Press logs that, and the
    // rest of the list is left for a later press.
    for (auto send : {&Screen::ConnectAppInit,         &Screen::ConnectUserCreate,       &Screen::ConnectUserPrelogin,
                      &Screen::ConnectUserLogin,       &Screen::ConnectHomeNotice,       &Screen::ConnectUserLending,
                      &Screen::ConnectPartySet,        &Screen::ConnectQuestStart,       &Screen::ConnectQuestBattledata,
                      &Screen::ConnectQuestFinish,     &Screen::ConnectQuestStart,       &Screen::ConnectQuestRetire,
                      &Screen::ConnectQuestRead,       &Screen::ConnectRaidGetEventInfo, &Screen::ConnectRaidCreateMorva,
                      &Screen::ConnectRaidBattleStart, &Screen::ConnectRaidBattleFinish, &Screen::ConnectRaidMorvaRescue,
                      &Screen::ConnectSymbolCreate,    &Screen::ConnectSymbolBuild,      &Screen::ConnectSymbolDisassembly,
                      &Screen::ConnectSymbolLock,      &Screen::ConnectSymbolSale,       &Screen::ConnectGachaCatalog})
        (this->*send)();
}

void NetworkTestSceneScript::ReturnToHome() { Global::transitionController().ResetScene(SCENES::Title); }

}  // namespace Orvane
