/*
 * Groups the on/off choices of the inventory's lists into one plain record for each kind of list.
 * The records hold no logic and don't refer to each other. Each names its members a second time in
 * FIELDS, in the order of declaration. The switches start as false, so a new record has nothing
 * chosen.
 */
#pragma once

#include "engine/core/enum.h"
#include "engine/core/fields.h"

// What the inventory's lists are narrowed to, as kept in the local settings.

struct WeaponFilterData {
    // Both numbers are written out, so reordering the names leaves their values alone.
    ENUM_IN_CLASS(SAVE_INDEX, WEAPON = 0, ARTIPACT = 1)

    SAVE_INDEX saveIndex = SAVE_INDEX::WEAPON; // the tab that it serves
    bool filterAtk = false;
    bool filterHP = false;
    bool filterCriticalRate = false;
    bool filterProtection = false;
    bool filterLifeSteal = false;
    bool filterResist = false;
    bool filterGuard = false;
    bool filterCriticalDamage = false;
    bool filterGradeC = false;
    bool filterGradeB = false;
    bool filterGradeA = false;
    bool filterGradeS = false;
    bool filterGradeSS = false;

    // Repeats the members above; one that is added, renamed or removed there has to be changed
    // here as well.
    FIELDS(saveIndex, filterAtk, filterHP, filterCriticalRate, filterProtection, filterLifeSteal, filterResist, filterGuard,
           filterCriticalDamage, filterGradeC, filterGradeB, filterGradeA, filterGradeS, filterGradeSS)
};

// Unlike WeaponFilterData it has no saveIndex, so one record serves the whole list of cards.
struct SceneCardFilterData {
    bool filterROLETYPE_FIGHT = false;
    bool filterROLETYPE_WEAPON = false;
    bool filterROLETYPE_ELEMENT = false;
    bool filterROLETYPE_SKILL = false;
    bool filterROLETYPE_GOD = false;
    bool filterROLETYPE_DEVIL = false;
    bool filterCommon = false;
    bool filterPrivate = false;
    bool filterGradeC = false;
    bool filterGradeB = false;
    bool filterGradeA = false;
    bool filterGradeS = false;
    bool filterGradeSS = false;

    FIELDS(filterROLETYPE_FIGHT, filterROLETYPE_WEAPON, filterROLETYPE_ELEMENT, filterROLETYPE_SKILL, filterROLETYPE_GOD,
           filterROLETYPE_DEVIL, filterCommon, filterPrivate, filterGradeC, filterGradeB, filterGradeA, filterGradeS,
           filterGradeSS)
};

struct AccessoryFilterData {
    bool filterGradeC = false;
    bool filterGradeB = false;
    bool filterGradeA = false;
    bool filterGradeS = false;
    bool filterGradeSS = false;

    FIELDS(filterGradeC, filterGradeB, filterGradeA, filterGradeS, filterGradeSS)
};

// Has the same five switches as AccessoryFilterData but is a type of its own, so the choices for
// the two lists stay independent.
struct ExclusiveLookItemFilterData {
    bool filterGradeC = false;
    bool filterGradeB = false;
    bool filterGradeA = false;
    bool filterGradeS = false;
    bool filterGradeSS = false;

    FIELDS(filterGradeC, filterGradeB, filterGradeA, filterGradeS, filterGradeSS)
};

// For which kinds of equipment the inventory shows the hero who wears it.
struct InventoryEquipedHeroVisibleData {
    bool scenecard = false;
    bool artifact = false;
    bool accessory = false;

    FIELDS(scenecard, artifact, accessory)
};
