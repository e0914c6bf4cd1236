#pragma once

#include <benchmark/benchmark.h>

#include <map>

// Prints the measures of a run as one table, with a mark where a figure misses its goal.
//
// A measure states its goals in its label, as in "95 % of frames 16.7 ms, worst frame 50 ms": the name of a counter, and the most
// that it may be. Without a name the goal is for the time of one iteration. "0.5 x FrameWithoutPopup" compares with the same
// figure of another measure, "1 x /Peer" with that of one whose name goes on so. A counter "frame (Shop)" says where the figure
// "frame" was met, so several may share one goal.
class ResultTable : public benchmark::BenchmarkReporter {
public:
    bool ReportContext(const Context& context) override;
    void ReportRuns(const std::vector<Run>& runs) override;
    void Finalize() override;

private:
    struct Goal {
        std::string figure;
        double most = 0;
        std::string unit;
        std::string peer; // whose figure `most` is a share of
    };

    struct Row {
        std::string measure, figure;
        double result = 0;
        Goal goal;
        std::string fault; // in place of a result
    };

    static Goal ParseGoal(const std::string& text);
    void AddRows(const std::string& measure, const Run& run);
    // None while the peer has not been measured.
    std::optional<double> MostOf(const Row& row) const;
    bool Misses(const Row& row) const;

    std::vector<Row> rows;
    std::map<std::pair<std::string, std::string>, double> figures; // by measure and name
};
