namespace Korvu.Server;

/// <summary>The panel on which a new player chooses a name or signs in to an existing account.</summary>
public interface IAccountCreationPanel
{
    /// <summary>Raised with a valid name.</summary>
    event Action<string>? OnSetDisplayname;

    event Action? OnGoogleSigninSelected;

    event Action? OnAppleSigninSelected;

    /// <summary>Raised with valid details.</summary>
    event Action<UserSigninDetails>? OnSignInWithEmail;

    void SigninSucceeded();

    void SigninWithNewThirdAccount();

    void SigninFailed(LocID _warning);

    void ShowWarningWindow(LocID _text);

    void ShowPopup(Action<string>? _onClosed = null, bool _clearQueue = false);

    void UI_ClosePopup_Confirm();
}
