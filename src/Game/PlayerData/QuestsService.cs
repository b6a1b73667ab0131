using Korvu.Records.Content;
using Korvu.Utilities;

namespace Korvu.Game.PlayerData;

/// <summary>Collects the progress of the player's quests and sends it to the server.</summary>
public sealed class QuestsService : IServiceStandard
{
    public static QuestsService instance = null!;

    /// <summary>Whether the next reroll is allowed although one was made today, by period.</summary>
    public static readonly bool[] DEBUG_FORCEREROLL = new bool[2];

    public static bool DEBUG_COMPLETESTRAIGHTAWAY;

    public SO_QuestData_GSImported localQuestData = GameTables.Shipped.Quests;

    // Reports that the server has not confirmed, the oldest first. They are sent again together with the next one.
    readonly Queue<(User Player, UpdatedQuestData Report)> unconfirmed = [];
    readonly MainThreadLock sending = new();

    UpdatedQuestData? currentUpdatedQuestData;
    bool isRenewing;

    /// <summary>Raised when the server has confirmed the progress.</summary>
    public static event Action? OnProgressConfirmed;

    /// <summary>Raised when new quests have replaced those of the previous day or week.</summary>
    public static event Action? OnRenewed;

    /// <summary>The latest report, which the results of a match show.</summary>
    public UpdatedQuestData? oldUpdatedQuestData { get; private set; }

    public void InitEssentials() => instance = this;

    public void InitFinal()
    {
        GlobalTickerService.OnTick -= RenewWhenDue;
        GlobalTickerService.OnTick += RenewWhenDue;
    }

    public AllTrackedQuestData GetTrackData() => ServerService.User.UserPlayerData.UserTrackedQuests;

    /// <summary>Counts progress for the quests that need it.</summary>
    /// <param name="trackedValue">A <see cref="QuestTrackedStat"/>.</param>
    public void UpdateQuestData(int trackedValue, int amount)
    {
        if (currentUpdatedQuestData is null)
            (currentUpdatedQuestData = new UpdatedQuestData()).SetNewStatData(GetTrackData());
        // The report may be older than some of the quests, because it is kept if the player leaves a match.
        else if (GetTrackData().allQuests.Values.Any(period => period.allActiveQuests.ContainsKey(trackedValue)))
            currentUpdatedQuestData.updatedStatData.TryAdd(trackedValue, 0);
        currentUpdatedQuestData.IncreaseStat(trackedValue, DEBUG_COMPLETESTRAIGHTAWAY ? 99999 : amount);
    }

    public async Task SendUpdatedTrackedQuestData()
    {
        (oldUpdatedQuestData, currentUpdatedQuestData) = (currentUpdatedQuestData, null);
        if (oldUpdatedQuestData is { } report)
        {
            report.reportID = Guid.NewGuid().ToString();
            unconfirmed.Enqueue((ServerService.User, report));
        }
        using var turn = await sending.Lock();
        while (unconfirmed.TryPeek(out var next))
        {
            // Another player may have signed in since then.
            if (next.Player == ServerService.User
                && await next.Player.UserPlayerData.UpdateQuestData(next.Report) is null)
                return;
            unconfirmed.Dequeue();
            OnProgressConfirmed?.Invoke();
        }
    }

    /// <summary>Counts one event and sends the progress immediately.</summary>
    public void Report(QuestTrackedStat trackedStat)
    {
        UpdateQuestData((int)trackedStat, 1);
        SendUpdatedTrackedQuestData_NonAsync();
    }

    public void SendUpdatedTrackedQuestData_NonAsync() => SendUpdatedTrackedQuestData().Forget();

    /// <summary>Whether the player has already rerolled a quest of this period today.</summary>
    public bool HasRerolledQuest(int questType)
    {
        var last = questType == (int)QuestTypes.Daily ? GetTrackData().lastRerolledDaily
            : GetTrackData().lastRerolledWeekly;
        return DEBUG_FORCEREROLL[questType] || last.Date >= ServerService.Now.Date;
    }

    /// <summary>Replaces the quests when their time is over, but only while a screen shows them.</summary>
    static void RenewWhenDue()
    {
        if (OnRenewed is not null && ServerService.UserSignedIn && !instance.isRenewing && instance.AreQuestsDue())
            instance.RenewQuests().Forget();
    }

    bool AreQuestsDue() =>
        GetTrackData().allQuests.Values.Any(static period => period.refreshTime <= ServerService.Now);

    async Task RenewQuests()
    {
        isRenewing = true;
        await ServerService.AwaitRefresh(ServerService.User.UserPlayerData.GetQuestData());
        OnRenewed?.Invoke();
        // The quests can still be due if the clocks differ or the server has not answered.
        if (AreQuestsDue())
            await World.Current.MainThread.Delay(60);
        isRenewing = false;
    }
}
