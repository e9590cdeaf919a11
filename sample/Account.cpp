// Players and their accounts: from the first start to the move to another device.
#include "engine/Random.h"
#include "net/Utility.h"
#include "net/api/App.h"
#include "net/api/PushNotice.h"
#include "net/api/Takeover.h"
#include "sample/Game.h"
#include "sample/People.h"
#include "sample/Quests.h"
#include "sample/Tables.h"
#include "tables/Ant.h"
#include "tables/Item.h"
#include "tables/System.h"

namespace Orvane::Sample {

// What new players start from. AddPlayer copies one of the two states, so what happens to a player
// later leaves these as they are; FormFullParties reads the veterans in order, and their place
// decides party and side.
struct Beginnings {
    ApiUserLogin::Replace newcomer, player;  // new ones, and settled ones
    std::vector<Person::Unit> veterans;      // of two parties
};
// Kept for each player through lastMove. The move sets it, the next ApiUserPrelogin clears it, and
// in between ApiTakeoverpasswordCheck lets the same device ask again.
struct Move {
    bool isUnfinished = false;  // the new device has not logged in yet, and may ask again
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::Beginnings, newcomer, player, veterans);
RECORD(Sample::Move, isUnfinished);
}  // namespace Orvane

namespace Orvane::Sample {

static const Part<Move> lastMove("move");

// The second one, which is smaller, stands ready to defend: nobody can do both.
static void FormFullParties(Player& player) {
    ApiUserLogin::Replace& state = player.state;
    // Read before the list is cleared: the first veteran takes over this char_id, so the hero
    // stays the player's own.
    const int32_t hero = state.char_list.at(0).char_id;
    state.char_list.clear();
    state.symbol_list.clear();
    for (NwoParty& party : state.party_list)
        for (List<NwoPartyMember>* side : {&party.law, &party.chaos}) side->clear();
    Gains unseen;
    // Gives one symbol, sets the level that MakeSymbol finds for an owner of this level, and
    // returns its id. It relies on Give putting the new symbol last in the list.
    auto arm = [&](uint32_t symbol, int32_t ownerLevel) {
        player.Give(symbol, 1, unseen);
        state.symbol_list.back().level = MakeSymbol(symbol, ownerLevel).level;
        return state.symbol_list.back().user_symbol_id;
    };
    size_t place = 0;
    for (const Person::Unit& source : World<Beginnings>().veterans) {
        // A unit is given through its item, so each veteran needs a row in ItemCharacter: what
        // find returns is used at once.
        player.Give(std::ranges::find(Rows(Accessor::ItemCharacter), source.unit, &ITEMCHARACTER::characterId)->uid, 1, unseen,
                    source.rarity);
        NwoCharacter& unit = state.char_list.back();
        if (place == 0) unit.char_id = hero;
        unit.level = source.level;
        NwoParty& party = state.party_list.at(place / 8);
        // Places 0 to 3 are law and 4 to 7 chaos of the first party. In the second only 8 and 9
        // are law, the rest chaos: place 10 gives 10 % 8 = 2, which is not below 2.
        List<NwoPartyMember>& side = place % 8 < (place < 8 ? 4u : 2u) ? party.law : party.chaos;
        ++place;
        // Counts the members there already, so numbers begin at 1; the fourth of a side is its
        // sub, which a side of two does not have.
        const auto number = int32_t(side.size()) + 1;
        side.push_back({.number = number,
                        .user_character_id = unit.id,
                        .user_weapon_symbol_id = arm(source.weapon, unit.level),
                        .user_soul_symbol_id = arm(source.soul, unit.level),
                        .is_sub = number == 4,
                        .restore_info = {}});
    }
    state.party_list.at(1).chaos_zenbel = std::exchange(state.party_list.at(0).chaos_zenbel, 0);
    state.using_party_number_rod_attack = 1;
    state.using_party_number_rod_defence = 2;
    // AddPlayer has set this to a unit that was cleared above.
    player.companion = 0;  // they choose one, too
}

// One hero fights with a blade, the other with a lance.
static void ArmHeroine(ApiUserLogin::Replace& state) {
    constexpr int32_t SunriseEdge = 200000003, HeronLance = 200000004;
    for (NwoSymbol& symbol : state.symbol_list)
        if (symbol.symbol_id == SunriseEdge) symbol.symbol_id = HeronLance;
    // The known ids have to change with the symbols owned, or a heroine would know SunriseEdge
    // without having it.
    std::ranges::replace(state.known_symbol_id_list, uint32_t(SunriseEdge), uint32_t(HeronLance));
}

// Builds a complete account from one of the beginnings. The order counts: there must be two
// parties before FormFullParties fills them, ArmHeroine must see the symbols that it gives,
// total_exp follows from the levels that it sets, and server.furnish comes last so that it can
// change all of it.
static Player& AddPlayer(Game& game, const ApiUserCreate::Request& request) {
    constexpr int32_t Parties = 10;
    const Server& server = game.server;
    const bool isNew = server.beginning == Server::Beginning::New || server.beginning == Server::Beginning::Tutorial;
    Player& player = game.players.emplace_back();
    player.uuid = request.uuid;
    player.token = game.MakeKey();
    player.chatPassword = MakeGuid();
    ApiUserLogin::Replace& state = player.state = isNew ? World<Beginnings>().newcomer : World<Beginnings>().player;
    state.tutorial_progress_key = 1;  // of what has no step of its own
    state.ant_tutorial_progress_key = ANTTUTORIAL::Start;
    if (server.beginning != Server::Beginning::Tutorial) {  // all of its steps are done
        state.tutorial_progress_key = std::numeric_limits<int64_t>::max();
        state.tutorial_progress_key2 = -1;
        state.ant_tutorial_progress_key = 1000;
        state.zenbel_tutorial_progress_key = 100;
        // The state copied needs two units at least, as at(1) throws without a second.
        player.companion = state.char_list.at(1).id;
    }
    state.user_data.profile_id = state.user_profile.profile_id = uint32_t(100000000 + game.players.size());
    state.user_data.name = state.user_profile.name = request.name == nullptr ? "" : request.name;
    player.SetGender(request.gender);
    player.AddExperience(0);  // its rank has taken some
    while (int32_t(state.party_list.size()) < Parties) {
        NwoParty& party = state.party_list.emplace_back();
        party.party_number = int32_t(state.party_list.size());
        party.party_name = "Party " + std::to_string(party.party_number);
        party.side_priority = 1;
        party.law.present = party.chaos.present = true;
    }
    if (server.beginning == Server::Beginning::Veteran) FormFullParties(player);
    if (request.gender == ENUMERATION::GenderFemale) ArmHeroine(state);
    for (NwoCharacter& unit : state.char_list) unit.total_exp = GetTotalExperience(unit, unit.level);
    while (int32_t(state.morva_create_set_list.size()) < Row(Accessor::Constant, CONSTANT::MorvaCreateSetMax).value) {
        NwoFavoriteMorvaCreateSet& preset = state.morva_create_set_list.emplace_back();
        preset.create_set_number = int32_t(state.morva_create_set_list.size());
        preset.name = "Morva " + std::to_string(preset.create_set_number);
        preset.side_priority = 1;
        preset.law_character_id_list = preset.chaos_character_id_list = std::vector<int32_t>(4);
    }
    Gains gains;
    if (server.furnish) server.furnish(player, gains);
    return player;
}

// What players begin with is as old as their game.
static void DateBeginnings(ApiUserLogin::Replace& state) {
    uint32_t begin = uint32_t(Now());
    // The earliest date of a unit counts, or now if none has one; 0 means undated. With units
    // dated 0, 500 and 300 the first gets 300, as do symbols and zenbels without a date. What has
    // a date keeps it, so each login may run this again.
    for (const NwoCharacter& unit : state.char_list)
        if (unit.created_at) begin = std::min(begin, unit.created_at);
    auto date = [begin](auto& things) {
        for (auto& thing : things)
            if (!thing.created_at) thing.created_at = begin;
    };
    date(state.char_list);
    date(state.symbol_list);
    date(state.zenbel_list);
}

// The way into the game: ApiAppInit tells the addresses, ApiUserCreate makes a player for a uuid
// and hands out the token, ApiUserPrelogin turns that token and a new session key into the
// authKey, and ApiUserLogin sends the whole state.
static const Feature accounts([](Game& game) {
    game.On<ApiAppInit>([&game](Player*, const ApiAppInit::Request&, ApiAppInit::Response& reply) {
        reply.replace.present = true;
        reply.replace.url = game.server.Address();
        reply.replace.res_url = game.server.Address() + "/resources";
        reply.replace.server_revision = reply.replace.table_revision = reply.replace.asset_revision = "1";
        reply.replace.maintenance_service_list.present = true;  // none of them
        reply.replace.terms_version = 1;
        reply.replace.evaluation_url = game.server.Address() + "/pages/review";
        reply.replace.wiki_url = game.server.Address() + "/pages/handbook";
        reply.replace.weburl_forget_tolmekid = game.server.Address() + "/pages/account";
        reply.replace.weburl_privacy_policy = game.server.Address() + "/pages/privacy";
        reply.replace.weburl_home_notice_button = game.server.Address() + "/pages/news";
        reply.replace.weburl_transactions = game.server.Address() + "/pages/sales";
        reply.replace.weburl_inquiry = reply.replace.weburl_support = game.server.Address() + "/pages/support";
        reply.replace.weburl_credit = game.server.Address() + "/pages/credits";
        reply.replace.weburl_id_registration = reply.replace.weburl_forget_password = game.server.Address() + "/pages/account";
        reply.replace.weburl_acquired_point = game.server.Address() + "/pages/points";
        reply.replace.ant_box_gacha_detail = game.server.Address() + "/pages/chests";
    });
    // For the support. Whose data has moved to another device may ask, too.
    game.On<ApiAppGetsessionid>([&game](Player*, const ApiAppGetsessionid::Request&, ApiAppGetsessionid::Response& reply) {
        reply.replace.present = true;
        reply.replace.session_id = game.MakeKey();
    });
    game.On<ApiUserCreate>([&game](Player*, const ApiUserCreate::Request& request, ApiUserCreate::Response& reply) {
        // One uuid stands for one player, as FindPlayer goes by it; an empty or a known one is
        // refused.
        if (request.uuid.empty() || game.FindPlayer(request.uuid)) throw Refusal{ApiCore::ERROR_VALIDATION};
        Player& player = AddPlayer(game, request);
        reply.replace.present = true;
        reply.replace.token_key = player.token;
        reply.replace.skyledge_user = player.GetChatAccount();
        reply.replace.skyledge_passward = player.chatPassword;
    });
    game.On<ApiUserPrelogin>([&game](Player*, const ApiUserPrelogin::Request& request, ApiUserPrelogin::Response& reply) {
        Player* player = game.FindPlayer(request.uuid);
        // A move gives the player the uuid of the new device, so the old one is no longer found
        // and gets this answer. So does a uuid that was never known.
        if (!player) throw Refusal{ApiUserPrelogin::ERROR_ALREADY_TAKEN_OVER, ReturnToTitle, "This data has moved to another device."};
        reply.replace.present = true;
        reply.replace.session_key = game.MakeKey();
        player->authKey = WebNetwork::Utility::GetAuthKey(reply.replace.session_key, player->token);
        // The first prelogin after a move ends it: the device need not ask again, so the transfer
        // password is dropped. At any other prelogin the password stays.
        if (std::exchange(lastMove(*player).isUnfinished, false)) player->transferPassword.clear();
    });
    game.On<ApiUserLogin>([&game](Player* player, const ApiUserLogin::Request& request, ApiUserLogin::Response& reply) {
        // Nobody comes back to an attack on other players that their device has forgotten.
        if (player->battle.type >= BattleType::GranWars && player->battle.type != BattleType(request.battle_type))
            player->LeaveOpenBattle();
        if (!request.is_tutorial)
            for (const auto& greet : game.atLogin) greet(*player);
        UpdateQuests(game, *player);
        player->UpdateStrengths();
        ApiUserLogin::Replace& state = player->state;
        DateBeginnings(state);
        state.user_data.avator_character_id = uint32_t(GetPicture(*player));
        // All that changes the state for this answer has to come before the copy. The lists below
        // are emptied in the player's state alone: this answer still carries them, the next starts
        // without them.
        reply.replace = state;
        state.login_bonus_list = {};
        state.newly_added_release_id_list = state.newly_added_level_release_id_list = {};
        const auto type = BattleType(request.battle_type);  // of what the device remembers; without a number while it waits for an answer
        // The battle goes on if type and number are those the player is in. If the device sends
        // number 0 while a battle of that type is open, it is told of a suspended one.
        reply.replace.resume_battle = player->IsIn(type, request.battle_id);
        player->battle.hasBegun |= reply.replace.resume_battle;
        reply.replace.suspend_battle = request.battle_id == 0 && player->IsIn(type, player->battle.id);
        game.JoinRooms(*player);
    });
    game.On<ApiPushnoticeSet>([](Player* player, const ApiPushnoticeSet::Request& request, ResponseCore&) {
        NwoPushNotice& notice = player->state.push_notice_data;
        notice.stamina_notice_flg = request.stamina_notice_flg;
        notice.raid_stamina_notice_flg = request.raid_stamina_notice_flg;
        notice.raid_event_notice_flg = request.raid_event_notice_flg;
        notice.ant_notice_flg = request.ant_notice_flg;
        notice.operation_notice_flg = request.operation_notice_flg;
        notice.zenbel_notice_flg = request.zenbel_notice_flg;
        notice.rod_battlestart_notice_flg = request.rod_battlestart_notice_flg;
    });
});

// Null if the session is empty or unknown. The test for empty is needed, as players who are not
// moving have an empty transferSession and the first of them would match.
static Player* FindTransfer(Game& game, std::string_view session) {
    auto found = std::ranges::find(game.players, session, &Player::transferSession);
    return session.empty() || found == game.players.end() ? nullptr : &*found;
}

// Moving an account to another device: with a password that the old one issues, or with an account at the maker.
static const Feature transfer([](Game& game) {
    auto show = [](const Player& player, NwoTakeoverPassword password) {
        password.profile_id = Self(player);
        password.password = player.transferPassword;
        password.active_from_at = player.transferPasswordEnd - Week;
        password.active_to_at = player.transferPasswordEnd;
        return password;
    };
    game.On<ApiTakeoverpasswordGet>([show](Player* player, ApiTakeoverpasswordGet::Response& reply) {
        reply.replace.present = true;
        reply.replace.password_data = show(*player, {});
        reply.replace.tolmek_id = player->makerAccount.id;
    });
    game.On<ApiTakeoverpasswordIssue>([show](Player* player, ApiTakeoverpasswordIssue::Response& reply) {
        constexpr int64_t ReissueWait = Hour;
        // A password lasts a week, so the end less a week is when it was issued. One issued at
        // 12:00 cannot be replaced before 13:00; without one, or after it was used up, a new one
        // comes at once.
        if (!player->transferPassword.empty() && Now() < player->transferPasswordEnd - Week + ReissueWait)
            throw Refusal{ApiTakeoverpasswordIssue::ERROR_PASSWORD_ISSUED, LeftToCaller, "You can issue a new password in $(restTime)."};
        player->transferPassword = std::to_string(800000000000 + RandomBetween(0, 99999999999));
        player->transferPasswordEnd = Now() + Week;
        reply.replace.present = true;
        reply.replace.password_data = show(*player, {});
    });

    // The end of all three checks. The session made here is what the move asks for, and a new one
    // replaces the last, so only the latest check counts.
    auto offer = [&game](Player& player, auto& reply) {
        player.transferSession = game.MakeKey();
        reply.present = true;
        reply.session_id = player.transferSession;
        reply.user_data = player.state.user_data;
    };
    game.On<ApiTakeoverpasswordCheck>(
        [&game, offer](Player*, const ApiTakeoverpasswordCheck::Request& request, ApiTakeoverpasswordCheck::Response& reply) {
            using Api = ApiTakeoverpasswordCheck;
            auto player = std::ranges::find(game.players, request.profile_id, Self);
            // An empty password means that none is issued, and is refused before the comparison,
            // or an empty request would match it.
            if (player == game.players.end() || player->transferPassword.empty() || player->transferPassword != request.password)
                throw Refusal{Api::ERROR_PASSWORD_INCORRECT, LeftToCaller, "The player ID or the transfer password is not right."};
            // A device that has missed the answer to its move may ask for ever: no other one has the account.
            const bool asksAgain = lastMove(*player).isUnfinished && player->uuid == request.new_uuid;
            if (player->transferPasswordEnd < Now() && !asksAgain)
                throw Refusal{Api::ERROR_PASSWORD_EXPIRED, LeftToCaller, "This transfer password has expired."};
            offer(*player, reply.replace);
        });
    game.On<ApiTakeovertolmekidCheck>(
        [&game, offer](Player*, const ApiTakeovertolmekidCheck::Request& request, ApiTakeovertolmekidCheck::Response& reply) {
            using Api = ApiTakeovertolmekidCheck;
            auto player = std::ranges::find(game.players, request.tolmek_id, [](const Player& one) { return one.makerAccount.id; });
            // Players without such an account may have an empty id, so an empty request must not
            // get as far as the password.
            if (request.tolmek_id.empty() || player == game.players.end())
                throw Refusal{Api::ERROR_TOLMEK_ID_UNLINKED, LeftToCaller, "No data is linked to this account."};
            if (player->makerAccount.password != request.tolmek_id_password)
                throw Refusal{Api::ERROR_QELT_AUTH_AUTHENTICATION_FAILED, LeftToCaller, "The ID or the password is not right."};
            // Without a one-time password the check ends here with a session. Otherwise the answer
            // carries a credential in its place, with which the device goes on to
            // ApiTakeovertolmekidCheckotp.
            if (player->makerAccount.oneTimePassword.empty()) return offer(*player, reply.replace);
            constexpr int32_t OneTimePassword = 100;
            player->credential = game.MakeKey();
            reply.replace.present = reply.replace.credential.present = true;
            reply.replace.credential.type = OneTimePassword;
            reply.replace.credential.id = player->makerAccount.id;
            reply.replace.credential.token = player->credential;
        });
    game.On<ApiTakeovertolmekidCheckotp>(
        [&game, offer](Player*, const ApiTakeovertolmekidCheckotp::Request& request, ApiTakeovertolmekidCheckotp::Response& reply) {
            auto player = std::ranges::find(game.players, request.credential_token, &Player::credential);
            // The credential is empty for whoever has not passed the first check, so an empty
            // token is refused.
            if (request.credential_token.empty() || player == game.players.end() || player->makerAccount.oneTimePassword != request.otp)
                throw Refusal{ApiTakeovertolmekidCheckotp::ERROR_QELT_AUTH_AUTHENTICATION_FAILED, LeftToCaller,
                              "The one-time password is not right."};
            offer(*player, reply.replace);
        });

    // Serves both ways of moving. A device that missed the answer checks again, gets a new session
    // and comes here once more: known is then the player itself, which is allowed, and it gets a
    // fresh token. A uuid of another player is refused.
    auto move = [&game](Player*, const auto& request, auto& reply) {
        Player* player = FindTransfer(game, request.session_id);
        const Player* known = game.FindPlayer(request.new_uuid);  // whoever asks again has missed the answer
        if (!player || request.new_uuid.empty() || (known && known != player)) throw Refusal{ApiCore::ERROR_VALIDATION};
        // From here on the account answers to the new device: the old uuid finds nobody, the old
        // token is replaced, and authKey stays empty until the new device has been through
        // ApiUserPrelogin.
        player->uuid = request.new_uuid;
        player->token = game.MakeKey();
        player->authKey.clear();
        lastMove(*player).isUnfinished = true;
        // Each session serves for one move, so a second request with it is refused.
        player->transferSession.clear();
        player->credential.clear();
        reply.replace.present = true;
        reply.replace.token_key = player->token;
        reply.replace.skyledge_user = player->GetChatAccount();
        reply.replace.skyledge_password = player->chatPassword;
        if (player->state.is_set_skyledge_uuid) reply.replace.skyledge_uuid = Chat::MakeUid(player->GetNumber());
        reply.replace.tutorial_progress_key = player->state.tutorial_progress_key;
        reply.replace.tutorial_progress_key2 = player->state.tutorial_progress_key2;
    };
    game.On<ApiTakeoverpasswordExecute>(move);
    game.On<ApiTakeovertolmekidExecute>(move);
});

}  // namespace Orvane::Sample
