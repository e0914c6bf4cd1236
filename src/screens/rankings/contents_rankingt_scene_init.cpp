/*
 * Runs a ranking screen in which one tab is chosen at a time. Start lists the tabs, hides those
 * switched off and opens the first usable one. Open records the choice in state, clears the lists
 * and asks the server; Fill shows the answer. A press goes through OnTabPressed, which either
 * opens the tab or puts the toggles back as they were.
 */
#include "base/enums/scene_type.h"
#include "base/records/arenas/br_contents_ranker.h"
#include "data/rules/events/locks.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/toggle.h"
#include "framework/scenes/base_scene.h"
#include "framework/scenes/bm_scene.h"
#include "net/game_server/arenas.h"
#include "net/protocol/game/arenas.h"
#include "net/session/request_guard.h"
#include "screens/rankings/contents_rank_scroll_view.h"

// The ranking of one content at a time, chosen by tabs.
class ContentsRankingtSceneInit : public BaseScene {
public:
    Link<Button> closeBtn;
    Link<Toggle> arenaToggle, worldArena, bossPhinix, bossSalamander, bossColossus, ordealTower, ordealTower0, ordealTower1,
        ordealTower2, ordealTower3, ordealTower4, worldRaid;
    Link<ContentsRankScrollView> arenaScrollview, worldArenaScrollview, bossScrollview, ordealTowerScrollview,
        worldRaidScrollview;
    Link<BCTMPro> heading;    // repeats the chosen tab's text
    Link<SceneObject> towers; // the tabs of the single towers, shown with those of all
    Link<SceneObject> empty;
    FIELDS_OF(BaseScene, closeBtn, arenaToggle, worldArena, bossPhinix, bossSalamander, bossColossus, ordealTower, ordealTower0,
              ordealTower1, ordealTower2, ordealTower3, ordealTower4, worldRaid, arenaScrollview, worldArenaScrollview,
              bossScrollview, ordealTowerScrollview, worldRaidScrollview, heading, towers, empty)

protected:
    void Start() override
    {
        closeBtn->OnPress().Subscribe(this, [] { BMScene::LoadScene(SceneType::EMenu); });
        SetBackPressKey();

        // The tabs must be listed before Open runs, as it walks them to set toggles and clear
        // lists.
        tabs = ListTabs();
        for (const Tab& tab : tabs) {
            tab.toggle->Object()->Show(!BMEvent::CheckSystemFunctionOff(tab.function));
            tab.toggle->OnPress().Subscribe(this, [this, tab] { OnTabPressed(tab); });
        }
        // A tab of a single tower is never the first choice. If every main tab is switched off,
        // the first of the list is opened all the same, so that state always has a content.
        const auto first = std::ranges::find_if(
            tabs, [](const Tab& tab) { return !tab.isSubTab && !BMEvent::CheckSystemFunctionOff(tab.function); });
        Open(first != tabs.end() ? *first : tabs.front());
    }

private:
    struct Tab {
        ContentsType content;
        Link<Toggle> toggle;
        ELOCKEVENT function; // by which the server switches it off
        // Tabs may share a list: the three bosses use one, and the six tabs of the ordeal towers
        // another.
        Link<ContentsRankScrollView> list;
        bool isSubTab = false;
    };

    // In the order in which one is chosen to begin with.
    std::vector<Tab> ListTabs() const
    {
        using enum ContentsType;
        // The numbers of contents and toggles are shifted by one: OrdealTower1 belongs to
        // ordealTower0, and OrdealTower5 to ordealTower4.
        return {
            {ArenaAttack, arenaToggle, SystemFunction::ArenaRanking, arenaScrollview},
            {BossDungeon1, bossPhinix, SystemFunction::BossRankings, bossScrollview},
            {BossDungeon2, bossSalamander, SystemFunction::BossRankings, bossScrollview},
            {BossDungeon3, bossColossus, SystemFunction::BossRankings, bossScrollview},
            {OrdealTower, ordealTower, SystemFunction::OrdealRanking, ordealTowerScrollview},
            {OrdealTower1, ordealTower0, SystemFunction::OrdealRanking1, ordealTowerScrollview, true},
            {OrdealTower2, ordealTower1, SystemFunction::OrdealRanking2, ordealTowerScrollview, true},
            {OrdealTower3, ordealTower2, SystemFunction::OrdealRanking3, ordealTowerScrollview, true},
            {OrdealTower4, ordealTower3, SystemFunction::OrdealRanking4, ordealTowerScrollview, true},
            {OrdealTower5, ordealTower4, SystemFunction::OrdealRanking5, ordealTowerScrollview, true},
            {WorldArena, worldArena, SystemFunction::WorldArenaRanking, worldArenaScrollview},
            {WorldRaid, worldRaid, SystemFunction::WorldRaidRanking, worldRaidScrollview},
        };
    }

    // The chosen tab asks again only when its list has not come. A press that does nothing is taken back.
    void OnTabPressed(const Tab& tab)
    {
        // Both tests are needed. A shared list may be on for another tab, and state already names
        // the new tab while its list is still hidden.
        const bool isOnShow = tab.content == state && tab.list->Object()->IsOn();
        if (request.IsBusy() || isOnShow)
            MarkChosenTab();
        else
            Open(tab);
    }

    void Open(const Tab& chosen)
    {
        // Set first, because MarkChosenTab and the request both read it.
        state = chosen.content;
        MarkChosenTab();
        heading->SetStringID(chosen.toggle->Object()->GetBelow<BCTMPro>()->stringID);
        // True for the tab of all towers and for those of the single ones, so the sub-tabs stay
        // while the player moves among them.
        towers->Show(chosen.list == ordealTowerScrollview);
        empty->Show(false);
        // All lists are emptied and hidden until Fill, so no rows of the former tab stand under
        // the new heading.
        for (const Tab& tab : tabs) {
            tab.list->ClearItem();
            tab.list->Object()->Show(false);
        }

        // The answer comes later, so its handler holds its own link to the list and not the
        // reference to the tab.
        request.Send(
            this, [&] { GameServer::GetRankInfoReq(ToInt(state)); }, GameServer::OnGetRankInfoAck(),
            [this, list = chosen.list](const std::vector<Ref<BRContentsRanker>>& rankers) { Fill(list, rankers); });
    }

    void Fill(Link<ContentsRankScrollView> list, const std::vector<Ref<BRContentsRanker>>& rankers)
    {
        empty->Show(rankers.empty());
        list->Object()->Show(true);
        // The lists are reused, so the content goes back to its start; otherwise a new ranking
        // would open where the last one was scrolled to.
        list->Object()->Get<ScrollArea>()->SetContentPosition({});
        list->SetItemList(rankers);
    }

    // Sets every toggle and not just the pressed one, which both switches off the former tab and
    // undoes a press that was turned down.
    void MarkChosenTab()
    {
        for (const Tab& tab : tabs)
            tab.toggle->SetOn(tab.content == state);
    }

    std::vector<Tab> tabs;
    ContentsType state = ContentsType::None;
    // While it is busy no other tab can be opened, so an answer belongs to the tab that state
    // names.
    RequestGuard request;
};
COMPONENT(ContentsRankingtSceneInit)
