/*
 * Edits the team that defends in the arena and saves it on the server. Created fills the slots
 * from the stored party, Start wires the buttons and sets up the hero list, and ChangeParty checks
 * the slots before sending them. A successful save leads on to leaving the scene.
 */
#include "base/record_lists.h"
#include "base/records/heroes/br_party_info.h"
#include "content/texts/bm_string.h"
#include "data/player/possessions/parties.h"
#include "data/player/selection.h"
#include "engine/ui/controls/button.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/message_popups.h"
#include "framework/scenes/bm_scene.h"
#include "net/protocol/game/arenas.h"
#include "net/session/request_guard.h"
#include "screens/arena/venue.h"
#include "widgets/team/team_select_info_dependency.h"

namespace {

constexpr std::int32_t ChooseHeroText = 901092;

} // namespace

// The team that other players meet in the arena. Who has none can leave only by saving one.
class PvPDefenseTeamSelectSceneInit : public TeamSelectInfoDependency {
public:
    ContentsType partyType = ContentsType::ArenaDefense;
    Link<Button> BackSceneBtn, FixTeamBtn;
    FIELDS_OF(TeamSelectInfoDependency, partyType, BackSceneBtn, FixTeamBtn)

    void ChangeParty()
    {
        const PartySlots slots = Slots();
        if (HoldsHeroTwice(slots)) {
            Log::Info("중복된 유닛이 존재합니다.");
            return BMPopupBox::ShowClientError(BMError::Error_ChangePartyDuplicateUnit);
        }
        // A slot with NoHeroUID is an empty place. A single filled slot is enough to pass, so a
        // team of one hero can be saved.
        if (!AnyOf(slots, [](const BRPartyInfo& slot) { return slot.UnitUID != NoHeroUID; }))
            return void(BMPopupBox::ShowMessage(BMString::GetString(ChooseHeroText)));

        // Just the changed slots go out. The last callback keeps the departure in `leaving`, so
        // that it can still be watched once the save itself is over.
        save.Send(
            this, [&] { GameServer::ChangeArenaDefensePartyReq(ChangedSlots(slots)); },
            [this] { leaving = Venue::Arena().LeaveWithOpponents(this); });
    }

protected:
    void Created() override
    {
        BMUserInfo::SetContents(ContentsType::ArenaDefense, -1);
        FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(PartyType::ArenaDefense), partyType);
    }

    void Start() override
    {
        // One check governs both ways back: without a stored team the button is hidden and the
        // back key is not set up here.
        const bool mayLeave = !BMUserInfo::CheckEmptyParty(PartyType::ArenaDefense);
        BackSceneBtn->Object()->Show(mayLeave);
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        if (mayLeave)
            SetBackPressKey();
        FixTeamBtn->OnPress().Subscribe(this, [this] { ChangeParty(); });

        InitSetting();
        InitHeroList(partyType);
        ShowFront1DetailUnit();
    }

    // Saving and leaving count as one operation. Without the second test the scene would report
    // itself idle while it is already on its way out.
    bool IsSending() const override { return save.IsBusy() || leaving.IsActive(); }

private:
    RequestGuard save;
    Slot leaving;
};
COMPONENT(PvPDefenseTeamSelectSceneInit)
