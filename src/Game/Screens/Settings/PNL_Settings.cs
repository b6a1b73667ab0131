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

/// <summary>
/// The player's settings for this device, and access to the account. Every change is stored at once in the preferences,
/// where other parts of the game read it.
/// </summary>
public sealed partial class PNL_Settings : UIPanel_Popup
{
    const string MusicVolumeKey = "VolumeMusic", MasterVolumeKey = "VolumeGlobal", LanguageKey = "Language";
    const string OpeningAnotherPopup = "Opening SubPopup";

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
    Routine? languageLockRoutine, deletionCountdown;

    /// <summary>How many seconds the player has to wait before confirming the deletion of the account.</summary>
    public int timerTime { get; set; } = 5;

    public int timeRemainingToDelete { get; private set; } = 5;

    /// <summary>How many seconds have to pass between two changes of the language.</summary>
    public int languageChangeTimer { get; set; } = 4;

    static KeyedPlayerPrefs StoredSettings => KeyedPlayerPrefs.Instance;

    static LocLanguages StoredLanguage =>
        (LocLanguages)StoredSettings.ReadKeyedInt(LanguageKey, (int)LocManager.GetInstalledLanguage());

    /// <summary>Applies the stored settings at the start of the game, before the panel exists.</summary>
    public static void ApplyStoredSettings()
    {
        ChangeVolume(VolumeSoundTypes.Music, StoredSettings.ReadKeyedBool(MusicVolumeKey, true) ? 100 : 0);
        ChangeVolume(VolumeSoundTypes.Master, StoredSettings.ReadKeyedBool(MasterVolumeKey, true) ? 100 : 0);
        LocManager.SetLanguage(StoredLanguage);
    }

    public void LoadPlayerPrefs()
    {
        SetMusicVolume(StoredSettings.ReadKeyedBool(MusicVolumeKey, true));
        SetMasterVolume(StoredSettings.ReadKeyedBool(MasterVolumeKey, true));
        SetLanguage(StoredLanguage);
        SetNotification(PushNotificationService.NotificationsEnabled);
    }

    /// <summary>Hides the account section during a match and during the tutorial.</summary>
    public void UpdateSettingsState() => accountLinkingSection.SetActive(
        GameplayService.Account.HasCompletedFTUE
            && !(GameFSM.FSMReady && GameFSM.FSM.CurrentState?.Name == "CardGame"));

    public void SetMusicVolume(bool soundOn)
    {
        ApplyVolume(VolumeSoundTypes.Music, MusicVolumeKey, soundOn, musicVolumeOnIcon, musicVolumeOffIcon);
        AnalyticsService.LogButtonPressed($"MusicVolume_{soundOn}");
    }

    public void SetMasterVolume(bool soundOn)
    {
        ApplyVolume(VolumeSoundTypes.Master, MasterVolumeKey, soundOn, masterVolumeOnIcon, masterVolumeOffIcon);
        AnalyticsService.LogButtonPressed($"MasterVolume_{soundOn}");
    }

    public void SetLanguage(LocLanguages language)
    {
        StoredSettings.WriteKey(LanguageKey, (int)language);
        LocManager.SetLanguage(language);
        foreach (var option in languageDropdownOptions)
            option.Show(option.language == language);
        ShowOtherLanguages(language);
        if (ServerService.UserSignedIn)
            ServerService.SendLanguageToPlayfab();
        CardRenderer.Instance.ReRenderAllCards().Forget();
    }

    public void SetNotification(bool notificationsOn)
    {
        EventManager.Fire(this, new Au_In());
        PushNotificationService.NotificationsEnabled = notificationsOn;
        notificationSlider.Show(notificationsOn);
        notificationOnIcon.SetActive(notificationsOn);
        notificationOffIcon.SetActive(!notificationsOn);
    }

    public void UI_MasterVolumeButtonPressed() =>
        SetMasterVolume(!StoredSettings.ReadKeyedBool(MasterVolumeKey, true));

    public void UI_MusicVolumeButtonPressed() => SetMusicVolume(!StoredSettings.ReadKeyedBool(MusicVolumeKey, true));

    public void UI_NotificationButtonPressed()
    {
        SetNotification(!PushNotificationService.NotificationsEnabled);
        AnalyticsService.LogButtonPressed($"Notifications_{PushNotificationService.NotificationsEnabled}");
    }

    public void UI_LanguageButtonPressed() => languageDropdown.SetActive(!languageDropdown.IsActiveSelf);

    public void UI_LanguageChanged(int value)
    {
        EventManager.Fire(this, new Au_In());
        SetLanguage((LocLanguages)value);
        languageDropdown.SetActive(false);
        LockLanguageBriefly();
        AnalyticsService.LogButtonPressed($"ChangeLanguage_{(LocLanguages)value}");
    }

    public void UI_PrivacyPolicyButtonPressed() => OpenPage("PrivacyPolicy", LegalPages.PrivacyPolicy);

    public void UI_TermsOfServiceButtonPressed() => OpenPage("TermsOfService", LegalPages.TermsOfService);

    public void UI_OnLinkAccountButtonPressed()
    {
        AnalyticsService.LogButtonPressed("LinkAccount");
        var linkingPanel = UIPanelService.GetPanel<PNL_AccountLinking>();
        linkingPanel.OpenSettingsOnClose(true);
        linkingPanel.ShowPopup();
        UI_ClosePopup_Custom(OpeningAnotherPopup);
    }

    public void UI_OnSwitchAccountButtonPressed()
    {
        AnalyticsService.LogButtonPressed("SwitchAccount");
        if (FSM_Hub.accountLinked)
            SwitchAccount();
        else
            // Without a login, the player could never return to the current account.
            UIPanelService.GetPopup<PNL_YesNoPopup>(General_UIPanelIds.YesNo)
                .Show(LocIDs.SignOutWarning_Title, LocIDs.SignOutWarning_Desc,
                    UI_OnLinkAccountButtonPressed, SwitchAccount,
                    LocManager.GetTextViaLocHashID(LocIDs.SignIn_UnlinkedAccount),
                    LocIDs.Settings_LinkAccount, LocIDs.SignIn_SwitchAccount, canBeClosed: true).Forget();
        EventManager.Fire(this, new Au_Out());
    }

    void SwitchAccount()
    {
        UIPanelService.GetPanel<PNL_AccountSwitching>().ShowPopup(result =>
        {
            if (result == PopupResult_Cancel)
                ShowPopup();
        });
        UI_ClosePopup_Custom(OpeningAnotherPopup);
    }

    public void UI_DeleteAccountButtonPressed()
    {
        AnalyticsService.LogButtonPressed("DeleteAccount_ShowPopup");
        deleteAccountPanel.SetActive(true);
        timeRemainingToDelete = timerTime;
        StopRoutine(deletionCountdown);
        deletionCountdown = StartRoutine(UpdateDeleteAccountTimer());
    }

    public void UI_DeleteAccountCancelButtonPressed()
    {
        AnalyticsService.LogButtonPressed("DeleteAccount_Cancel");
        StopRoutine(deletionCountdown);
        deleteAccountPanel.SetActive(false);
        timeRemainingToDelete = timerTime;
    }

    public void UI_DeleteAccountConfirmButtonPressed() => DeletePlayfabAccount().Forget();

    public IEnumerator UpdateChangeLanguageTimer()
    {
        changeLanguageButton.IsInteractable = false;
        lanageChangeBlocker.SetActive(true);
        for (var elapsed = 0f; elapsed < languageChangeTimer; elapsed += Time.RealDelta)
        {
            languageChangeSlideTimer.FillAmount = 1 - elapsed / languageChangeTimer;
            yield return null;
        }
        languageChangeSlideTimer.FillAmount = 1;
        lanageChangeBlocker.SetActive(false);
        changeLanguageButton.IsInteractable = true;
    }

    public IEnumerator UpdateDeleteAccountTimer()
    {
        confirmAccountDeleteButton.IsInteractable = false;
        deleteAccountBlocker.SetActive(true);
        for (var count = timerTime; ; count--)
        {
            timeRemainingToDelete = count;
            if (count < 0)
                break;
            ableToDeleteTimer.SetTextDirectly($"{count}");
            yield return Wait.RealSeconds(1);
        }
        deleteAccountBlocker.SetActive(false);
        confirmAccountDeleteButton.IsInteractable = true;
    }

    /// <summary>
    /// Deletes the account on the server. If that succeeds, also deletes the preferences on this device, and quits.
    /// </summary>
    public async Task DeletePlayfabAccount()
    {
        if (timeRemainingToDelete >= 1)
            return;
        AnalyticsService.LogButtonPressed("DeleteAccount_Confirm");
        UIPanelService.GetPanel<PNL_WaitForServerPopup>().Show(0);
        if (!await TryDeleteOnServer())
        {
            UIPanelService.GetPanel<PNL_WaitForServerPopup>().StopWaiting();
            Service.Get<TextAlertService>().ShowTextAlert(LocIDs.ServerWarning_Title, 3, 0, Color.Parse("#E5434A"));
            return;
        }
        StoredSettings.ClearKeys();
        World.Quit();
    }

    protected override void OnInit()
    {
        LoadPlayerPrefs();
        playerIdLoc.SetTextDirectly(Quorvell.CurrentBundleVersion.Version);
        linkAccountButton.OnClick += UI_OnLinkAccountButtonPressed;
        switchAccountButton.OnClick += UI_OnSwitchAccountButtonPressed;
        masterVolumeButton.OnClick += UI_MasterVolumeButtonPressed;
        musicVolumeButton.OnClick += UI_MusicVolumeButtonPressed;
        privacyPolicyButton.OnClick += UI_PrivacyPolicyButtonPressed;
        privacyPolicyButton.Object.SetActive(LegalPages.PrivacyPolicy is not null);
        termsOfServiceButton.OnClick += UI_TermsOfServiceButtonPressed;
        termsOfServiceButton.Object.SetActive(LegalPages.TermsOfService is not null);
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
        if (KorvuService.instance?.PlayerAppearance is { } appearance)
            portrait.Show(appearance, Pose.CloseUp);
        UpdateSettingsState();
        LockLanguageBriefly();
    }

    protected override void OnTurnOff()
    {
        EventManager.Fire(this, new Au_Out());
        deleteAccountPanel.SetActive(false);
        languageDropdown.SetActive(false);
    }

    protected override void OnQuit() => World.Preferences.Save();

    static async Task<bool> TryDeleteOnServer()
    {
        try
        {
            var reply = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
                AzureFunctionKeys.DeleteAccount, new { }, false);
            return reply is not null && ServerFunction.Parse<ResultsData>(reply) is { results: ResultsType.Success };
        }
        catch (Exception error)
        {
            Log.Error($"The account could not be deleted: {error.Message}");
            return false;
        }
    }

    void ApplyVolume(VolumeSoundTypes type, string key, bool soundOn, SceneObject onIcon, SceneObject offIcon)
    {
        ChangeVolume(type, soundOn ? 100 : 0);
        StoredSettings.WriteKey(key, soundOn);
        onIcon.SetActive(soundOn);
        offIcon.SetActive(!soundOn);
    }

    void LockLanguageBriefly()
    {
        StopRoutine(languageLockRoutine);
        languageLockRoutine = StartRoutine(UpdateChangeLanguageTimer());
    }

    void OpenPage(string name, string? address)
    {
        AnalyticsService.LogButtonPressed(name);
        EventManager.Fire(this, new Au_In());
        if (!WebPage.Open(address))
            Service.Get<TextAlertService>().ShowTextAlert(LocIDs.Popup_ComingSoon);
    }
}
