/*
 * Lets the player link a Google or email login to the current account. Template builds the popup,
 * and OnInit connects its buttons. Each login route waits for the authentication adapter and hands
 * the result to LinkCallback, which closes the panel on success or shows a warning on failure.
 * TryOfferLinking opens the panel unasked, at most once, while OpenSettingsOnClose makes the next
 * close lead to the settings.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Settings;
using Korvu.Game.UI.Alerts;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Quorvell.Events;

namespace Korvu.Game.Screens.Account;

/// <summary>Adds a login to this device's account, so that the player can use the account on other devices.</summary>
public sealed class PNL_AccountLinking : UIPanel_Popup
{
    Button googleSigninButton = null!, appleSigninButton = null!, emailSigninButton = null!,
        closeButton = null!, background = null!;
    SceneObject warningScreen = null!;
    UILocLabelTextMesh warningLabel = null!;
    UI_EmailSigninBox emailSigninBox = null!;
    /// <summary>
    /// The first flag works once, as CloseUI clears it. The second is not reset in this class, so
    /// it holds for the panel's lifetime.
    /// </summary>
    bool showSettingsOnClose, wasShown;

    /// <summary>Currently, nothing listens to these events.</summary>
    public event Action? OnGoogleSigninSelected, OnAppleSigninSelected, OnPlayfabSigninSelected;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_AccountLinking>(Hub_UIPanelIds.AccountLinking, static panel =>
        {
            var frame = panel.AddPopupFrame(new(960, 580), LocIDs.AccountLinking_Title, LocIDs.AccountLinking_Body,
                Palette.Turquoise);
            // Turns the area behind the popup into a button that closes it. The "Scrim" object
            // must exist by now, or building the panel fails.
            panel.background = panel.Object.Find("Scrim")!.Add<Button>();
            RectTransform.Of(frame.Object.Parent!).AnchoredPosition = new(0, -90);
            frame.AddCharacterBehind("postman", xFromCenter: 0, height: 330);
            panel.PopupTitle!.ParentArea.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: 46,
                bottom: -140, right: 46, top: 44);
            panel.PopupBodyText!.Area.Fill(left: Theme.Margin, bottom: 180, right: Theme.Margin, top: 160);
            (panel.emailSigninButton, panel.googleSigninButton, panel.appleSigninButton) =
                frame.Object.AddSigninButtons();
            panel.closeButton = frame.Object.AddCloseButton();
            panel.emailSigninBox = UI_EmailSigninBox.AddTo(panel.Object, LocIDs.AccountLinking_Title,
                asksForPasswordTwice: true);
            panel.warningScreen = panel.Object.AddWarningWindow(LocIDs.AccountLinkWarning_Title,
                out panel.warningLabel);
        });

    static PlayFabAuthenticationAdapter Authentication => ServerService.Server.Authentication;

    /// <summary>
    /// Returns true only if the panel was opened by this call, so the caller knows whether to wait
    /// for it or go on. Any earlier showing counts, not just one that started here.
    /// </summary>
    public bool TryOfferLinking()
    {
        if (FSM_Hub.accountLinked || wasShown)
            return false;
        ShowPopup();
        return true;
    }

    public void OpenSettingsOnClose(bool _open) => showSettingsOnClose = _open;

    public void CloseUI()
    {
        UI_ClosePopup_Cancel();
        if (showSettingsOnClose)
            UIPanelService.GetPanel<PNL_Settings>().ShowPopup();
        // Cleared after use, so a later opening from elsewhere does not end in the settings.
        showSettingsOnClose = false;
        EventManager.Fire(this, new Au_In());
    }

    /// <summary>
    /// Shared end of all login routes. On success accountLinked is set before closing, which also
    /// stops further offers from TryOfferLinking. On failure the panel stays open under the
    /// warning, so the player can try again.
    /// </summary>
    public void LinkCallback(StandardServerResult _result)
    {
        if (_result.Success)
        {
            FSM_Hub.accountLinked = true;
            CloseUI();
            Service.Get<TextAlertService>().ShowTextAlert(LocIDs.AccountLinking_Successful);
            return;
        }
        warningLabel.Set(_result.Warning);
        warningScreen.SetActive(true);
    }

    public void UI_OnGooglePressed() =>
        LinkThirdPartyLogin(LinkingServices.Google, () => OnGoogleSigninSelected?.Invoke()).Forget();

    public void UI_OnApplePressed() =>
        LinkThirdPartyLogin(LinkingServices.Apple, () => OnAppleSigninSelected?.Invoke()).Forget();

    public void UI_OnEmailPressed() => emailSigninBox.ShowEmailBox();

    public void UI_OnEmailLinkSubmit(EmailValidationResult _result)
    {
        // Only validated details are sent to the server; for an invalid result nothing happens
        // here.
        if (_result.valid)
            LinkEmailLogin(_result.validatedSigninDetails).Forget();
    }

    public void UI_OnCloseButtonPressed() => CloseUI();

    public void UI_OnBackgroundPressed() => CloseUI();

    protected override void OnInit()
    {
        googleSigninButton.OnClick += UI_OnGooglePressed;
        appleSigninButton.OnClick += UI_OnApplePressed;
        emailSigninButton.OnClick += UI_OnEmailPressed;
        closeButton.OnClick += UI_OnCloseButtonPressed;
        background.OnClick += UI_OnBackgroundPressed;
        emailSigninBox.OnEmailBoxSubmit += UI_OnEmailLinkSubmit;
        appleSigninButton.Object.SetActive(false);
    }

    protected override void OnShowCalled()
    {
        // Set for every showing, so a player who opened the panel from another screen is not
        // offered linking again.
        wasShown = true;
        googleSigninButton.Object.SetActive(ServerService.SupportsSignIn(SignInWay.Google));
        emailSigninBox.ResetEmailBox();
        warningScreen.SetActive(false);
    }

    /// <summary>
    /// onAttempted runs after LinkCallback and for refused logins too, so it reports an attempt and
    /// not a success. If the request throws, neither of them runs.
    /// </summary>
    async Task LinkThirdPartyLogin(LinkingServices service, Action onAttempted)
    {
        EventManager.Fire(this, new Au_In());
        LinkCallback(await Authentication.LinkService(service));
        onAttempted();
    }

    async Task LinkEmailLogin(UserSigninDetails details)
    {
        var result = await Authentication.LinkService(LinkingServices.PlayFab, details);
        // Raised before LinkCallback here, so listeners run while the panel is still open; in
        // LinkThirdPartyLogin the order is the reverse.
        OnPlayfabSigninSelected?.Invoke();
        LinkCallback(result);
    }
}
