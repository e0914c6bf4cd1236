#include "bench/result_table.h"
#include "engine/core/log.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments)
{
    Log::ShowFrom(Log::Level::Error);
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments))
        return 2;

    // Those that take long run only when they are asked for.
    if (benchmark::GetBenchmarkFilter().empty())
        benchmark::SetBenchmarkFilter("-^Long");
    ResultTable table;
    benchmark::RunSpecifiedBenchmarks(&table);
}
