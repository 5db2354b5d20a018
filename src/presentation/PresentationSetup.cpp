/*
 * Registers the types of the popup folder, one call for each, so that content can name them. A
 * further popup type needs both its include and its own call in this function.
 */
#include "presentation/PresentationSetup.h"

#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/text/Text.h"
#include "presentation/popup/CloseAllPopups.h"
#include "presentation/popup/LoadScene.h"
#include "presentation/popup/OpenPopup.h"
#include "presentation/popup/Popup.h"
#include "presentation/popup/PopupInfoDisplay.h"
#include "presentation/popup/PopupTexts.h"

void RegisterPresentationTypes()
{
    RegisterType<CloseAllPopups>();
    RegisterType<LoadScene>();
    RegisterType<OpenPopup>();
    RegisterType<Popup>();
    RegisterType<PopupInfoDisplay>();
    RegisterType<PopupTexts>();
}
