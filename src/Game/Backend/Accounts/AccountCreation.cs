/*
 * Connects the account creation panel to the server. RunAccountCreation shows the panel, whose
 * events start Signin or OnSetDisplayName. A failure is reported on the panel, while a success
 * closes it and raises OnAccountCreated, for which
 * PlayFabAuthenticationAdapter.HandleAccountCreation waits.
 */
using Korvu.Server.PlayFab;

namespace Korvu.Server;

/// <summary>Lets a new player choose a name or sign in to an existing account.</summary>
public sealed class AccountCreation
{
    IAccountCreationPanel? accountCreationPanel;

    /// <summary>Also raised when the player has signed in to an existing account.</summary>
    public event Action? OnAccountCreated;

    public static event Action? OnSignedInToExistingAccount;

    public void RunAccountCreation()
    {
        var panel = Service.Get<UIPanelService>().GetPanels<IAccountCreationPanel>()[0];
        // The handlers are added only to a panel that differs from the remembered one. Without
        // this check, showing the same panel twice would send each name and each sign-in twice.
        if (accountCreationPanel != panel)
        {
            accountCreationPanel = panel;
            panel.OnSetDisplayname += name => OnSetDisplayName(name).Forget();
            panel.OnGoogleSigninSelected += () => Signin(AuthenticationServices.Google).Forget();
            panel.OnAppleSigninSelected += () => Signin(AuthenticationServices.Apple).Forget();
            panel.OnSignInWithEmail += signinDetails => Signin(AuthenticationServices.PlayFab, signinDetails).Forget();
        }
        panel.ShowPopup();
    }

    /// <summary>Currently unused.</summary>
    public void HandleSignedinWithNewAccount() => accountCreationPanel!.SigninWithNewThirdAccount();

    /// <summary>
    /// Only the e-mail sign-in passes details. Google and Apple leave them at their default, and
    /// the adapter hands them to no other authenticator than PlayfabAuthenticator.
    /// </summary>
    async Task Signin(AuthenticationServices _service, UserSigninDetails _signinDetails = default)
    {
        var result = await ServerService.Server.Authentication.SigninWithAuthenticator(_service, _signinDetails);
        if (result.Success)
            ThirdPartySigninSucceeded();
        else
            accountCreationPanel!.SigninFailed(result.Warning);
    }

    void ThirdPartySigninSucceeded()
    {
        accountCreationPanel!.SigninSucceeded();
        accountCreationPanel.UI_ClosePopup_Confirm();
        // Raised after the panel's closing method has been called. Listeners of OnAccountCreated
        // run before those of the static event.
        OnAccountCreated?.Invoke();
        OnSignedInToExistingAccount?.Invoke();
    }

    async Task OnSetDisplayName(string displayName)
    {
        var result = await ServerService.User.UpdateUserDisplayName(displayName);
        if (!result.Success)
        {
            accountCreationPanel!.ShowWarningWindow(result.Warning);
            return;
        }
        accountCreationPanel!.UI_ClosePopup_Confirm();
        OnAccountCreated?.Invoke();
    }
}
