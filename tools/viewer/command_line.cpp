/*
 * Turns the viewer's arguments into a CommandLine: options set its fields, steps are queued in
 * their order, and a bare word becomes the name. Parse walks the words with one cursor and offers
 * each to ParseStep first, then to its own strip words, then to TakeOption. They draw values from
 * that same cursor through a callback, so a word taken as a value isn't looked at again. Refusals
 * are thrown as std::invalid_argument. ToWords goes the other way, from a step back to text, and
 * shares a table with the parser.
 */
#include "tools/viewer/command_line.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

const std::string_view CommandLine::usage = R"(usage: viewer NAME [options] [steps]
       viewer --sheet PATTERN [options] [steps]
       viewer [NAME] --tap SEED [--minutes N] [options]
       viewer --meet PATTERN [options] [steps]
       viewer --listen PATTERN [options] [steps]
       viewer --list

Opens a scene, a popup or a template of the sample world without a window, and plays the steps on it in their order.
NAME is one that --list gives, a SceneType, or "pack:template".
The inspector looks at the screen at each --out and at the end. The exit code is 1 after any finding or error line.

--sheet does the same for each listed name that fits the pattern ("*Shop*,Gallery"; in any case), and each --out becomes a
contact sheet: twelve screens to a picture, the next twelve in FILE-2.png. Without an --out it is "sheet.png".
"battle.12.1,5,9.30" fights dungeon 12 with the heroes 1, 5 and 9 at level 30. "sandbox.14" puts hero 14 against a monster; then
ChainBtn1 to ChainBtn3 and SkillBtn play his skills.
--tap lets the tapper play for so many minutes, from the sign-in scene unless another is named.
--meet lets each press on those screens that asks the servers for something, and each yes to a question there, meet what can come
before their answer: a second press, the back key, another screen, a late or refused reply, a lost link, and each other press that asks
for something. Steps lead on from each screen.
A battle on them begins anew again and again for a minute, and at any moment of it the player pauses, gives up, turns to another
program, loses his link, is signed in anew, or will find the next screen missing.
--listen hears those screens, battles and stories ("story.*") faster than real time, and prints for each its loudness (LUFS), its
peak (dB), its music, and what is wrong: a sound that is missing, two tracks at once, clipping, or a loudness out of line.

options:
  --as KIND         who is signed in to the sample servers: veteran (the default) or new. At the sign-in scene nobody is,
                    and new asks for the tutorials
  --slow            only the start-up's content is on the device; the rest comes at 2 megabits a second, and 5 percent get lost
  --language CODE   en (the default), ko, ja, fr, or zh, which is the global edition
  --size WxH        of the screen in pixels; 1280x720 by default
  --sound FILE      writes what is heard from the opening to the end, as WAV
  --verbose         also prints the log's information lines

steps:
  --wait SECONDS    lets game time pass
  --press NAME      taps the object of that name, or with that end of a path ("Panel/Close"), or a pixel ("640,360")
  --with NAME       the same in one frame with the next press
  --row N NAME      taps it N times, five times a second, and goes on in the same place whatever comes there. The first tap
                    follows on the step before as that of a hand that knows the way; a --press is always meant
  --hold NAME       puts the finger down on it, until --release or the next touch or key
  --drag NAME X,Y   drags from it by so many pixels to the right and down
  --type TEXT       types into the field that was tapped last
  --back            presses the back key
  --go SCENE        leaves for that SceneType, as the quick menu does
  --frames SECONDS  sets the length of a frame; 0.02 by default
  --cut             breaks the links to the servers
  --late SECONDS    holds back the servers' replies for so long
  --refuse          has the servers refuse the next request
  --days N          moves the servers' clock ahead, which the game learns in the hub
  --background SECONDS  sends the program to the background for so long
  --missing         has the next screen's pack gone from the device, and its download fail once
  --sign-in         signs the player in anew
  --compare         asks the servers for news, and tells where the client's store differs from their account
  --out FILE        writes a picture, as PNG
  --strip N FILE    writes N frames, 0.1 s apart, on sheets; right after a touch, from that moment on
  --every SECONDS   sets the time between the frames of the strips that follow
)";

namespace {

using Step = CommandLine::Step;

struct StepWord {
    std::string_view name;
    Step::Kind kind;
};

// Steps without a value. ParseStep searches this by word and ToWords by kind, so a new entry here
// serves both.
constexpr StepWord PlainSteps[] = {{"--release", Step::Kind::Release}, {"--back", Step::Kind::Back},
                                   {"--cut", Step::Kind::Cut},         {"--refuse", Step::Kind::Refusal},
                                   {"--missing", Step::Kind::Missing}, {"--sign-in", Step::Kind::SignIn},
                                   {"--compare", Step::Kind::Compare}};
// The one value of these is kept as it was typed. Whether it fits, as a path or a pixel, isn't
// checked while parsing.
constexpr StepWord StepsWithText[] = {{"--press", Step::Kind::Press}, {"--with", Step::Kind::With}, {"--hold", Step::Kind::Hold},
                                      {"--type", Step::Kind::Type},   {"--go", Step::Kind::Go},     {"--out", Step::Kind::Out}};

constexpr int LongestSide = 8192;
// At the usual interval, 120 frames cover 12 seconds.
constexpr int LongestStrip = 120;
constexpr int LongestLeap = 9999; // days
constexpr int LongestRow = 100;   // of taps
constexpr float UsualStripInterval = 0.1f;
constexpr float ShortestFrame = 0.005f, LongestFrame = 0.3f;

// Since it doesn't return, a parser such as ParseLanguage can end with this call and needs no
// value after it.
[[noreturn]] void Refuse(std::string_view word, std::string_view reason)
{
    throw std::invalid_argument(fmt::format("\"{}\" {}", word, reason));
}

bool ParseIsNew(std::string_view kind)
{
    if (kind != "new" && kind != "veteran")
        Refuse(kind, "is neither new nor veteran");
    return kind == "new";
}

// Goes through the tags that BMString gives the languages, so there is no second list of codes to
// keep in step. The match is exact, case included.
Language ParseLanguage(std::string_view code)
{
    for (const Language language : EnumValues<Language>())
        if (BMString::LanguageTag(language) == code)
            return language;
    Refuse(code, "is no language of the game");
}

float ParseSeconds(std::string_view text)
{
    const auto seconds = ParseFloat(text);
    // NaN would pass a test for negative numbers alone, as NaN < 0 is false, so finiteness is
    // asked for as well. Zero is allowed.
    if (!seconds || !std::isfinite(*seconds) || *seconds < 0)
        Refuse(text, "is no number of seconds");
    return *seconds;
}

void ParseSize(std::string_view text, Window::Options& window)
{
    // A side that is no number becomes 0 and fails the range check below. A text without an "x"
    // has its single part as both front and back, so "1280" would pass for 1280x1280 if the parts
    // weren't counted too.
    const auto sides = Split(text, 'x');
    window.width = ParseInt(sides.front()).value_or(0);
    window.height = ParseInt(sides.back()).value_or(0);
    if (sides.size() != 2 || std::min(window.width, window.height) < 1 || std::max(window.width, window.height) > LongestSide)
        Refuse(text, "is no size such as 1280x720");
}

Vec2 ParseWay(std::string_view text)
{
    const auto way = CommandLine::ParsePoint(text);
    if (!way)
        Refuse(text, "is no way such as 0,-200");
    return *way;
}

// Text that is no number becomes 0 and so falls below the least count, which lets one test cover
// both. "500" for a row is refused with: "500" is no number of taps from 1 to 100.
int ParseCount(std::string_view text, std::string_view things, int most)
{
    const int count = ParseInt(text).value_or(0);
    if (count < 1 || count > most)
        Refuse(text, fmt::format("is no number of {} from 1 to {}", things, most));
    return count;
}

// The next word of the line. Refuses when there is none.
using NextWord = std::function<const std::string&()>;

// None for a word that is no step, and for a strip, which hangs on the words before it.
std::optional<Step> ParseStep(std::string_view word, const NextWord& value)
{
    using enum Step::Kind;
    for (const auto& [name, kind] : PlainSteps)
        if (word == name)
            return Step{kind};
    // The value is drawn after the word has matched. Drawn sooner, it would take a word that
    // belongs to the next step or option, or refuse a line that simply ends here.
    for (const auto& [name, kind] : StepsWithText)
        if (word == name)
            return Step{kind, value()};

    if (word == "--wait")
        return Step{.kind = Wait, .seconds = ParseSeconds(value())};
    // Out of range is clamped here, not refused: 0 becomes 0.005 and 2 becomes 0.3.
    if (word == "--frames")
        return Step{.kind = Frames, .seconds = std::clamp(ParseSeconds(value()), ShortestFrame, LongestFrame)};
    if (word == "--late")
        return Step{.kind = Late, .seconds = ParseSeconds(value())};
    if (word == "--background")
        return Step{.kind = Background, .seconds = ParseSeconds(value())};
    // Initializers in braces run from left to right, so the first value is the object and the
    // second the way: "--drag Map 0,-200" gives the text "Map" and the way (0, -200).
    if (word == "--drag")
        return Step{.kind = DragBy, .text = value(), .way = ParseWay(value())};
    // The count comes before the name on the line but after it in Step, and designated
    // initializers have to follow the order of the members. It is therefore read into a local
    // first.
    if (word == "--row") {
        const int count = ParseCount(value(), "taps", LongestRow);
        return Step{.kind = Row, .text = value(), .count = count};
    }
    if (word == "--days")
        return Step{.kind = Days, .count = ParseCount(value(), "days", LongestLeap)};
    // No value has been drawn by now, so Parse can still try the word as something else.
    return std::nullopt;
}

// False for a word that is no option.
bool TakeOption(CommandLine& line, std::string_view word, const NextWord& value)
{
    // A value is drawn in the branch that matched and nowhere else. An option given twice keeps
    // its later value. A seed of 0 still fills tapSeed, so whether the tapper plays hangs on the
    // optional being set, not on its number.
    if (word == "--list")
        line.listsNames = true;
    else if (word == "--sheet")
        line.isSheet = true;
    else if (word == "--meet")
        line.meets = true;
    else if (word == "--listen")
        line.listens = true;
    else if (word == "--sound")
        line.soundFile = value();
    else if (word == "--verbose")
        line.isVerbose = true;
    else if (word == "--as")
        line.isNewPlayer = ParseIsNew(value());
    else if (word == "--slow")
        line.isSlow = true;
    else if (word == "--language")
        line.language = ParseLanguage(value());
    else if (word == "--size")
        ParseSize(value(), line.window);
    else if (word == "--tap")
        line.tapSeed = ParseInt(value()).value_or(0);
    else if (word == "--minutes")
        line.tapMinutes = ParseSeconds(value());
    else
        return false;
    return true;
}

} // namespace

// Kinds that carry a value are spelled out in the switch, and the others are looked up in
// PlainSteps. Out and Strip are in neither and give an empty string, as would a new kind until it
// is added to one of the two.
std::string CommandLine::Step::ToWords() const
{
    using enum Kind;
    switch (kind) {
    case Wait: return fmt::format("--wait {}", seconds);
    case Press: return "--press " + text;
    case With: return "--with " + text;
    case Go: return "--go " + text;
    case Frames: return fmt::format("--frames {}", seconds);
    case Hold: return "--hold " + text;
    case DragBy: return fmt::format("--drag {} {},{}", text, way.x, way.y);
    // Quoted, since typed text may hold spaces at which a shell would split it.
    case Type: return fmt::format("--type '{}'", text);
    case Late: return fmt::format("--late {}", seconds);
    case Row: return fmt::format("--row {} {}", count, text);
    case Days: return fmt::format("--days {}", count);
    case Background: return fmt::format("--background {}", seconds);
    default: break;
    }
    const auto* const plain = std::ranges::find(PlainSteps, kind, &StepWord::kind);
    return plain == std::end(PlainSteps) ? "" : std::string(plain->name);
}

// Answers none instead of refusing, so a caller may take the text for something else, such as an
// object's name. ParseWay is the one that turns none into a refusal.
std::optional<Vec2> CommandLine::ParsePoint(std::string_view text)
{
    const auto parts = Split(text, ',');
    const auto x = ParseInt(parts.front()), y = ParseInt(parts.back());
    // The count tells "640" from "640,640", as a single part is both front and back. It also turns
    // away "1,2,3", whose first and last parts are good numbers.
    return parts.size() == 2 && x && y ? std::optional(Vec2{float(*x), float(*y)}) : std::nullopt;
}

CommandLine CommandLine::Parse(std::span<const std::string> arguments)
{
    using enum Step::Kind;
    CommandLine line;
    // Copied into a strip when that strip is read, so a later --every leaves the strips already
    // queued as they are.
    float stripInterval = UsualStripInterval;
    // There is no increment here: the cursor moves on in the body and inside value().
    for (auto next = arguments.begin(); next != arguments.end();) {
        const std::string& word = *next++;
        // Lives for one round and holds that round's word, so the refusal names what lacks its
        // value: a line that ends in "--wait" gives "--wait" needs a value. A word with a leading
        // dash is accepted as a value, which a drag by "-50,0" depends on.
        const NextWord value = [&]() -> const std::string& {
            if (next == arguments.end())
                Refuse(word, "needs a value");
            return *next++;
        };

        if (auto step = ParseStep(word, value)) {
            line.steps.push_back(*std::move(step));
        } else if (word == "--every") {
            stripInterval = ParseSeconds(value());
        } else if (word == "--strip") {
            // Read before the file name, in the order of the line; the initializer below would
            // have it after the text.
            const int count = ParseCount(value(), "frames", LongestStrip);
            // The step before is marked now, because by the time the strip's turn comes the
            // reaction to that step would have begun. A strip that opens the line has no step to
            // mark, and back() of an empty vector is undefined.
            if (!line.steps.empty())
                line.steps.back().isBeforeStrip = true;
            line.steps.push_back({.kind = Strip, .text = value(), .seconds = stripInterval, .count = count});
        } else if (!TakeOption(line, word, value)) {
            // The word is neither step nor option by now. The first bare one becomes the name,
            // while a second, or one with a leading dash, is refused; so a misspelt "--wiat" isn't
            // taken for a screen.
            if (!line.name.empty() || word.starts_with('-'))
                Refuse(word, "is no option and no step");
            line.name = word;
        }
    }

    // Has to come before the check for a missing name, which would otherwise refuse a line of just
    // "--tap 7".
    if (line.name.empty() && line.tapSeed)
        line.name = "EAuth";
    if (line.name.empty() && !line.listsNames)
        throw std::invalid_argument("name what is to be opened");
    // Added at the end, so the picture shows the screens after the other steps. A strip counts as
    // a picture as well and keeps this one from being added.
    if (line.isSheet && std::ranges::none_of(line.steps, [](const Step& step) { return step.kind == Out || step.kind == Strip; }))
        line.steps.push_back({Out, "sheet.png"});
    return line;
}
