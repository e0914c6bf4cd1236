#pragma once

#include "base/enums/battle/unit_team.h"
#include "battle/steps/fwd.h"

// The part of a turn in which blocks are arranged, by the player or for him.

// Lays the bars out for a new turn, and opens it.
void BeginControlStep(Battle& battle);
// Opens it: auto play takes it, or the start button is offered.
void OnGameStartBtn(Battle& battle);
// Ends it and sends the player's blocks. Nothing happens unless it is open.
void OnClickStartBtn(Battle& battle);

// False in the dungeons that must be played by hand.
bool IsAutoPlayOffered(const Battle& battle);
// As the player has left it in this content, where that counts.
bool StartsOnAutoPlay(const Battle& battle);
// Switches auto play and saves that for the content. An open control step is played or offered.
void UpdateAuto(Battle& battle, bool isOn);
// The rest of the battle is played without the player, and the view need not show it.
void SkipRestOfBattle(Battle& battle);
// Arranges the player's blocks and presses start, once in a control step.
void AutoPlayMyTeam(Battle& battle);
// Fuses and places a team's blocks, unless they are arranged already.
void AutoPlay(Battle& battle, UnitTeam team);
// The same for every team whose player has left.
void OfflineAutoMode(Battle& battle);

// The player presses a unit: it becomes his target, or no longer is.
void SelectTarget(Battle& battle, const BasePlayUnit& unit);
// Tells the other players of his target again.
void RepeatSelectTarget(Battle& battle);
// Plays a choice.
void RA_SelectTarget(Battle& battle, const SelectTargetPacket& choice);
