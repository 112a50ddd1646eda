#include "bench/fight.h"

#include <benchmark/benchmark.h>

#include <cstdio>
#include <map>

#include "tools/rehearsal.h"

namespace {

using Maker = std::unique_ptr<Contestant> (*)(const std::vector<Flyer>&);

bool allocated = false;

void Fly(benchmark::State& state, Maker make, bool mayAllocate) {
  auto contestant = make(MakeFight(int(state.range(0))));
  // Warms up until all lists have reached their size.
  for (int i = 0; i < (mayAllocate ? 10 : 500); ++i) contestant->Frame();
  long contacts = contestant->contacts, allocations = Allocations();
  for (auto _ : state) contestant->Frame();
  allocations = Allocations() - allocations;
  state.counters["contacts"] =
      benchmark::Counter(double(contestant->contacts - contacts), benchmark::Counter::kAvgIterations);
  if (contestant->drawCalls) state.counters["draw calls"] = contestant->drawCalls;
  // Not SkipWithError: the library crashes when only the first of the repeated runs is skipped.
  if (allocations && !mayAllocate) {
    std::fprintf(stderr, "%ld allocations in steady frames with %ld bullets\n", allocations, long(state.range(0)));
    allocated = true;
  }
}

// Reports the fastest of the repeated runs, because slower ones were disturbed by other load.
class Table : public benchmark::ConsoleReporter {
 public:
  void ReportRuns(const std::vector<Run>& runs) override {
    if (runs.front().run_type != Run::RT_Iteration) return;
    Run best = runs.front();
    for (const Run& run : runs) {
      if (run.GetAdjustedCPUTime() < best.GetAdjustedCPUTime()) best = run;
    }
    times[best.run_name.function_name][std::stoi(best.run_name.args)] = best.GetAdjustedCPUTime();
    best.run_name.min_time = best.run_name.repetitions = "";
    ConsoleReporter::ReportRuns({best});
  }

  std::map<std::string, std::map<int, double>> times;
};

}  // namespace

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  Rehearsal rehearsal;
  struct {
    const char* name;
    Maker make;
    bool mayAllocate;
  } contestants[] = {{"ours", MakeOurs, false},
                     {"drawn", MakeDrawn, false},
                     {"firing", MakeFiring, false},
                     {"box2d", MakeBox2d, true},
                     {"arrays", MakeArrays, false}};
  for (auto& each : contestants) {
    benchmark::RegisterBenchmark(each.name, Fly, each.make, each.mayAllocate)
        ->Arg(500)
        ->Arg(2000)
        ->Arg(8000)
        ->Unit(benchmark::kMillisecond)
        ->MinTime(0.2)
        ->Repetitions(3);
  }
  Table table;
  benchmark::RunSpecifiedBenchmarks(&table);
  for (auto& [size, time] : table.times["ours"])
    std::printf("fight %d ratio %.2f\n", size, time / table.times["box2d"][size]);
  return allocated;
}
