namespace Korvu.Server;

/// <summary>The panel on which a new player chooses a name or signs in to an existing account.</summary>
public interface IAccountCreationPanel
{
    event Action<string>? OnSetDisplayname;

    event Action? OnGoogleSigninSelected;

    event Action? OnAppleSigninSelected;

    event Action<UserSigninDetails>? OnSignInWithEmail;

    void SigninSucceeded();

    void SigninWithNewThirdAccount();

    void SigninFailed(LocID _warning);

    void ShowWarningWindow(LocID _text);

    void ShowPopup(Action<string>? _onClosed = null, bool _clearQueue = false);

    void UI_ClosePopup_Confirm();
}
