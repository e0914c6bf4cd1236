#pragma once

#include "base/enums/scene_type.h"
#include "framework/actions/day_refresh.h"
#include "framework/actions/doors.h"
#include "widgets/social/floating_piece.h"

// The quick menu: a button that opens a panel with the ways to the main features. It also watches for the end of the day.
class FloatingMenuUI : public FloatingPiece {
public:
    enum class Status { Show, Hide, HideQuickly };

    Link<Button> worldBtn, storyBtn, weaponBtn, heroBtn, shopBtn, gachaBtn, contentsRankingBtn, mainBtn;
    Link<SceneObject> dungeonAlarm, shopAlarm, gachaAlarm;
    Link<SceneObject> gachaNewAlarm;                        // may be none
    Link<SceneObject> floatingAlartAlarm, floatingNewAlarm; // repeat the others on the closed button
    Link<Button> openBtn, closeBtn;
    Link<SceneObject> menuObj;
    float menuObjHeightPadding = 10; // how far the panel may stick out above or below the screen
    FIELDS_OF(FloatingPiece, worldBtn, storyBtn, weaponBtn, heroBtn, shopBtn, gachaBtn, contentsRankingBtn, mainBtn, dungeonAlarm,
              shopAlarm, gachaAlarm, gachaNewAlarm, floatingAlartAlarm, floatingNewAlarm, openBtn, closeBtn, menuObj,
              menuObjHeightPadding)

    FloatingMenuUI();

    // Without its animation.
    void Close() { SetStatus(Status::HideQuickly); }
    // Once the day is over the hub fetches the new one, and other scenes send the player there, also if it has come by itself
    // since they opened: with a refilled ticket, or after a night asleep.
    void CheckDailySeason(bool dayHasChanged);

protected:
    void Start() override;

private:
    void SetStatus(Status status);
    void ShowPanel(Status status);
    void PlacePanel();
    void WireRoutes();
    void SendToHub();

    // The badges, in floating_menu_alarms.cpp.
    void FollowAlarms();
    void UpdateAlarm();
    void UpdateDungeon();
    void UpdateRequestAlarm();
    void UpdateGachaAlarm();
    void UpdateMenuShopAlarm();
    void UpdateNaviAlarm();

    Reactive<Status> showMenu{Status::HideQuickly};
    Doors doors;
    DayRefresh dayRefresh;
    Slot newDayMessage;
};
