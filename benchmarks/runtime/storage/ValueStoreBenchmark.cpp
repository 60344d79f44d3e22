#include <benchmark/benchmark.h>
#include <filesystem>
#include <fmt/format.h>

#include "runtime/storage/ValueStore.h"

namespace {

const std::filesystem::path file = std::filesystem::temp_directory_path() / "value-store-benchmark" / "values";

void ThousandChanges(benchmark::State& state) {
    std::filesystem::remove_all(file.parent_path());
    ValueStore store(file);
    std::int64_t value = 0;
    for (auto _ : state)
        for (int key = 0; key < 1000; ++key) store.SetInt(fmt::format("LevelPlayed_{}", key), ++value);
}
BENCHMARK(ThousandChanges)->Unit(benchmark::kMillisecond);

void ThousandReads(benchmark::State& state) {
    ValueStore store(file);
    for (auto _ : state)
        for (int key = 0; key < 1000; ++key) benchmark::DoNotOptimize(store.GetInt(fmt::format("LevelPlayed_{}", key)));
}
BENCHMARK(ThousandReads)->Unit(benchmark::kMillisecond);

}  // namespace
