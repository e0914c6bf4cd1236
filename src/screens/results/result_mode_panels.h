#pragma once

#include "engine/scene/component.h"

class BCTMPro;
class Image;
class Label;
struct DungeonData;
struct PBDungeonResult;

// The points of a guild war, as a cell among the rewards.
class GuildWarsPvpPointResourceReward : public Component {
public:
    Link<Label> textCount; // optional
    std::int32_t displayValue = 0;
    FIELDS_OF(Component, textCount, displayValue)

    void Init();
};

// What the result shows only after the battles of guild wars, the world raid and the world arena. All of it is hidden at first.
class ResultModePanels : public Component {
public:
    Link<GuildWarsPvpPointResourceReward> guildwarsPvpPoint;
    Link<BCTMPro> guildwarsPveDamageUI, worldArenaPlacementMatchState;
    Link<BCTMPro> arenaPoints; // after the battle, and how it has changed them
    Link<SceneObject> worldRaidMonsterKillCountObj, rewardParent, rewardOrigin;
    Link<BCTMPro> worldRaidMonsterKillCount, worldRaidTurnCount;
    Link<Image> totalHPBar;
    FIELDS_OF(Component, guildwarsPvpPoint, guildwarsPveDamageUI, worldArenaPlacementMatchState, arenaPoints,
              worldRaidMonsterKillCountObj, rewardParent, rewardOrigin, worldRaidMonsterKillCount, worldRaidTurnCount, totalHPBar)

    void Show(const DungeonData& dungeon, const PBDungeonResult& result);

private:
    void ShowRaid(const PBDungeonResult& result);
    void ShowRaidRewards(const PBDungeonResult& result);
    void ShowArenaPoints(const PBDungeonResult& result);
    void ShowWorldArena(const PBDungeonResult& result);
};
