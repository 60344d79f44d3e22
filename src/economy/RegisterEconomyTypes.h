#pragma once

class Types;

void RegisterEconomyTypes(Types& types);
