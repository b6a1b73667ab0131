using Newtonsoft.Json;

namespace Korvu.Game.Backend;

/// <summary>Regularly asks the server for messages while the player is in the menus.</summary>
[DependsOn(typeof(ServerService))]
public sealed class NotificationService : Component, IServiceStandard
{
    const double PollTime = 10;
    const double CHALLENGE_TIMEOUT_IN_MINUTES = 2;

    Routine? polling;

    /// <summary>Raised when a friendship has changed.</summary>
    public event Action? OnFriendSyncRecieved;

    /// <summary>Raised with the id of the room when another player has challenged this one.</summary>
    public event Action<string>? OnChallengeRequestRecieved;

    public void InitEssentials() => ResumeNotificationPolling();

    public void InitFinal() => PruneNotifications();

    public void PauseNotificationPolling() => polling?.Stop();

    /// <summary>The first request is sent after the usual interval.</summary>
    public void ResumeNotificationPolling()
    {
        polling?.Stop();
        polling = StartRoutine(PollingTimer());
    }

    public void PollNotifications() => Poll().Forget();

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

    internal async Task Poll()
    {
        var text = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(
            AzureFunctionKeys.GetNotifications, false);
        if (text.Length == 0)
            return;
        List<Notification> news;
        try
        {
            news = JsonConvert.DeserializeObject<List<Notification>>(text) ?? [];
        }
        catch (JsonException error)
        {
            Log.Error($"The notifications cannot be read: {error.Message}");
            return;
        }
        foreach (var challenge in news.Where(item => item.type == NotificationType.Challenge))
            if ((ServerService.Now - challenge.timestamp.UtcDateTime).TotalMinutes <= CHALLENGE_TIMEOUT_IN_MINUTES)
                OnChallengeRequestRecieved?.Invoke(challenge.content.Replace("\"", ""));
        if (news.Exists(item => item.type == NotificationType.FriendSync))
            OnFriendSyncRecieved?.Invoke();
    }
}
