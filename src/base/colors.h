/*
 * Holds a palette of named colours as compile-time constants, and declares the conversions between
 * a colour and its text. The constants give red, green and blue as shares from 0 to 1 and leave
 * alpha to Color.
 */
#pragma once

#include "engine/core/color.h"

namespace BromExtentions {

// The shares are bytes over 255: 196 / 255 is 0.7686275 and 37 / 255 is 0.145098.
inline constexpr Color yellow_br{1, 0.7686275f, 0.145098f};
inline constexpr Color oragne_br{1, 0.658f, 0.168f};
inline constexpr Color red_br{1, 0.1607843f, 0.168627f};
inline constexpr Color skyblue_br{0.3176471f, 0.847059f, 1};
inline constexpr Color lightBlue_br{0.608f, 0.9f, 1};
inline constexpr Color pink_br{1, 0.290196f, 0.776471f};
inline constexpr Color violet_br{0.5843137f, 0.403922f, 1};
inline constexpr Color blue_br{0.6509804f, 0.607843f, 1};
inline constexpr Color blue2_br{0.455f, 0.608f, 1};
inline constexpr Color pale_blue_br{0.6431373f, 0.745098f, 1};
inline constexpr Color pale_pale_blue_br{0.8039216f, 0.858824f, 1};
// This red and the next two keep red full and raise green and blue together, to 50, 92 and 167 of
// 255, so each is paler.
inline constexpr Color red2_br{1, 0.1960784f, 0.1960784f};
inline constexpr Color pale_red_br{1, 0.3607843f, 0.3607843f};
inline constexpr Color pale_pale_red_br{1, 0.654902f, 0.654902f};
inline constexpr Color gray_br{0.4823529f, 0.482353f, 0.482353f};
inline constexpr Color white{1, 1, 1};
inline constexpr Color green_br{0, 1, 0};

inline constexpr Color guildwars_team2_color{1, 0, 0.1686275f};
inline constexpr Color guildwars_team1_color{0.454902f, 0.6078432f, 1};

inline constexpr Color gradeD_br{0.4941f, 0.4862f, 0.4823f};
inline constexpr Color gradeC_br{0.4352f, 0.7294f, 0.7529f};
inline constexpr Color gradeB_br{0.2196f, 0.4509f, 0.8862f};
inline constexpr Color gradeA_br{0.4823f, 0.298f, 0.8627f};
inline constexpr Color gradeS_br{0.9411f, 0.3137f, 1};
inline constexpr Color gradeSS_br{1, 0.65f, 0};
inline constexpr Color gradeSSS_br{0.4823529f, 0.482353f, 0.482353f};

// These are the bytes of violet_br, 149 and 103 of 255, but rounded differently, so an exact
// comparison finds the two unequal.
inline constexpr Color worldraid_hover_color{0.5843138f, 0.4039216f, 1};
inline constexpr Color worldraid_normal_color{1, 1, 1};
inline constexpr Color worldraid_lock_color{0.5f, 0.5f, 0.5f};

// The markup tag of a colour, such as "<#FF7F05>".
std::string ColorToHexString(Color color);

// Transparent black for a text that is no colour.
Color GetHexarColor(std::string_view text);

} // namespace BromExtentions
