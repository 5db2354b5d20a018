#pragma once
// Makes the components of the gallery scene known by name.

void RegisterGalleryTypes();
