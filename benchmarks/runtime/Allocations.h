#pragma once

// How often memory was taken since the program began, so that benchmarks can show what a frame takes.
extern long allocations;
