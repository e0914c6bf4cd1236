#pragma once

#include "screens/world_arena/world_arena_unit_profile_long.h"
#include "widgets/team/party_map.h"

class TimerButton;

// One choice of the ban and pick: a row of heroes, of whom the player or else the countdown takes one. Each step has its own.
class WorldArenaMatchUnitProfileUI : public Component {
public:
    ENUM_IN_CLASS(Mode, None = 0, Ban = 1, NotBan = 2)

    std::vector<Link<WorldArenaUnitProfileLong>> matchUserProfiles;
    std::int32_t timerDuration = 15;
    Link<TimerButton> timerBtn;
    FIELDS_OF(Component, matchUserProfiles, timerDuration, timerBtn)

    // Heroes of either list can't be chosen.
    void InitBan(const Heroes& heroes, const HeroUIDs& bans, const HeroUIDs& notBans) { Init(Mode::Ban, heroes, bans, notBans); }
    void InitNotBan(const Heroes& heroes, const HeroUIDs& bans, const HeroUIDs& notBans)
    {
        Init(Mode::NotBan, heroes, bans, notBans);
    }

    // The chosen hero's uid, once.
    Stream<std::int64_t> OnSelectUnit() const { return _subjectSelectUnit; }

protected:
    void Start() override;

private:
    void Init(Mode newMode, const Heroes& heroes, const HeroUIDs& bans, const HeroUIDs& notBans);
    bool IsFree(std::int64_t uid) const;
    void Select(std::int64_t uid);
    void TimeOut();
    void Confirm();

    Mode mode = Mode::None;
    HeroUIDs banList, notBanList;
    std::int64_t selectedUnitUID = NoHeroUID;
    bool isCall = false; // the choice has been told
    Subject<std::int64_t> _subjectSelectUnit;
};
