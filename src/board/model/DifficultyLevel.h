/*
 * Grades difficulty in three steps, numbered upwards from 0.
 */
#pragma once

enum class DifficultyLevel { Normal = 0, Hard = 1, VeryHard = 2 };
