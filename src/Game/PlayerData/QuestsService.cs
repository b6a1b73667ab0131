using Korvu.Records.Content;
using Korvu.Utilities;

namespace Korvu.Game.PlayerData;

/// <summary>Collects the progress of the player's quests and sends it to the server.</summary>
public sealed class QuestsService : IServiceStandard
{
    public static QuestsService instance = null!;

    /// <summary>Indexed by <see cref="QuestTypes"/>.</summary>
    public static readonly bool[] DEBUG_FORCEREROLL = new bool[2];

    public static bool DEBUG_COMPLETESTRAIGHTAWAY;

    public SO_QuestData_GSImported localQuestData = GameTables.Shipped.Quests;

    readonly Queue<(User Player, UpdatedQuestData Report)> unconfirmedReports = [];
    readonly MainThreadLock sendLock = new();

    /// <summary>The progress that has not been sent yet.</summary>
    UpdatedQuestData? currentUpdatedQuestData;

    bool isRenewing;

    public static event Action? OnProgressConfirmed;

    public static event Action? OnQuestsRenewed;

    /// <summary>
    /// The report of the latest <see cref="SendUpdatedTrackedQuestData"/>, or null if there was nothing to report.
    /// </summary>
    public UpdatedQuestData? oldUpdatedQuestData { get; private set; }

    public void InitEssentials() => instance = this;

    public void InitFinal()
    {
        GlobalTickerService.OnTick -= RenewWhenDue;
        GlobalTickerService.OnTick += RenewWhenDue;
    }

    public AllTrackedQuestData GetTrackData() => ServerService.User.UserPlayerData.UserTrackedQuests;

    /// <param name="trackedValue">A <see cref="QuestTrackedStat"/>.</param>
    public void UpdateQuestData(int trackedValue, int amount)
    {
        if (currentUpdatedQuestData is null)
            (currentUpdatedQuestData = new UpdatedQuestData()).SetNewStatData(GetTrackData());
        // IncreaseStat ignores statistics without an entry, so a quest that is newer than the report needs one.
        else if (GetTrackData().allQuests.Values.Any(quests => quests.allActiveQuests.ContainsKey(trackedValue)))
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

    public void ReportProgress(QuestTrackedStat trackedStat)
    {
        UpdateQuestData((int)trackedStat, 1);
        SendUpdatedTrackedQuestData_NonAsync();
    }

    public void SendUpdatedTrackedQuestData_NonAsync() => SendUpdatedTrackedQuestData().Forget();

    public bool HasRerolledQuest(int questType)
    {
        var lastReroll = questType == (int)QuestTypes.Daily ? GetTrackData().lastRerolledDaily
            : GetTrackData().lastRerolledWeekly;
        return DEBUG_FORCEREROLL[questType] || lastReroll.Date >= ServerService.Now.Date;
    }

    static void RenewWhenDue()
    {
        // Screens listen to OnQuestsRenewed only while they show quests.
        var areQuestsShown = OnQuestsRenewed is not null;
        if (areQuestsShown && ServerService.UserSignedIn && !instance.isRenewing && instance.AreNewQuestsDue())
            instance.RenewQuests().Forget();
    }

    bool AreNewQuestsDue() =>
        GetTrackData().allQuests.Values.Any(static quests => quests.refreshTime <= ServerService.Now);

    async Task RenewQuests()
    {
        const int secondsUntilRetry = 60;
        isRenewing = true;
        await ServerService.CatchConnectionLoss(ServerService.User.UserPlayerData.GetQuestData());
        OnQuestsRenewed?.Invoke();
        if (AreNewQuestsDue())
            await World.Current.MainThread.Delay(secondsUntilRetry);
        isRenewing = false;
    }
}
