using Korvu.Records.Content;
using Korvu.Utilities;

namespace Korvu.Game.PlayerData;

/// <summary>Collects the progress of the player's quests and sends it to the server.</summary>
public sealed class QuestsService : IServiceStandard
{
    public static QuestsService instance = null!;

    /// <summary>Allows another reroll on the same day. The index is a <see cref="QuestTypes"/> value.</summary>
    public static readonly bool[] DEBUG_FORCEREROLL = new bool[2];

    public static bool DEBUG_COMPLETESTRAIGHTAWAY;

    public SO_QuestData_GSImported localQuestData = GameTables.Shipped.Quests;

    // Reports that the server has not confirmed, the oldest first. They are sent again before the next report.
    readonly Queue<(User Player, UpdatedQuestData Report)> unconfirmedReports = [];
    readonly MainThreadLock sendLock = new();

    UpdatedQuestData? currentUpdatedQuestData;
    bool isRenewing;

    /// <summary>Raised when the server has confirmed the progress.</summary>
    public static event Action? OnProgressConfirmed;

    /// <summary>Raised when new quests have replaced those of the previous day or week.</summary>
    public static event Action? OnRenewed;

    /// <summary>The latest report that was sent. The results screen of a match shows it.</summary>
    public UpdatedQuestData? oldUpdatedQuestData { get; private set; }

    public void InitEssentials() => instance = this;

    public void InitFinal()
    {
        GlobalTickerService.OnTick -= RenewWhenDue;
        GlobalTickerService.OnTick += RenewWhenDue;
    }

    public AllTrackedQuestData GetTrackData() => ServerService.User.UserPlayerData.UserTrackedQuests;

    /// <summary>Adds progress to the next report for the server.</summary>
    /// <param name="trackedValue">A <see cref="QuestTrackedStat"/>.</param>
    public void UpdateQuestData(int trackedValue, int amount)
    {
        if (currentUpdatedQuestData is null)
            (currentUpdatedQuestData = new UpdatedQuestData()).SetNewStatData(GetTrackData());
        // The player may have received new quests since the report was created.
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
            unconfirmedReports.Enqueue((ServerService.User, report));
        }
        using var heldLock = await sendLock.Lock();
        while (unconfirmedReports.TryPeek(out var next))
        {
            // Reports of a player who has signed out are discarded.
            if (next.Player == ServerService.User
                && await next.Player.UserPlayerData.UpdateQuestData(next.Report) is null)
                return;
            unconfirmedReports.Dequeue();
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

    /// <summary>
    /// Whether the player has already rerolled a quest of this type today. This is also true while
    /// <see cref="DEBUG_FORCEREROLL"/> is set, but the quest screen then offers another reroll anyway.
    /// </summary>
    public bool HasRerolledQuest(int questType)
    {
        var lastReroll = questType == (int)QuestTypes.Daily ? GetTrackData().lastRerolledDaily
            : GetTrackData().lastRerolledWeekly;
        return DEBUG_FORCEREROLL[questType] || lastReroll.Date >= ServerService.Now.Date;
    }

    /// <summary>Requests new quests when the day or week is over, but only while a screen shows quests.</summary>
    static void RenewWhenDue()
    {
        if (OnRenewed is not null && ServerService.UserSignedIn && !instance.isRenewing && instance.AreNewQuestsDue())
            instance.RenewQuests().Forget();
    }

    bool AreNewQuestsDue() =>
        GetTrackData().allQuests.Values.Any(static period => period.refreshTime <= ServerService.Now);

    async Task RenewQuests()
    {
        isRenewing = true;
        await ServerService.AwaitRefresh(ServerService.User.UserPlayerData.GetQuestData());
        OnRenewed?.Invoke();
        // If the clocks differ or the server has not answered, the next attempt is made after a minute.
        if (AreNewQuestsDue())
            await World.Current.MainThread.Delay(60);
        isRenewing = false;
    }
}
