/*
 * Lets the player switch music, sound and notifications on or off, choose a language, open legal
 * pages, and link, switch or delete an account. OnInit pushes the stored choices through the same
 * setters that the buttons use later, then subscribes the button handlers. The volume handlers
 * work out the next state from the stored value, not from the icons. Two routines share state with
 * the handlers: one locks the language button for a while, the other counts down before an account
 * deletion can be confirmed.
 */
using Korvu.Analytics;
using Korvu.Audio;
using Korvu.Game.Creatures.Portraits;
using Korvu.Game.Screens.Account;
using Korvu.Game.Screens.Flow;
using Korvu.Game.Screens.Popups;
using Korvu.Game.UI.Alerts;
using Quorvell.Data;
using Quorvell.Events;
using static Korvu.Game.Audio.AudioService;

namespace Korvu.Game.Screens.Settings;

public sealed partial class PNL_Settings : UIPanel_Popup
{
    /// <summary>
    /// The two volume keys hold a bool, not a level. Renaming a key makes its reads fall back to
    /// the default, so players lose their stored choice.
    /// </summary>
    const string IsMusicOnKey = "VolumeMusic", IsSoundOnKey = "VolumeGlobal", LanguageKey = "Language";
    const string PopupResult_OtherPopupOpened = "Opening SubPopup";

    /// <summary>
    /// OnInit uses these buttons without a null check, so they must be assigned before it runs.
    /// </summary>
    Button privacyPolicyButton = null!, termsOfServiceButton = null!, masterVolumeButton = null!,
        musicVolumeButton = null!, notifcationButton = null!;
    Button linkAccountButton = null!, switchAccountButton = null!, deleteAccountButton = null!,
        changeLanguageButton = null!;
    Button confirmAccountDeleteButton = null!, cancelAccountDeleteButton = null!;
    SceneObject masterVolumeOnIcon = null!, masterVolumeOffIcon = null!, musicVolumeOnIcon = null!,
        musicVolumeOffIcon = null!;
    SceneObject notificationOnIcon = null!, notificationOffIcon = null!;
    SceneObject accountLinkingSection = null!, deleteAccountPanel = null!, deleteAccountBlocker = null!;
    SceneObject languageDropdown = null!, lanageChangeBlocker = null!;
    Settings_Item_Toggle notificationSlider = null!;
    UILocLabelTextMesh playerIdLoc = null!, ableToDeleteTimer = null!, playerName = null!;
    KorvuPicture portrait = null!;
    Image languageChangeSlideTimer = null!;
    List<LanguageUIOption> languageDropdownOptions = [];
    /// <summary>
    /// Kept so that a running routine can be stopped before its successor starts; null until the
    /// first start.
    /// </summary>
    Routine? languageLockRoutine, deletionCountdownRoutine;

    /// <summary>How many seconds the player must wait before confirming the deletion of the account.</summary>
    public int timerTime { get; set; } = 5;

    /// <summary>
    /// Falls from timerTime to -1 during the countdown. DeletePlayfabAccount refuses while it is 1
    /// or more, so it has to be reset when a countdown restarts or is cancelled.
    /// </summary>
    public int timeRemainingToDelete { get; private set; } = 5;

    /// <summary>How many seconds must pass between two changes of the language.</summary>
    public int languageChangeTimer { get; set; } = 4;

    static KeyedPlayerPrefs StoredSettings => KeyedPlayerPrefs.Instance;

    /// <summary>
    /// GetInstalledLanguage decides only while no language is stored. SetLanguage stores what it is
    /// given, so the fallback no longer applies once LoadPlayerPrefs has run.
    /// </summary>
    static LocLanguages StoredLanguage =>
        (LocLanguages)StoredSettings.ReadKeyedInt(LanguageKey, (int)LocManager.GetInstalledLanguage());

    /// <summary>For the start of the game, before the panel exists.</summary>
    public static void ApplyStoredSettings()
    {
        // Calls the services directly, because the instance setters need the icons of an existing
        // panel. Unlike them, it writes no preference and logs no button press.
        ChangeVolume(VolumeSoundTypes.Music,
            StoredSettings.ReadKeyedBool(IsMusicOnKey, _defaultValue: true) ? 100 : 0);
        ChangeVolume(VolumeSoundTypes.Master,
            StoredSettings.ReadKeyedBool(IsSoundOnKey, _defaultValue: true) ? 100 : 0);
        LocManager.SetLanguage(StoredLanguage);
    }

    /// <summary>
    /// Using the setters brings icons, slider and services into agreement. They also write the
    /// defaults back as stored values and log both volumes as button presses, although nobody
    /// pressed anything.
    /// </summary>
    public void LoadPlayerPrefs()
    {
        SetMusicVolume(StoredSettings.ReadKeyedBool(IsMusicOnKey, _defaultValue: true));
        SetMasterVolume(StoredSettings.ReadKeyedBool(IsSoundOnKey, _defaultValue: true));
        SetLanguage(StoredLanguage);
        SetNotification(PushNotificationService.NotificationsEnabled);
    }

    /// <summary>
    /// The state is read only once FSMReady is true, and a null CurrentState does not count as
    /// "CardGame". In both cases HasCompletedFTUE alone decides.
    /// </summary>
    public void UpdateSettingsState() => accountLinkingSection.SetActive(
        GameplayService.PlayerData.HasCompletedFTUE
            && !(GameFSM.FSMReady && GameFSM.FSM.CurrentState?.Name == "CardGame"));

    public void SetMusicVolume(bool soundOn)
    {
        SetVolume(VolumeSoundTypes.Music, IsMusicOnKey, soundOn, musicVolumeOnIcon, musicVolumeOffIcon);
        AnalyticsService.LogButtonPressed($"MusicVolume_{soundOn}");
    }

    public void SetMasterVolume(bool soundOn)
    {
        SetVolume(VolumeSoundTypes.Master, IsSoundOnKey, soundOn, masterVolumeOnIcon, masterVolumeOffIcon);
        AnalyticsService.LogButtonPressed($"MasterVolume_{soundOn}");
    }

    public void SetLanguage(LocLanguages language)
    {
        // The enum's number is stored, so renumbering LocLanguages would change the meaning of
        // values already on devices.
        StoredSettings.WriteKey(LanguageKey, (int)language);
        LocManager.SetLanguage(language);
        foreach (var option in languageDropdownOptions)
            option.Show(option.language == language);
        ShowOtherLanguagesOnPennants(language);
        if (ServerService.UserSignedIn)
            ServerService.SendLanguageToPlayfab();
        // Has to follow LocManager.SetLanguage, so that the cards are drawn in the new language.
        // Nothing here waits for the rendering to finish.
        CardRenderer.Instance.ReRenderAllCards().Forget();
    }

    public void SetNotification(bool notificationsOn)
    {
        EventManager.Fire(this, new Au_In());
        PushNotificationService.NotificationsEnabled = notificationsOn;
        // Show sets the slider without raising its event, so this update cannot trigger a change
        // handler in turn.
        notificationSlider.Show(notificationsOn);
        notificationOnIcon.SetActive(notificationsOn);
        notificationOffIcon.SetActive(!notificationsOn);
    }

    public void UI_MasterVolumeButtonPressed() =>
        SetMasterVolume(!StoredSettings.ReadKeyedBool(IsSoundOnKey, _defaultValue: true));

    public void UI_MusicVolumeButtonPressed() =>
        SetMusicVolume(!StoredSettings.ReadKeyedBool(IsMusicOnKey, _defaultValue: true));

    public void UI_NotificationButtonPressed()
    {
        SetNotification(!PushNotificationService.NotificationsEnabled);
        // The property is read again after the change, so the log holds the new state.
        AnalyticsService.LogButtonPressed($"Notifications_{PushNotificationService.NotificationsEnabled}");
    }

    public void UI_LanguageButtonPressed() => languageDropdown.SetActive(!languageDropdown.IsActiveSelf);

    /// <summary>
    /// The value must be the number of a LocLanguages member; the cast does not check it.
    /// </summary>
    public void UI_LanguageChanged(int value)
    {
        EventManager.Fire(this, new Au_In());
        SetLanguage((LocLanguages)value);
        languageDropdown.SetActive(false);
        LockLanguageBriefly();
        AnalyticsService.LogButtonPressed($"ChangeLanguage_{(LocLanguages)value}");
    }

    public void UI_PrivacyPolicyButtonPressed() => OpenWebPage("PrivacyPolicy", LegalPages.PrivacyPolicyUrl);

    public void UI_TermsOfServiceButtonPressed() => OpenWebPage("TermsOfService", LegalPages.TermsOfServiceUrl);

    public void UI_OnLinkAccountButtonPressed()
    {
        AnalyticsService.LogButtonPressed("LinkAccount");
        var linkingPanel = UIPanelService.GetPanel<PNL_AccountLinking>();
        linkingPanel.OpenSettingsOnClose(true);
        linkingPanel.ShowPopup();
        UI_ClosePopup_Custom(PopupResult_OtherPopupOpened);
    }

    /// <summary>
    /// An unlinked player is asked first, and this panel stays open behind the question. Each of
    /// the two answers closes it in its own handler.
    /// </summary>
    public void UI_OnSwitchAccountButtonPressed()
    {
        AnalyticsService.LogButtonPressed("SwitchAccount");
        if (FSM_Hub.accountLinked)
            OpenAccountSwitching();
        else
            // The player could never return to an account that is not linked.
            UIPanelService.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
                .Show(LocIDs.SignOutWarning_Title, LocIDs.SignOutWarning_Desc,
                    UI_OnLinkAccountButtonPressed, OpenAccountSwitching,
                    LocManager.GetTextViaLocHashID(LocIDs.SignIn_UnlinkedAccount),
                    LocIDs.Settings_LinkAccount, LocIDs.SignIn_SwitchAccount, canBeClosed: true).Forget();
        EventManager.Fire(this, new Au_Out());
    }

    void OpenAccountSwitching()
    {
        // Only a cancelled switch brings the settings back; after another result they stay closed.
        UIPanelService.GetPanel<PNL_AccountSwitching>().ShowPopup(result =>
        {
            if (result == PopupResult_Cancel)
                ShowPopup();
        });
        UI_ClosePopup_Custom(PopupResult_OtherPopupOpened);
    }

    public void UI_DeleteAccountButtonPressed()
    {
        AnalyticsService.LogButtonPressed("DeleteAccount_ShowPopup");
        deleteAccountPanel.SetActive(true);
        timeRemainingToDelete = timerTime;
        // Without this, a second press would leave two countdowns writing to the same label and
        // the same remaining time.
        StopRoutine(deletionCountdownRoutine);
        deletionCountdownRoutine = StartRoutine(UpdateDeleteAccountTimer());
    }

    public void UI_DeleteAccountCancelButtonPressed()
    {
        AnalyticsService.LogButtonPressed("DeleteAccount_Cancel");
        StopRoutine(deletionCountdownRoutine);
        deleteAccountPanel.SetActive(false);
        // Makes the check in DeletePlayfabAccount refuse again after a countdown that had already
        // run out.
        timeRemainingToDelete = timerTime;
    }

    public void UI_DeleteAccountConfirmButtonPressed() => DeletePlayfabAccount().Forget();

    public IEnumerator UpdateChangeLanguageTimer()
    {
        changeLanguageButton.IsInteractable = false;
        lanageChangeBlocker.SetActive(true);
        // Unscaled time keeps the lock running while the game's time scale is zero. With 4
        // seconds, the fill is 0.75 after one second. With a timer of 0 the body never runs, so
        // there is no division by zero.
        for (var elapsed = 0f; elapsed < languageChangeTimer; elapsed += Time.UnscaledDelta)
        {
            languageChangeSlideTimer.FillAmount = 1 - elapsed / languageChangeTimer;
            yield return null;
        }
        languageChangeSlideTimer.FillAmount = 1;
        lanageChangeBlocker.SetActive(false);
        changeLanguageButton.IsInteractable = true;
    }

    /// <summary>
    /// A timerTime of 5 shows 5, 4, 3, 2, 1 and 0 for one real second each, so the button unlocks
    /// after about six seconds. The next pass stores -1 and leaves the loop before the label could
    /// show it.
    /// </summary>
    public IEnumerator UpdateDeleteAccountTimer()
    {
        confirmAccountDeleteButton.IsInteractable = false;
        deleteAccountBlocker.SetActive(true);
        for (var remainingSeconds = timerTime; ; remainingSeconds--)
        {
            timeRemainingToDelete = remainingSeconds;
            if (remainingSeconds < 0)
                break;
            ableToDeleteTimer.SetTextDirectly($"{remainingSeconds}");
            yield return Wait.RealSeconds(1);
        }
        deleteAccountBlocker.SetActive(false);
        confirmAccountDeleteButton.IsInteractable = true;
    }

    /// <summary>Also deletes the preferences on this device and quits the game.</summary>
    public async Task DeletePlayfabAccount()
    {
        // Checks the time independently of the button's state, since this method is public and can
        // be called without the button.
        if (timeRemainingToDelete >= 1)
            return;
        AnalyticsService.LogButtonPressed("DeleteAccount_Confirm");
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().Show(titleID: 0);
        if (!await TryDeleteAccountOnServer())
        {
            UIPanelService.GetPanel<PNL_WaitForServerPopup>().Close();
            Service.Get<TextAlertService>().ShowTextAlert(LocIDs.ServerWarning_Title, _duration: 3,
                _color: Color.Parse("#E5434A"));
            return;
        }
        // Runs only after the server has confirmed the deletion, so a failed attempt leaves the
        // preferences intact. The waiting popup stays up because the game quits next.
        StoredSettings.ClearKeys();
        World.Quit();
    }

    protected override void OnInit()
    {
        LoadPlayerPrefs();
        // Despite the field's name, the label shows the version of the bundle.
        playerIdLoc.SetTextDirectly(Quorvell.CurrentBundleVersion.Version);
        linkAccountButton.OnClick += UI_OnLinkAccountButtonPressed;
        switchAccountButton.OnClick += UI_OnSwitchAccountButtonPressed;
        masterVolumeButton.OnClick += UI_MasterVolumeButtonPressed;
        musicVolumeButton.OnClick += UI_MusicVolumeButtonPressed;
        privacyPolicyButton.OnClick += UI_PrivacyPolicyButtonPressed;
        // A page without an address gets no visible button.
        privacyPolicyButton.Object.SetActive(LegalPages.PrivacyPolicyUrl is not null);
        termsOfServiceButton.OnClick += UI_TermsOfServiceButtonPressed;
        termsOfServiceButton.Object.SetActive(LegalPages.TermsOfServiceUrl is not null);
        changeLanguageButton.OnClick += UI_LanguageButtonPressed;
        notifcationButton.OnClick += UI_NotificationButtonPressed;
        deleteAccountButton.OnClick += UI_DeleteAccountButtonPressed;
        confirmAccountDeleteButton.OnClick += UI_DeleteAccountConfirmButtonPressed;
        cancelAccountDeleteButton.OnClick += UI_DeleteAccountCancelButtonPressed;
    }

    protected override void OnTurnOn()
    {
        EventManager.Fire(this, new Au_SettingsPanelUp());
        playerName.SetTextDirectly(ServerService.UserSignedIn ? ServerService.User.UserData.DisplayNameAdjusted : "");
        // Without a current appearance, the portrait is left as it was.
        if (KorvuService.instance?.CurrentKorvuAppearance is { } appearance)
            portrait.Show(appearance, Pose.CloseUp);
        UpdateSettingsState();
        // Opening the panel starts the lock too, so the language button becomes usable only after
        // languageChangeTimer seconds.
        LockLanguageBriefly();
    }

    protected override void OnTurnOff()
    {
        EventManager.Fire(this, new Au_Out());
        // Hidden here so that the next opening does not start with the confirmation or the
        // dropdown showing.
        deleteAccountPanel.SetActive(false);
        languageDropdown.SetActive(false);
    }

    protected override void OnQuit() => World.Preferences.Save();

    /// <summary>
    /// A missing reply, a result other than Success and an exception all give false, so the caller
    /// has one failure path. Only the exception is logged.
    /// </summary>
    static async Task<bool> TryDeleteAccountOnServer()
    {
        try
        {
            var reply = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.DeleteAccount, new { }, _generatePlayStreamEvent: false);
            return reply is not null && ServerFunction.Parse<ResultsData>(reply) is { results: ResultsType.Success };
        }
        catch (Exception error)
        {
            Log.Error($"The account could not be deleted: {error.Message}");
            return false;
        }
    }

    /// <summary>
    /// A setting is either 100 or 0. The stored bool is what the button handlers invert next time,
    /// so it must be written with each change.
    /// </summary>
    void SetVolume(VolumeSoundTypes type, string key, bool soundOn, SceneObject onIcon, SceneObject offIcon)
    {
        ChangeVolume(type, soundOn ? 100 : 0);
        StoredSettings.WriteKey(key, soundOn);
        onIcon.SetActive(soundOn);
        offIcon.SetActive(!soundOn);
    }

    void LockLanguageBriefly()
    {
        // An older routine left running would unlock the button too early: one started three
        // seconds before would end the new four-second lock after one second.
        StopRoutine(languageLockRoutine);
        languageLockRoutine = StartRoutine(UpdateChangeLanguageTimer());
    }

    void OpenWebPage(string analyticsName, string? address)
    {
        AnalyticsService.LogButtonPressed(analyticsName);
        EventManager.Fire(this, new Au_In());
        // The alert appears when Open returns false, so a press always has a visible or audible
        // response.
        if (!WebPage.Open(address))
            Service.Get<TextAlertService>().ShowTextAlert(LocIDs.Popup_ComingSoon);
    }
}
