/*
 * Declares a function that works on the caller's `Types`, for which a forward declaration is
 * enough.
 */
#pragma once

class Types;

void RegisterBoardViewTypes(Types& types);
