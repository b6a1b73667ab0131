/*
 * Fills a row of slots with one Korvu's tracked chests, and makes the server calls that start an
 * unlock or claim a reward. RefreshChests remembers the Korvu, and both actions call it again
 * after the reply, whether or not the server agreed, so that the slots follow the tracked data. A
 * successful claim also opens the reward popup and, if it cost Zozove, records the spending.
 * StartUnlockingChest and ClaimReward return before the server has answered.
 */
using Korvu.Analytics;
using Event = Korvu.Analytics.AnalyticsEventNames;
using Parameter = Korvu.Analytics.AnalyticsParameterNames;

namespace Korvu.Game.PlayerData;

/// <summary>Shows the chests of one Korvu in a row of slots, and opens them.</summary>
public sealed class ChestOpeningManager : Component
{
    public List<IChestSlot> all2DChestItems = [];

    /// <summary>
    /// The Korvu of the latest RefreshChests call. A reply that arrives after a switch to another
    /// Korvu therefore refreshes the new one.
    /// </summary>
    int currentKavomariId;

    /// <summary>While all slots are empty, this label says which Korvu's chests belong there.</summary>
    internal UILocLabelBase? EmptyShelfLabel { get; set; }

    public bool IsChestCurrentlyUnlocking => ChestService.instance.AreAnyChestsUnlocking();

    public void RefreshChests(int kavomariID)
    {
        currentKavomariId = kavomariID;
        var chests = ChestService.instance.GetTrackedChests(kavomariID)?.allChests;
        // Goes through the slots and not the chests: a slot without a chest gets null, which also
        // clears what it showed before, and chests beyond the last slot are not shown.
        for (var i = 0; i < all2DChestItems.Count; i++)
            all2DChestItems[i].SetupChest(chests?.ElementAtOrDefault(i), this);
        var korvuName = KorvuService.instance.GetSimpleKorvuItemFromInventory(kavomariID)?.name ?? "";
        // Must come after the loop, because it reads the chests that the slots now hold. Without a
        // Korvu name the label stays hidden.
        EmptyShelfLabel?.Object.SetActive(korvuName.Length > 0
            && all2DChestItems.TrueForAll(static slot => slot.currentChest is null));
        EmptyShelfLabel?.Set(LocIDs.Chests_Owner, [korvuName]);
    }

    /// <summary>
    /// The callback gets false if the server refuses or the call fails, and it runs before the
    /// slots are refreshed.
    /// </summary>
    public void StartUnlockingChest(IChestSlot slot, Action<bool> callback)
    {
        Start().Forget();

        async Task Start()
        {
            var reply =
                await ServerCall.Try(() => ServerService.User.UserPlayerData.StartUnlockingChest(slot.currentChest!));
            var hasStarted = reply is { Succeeded: true, Value: true };
            callback(hasStarted);
            RefreshChests(currentKavomariId);
        }
    }

    /// <summary>Costs Zozove if the chest's waiting time is not over.</summary>
    public void ClaimReward(IChestSlot slot)
    {
        Claim().Forget();

        async Task Claim()
        {
            // Read once before the wait, because a refresh could put another chest into the slot,
            // and the statistics must use the same cost that was sent.
            var (chest, cost) = (slot.currentChest!, slot.GetChestCostToUnlock());
            var reply = await ServerCall.Try(async () =>
            {
                var rewards = await ServerService.User.UserPlayerData.UnlockChestReward(chest, cost);
                // The price falls with time, so only the server knows the new balance.
                if (rewards is not null && cost > 0)
                    await ServerService.CatchConnectionLoss(ServerService.User.FetchInventory());
                return rewards;
            });
            // The server may have refused because this device's clock is wrong.
            if (reply.Value is null)
                ServerService.Server.UpdateServerUTCTime();
            if (reply.Value is { } rewards)
            {
                if (cost > 0)
                    RecordEarlyOpening(chest, cost);
                ShowChestRewards(rewards, chest);
                World.Audio.Play("Claim_Reward");
            }
            RefreshChests(currentKavomariId);
        }
    }

    /// <summary>
    /// The panel must implement IRewardOpening, or the cast throws. It gets its rewards before it
    /// is shown and before the sequence starts.
    /// </summary>
    public void ShowChestRewards(List<RewardData> rewards, TrackedChest chest)
    {
        var panel = Service.Get<UIPanelService>().GetPanel(Hub_UIPanelIds.RewardOpeningPopup);
        var rewardOpening = (IRewardOpening)panel;
        rewardOpening.SetRewards(rewards);
        panel.ShowPopup();
        rewardOpening.StartOpeningSequence_Chest(RewardOpeningTypes.ChestOpening, chest);
    }

    static void RecordEarlyOpening(TrackedChest chest, int cost)
    {
        var statistics = StatisticsService.instance!;
        // Comes before the event below, which reads both totals and should include this cost.
        statistics.AddAndPushToPlayfab(cost, UserStatisticKeys.TotalZozoveSpent,
            UserStatisticKeys.TotalZozoveSpent_Chests);
        // This is the Korvu of the player's current deck, which need not be the chest's owner; 0
        // means that there is no deck.
        var deckKorvuId = CardService.instance.CurrentPlayerDeck?.kavomariID ?? 0;
        AnalyticsService.LogEvent(Event.chestsOpenEarly,
            (Parameter.playerLevel, ServerService.User.UserPlayerData.userCoreData.playerExperienceData.playerLevel),
            (Parameter.kavomariID, deckKorvuId),
            (Parameter.disciplineID,
                KorvuService.instance.GetFullKorvuItemFromInventory(deckKorvuId)?.playfabData.diciplineID ?? 0),
            (Parameter.chestType, (ChestRarityEnum)chest.ChestRarity),
            (Parameter.amountZozove, cost),
            (Parameter.totalZozoveSpent, statistics.GetStatistic(UserStatisticKeys.TotalZozoveSpent)),
            (Parameter.totalZozoveSpentChests, statistics.GetStatistic(UserStatisticKeys.TotalZozoveSpent_Chests)));
    }
}
