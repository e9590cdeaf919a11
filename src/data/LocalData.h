// The signed-in player: what they own, their parties and guilds, and how far they have come. Replies of the server
// fill it and keep it current. What screens leave for each other stands in `temporary`.
//
// Records are shared: a party's slot and `characters` hold the same unit.
#pragma once

#include "core/Ordered.h"
#include "core/Record.h"
#include "core/Singleton.h"

namespace Orvane {

struct NwoAntParty;
struct NwoCharacter;
struct NwoCharacterBase;
struct NwoFavoriteMorvaCreateSet;
struct NwoFirstNotice;
struct NwoGranWarsParty;
struct NwoGuildData;
struct NwoItem;
struct NwoLendResult;
struct NwoLoginBonus;
struct NwoMorvaDetailInfo;
struct NwoParty;
struct NwoRodNotice;
struct NwoRodParty;
struct NwoRodPartyBase;
struct NwoSymbol;
struct NwoUser;
struct NwoZenbel;
enum class ArmyId;

namespace Data {

class AntMissionDataList;
struct AntScoreData;
class Character;
class Party;
class SentParties;
class SortDataManager;
class Symbol;
class Zenbel;
struct DataGuild;
struct DataItem;
struct DataUseRateRanking;
struct GlobalGranWarsData;
struct LocalDataReBattleOption;
struct Temporary;

class LocalData : public Singleton<LocalData> {
public:
    LocalData();
    ~LocalData();
    LocalData(const LocalData&) = delete;

    void Initialize();    // what a soft restart begins anew; the rest stays until the next login
    void LoadSaveData();  // what the device remembers, before the login

    // --- The player. Their record stands in the session (`GlobalData`).
    NwoUser& userData() const;
    void ApplyUserData(const NwoUser& user);
    int32_t GetCurrentStamina() const;  // with what has come back since the server said it
    List<int32_t> symbolTransferCount;  // gifts to the guild
    bool isSetSkyledgeUuid = false;
    bool isShopAgeAuthentication = false;
    bool canResumesBattle = false;
    bool isSuspendedBattle = false;

    // --- Possessions, by their server ids
    OrderedMap<int32_t, std::shared_ptr<Character>> characters;
    OrderedMap<int32_t, std::shared_ptr<NwoCharacterBase>> characterBases;  // by base id
    OrderedMap<int32_t, std::shared_ptr<Zenbel>> zenbels;
    OrderedMap<int32_t, std::shared_ptr<Symbol>> symbols;
    OrderedMap<uint32_t, std::shared_ptr<DataItem>> items;  // by item id, of which there is at least one

    std::function<void()> onCurrencyChange;  // the header shows how much there is to spend

    std::shared_ptr<Character> GetOwnCharacter(int32_t serverId) const;
    std::shared_ptr<Symbol> GetOwnSymbol(int32_t serverId) const;
    std::shared_ptr<Zenbel> GetOwnZenbel(int32_t serverId) const;
    const NwoCharacterBase* GetCharacterBase(uint32_t baseId) const;

    // `Replace…` begins anew with the list, the others add to what is there. A missing list changes nothing.
    void ReplaceOwnCharacterByNetworkCharacterList(const List<NwoCharacter>& records);
    void ApplyOwnCharactersByNetworkCharacterList(const List<NwoCharacter>& records);
    void ApplyOwnCharacterByNetworkCharacterData(const NwoCharacter& record);
    void DeleteOwnCharacterByNetworkCharacterData(const NwoCharacter& record);
    void ReplaceCharacterBaseList(const List<NwoCharacterBase>& records);
    void ApplyCharacterBase(const NwoCharacterBase& record);  // renews the units of its line
    void ReplaceZenbelsByNetworkDataList(const List<NwoZenbel>& records);
    void ApplyZenbelByNetworkData(const NwoZenbel& record);
    void ReplaceSymbolDataAll(const List<NwoSymbol>& records);
    void UpdateSymbolDataList(const List<NwoSymbol>& records);
    void UpdateSymbolData(const NwoSymbol& record);
    void ReplaceItemDataAll(const List<NwoItem>& records);
    void UpdateItemDataList(const List<NwoItem>& records);
    void UpdateItemData(const NwoItem& record);  // its number is what there is now

    // --- Parties
    std::vector<std::shared_ptr<Party>> parties;  // in the server's order; missing until the login
    int32_t currentPartyIndex = 0;
    std::shared_ptr<Party> alternativeParty;  // in place of the current one, for one battle
    std::shared_ptr<Party> currentParty() const;
    void SetCurrentPartyIndex(int32_t index, bool isSave);
    void ApplyPartiesByNetworkPartyList(const List<NwoParty>& records);
    void ApplyPartyByNetworkPartyData(int32_t index, const NwoParty& record);
    void ApplyPartyFlipSide(int32_t index, ArmyId army);  // which then starts on the field

    void ApplyMorvaParty(const NwoMorvaDetailInfo& morva);
    void ApplyGranWarsParty(const NwoGranWarsParty& source);
    void ApplyAntParty(const NwoAntParty& source, uint32_t bonusCardId);
    void ApplyRodParty(const NwoRodParty& source);
    void ApplyTutorialPartyData(std::shared_ptr<Party> party) { alternativeParty = std::move(party); }  // of a battle that was prepared
    void DisableAlternativeParty() { alternativeParty = nullptr; }
    void OnBattleEnd();

    // Units that together make a Morva.
    std::vector<std::shared_ptr<Party>> morvaPresetList;
    // Of both, what the player has changed and the server has not answered yet.
    const std::unique_ptr<SentParties> sentParties, sentPresets;
    int32_t currentRaidPresetIndex = 0;
    void SetCurrentRaidPresetIndex(int32_t index, bool isSave);
    void ApplyNwoFavoriteMorvaCreateSet(const List<NwoFavoriteMorvaCreateSet>& records);
    void ApplyNwoFavoriteMorvaCreateSet(int32_t index, const NwoFavoriteMorvaCreateSet& record);
    void ApplyNwoFavoriteMorvaCreateSetByNumber(const NwoFavoriteMorvaCreateSet& record);

    // --- Guilds, those applied to among them
    OrderedMap<int32_t, std::shared_ptr<DataGuild>> guilds;
    std::vector<std::shared_ptr<DataGuild>> GetParticipatingGuilDataList() const;
    std::vector<std::shared_ptr<DataGuild>> GetApplyingGuilDataList() const;
    void ApplyGuildList(const List<NwoGuildData>& records);
    void ReplaceGuildData(const NwoGuildData& record);

    // --- The tutorial
    void UpdateTutorialProgress(int64_t value);
    void UpdateTutorialProgress2(int64_t value);
    bool IsTutorialFinished(uint32_t phaseId) const;
    void SetTutorialProgress(uint32_t phaseId);  // here only; the server is told otherwise
    uint32_t antTutorialProgress = 0;
    uint32_t zenbelTutorialProgress = 0;
    bool IsAntTutorialFinished() const { return antTutorialProgress == 1000; }
    bool IsAntTutorialFinished(uint32_t step) const;
    bool IsZenbelTutorialFinished() const { return zenbelTutorialProgress == 100; }

    // --- What the login brought to show. Copies in the local save outlive a restart.
    List<NwoLendResult> lendResultList;
    List<NwoItem> bondRewardList;
    List<NwoLoginBonus> loginBonusList;
    bool isCallApiToGetLoginBonusList = false;
    std::vector<uint32_t> shownLoginMessageList;
    void ApplyLendResultList(const List<NwoLendResult>& records, bool isCacheList);
    void ApplyLoginBonusList(const List<NwoLoginBonus>& records, bool isCacheList);
    OrderedMap<uint32_t, std::string> firstNoticeList;  // pages to show once, by notice id
    void ApplyNwoFirstNoticeList(const List<NwoFirstNotice>& records);

    // --- Battles against players
    std::shared_ptr<NwoRodPartyBase> rodPartyBase;
    std::shared_ptr<NwoRodNotice> rodNotice;
    uint32_t rodBonusFlag = 0;
    struct LocalDataAnt {
        bool isAntSP = false;  // a special season
        int32_t boostNumOnTop = 0;
        std::shared_ptr<AntMissionDataList> missionData;
        std::shared_ptr<AntScoreData> antScoreData;
    };
    LocalDataAnt antData;
    void ForgetAntData();  // another account will play

    // --- Numbers in the local save, which a change writes at once
    int32_t antBoostNum() const;
    void SetAntBoostNum(int32_t num);
    int32_t adventQuestBoostNum() const;
    void SetAdventQuestBoostNum(int32_t num);
    int64_t rodStateFinishedAt() const;
    void SetRodStateFinishedAt(int64_t time);
    bool isRodMockMatchingPhaseCallAttention() const;
    void SetIsRodMockMatchingPhaseCallAttention(bool called);

    // --- Where "back" leads from a scene
    void SetSceneBackTarget(uint32_t sceneId, uint32_t sceneIdToBack) { sceneBackTarget[sceneId] = sceneIdToBack; }
    uint32_t GetSceneBackTarget(uint32_t sceneId) const;
    bool IsSetSceneBackTarget(uint32_t sceneId) const;
    static bool IsCurrentScene(uint32_t sceneId);
    bool HasBackScene(uint32_t sceneId) const;  // it is open, or one comes back to it
    void ResetSceneBackTarget(uint32_t currentSceneId, uint32_t nextSceneId);

    // --- Parts of their own
    const std::unique_ptr<Temporary> temporary;
    const std::unique_ptr<LocalDataReBattleOption> reBattleOption;
    const std::unique_ptr<GlobalGranWarsData> dataGranWars;
    const std::unique_ptr<DataUseRateRanking> useRateRanking;
    std::unique_ptr<SortDataManager> sortDataManager;

private:
    void RefreshParties();  // after units, symbols or Zenbel were made anew
    void UpdateTutorialProgress(size_t word, int64_t value);

    std::array<int64_t, 2> tutorialProgress{};
    OrderedMap<uint32_t, uint32_t> sceneBackTarget;
};

}  // namespace Data
}  // namespace Orvane
