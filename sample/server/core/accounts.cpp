/*
 * Moves the server's work from account to account and writes the opened ones back. A Visit makes
 * State() stand for another account, filling it from storage on the first visit within a
 * transaction, and its end returns to the account before. Opened accounts stay in the
 * transaction's map, so a later visit finds them as they were left. SaveOpenAccounts visits each
 * again, takes a Snapshot and renews what other players see of it.
 */
#include "sample/server/core/accounts.h"

#include "base/enums/heroes/e_item_type.h"
#include "base/records/all.h"
#include "data/player/login.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/seasons.h"
#include "data/player/server_time.h"
#include "data/player/state_exchange.h"
#include "data/rules/events/event_list.h"
#include "data/rules/heroes/total_power.h"
#include "sample/server/core/account.h"
#include "sample/server/core/calendar.h"
#include "sample/server/core/catalogue.h"
#include "sample/server/core/events.h"
#include "sample/server/core/moments.h"
#include "sample/server/core/refusal.h"
#include "sample/server/core/transaction.h"

namespace Server {

namespace {

// A null account is allowed and stands for nobody: the transaction's blank state and its own
// events are used. The event list and the time live outside the state, so they have to be set
// along with it.
void Enter(const Ref<OpenAccount>& account)
{
    Transaction& transaction = Transaction::Current();
    transaction.account = account;
    BMUserInfo::ExchangeState(account ? &account->state : &transaction.blank);
    BMEvent::vecEventInfo() = account ? account->events : transaction.events;
    BMUserInfo::SetCurrentTime(transaction.now);
}

// Needs the account to be entered already, since State(), AccountID() and the transaction's
// account must all mean the one being filled.
void FillStore(const Account& stored)
{
    State().AccountID = AccountID();
    State().RankInfo = Transaction::Current().blank.RankInfo;
    BMUserInfo::AddSeasonValue(RunningSeasons());
    BMUserInfo::ApplyLogin(Catalogue());
    stored.ApplyToStore();
    // EventsAt needs State().RegDate, so this comes after the stored account is applied. The list
    // is kept in the account as well, because Enter sets it from there on each later visit.
    BMEvent::vecEventInfo() = Transaction::Current().account->events = EventsAt(Now(), State().RegDate);
    RunShares(Moment::Opened);
}

// The heroes' slots tell who wears what. A slot whose piece is gone is emptied.
template<class Piece> void RenewWorn(const OrderedMap<std::int64_t, Ref<Piece>>& owned,
                                     std::vector<Ref<Piece>> BRUnitInfo::* copies, std::initializer_list<EItemType> slots)
{
    // Every piece starts as unworn, and the slots below then claim theirs. A piece taken off since
    // the last time thus ends at -1.
    for (const auto& [uid, piece] : owned)
        piece->EquipUnitUID = -1;
    for (const auto& [uid, hero] : State().UserUnitInfo) {
        auto& worn = (*hero).*copies;
        worn.clear();
        for (const auto& slot : hero->vecEquipInfo) {
            // Slots of other kinds must be left alone. Without this test the call for artifacts
            // would not find an accessory's key among the artifacts and would empty that slot.
            if (std::ranges::count(slots, static_cast<EItemType>(slot->ItemType)) == 0)
                continue;
            if (const auto piece = owned.Get(slot->ItemKey)) {
                piece->EquipUnitUID = uid;
                worn.push_back(piece);
            } else {
                slot->ItemKey = -1;
            }
        }
    }
}

} // namespace

// former is set before the body runs, so it holds the account that was current before Enter
// changes it.
Visit::Visit(std::int32_t accountID) : former(Transaction::Current().account)
{
    auto& accounts = Transaction::Current().accounts;
    if (const auto open = accounts.Get(accountID)) {
        Enter(open);
        return;
    }

    // Comes before the map gains an entry, so an unknown id leaves none behind.
    const auto stored = Require(Find<Account>(accountID));
    const auto account = accounts[accountID] = Ref<OpenAccount>::Make();
    account->id = accountID;
    Enter(account);
    try {
        FillStore(*stored);
    } catch (...) {
        // A constructor that throws gets no destructor call, so the way back has to be taken here.
        Enter(former);
        throw;
    }
}

// Each visit remembers only the one before it, so nested visits must end in reverse order, as
// local variables do.
Visit::~Visit()
{
    Enter(former);
}

std::int32_t AccountID()
{
    return Require(Transaction::Current().account, NotSignedIn)->id;
}

Ref<BRUserInfo> Card::UserInfo() const
{
    return Ref<BRUserInfo>::Of({.NickName = NickName,
                                .Exp = Exp,
                                .RegDate = RegDate,
                                .LastLoginDate = LastLoginDate,
                                .RepresentProfile = RepresentProfile,
                                .AccountID = AccountID,
                                .TeamType = TeamType,
                                .FirstShopBuyTime = FirstShopBuyTime,
                                .SkinID = SkinID,
                                .WallPaperID = WallPaperID});
}

ArenaPlaces ArenaPlaces::Of(const Account& account)
{
    return {account.first.brArenaInfo, account.first.TagArenaInfo, account.first.worldArenaInfo};
}

Ref<Card> OwnCard()
{
    const PlayerState& state = State();
    auto team = BMUserInfo::GetPartyUnitInfo(ToInt(PartyType::Dungeon));
    // Empty places come as null. The card's party still tells the places, so team may close up.
    std::erase(team, nullptr);
    // Others see these copies. The owner's client reports his heroes' power only now and then, and a neighbour has none.
    double power = 0;
    for (auto& hero : team) {
        // The power is worked out on the owner's hero, and the result is written to a clone, so
        // his own record keeps its TotalPower. The sum is cut only at the end: two heroes of 10.6
        // show 10 each, but 21 together.
        const double own = BMUnit::GetTotalPower(hero);
        hero = hero.Clone();
        hero->TotalPower = Truncate(own);
        power += own;
    }
    return Ref<Card>::Of({.AccountID = AccountID(),
                          .NickName = state.NickName,
                          .Exp = state.Exp,
                          .RepresentProfile = state.ProfileID,
                          .SkinID = BMUserInfo::GetUnitSkinItemIDFromID(state.ProfileID),
                          .WallPaperID = state.WallPaperID,
                          .TeamType = state.TutorialTeamType,
                          .RegDate = state.RegDate,
                          .LastLoginDate = state.LastLoginDate,
                          .FirstShopBuyTime = state.FirstShopBuyTime,
                          .party = BMUserInfo::GetDungeonPartyInfo(),
                          .team = team,
                          .power = Truncate(power)});
}

Account Snapshot()
{
    using enum EItemType;
    // Must run before OfStore, which takes up the heroes and pieces changed here.
    RenewWorn(State().UserArtifact, &BRUnitInfo::vecArtifactInfo, {ArtifactWeapon, ArtifactArmor});
    RenewWorn(State().SceneCard, &BRUnitInfo::vecSceneCardInfo, {SceneCardSlot1, SceneCardSlot2, SceneCardSlot3});
    RenewWorn(State().UserAccessory, &BRUnitInfo::vecAccessory, {Accessory1, Accessory2});

    Account account = Account::OfStore();
    account.first.brDimensionGapInfo = Own<BRDimensionGapInfo>();
    return account;
}

void SaveOpenAccounts()
{
    for (const std::int32_t accountID : Transaction::Current().accounts.Keys()) {
        const Visit visit(accountID);
        const auto stored = AsStored<Account>(accountID);
        const auto account = Own<Account>();
        *account = Snapshot();
        // The account itself is written by now. Only the card and the arena places are spared when
        // nothing differs; an account with nothing stored gets both.
        if (stored && Equal(*stored, *account))
            continue;
        *Own<Card>() = *OwnCard();
        *Own<ArenaPlaces>() = ArenaPlaces::Of(*account);
    }
}

} // namespace Server
