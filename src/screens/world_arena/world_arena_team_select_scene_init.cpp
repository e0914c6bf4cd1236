/*
 * Prepares the team screen for the world arena and decides whether a search may begin. Created
 * loads the selected dungeon and the stored party, on which the setting and the hero list in Start
 * build. A press on the start button must find no search open and a ticket where one is due, and
 * StartGame then checks the line-up itself. What passes is handed to the waiting popup, which
 * carries the heroes and slots from there.
 */
#include "base/records/account/br_resource_info.h"
#include "base/records/heroes/br_unit_info.h"
#include "data/player/possessions/parties.h"
#include "data/player/possessions/units.h"
#include "data/player/selection.h"
#include "data/rules/dungeons/dungeon_data.h"
#include "data/rules/dungeons/dungeon_lookups.h"
#include "engine/core/log.h"
#include "framework/actions/day_refresh.h"
#include "framework/popup_args/world_arena.h"
#include "framework/popups/bm_popup_box.h"
#include "framework/popups/error_popups.h"
#include "framework/popups/purchase_popups.h"
#include "framework/scenes/bm_scene.h"
#include "framework/text/bctm_pro.h"
#include "screens/world_arena/match_state.h"
#include "widgets/team/team_select_info_dependency.h"

// The player chooses the seven heroes that he takes into the ban and pick, and starts the search.
class WorldArenaTeamSelectSceneInit : public TeamSelectInfoDependency {
public:
    ContentsType partyType = ContentsType::WorldArena;
    Link<Button> BackSceneBtn, StartPvPBtn;
    // Two bans on each side leave five of these seven for the battle.
    std::int32_t partyCount = 7;
    Link<BCTMPro> rankingMatchText, practiceMatchText;
    Link<SceneObject> price;
    bool checkTicket = true;
    FIELDS_OF(TeamSelectInfoDependency, partyType, BackSceneBtn, StartPvPBtn, partyCount, rankingMatchText, practiceMatchText,
              price, checkTicket)

protected:
    void Created() override
    {
        // The dungeon is read from the player's selection, so that must be set before this scene
        // opens.
        dungeonData = BMContents::RequireDungeonData(BMUserInfo::State().SelectDungeon);
        BMUserInfo::SetContents(dungeonData->ModeType(), dungeonData->DungeonID());
        FillDungeonPartyInfo(BMUserInfo::GetPartyInfo(partyType), partyType);
    }

    void Start() override
    {
        BackSceneBtn->OnPress().Subscribe(this, [] { BMScene::PreScene(); });
        SetBackPressKey();
        KeepTicketsFilled(this);
        StartPvPBtn->OnPress().Subscribe(this, [this] {
            // The popup is looked for first, so that a press during a search neither offers
            // tickets nor starts a second search.
            if (!BMPopupBox::CheckPopupBox("PopupboxWorldArenaMatchWaiting"_popup) && HasTicketOrOffer())
                StartGame();
        });
        rankingMatchText->Object()->Show(IsRanked());
        practiceMatchText->Object()->Show(!IsRanked());
        // The price goes by the same test as the ticket check, so the button asks for what it
        // shows.
        price->Show(TakesTicket());
        InitSetting();
        InitHeroList(partyType);
        ShowFront1DetailUnit();
    }

private:
    static bool IsRanked() { return MatchState().matchMode == MatchMode::ERanking; }

    // Practice and active placement matches take no ticket, and neither does any match while
    // checkTicket is off.
    bool TakesTicket() const { return checkTicket && IsRanked() && !MatchState().IsActivePlacementMatch(); }

    bool HasTicketOrOffer() const
    {
        const BRResourceInfo ticket{ResourceType::WorldArenaTicket, -1, -1, 1};
        // Where no ticket is due the right side is not evaluated, so a practice match brings up no
        // offer.
        return !TakesTicket() || BMPopupBox::HasOrOffer(ticket, BMError::Error_NotEnoughWorldArenaDungeonJoinCost);
    }

    void StartGame()
    {
        const PartySlots slots = Slots();
        if (HoldsHeroTwice(slots))
            return Log::Info("중복된 유닛이 존재합니다.");

        Heroes heroes;
        for (const auto& slot : slots)
            if (const auto hero = HeroOf(*slot))
                heroes.push_back(hero);
        if (std::ssize(slots) != partyCount || heroes.size() != slots.size())
            return BMPopupBox::ShowClientError(BMError::Error_WorldArenaNotFullPartySlot);
        // The slots are still needed for ChangedSlots, while the heroes are moved, as nothing here
        // uses them afterwards.
        ShowMatchWaitingPopup(std::move(heroes), ChangedSlots(slots));
    }

    static void ShowMatchWaitingPopup(Heroes unitInfo, PartySlots vecInfo)
    {
        const auto search = Ref<PBWorldArenaMatchWaiting>::Make();
        search->unitInfo = std::move(unitInfo);
        search->partyInfo = std::move(vecInfo);
        BMPopupBox::ShowPopupBox(search);
    }
};
COMPONENT(WorldArenaTeamSelectSceneInit)
