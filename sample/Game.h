// What the sample game's server knows, and how it answers. Each feature's answers stand in a file of their own, in a
// function `Add…` that the constructor calls.
#pragma once

#include "net/api/Raid.h"
#include "net/records/Boost.h"
#include "sample/People.h"
#include "sample/Server.h"

namespace Orvane {
struct QUEST;
struct QUEST_CONDITIONS;
}  // namespace Orvane

namespace Orvane::Sample {

// Whom a quest leads to: a list of enemies for each wave. One that has none of its own leads to a haunt, by its trend.
struct QuestBattle {
    uint32_t quest = 0, field = 0, team = 0;  // `team`: how its enemies act together
    List<List<uint32_t>> waves;
    List<uint32_t> patterns;  // how they stand; 0 or none: by their sizes
};
struct Haunt {
    uint32_t field = 0;
    List<uint32_t> units, old;  // who come in the harder quests
    uint32_t leader = 0;
};

// What is heard on a field until the last wave. None: the client's own choice.
struct FieldMusic {
    uint32_t field = 0, music = 0;
};

// What enemies may carry: those of one kind, or all in the quests of an event, or anybody.
struct Drop {
    uint32_t unit = 0, event = 0;
    uint32_t item = 0;
    int64_t num = 0;
    int32_t percent = 0;
};

struct TowerReward {
    uint32_t tower = 0;
    int32_t floor = 0;
    bool isFirstOnly = false;
    NwoItem item;
};

// What the sample game begins with, and what its server alone knows (sample/world).
struct World {
    ApiUserLogin::Replace newcomer, player;  // how new ones begin, and settled ones
    List<NwoGuildMissionBoard> guildBoards;
    std::vector<QuestBattle> battles;
    std::vector<Haunt> haunts;
    std::vector<FieldMusic> music;
    std::vector<Drop> drops;
    std::vector<TowerReward> towerRewards;
    std::vector<Person> people;
    List<NwoBoostInfo> campaigns;  // of every week, from its first day to its last
};

// Whether this run of the quest takes it.
bool IsPaidWithItem(const Player& player, const QUEST& quest, const QUEST_CONDITIONS& price);

// An answer, in case its receiver asks again because it got lost.
struct SentAnswer {
    std::string key;                // that the request used, or the next one will
    std::string path, body, reply;  // empty until then
    bool isOfBattle = false;        // of those that clients send again after their next start, too
};

class Game {
public:
    Game(Server& server, std::string playersFile);

    std::optional<std::string> Answer(const std::string& path, const std::string& body);  // nothing: it knows no such path
    void Befriend(uint32_t profileId, uint32_t otherId);

    std::list<Player> players;

private:
    // Each answer fills the reply, or throws a refusal. The player is missing before the login.
    using Answerer = std::function<void(Player* player, const std::string& body, ResponseCore& reply)>;
    struct Known {
        const EndpointType* type;
        Answerer answer;
    };

    // `answer(player, request, reply)`, with the endpoint's own records.
    template <class Api, class Function>
    void On(Function answer) {
        const EndpointType& type = EndpointOf<Api>();
        known[std::string(type.endpoint.path)] = {&type, [answer](Player* player, const std::string& body, ResponseCore& reply) {
            auto& response = static_cast<typename Api::Response&>(reply);
            if constexpr (requires { typename Api::Request; }) {
                auto request = JsonMapper::ToObject<typename Api::Request>(body);
                if (!request) throw Refusal{ApiCore::ERROR_VALIDATION};
                answer(player, *request, response);
            } else {
                answer(player, response);
            }
        }};
    }
    void AddAccounts();
    void AddTransfer();
    void AddHome();
    void AddChat();
    void AddStamina();
    void AddLists();
    void AddQuests();
    void AddParties();
    void AddPeople();
    void AddBattles();
    void AddRewards();
    void AddRaids();
    void AddTutorial();

    std::string Reply(const Known& endpoint, const std::string& body, Player*& player);
    Player* Check(const Endpoint& endpoint, const std::string& body);
    std::string MakeKey();
    SentAnswer* FindSent(std::string_view key);
    Player* FindPlayer(std::string_view uuid);
    Player* FindTransfer(std::string_view session);
    Player& AddPlayer(const ApiUserCreate::Request& request);
    void JoinRooms(const Player& player);
    void FillBoards(const Player& player, List<NwoBoardMissionNotice>& boards) const;
    NwoSpecialQuestInfo GetSeason(const Player& player, uint32_t eventId) const;
    NwoTowerInfo GetTower(const Player& player, uint32_t towerId) const;
    NwoSupportUser GetSupport(const Player& player, size_t place) const;
    List<NwoSupportUser> GetSupports(const Player& player) const;  // who may help now
    NwoFriendProfile GetProfile(const Player& player, uint32_t profileId) const;
    int32_t GetBonus(const QUEST& quest, int32_t effect) const;  // of this week's campaigns, in thousandths
    int32_t GetStaminaCost(const QUEST& quest) const;
    const QUEST& CheckQuest(Player& player, uint32_t questId, int32_t useStamina, int32_t runs) const;
    QuestBattle GetBattle(const QUEST& quest) const;
    List<NwoQuestWave> MakeWaves(const QUEST& quest) const;
    template <class Started>
    void Begin(Player& player, const QUEST& quest, OpenBattle battle, Started& reply);
    template <class Cleared>
    void Clear(Player& player, const QUEST& quest, Gains& gains, Cleared& reply);
    template <class Finished>
    void ThankHelper(Player& player, uint32_t profileId, int32_t element, int32_t runs, Gains& gains, Finished& reply) const;
    void Climb(Player& player, const QUEST& quest, Gains& gains, ApiQuestFinish::Response& reply) const;
    NwoRaidEventInfo GetRaidEvent() const;
    std::vector<RaidEntry> GetCalls(const Player& player) const;  // of other players, for help
    void FindGiant(Player& player) const;
    RaidEntry& FindStanding(Player& player, int64_t id, bool isCall) const;
    std::string GetName(const Player& player, uint32_t profileId) const;
    NwoRaidPlateInfo MakePlate(const Player& player, const RaidEntry& entry) const;
    NwoRaidPlateInfo MakeOwnPlate(const Player& player) const;
    List<NwoMorvaHistory> MakeHistory(const Player& player, const RaidEntry& entry) const;
    NwoMorvaSuppressionData TellEnd(Player& player, RaidEntry& entry, Gains& gains) const;
    void TellOwnGiant(Player& player, Gains& gains, ApiRaidGeteventinfo::Replace& reply) const;
    void TellPlaces(Player& player, Gains& gains, ApiRaidGeteventinfo::Replace& reply) const;
    NwoMorvaRescueData GetHelpers(const Player& player, const RaidEntry& entry) const;
    List<NwoRaidRankingInfo> MakeRanking(const Player& player, int32_t type) const;
    List<NwoRaidRanker> GetRankers(uint32_t season, int32_t type) const;
    List<NwoRaidRanker> GetChampions(int32_t type) const;
    template <class Struck>
    void EndStrike(Player& player, RaidEntry& entry, int32_t main, int32_t law, int32_t chaos, Gains& gains, Struck& reply) const;
    void UpdateQuests(Player& player) const;  // opens what has become open, and closes what has ended
    void Load();
    void Save(const Player* asking);

    Server& server;  // and its settings
    std::map<std::string, Known> known;
    const World world;
    const std::string playersFile;
    std::string saved;  // its text, whose room the next one takes
    std::vector<SentAnswer> sent;  // the latest, oldest first
};

}  // namespace Orvane::Sample
