/*
 * Turns the benchmarks' results into a table that sets each figure against the goal written in the
 * benchmark's label. ReportRuns picks the run that counts, and AddRows stores all its figures and
 * makes a row for each one that a goal names. Goals may be multiples of another measure's figure,
 * so they are worked out in Finalize, when all measures have run and their order no longer
 * matters.
 */
#include "bench/result_table.h"

#include "engine/core/numbers.h"
#include "engine/core/text.h"

#include <cstdlib>
#include <iostream>
#include <thread>

namespace {

const std::string TimeOfIteration = "time";

std::string NameOf(const benchmark::BenchmarkReporter::Run& run)
{
    // The library's further parts of a name, such as the count of iterations or "real_time", are
    // left out, so that a goal can name its peer briefly.
    const auto& name = run.run_name;
    return name.args.empty() ? name.function_name : fmt::format("{}/{}", name.function_name, name.args);
}

// The wall clock's where the measure asks for it, because other threads take part.
double TimeOf(const benchmark::BenchmarkReporter::Run& run)
{
    return run.run_name.time_type.empty() ? run.GetAdjustedCPUTime() : run.GetAdjustedRealTime();
}

// "frame (Shop)" is a "frame".
bool IsFigure(const std::string& counter, const std::string& figure)
{
    // The bracket keeps longer names apart: "opening" does not take in "opening again".
    return counter == figure || counter.starts_with(figure + " (");
}

std::string WithUnit(double value, const std::string& unit)
{
    // Large and whole numbers lose their decimals, and small ones keep more: 250.4 gives "250",
    // 16.7 stays "16.7" and 0.25 gives "0.250".
    const std::string number = value >= 100 || value == std::floor(value) ? fmt::format("{:.0f}", value)
                                                                          : fmt::format("{:.{}f}", value, value < 1 ? 3 : 1);
    return unit.empty() ? number : fmt::format("{} {}", number, unit);
}

} // namespace

ResultTable::Goal ResultTable::ParseGoal(const std::string& text)
{
    std::vector<std::string> words = Split(Trim(text), ' ');
    const auto takeLast = [&] {
        if (words.empty())
            throw std::invalid_argument(fmt::format("\"{}\" is no goal", text));
        std::string last = words.back();
        words.pop_back();
        return last;
    };

    Goal goal;
    std::string number = takeLast();
    if (!ParseFloat(number)) {
        goal.unit = std::exchange(number, takeLast());
        if (number == "x") {
            goal.peer = std::exchange(goal.unit, {});
            number = takeLast();
        }
    }
    goal.most = std::stod(number);
    goal.figure = words.empty() ? TimeOfIteration : fmt::format("{}", fmt::join(words, " "));
    return goal;
}

bool ResultTable::ReportContext(const Context& context)
{
    // Context and progress go to the error stream, so the standard output holds just the table.
    PrintBasicContext(&std::cerr, context);
    return true;
}

// Of several repetitions the median counts.
void ResultTable::ReportRuns(const std::vector<Run>& runs)
{
    const auto median = std::ranges::find(runs, "median", &Run::aggregate_name);
    const Run& run = median == runs.end() ? runs.back() : *median;
    const std::string measure = NameOf(run);
    fmt::print(stderr, "{} is measured\n", measure);
    if (run.error_occurred)
        rows.push_back({.measure = measure, .fault = run.error_message});
    else
        AddRows(measure, run);
}

void ResultTable::AddRows(const std::string& measure, const Run& run)
{
    std::vector<std::pair<std::string, double>> measured{{TimeOfIteration, TimeOf(run)}};
    measured.insert(measured.end(), run.counters.begin(), run.counters.end());
    // Figures without a goal are kept too, for another measure's goal may refer to them.
    for (const auto& [name, value] : measured)
        figures[{measure, name}] = value;
    if (run.report_label.empty())
        return;

    for (const std::string& text : Split(run.report_label, ',')) {
        Goal goal = ParseGoal(text);
        // A peer that begins with a slash is a variant of this measure: in "Hub", "/Drawn" means
        // "Hub/Drawn".
        if (goal.peer.starts_with('/'))
            goal.peer = measure + goal.peer;
        // Only the time has a unit of its own to fall back on; a count such as "most frames 3"
        // stays without.
        if (goal.figure == TimeOfIteration && goal.unit.empty())
            goal.unit = benchmark::GetTimeUnitString(run.time_unit);
        // Marks where this goal's rows begin, so that the sort puts just these in order, largest
        // first, and leaves earlier goals alone.
        const std::size_t before = rows.size();
        for (const auto& [name, value] : measured)
            if (IsFigure(name, goal.figure))
                rows.push_back({measure, name, value, goal, {}});
        std::ranges::sort(rows.begin() + before, rows.end(), std::greater(), &Row::result);
        // A goal that matches no figure still gets a row, and its fault makes it count as a miss,
        // so a misspelt name shows up.
        if (rows.size() == before)
            rows.push_back({measure, goal.figure, 0, goal, "not measured"});
    }
}

std::optional<double> ResultTable::MostOf(const Row& row) const
{
    if (row.goal.peer.empty())
        return row.goal.most;
    // The peer is asked for the same figure: with "2 x" and a peer's 5 the most is 10. If it was
    // not measured there is no limit, and the table shows "?".
    const auto peer = figures.find({row.goal.peer, row.figure});
    return peer == figures.end() ? std::nullopt : std::optional(row.goal.most * peer->second);
}

bool ResultTable::Misses(const Row& row) const
{
    const auto most = MostOf(row);
    // A result equal to the limit passes. A fault is a miss whatever the result.
    return !row.fault.empty() || (most && row.result > *most);
}

void ResultTable::Finalize()
{
    std::size_t measureWidth = 0, figureWidth = 0;
    for (const Row& row : rows) {
        measureWidth = std::max(measureWidth, row.measure.size());
        figureWidth = std::max(figureWidth, row.figure.size());
    }
    const auto print = [&](std::string_view measure, std::string_view figure, std::string_view result, std::string_view goal) {
        fmt::print("{:<{}}  {:<{}}  {:>10}  {:>10}", measure, measureWidth, figure, figureWidth, result, goal);
    };

    print("measure", "figure", "result", "at most");
    fmt::print("\n");
    for (const Row& row : rows) {
        const auto most = MostOf(row);
        print(row.measure, row.figure, row.fault.empty() ? WithUnit(row.result, row.goal.unit) : "-",
              most ? WithUnit(*most, row.goal.unit) : "?");
        fmt::print("{}{}{}\n", Misses(row) ? "  << MISSES" : "", row.fault.empty() ? "" : ": " + row.fault,
                   row.goal.peer.empty() ? "" : fmt::format("  ({} x {})", row.goal.most, row.goal.peer));
    }
    fmt::print("{} of {} figures miss their goal.\n", std::ranges::count_if(rows, [&](const Row& row) { return Misses(row); }),
               rows.size());
    // Asks for the one-minute average; with 8 hardware threads the note appears above a load of
    // 12. If the system gives no average, it is left out.
    if (double load = 0; getloadavg(&load, 1) == 1 && load > 1.5 * std::thread::hardware_concurrency())
        fmt::print("Other programs kept the processors busy (load {:.0f}), so frames and openings took longer than they need.\n",
                   load);
}
