/*
 * Tells players what is new: events, stamina bonuses, pages to read first, letters and people to
 * meet. The content comes from the shared News, while the Told of each player records what they
 * have already had, so that most of it is not repeated. Event details are refreshed in the
 * player's state at login. Letters, pages and the review request also need WelcomeWithNews, whose
 * login hook sets the flags that TellPages tests. Dates of events are not stored but worked out
 * from the current time.
 */
#include "sample/News.h"

#include "net/api/User.h"
#include "sample/Game.h"
#include "sample/Gifts.h"
#include "sample/Quests.h"
#include "sample/Tables.h"
#include "tables/Accessor.h"
#include "tables/Character.h"
#include "tables/CharacterGrowth.h"
#include "tables/Quest.h"
#include "tables/Symbol.h"

namespace Orvane::Sample {

struct FirstPage {
    int32_t rank = 0;      // from which on it matters
    // 0 makes it a page for all players of the rank, with or without a pass.
    int32_t passDays = 0;  // those that it is about: the last ones of each pass
    std::string page;
};
struct Letter {
    int32_t rank = 0;
    int64_t day = 0;  // of the fortnight in which events change
    std::string text, page;
};
struct Introduction {
    int32_t rank = 0;
    NwoCharacterPromotion person;
};
struct News {
    int32_t timeBonusStamina = 0;
    std::vector<int64_t> timeBonuses;  // seconds of the day
    std::vector<FirstPage> firstPages;
    std::vector<Letter> letters;
    std::vector<Introduction> newPeople;
    int32_t reviewRank = 0;
    List<NwoEventCharacter> eventCharacters;
    List<NwoEventSymbol> eventSymbols;
};

// What one player has had of it.
struct Told {
    // The number of the day, Now() / Day, to which the count below belongs.
    int64_t bonusDay = 0;
    int32_t bonuses = 0;  // that day
    std::vector<uint32_t> pages, people;
    // Ids grow with time, so this one number is enough to tell which letters are older.
    uint32_t letter = 0;     // the last one
    // 0 as long as they have not been asked.
    int64_t askedAt = 0;     // how they like the game
    bool comesHome = false;  // they have just logged in
    bool isWelcome = false;  // the server greets with news
};

}  // namespace Orvane::Sample

namespace Orvane {
RECORD(Sample::FirstPage, rank, passDays, page);
RECORD(Sample::Letter, rank, day, text, page);
RECORD(Sample::Introduction, rank, person);
RECORD(Sample::News, timeBonusStamina, timeBonuses, firstPages, letters, newPeople, reviewRank, eventCharacters, eventSymbols);
RECORD(Sample::Told, bonusDay, bonuses, pages, people, letter, askedAt, comesHome, isWelcome);
}  // namespace Orvane

namespace Orvane::Sample {

// Called with a player, it gives that player's Told. Reading and changing it both go through here.
static const Part<Told> told("news");

// The stored count is not cleared at midnight. It simply stops counting once its day is no longer
// today.
static int32_t CountBonusesHad(const Player& player) { return told(player).bonusDay == Now() / Day ? told(player).bonuses : 0; }

void TellEvents(List<NwoEventCharacter>& characters, List<NwoEventSymbol>& symbols) {
    const News& news = World<News>();
    // Rounds down to the start of the current period. If a period lasts 14 days, day 30 gives a
    // start at day 28 and an end at day 42.
    const int64_t start = Now() / EventLength * EventLength;
    characters = news.eventCharacters;
    for (NwoEventCharacter& event : characters) std::tie(event.start_date, event.end_date) = std::pair(start - 1, start + EventLength);
    symbols = news.eventSymbols;
    for (NwoEventSymbol& event : symbols) event.end_date = start + EventLength;
}

void TellLimitedAbilities(NwoSymbol& symbol) {
    const int64_t start = Now() / EventLength * EventLength;
    // Emptied first, so that telling again at the next login does not pile up entries.
    symbol.limited_ability_list = {};
    for (const NwoEventSymbol& event : World<News>().eventSymbols) {
        if (!std::ranges::count(event.symbol_list, uint32_t(symbol.symbol_id))) continue;
        // A pair without an overwriting factor has no limited form and is skipped.
        for (const auto& [usually, overwrite] :
             Rows(Accessor::SymbolGrowth)[Row(Accessor::Symbol, uint32_t(symbol.symbol_id)).growthId].limitedAbilities)
            if (overwrite)
                symbol.limited_ability_list.push_back({.factor_id = int32_t(usually),
                                                       .start_date = start,
                                                       .end_date = start + EventLength,
                                                       .overwrite_factor_id = int32_t(overwrite)});
    }
}

// Compares bases, so different units of a favoured base all count.
static bool IsFavourite(const NwoEventCharacter& event, const NwoCharacter& unit) {
    return std::ranges::count(event.character_base_list, Row(Accessor::Character, uint32_t(unit.char_id)).baseId) > 0;
}

// The quest names its event in specialQuestCondition. The result is null when no event has that id
// or the event does not favour the unit, so callers have to test it. The growth id is a direct
// index into the table.
const EVENTCHARACTERGROWTH* FindFavour(uint32_t quest, const NwoCharacter& unit) {
    const List<NwoEventCharacter>& events = World<News>().eventCharacters;
    const auto event = std::ranges::find(events, Row(Accessor::Quest, quest).specialQuestCondition, &NwoEventCharacter::event_id);
    return event != events.end() && IsFavourite(*event, unit) ? &Rows(Accessor::EventCharacterGrowth)[std::ptrdiff_t(event->growth_id)]
                                                              : nullptr;
}

void TellEventStrengths(NwoCharacter& unit) {
    unit.special_strength_value_list = {};
    for (const NwoEventCharacter& event : World<News>().eventCharacters) {
        if (!IsFavourite(event, unit)) continue;
        const EVENTCHARACTERGROWTH& gain = Rows(Accessor::EventCharacterGrowth)[std::ptrdiff_t(event.growth_id)];
        // Sums the gains into one number, with hp at a quarter: 400 hp, 100 attack, 50 defense and
        // 10 agility give 260.
        unit.special_strength_value_list.push_back(
            {.target_id = int32_t(event.event_id), .value = uint32_t(gain.hp / 4 + gain.attack + gain.defense + gain.agility)});
    }
}

void TellTimeBonuses(const Player& player, ApiHomeNotice::Replace& reply) {
    reply.timebonus_schedule.present = true;
    // Turns seconds of the day into times of today: 43200 becomes today's noon.
    for (const int64_t second : World<News>().timeBonuses) reply.timebonus_schedule.push_back(Now() / Day * Day + second);
    reply.timebonus_use_count = CountBonusesHad(player);
}

// What the player should read first, by its number. That of a pass has another one for each.
static std::map<uint32_t, std::string> ListPages(const Player& player) {
    std::map<uint32_t, std::string> pages;
    uint32_t id = 0;
    for (const FirstPage& page : World<News>().firstPages) {
        // Counted before the conditions are tested, so a page has the same number for players who
        // may not see the others. The number is the page's place in the list, so moving pages
        // changes what counts as read.
        ++id;
        const bool isOfPass = page.passDays > 0;
        // A pass page appears only while 1 to passDays days are left; 0 means that there is no
        // pass.
        if (player.state.user_data.rank < page.rank || (isOfPass && (player.state.vip_days == 0 || player.state.vip_days > page.passDays)))
            continue;
        // The day on which the pass ends goes in front of the page's number: day 20000 and page 3
        // give 2000003. A later pass ends on another day, so its page counts as unread. Two digits
        // are left for the page.
        pages.emplace(isOfPass ? uint32_t(GetPassEnd(player) / Day) * 100 + id : id, page.page);
    }
    return pages;
}

static const Feature news([](Game& game) {
    // Limited abilities and event strengths hang on the events of the moment, so they are written
    // anew into the state at login.
    game.atLogin.push_back([](Player& player) {
        std::ranges::for_each(player.state.symbol_list, TellLimitedAbilities);
        std::ranges::for_each(player.state.char_list, TellEventStrengths);
        List<NwoEventSymbol> symbols;  // home tells of these
        TellEvents(player.state.event_character_list, symbols);
    });
    game.On<ApiHomeReadfirstnotice>([](Player* player, const ApiHomeReadfirstnotice::Request& request, ResponseCore&) {
        std::vector<uint32_t>& read = told(*player).pages;
        const auto pages = ListPages(*player);
        // Numbers not among the player's present pages are ignored without a refusal, and a page
        // read twice is stored once.
        for (const uint32_t id : request.notice_ids)
            if (pages.contains(id) && !std::ranges::count(read, id)) read.push_back(id);
    });
    game.On<ApiUserTimebonusrecovery>([](Player* player, ApiUserTimebonusrecovery::Response& reply) {
        using Api = ApiUserTimebonusrecovery;
        const News& news = World<News>();
        const int32_t missing = player->GetMaxStamina() - player->GetStamina(), had = CountBonusesHad(*player);
        if (missing <= 0) Refuse(Api::ERROR_STAMINA_MAX, "You could not eat another spoon. The soup stays warm for you.");
        // Compares bonuses had today with those whose time has come. With times at 28800 and
        // 64800, second 70000 allows two, so a missed one can still be had later that day.
        if (had >= std::ranges::count_if(news.timeBonuses, [](int64_t second) { return second <= Now() % Day; }))
            Refuse(Api::ERROR_USE_TIMEBONUS, "This soup has been eaten. The next one is on the fire.");
        // The day is stored with the count. On a new day had is 0, so the count starts again at 1.
        std::tie(told(*player).bonusDay, told(*player).bonuses) = std::pair(Now() / Day, had + 1);
        // Limited to what is missing, so the bonus does not lift stamina above its maximum.
        player->AddStamina(std::min(missing, news.timeBonusStamina));
        reply.update.present = true;
        reply.update.user_data = player->state.user_data;
    });
});

void WelcomeWithNews(Game& game) {
    game.atLogin.push_back([](Player& player) {
        // isWelcome opens TellPages for this player, and comesHome lets it give the news that is
        // told once for each login.
        told(player).isWelcome = told(player).comesHome = true;
        // Built anew at each login from those whose rank is reached and who have not been met yet.
        List<NwoCharacterPromotion>& people = player.state.character_promotion_list = {};
        for (const Introduction& one : World<News>().newPeople)
            if (player.state.user_data.rank >= one.rank && !std::ranges::count(told(player).people, one.person.uid))
                people.push_back(one.person);
        people.present = !people.empty();
    });
}

// The newest that the player has not read yet.
static void TellLetter(const Server& server, const Player& player, Told& had, ApiHomeNotice::Response& reply) {
    const std::vector<Letter>& letters = World<News>().letters;
    // Runs from the last letter to the first. The test comes before the decrement, so the unsigned
    // index stops at 0.
    for (size_t i = letters.size(); i-- > 0;) {
        const Letter& letter = letters[i];
        if (player.state.user_data.rank < letter.rank || Now() % EventLength / Day < letter.day) continue;
        // Number of the period times the number of letters, plus the place: period 1400 with 3
        // letters and place 2 gives 4202. In the next period the ids start at 4203, so the same
        // letters count as new.
        const auto id = uint32_t(size_t(Now() / EventLength) * letters.size() + i);
        // Those further down have lower ids still, so there is no need to look on.
        if (id <= had.letter) return;
        had.letter = id;
        reply.update.present = reply.update.login_message.present = true;
        reply.update.login_message.push_back({id, letter.text, letter.page.empty() ? "" : server.Address() + "/pages/" + letter.page});
        return;
    }
}

void TellPages(const Server& server, Player& player, ApiHomeNotice::Response& answer) {
    Told& had = told(player);
    if (!had.isWelcome) return;
    // What is told once waits for a login. Who hears of it elsewhere may close the game before they come home.
    const bool goesOnFighting = player.battle.hasBegun && !player.battle.isOver;
    // During a battle the exchange is not reached, so comesHome stays set and the news waits for a
    // later call. Otherwise it is cleared at once and works only for the first call after a login.
    const bool comesHome = !goesOnFighting && std::exchange(had.comesHome, false);
    if (comesHome) TellLetter(server, player, had, answer);
    ApiHomeNotice::Replace& reply = answer.replace;
    const News& news = World<News>();
    const int32_t rank = player.state.user_data.rank;
    // Unlike the letter, unread pages are listed at each call until the client reports them as
    // read.
    for (const auto& [id, page] : ListPages(player))
        if (!std::ranges::count(had.pages, id)) reply.first_notice_list.push_back({id, server.Address() + "/pages/" + page});
    // Asked only on coming home, from the review rank on. Storing the time below keeps the
    // question from being put again.
    reply.review_request = comesHome && rank >= news.reviewRank && had.askedAt == 0;
    if (reply.review_request) had.askedAt = Now();
}

// Ids that belong to no introduction are ignored and nobody is stored twice. Whoever is stored
// here is left out of the promotions at the next login.
void MeetIntroduced(Player& player, const List<uint32_t>& ids) {
    std::vector<uint32_t>& people = told(player).people;
    for (const Introduction& one : World<News>().newPeople)
        if (std::ranges::count(ids, one.person.uid) && !std::ranges::count(people, one.person.uid)) people.push_back(one.person.uid);
}

}  // namespace Orvane::Sample
