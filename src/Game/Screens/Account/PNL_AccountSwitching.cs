/*
 * Signs the player in to another account and then restarts the menus. A button press, or a valid
 * e-mail form, leads to SignIn, which ends in OnSuccess or ShowSwitchingError. The restart needs
 * both a successful sign-in and the arrival of the player's data, and these can come in either
 * order. The flags hasPlayerDataArrived and isRestartPending record them, and whichever comes
 * second makes RestartOnSignin go through.
 */
using Korvu.Audio;
using Korvu.Game.Screens.Flow;
using Korvu.Game.UI.Alerts;
using Korvu.Records.Calls;
using Korvu.Server;
using Korvu.Server.PlayFab;
using Quorvell.Events;

namespace Korvu.Game.Screens.Account;

public sealed class PNL_AccountSwitching : UIPanel
{
    Button btnGoogle = null!, btnApple = null!, btnEmail = null!;
    SceneObject switchAccountEmailPanel = null!, warningWindow = null!;
    UILocLabelTextMesh warningBodyText = null!;
    UI_EmailSigninBox emailSigninBox = null!;
    bool hasPlayerDataArrived, isRestartPending;

    public static UIPanelReference Template =>
        UIPanelReference.Create<PNL_AccountSwitching>(Hub_UIPanelIds.AccountSwitching, static panel =>
        {
            var board = panel.AddContentRoot(new(900, 420))
                .AddFrame(LocIDs.SignIn_SwitchAccount, out _, Palette.Violet);
            board.Area.Fill();
            board.AddCharacterBehind("postman", xFromCenter: 0, height: 330);
            board.Object.AddLabel(LocIDs.SwitchAccount_LoginPlatform, TextStyle.PopupText)
                .Area.SetAnchorsAndMargins(new(0, 1), Vector2.One, left: Theme.Margin, bottom: -170,
                    right: Theme.Margin, top: 70);
            (panel.btnEmail, panel.btnGoogle, panel.btnApple) = board.Object.AddSigninButtons();
            board.Object.AddCloseButton(panel.UI_ClosePopup_Cancel);
            panel.emailSigninBox = UI_EmailSigninBox.AddTo(panel.Object, LocIDs.SignIn_SwitchAccount,
                asksForPasswordTwice: false);
            panel.switchAccountEmailPanel = panel.emailSigninBox.Object;
            panel.warningWindow = panel.Object.AddWarningWindow(LocIDs.SignInWarning_Title, out panel.warningBodyText);
        });

    public void SetupButtons()
    {
        btnGoogle.OnClick += OnGoogleClick;
        btnApple.OnClick += OnAppleClick;
        btnEmail.OnClick += OnEmailClick;
        emailSigninBox.OnEmailBoxSubmit += UI_OnEmailLinkSubmit;
    }

    public void SetupShowConditions()
    {
        // Runs at each show, so a form or warning left open last time is hidden again. The Apple
        // button is left alone here and keeps the state from OnInit.
        btnGoogle.Object.SetActive(ServerService.SupportsSignIn(SignInWay.Google));
        switchAccountEmailPanel.SetActive(false);
        warningWindow.SetActive(false);
    }

    public void OnGoogleClick() => SignIn(AuthenticationServices.Google).Forget();

    public void OnAppleClick() => SignIn(AuthenticationServices.Apple).Forget();

    public void OnEmailClick() => emailSigninBox.ShowEmailBox();

    public void UI_OnEmailLinkSubmit(EmailValidationResult _result)
    {
        // The box raises its event for invalid input too, and has already put the errors beside
        // its fields, so nothing more is needed here.
        if (_result.valid)
            SignIn(AuthenticationServices.PlayFab, _result.validatedSigninDetails).Forget();
    }

    public void ShowSwitchingError(LocID _warning)
    {
        warningBodyText.Set(_warning);
        warningWindow.SetActive(true);
    }

    public void OnSuccess()
    {
        UI_ClosePopup_Confirm();
        // Must be set before the call below, because RestartOnSignin returns early without it. If
        // the data came first, the restart happens at once; otherwise the waiting popup stays
        // until OnPlayfabDataSet is raised.
        isRestartPending = true;
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().Show(titleID: 0);
        if (hasPlayerDataArrived)
            RestartOnSignin();
    }

    /// <summary>
    /// Called when the player's data has arrived. Restarts the menus if the sign-in has also succeeded.
    /// </summary>
    public void RestartOnSignin()
    {
        hasPlayerDataArrived = true;
        if (!isRestartPending)
            return;
        // Reached once per sign-in: the handler is removed and the flag cleared before the state
        // changes, so data that arrives later cannot restart the menus again.
        ServerService.OnPlayfabDataSet -= RestartOnSignin;
        isRestartPending = false;
        FSM_Hub.menuOpenedThisSession = false;
        GameFSM.FSM.ChangeState("Hub");
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().Close();
    }

    protected override void OnInit()
    {
        SetupButtons();
        btnApple.Object.SetActive(false);
    }

    protected override void OnShowCalled()
    {
        SetupShowConditions();
        emailSigninBox.ResetEmailBox();
    }

    async Task SignIn(AuthenticationServices service, UserSigninDetails details = default)
    {
        EventManager.Fire(this, new Au_In());
        (hasPlayerDataArrived, isRestartPending) = (false, false);
        // Removing first keeps a single subscription when an earlier attempt is still waiting for
        // its data. Removing an absent handler does nothing.
        ServerService.OnPlayfabDataSet -= RestartOnSignin;
        // Subscribed before the await, since the data may arrive before the sign-in call returns.
        ServerService.OnPlayfabDataSet += RestartOnSignin;
        var result = await ServerService.Server.Authentication.SigninWithAuthenticator(service, details);
        if (result.Success)
        {
            OnSuccess();
            return;
        }
        ServerService.OnPlayfabDataSet -= RestartOnSignin;
        ShowSwitchingError(result.Warning);
    }
}
