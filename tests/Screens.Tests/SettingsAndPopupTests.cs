/*
 * Drives the settings, account and popup panels with key presses, typed text and direct calls of
 * their button handlers. Panels move on only while frames run, so a test alternates between an
 * action and FinishAnimations. Open, Type and Press run the frames that their own action needs.
 * PanelFixture supplies the world and the panels built from the listed templates, and no server
 * stands behind them.
 */
using System.Globalization;
using Korvu.Engine.Inputs;
using Korvu.Engine.Text;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.Screens.Settings;
using Korvu.Game.Tests.UI;
using Korvu.Game.UI.Alerts;
using Korvu.Server;
using Quorvell.Data;

namespace Korvu.Screens.Tests;

public sealed class SettingsAndPopupTests : IDisposable
{
    readonly PanelFixture screen = new(
        PNL_Settings.Template, PNL_AccountLinking.Template, PNL_AccountSwitching.Template,
        PNL_YesNoPopup.Template, PNL_TextInputPopup.Template, PNL_WaitForServerPopup.Template);

    public void Dispose()
    {
        // The language is static and would outlast this test, while other tests compare English
        // texts.
        LocManager.SetLanguage(LocLanguages.English);
        screen.Dispose();
    }

    [Fact]
    public void The_answer_to_a_question_can_open_another_question()
    {
        var popup = screen.Panels.GetPanel<PNL_YesNoPopup>();
        var answers = new List<string>();
        // The callback shows the same popup again while the first answer is still being handled.
        // Closing the first question must not close the second one with it.
        popup.Show(LocIDs.Popup_Alert, LocIDs.Popup_ComingSoon, () =>
            popup.Show(LocIDs.Popup_Alert, LocIDs.Popup_ComingSoon, () => answers.Add("second"),
                noButtonID: LocIDs.None));
        FinishAnimations();
        Press(Key.Enter);
        Assert.True(popup.Object.IsActive);
        FinishAnimations();
        // Escape presses the No button, which the second question does not have.
        Press(Key.Escape);
        Assert.Empty(answers);
        Press(Key.Enter);
        FinishAnimations();
        Assert.Equal(["second"], answers);
        Assert.False(popup.Object.IsActive);
    }

    [Fact]
    public async Task A_text_popup_stays_open_until_the_text_is_acceptable()
    {
        var popup = screen.Panels.GetPanel<PNL_TextInputPopup>();
        var acceptedTexts = new List<string>();
        // The task ends when the popup is confirmed. Awaiting it here would block the test,
        // because the frames that let the popup close are run further down.
        var popupTask = popup.Show(LocIDs.Social_EnterUsername, acceptedTexts.Add, charLimit: 16);
        FinishAnimations();
        // Enter is tried with an empty text and then with an offensive word, and neither may
        // complete the task.
        Press(Key.Enter);
        Type("arschloch");
        Press(Key.Enter);
        Assert.False(popupTask.IsCompleted);
        // Typing adds to what is in the field, so the refused word has to be removed first.
        popup.Object.GetInChildren<TextField>()!.Text = "";
        Type("Nala");
        Press(Key.Enter);
        Assert.Equal(["Nala"], acceptedTexts);
        Assert.Equal("Confirm", await popupTask);
    }

    [Fact]
    public void A_text_popup_cuts_off_long_text()
    {
        var acceptedTexts = new List<string>();
        screen.Panels.GetPanel<PNL_TextInputPopup>()
            .Show(LocIDs.Social_EnterUsername, acceptedTexts.Add, charLimit: 16).Forget();
        FinishAnimations();
        // The first 16 characters are "Nala of the far" and a space. The accepted text has only
        // 15, because the space at the end is dropped as well.
        Type("Nala of the far North");
        Press(Key.Enter);
        Assert.Equal(["Nala of the far"], acceptedTexts);
    }

    [Fact]
    public void Changed_settings_are_saved_immediately()
    {
        var settings = Open<PNL_Settings>();
        // Music is switched once and ends up off, the master volume twice and ends up on. Reading
        // the music setting with a default of true proves that false was really stored.
        settings.UI_MusicVolumeButtonPressed();
        settings.UI_MasterVolumeButtonPressed();
        settings.UI_MasterVolumeButtonPressed();
        Assert.False(KeyedPlayerPrefs.Instance.ReadKeyedBool("VolumeMusic", _defaultValue: true));
        Assert.True(KeyedPlayerPrefs.Instance.ReadKeyedBool("VolumeGlobal"));

        settings.UI_LanguageChanged((int)LocLanguages.Hindi);
        Assert.Equal(LocLanguages.Hindi, LocManager.CurrentLanguage);
        // Hindi is stored as the number 4. Players keep this number in their settings, so it must
        // not come to mean another language.
        Assert.Equal(4, KeyedPlayerPrefs.Instance.ReadKeyedInt("Language"));
    }

    [Fact]
    public void A_new_player_gets_the_language_of_the_system()
    {
        var previousCulture = CultureInfo.CurrentUICulture;
        try
        {
            // Austrian German has to lead to German, so the language counts and not the region.
            // The stored choice is deleted because it would take precedence.
            CultureInfo.CurrentUICulture = new("de-AT");
            KeyedPlayerPrefs.Instance.DeleteKey("Language");
            PNL_Settings.ApplyStoredSettings();
            Assert.Equal(LocLanguages.German, LocManager.CurrentLanguage);
        }
        finally
        {
            CultureInfo.CurrentUICulture = previousCulture;
        }
    }

    [Fact]
    public void The_countdown_before_an_account_can_be_deleted_takes_five_seconds()
    {
        var settings = Open<PNL_Settings>();
        settings.UI_DeleteAccountButtonPressed();
        // The six rounds expect 5, 4, 3, 2, 1 and 0. Each frame lasts slightly more than a second,
        // so that rounding cannot leave the countdown just short of the next step.
        for (var second = 0; second < 6; second++)
        {
            Assert.Equal(5 - second, settings.timeRemainingToDelete);
            screen.RunFrame(1.01f);
        }
    }

    [Fact]
    public void A_failed_deletion_of_an_account_neither_deletes_settings_nor_quits_the_game()
    {
        var settings = Open<PNL_Settings>();
        settings.UI_DeleteAccountButtonPressed();
        for (var second = 0; second <= settings.timerTime; second++)
            screen.RunFrame(1.01f);
        // A marker that would disappear if the failed deletion cleared the stored settings.
        KeyedPlayerPrefs.Instance.WriteKey("Kept", 1);
        // This test has no server, so the deletion fails.
        var deletion = settings.DeletePlayfabAccount();
        FinishAnimations();
        Assert.True(deletion.IsCompleted);
        Assert.True(KeyedPlayerPrefs.Instance.ContainsKey("Kept"));
        Assert.False(screen.World.IsQuitRequested);
    }

    [Fact]
    public void Settings_reopened_after_account_linking_can_be_closed()
    {
        var settings = Open<PNL_Settings>();
        settings.UI_OnLinkAccountButtonPressed();
        FinishAnimations();
        var linkingPanel = screen.Panels.GetPanel<PNL_AccountLinking>();
        Assert.False(settings.Object.IsActive);
        Assert.True(linkingPanel.Object.IsActive);
        // Closing the linking panel brings the settings back. They are then open for the second
        // time and must still react to their close button.
        Press(Key.Escape);
        FinishAnimations();
        Assert.True(settings.Object.IsActive);
        Assert.False(linkingPanel.Object.IsActive);
        settings.UI_ClosePopup_Cancel();
        FinishAnimations();
        Assert.False(settings.Object.IsActive);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Before_switching_accounts_the_player_can_link_the_current_account(bool wantsToLink)
    {
        // The flag is static and could be left over from another test. The question appears only
        // for an account that is not linked.
        FSM_Hub.accountLinked = false;
        var settings = Open<PNL_Settings>();
        settings.UI_OnSwitchAccountButtonPressed();
        FinishAnimations();
        var questionPopup = screen.Panels.GetPanel<PNL_YesNoPopup>();
        var switchingPanel = screen.Panels.GetPanel<PNL_AccountSwitching>();
        Assert.True(questionPopup.Object.IsActive);
        Assert.False(switchingPanel.Object.IsActive);
        if (wantsToLink)
            questionPopup.OnYesButtonPressed();
        else
            questionPopup.OnNoButtonPressed();
        FinishAnimations();
        Assert.False(questionPopup.Object.IsActive);
        Assert.False(settings.Object.IsActive);
        // Yes leads to linking and No to switching, so exactly one of the two panels is open.
        Assert.Equal(wantsToLink, screen.Panels.GetPanel<PNL_AccountLinking>().Object.IsActive);
        Assert.Equal(!wantsToLink, switchingPanel.Object.IsActive);
    }

    [Fact]
    public void The_sign_in_form_explains_what_is_wrong_with_a_password()
    {
        var signInForm = Open<PNL_AccountLinking>().Object.GetInChildren<UI_EmailSigninBox>(includeInactive: true)!;
        var results = new List<EmailValidationResult>();
        signInForm.OnEmailBoxSubmit += results.Add;
        signInForm.ShowEmailBox();
        FinishAnimations();
        // The address is valid and both passwords are the same, which leaves the length as the
        // only mistake: "abc" has 3 characters instead of 8.
        Type("Nala@Dojo.example");
        Press(Key.Tab);
        Type("abc");
        Press(Key.Tab);
        Type("abc");
        signInForm.UI_OnSubmit();
        Assert.Equal((LocIDs.Empty_Loc_String, LocIDs.EmailSignin_PasswordCriteria),
            ((int)results[0].emailError, (int)results[0].passwordError));
        screen.RunFrame();
        Assert.Contains(signInForm.Object.GetAllInChildren<UILocLabelTextMesh>(),
            label => label.TextMesh.Text == "At least 8 characters, please.");
    }

    T Open<T>() where T : Quorvell.UIPanels.UIPanel
    {
        // RunFrame sets the game's synchronisation context. With the test runner's synchronisation context, the panel's
        // code would never continue after an `await`.
        screen.RunFrame(seconds: 0);
        var panel = screen.Panels.GetPanel<T>();
        panel.ShowPopup();
        FinishAnimations();
        return panel;
    }

    /// <summary>
    /// Runs one second of game time in 20 frames. A single long frame would not do, because a step
    /// that begins in one frame may need later ones to finish.
    /// </summary>
    void FinishAnimations()
    {
        for (var i = 0; i < 20; i++)
            screen.RunFrame(0.05f);
    }

    void Type(string text)
    {
        screen.World.Input.AddTypedText(text);
        screen.RunFrame();
    }

    /// <summary>
    /// The key is held for one frame and released in the next, so that pressing it again counts as
    /// a new press.
    /// </summary>
    void Press(Key key)
    {
        screen.World.Input.SetKey(key, isHeld: true);
        screen.RunFrame();
        screen.World.Input.SetKey(key, isHeld: false);
        screen.RunFrame();
    }
}
