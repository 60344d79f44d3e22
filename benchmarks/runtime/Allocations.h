#pragma once

// How many times the program has allocated memory since its start. Benchmarks use it to count a frame's allocations.
extern long allocations;
