/*
 * Schedules local reminders when the app loses focus and registers the device for push messages.
 * InitEssentials subscribes to focus changes, and losing focus with a signed-in user leads to
 * UpdateScheduledNotifications, which cancels the old reminders and plans new ones from the
 * chests, the quests and the time away. ScheduleNotification looks up the texts and hands them to
 * ILocalNotifications, if the device has it. Chest reminders are also limited by times kept in
 * KeyedPlayerPrefs.
 */
using System.Globalization;
using Quorvell.Data;

namespace Korvu.Game.Backend;

/// <summary>Reminds the player of chests and quests while the game is in the background.</summary>
public sealed class PushNotificationService : IServiceAsync, ILoadingScreenService
{
    public const string AndroidLocalNotificationChannelId = "local-channel";
    public const int NOTIFICATION_SPAM_TIMER_HOURS = 12;

    const string EnabledKey = "Notifications";
    /// <summary>
    /// This key and the next store the time for which the last reminder of their kind was planned,
    /// not the moment at which it was scheduled.
    /// </summary>
    const string LastChestReadyReminderKey = "LastSawChestOpenNotification";

    const string LastChestsLockedReminderKey = "LastSawChestsUnlockingNotification";

    public static PushNotificationService? instance;

    // For players who have not played for at least a week.
    static readonly (LocID TitleId, LocID BodyId)[] dropOffNotifs =
    [
        (LocIDs.PushNotif_DropOff_DojoCallsTitle, LocIDs.PushNotif_DropOff_DojoCallsDesc),
        (LocIDs.PushNotif_DropOff_DojoHeroesTitle, LocIDs.PushNotif_DropOff_DojoHeroesDesc),
        (LocIDs.PushNotif_DropOff_LevelUpTitle, LocIDs.PushNotif_DropOff_LevelUpDesc),
        (LocIDs.PushNotif_DropOff_LongWeekTitle, LocIDs.PushNotif_DropOff_LongWeekDesc),
        (LocIDs.PushNotif_DropOff_MissYouTitle, LocIDs.PushNotif_DropOff_MissYouDesc),
        (LocIDs.PushNotif_DropOff_ReadyToBattleTitle, LocIDs.PushNotif_DropOff_ReadyToBattleDesc),
        (LocIDs.PushNotif_DropOff_KorvsExcitedTitle, LocIDs.PushNotif_DropOff_KorvsExcitedDesc),
    ];

    public bool VerboseDebugLogs { get; set; }

    /// <summary>
    /// Counts as enabled until the player has chosen. The statistic is pushed only if it differs
    /// from the new value, and turning the setting on registers the device again. Turning it off
    /// cancels nothing here: UpdateScheduledNotifications does that when it next runs.
    /// </summary>
    public static bool NotificationsEnabled
    {
        get => KeyedPlayerPrefs.Instance.ReadKeyedBool(EnabledKey, _defaultValue: true);
        set
        {
            KeyedPlayerPrefs.Instance.WriteKey(EnabledKey, value);
            if (StatisticsService.instance is { } statistics
                && statistics.GetStatistic_Bool(UserStatisticKeys.PushNotificationsKey) != value)
                statistics.UpdateAndPushStatToPlayfab(UserStatisticKeys.PushNotificationsKey, value ? 1 : 0);
            if (value)
                instance?.AskForNotifications();
        }
    }

    public string EssentialsLoadingMessage => "Registering Push Notifications";

    public string FinalLoadingMessage => "Notifications Loaded";

    public string LoadingScreenMessage => "Notifications Loading";

    public float PercentComplete => 0;

    public Task InitEssentials()
    {
        instance = this;
        World.Current.Screen.OnFocusChanged += OnApplicationFocus;
        foreach (var key in (ReadOnlySpan<string>)[LastChestReadyReminderKey, LastChestsLockedReminderKey])
            // If the last reminder was scheduled for a time in the future, that reminder has not appeared yet and must
            // not delay the next one.
            if (DateTime.Now < ReadReminderTime(key))
                WriteReminderTime(key, DateTime.MinValue);
        return AskForNotifications_ASync();
    }

    public Task InitFinal() => Task.CompletedTask;

    public void AskForNotifications() => AskForNotifications_ASync().Forget();

    /// <summary>Registers the device for reminders and push messages.</summary>
    public async Task AskForNotifications_ASync()
    {
        // Errors end here because InitEssentials returns this task, and a failed registration
        // would otherwise reach the loading code.
        try
        {
            ILocalNotifications.Instance?.RegisterChannel(AndroidLocalNotificationChannelId,
                name: "Local channel", description: "Local notifications");
            // Until FirebaseMessagingService has a token, the server registration is skipped.
            // Calling AskForNotifications later makes up for it.
            if (FirebaseMessagingService.instance?.DeviceToken is { Length: > 0 } token)
                await ServerService.Server.Authentication.RegisterPushNotifcations(token);
        }
        catch (Exception error)
        {
            Log.Error($"Failed to initialise push notifications: {error.Message}");
        }
    }

    public void OnApplicationFocus(bool hasFocus)
    {
        // The user must be signed in, because the reminders are built from the player's deck,
        // chests and quests.
        if (!hasFocus && ServerService.UserSignedIn)
            UpdateScheduledNotifications();
    }

    public void UpdateScheduledNotifications()
    {
        // Cancelling comes before the check, so that earlier reminders also vanish once the player
        // has turned them off.
        ClearAllScheduledNotifications();
        if (!NotificationsEnabled)
            return;
        var chestData = ChestService.instance.GetTrackChests();
        // Needs a current deck whose kavomariID has chest data, but then gathers the chests of all
        // entries, not only of that one.
        if (CardService.instance.CurrentPlayerDeck is { } deck
            && chestData.allKorvuChestsData.ContainsKey(deck.kavomariID))
            ScheduleChestReminders(
                [.. chestData.allKorvuChestsData.Values.SelectMany(korvuChests => korvuChests.allChests)]);

        var quests = QuestsService.instance.GetTrackData().allQuests;
        // Converted because ILocalNotifications.Schedule expects the local time of the device.
        ScheduleReminder("newDailyQuest", quests[QuestTypes.Daily].refreshTime.ToLocalTime(),
            LocIDs.PushNotif_NewDailyTitle, LocIDs.PushNotif_NewDailyDesc);
        ScheduleReminder("newWeeklyQuest", quests[QuestTypes.Weekly].refreshTime.ToLocalTime(),
            LocIDs.PushNotif_DropOff_NewWeeklyTitle, LocIDs.PushNotif_DropOff_NewWeeklyDesc);
        const string longAbsenceReminderId = "fortnitelyDropOff";
        ScheduleDropOffReminder("weeklyDropOff", DateTime.Now.AddDays(7));
        ScheduleDropOffReminder(longAbsenceReminderId, DateTime.Now.AddDays(14));
        ScheduleDropOffReminder(longAbsenceReminderId, DateTime.Now.AddMonths(1));

        void ScheduleDropOffReminder(string id, DateTime time)
        {
            // Each reminder draws its own text, so two of them can show the same one.
            var (titleId, bodyId) = GetRandomDropOffNotification();
            ScheduleReminder(id, time, titleId, bodyId);
        }
    }

    public void ClearAllScheduledNotifications() => ILocalNotifications.Instance?.CancelAll();

    /// <summary>
    /// Next excludes its upper bound, so with 7 pairs the index runs from 0 to 6.
    /// </summary>
    public (LocID TitleId, LocID BodyId) GetRandomDropOffNotification() =>
        dropOffNotifs[Random.Shared.Next(dropOffNotifs.Length)];

    public void ScheduleNotification(
        string _notificationId, DateTime _triggerTime, LocID _headerContent, LocID _bodyContent, bool _showAppIconBadge,
        TimeSpan? _repeatInterval = null)
    {
        if (!NotificationsEnabled)
            return;
        // Both texts must be found, or nothing is scheduled. If the title fails, the body is not
        // looked up.
        var status = LocManager.TryGetTextViaLocHashID(_headerContent, out var title);
        if (status != LocManager.LocStatus.Success
            || LocManager.TryGetTextViaLocHashID(_bodyContent, out var body) != LocManager.LocStatus.Success)
        {
            Log.Error($"Unable to get loc string for id {_bodyContent.locId}, status: {status}");
            return;
        }
        if (VerboseDebugLogs)
            Log.Info($"Scheduling push notification for {_triggerTime}: {body}");
        ScheduleNotification(_notificationId, _triggerTime, title, body, _showAppIconBadge, _repeatInterval);
    }

    /// <summary>
    /// Takes finished texts and does not check NotificationsEnabled; the overload with LocIDs does
    /// so before it calls this one.
    /// </summary>
    public void ScheduleNotification(
        string _notificationId, DateTime _triggerTime, string _header, string _body, bool _showAppIconBadge,
        TimeSpan? _repeatInterval = null) =>
        ILocalNotifications.Instance?.Schedule(
            AndroidLocalNotificationChannelId, _notificationId, _header, _body, _triggerTime, _repeatInterval,
            badgeNumber: _showAppIconBadge ? 1 : 0);

    void ScheduleChestReminders(List<TrackedChest> chests)
    {
        // A default unlockTimer means that the chest is not being unlocked.
        foreach (var chest in chests.Where(chest => chest.unlockTimer != default))
        {
            // The wait is measured against ServerService.Now and then added to the device's clock,
            // so the two need not agree. If ServerService.Now is 14:00 and the chest opens at
            // 14:30, a device showing 16:10 reminds at 16:40. For a chest whose time has already
            // passed, the reminder comes in one hour.
            var remainingTime = chest.unlockTimer - ServerService.Now;
            ScheduleReminderUnlessTooSoon(LastChestReadyReminderKey, "chestReadyToOpen",
                DateTime.Now + (remainingTime < TimeSpan.Zero ? TimeSpan.FromHours(1) : remainingTime),
                LocIDs.PushNotif_ChestReadyTitle, chest.chestRarity switch
                {
                    0 => LocIDs.PushNotif_WoodChestReadyDesc,
                    1 => LocIDs.PushNotif_SteelChestReadyDesc,
                    2 => LocIDs.PushNotif_GoldChestReadyDesc,
                    3 => LocIDs.PushNotif_PlatinumChestReadyDesc,
                    _ => LocIDs.Empty_Loc_String,
                });
        }
        // TrueForAll is also true for an empty list, so the count keeps a player without chests
        // from getting this reminder.
        if (chests.Count > 0 && chests.TrueForAll(chest => chest.unlockTimer == default))
            ScheduleReminderUnlessTooSoon(LastChestsLockedReminderKey, "noChestsUnlocking",
                DateTime.Now.AddMinutes(30),
                LocIDs.PushNotif_NoChestsUnlockingTitle, LocIDs.PushNotif_NoChestsUnlockingDesc);
    }

    void ScheduleReminderUnlessTooSoon(string lastReminderKey, string id, DateTime time, LocID titleId, LocID bodyId)
    {
        // Compares the planned times, not the present. After a reminder for 08:00, one for 20:00
        // is exactly 12 hours later and is skipped, while one for 20:30 is scheduled and becomes
        // the new reference. A time before the last reminder gives a negative number and is
        // skipped too. Ready chests share one key, so a chest handled earlier in the loop can
        // suppress a later one.
        if ((time - ReadReminderTime(lastReminderKey)).TotalHours <= NOTIFICATION_SPAM_TIMER_HOURS)
            return;
        ScheduleReminder(id, time, titleId, bodyId);
        WriteReminderTime(lastReminderKey, time);
    }

    void ScheduleReminder(string id, DateTime time, LocID titleId, LocID bodyId) =>
        ScheduleNotification(id, time, titleId, bodyId, _showAppIconBadge: false);

    /// <summary>
    /// A missing or unreadable value becomes MinValue, which lies so far back that the 12-hour
    /// limit does not stop the next reminder.
    /// </summary>
    static DateTime ReadReminderTime(string key) =>
        DateTime.TryParse(KeyedPlayerPrefs.Instance.ReadKeyedString(key), CultureInfo.InvariantCulture, out var time)
        ? time : DateTime.MinValue;

    /// <summary>
    /// The "s" format keeps whole seconds and no time zone. The invariant culture lets the text be
    /// read back whatever the language of the device.
    /// </summary>
    static void WriteReminderTime(string key, DateTime time) =>
        KeyedPlayerPrefs.Instance.WriteKey(key, time.ToString("s", CultureInfo.InvariantCulture));
}
