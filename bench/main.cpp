#include "engine/core/log.h"

#include <benchmark/benchmark.h>

int main(int count, char** arguments)
{
    Log::ShowFrom(Log::Level::Error);
    benchmark::Initialize(&count, arguments);
    if (benchmark::ReportUnrecognizedArguments(count, arguments))
        return 2;
    benchmark::RunSpecifiedBenchmarks();
}
