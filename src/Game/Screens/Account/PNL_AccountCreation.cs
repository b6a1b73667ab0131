/*
 * Shows the popup in which a new player enters a name or picks a sign-in. Template builds the
 * objects and fills the fields, OnInit connects the buttons, and OnTurnOn resets everything for
 * each opening. The panel does not create accounts or sign in itself: it raises events with the
 * player's choice, and the listener reports back through SigninSucceeded, SigninFailed or
 * ShowWarningWindow. A name passes CheckNameRequirements before OnSetDisplayname is raised.
 */
using Korvu.Audio;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Screens.Popups;
using Korvu.Game.UI.Words;
using Korvu.Records.Calls;
using Korvu.Server;
using Quorvell.Events;

namespace Korvu.Game.Screens.Account;

/// <summary>Asks a new player for a name, or signs in a player who already has an account.</summary>
public sealed class PNL_AccountCreation : UIPanel_Popup, IAccountCreationPanel
{
    TextField nameField = null!;
    Button continueButton = null!, googleSigninButton = null!, appleSigninButton = null!, emailSigninButton = null!;
    SceneObject thirdPartyOptionsContainer = null!, thirdPartySignedInContainer = null!,
        accountCreationContainer = null!, warningWindow = null!;
    UILocLabelTextMesh warningBodyText = null!;
    UI_EmailSigninBox emailSigninBox = null!;
    UI_BadWordFeedback badWordFeedback = null!;

    public event Action<string>? OnSetDisplayname;

    public event Action? OnGoogleSigninSelected;

    public event Action? OnAppleSigninSelected;

    public event Action<UserSigninDetails>? OnSignInWithEmail;

    /// <summary>
    /// The fields declared with null! get their values in this function, and OnInit uses them
    /// without checks, so a control added to the class must be assigned here too.
    /// </summary>
    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_AccountCreation>(Hub_UIPanelIds.AccountCreation, static panel =>
        {
            panel.accountCreationContainer = panel.AddContentRoot(new(980, 740));
            var frame = panel.accountCreationContainer.AddFrame();
            frame.Area.Fill();
            RectTransform.Of(panel.accountCreationContainer).AnchoredPosition = new(0, -110);
            frame.AddCharacterBehind("hero", xFromCenter: 0, height: 270);
            panel.PopupTitle = frame.Object.AddTitleOnBand(LocIDs.AccountCreation_Title, Palette.Amber, textSize: 66);
            panel.PopupTitle.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 46,
                bottom: -140, right: 46, top: 44);
            panel.nameField = frame.Object.AddTextField(LocIDs.AccountCreation_EnterUsername, characterLimit: 16);
            // Both anchors lie on the frame's top edge, so a negative bottom margin reaches
            // downwards: the field runs from 176 to 270 below the edge and is 94 high. The
            // feedback line follows from 274 to 328.
            panel.nameField.Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 90,
                bottom: -270, right: 90, top: 176);

            panel.badWordFeedback = UI_BadWordFeedback.AddTo(frame.Object, out var feedbackArea);
            feedbackArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 100, bottom: -328, right: 100, top: 274);
            panel.continueButton = frame.Object.AddButton(LocIDs.AccountCreation_Create, Tone.Gold)
                .WithShortcut(Key.Enter);
            panel.continueButton.Area.Place(new(0.5f, 1), new(0, -336), new(520, 116));

            var signInOptionsArea = frame.Object.AddArea("Options");
            // Here the anchors lie on the bottom edge, so the negative top margin reaches up to
            // 266 above it.
            signInOptionsArea.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), top: -266);
            panel.thirdPartyOptionsContainer = signInOptionsArea.Object;
            signInOptionsArea.Object.AddLabel(LocIDs.AccountCreation_LoginPrompt, TextStyle.Body)
                .Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 40, bottom: -70, right: 40, top: 8);
            (panel.emailSigninButton, panel.googleSigninButton, panel.appleSigninButton) =
                signInOptionsArea.Object.AddSigninButtons();
            var signedInText = frame.Object.AddLabel(LocIDs.AccountCreation_LoginSuccessful, TextStyle.PopupText);
            // Uses the same strip as the sign-in options. The two would overlap if both were
            // visible, which ShowSigninState prevents.
            signedInText.Area.SetAnchorsAndMargins(Vector2.Zero, new(1, 0), left: 60, bottom: 40, right: 60, top: -266);
            panel.thirdPartySignedInContainer = signedInText.Object;
            panel.emailSigninBox =
                UI_EmailSigninBox.AddTo(panel.Object, LocIDs.AccountCreation_Title, asksForPasswordTwice: false);
            panel.warningWindow = panel.Object.AddWarningWindow(LocIDs.SignInWarning_Title, out panel.warningBodyText);
        });

    public void SigninWithNewThirdAccount() => ShowSigninState(isSignedIn: true);

    public void SigninSucceeded() => ShowSigninState(isSignedIn: true);

    /// <summary>
    /// Leaves the sign-in state as it is, so the options are still there for another try once the
    /// warning is gone.
    /// </summary>
    public void SigninFailed(LocID _warning) => ShowWarningWindow(_warning);

    public void ShowWarningWindow(LocID _text)
    {
        warningBodyText.Set(_text);
        warningWindow.SetActive(true);
    }

    /// <summary>
    /// Listeners only receive names that passed the check. A refused name gives the reason and puts
    /// the focus back into the field, so the player can correct it.
    /// </summary>
    public void SetName(string _name)
    {
        var (isAcceptable, warning) = CheckNameRequirements(_name);
        if (isAcceptable)
        {
            OnSetDisplayname?.Invoke(_name);
            return;
        }
        badWordFeedback.PlayInvalidFeedback(warning);
        nameField.Focus();
    }

    /// <summary>
    /// A warning id of 0 means that the name is acceptable. Blank names are sorted out first and do
    /// not reach the profanity filter: three spaces give the EmptyName warning and false. Being
    /// static, the check also works without an open panel.
    /// </summary>
    public static (bool IsAcceptable, LocID Warning) CheckNameRequirements(string _name)
    {
        var warning = string.IsNullOrWhiteSpace(_name) ? new LocID(LocIDs.AccountCreation_EmptyName)
            : ProfanityFilter.GetWarningTextId(_name);
        return (warning.locId == 0, warning);
    }

    /// <summary>
    /// The sound event is fired for refused names as well, since SetName does not report its
    /// result.
    /// </summary>
    public void UI_OnTextSubmit(string _text)
    {
        SetName(_text);
        EventManager.Fire(this, new Au_In());
    }

    public void UI_OnContinueButtonPressed() => UI_OnTextSubmit(nameField.Text);

    public void UI_OnGoogleSigninPressed()
    {
        EventManager.Fire(this, new Au_In());
        OnGoogleSigninSelected?.Invoke();
    }

    public void UI_OnAppleSigninPressed()
    {
        EventManager.Fire(this, new Au_In());
        OnAppleSigninSelected?.Invoke();
    }

    /// <summary>
    /// The email box takes the place of the main popup; UI_OnEmailBackButtonPressed brings the
    /// popup back when the box is closed.
    /// </summary>
    public void UI_OnEmailSigninPressed()
    {
        emailSigninBox.ShowEmailBox();
        accountCreationContainer.SetActive(false);
    }

    public void UI_OnEmailBackButtonPressed() => accountCreationContainer.SetActive(true);

    /// <summary>
    /// An invalid result is ignored here, so OnSignInWithEmail listeners can rely on validated
    /// details.
    /// </summary>
    public void UI_OnEmailLinkSubmit(EmailValidationResult _result)
    {
        if (_result.valid)
            OnSignInWithEmail?.Invoke(_result.validatedSigninDetails);
    }

    protected override void OnInit()
    {
        continueButton.OnClick += UI_OnContinueButtonPressed;
        googleSigninButton.OnClick += UI_OnGoogleSigninPressed;
        appleSigninButton.OnClick += UI_OnAppleSigninPressed;
        emailSigninButton.OnClick += UI_OnEmailSigninPressed;
        emailSigninBox.OnEmailBoxSubmit += UI_OnEmailLinkSubmit;
        emailSigninBox.OnEmailSigninBoxClosed += UI_OnEmailBackButtonPressed;
        // No code in this class shows the Apple button again, although its handler is attached.
        appleSigninButton.Object.SetActive(false);
    }

    /// <summary>
    /// Undoes whatever an earlier opening left behind: typed text, an open email box, a warning or
    /// the signed-in message. The name field gets the focus last, when its container is active
    /// again.
    /// </summary>
    protected override void OnTurnOn()
    {
        // Asked at each opening, not once in OnInit, so the button follows the current answer.
        googleSigninButton.Object.SetActive(ServerService.SupportsSignIn(SignInWay.Google));
        nameField.SetTextWithoutEvent("");
        EventManager.Fire(this, new Au_AccountCreationUp());
        accountCreationContainer.SetActive(true);
        emailSigninBox.ResetEmailBox();
        warningWindow.SetActive(false);
        ShowSigninState(isSignedIn: false);
        nameField.Focus();
    }

    /// <summary>
    /// Shows exactly one of the two containers that share the lower strip of the frame.
    /// </summary>
    void ShowSigninState(bool isSignedIn)
    {
        thirdPartyOptionsContainer.SetActive(!isSignedIn);
        thirdPartySignedInContainer.SetActive(isSignedIn);
    }
}
