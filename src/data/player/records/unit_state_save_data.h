#pragma once

// What a hero carries from one stage of the training tower to the next.
struct UnitStateSaveData {
    double currentHP = 0;
    float currentSP = 0;
    std::int32_t skillOnOff = 0; // as in a party slot
};
