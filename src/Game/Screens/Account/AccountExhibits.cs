/*
 * Puts the account and settings screens into particular states for the showroom, each under the
 * name in its Exhibit attribute. Every method fetches a panel, shows it and then calls the panel's
 * own methods, mostly its button handlers, to reach the state.
 */
using Korvu.Game.Developer.Showroom;
using Korvu.Game.Screens.Settings;

namespace Korvu.Game.Screens.Account;

static class AccountExhibits
{
    [Exhibit("account-email")]
    static void EmailFormErrors(ExhibitWithoutServer room)
    {
        var linkingPanel = room.Panels.GetPanel<PNL_AccountLinking>();
        // Has to come before the email step, because showing this panel resets its email box and
        // hides its warning.
        linkingPanel.ShowPopup();
        linkingPanel.UI_OnEmailPressed();
        // Submits the form without typing anything first, which is what brings up the errors.
        linkingPanel.Object.GetInChildren<UI_EmailSigninBox>()!.UI_OnSubmit();
    }

    [Exhibit("account-failed")]
    static void AccountSwitchingFailed(ExhibitWithoutServer room)
    {
        var switchingPanel = room.Panels.GetPanel<PNL_AccountSwitching>();
        switchingPanel.ShowPopup();
        switchingPanel.ShowSwitchingError(LocIDs.SignInWarning_Desc);
    }

    [Exhibit("account-unlinked")]
    static void UnlinkedAccountWarning(ExhibitWithoutServer room)
    {
        var settings = room.Panels.GetPanel<PNL_Settings>();
        settings.ShowPopup();
        settings.UI_OnSwitchAccountButtonPressed();
    }

    [Exhibit("settings-languages")]
    static void LanguageList(ExhibitWithoutServer room)
    {
        var settings = room.Panels.GetPanel<PNL_Settings>();
        settings.ShowPopup();
        settings.UI_LanguageButtonPressed();
        settings.SetNotification(notificationsOn: false);
    }

    [Exhibit("settings-deletion")]
    static void AccountDeletion(ExhibitWithoutServer room)
    {
        var settings = room.Panels.GetPanel<PNL_Settings>();
        settings.ShowPopup();
        settings.UI_DeleteAccountButtonPressed();
    }
}
