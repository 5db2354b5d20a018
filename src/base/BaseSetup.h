#pragma once
// Registers this folder's classes that content can name. Call it before any content is loaded.

void RegisterBaseTypes();
