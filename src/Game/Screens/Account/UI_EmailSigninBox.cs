using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Game.UI.Alerts;
using Korvu.Server;
using Quorvell.Events;

namespace Korvu.Game.Screens.Account;

/// <summary>
/// A form for an e-mail address and a password. On a second page, players can request a mail to reset a forgotten
/// password.
/// </summary>
public sealed partial class UI_EmailSigninBox : Component
{
    static readonly EmailSigninValidator Validator = new();

    TextField emailInput = null!, passwordInput = null!, passwordConfirmationInput = null!, recoveryEmailInput = null!;
    UILocLabelTextMesh emailError = null!, passwordError = null!, passwordConfirmationError = null!;
    SceneObject emailSigninScreen = null!, emailRecoveryScreen = null!, emailRecoveryBtnContainer = null!;
    bool shownCalled;

    /// <summary>Raised whenever the player submits the form, even with invalid input.</summary>
    public event Action<EmailValidationResult>? OnEmailBoxSubmit;

    public event Action? OnEmailSigninBoxClosed;

    /// <summary>
    /// Whether the player creates a new login. If so, the form asks for the password twice, and has no link for
    /// forgotten passwords.
    /// </summary>
    public bool useEmailConfirmation { get; private set; }

    public void ResetEmailBox()
    {
        emailRecoveryBtnContainer.SetActive(!useEmailConfirmation);
        Object.SetActive(false);
        ShowEmailErrors(0, 0, 0);
        foreach (var field in (ReadOnlySpan<TextField?>)[emailInput, passwordInput,
            passwordConfirmationInput, recoveryEmailInput])
            field?.SetTextWithoutEvent("");
        ShowRecovery(false);
    }

    public void ShowEmailBox()
    {
        shownCalled = true;
        Object.SetActive(true);
        EventManager.Fire(this, new Au_In());
        emailInput.Focus();
    }

    public void ShowEmailErrors(LocID email, LocID password, LocID confirmation)
    {
        Show(emailError, email);
        Show(passwordError, password);
        Show(passwordConfirmationError, useEmailConfirmation ? confirmation : 0);

        static void Show(UILocLabelTextMesh label, LocID error)
        {
            label.Object.SetActive(error.locId is not (0 or LocIDs.Empty_Loc_String));
            label.Set(error);
        }
    }

    public void ShowErrorSubstrings(LocSubstring? email, LocSubstring? password, LocSubstring? confirmation)
    {
        foreach (var (label, value) in (ReadOnlySpan<(UILocLabelTextMesh, LocSubstring?)>)
            [(emailError, email), (passwordError, password), (passwordConfirmationError, confirmation)])
            if (value is not null)
                label.SetSubstituteStrings([value]);
    }

    public void UI_OnSubmit()
    {
        EventManager.Fire(this, new Au_In());
        // Some keyboards start every input with a capital letter. In addresses, capital letters make no difference.
        var email = emailInput.Text.ToLowerInvariant();
        var result = useEmailConfirmation
            ? Validator.ValidateEmailSigninInput(email, passwordInput.Text, passwordConfirmationInput.Text)
            : Validator.ValidateEmailSigninInput(email, passwordInput.Text);
        ShowEmailErrors(result.emailError, result.passwordError, result.passwordConfirmationError);
        ShowErrorSubstrings(result.emailSubString, result.passwordSubstring, result.passswordConfirmationSubstring);
        OnEmailBoxSubmit?.Invoke(result);
    }

    public void UI_OnBackButtonPressed()
    {
        Object.SetActive(false);
        OnEmailSigninBoxClosed?.Invoke();
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnRecoveryButtonPressed()
    {
        ShowRecovery(true);
        recoveryEmailInput.Focus();
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnRecoveryBackButtonPressed()
    {
        ShowRecovery(false);
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnRecoverySubmit() => SendRecoveryMail().Forget();

    protected override void OnCreate()
    {
        if (!shownCalled)
            ResetEmailBox();
    }

    async Task SendRecoveryMail()
    {
        var alerts = Service.Get<TextAlertService>();
        var result = Validator.ValidateEmailSigninInput(recoveryEmailInput.Text.ToLowerInvariant());
        if (!result.valid)
        {
            alerts.ShowTextAlert(result.emailError, -1, 0, AccountColors.Failure);
        }
        else
        {
            var waitingPopup = Service.Get<UIPanelService>().GetPanel<PNL_WaitForServerPopup>();
            waitingPopup.Show(0);
            var sendResult =
                await ServerService.Server.Authentication.SendRecoveryEmail(result.validatedSigninDetails.username);
            waitingPopup.StopWaiting();
            alerts.ShowTextAlert(sendResult.Success ? LocIDs.Recovering_Email_Sent : (int)sendResult.Warning, -1, 0,
                sendResult.Success ? AccountColors.Success : AccountColors.Failure);
            if (sendResult.Success)
                ShowRecovery(false);
        }
        EventManager.Fire(this, new Au_In());
    }

    void ShowRecovery(bool isRecovering)
    {
        emailRecoveryScreen.SetActive(isRecovering);
        emailSigninScreen.SetActive(!isRecovering);
    }
}
