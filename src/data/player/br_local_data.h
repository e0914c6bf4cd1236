#pragma once

#include "data/player/change_map.h"
#include "engine/core/ref.h"

struct BRCheckServerInfo;
struct BRResourceInfo;
struct Material;
struct PBUserRankUp;

// What holds from the hub on until the player is back there: the hub forgets it each time it opens.
struct ScreenSelections {
    ScreenSelections();

    // The player's own choices, which he finds again by any way.
    bool SelectHardMode = false;           // on the story map
    std::int32_t SelectTrainingTower = -1; // the tower entered last

    // The alien boss fought last, which the story map shows once more.
    std::int32_t SelectPrevPlayAlienDungeonAccountID = -1;
    std::int64_t SelectPrevPlayAlienDungeonUID = -1; // 0 after Clear

    // What a reply has brought for the screen that asked, beside what it publishes.
    std::vector<Ref<BRResourceInfo>> bossDungeonDailyReward;
    std::vector<Ref<BRResourceInfo>> gachaRewardPopupDisplay;
    std::vector<Ref<BRResourceInfo>> dungeonGetStarReward;
    Ref<BRResourceInfo> upgradeLastReward;

    std::int32_t relayMissionOpenType = -1; // the open relay group; -1 if none is
    bool relayMissionAllClear = false;
    bool bCombinedPopupAleadyShown = false;

    // For developers and testers.
    bool activeHeartHeaterSkipQAFunction = false;
    bool activeHeartHeaterBurnDieQAFunction = false;
    bool skillCreateScene = false; // a battle runs in the skill sandbox
};

// What lasts across scene changes but is neither the server's nor saved, and the materials that many widgets share.
struct BRLocalData : ScreenSelections {
    static BRLocalData& Instance();

    // Forgets the selections. The three fields below stay.
    void Clear();

    std::int32_t SelectDungeonSeason = 0;                                      // which the story map shows
    std::vector<std::pair<Ref<BRCheckServerInfo>, ChangeMap>> SaveBillingData; // purchases confirmed during the sign-in
    Ref<PBUserRankUp> rankupData;                                              // a new rank that is announced after the battle

    static Ref<Material> mask2DMaterial();
    static Ref<Material> mask3DMaterial();
    static Ref<Material> goldSceneCardMaterial();
    static Ref<Material> grayScale();
    static Ref<Material> BlurCanvas(); // behind popups
    static Ref<Material> GradeD();
    static Ref<Material> GradeC();
    static Ref<Material> GradeB();
    static Ref<Material> GradeA();
    static Ref<Material> GradeS();
    static Ref<Material> GradeSS();
    static Ref<Material> GradeSSS();
    static Ref<Material> UnitClassA();
    static Ref<Material> UnitClassS();
    static Ref<Material> UnitClassSS();
    static Ref<Material> UnitClassSSS();
};
