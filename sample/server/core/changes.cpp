/*
 * Works out what a client must be told about its account by comparing two holdings, kind by kind
 * and key by key. Changes compares the present state with the stored account, CatchUp with what
 * the caller has been told. ForEachKind names the lists of each kind, and Comparison fills them.
 * After the commit NoteAsTold carries the same changes into the visitor's told set, from which the
 * next CatchUp starts.
 */
#include "sample/server/core/changes.h"

#include "base/record_lists.h"
#include "base/records/all.h"
#include "sample/server/core/account.h"
#include "sample/server/core/accounts.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/transaction.h"
#include "sample/server/core/visitors.h"

namespace Server {

namespace {

using Set = BRCheckServerInfo;

// So many deletions of a kind are remembered, for a client that may have missed them.
constexpr std::size_t RememberedDeletions = 100;

// One kind of record: how it is keyed, and its lists in a change set. Holdings stand in the list of the added.
template<class T> struct Kind {
    using List = std::vector<Ref<T>> Set::*;

    // Keys of one number and of three share one type, so a single comparison serves all kinds.
    Type3int64 (*keyOf)(const T&);
    List added;
    // A kind with just one list tells new and altered records alike in it. Without a deleted list,
    // the loss of a record is not told.
    List changed = added;
    List deleted = nullptr;

    OrderedMap<Type3int64, Ref<T>> Index(const std::vector<Ref<T>>& records) const
    {
        OrderedMap<Type3int64, Ref<T>> index;
        for (const auto& record : records)
            index.Set(keyOf(*record), record);
        return index;
    }
};

template<auto field, class T> Type3int64 By(const T& record)
{
    return {record.*field};
}

template<class T> Type3int64 ByTypes(const T& record)
{
    return {record.Type1, record.Type2, record.Type3};
}

// Gives every record the same key, for kinds of which an account has one. An altered record then
// counts as changed, not as one deleted and another added.
template<class T> Type3int64 OnlyOne(const T&)
{
    return {};
}

// visit gets a different type at each call, so it must be generic. A kind missing here never
// reaches a change set, even if Holdings fills its list.
void ForEachKind(auto visit)
{
    visit(Kind<BRPostInfo>{By<&BRPostInfo::UID>, &Set::vecAddPost, &Set::vecChangePost, &Set::vecDelPost});
    visit(Kind<BRFriendInfo>{By<&BRFriendInfo::AccountID>, &Set::vecAddFriendInfo, &Set::vecChangeFriendInfo,
                             &Set::vecDelFriendInfo});
    visit(Kind<BRUnitInfo>{By<&BRUnitInfo::UID>, &Set::vecAddUnitInfo, &Set::vecChangeUnitInfo, &Set::vecDelUnitInfo});
    visit(Kind<BRCommanderInfo>{By<&BRCommanderInfo::ID>, &Set::vecAddCommander, &Set::vecChangeCommander});
    visit(Kind<BRArtifactInfo>{By<&BRArtifactInfo::UID>, &Set::vecAddArtifactInfo, &Set::vecChangeArtifactInfo,
                               &Set::vecDelArtifactInfo});
    visit(Kind<BRAccessoryInfo>{By<&BRAccessoryInfo::UID>, &Set::vecAddAccessoryInfo, &Set::vecChangeAccessoryInfo,
                                &Set::vecDelAccessoryInfo});
    visit(Kind<BRSceneCard>{By<&BRSceneCard::UID>, &Set::vecAddSceneCard, &Set::vecChangeSceneCard, &Set::vecDelSceneCard});
    visit(Kind<BRDimensionGacha>{By<&BRDimensionGacha::ID>, &Set::vecAddDimensionGacha, &Set::vecChangeDimensionGacha,
                                 &Set::vecDelDimensionGacha});
    visit(Kind<BRRequestInfo>{By<&BRRequestInfo::SceneType>, &Set::vecAddRequest, &Set::vecChangeRequest, &Set::vecDelRequest});
    visit(Kind<BRMissionInfo>{By<&BRMissionInfo::ID>, &Set::vecAddMissionInfo, &Set::vecChangeMissionInfo,
                              &Set::vecDelMissionInfo});
    visit(Kind<BRShopGoods>{By<&BRShopGoods::GoodsUID>, &Set::vecAddShopGoods, &Set::vecChangeShopGoods, &Set::vecDelShopGoods});
    visit(Kind<BRResourceInfo>{ByTypes, &Set::vecAddResourceInfo});
    visit(Kind<BRCollectionInfo>{ByTypes, &Set::vecAddCollectionInfo});
    visit(Kind<BRSubScriptionSaleInfo>{By<&BRSubScriptionSaleInfo::SubscriptionType>, &Set::vecChangeSubScriptionSaleInfo});
    visit(Kind<BRBossDungeonDailyReward>{By<&BRBossDungeonDailyReward::GropuID>, &Set::vecChangeBossDungeonDailyReward});
    visit(Kind<BRWorldRaidDailyReward>{By<&BRWorldRaidDailyReward::GropuID>, &Set::vecChangeWorldRaidDailyReward});
    visit(Kind<BRSellLimit>{By<&BRSellLimit::GoodsUID>, &Set::vecChangeSellLimit});
    visit(Kind<BRGachaChoiceCubeInfo>{By<&BRGachaChoiceCubeInfo::gachaID>, &Set::vecChangeGachaChoiceCubeInfo});
    visit(Kind<BRAttendanceEvent>{By<&BRAttendanceEvent::EventType>, &Set::vecChangeAttendanceEvent});
    visit(Kind<BRAttendanceInfo>{OnlyOne, &Set::vecChangeAttendanceInfo});
    visit(Kind<BRAttendanceEvent2>{OnlyOne, &Set::vecChangeAttendanceEvent2});
    visit(Kind<BRAttendanceMissionEvent>{OnlyOne, &Set::vecChangeAttendanceMissionEvent});
    visit(Kind<BRDimensionGapInfo>{OnlyOne, &Set::vecChangeDimensionGapInfo});
    visit(Kind<BRAlienInfo>{OnlyOne, &Set::vecChangeAlienInfo});
    visit(Kind<BRGachaEvent>{OnlyOne, &Set::vecChangeGachaEvent});
}

// Two holdings of an account, and what is to count as changed although it is equal.
struct Comparison {
    // If before holds records 1 and 2, and now holds an altered 2 and a new 3, then 3 is added, 2
    // changed and 1 deleted.
    template<class T> void operator()(const Kind<T>& kind) const
    {
        auto former = kind.Index(before.*kind.added);
        const auto present = kind.Index(now.*kind.added);
        auto& changed = changes.*kind.changed;

        // What was fetched is told even when equal, but only if both sides have it. A new record
        // is told by the loop below anyway.
        for (const auto& [name, key] : fetched)
            if (name == TypeName<T>() && present.Contains({key}) && former.Contains({key}))
                changed.push_back(present.Get({key}));
        // A copy, because changed grows in the next loop and may be the very list that takes the
        // added records. It keeps a fetched record from being told twice.
        const auto fetchedOnes = changed;

        for (const auto& [key, record] : present) {
            const Ref<T> old = former.Get(key);
            if (!old)
                (changes.*kind.added).push_back(record);
            else if ((tellsAll || !Equal(*old, *record)) && std::ranges::count(fetchedOnes, record) == 0)
                changed.push_back(record);
        }

        if (!kind.deleted)
            return;
        // The client may have missed earlier deletions, so the remembered ones are told again
        // unless the record is back. They join former only after the loop above; before it, a
        // record that came back would pass for one the client still has.
        if (tellsAll)
            for (const auto& record : before.*kind.deleted)
                former.Add(kind.keyOf(*record), record);
        for (const auto& [key, record] : former)
            if (!present.Contains(key))
                (changes.*kind.deleted).push_back(record);
    }

    const Set& before;
    const Set& now;
    Set& changes;
    std::span<const OpenAccount::Fetched> fetched;
    bool tellsAll = false;
};

// Does to what a client has been told what the change set does to its store.
void NoteAsTold(Set& told, const Set& changes)
{
    // Added and changed records are both simply set by key, so kinds that use one list for both
    // may go through it twice with the same result.
    ForEachKind([&](const auto& kind) {
        auto held = kind.Index(told.*kind.added);
        for (const auto list : {kind.added, kind.changed})
            for (const auto& record : changes.*list)
                held.Set(kind.keyOf(*record), record);
        if (kind.deleted) {
            auto& gone = told.*kind.deleted;
            // Only what the client was thought to hold is remembered as gone. A deletion told a
            // second time finds nothing to remove and is not noted again.
            for (const auto& record : changes.*kind.deleted)
                if (held.Remove(kind.keyOf(*record)))
                    gone.push_back(record);
            // Drops the oldest from the front: of 103 deletions the first 3 go, and of 100 or
            // fewer none.
            gone.erase(gone.begin(), gone.end() - static_cast<std::ptrdiff_t>(std::min(gone.size(), RememberedDeletions)));
        }
        told.*kind.added = held.Values();
    });
    if (!changes.vecChangeUserExp.empty())
        told.vecChangeUserExp = changes.vecChangeUserExp;
}

Ref<Set> ChangesSince(const Set& before, bool tellsAll)
{
    // Snapshot also renews the heroes' copies of their equipment, so a change of equipment shows
    // up as a change of the heroes.
    const Set now = Snapshot().Holdings();
    const auto changes = Ref<Set>::Make();
    ForEachKind(Comparison{before, now, *changes, Transaction::Current().account->fetched, tellsAll});
    if (tellsAll || before.vecChangeUserExp != now.vecChangeUserExp)
        changes->vecChangeUserExp = now.vecChangeUserExp;

    // The records are shared with the state and may change later. Without the deep copy the told
    // set would change along with them, and the next comparison would find no difference. An
    // account without a visitor has nothing to note.
    if (const auto visitor = VisitorOf(AccountID()))
        AfterCommit([visitor, sent = DeepCopy(*changes)] { NoteAsTold(*visitor->told, sent); });
    return changes;
}

} // namespace

Ref<BRCheckServerInfo> Changes()
{
    const auto stored = AsStored<Account>(AccountID());
    // An account with nothing stored is compared with an empty set, so all it holds is told as
    // added.
    return ChangesSince(stored ? stored->Holdings() : Set(), /*tellsAll=*/false);
}

Ref<BRCheckServerInfo> CatchUp()
{
    const auto caller = Caller();
    // When the caller may have missed something, everything is told, equal or not.
    const auto changes = ChangesSince(*caller->told, caller->mayHaveMissed);
    changes->vecSeasonValue = RunningSeasons();
    // Waits for the commit, so that a request that fails before it leaves the full telling due.
    AfterCommit([caller] { caller->mayHaveMissed = false; });
    return changes;
}

} // namespace Server
