/*
 * Collects and checks sign-in details but leaves the sign-in itself to the listeners of
 * OnEmailBoxSubmit. The owner calls ResetEmailBox to clear and hide the box, then ShowEmailBox to
 * open it. UI_OnSubmit validates the input, shows the errors and raises the event. The recovery
 * page takes a shorter path: SendRecoveryMail validates the address, calls the server itself and
 * reports through text alerts.
 */
using Korvu.Audio;
using Korvu.Engine.Text;
using Korvu.Game.UI.Alerts;
using Korvu.Server;
using Quorvell.Events;

namespace Korvu.Game.Screens.Account;

/// <summary>A form for an e-mail address and a password, with a second page for forgotten passwords.</summary>
public sealed partial class UI_EmailSigninBox : Component
{
    static readonly EmailSigninValidator Validator = new();

    TextField emailInput = null!, passwordInput = null!, passwordConfirmationInput = null!, recoveryEmailInput = null!;
    UILocLabelTextMesh emailError = null!, passwordError = null!, passwordConfirmationError = null!;
    SceneObject emailSigninScreen = null!, emailRecoveryScreen = null!, emailRecoveryBtnContainer = null!;
    /// <summary>
    /// Tells OnCreate that the box has already been opened, so that it does not reset and hide it.
    /// </summary>
    bool shownCalled;

    /// <summary>Raised even if the input is invalid.</summary>
    public event Action<EmailValidationResult>? OnEmailBoxSubmit;

    public event Action? OnEmailSigninBoxClosed;

    /// <summary>Whether the player must enter the password twice.</summary>
    public bool useEmailConfirmation { get; private set; }

    public void ResetEmailBox()
    {
        // The recovery link is offered only where the password is entered once.
        emailRecoveryBtnContainer.SetActive(!useEmailConfirmation);
        Object.SetActive(false);
        ShowEmailErrors(email: 0, password: 0, confirmation: 0);
        // Texts are cleared without raising the fields' events, so a reset does not look like
        // typing.
        foreach (var field in (ReadOnlySpan<TextField?>)[emailInput, passwordInput,
            passwordConfirmationInput, recoveryEmailInput])
            field?.SetTextWithoutEvent("");
        SetRecoveryVisible(false);
    }

    public void ShowEmailBox()
    {
        // Set before the activation: should that bring on OnCreate, its reset would otherwise
        // close the box again.
        shownCalled = true;
        Object.SetActive(true);
        EventManager.Fire(this, new Au_In());
        emailInput.Focus();
    }

    /// <summary>
    /// An id of 0 or Empty_Loc_String means no error and hides the label. The confirmation error
    /// counts as 0 when the password is asked for once, because its row is hidden.
    /// </summary>
    public void ShowEmailErrors(LocID email, LocID password, LocID confirmation)
    {
        Show(emailError, email);
        Show(passwordError, password);
        Show(passwordConfirmationError, useEmailConfirmation ? confirmation : 0);

        static void Show(UILocLabelTextMesh label, LocID errorId)
        {
            label.Object.SetActive(errorId.locId is not (0 or LocIDs.Empty_Loc_String));
            label.Set(errorId);
        }
    }

    /// <summary>
    /// Fills in the variable parts of the error texts, so UI_OnSubmit calls it after
    /// ShowEmailErrors has set them. A null entry leaves its label untouched.
    /// </summary>
    public void ShowErrorSubstrings(LocSubstring? email, LocSubstring? password, LocSubstring? confirmation)
    {
        foreach (var (label, substring) in (ReadOnlySpan<(UILocLabelTextMesh, LocSubstring?)>)
            [(emailError, email), (passwordError, password), (passwordConfirmationError, confirmation)])
            if (substring is not null)
                label.SetSubstituteStrings([substring]);
    }

    public void UI_OnSubmit()
    {
        EventManager.Fire(this, new Au_In());
        // Only the address is put in lower case; the passwords are passed on exactly as typed.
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
        // Only hides the box. The typed text stays until the next ResetEmailBox.
        Object.SetActive(false);
        OnEmailSigninBoxClosed?.Invoke();
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnRecoveryButtonPressed()
    {
        SetRecoveryVisible(true);
        recoveryEmailInput.Focus();
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnRecoveryBackButtonPressed()
    {
        SetRecoveryVisible(false);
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
        // This overload takes the address alone, since the recovery page has no password field.
        var result = Validator.ValidateEmailSigninInput(recoveryEmailInput.Text.ToLowerInvariant());
        if (!result.valid)
        {
            alerts.ShowTextAlert(result.emailError, _color: AlertColors.Failure);
        }
        else
        {
            var waitingPopup = Service.Get<UIPanelService>().GetPanel<PNL_WaitForServerPopup>();
            waitingPopup.Show(titleID: 0);
            var sendResult =
                await ServerService.Server.Authentication.SendRecoveryEmail(result.validatedSigninDetails.username);
            waitingPopup.Close();
            // The cast makes both branches an int, which then converts to a LocID.
            alerts.ShowTextAlert(sendResult.Success ? LocIDs.Recovering_Email_Sent : (int)sendResult.Warning,
                _color: sendResult.Success ? AlertColors.Success : AlertColors.Failure);
            // After a failure the page stays open with its text, so the player can correct the
            // address or try again.
            if (sendResult.Success)
                SetRecoveryVisible(false);
        }
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Keeps exactly one of the two pages active.
    /// </summary>
    void SetRecoveryVisible(bool isVisible)
    {
        emailRecoveryScreen.SetActive(isVisible);
        emailSigninScreen.SetActive(!isVisible);
    }
}
