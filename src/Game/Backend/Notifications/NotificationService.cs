/*
 * Polls the server every ten seconds and raises events for what it finds. InitEssentials starts a
 * routine that calls PollNotifications, which does not wait for the answer. PollNotificationsAsync
 * then reads the JSON list and tells subscribers of recent challenges and friend changes. Pausing
 * stops further polls, but not a request that has already been sent.
 */
using Newtonsoft.Json;

namespace Korvu.Game.Backend;

/// <summary>Regularly asks the server for challenges and changed friendships.</summary>
[DependsOn(typeof(ServerService))]
public sealed class NotificationService : Component, IServiceStandard
{
    const double PollTime = 10;
    const double CHALLENGE_TIMEOUT_IN_MINUTES = 2;

    Routine? pollingRoutine;

    public event Action? OnFriendSyncRecieved;

    /// <summary>The argument is the id of the room for the match.</summary>
    public event Action<string>? OnChallengeRequestRecieved;

    public void InitEssentials() => ResumeNotificationPolling();

    public void InitFinal() => PruneNotifications();

    public void PauseNotificationPolling() => pollingRoutine?.Stop();

    public void ResumeNotificationPolling()
    {
        // Stops a routine that is still running, so that repeated calls do not leave two of them
        // polling.
        pollingRoutine?.Stop();
        pollingRoutine = StartRoutine(PollingTimer());
    }

    public void PollNotifications() => PollNotificationsAsync().Forget();

    public void PruneNotifications() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.PrunePlayerNotifications, _generatePlayStreamEvent: false).Forget();

    IEnumerator PollingTimer()
    {
        while (true)
        {
            // The wait comes first, so the first poll happens 10 seconds after the start.
            yield return Wait.Seconds(PollTime);
            PollNotifications();
        }
    }

    internal async Task PollNotificationsAsync()
    {
        var json = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.GetNotifications, _generatePlayStreamEvent: false);
        if (json.Length == 0)
            return;
        List<Notification> notifications;
        try
        {
            notifications = JsonConvert.DeserializeObject<List<Notification>>(json) ?? [];
        }
        catch (JsonException error)
        {
            Log.Error($"The notifications cannot be read: {error.Message}");
            return;
        }
        // A challenge 90 seconds old counts as 1.5 minutes and is passed on, while one of 150
        // seconds, or 2.5 minutes, is dropped.
        foreach (var challenge in notifications.Where(notification => notification.type == NotificationType.Challenge))
            if ((ServerService.Now - challenge.timestamp.UtcDateTime).TotalMinutes <= CHALLENGE_TIMEOUT_IN_MINUTES)
                OnChallengeRequestRecieved?.Invoke(challenge.content.Replace("\"", ""));
        // Raised at most once for each poll, however many friend changes the list holds.
        if (notifications.Exists(notification => notification.type == NotificationType.FriendSync))
            OnFriendSyncRecieved?.Invoke();
    }
}
