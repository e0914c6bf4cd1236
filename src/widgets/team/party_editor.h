#pragma once

#include "base/enums/bm_error.h"
#include "base/enums/modes/contents_type.h"
#include "base/enums/modes/party_type.h"
#include "engine/ui/controls/button.h"
#include "framework/scenes/base_scene.h"
#include "widgets/heroes/sort_filter_ui.h"
#include "widgets/heroes/unit_detail_skeleton_helper.h"
#include "widgets/heroes/unit_profile_scroll_view.h"
#include "widgets/team/party_map.h"

struct BRUnitInfoAndItem;
struct DungeonData;

// What all team screens share: the rules by which heroes join and leave the parties, and the controls around them.
// A screen derives from TeamSelectInfoDependency or MultiTeamSelectInfoDependency. It fills its parties in Created, and calls
// InitSetting and InitHeroList in Start. Template: "common:TeamScreen".
class PartyEditor : public BaseScene {
public:
    Link<Button> autoOn, autoOff, skillOnOff; // optional
    Link<SortFilterUI> filterObj;
    Link<Button> sortFilterBtn;
    Link<UnitDetailSkeletonHelper> imgUnitDetail; // optional: the hero placed last
    Link<UnitProfileScrollView> miniProfileScrollView;
    Link<SceneObject> emptyListObj; // optional: shown while the filter lets nobody through
    FIELDS_OF(BaseScene, autoOn, autoOff, skillOnOff, filterObj, sortFilterBtn, imgUnitDetail, miniProfileScrollView,
              emptyListObj)

    struct Place {
        std::int32_t teamIndex;
        EUnitPosition position;
        Ref<PartyCell> cell;
    };

    Ref<const DungeonData> dungeonData;
    bool change = true; // false freezes every edit

    // A tap on a hero, in the list or on a position. With the saved equipment switched on, its popup asks first.
    void OnClickChangeUnit(std::int64_t uid);
    // Takes the hero out if it stands in a party, else places it. A refusal tells its reason.
    virtual void OnChangeUnit(std::int64_t uid);
    // A hero of the list is dropped on the position of another, or on an empty one.
    virtual void ReplaceUnit(std::int64_t leavingUID, std::int64_t joiningUID);

    std::optional<Place> CheckContainParty(std::int64_t uid) const;
    // Whether one of the player's heroes with this table id stands in a party.
    bool CheckDulpicateParty(std::int32_t id) const;
    // The hero that the selected dungeon supplies at a position; none for most.
    static Ref<BRUnitInfoAndItem> GetLimitSlotUnit(EUnitPosition position);
    // The player's hero or the dungeon's; none in an empty slot.
    static Ref<BRUnitInfo> HeroOf(const BRPartyInfo& slot);
    // That hero can be neither placed nor taken out.
    void AddFixedUnit(std::int32_t unitID) { fixedUnitID.push_back(unitID); }

    // The live records of all parties.
    PartySlots Slots() const;
    static Ref<BRPartyInfo> CreatePartyInfo(PartyType slotType, EUnitPosition slotIndex, std::int64_t uidParty);
    static Ref<BRPartyInfo> CreatePartyInfo(ContentsType slotType, EUnitPosition slotIndex, std::int64_t uidParty);

protected:
    // Whether a tap on a hero is refused. It tells the player why. A frozen party's heroes may still change their gear.
    virtual bool RefuseEdit() const { return false; }
    // The mode's own test of a hero that is to join, by tap or by drop. Error_Invisible refuses without a word.
    virtual BMError CheckJoin(const BRUnitInfo& /*hero*/) const { return BMError::None; }
    // Whom the list offers.
    virtual std::vector<Ref<BRUnitInfo>> Candidates() const;
    // Whether a request is on its way that hangs on the party. The screen is frozen then, for a change wouldn't count.
    virtual bool IsSending() const { return false; }
    // After each edit: marks the parties' heroes in the list.
    virtual void UpdatePartyUI();

    // A party made of the saved slots, less the heroes that are gone or that the selected dungeon's limits refuse.
    PartyMap MakeParty(const PartySlots& saved, PartyType slotType, std::span<const EUnitPosition> positions);
    void InitSetting();
    // Keeps the list sorted and filtered as was last chosen for this content, and lets its cards be tapped.
    void InitHeroList(ContentsType sortContent);
    virtual void UpdateAutoBtn();
    // Greets the player with this hero, unless it is there already.
    void ShowDetailUnit(const BRUnitInfo& hero);
    bool CloseOwnPanel() override { return filterObj && filterObj->Close(); }
    void Destroyed() override;

    // What sets one party apart from several.
    virtual std::span<const PartyMap> Parties() const = 0;
    // The party that heroes join; null while there is none.
    virtual const PartyMap* TargetParty() const = 0;
    // A hero is about to be taken out of this place.
    virtual void Leaving(const Place&) {}
    virtual bool OffersSavedEquipment() const { return true; }

    // Tells the player when the selected dungeon closes that place to the hero.
    static bool RefuseIfClosed(EUnitPosition position, const Ref<BRUnitInfoAndItem>& hero);
    static void SetUnit(PartyCell& cell, std::int64_t uid, std::int32_t skillOnOff);
    static bool AreAutoButtonsOpen();

    OrderedMap<std::int32_t, EUnitPosition> limitUnit; // the positions that take only one hero, by its table id

private:
    bool RefuseIfFixed(const BRUnitInfo& hero) const;
    // Tells the player when it may not.
    bool MayJoin(const Ref<BRUnitInfoAndItem>& hero) const;
    void Join(const Ref<BRUnitInfoAndItem>& hero);
    void Leave(const Place& place);

    void InitAutoButtons();
    void InitSaveEquipButtons(Link<SceneObject> holder);
    void OpenSkillSwitches();
    void RefreshHeroList();

    std::vector<std::int32_t> fixedUnitID;
    std::int32_t preUseUnitID = -1;
    Reactive<bool> saveEquipView;
};
