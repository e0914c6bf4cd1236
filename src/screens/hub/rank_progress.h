#pragma once

class BCTMPro;
class Image;

// The player's rank, and how far he has come towards the next.
void ShowRankProgress(BCTMPro& rank, BCTMPro& experience, Image& bar);
