using Newtonsoft.Json;

namespace Korvu.Game.Backend;

/// <summary>In the menus, regularly asks the server for challenges and changed friendships.</summary>
[DependsOn(typeof(ServerService))]
public sealed class NotificationService : Component, IServiceStandard
{
    const double PollTime = 10;
    const double CHALLENGE_TIMEOUT_IN_MINUTES = 2;

    Routine? pollingRoutine;

    /// <summary>Raised when a friendship has changed.</summary>
    public event Action? OnFriendSyncRecieved;

    /// <summary>Raised when the player has been challenged. The argument is the id of the room for the match.</summary>
    public event Action<string>? OnChallengeRequestRecieved;

    public void InitEssentials() => ResumeNotificationPolling();

    public void InitFinal() => PruneNotifications();

    public void PauseNotificationPolling() => pollingRoutine?.Stop();

    public void ResumeNotificationPolling()
    {
        pollingRoutine?.Stop();
        pollingRoutine = StartRoutine(PollingTimer());
    }

    public void PollNotifications() => PollNotificationsAsync().Forget();

    public void PruneNotifications() =>
        ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(AzureFunctionKeys.PrunePlayerNotifications, false)
            .Forget();

    IEnumerator PollingTimer()
    {
        while (true)
        {
            yield return Wait.Seconds(PollTime);
            PollNotifications();
        }
    }

    internal async Task PollNotificationsAsync()
    {
        var text = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.GetNotifications, false);
        if (text.Length == 0)
            return;
        List<Notification> notifications;
        try
        {
            notifications = JsonConvert.DeserializeObject<List<Notification>>(text) ?? [];
        }
        catch (JsonException error)
        {
            Log.Error($"The notifications cannot be read: {error.Message}");
            return;
        }
        foreach (var challenge in notifications.Where(item => item.type == NotificationType.Challenge))
            if ((ServerService.Now - challenge.timestamp.UtcDateTime).TotalMinutes <= CHALLENGE_TIMEOUT_IN_MINUTES)
                OnChallengeRequestRecieved?.Invoke(challenge.content.Replace("\"", ""));
        if (notifications.Exists(item => item.type == NotificationType.FriendSync))
            OnFriendSyncRecieved?.Invoke();
    }
}
