#pragma once

class Types;

void RegisterDataTypes(Types& types);
