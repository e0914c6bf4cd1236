#pragma once

class BCTMPro;
class Image;

// How far the next level is. Beyond the top level nothing more is needed: the label says so, and the bar is full.
void ShowLevelProgress(BCTMPro& label, Image& bar, std::int64_t gained, std::int64_t needed);
