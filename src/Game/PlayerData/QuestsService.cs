using Korvu.Records.Content;
using Korvu.Utilities;

namespace Korvu.Game.PlayerData;

/// <summary>Gathers what the player does for his quests, and sends it in one go when somebody says so.</summary>
public sealed class QuestsService : IServiceStandard
{
    public static QuestsService instance = null!;

    /// <summary>By period: the next exchange of a quest is made whether it is due or not.</summary>
    public static readonly bool[] DEBUG_FORCEREROLL = new bool[2];

    public static bool DEBUG_COMPLETESTRAIGHTAWAY;

    public SO_QuestData_GSImported localQuestData = GameTables.Shipped.Quests;

    // What the server has not confirmed, the oldest first. It follows with the next report.
    readonly Queue<(User Player, UpdatedQuestData Report)> unconfirmed = [];
    readonly MainThreadLock sending = new();

    UpdatedQuestData? currentUpdatedQuestData;
    bool isRenewing;

    /// <summary>Raised when the server has counted what the player did.</summary>
    public static event Action? OnCounted;

    /// <summary>Raised when the server has sent the quests of another day.</summary>
    public static event Action? OnRenewed;

    /// <summary>What was sent last, for the screen after a match.</summary>
    public UpdatedQuestData? oldUpdatedQuestData { get; private set; }

    public void InitEssentials() => instance = this;

    public void InitFinal()
    {
        GlobalTickerService.OnTick -= RenewWhenDue;
        GlobalTickerService.OnTick += RenewWhenDue;
    }

    public AllTrackedQuestData GetTrackData() => ServerService.User.UserPlayerData.UserTrackedQuests;

    /// <summary>Counts something for the quests that ask for it.</summary>
    /// <param name="trackedValue">A <see cref="QuestTrackedStat"/>.</param>
    public void UpdateQuestData(int trackedValue, int amount)
    {
        if (currentUpdatedQuestData is null)
            (currentUpdatedQuestData = new UpdatedQuestData()).SetNewStatData(GetTrackData());
        // The report of a match that he left waits for the next one, and he may have taken other quests since.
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
            // Another player may have signed in since.
            if (next.Player == ServerService.User && await next.Player.UserPlayerData.UpdateQuestData(next.Report) is null)
                return;
            unconfirmed.Dequeue();
            OnCounted?.Invoke();
        }
    }

    /// <summary>Counts something that has just happened once, and reports it.</summary>
    public void Report(QuestTrackedStat happened)
    {
        UpdateQuestData((int)happened, 1);
        SendUpdatedTrackedQuestData_NonAsync();
    }

    public void SendUpdatedTrackedQuestData_NonAsync() => SendUpdatedTrackedQuestData().Forget();

    /// <summary>Whether a quest of this period was exchanged today.</summary>
    public bool HasRerolledQuest(int questType)
    {
        var last = questType == (int)QuestTypes.Daily ? GetTrackData().lastRerolledDaily : GetTrackData().lastRerolledWeekly;
        return DEBUG_FORCEREROLL[questType] || last.Date >= ServerService.Now.Date;
    }

    /// <summary>Whoever looks at the quests when their time is over sees the next ones come.</summary>
    static void RenewWhenDue()
    {
        if (OnRenewed is not null && ServerService.UserSignedIn && !instance.isRenewing && instance.IsDue())
            instance.Renew().Forget();
    }

    bool IsDue() => GetTrackData().allQuests.Values.Any(static period => period.refreshTime <= ServerService.Now);

    async Task Renew()
    {
        isRenewing = true;
        await ServerService.ReadAgain(ServerService.User.UserPlayerData.GetQuestData());
        OnRenewed?.Invoke();
        // The clock here may run ahead of the server's, or nobody has answered.
        if (IsDue())
            await World.Current.MainThread.Delay(60);
        isRenewing = false;
    }
}
