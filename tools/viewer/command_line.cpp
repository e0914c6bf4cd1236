#include "tools/viewer/command_line.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

const std::string_view CommandLine::usage = R"(usage: viewer NAME [options] [steps]
       viewer --list

Opens a scene, a popup or a template of the sample world without a window, and plays the steps on it in their order.
NAME is one that --list gives, a SceneType, or "pack:template". The exit code is 1 after any error line.

options:
  --language CODE   en (the default), ko, ja, fr, or zh, which is the global edition
  --size WxH        of the screen in pixels; 1280x720 by default
  --verbose         also prints the log's information lines

steps:
  --wait SECONDS    lets game time pass
  --press NAME      taps the object of that name, or with that end of a path ("Panel/Close")
  --type TEXT       types into the field that was tapped last
  --back            presses the back key
  --out FILE        writes a picture, as PNG
)";

namespace {

constexpr int LongestSide = 8192;

[[noreturn]] void Refuse(std::string_view word, std::string_view reason)
{
    throw std::invalid_argument(fmt::format("\"{}\" {}", word, reason));
}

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
    if (!seconds || !std::isfinite(*seconds) || *seconds < 0)
        Refuse(text, "is no number of seconds");
    return *seconds;
}

void ParseSize(std::string_view text, Window::Options& window)
{
    const auto sides = Split(text, 'x');
    window.width = ParseInt(sides.front()).value_or(0);
    window.height = ParseInt(sides.back()).value_or(0);
    if (sides.size() != 2 || std::min(window.width, window.height) < 1 || std::max(window.width, window.height) > LongestSide)
        Refuse(text, "is no size such as 1280x720");
}

} // namespace

CommandLine CommandLine::Parse(std::span<const std::string> arguments)
{
    using enum Step::Kind;
    CommandLine line;
    for (auto next = arguments.begin(); next != arguments.end();) {
        const std::string& word = *next++;
        const auto value = [&] {
            if (next == arguments.end())
                Refuse(word, "needs a value");
            return *next++;
        };

        if (word == "--list")
            line.listsNames = true;
        else if (word == "--verbose")
            line.isVerbose = true;
        else if (word == "--language")
            line.language = ParseLanguage(value());
        else if (word == "--size")
            ParseSize(value(), line.window);
        else if (word == "--wait")
            line.steps.push_back({.kind = Wait, .seconds = ParseSeconds(value())});
        else if (word == "--press")
            line.steps.push_back({Press, value()});
        else if (word == "--type")
            line.steps.push_back({Type, value()});
        else if (word == "--back")
            line.steps.push_back({Back});
        else if (word == "--out")
            line.steps.push_back({Out, value()});
        else if (line.name.empty() && !word.starts_with('-'))
            line.name = word;
        else
            Refuse(word, "is no option and no step");
    }

    if (line.name.empty() && !line.listsNames)
        throw std::invalid_argument("name what is to be opened");
    return line;
}
